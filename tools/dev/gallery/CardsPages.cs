using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Look;
using Vineyard.Scene;
using static korvo.Logic.QLN.SpecificCardType;

namespace Vineyard.Dev;

/// <summary>All cards, kind by kind. With the vines lie the backs that stand for cards nobody may see.</summary>
static class CardsPages
{
    const float Margin = 8;

    public static void Summer(SceneObject page) => Deal(page, 10, Range(S_Surveyor, S_WeddingParty));
    public static void Winter(SceneObject page) => Deal(page, 10, Range(W_Merchant, W_GuestSpeaker));
    public static void Vines(SceneObject page) => Deal(page, 7, [.. Range(V_Sangiovese, V_Chardonnay), .. Range(V_Unknown, T_Unknown)]);
    public static void Orders(SceneObject page) => Deal(page, 10, Range(O_9Sp_5S_2R, O_4W_4B_4S_1R));
    public static void Structures(SceneObject page) => Deal(page, 10, Range(T_WinePress, T_Silo));

    static SpecificCardType[] Range(SpecificCardType first, SpecificCardType last) =>
        [.. Enumerable.Range((int)first, last - first + 1).Select(card => (SpecificCardType)card)];

    static void Deal(SceneObject page, int columns, SpecificCardType[] cards)
    {
        var rows = (cards.Length + columns - 1) / columns;
        var scale = Math.Min(((page.Width - Margin) / columns - Margin) / Sizes.Card.X, ((page.Height - Margin) / rows - Margin) / Sizes.Card.Y);
        var pitch = (page.Width - Margin) / columns;
        for (var i = 0; i < cards.Length; i++)
        {
            var card = TemplateHolder.GetCard(cards[i]);
            card.Object.SetParent(page);
            card.Object.Scale = scale;
            var size = Sizes.Card * scale;
            card.CentredAt(Margin + size.X / 2 + i % columns * pitch, Margin + size.Y / 2 + i / columns * (size.Y + Margin), Sizes.Card.X, Sizes.Card.Y);
        }
    }
}
