/*
 * Presses the answers about fields, grapes, wines, buildings and discards. Most answers are flat
 * lists of numbers, read two at a time: field and vine, or kind and value of a token. PickVines,
 * PickTokens and PickPlace turn these into presses on a named stage and confirm, so their callers
 * must do everything else beforehand. Making wine is the one decision here that can be declined,
 * and that is settled before the first press.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Decisions;
using Vineyard.Client.Session;
using Vineyard.Scene;

namespace Vineyard.Dev;

// Fields, crush pad, cellar and buildings.
static partial class Hands
{
    public static void Give(Person p, InteractionPlantCommand _, List<int> answer) =>
        p.ChooseFromHand(answer[0]).Press($"Planting/Field{answer[1]}").Confirm();
    public static void Give(Person p, InteractionHarvestActionCommand _, int answer) => p.Press($"Harvest/Field{answer}").Confirm();
    public static void Give(Person p, InteractionSelectBuySellFieldCommand _, int answer) => p.Press($"TradeField/Field{answer}").Confirm();
    public static void Give(Person p, InteractionSelectVineToUprootCommand _, List<int> answer) => p.PickVines(answer);
    public static void Give(Person p, InteractionSelectVinesToSwitchCommand _, List<int> answer) => p.PickVines(answer);

    public static void Give(Person p, InteractionSelectGrapesToDiscardCommand _, List<int> answer) => p.PickTokens("Grapes", wines: false, answer);
    /// <summary>
    /// A negative first number names no wine, and AnyWine then supplies the first one by kind, then
    /// by value. The player must own at least one, as First throws on an empty sequence.
    /// </summary>
    public static void Give(Person p, InteractionSelectWineToAgeCommand _, List<int> answer) =>
        p.PickTokens("Wines", wines: true, answer[0] < 0 ? AnyWine() : answer);
    public static void Give(Person p, InteractionSelectSpecificWinesToAgeCommand _, List<int> answer) => p.PickTokens("Wines", wines: true, answer);
    public static void Give(Person p, InteractionSelectWineToDiscardCommand _, List<int> answer) => p.PickTokens("Wines", wines: true, answer);
    public static void Give(Person p, InteractionSelectWineTokenToSellCommand _, List<int> answer) => p.PickTokens("Wines", wines: true, answer);
    /// <summary>
    /// The first number is the card's place in the hand, the rest are wines: [2, 1, 5] chooses card
    /// 2 and presses the wine of kind 1 and value 5.
    /// </summary>
    public static void Give(Person p, InteractionFillOrderCommand _, List<int> answer) =>
        p.ChooseFromHand(answer[0]).PickTokens("FillOrder", wines: true, answer[1..]);

    /// <summary>
    /// The two lists are woven into pairs with 0 for red and 1 for white: reds [3, 5] and whites
    /// [2] become [0, 3, 0, 5, 1, 2].
    /// </summary>
    public static void Give(Person p, InteractionSelectGrapesToSellCommand _, List<int> reds, List<int> whites) =>
        p.PickTokens("Grapes", wines: false, [.. reds.SelectMany(value => (int[])[0, value]), .. whites.SelectMany(value => (int[])[1, value])]);

    /// <summary>The rules let grapes go for a wine that finds no place; the screen doesn't.</summary>
    public static bool Give(Person p, InteractionMakeWineCommand asked, List<int> answer)
    {
        // An odd count means that a flag follows the pairs. [0, 3, 1, 4, 1] is two grapes with
        // charmat; TokensOf drops the lone last number, so the flag never becomes a grape.
        var (grapes, charmat) = (TokensOf(wines: false, answer), answer.Count % 2 == 1 && answer[^1] > 0);
        var wine = WinePreview.Of(Person.Self, grapes, asked.IgnoreCellar, charmat);
        // This must stay ahead of the presses: false tells the caller to draw another answer, and
        // the screen has to be untouched by then.
        if (wine.Value == 0 || charmat && wine.Kind == WineType.Blush)
            return false;
        // For an owner of this structure, two grapes alone don't tell which wine is meant. The
        // button is pressed for the answer without the flag.
        if (grapes.Count == 2 && !charmat && Person.Self.HasStructureCard(SpecificCardType.T_Charmat))
            p.Press("MakeWine/Charmat");
        p.PickTokens("MakeWine", wines: false, answer);
        return true;
    }

    public static void Give(Person p, InteractionBuildStructureCommand _, int answer)
    {
        // One number covers two ranges: below COUNT it is a structure type with its own plate,
        // from there on a card type. The card is pressed by its place in the hand, and of two
        // equal cards IndexOf takes the first.
        if (answer < (int)StructureType.COUNT)
            p.Press($"Build/{(StructureType)answer}");
        else
            p.TakeFromHand(Person.Self.CardHand.IndexOf((SpecificCardType)answer));
        p.Confirm();
    }

    public static void Give(Person p, InteractionChooseStructureCardLocationCommand _, int answer) => p.PickPlace(answer);
    public static void Give(Person p, InteractionDestroyStructureCommand _, int answer) => p.PickPlace(answer);

    public static void Give(Person p, InteractionSelectDiscardsCommand _, List<int> answer)
    {
        // Select is lazy, so each card is looked up only when its turn comes, after the earlier
        // ones have been pressed.
        foreach (var card in answer.Select(index => p.Host.Find($"Discard/Card{index}")))
        {
            // A card is pressed only once nothing moves and it is offered, or after 40 turns. Each
            // round waits for that first, so a card that is already in reach needs no turn.
            for (var turns = 0; turns < 40 && !p.Await(() => p.Host.Stage.Tweens.Count == 0 && p.IsOffered(card), seconds: 1); turns++)
            {
                // The card's side of the screen gives the direction, worked out anew each round
                // because the cards move.
                var left = card.Centre.X < p.Host.Stage.Screen.Width / 2;
                if (p.Keys)
                    p.Type(left ? Key.Left : Key.Right);
                else
                    p.Press(left ? "Discard/Left" : "Discard/Right");
            }
            p.Press(card);
        }
        p.Confirm();
    }

    /// <summary>
    /// [1, 0, 1, 2] presses vines 0 and 2 of field 1. The count must be even, or the last pair has
    /// no second number and the index throws.
    /// </summary>
    static void PickVines(this Person p, List<int> answer)
    {
        foreach (var pair in answer.Chunk(2))
            p.Press($"Uproot/Field{pair[0]}Vine{pair[1]}");
        p.Confirm();
    }

    /// <summary>Where no wine can age the computers name none. A person names one all the same, and it stays as it is.</summary>
    static List<int> AnyWine() =>
        (from kind in Enumerable.Range(0, 4) from value in Enumerable.Range(1, 9)
         where Person.Self.HasWine((WineType)kind, value) select new List<int> { kind, value }).First();

    static void PickTokens(this Person p, string stage, bool wines, List<int> pairs)
    {
        // The token's Name is also the name of its element on the stage, so the two must stay the
        // same.
        foreach (var token in TokensOf(wines, pairs))
            p.Press($"{stage}/{token.Name}");
        p.Confirm();
    }

    static List<Token> TokensOf(bool wines, List<int> pairs) =>
        [.. pairs.Chunk(2).Where(pair => pair.Length == 2).Select(pair => new Token(wines, pair[0], pair[1]))];

    static void PickPlace(this Person p, int place)
    {
        var plate = p.Host.Find($"StructurePlaces/Place{place}");
        // A place that is already chosen is only confirmed.
        if (plate.Get<Choosable>()!.Mark != Mark.Chosen)
            p.Press(plate);
        p.Confirm();
    }
}
