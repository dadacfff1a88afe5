/*
 * Draws an order: its score, the wines it asks for and what it brings. Draw rebuilds the whole
 * face from the order's record, so Covered only has to store its value and call Redraw. The base
 * class calls Draw too, when the face is first seen or the language changes.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Session;

namespace Vineyard.Client.Cards;

public sealed class OrderCard(SpecificCardType id) : Card(id)
{
    static readonly CardColour Colour = CardColour.Order;

    /// <summary>Tells the wines at the left edge too, which is all that is seen of a card in a full hand.</summary>
    public bool Covered
    {
        get;
        set
        {
            // Without this check, setting the same value again would destroy and rebuild the face
            // for nothing.
            if (field == value)
                return;
            field = value;
            Redraw();
        }
    }

    protected override void Draw(SceneObject face)
    {
        var order = ShownGame.Find<OrderRecord>(SpecificType)!;
        face.AddPaper(Colour, TemplateHolder.GetCardSprite(SpecificType));
        face.AddTitle(Colour, "Cards/WineOrder", left: 38);
        face.AddRosette("Score", order.Score, 31).CentredAt(19, 20, 31, 31);

        (string Kind, List<int> Values)[] wines = [("red", order.Red), ("white", order.White), ("blush", order.Blush), ("sparkling", order.Sparkling)];
        var asked = face.AddRow("Wines", 1.5f).At(4, 115, Sizes.Card.X - 8, 18);
        asked.Align = Align.Middle;
        AddWord(Term("Cards/Deliver"), Lettering.OrderWord);
        // Each value is a wine of its own: red 3 and 5 give two red icons, each followed by its
        // number.
        foreach (var (kind, values) in wines)
            foreach (var value in values)
            {
                asked.AddIcon(kind, "wine-" + kind).Sized(16, 16);
                AddWord(value, Lettering.OrderValue);
            }
        // Counts wines across all four kinds, so two wines of different kinds leave these words
        // out.
        if (wines.Sum(wine => wine.Values.Count) == 1)
            AddWord(Term("Cards/OrBetter"), Lettering.OrderWord);

        // Beads of 19 stand 21 apart, at heights 49, 70, 91 and so on, which leaves 2 between
        // them.
        foreach (var (i, wine) in Covered ? Token.WantedBy(order).Index() : [])
            face.AddBead("Index", wine.Icon, wine.Value, 19).CentredAt(16, 49 + 21 * i, 19, 19);

        face.AddRosette("Points", order.Score, 44).CentredAt(44, 161, 44, 44);
        face.AddIcon("Income", "income").CentredAt(95, 160, 36, 36);
        face.AddText("More income", Literal($"+{order.ResidualPayment}"), Lettering.CountMedium).CentredAt(117, 161, 20, 18);

        void AddWord(Words word, Letters letters) => asked.AddText("Word", word, letters).With(text => text.Sized(text.PreferredSize.X + 1.5f, 16));
    }
}
