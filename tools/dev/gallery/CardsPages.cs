/*
 * Deals whole runs of cards onto a page, as large as the page allows. Each public method picks its
 * cards by Range and passes them with a number of columns to Deal, which scales and places them.
 * Vines also adds the specially dressed cards from States.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Look;
using Vineyard.Client.Session;
using Vineyard.Client.Table;
using Vineyard.Scene;
using static korvo.Logic.QLN.SpecificCardType;
using Card = Vineyard.Client.Cards.Card;

namespace Vineyard.Dev;

/// <summary>All cards, kind by kind. With the vines lie the backs that stand for cards nobody may see.</summary>
static class CardsPages
{
    const float Margin = 8;

    public static void Summer(SceneObject page) => Deal(page, 10, Range(S_Surveyor, S_WeddingParty));
    public static void Winter(SceneObject page) => Deal(page, 10, Range(W_Merchant, W_GuestSpeaker));
    public static void Vines(SceneObject page) => Deal(page, 7, [.. Range(V_Sangiovese, V_Chardonnay), .. Range(V_Unknown, T_Unknown), .. States()]);
    public static void Orders(SceneObject page) => Deal(page, 10, Range(O_9Sp_5S_2R, O_4W_4B_4S_1R));
    public static void Structures(SceneObject page) => Deal(page, 10, Range(T_WinePress, T_Silo));

    /// <summary>
    /// Both ends are included and the numbers of the enum are counted through, so a page follows
    /// the enum's order and last must not come before first.
    /// </summary>
    static IEnumerable<Card> Range(SpecificCardType first, SpecificCardType last) =>
        Enumerable.Range((int)first, last - first + 1).Select(card => TemplateHolder.GetCard((SpecificCardType)card));

    /// <summary>Chosen, of a player, cheaper today, too expensive even so, with a worker.</summary>
    static IEnumerable<Card> States()
    {
        // Fetched twice, since each needs an object of its own to carry its own Highlight.
        var (chosen, owned) = (TemplateHolder.GetCard(S_TourGuide), TemplateHolder.GetCard(S_TourGuide));
        (chosen.Highlight, owned.Highlight) = (Palette.Chosen, PlayerColour.Of(1).Base);
        var (cheaper, expensive) = (new StructureCardController(T_Shop), new StructureCardController(T_School));
        cheaper.SetDiscount(2, placeable: true);
        expensive.SetDiscount(1, placeable: true);
        expensive.SetNotEnoughLira(true);
        var owner =
            new Player { StructureCards = [ShownGame.Find<StructureCard>(T_Cafe), null, null, null, null], StructureWorkers = [new(), null, null, null, null] };
        return [chosen, owned, cheaper, expensive, new StructureCardController(T_Cafe, StructureSpace.Of(owner, T_Cafe))];
    }

    static void Deal(SceneObject page, int columns, IEnumerable<Card> cards)
    {
        var dealt = cards.ToArray();
        // Rounds up: 23 cards in 10 columns give (23 + 9) / 10 = 3 rows.
        var rows = (dealt.Length + columns - 1) / columns;
        // The tighter of width and height decides, so that the last row and column still fit.
        var scale = Math.Min(((page.Width - Margin) / columns - Margin) / Sizes.Card.X, ((page.Height - Margin) / rows - Margin) / Sizes.Card.Y);
        var (pitch, size) = ((page.Width - Margin) / columns, Sizes.Card * scale);
        for (var i = 0; i < dealt.Length; i++)
        {
            dealt[i].Object.SetParent(page);
            dealt[i].Object.Scale = scale;
            // The centre is reckoned with the scaled size, while the card keeps its full size and
            // Scale shrinks it. With 10 columns, i = 12 is column 2 of row 1, both counted from 0.
            dealt[i].CentredAt(Margin + size.X / 2 + i % columns * pitch, Margin + size.Y / 2 + i / columns * (size.Y + Margin), Sizes.Card.X, Sizes.Card.Y);
        }
    }
}
