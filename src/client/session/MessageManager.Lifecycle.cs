using korvo.BaseLogic;
using korvo.Logic.QLN;

namespace Vineyard.Client.Session;

// Beginning a game, and the ways out of it.
partial class MessageManager
{
    const float LoadingPatience = 3;

    public void DisplayStartGame(
        bool local, GameType gameType, Guid[] aiplayers, List<PlayerIdNamePic> playerIdNamePics, Guid[] localplayers, Guid gameid,
        int turntimeminutes, IAdditionalGameData additionalGameData) =>
        TryDisplay(new DisplayStartGameCommand(local, gameType, aiplayers, playerIdNamePics, localplayers, gameid, turntimeminutes, additionalGameData));

    public void DisplayReadyToPlay(Guid gameId) => TryDisplay(new DisplayReadyToPlayCommand(gameId));
    public void DisplayReloadGame(IBaseGameBase game, bool local) => TryDisplay(new DisplayReloadGameV2Command((Game)game, local));
    public void UnlockReload(Action? displayAction, DateTime timeleft) => TryDisplay(new DisplayUnlockReloadCommand(displayAction, timeleft));
    public void DisplaySurrender(Guid surrenderId, Guid gameId) => TryDisplay(new DisplaySurrenderCommand(surrenderId, gameId));
    public void RequestSurrenderAction(Guid surrenderID, Guid gameid) => TryRequest(new RequestSurrenderCommand(surrenderID, gameid));
    public void DisplayInnkeeperNotAllowed(WorkerType randomReplacement) => TryDisplay(new DisplayInnkeeperNotAllowedCommand(randomReplacement));

    /// <summary>
    /// Leaves the game once the answers that were given have taken effect. Nothing more is shown or asked on the way, and what is on its way
    /// to the server gets there without the player.
    /// </summary>
    public void RequestBackToMenu(bool toRunningGames) => LeaveBy(new RequestBackToMenuCommand(toRunningGames));

    /// <summary>Leaves the game at once.</summary>
    public static void CloseGameAndGoToMainMenu() => CloseGame(toRunning: false);

    /// <summary>Drops all that runs, waits and moves for the game on the screen.</summary>
    public void Interrupt()
    {
        EmptyQueues();
        GameScope.Renew();
        Pose(null);
    }

    internal static void CloseGame(bool toRunning)
    {
        if (GameRoads.Screen is { } screen)
            screen.EndGame(toRunning);
        else
            _ = GameRoads.Instance.Leave(toRunning);
    }

    /// <summary>Takes the turn back. What the server has pushed meanwhile stays queued.</summary>
    public void InterruptForUndo()
    {
        var pushed = queues[(int)QueueKind.Interaction].ToList().FindAll(command => command is DisplaySeatLeftCommand or DisplaySetDueTimeCommand);
        Interrupt();
        pushed.ForEach(TryInteraction);
        Turn.Undo();
    }

    /// <summary>Puts a downloaded game in the place of the one on the screen, and of all that waits for that.</summary>
    internal void Reopen(Game downloaded)
    {
        if (!AreQueuesEmpty())
            Db.Log("Cleared messages from queues.");
        var waysOut = queues[(int)QueueKind.Request].ToList().FindAll(command => command is IWayOut);
        ClearQueues();
        GameHolder.Instance.Remove(GameId);
        GameHolder.Instance.SetGame(downloaded);
        DisplayReloadGame(downloaded, local: false);
        waysOut.ForEach(TryRequest);
    }

    /// <summary>Another game begins.</summary>
    internal void Forget()
    {
        ConsoleMessages.Clear();
        Turn = new();
        ReplayPlayer.Instance.Stop();
        Pose(null);
    }

    void LeaveBy(ICommand request)
    {
        if (GameRoads.Instance is { Leaving: true } or { SkipAnimations: true })
            return;
        LoadingBlockerManager.InstanceOrNull?.ShowBlock(
            Term("Generic/Loading"), Term("Generic/Cancel"), CloseGameAndGoToMainMenu, delay: LoadingPatience);
        (GameRoads.Instance.SkipAnimations, GameRoads.Instance.Reloading) = (true, false);
        ReplayPlayer.Instance.Stop();
        GameScope.Renew();      // ends the display that runs, also one that waits for a press
        TryRequest(request);
    }
}
