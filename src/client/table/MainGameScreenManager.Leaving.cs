using Vineyard.Client.Session;

namespace Vineyard.Client.Table;

// The ways out of the game screen. Leaving never ends a game: a local one is saved, an online one goes on.
public sealed partial class MainGameScreenManager
{
    public void ToRunningGamesClicked() => Leave(toRunning: true);
    public void ToMainMenuClicked() => Leave(toRunning: false);

    public void SurrenderClicked()
    {
        if (Reloading || InTutorial || GameHolder.Game.MetaGameInfos.GameEnded)
        {
            End_Reason = "resign";
            ToMainMenuClicked();
            return;
        }
        var (game, endsForOthers) = (GameHolder.Game, GameHolder.Current is { IsLocal: true, LocalPlayers.Count: > 1 });
        var tooShort = korvo.Logic.QLN.OnlineGame.IsTooShort(game.MetaGameInfos.GameType, game.CurrentRoundIndex)
            && game.Players.Values.Count(player => !player.IsAI) == 2;
        var question = endsForOthers ? "Game/SurrenderForAll" : tooShort ? "Game/SurrenderEarly" : "Matchmaking/Surrender Popup";
        YesNoActionPanelManager.Instance.Init(Term(question), yes: () => Surrender(game.Id), careful: true);
    }

    /// <summary>Saves the game and takes the screen down.</summary>
    public void EndGame(bool toRunning)
    {
        SaveLocalGame();
        SkipAnimations = true;      // until the screen has gone
        Block(true);
        _ = GameRoads.Instance.Leave(toRunning);
    }

    public void DisplayEndGame()
    {
        Views.ShowEnd(GameRoads.Ranking(GameHolder.Game));
        BlockInput(false);
    }

    /// <summary>The player wants to know who sits there.</summary>
    public event Action<korvo.Logic.QLN.Player>? SeatAsked;

    public void ShowSmallProfile(int playerindex)
    {
        var game = GameHolder.Game;
        if (playerindex >= 0 && playerindex < game.PlayerGuidsSorted.Count)
            SeatAsked?.Invoke(game.Players[game.PlayerGuidsSorted[playerindex]]);
    }

    void Leave(bool toRunning)
    {
        if (End_Reason == "")
            End_Reason = "quit";
        ExitMenu();
        CloseChat();
        MessageManager.Instance.RequestBackToMenu(toRunning);
    }

    void Surrender(Guid gameId)
    {
        // The game has gone on behind the question.
        if (GameHolder.Instance.GetCurrentGameData() is not { Data.MetaGameInfos.GameEnded: false } record || record.Data.Id != gameId || SkipAnimations)
            return;
        if (WhoSurrenders(record) is not { } seat)
        {
            Db.Log("Dont know who is surrendering");
            return;
        }
        ExitMenu();
        CloseChat();
        End_Reason = "resign";
        if (record.IsLocal)
            MessageManager.Instance.Interrupt();
        MessageManager.Instance.RequestSurrenderAction(seat, gameId);
    }

    // Of several people it is the one who sits at the screen: the game itself may be some moves further.
    Guid? WhoSurrenders(GameData record) =>
        record.LocalPlayers.Contains(ActiveLocalPlayer.Id) ? ActiveLocalPlayer.Id : record.IsLocal ? record.Data.PlayerGuidsSorted[0] : null;
}
