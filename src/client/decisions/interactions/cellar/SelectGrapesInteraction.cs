/*
 * Lets the player choose grapes to sell or to give up, and animates grapes that age or leave. Both
 * ways in go through Setup, which stores the mode in selling and clears the choice; UpdateButtons
 * then marks the pad and offers a sale or a discard. A sale takes one grape or more, a discard
 * exactly amount grapes, with those below minValue shut. DoGrapeInteraction sends the choice, in a
 * different form for each mode.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Table;
using static Vineyard.Client.Cards.Pieces;

namespace Vineyard.Client.Decisions;

/// <summary>Picking grapes to sell or to give up. It also shows grapes ageing and leaving.</summary>
public sealed class SelectGrapesInteraction : Interaction<SelectGrapesInteraction>
{
    readonly List<Token> selectedGrapes = [];
    int minValue, amount;
    bool selling;

    public required TokenRack Pad { private get; init; }

    public void SetupSell() => Setup(sell: true, 0, 0);
    public void SetupDiscard(int minValue, int amount) => Setup(sell: false, minValue, amount);

    public void SelectGrape(Token grape)
    {
        Toggle(selectedGrapes, grape);
        UpdateButtons();
        // A sale has no fixed number, so the player may want more grapes and isn't led on after a
        // press.
        if (!selling)
            Answering.LeadToTheSun();
    }

    public Promise AnimateAgeGrapes(Guid playerId, bool[] newReds, bool[] newWhites)
    {
        Known = false;      // grapes age unasked
        // Without grapes nothing would change, so a resolved promise is returned and no animation
        // starts.
        return Pad.Places.Any(grape => grape.IsWith(Stored(playerId)))
            ? AnimateAgeing(playerId, Pad, Pad.Ageing(Stored(playerId), newReds, newWhites), "Decision/TitleAgeGrapes", "AgingGripes",
                () => (Player.RedGrapes, Player.WhiteGrapes) = ([.. newReds], [.. newWhites]))
            : Deferred.Resolved;
    }

    public Promise AnimateRemoveGrapes(Guid playerId, IReadOnlyList<CrushedType> types, IReadOnlyList<int> values) =>
        AnimateRemoval(playerId, Pad, [.. types.Zip(values, Token.Grape)], "grape-any", "Decision/TitleGiveUpGrapes", "AgingGripes");

    public Promise AnimateSale(Guid playerId, IReadOnlyList<int> reds, IReadOnlyList<int> whites) => AnimateRemoval(playerId, Pad,
        [.. reds.Select(value => Token.Grape(CrushedType.Red, value)), .. whites.Select(value => Token.Grape(CrushedType.White, value))],
        "sell", "Decision/TitleSellGrapes", "AgingGripes");

    protected override void Listen() => Pad.Pressed += SelectGrape;

    void Setup(bool sell, int minValue, int amount)
    {
        (selling, this.minValue, this.amount) = (sell, minValue, amount);
        selectedGrapes.Clear();
        Pose(sell ? "sell" : "grape-any", sell ? "Decision/TitleSellGrapes" : "Decision/TitleGiveUpGrapes");
        UpdateButtons();
        DimBoard();
    }

    void UpdateButtons()
    {
        // The heads show one price for each third of the values, read at its lowest value: 3 *
        // third + 1 gives 1, 4 and 7.
        Pad.Show(Player, grape => selectedGrapes.Contains(grape) ? Mark.Chosen : grape.Value < minValue ? Mark.Shut : Mark.May, new()
        {
            Head = third => selling ? Beside(4, Coin(ActionController.GrapePrice(3 * third + 1), 23), Said(Term("Cellar/Each"), color: Palette.TextSoft))
                : null,
            Band = _ => minValue > 1 ? minValue : null,
        });
        if (selling)
            OfferSale();
        else
            OfferDiscard();
    }

    void OfferSale()
    {
        // An empty choice is not put to the rules; the deal then shows no gains and the button
        // isn't armed.
        var any = selectedGrapes.Count > 0;
        View.Deal(Token.Things(selectedGrapes), any ? Gains(ActionController.Foresee(new SellGrapesAction(), Answering.Game, Player.Id,
            list: ValuesOf(CrushedType.Red), list2: ValuesOf(CrushedType.White))) : []);
        Arm(any, "Decision/DoSell", DoGrapeInteraction);
    }

    void OfferDiscard()
    {
        // Too many grapes are refused like too few: only the exact number shows a price and arms
        // the button.
        var complete = selectedGrapes.Count == amount;
        var give = Token.Things(selectedGrapes).Concat(Missing(amount - selectedGrapes.Count));
        View.Aside(minValue > 1 ? Tag(Term("Cellar/OrMore", minValue), Tone.Note) : null, Count(selectedGrapes.Count, amount, complete));
        if (complete)
            ShowPrice(give, Foresee(new DiscardCrushedAction { Amount = amount }, [.. Token.Pairs(selectedGrapes)]));
        else
            View.NoDeal(give, WrongCount(selectedGrapes.Count, amount));
        Arm(complete, "Decision/DoGiveUp", DoGrapeInteraction);
    }

    void DoGrapeInteraction()
    {
        // Leave comes before either message. A sale sends reds and whites as two lists of values,
        // where the list tells the colour; a discard sends one list of pairs.
        Leave();
        if (selling)
            Messages.RequestCompleteIntegerList2(Player.Id, ValuesOf(CrushedType.Red), ValuesOf(CrushedType.White));
        else
            Answering.Send([.. Token.Pairs(selectedGrapes)]);
    }

    /// <summary>
    /// Token.Type is compared as a number, hence the cast. The values keep the order of choosing.
    /// </summary>
    List<int> ValuesOf(CrushedType colour) => [.. selectedGrapes.Where(grape => grape.Type == (int)colour).Select(grape => grape.Value)];
}
