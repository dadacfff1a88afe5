namespace Vineyard.Client.Profile;

/// <summary>The pictures that the player may choose from, four in a row. It is built when it is first wanted.</summary>
public sealed class ProfilePicChooserManager : qvSceneSingleton<ProfilePicChooserManager>
{
    public const int Columns = 4;

    readonly Replies replies = new();

    public required qvPanelTweener Tweener { private get; init; }
    public required NoticedList Pictures { private get; init; }

    public bool Shown => Tweener.CurrentTransition == "Enter";

    public static void Show() => (InstanceOrNull ?? Layers.Of(Layer.GameMenu).AddPictureChooser()).Open();

    public void Hide()
    {
        replies.Anew();
        Tweener.Exit();
    }

    void Open()
    {
        Tweener.Enter();
        Pictures.Wait();
        replies.Anew().Await(ProfilePicsRepo.Instance.GetAvailableProfilePics(), Fill, failed: () => Pictures.Fail(Term("Errors/General"), Open));
    }

    void Fill(List<ProfilePic> all)
    {
        var (cells, current) = (new List<Button>(), ProfilePicsRepo.Normalise(Preferences.ProfileImage.Value));
        Pictures.Show(all, (grid, one) => cells.Add(grid.AddPictureCell(one, one.Key == current || one.Key == current + ".png")), Term("Profile/NoPictures"));
        Object.Get<KeyboardPanel>()!.MoveFocus(cells.FirstOrDefault()?.Object);

        // Where the last row leaves a gap below a picture, the arrow leads to the last one, not past it.
        for (var index = Math.Max(0, cells.Count - Columns); index < (cells.Count - 1) / Columns * Columns; index++)
        {
            cells[index].Navigation = new()
            {
                Left = cells[index - 1], Right = (index + 1) % Columns == 0 ? null : cells[index + 1],
                Up = cells.ElementAtOrDefault(index - Columns), Down = cells[^1],
            };
        }
    }
}
