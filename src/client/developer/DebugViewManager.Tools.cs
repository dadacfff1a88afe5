/*
 * Holds the tools that change the connection, the sign-in and the local games, and those that lead
 * out of the panel into a game or a menu. The static ones work on shared services and report
 * through the log; the others hide the panel as part of their work. Tools signal failure by
 * throwing, and Use is the wrapper that turns an exception into a line of the log. SetServer and
 * CurrentServer both rest on AddressOf, one to choose a server and the other to recognise it.
 */
using korvo.BaseLogic;
using korvo.Logic.QLN;
using Vineyard.Client.Frontend;
using Vineyard.Client.Identity;
using Vineyard.Client.Menus;
using Vineyard.Client.Network;
using Vineyard.Client.Online;
using Vineyard.Client.Session;

namespace Vineyard.Client.Developer;

public enum ServerKind { Live, Test, Local }

// The tools that aren't cheats. What they change lasts until the program ends; what comes of them is written to the log.
public sealed partial class DebugViewManager
{
    const string HubPath = "/core", LocalServer = "http://127.0.0.1:50000";

    /// <summary>
    /// The kind is worked out from the hub's address and stored nowhere. Test needs an exact match
    /// and is tried first. A loopback address counts as Local, whatever its port, unless it is the
    /// one configured as Live. What matches neither is taken for Live.
    /// </summary>
    public static ServerKind CurrentServer =>
        CoreHub.HubUrl == AddressOf(ServerKind.Test) + HubPath ? ServerKind.Test
        : Uri.TryCreate(CoreHub.HubUrl, UriKind.Absolute, out var hub) && hub.IsLoopback && CoreHub.HubUrl != AddressOf(ServerKind.Live) + HubPath
            ? ServerKind.Local
        : ServerKind.Live;

    public static LoginOptions Login => Identity.Services.Login.Value;

    static korvoIdentityManager Identity => korvoIdentityManager.Instance;

    /// <summary>Signs out and switches in one step, so that nothing of one server reaches another.</summary>
    public static async Task SetServer(ServerKind kind)
    {
        if (!Unlocked)
            return;
        // Stops before anything has changed, so the player stays signed in to the present server.
        if (AddressOf(kind) is not { Length: > 0 } address)
            throw new InvalidOperationException($"The configuration names no {kind} server.");
        // The sign-out starts while the old options still hold, but is awaited only after the new
        // ones are in place. With no await in between, the caller gets control back only when the
        // switch is done.
        var closed = Identity.LogoutAsync();
        // The new options are made from the address alone, so the client's id, secret and scope
        // are carried over from the old ones.
        var (before, options) = (Net.Options.Value.IdentitySettings, ConnectionOptions.Of(address));
        (options.IdentitySettings.ClientId, options.IdentitySettings.ClientSecret, options.IdentitySettings.Scope) =
            (before.ClientId, before.ClientSecret, before.Scope);
        Net.Options.Value = options;
        Db.LogAlways("domain: " + address);
        await closed;

        if (MenuManager.Instance.IsOpen(MenuTab.RunningGames))
            await OnlinePlayManager.Instance.GetOnlineGames();
        MenuManager.Instance.ServerConnectionChanged();
    }

    public static void SetSteamLogin(bool enabled)
    {
        // The option is worded the other way round from the parameter: enabled gives DisableSteam
        // = false. The sign-out that follows ends the present session, which was opened under the
        // old setting, and isn't waited for.
        Login.DisableSteam = !enabled;
        _ = Identity.Services.Strategy.Logout();
        Db.LogAlways($"disable steam: {!enabled}");
    }

    public static void SetGenerateAccount(bool enabled)
    {
        Login.AlwaysNewUser = enabled;
        _ = Identity.Services.Strategy.Logout();
        Db.LogAlways($"alwaysnew: {enabled}");
    }

    public static async Task SendHeartbeat()
    {
        if (await Net.Social.Heartbeat() is { IsError: true } failed)
            Db.LogError("Heartbeat request failed: " + failed.Error);
        else
            Db.LogAlways("Heartbeat request sent");
    }

    public static async Task SendBugReport()
    {
        if ((await BugReports.UploadLog("Sent through debug view.")).IsError)
            Db.LogError("Bug report could not be sent.");
        else
            Db.LogAlways("Bug report sent.");
    }

    public static async Task AcceptAllInvites()
    {
        // The pattern fails alike when there is no manager, when it isn't hosting and when it has
        // no tournament. Past this check id is set.
        if (TournamentManager.InstanceOrNull is not { IsHosting: true, Tournament.Id: var id })
            throw new InvalidOperationException("No tournament found.");
        await MenuServer.Ask(Net.Tournament.AcceptPendingInvites(new() { CompetitionId = id, Accept = true }));
        Db.LogAlways("All invites accepted.");
    }

    /// <summary>The emergency exit from a game that stands still.</summary>
    public void BackToMenu()
    {
        // The panel and the loading block go even when no game is open, since the block alone can
        // hold up the menu.
        Hide();
        LoadingBlockerManager.Instance.HideBlock();
        if (GameHolder.Instance.GetCurrentGameData() == null)
            return;
        // What is still queued or playing belongs to the game that is about to close, so both are
        // cleared before the way to the menu.
        MessageManager.Instance.EmptyQueues();
        qvTransitionQueueManager.Instance.CancelPlaying();
        MessageManager.CloseGameAndGoToMainMenu();
    }

    /// <summary>A game has been put among the local ones. In the menu the list opens at it.</summary>
    public void ShowSaved(Game game)
    {
        if (game.MetaGameInfos.GameType == GameType.Tutorial)
        {
            Db.LogAlways($"A lesson is written to {SaveFiles.GamePath($"{game.Id}")}. The list of running games will delete it.");
            return;
        }
        Db.LogAlways($"The game {game.Id} is among the local ones now.");
        // Outside the menu the line in the log is all that happens, and the panel stays open.
        if (!MenuManager.Instance.Live)
            return;
        Hide();
        MenuManager.Instance.RunningClicked(game.Id, GamesFilter.Local);
    }

    /// <summary>Makes way for a game once that is on its way to the screen.</summary>
    public async Task Watch(Task opening)
    {
        // The task is already running when it is handed in. If it fails, the await throws and the
        // panel stays, with its log in view.
        await opening;
        Hide();
    }

    public void AskToDeleteLocalGames()
    {
        Hide();
        // The answer comes long after this method has returned, so the work goes through Use, or
        // its failure would reach nobody. An open list of running games is loaded again with
        // Guid.Empty, as no single game is to be shown.
        YesNoActionPanelManager.Instance.Init(Term("Developer/DeleteLocalQuestion"), yes: () => _ = Use(async () =>
        {
            GameDownloader.DeleteAllLocalGames();
            if (MenuManager.Instance.IsOpen(MenuTab.RunningGames))
                await MenuManager.Instance.RunningClicked(Guid.Empty);
        }), careful: true);
    }

    public void ShowLoginScreen()
    {
        Hide();
        MainMenu.Show();
    }

    /// <summary>Runs a tool. Its failure is a line in the log.</summary>
    public static async Promise Use(Func<Task> tool)
    {
        try
        {
            // The tool is called inside the try, so this also catches what it throws before it
            // returns a task, such as a bad game id. Only the message is logged, without the stack
            // trace.
            await tool();
        }
        catch (Exception e)
        {
            Db.LogError(e.Message);
        }
    }

    /// <summary>
    /// The live and test addresses come from the configuration and may be empty, which SetServer
    /// checks before it uses one.
    /// </summary>
    static string AddressOf(ServerKind kind) => kind switch
    {
        ServerKind.Live => ParameterHolder.Instance.ProductionServer,
        ServerKind.Test => ParameterHolder.Instance.StagingServer,
        _               => LocalServer,
    };
}
