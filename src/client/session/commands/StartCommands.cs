using korvo.BaseLogic;
using korvo.Logic.QLN;

namespace Vineyard.Client.Session;

/// <summary>Makes a new game the current one, with its seats and their pictures.</summary>
public sealed record DisplayStartGameCommand(
    bool Local, GameType GameType, Guid[] AiPlayers, List<PlayerIdNamePic> PlayerIdNamePics, Guid[] LocalPlayers, Guid GameId,
    int TurnTimeMinutes, IAdditionalGameData AdditionalGameData) : ICommand
{
    public Promise DoExecute() => GameRoads.Instance.OrBackToMenu(() =>
    {
        var record = GameRoads.Begin(CreateGameData());
        Seats.SeatComputers(record);
        if (Local)
            Seats.GivePeoplePictures(record);
        else
            foreach (var seat in PlayerIdNamePics)
                record.Data.Players[seat.Id].ImageUrl = seat.ImageUrl;
        MessageManager.Instance.DisplayReadyToPlay(GameId);
        return Deferred.Resolved;
    });

    GameData CreateGameData()
    {
        var game = GameLogicController.CreateNewGame(GameType, GameId, TurnTimeMinutes, PlayerIdNamePics, (QLNAdditionalData)AdditionalGameData);
        GameComponentController.CheckOldSharecropperLogic(game);
        return new() { Data = game, IsLocal = Local, LocalPlayers = [.. LocalPlayers.Except(AiPlayers)], AiPlayers = [.. AiPlayers] };
    }
}

/// <summary>Brings up the table and the banner, and lets the rules begin under it.</summary>
public sealed record DisplayReadyToPlayCommand(Guid GameId) : ICommand
{
    public Promise DoExecute() => GameRoads.Instance.OrBackToMenu(async () =>
    {
        if (GameId != GameHolder.Instance.CurrentGameGuid)
            return;      // a second start has overtaken this one
        var game = GameHolder.Game;
        try
        {
            await GameRoads.Instance.Enter(reloading: false);
        }
        catch (OperationCanceledException) when (GameRoads.Instance.SkipAnimations)
        {
            // Players who leave during the banner are told that the game waits for them, so it begins all the same.
        }
        new GameLogicController().StartGame(game, MessageManager.Instance);
        game.MetaGameInfos.NextTurnDueTime = MessageManager.Instance.ServerTime + game.MetaGameInfos.TimeForTurn;
        TurnStart.Instance.Mark();
    });
}
