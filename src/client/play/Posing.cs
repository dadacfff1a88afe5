using korvo.Logic.QLN;
using Vineyard.Client.Session;
using Vineyard.Client.Table;
using static korvo.Logic.QLN.SpecificCardType;

namespace Vineyard.Client.Play;

/// <summary>Puts a decision before the person at the screen, or says for whom the game waits.</summary>
static class Posing
{
    public static Promise Pose(IInteraction decision, SeatKind seat, SpecificCardType card, MainGameScreenManager screen)
    {
        if (seat == SeatKind.Person && OpenOffer.Instance.Answers(decision))
            return Deferred.Resolved;
        if (seat == SeatKind.Person || seat == SeatKind.Elsewhere && decision is InteractionDestroyStructureCommand)
            screen.ResetSpeed();
        HandCardController.Instance.FaceDown = seat != SeatKind.Person && GameHolder.Current.LocalPlayers.Count > 1;
        if (seat != SeatKind.Elsewhere || decision is InteractionPlaceWorkerCommand || ReplayPlayer.Instance.ReplayActive)
            screen.UpdateHUDInfos(ShowsItsCard(decision) ? card : NONE);
        if (seat == SeatKind.Person)
            OverTable.Instance.MakeWay(Arrival.Question);
        TurnBell.Note(GameHolder.Current, isAsked: seat == SeatKind.Person);
        if (seat != SeatKind.Person)
            WaitFor(decision, seat, screen);
        var posed = seat == SeatKind.Person ? PersonQuestions.Pose(decision, card) : Deferred.Resolved;

        // A game opens under its banner, but no answer takes effect there unseen.
        return posed.Then(() => GameOverlaysManager.Instance.Gone).InGame();
    }

    static bool ShowsItsCard(IInteraction decision) =>
        decision is not (InteractionOptionalCommand or InteractionSelectActionCommand or InteractionSelectTwoActionsCommand
            or InteractionSelectWorkerToRetrieveCommand);

    /// <summary>The refresh has emptied the prompt. Until everybody has their parents, the board stays behind the curtain.</summary>
    static void WaitFor(IInteraction decision, SeatKind seat, MainGameScreenManager screen)
    {
        var parents = decision is InteractionSelectParentCommand or InteractionSelectBothParentsCommand;
        var gift = decision is InteractionSelectActionCommand && GameHolder.Game.GamePhase == GamePhase.StartPhase;
        var hidden = parents || gift;
        if (hidden)
            screen.SetCurtain(enter: true, instant: false);
        if (hidden && gift && !ParentController.Instance.Shown)      // the game was opened after they had come
        {
            var player = GameHolder.Game.Players[decision.PlayerId];
            _ = ParentController.Instance.ShowParents(player.MamaCard, player.PapaCard);
        }
        if (seat == SeatKind.Computer)
            CallToActionController.Instance.SetCAllToAction("C2AIdleC");
        else if (hidden)
            CallToActionController.Instance.WaitFor(decision.PlayerId, parents ? "C2ABramblingOpponent" : "C2APapaOptionOpponent");
        else
            CallToActionController.Instance.WaitFor(decision.PlayerId);
    }
}
