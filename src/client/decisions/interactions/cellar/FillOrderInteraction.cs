/*
 * Lets the player pick an order card and the wines to deliver for it. Setup offers cards of the
 * hand, SelectHandCard notes the chosen one in handIndex, and SelectWine toggles wines in
 * selectedWines; both have UpdateButtons redraw from these two. Match pairs the chosen wines with
 * the wanted ones, and its result decides the marks, the deal shown and whether the answer can be
 * given. Until a card is chosen handIndex is -1.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Session;
using Vineyard.Client.Table;
using static Vineyard.Client.Cards.Pieces;

namespace Vineyard.Client.Decisions;

/// <summary>Choosing an order of the hand, and the wines that fill it.</summary>
public sealed class FillOrderInteraction : Interaction<FillOrderInteraction>
{
    readonly List<Token> selectedWines = [];
    int handIndex;
    bool ignoreTypes;

    public required WantedWines Wanted { private get; init; }
    public required TokenRack Cellar { private get; init; }

    /// <param name="specificCardType">The one order that may be filled, or NONE.</param>
    public void Setup(bool ignoreTypes, SpecificCardType specificCardType)
    {
        (this.ignoreTypes, handIndex) = (ignoreTypes, -1);
        selectedWines.Clear();
        Pose("fill-order", "Actions/W_WineOrder");
        var hand = HandCardController.Instance;
        if (specificCardType == SpecificCardType.NONE)
            hand.ActivateCards(CardType.OrderCard, SelectHandCard, 1, card => CanFill(ShownGame.Find<OrderRecord>(card.SpecificType)!));
        else
            hand.ActivateSpecificCard(specificCardType, SelectHandCard);
        // Only SelectHandCard sets handIndex after the reset, so a value here means that it ran
        // during the activation and has already updated the display. The warning to play a card
        // would then be wrong.
        if (handIndex >= 0)
            return;
        UpdateButtons();
        DimBoard();
        WarningController.Instance.ShowWarning(isLeft: true, "Warning_PlayCard");
    }

    public void SelectWine(Token wine)
    {
        Toggle(selectedWines, wine);
        UpdateButtons();
        Answering.LeadToTheSun();
    }

    protected override void Listen() => Cellar.Pressed += SelectWine;

    void SelectHandCard()
    {
        HandCardController.Instance.CardSelection(shiftLeft: true);
        SelectCardController.Instance.SetHighlight(true);
        handIndex = HandCardController.Instance.SelectedCard[0].HandIndex;
        UpdateButtons();
    }

    void UpdateButtons()
    {
        var order = handIndex < 0 ? null : ShownGame.Find<OrderRecord>(Player.CardHand[handIndex]);
        var wanted = order == null ? [] : Token.WantedBy(order);
        var (given, spare) = Match(wanted, selectedWines);
        // One wine too many blocks the delivery just as one too few does: nothing may be spare and
        // no wanted wine may be open.
        var complete = order != null && spare.Count == 0 && !given.Contains(null);

        Wanted.Show(wanted.Zip(given));
        Cellar.Show(Player, MarkOf, new() { PressesShut = true, Band = LowestAsked });
        View.Aside(order == null ? null : Count(selectedWines.Count, wanted.Count, complete));

        var give = given.Select(wine => wine is not { } token ? Open() : wanted.Count < 3 ? token.Thing : token.Bead);
        // The first obstacle found is shown. CanFill looks at the order and the player, not at the
        // selection, and WorthOf foresees the gains from wines in the cellar, so they can be shown
        // before any wine is chosen.
        if (order == null)
            View.NoDeal(give, Tag(Term("Warning_PlayCard"), Tone.Bad));
        else if (spare is [var wrong, ..])
            View.NoDeal(Token.Things(selectedWines), Tag(WhySpare(wrong, wanted, given), Tone.Bad));
        else if (!CanFill(order))
            View.NoDeal(give, Tag(Term("Cellar/CannotFill"), Tone.Bad));
        else
            View.Deal(give, Gains(WorthOf(wanted)));
        Arm(complete, "Decision/DoDeliver", () => DoFillOrder(given));

        // A wine of value 9 is tried so that the type decides. If a red 4 and a red 6 are wanted,
        // the red row gets 4; the nullable Min gives null for a row that isn't asked for.
        int? LowestAsked(int kind) => wanted.Where(least => Serves(Token.Wine((WineType)kind, 9), least)).Min(least => (int?)least.Value);

        Mark MarkOf(Token wine) => spare.Contains(wine) ? Mark.Bad
            : selectedWines.Contains(wine) ? Mark.Chosen
            : wanted.Any(least => Serves(wine, least)) ? Mark.May : Mark.Shut;
    }

    bool CanFill(OrderRecord order) =>
        PreconditionController.EvaluateCanFulfilSpecificOrderPrecondition(new() { Order = order, IgnoreTypes = ignoreTypes }, Answering.Game, Player);

    /// <summary>It is the same for all wines that fill the order.</summary>
    Purse WorthOf(List<Token> wanted) => Foresee(new FillOrderAction { IgnoreTypes = ignoreTypes },
        AnswerOf(Match(wanted, [.. Cellar.Places.Where(wine => wine.IsWith(Player))]).Given));

    void DoFillOrder(List<Token?> wines)
    {
        SelectWineInteraction.Instance.Known = true;        // it shows wines that leave
        Answer(AnswerOf(wines));
    }

    /// <summary>
    /// The hand index comes first, then the wines as pairs; OfType drops the nulls of wanted wines
    /// still open.
    /// </summary>
    List<int> AnswerOf(List<Token?> wines) => [handIndex, .. Token.Pairs(wines.OfType<Token>())];

    /// <summary>Gives each wanted wine the lowest of some that will do.</summary>
    (List<Token?> Given, List<Token> Spare) Match(List<Token> wanted, List<Token> wines)
    {
        // Sorting by value lets FindIndex take the lowest wine that serves, and removing it keeps
        // it from serving twice. With reds 3 and 5 wanted and reds 6 and 4 chosen, the 3 takes the
        // 4, the 5 takes the 6, and nothing is spare.
        List<Token> spare = [.. wines.OrderBy(wine => wine.Value)];
        List<Token?> given = [];
        foreach (var least in wanted)
        {
            var index = spare.FindIndex(wine => Serves(wine, least));
            given.Add(index < 0 ? null : spare[index]);
            if (index >= 0)
                spare.RemoveAt(index);
        }
        return (given, spare);
    }

    bool Serves(Token wine, Token least) => (ignoreTypes || wine.Type == least.Type) && wine.Value >= least.Value;

    Words WhySpare(Token wine, List<Token> wanted, List<Token?> given)
    {
        // Raising the wine to 9 tells a wrong type from a low value. If a red 5 is wanted, a red 3
        // gets TooLow with 5; with reds 6 and 7 chosen the 6 is given, nothing is open any more,
        // and the 7 gets TooMany.
        var best = wine with { Value = 9 };
        if (!wanted.Any(least => Serves(best, least)))
            return Term("Cellar/NotAsked");
        var open = wanted.Where((least, i) => given[i] == null && Serves(best, least)).Min(least => (int?)least.Value);
        return open == null ? Term("Decision/TooMany") : Term("Cellar/TooLow", open);
    }
}
