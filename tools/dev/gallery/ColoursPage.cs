/*
 * Shows colours in four blocks: those with names, players, seasons and kinds of cards. The named
 * ones are read from Palette by reflection, so a new public static field of type Color appears
 * without a change here. The other blocks list by hand what they show and place it by index.
 */
using System.Reflection;
using Vineyard.Client.Look;
using Vineyard.Scene;

namespace Vineyard.Dev;

static class ColoursPage
{
    public static void Build(SceneObject page)
    {
        page.Heading(16, 8, "Colours by name");
        // Takes fields only; a colour offered as a property would not be found.
        var names = typeof(Palette).GetFields(BindingFlags.Public | BindingFlags.Static).Where(field => field.FieldType == typeof(Color)).ToList();
        // Rounds up to whole rows of nine: 20 names give 28 / 9 = 3 rows, 138 high.
        var table = page.AddScrollArea("Colours").At(8, 28, 676, 450).Content.Add("Table").Sized(0, (names.Count + 8) / 9 * 46);
        for (var i = 0; i < names.Count; i++)
        {
            var (x, y) = (4 + i % 9 * 72, i / 9 * 46);
            var swatch = table.AddShape(names[i].Name, (Color)names[i].GetValue(null)!).At(x, y, 64, 26);
            (swatch.Radius, swatch.Line, swatch.LineWidth) = (Radius.Inset, Palette.Ink.WithAlpha(0.15f), 1);
            table.Caption(x + 32, y + 33, names[i].Name);
        }

        page.Heading(690, 8, "Players");
        for (var seat = 0; seat < 6; seat++)
        {
            var colour = PlayerColour.Of(seat);
            page.AddImage("Worker", "workers/Normal", colour.Slots).At(690 + seat * 46, 32, 36, 48);
            var shades = new[] { colour.Base, colour.Dark, colour.Darkest };
            for (var i = 0; i < shades.Length; i++)
                page.AddShape("Shade", shades[i]).At(690 + seat * 46, 86 + i * 12, 36, 12);
        }

        page.Heading(690, 140, "Seasons");
        SeasonLight[] seasons = [SeasonLight.Spring, SeasonLight.Summer, SeasonLight.Autumn, SeasonLight.Winter];
        for (var i = 0; i < seasons.Length; i++)
        {
            var season = seasons[i];
            var land = page.AddShape("Season", season.Sky).At(690 + i % 2 * 136, 164 + i / 2 * 84, 126, 72);
            (land.Radius, land.Shadows) = (Radius.Place, Shadows.Place(season));
            // The hills are wider than the land and reach below it, so they are cut at its rounded
            // edge.
            land.Object.Add(new Clip { Radius = Radius.Place });
            Color[] hills = [season.HillFar, season.HillMiddle, season.Land, season.Ground];
            // Later hills lie over earlier ones, each 11 lower. hill * 17 % 40 shifts them by 0,
            // 17, 34 and 11, so that their crests do not line up.
            for (var hill = 0; hill < hills.Length; hill++)
                land.AddShape("Hill", hills[hill]).At(-40 + hill * 17 % 40, 26 + hill * 11, 210, 100).Ellipse = true;
        }

        page.Heading(690, 340, "Kinds of cards");
        CardColour[] cards = [CardColour.Vine, CardColour.Summer, CardColour.Winter, CardColour.Order, CardColour.Structure];
        for (var i = 0; i < cards.Length; i++)
        {
            var band = page.AddShape("Card", cards[i].Band).At(690 + i * 54, 364, 48, 22);
            (band.Radius, band.Line) = (Radius.Inset, cards[i].Deep);
            band.AddText("Title", Literal("Title"), Lettering.Label, cards[i].Title).Fill();
        }
    }
}
