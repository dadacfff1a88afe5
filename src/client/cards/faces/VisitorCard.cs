/*
 * Draws a visitor with the colours and icon of its season, above its translated rules. Any type
 * other than the summer one gets the winter look, so only visitors belong in this class.
 */
using korvo.Logic.QLN;

namespace Vineyard.Client.Cards;

public sealed class VisitorCard(SpecificCardType id) : Card(id)
{
    protected override void Draw(SceneObject face)
    {
        var (colour, season) = Type == CardType.SummerVisitorCard ? (CardColour.Summer, "summer") : (CardColour.Winter, "winter");
        face.AddPaper(colour, TemplateHolder.GetCardSprite(SpecificType));
        face.AddTitle(colour, SpecificType + "_Title", left: 33);
        face.AddIndex("Season", 18, Palette.Paper).AddIcon("Icon", season).Fill(2.5f);
        face.Add("Rules").At(12, 114, 116, 76).AddRules(Localization.Translate(SpecificType + "_Text"));
    }
}
