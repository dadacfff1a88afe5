/*
 * Builds the pill that leads to the next game, and hands its button, picture and names to
 * GoToNextGameManager, which fills them from the server's answer.
 */
namespace Vineyard.Client.Table;

static class NextGameLayout
{
    const float Width = 148, Height = 32;

    /// <summary>A pill with a face and the names of those who wait. The bar gives it its place.</summary>
    public static GoToNextGameManager AddNextGame(this SceneObject bar)
    {
        var root = bar.Add("NextGame").Sized(Width, Height);
        // Hidden from the start, as no game is known yet; the manager's Tick decides from then on.
        var button = root.AddRaised("Go", Palette.Paper, flat: false, out var content).Fill().WithTooltip(Term("Panel/NextGame")).Hidden();
        var face = content.AddAvatar("Face", Awnings.AvatarOf(null)).CentredAt(Height / 2, Height / 2, Height - 6, Height - 6);
        // The texts run from 34 to 128, as 148 - 32 - 22 is 94, and so end just before the arrow,
        // which begins at 128.5.
        content.AddText("Note", Term("NextGame/Waits"), Lettering.Label, Palette.TextSoft).At(Height + 2, 3, Width - Height - 22, 12).OneLine(Align.Start);
        content.AddIcon("Arrow", "arrow-right", Palette.TextSoft).CentredAt(Width - 14, Height / 2, 11, 11);
        return root.Add(new GoToNextGameManager
        {
            Button = button,
            ProfilePic = face.Object.Find<Image>("Picture"),
            Title = content.AddText("Names", default, Lettering.Button).At(Height + 2, 14, Width - Height - 22, 15).OneLine(Align.Start),
        });
    }
}
