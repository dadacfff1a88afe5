using korvo.BaseLogic;
using korvo.Logic.QLN;

namespace Vineyard.Client.Session;

/// <summary>Brings a saved or downloaded game to the screen.</summary>
public sealed record DisplayReloadGameV2Command(Game Game, bool IsLocal) : ICommand
{
    public Promise DoExecute() =>
        IsLocal ? GameRoads.Instance.OrBackToMenu(ReloadLocal, "Errors/BrokenSave")
        : GameRoads.Instance.OrBackToMenu(() => OnlineReload.Run(Game, DisplayReloadedGame));

    /// <summary>Completes a game that was read from a file or rebuilt. Twice does no harm.</summary>
    public static void Prepare(Game game)
    {
        if (game.PlayerGuidsSorted is not { Count: > 0 })
            game.PlayerGuidsSorted = [.. game.Players.Keys];
        GameLogicController.InitializeLorvaneVariables(game);
        game.RepopulateGameAfterLoading(game.HasOption(LorvaneOptions.StructureCards));
        game.Copy = false;
    }

    async Promise ReloadLocal()
    {
        Prepare(Game);
        var record = GameRoads.Begin(Seats.OfSaved(Game));
        Seats.SeatComputers(record);
        Seats.GivePeoplePictures(record);
        await GameRoads.Instance.Enter(reloading: true);
        if (record.LocalPlayers.Count > 1 && !Game.MetaGameInfos.GameEnded && GameRoads.Screen is { } table)
            await table.CallToTheScreen(Game);
        MessageManager.Instance.UnlockReload(DisplayReloadedGame, DateTime.Now);
    }

    /// <summary>Takes the game up where it stands: with its pending decision, or at its end.</summary>
    static void DisplayReloadedGame()
    {
        var game = GameHolder.Game;
        Db.Log(game.MetaGameInfos.GameEnded ? "Game Has Ended" : "Curtain Up");
        TurnStart.Instance.Mark(save: false);
        if (GameRoads.Screen is { } screen)
            screen.TakeUp();
        else if (!game.MetaGameInfos.GameEnded)
            ActionController.Ask(game, MessageManager.Instance);
    }
}

/// <summary>Ends a reload: opens the queues again, and lets the game go on once they have run out.</summary>
public sealed record DisplayUnlockReloadCommand(Action? DisplayAction, DateTime Timeleft) : ICommand
{
    public Promise DoExecute()
    {
        if (GameHolder.Instance.GetCurrentGameData()?.Data is not { } game)
            return Deferred.Resolved;
        if (game.MetaGameInfos is { GameType: not (GameType.Local or GameType.Tutorial), GameEnded: false } clocks
            && game.AwaitingInputFromPlayers is [var awaited, ..])
            clocks.PlayerDueTimes[awaited] = Timeleft;
        GameRoads.Instance.Reloading = false;
        if (DisplayAction != null)
            MessageManager.Instance.TryRequest(new ResumeCommand(DisplayAction));
        return Deferred.Resolved;
    }

    /// <summary>A request runs only when no display and no interaction waits.</summary>
    sealed record ResumeCommand(Action Action) : ICommand
    {
        public Promise DoExecute() => GameRoads.Instance.OrBackToMenu(() => Deferred.Resolved.Then(Action));
    }
}
