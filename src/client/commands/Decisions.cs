using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Session;
using Vineyard.Client.Table;
using static korvo.Logic.QLN.SpecificCardType;

namespace Vineyard.Client.Commands;

/// <summary>Takes a decision to whoever makes it: a computer player, the person at the screen, or nobody on this device.</summary>
static class Decisions
{
    /// <summary>Discards that are a price, or follow a hidden draw. Undo may go back behind them.</summary>
    static readonly SpecificCardType[] DiscardsWithinATurn = [S_Auctioneer, S_Peddler, W_Benefactor, W_Caravan, T_GuestHouse, T_Barn];

    public static Promise Pose(IInteraction decision)
    {
        var (record, screen) = (GameHolder.Current, MainGameScreenManager.InstanceOrNull);
        var card = GameLogicController.SafeSpecificCardType(record.Data, decision.Fromcard);
        CommandLog.Write(decision);
        if (BeginsATurn(decision, card, record.Data)) screen?.TakeSnapshot();
        if (decision is InteractionPlayerTurnCommand || screen is { SkipAnimations: true }) return Deferred.Resolved;

        MessageManager.Instance.Pose(decision);
        var seat = screen is { Reloading: true } ? SeatKind.Elsewhere : record.KindOf(decision.PlayerId);      // the end of a reload asks again
        if (seat == SeatKind.Computer && decision is not InteractionPromptUndoCommand) AIHolder.Instance.Execute(decision.PlayerId, decision.Ask);
        if (screen == null) return Deferred.Resolved;

        if (seat == SeatKind.Person || seat == SeatKind.Elsewhere && decision is InteractionDestroyStructureCommand) screen.ResetSpeed();
        if (seat != SeatKind.Elsewhere || decision is InteractionPlaceWorkerCommand) screen.UpdateHUDInfos(ShowsItsCard(decision) ? card : NONE);
        TurnBell.Note(record, isAsked: seat == SeatKind.Person);
        if (seat != SeatKind.Person) WaitFor(decision, seat, screen);
        var posed = seat == SeatKind.Person ? PersonQuestions.Pose(decision, card) : Deferred.Resolved;

        // A game opens under its banner, but no answer takes effect there unseen.
        return posed.Then(() => GameOverlaysManager.Instance.Gone).InGame();
    }

    static bool BeginsATurn(IInteraction decision, SpecificCardType card, Game game) => decision switch
    {
        InteractionPlayerTurnCommand or InteractionSelectParentCommand or InteractionSelectBothParentsCommand => true,
        InteractionSelectDiscardsCommand => card == NONE ? game.Players[decision.PlayerId].HasPassed : !DiscardsWithinATurn.Contains(card),
        _ => false,
    };

    static bool ShowsItsCard(IInteraction decision) =>
        decision is not (InteractionOptionalCommand or InteractionSelectActionCommand or InteractionSelectTwoActionsCommand
            or InteractionSelectWorkerToRetrieveCommand);

    /// <summary>The refresh has emptied the prompt. Until the person here has his parents, the board stays behind the curtain.</summary>
    static void WaitFor(IInteraction decision, SeatKind seat, MainGameScreenManager screen)
    {
        var parents = decision is InteractionSelectParentCommand or InteractionSelectBothParentsCommand;
        var gift = decision is InteractionSelectActionCommand && GameHolder.Game.GamePhase == GamePhase.StartPhase;
        var hidden = (parents || gift) && !screen.ActiveLocalPlayer.MadePapaChoice;
        if (hidden) screen.SetCurtain(enter: true, instant: false);
        if (hidden && gift && !ParentController.Instance.Shown)      // the game was opened after they had come
        {
            var player = GameHolder.Game.Players[decision.PlayerId];
            _ = ParentController.Instance.ShowParents(player.MamaCard, player.PapaCard);
        }
        if (seat == SeatKind.Computer) CallToActionController.Instance.SetCAllToAction("C2AIdleC");
        else if (hidden) CallToActionController.Instance.WaitFor(decision.PlayerId, parents ? "C2ABramblingOpponent" : "C2APapaOptionOpponent");
        else CallToActionController.Instance.WaitFor(decision.PlayerId);
    }
}
