/*
 * Carries out what the player decides about a listed game: giving up, archiving, deleting,
 * removing a late rival, or answering an invitation. The click methods mostly choose a question,
 * whose yes-callback starts the work; a finished game is archived without one. Server calls pass
 * through Sent, which turns a failure into false, so that the list changes only after the server
 * has agreed. Saved games go to LocalGames instead.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Menus;
using Vineyard.Client.Network;
using Vineyard.Client.Session;
using Vineyard.Client.Table;

namespace Vineyard.Client.Online;

// Giving up, clearing away, sending a rival away, and answering an invitation.
public sealed partial class RunningGame
{
    /// <summary>
    /// Null while there is no server, so only paths for games that aren't saved may use it.
    /// </summary>
    static IMenuServer Server => OnlinePlayManager.Server!;
    static YesNoActionPanelManager Question => YesNoActionPanelManager.Instance;

    /// <summary>The game doesn't end when one person leaves it.</summary>
    bool OthersGoOn => Game.Players!.Count(seat => !entry.IsComputer(seat.Id)) > 2;

    /// <summary>The game wouldn't count if it ended now.</summary>
    bool TooShort => Game.GameState is CompactGameState state && OnlineGame.IsTooShort(Game.GameType, state.RoundIndex);

    public void SurrenderClicked()
    {
        // The saved case comes first because the later ones lead to the server. The early wording
        // needs a short game and at most two people: with three people and a bot the count is 3,
        // the others go on, and the usual question appears.
        if (entry.Saved is { } saved)
            Question.Init(Term("Running/DeleteLocal"), yes: () => Delete(saved), careful: true);
        else if (entry.IsOver(OnlinePlayManager.User))
            _ = Archive();
        else if (!entry.HasStarted)
            Question.Init(Term("Running/CallOff"), yes: () => _ = Surrender());
        else
            Question.Init(Term(TooShort && !OthersGoOn ? "Game/SurrenderEarly" : "Matchmaking/Surrender Popup"), yes: () => _ = Surrender(), careful: true);
    }

    public void VictoryClicked()
    {
        if (Server.Time < TopPanelManager.NoKicksBeforeDateTime && !GameParameterHolder.IsDeveloper)
        {
            Question.Tell(TopPanelManager.NoKicksYet);
            return;
        }
        var rival = Game.Players?.Find(seat => seat.Id == Game.CurrentPlayers.FirstOrDefault());
        var people = Game.Players?.Count(seat => !Game.AiPlayers.Contains(seat.Id)) ?? 0;
        Question.Init(entry.HasStarted ? TopPanelManager.KickQuestion(rival?.Name ?? "?", people, TooShort) : Term("Running/CallOff"),
            yes: () => _ = Kick(), careful: entry.HasStarted);
    }

    /// <summary>The list comes back with the game bookmarked: it begins only when all have accepted.</summary>
    public async Promise AcceptInvite()
    {
        var queues = qvTransitionQueueManager.Instance;
        await queues.Played("ToLoadingScreen");
        // Not awaited yet, so that the loading screen can wait on the running request; the await
        // below reads its result. The menu returns after a refusal too, as Sent gives false
        // instead of throwing.
        var accepted = Sent(Server.CustomGameReply(Game.Id, accept: true));
        await LoadingScreen.Instance.WaitFor(accepted);
        queues.Play("MenuStart");
        if (await accepted)
            List.Init(Game.Id);
    }

    public async Promise RejectInvite()
    {
        if (!await Sent(Server.CustomGameReply(Game.Id, accept: false)))
            return;
        List.RemoveGame(Game.Id);
        Server.FetchNews();
    }

    /// <summary>Waits for the server's answer. A failure is told to the player.</summary>
    internal static async Task<bool> Sent(Task call)
    {
        try
        {
            await call;
            return true;
        }
        catch (Exception e)
        {
            Refusals.Tell(e);
            return false;
        }
    }

    static void Delete(LocalGame saved)
    {
        if (LocalGames.Delete(saved))
            List.RemoveGame(saved.Summary.Id);
        else
            LoadingBlockerManager.Tell(Term("Errors/SaveHeld"));
    }

    // A game that hasn't begun is dropped. Any other has ended for the player, and is cleared away.
    async Promise Surrender()
    {
        if (!await Sent(Server.SurrenderGame(Game.Id)))
            return;
        if (entry.InTournament)
            List.Init();
        else if (!entry.HasStarted)
            List.RemoveGame(Game.Id);
        else
            await Archive();
    }

    async Promise Kick()
    {
        if (!await Sent(Server.EndGameBecauseOfDueTime(Game.Id)))
            return;
        // Where others play on, or nothing had begun, the game isn't archived; a new fetch shows
        // what has become of it.
        if (OthersGoOn || !entry.HasStarted)
            await List.GetOnlineGames();
        else
            await Archive();
    }

    async Promise Archive()
    {
        if (!await Sent(Server.ArchiveGame(Game.Id)))
            return;
        List.RemoveGame(Game.Id);
        // Only "no" has work to do. The strip has left the list by then, but the callback still
        // holds the game.
        Question.Init(Term("Game/Save Replay"), no: () => _ = Sent(Server.RemoveReplayFromAccount(Game.Id)), mayBeLeft: true);
        Server.FetchNews();
    }
}
