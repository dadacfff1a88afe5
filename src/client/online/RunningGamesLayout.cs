/*
 * Builds the page of running games and joins its parts: scrolling strips, notice, filter signs,
 * and the tools for replays and reloading. The OnlinePlayManager is created last from these
 * finished parts. The handlers made before it therefore ask for its instance only when they are
 * pressed.
 */
using Vineyard.Client.Menus;

namespace Vineyard.Client.Online;

/// <summary>The place "Running": a sign for each kind of game, and strips that scroll under the bar.</summary>
public static class RunningGamesLayout
{
    const float Air = 8;

    static readonly (GamesFilter Filter, string Term, string Icon)[] Signs =
    [
        (GamesFilter.Ranked,      "Running/FilterRanked",      "victory-point"),
        (GamesFilter.Casual,      "Running/FilterCasual",      "friend"),
        (GamesFilter.Local,       "Running/FilterLocal",       "screen"),
        (GamesFilter.Tournaments, "Running/FilterTournaments", "trophy"),
        (GamesFilter.Events,      "Running/FilterEvents",      "yearly"),
    ];

    /// <summary>
    /// Read anew at each use; during the building there may be no manager yet, so call it only from
    /// handlers.
    /// </summary>
    static OnlinePlayManager Manager => OnlinePlayManager.Instance;

    public static OnlinePlayManager AddRunningGames(this SceneObject page)
    {
        var desk = page.AddDesk();
        // The strips' shadows have room around them, and the scroll bar stands beside them.
        var view = desk.AddScrollArea("Games", Strips.Gap).Fill(Signposts.Left - Air, 60 - Air, Signposts.Right - Air - 10, Sizes.MenuBar).Settles();
        // Gives back the Air by which the area was widened, so that the strips still begin at
        // Signposts.Left.
        view.Content.Get<Stack>()!.Margin = Air;
        var notice = desk.Add("Paper").InWideColumn().AddNoticeSheet();

        var post = desk.AddSignpost(Term("Running/Title"), "running", titleRoom: 330);
        var filters = post.Object.Add(new RunningGamesManager { Signs = [.. Signs.Select(sign => AddSign(post, sign.Filter, sign.Term, sign.Icon))] });

        var tools = desk.AddRow("Tools", 10).At(Signposts.Left, Signposts.Top, Signposts.Wide, 30);
        tools.Align = Align.End;
        var replay = tools.AddPanel("Replay").With(pill => pill.Radius = Radius.Pill);
        var words = replay.AddText("Label", Term("Running/WatchReplay"), Lettering.Paragraph).Fill(14, 0, 54, 0).OneLine(Align.Start);
        // The 74 hold the label's margins, 14 and 54, and 6 to spare. The width is measured per
        // language, as the words differ in length.
        var watch = replay.InEachLanguage(pill => pill.Sized(words.PreferredSize.X + 74, 30)).AddSwitch("Switch").AtRightEnd(3);
        // Stores the player's own change; the manager's Init sets the switch without this event.
        watch.Changed += on => Preferences.WatchReplay.On = on;
        tools.AddPill("Reload", Term("Lobby/Reload"), "reload").IconBesideWords().Sized(114, 30).Clicked += () => Manager.RefreshButtonClicked();

        return page.Add(new OnlinePlayManager
        {
            List = view.Object.Add(new RunningGamesList(view)), Filters = filters, Notice = notice, ReplayToggle = watch, Tools = tools.Object,
        });
    }

    static Sign AddSign(Signpost post, GamesFilter filter, string term, string icon) =>
        post.AddSign(filter.ToString(), Term(term), icon).OnOpened(() => Manager.Filters.Choose(filter));
}
