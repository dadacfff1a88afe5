using Vineyard.Client.Profile;

namespace Vineyard.Client.Online;

/// <summary>The running games of the older menus: all in one list, so each strip says of what kind it is.</summary>
static class OlderRunningGames
{
    public static void AddTo(SceneObject page)
    {
        var games = page.AddRunningGames();
        games.ShowsAll = true;
        foreach (var sign in page.AllBelow<Sign>(includeInactive: true))
            sign.Object.Active = false;
        page.GetBelow<RunningGamesList>()!.AddGame = (place, entry) =>
        {
            place.AddRunningGame(entry).ClockTitle = Term("Time Left");
            var (lines, kind) = (place.Find("Strip/Lines")!, entry.ShownUnder is { } sign ? Term("Running/Filter" + sign) : default);
            // A saved game without a name of its own says so already.
            if (lines.Find<Text>("State").Words.ToString() != kind.ToString())
                lines.AddText("Gametype", kind, Lettering.Note, Palette.TextSoft).OneLine(Align.Start).Object.SendToBack();
            foreach (var line in lines.Children)
                line.Sized(0, 17);
        };
        page.Add(new SignInBox(games));
    }

    /// <summary>Says in the message box that the player is being signed in, and lets them sign out instead.</summary>
    sealed class SignInBox(OnlinePlayManager games) : Component
    {
        bool shown;

        protected override void Tick()
        {
            if (shown == games.Fetching)
                return;
            shown = games.Fetching;
            if (shown)
                LoadingBlockerManager.Instance.ShowBlock(
                    Term("Account/Login"), Term("Generic/Cancel"), ProfileManagerBase.LogoutClicked, delay: 4, delayPanel: 0.5f);
            else
                LoadingBlockerManager.Instance.HideBlock();
        }
    }
}
