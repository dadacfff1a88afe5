/*
 * Turns an answer that is already drawn into presses, for visitors, lists of options, offers and
 * parents. Hands.Answer picks the Give overload by the runtime types of the decision and the
 * answer, so the parameter types are what ties a method to its decision. The overloads press
 * elements by their path, or go through PickAnswer for numbered answers and through the hand
 * helpers for cards. ChooseFromHand also serves planting, orders and building, where more presses
 * follow the card.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Decisions;
using Vineyard.Client.Session;
using Vineyard.Client.Table;

namespace Vineyard.Dev;

// Visitors, lists of answers, offers and parents.
static partial class Hands
{
    public static void Give(Person p, InteractionPlayVisitorCommand _, int answer) => p.TakeFromHand(answer).Confirm();

    public static void Give(Person p, InteractionSelectActionCommand asked, int answer)
    {
        // The same decision can be drawn in four places, and the first test that fits decides
        // which path is pressed. Only an open question is answered without Confirm.
        if (Person.Game.GamePhase == GamePhase.StartPhase)
            p.Press($"Papa/Gift {answer}").Confirm();
        else if (asked.Fromcard == SpecificCardType.W_Manager)
            p.Press($"Offer/Answer {answer}").Confirm();
        else if (ChoiceController.Instance.OpenQuestion != null)
            p.PickAnswer(answer);
        else
            p.Press($"Card options/Option {answer}").Confirm();
    }

    public static void Give(Person p, InteractionSelectTwoActionsCommand _, List<int> answer)
    {
        foreach (var pile in answer)
            p.Press($"Offer/Card {pile}");
        p.Confirm();
    }

    /// <summary>
    /// Yes is the first answer and no the second, so true becomes 0 and false 1.
    /// </summary>
    public static void Give(Person p, InteractionOptionalCommand _, bool answer)
    {
        if (OpenOffer.Instance.Question != null)
            p.Press("Bar/Refuse");
        else
            p.PickAnswer(answer ? 0 : 1);
    }

    public static void Give(Person p, InteractionOracleCommand _, bool answer) => p.PickAnswer(answer ? 0 : 1);
    public static void Give(Person p, InteractionChooseWinterOverSummerCommand _, bool answer) => p.PickAnswer(answer ? 0 : 1);
    public static void Give(Person p, InteractionSelectGrapeToEarnCommand _, bool answer) => p.PickAnswer(answer ? 0 : 1);
    public static void Give(Person p, InteractionChooseWorkerTypeCommand _, int answer) => p.PickAnswer(answer);
    public static void Give(Person p, InteractionSelectNumberOfOpponentsCommand _, int answer) => p.PickAnswer(answer);
    public static void Give(Person p, InteractionSelectCardToDraftCommand _, int answer) => p.Press($"Offer/Card {answer}").Confirm();

    public static void Give(Person p, InteractionSelectOpponentsCommand _, List<int> answer)
    {
        foreach (var seat in answer)
            p.Press($"Offer/Seat {seat}");
        p.Confirm();
    }

    /// <summary>
    /// The first number stands for the Mama, the second for the Papa, and 1 presses the switch. [0,
    /// 1] presses only "Papa/Switch" and then confirms.
    /// </summary>
    public static void Give(Person p, InteractionSelectBothParentsCommand _, List<int> answer)
    {
        if (answer[0] == 1)
            p.Press("Mama/Switch");
        if (answer[1] == 1)
            p.Press("Papa/Switch");
        p.Confirm();
    }

    public static void Give(Person p, InteractionSelectParentCommand asked, int answer)
    {
        if (answer == 1)
            p.Press(asked.SelectingMamas ? "Mama/Switch" : "Papa/Switch");
        p.Confirm();
    }

    /// <summary>Presses the card at a place of the player's hand. With the keys, or where it is covered, the arrows lead to it.</summary>
    internal static Person ChooseFromHand(this Person p, int handIndex)
    {
        var hand = HandCardController.Instance;
        // The card is sought by its HandIndex, since its position in Cards needn't be the same.
        var card = hand.Cards.FirstOrDefault(card => card.HandIndex == handIndex) ?? throw new Fault(FaultKind.Difference, $"The hand has no card {handIndex}");
        if (!hand.SelectedCard.Contains(card) && !p.Keys && p.IsOffered(card.Object))
            p.Press(card);
        // This also catches a direct press that didn't select the card. With five cards the arrow
        // is pressed six times at most, then the fault ends a search that would go round forever.
        for (var presses = 0; !hand.SelectedCard.Contains(card); presses++)
        {
            if (presses > hand.Cards.Count)
                throw new Fault(FaultKind.Difference, $"{card.SpecificType} can't be chosen");
            p.Press("Card area/Next");
        }
        return p;
    }

    /// <summary>Chooses a card that is all there is to choose.</summary>
    static Person TakeFromHand(this Person p, int handIndex)
    {
        p.ChooseFromHand(handIndex);
        return EndTurnButton.Instance.Active ? p : p.Press("Card area/Shown card");        // one that is offered is only shown
    }

    /// <summary>
    /// Doesn't confirm, so a caller whose decision needs that must do it itself.
    /// </summary>
    static void PickAnswer(this Person p, int value)
    {
        if (ChoiceController.Instance.OpenQuestion != null)
            p.Press($"Choice/Answer {value}");
        else
            p.Press($"Offer/Answer {value}");
    }
}
