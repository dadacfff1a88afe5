using korvo.Logic.QLN;
using Vineyard.Client.Session;

namespace Vineyard.Client.Table;

// Going back to the start of the turn, and taking a game up at its pending decision.
public sealed partial class MainGameScreenManager
{
    /// <summary>The turn is that of the person at the screen, and has not left the device.</summary>
    public bool CanUndo =>
        GameHolder.InstanceOrNull?.GetCurrentGameData() is { Data: { MetaGameInfos.GameEnded: false } game } record
        && LastStadium?.Id == game.Id && LastStadium.CurrentPlayer == game.CurrentPlayer
        && game.CurrentPlayer == ActiveLocalPlayer?.Id && record.LocalPlayers.Contains(game.CurrentPlayer)
        && !InTutorial && !Reloading && !SkipAnimations
        && MessageManager.Instance.Running is not (RequestEndTurnCommand or RequestSurrenderCommand or DisplayChangeCurrentPlayerCommand);

    public void RevertToLastStadium()
    {
        if (!CanUndo)
            return;
        TurnStart.Instance.BringBack();
        ClearTable();
        TakeUp();
    }

    /// <summary>Poses the pending decision of a game again; one that has ended shows its end.</summary>
    public void LoadInteraction(Game game)
    {
        if (game.MetaGameInfos.GameEnded)
        {
            DisplayEndGame();
            ExitMenu();
        }
        else if (game.RoundDescription.ActionToComplete != null)
        {
            ActionController.Ask(game, MessageManager.Instance);
        }
    }

    /// <summary>Takes away all that a decision or a display has left on the table.</summary>
    internal void ClearTable()
    {
        YesNoActionPanelManager.InstanceOrNull?.Hide();
        InitGameScreen(reloading: false, InTutorial);
    }

    /// <summary>Lets the game on a table that was just set up go on.</summary>
    internal void TakeUp()
    {
        var game = GameHolder.Game;
        UpdateHUDInfos();
        if (game.MetaGameInfos.GameEnded)
            LoadInteraction(game);
        else
            ActionController.Ask(game, MessageManager.Instance);
    }
}
