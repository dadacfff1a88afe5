using Vineyard.Client.Frontend;
using Vineyard.Client.Session;
using Vineyard.Client.Table;

namespace Vineyard.Client.Online;

// Giving up, clearing away, sending a rival away, and answering an invitation.
public sealed partial class RunningGame
{
    static IRunningGamesServer Server => OnlinePlayManager.Server!;
    static YesNoActionPanelManager Question => YesNoActionPanelManager.Instance;

    public void SurrenderClicked()
    {
        if (entry.Saved is { } saved) Question.Init(Term("Running/DeleteLocal"), yes: () => Delete(saved));
        else if (Game.GameEnded) _ = Archive();
        else Question.Init(Term("Matchmaking/Surrender Popup"), yes: Surrender);
    }

    public void VictoryClicked()
    {
        if (Server.Time < TopPanelManager.NoKicksBefore && !GameParameterHolder.IsDeveloper)
        {
            Question.Tell(TopPanelManager.NoKicksYet);
            return;
        }
        var rival = Game.Players?.Find(seat => seat.Id == Game.CurrentPlayers.FirstOrDefault());
        Question.Init(Term("Game/KickPlayer", rival?.Name ?? "?"), yes: () => _ = Kick());
    }

    public async Promise Reply(bool accept)
    {
        if (!await Sent(Server.CustomGameReply(Game.Id, accept))) return;
        if (accept) List.Init(Game.Id);
        else List.RemoveGame(Game.Id);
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
            LoadingBlockerManager.Tell(e);
            return false;
        }
    }

    static void Delete(LocalGame saved)
    {
        if (LocalGames.Delete(saved)) List.RemoveGame(saved.Summary.Id);
        else LoadingBlockerManager.Tell(Term("Errors/General"));
    }

    void Surrender()
    {
        MessageManager.Instance.RequestSurrenderAction(Server.AccountId, Game.Id);
        if (entry.InTournament) List.Init();
        else LeaveTheList();
    }

    async Promise Kick()
    {
        if (!await Sent(Server.EndGameBecauseOfDueTime(Game.Id))) return;
        if (Game.Players!.Count(seat => !entry.IsComputer(seat.Id)) > 2) await List.GetOnlineGames();
        else await Archive();
    }

    async Promise Archive()
    {
        if (await Sent(Server.ArchiveGame(Game.Id))) LeaveTheList();
    }

    void LeaveTheList()
    {
        List.RemoveGame(Game.Id);
        Question.Init(Term("Game/Save Replay"), no: () => _ = Sent(Server.RemoveReplayFromAccount(Game.Id)));
        Server.FetchNews();
    }
}
