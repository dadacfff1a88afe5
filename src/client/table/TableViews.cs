/*
 * Passes each change of the table on to the scene's single view controllers, in an order they
 * depend on, and keeps no state itself. Refresh redraws from the game it is given, after
 * StartAfresh has reset the views if the game is drawn anew. ShowSeat changes the view to another
 * player and returns a promise for the moment the seat is taken.
 */
using korvo.Logic.QLN;

namespace Vineyard.Client.Table;

/// <summary>Holds the order in which the views are drawn, where one needs another.</summary>
public sealed class TableViews : ITableViews
{
    public void SetOut(Game game, bool desktop)
    {
        EndTurnButton.Instance.Deactivate();
        EndTurnButton.Instance.Skip = false;
        PlayerSwitchController.Instance.Setup(game);
        BackgroundManager.Instance.Init(desktop, game.HasOption(LorvaneOptions.ExtendedBoard), game.HasOption(LorvaneOptions.StructureCards));
    }

    /// <summary>
    /// When drawn afresh the hand is only emptied, and fromCard goes unused. Otherwise the hand is
    /// updated, except in the start phase.
    /// </summary>
    public void Refresh(Game game, SpecificCardType fromCard, bool afresh)
    {
        var (player, extended) = (Answering.Player, game.HasOption(LorvaneOptions.ExtendedBoard));
        if (afresh)
            StartAfresh(game, extended);
        else if (game.GamePhase != GamePhase.StartPhase)
            HandCardController.Instance.UpdateData(game, player, fromCard);

        // The places open and close the structures on the panels, so the panels come first.
        PlayerInfoController.Instance.UpdateData(game, afresh);
        PlayerInfoController.Instance.UpdateFullMode();
        WakeUpController.Instance.UpdateInfo(game, player.Id);
        BoardActionController.Instance.UpdateData(game, interactable: false, planner: false, traveler: false);
        InfluenceMapManager.Instance.UpdateView(game);
        if (afresh)
            InfluenceMapManager.Instance.SetState(InfluenceMapManager.AtRest);
    }

    public Promise ShowSeat(Game game, Player player, bool handedOver)
    {
        var takenOver = new Deferred();
        if (handedOver)
        {
            // The hand is emptied before the button appears, so the next person doesn't see the
            // cards of the one before. The new hand is not drawn here. The promise stays open
            // until the button resolves it.
            HandCardController.Instance.Clear();
            PlayerSwitchController.Instance.SetNextButton(takenOver);
        }
        else
        {
            if (game.GamePhase != GamePhase.StartPhase)
                HandCardController.Instance.UpdateData(game, player, SpecificCardType.NONE);
            // Nobody has to change places, so the caller can go on at once.
            takenOver.Resolve();
        }
        PlayerInfoController.Instance.UpdateActiveLocalPlayer(game);
        return takenOver;
    }

    public void ExpandSeats() => PlayerInfoController.Instance.ExpandAll();
    public void ShowEnd(IReadOnlyList<Guid> ranking) => EndGameScreenManager.Instance.GameOver(ranking);

    public void ShowMenu(bool shown)
    {
        if (shown)
            InGameMenuManager.Instance.Show();
        else
            InGameMenuManager.Instance.Hide();
    }

    /// <summary>
    /// Has to run before the updates in Refresh, which fill the wake-up chart that is set up here.
    /// </summary>
    static void StartAfresh(Game game, bool extended)
    {
        EndGameScreenManager.Instance.ResetScoreOrder();
        HandCardController.Instance.Clear();
        WakeUpController.Instance.Init(extended, game.HasOption(LorvaneOptions.StructureCards));
        // The phases are numbered one above the seasons: phase 2 gives season 1.
        BoardActionController.Instance.SetSeason((Season)(game.GamePhase - 1), instant: true);
        SeasonsManager.Instance.Init(extended);
    }
}
