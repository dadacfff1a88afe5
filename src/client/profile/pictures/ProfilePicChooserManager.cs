namespace Vineyard.Client.Profile;

/// <summary>The pictures that the player may choose from, four in a row. It is built when it is first wanted.</summary>
public sealed class ProfilePicChooserManager : qvSceneSingleton<ProfilePicChooserManager>
{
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
        var current = ProfilePicsRepo.Normalise(Preferences.ProfileImage.Value);
        replies.Anew().Await(ProfilePicsRepo.Instance.GetAvailableProfilePics(),
            all => Pictures.Show(all, (grid, one) => grid.AddPictureCell(one, one.Key == current), Term("Profile/NoPictures")),
            failed: () => Pictures.Fail(Term("Errors/General"), Open));
    }
}
