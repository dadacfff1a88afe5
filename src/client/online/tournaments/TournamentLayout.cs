/*
 * Builds the page of a tournament and returns the TournamentManager that runs it, with the parts
 * it has to change handed over. The form, the participants and the rounds share one container,
 * while the notice and the loading cover are added to the desk beside it.
 */
namespace Vineyard.Client.Online;

/// <summary>The page of a tournament: its banner on the post, and at the right one of three views.</summary>
public static class TournamentLayout
{
    public static TournamentManager AddTournament(this IElement page)
    {
        var desk = page.AddDesk();
        var post = desk.AddSignpost(Term("Tournament/Title"), "tournament");
        post.AddImage("Arm", "menus/arm").At(26, 70, 160, 48);
        var banner = post.AddImage("Banner", "menus/banner").At(36, 80, 160, 232.6f);
        // These two lines are never changed, so no reference to them is kept. The name and the
        // state start empty and go to the manager.
        AddLine(banner, "Kind", Term("Matchmaking/KnockoutTournament"), Lettering.Typed, 129);
        AddLine(banner, "Games", Term("Matchmaking/2PlayerGames"), Lettering.Typed, 146);

        var views = desk.Add("Views").Fill();
        if (ParameterHolder.IsDebugBuild)
            desk.Add<TournamentHubTest>();
        // The initializers run from top to bottom, so their order is also the order in which the
        // parts are built: the cover comes after the views and the notice.
        return page.Object.Add(new TournamentManager
        {
            Banner = (AddLine(banner, "Name", default, Lettering.CountLarge, 104).Fitted(11), AddLine(banner, "State", default, Lettering.Subheading, 180)),
            EndButton = post.AddPill("End", Term("Tournament/CallOff"), "close").IconBesideWords().At(51, 317, 130, 28)
                .OnClick(() => TournamentManager.Instance.OnCallOffClicked()),
            Form = views.AddTournamentForm(),
            Participants = views.AddTournamentParticipants(),
            Rounds = views.AddTournamentRounds(),
            Notice = desk.Add("Middle").InWideColumn().AddNoticeSheet(),
            LoadingBlocker = LoadingCover.AddTo(desk, views),
        });
    }

    /// <summary>Puts a button into the side column, so far above the foot of the paper.</summary>
    internal static Button AboveFoot(this Button button, float above) =>
        button.At(-Signposts.Right - Signposts.Side, -Signposts.Foot - above - button.Object.Height, Signposts.Side, button.Object.Height, 1, 1);

    /// <summary>
    /// The centre at 80 is the middle of the banner, which is 160 wide. A width of 116 leaves 22
    /// free on each side.
    /// </summary>
    static Text AddLine(Image banner, string name, Words words, Letters letters, float y) =>
        banner.AddText(name, words, letters, Palette.TextOnDark).CentredAt(80, y, 116, 24).OneLine();
}
