/*
 * Draws a row of plates, one for each pair of a wanted wine and the wine given for it, if there is
 * one. Show clears the row and builds it again from the pairs, so nothing is kept between calls
 * but the container. AddBottle draws the wanted wine's bottle, choosing its shape and colours from
 * the table of bottles by the type number of the wine.
 */
using Vineyard.Client.Cards;

namespace Vineyard.Client.Decisions;

/// <summary>One plate for each wine that an order asks for, with the wine that is given for it.</summary>
public sealed class WantedWines(SceneObject scene)
{
    /// <summary>
    /// Pitch is the step from one left edge to the next, so plates stand at 13, 211.6 and 410.2
    /// with a gap of 8.6 between them.
    /// </summary>
    const float Width = 190, Height = 70, Pitch = 198.6f;

    /// <summary>By kind of wine. The foot of a bottle stands at 0, 0.</summary>
    static readonly (Color Glass, Color Foil, string Body, string Cap)[] Bottles =
    [
        (Palette.BottleRed, Palette.WineRed,
            "M-3.6-62H3.6V-45C3.6-40 11-39 11-31V-2C11 0 10 1 8 1H-8C-10 1-11 0-11-2V-31C-11-39-3.6-40-3.6-45Z",
            "M-4.2-63H4.2V-52H-4.2Z"),
        (Palette.BottleWhite, Palette.Gold,
            "M-3.2-66H3.2V-48C3.2-40 10-34 10-24V-2C10 0 9 1 7 1H-7C-9 1-10 0-10-2V-24C-10-34-3.2-40-3.2-48Z",
            "M-3.8-67H3.8V-55H-3.8Z"),
        (Palette.BottleBlush, Palette.WineRed,
            "M-3.6-58H3.6V-42C3.6-38 12.5-34 12.5-24C12.5-17 10.5-14 11.5-2C11.6 0 10 1 8 1H-8C-10 1-11.6 0-11.5-2"
            + "C-10.5-14-12.5-17-12.5-24C-12.5-34-3.6-38-3.6-42Z", "M-4.2-59H4.2V-50H-4.2Z"),
        (Palette.BottleSparkling, Palette.Gold,
            "M-4-62H4V-48C4-40 12.5-34 12.5-22V-2C12.5 0 11 1 9 1H-9C-11 1-12.5 0-12.5-2V-22C-12.5-34-4-40-4-48Z",
            "M-5-48V-60C-8-64-6-68 0-68C6-68 8-64 5-60V-48Z"),
    ];

    readonly SceneObject plates = scene.Add("Wanted").Fill().With(o => o.Add<DrawnOnce>());

    /// <summary>
    /// A null Given leaves the plate in the card colour with an open place; otherwise the plate
    /// changes colour and gets a bead and a tick.
    /// </summary>
    public void Show(IEnumerable<(Token Wanted, Token? Given)> wines)
    {
        plates.DestroyAllChildren();
        foreach (var (i, (wanted, given)) in wines.Index())
        {
            var plate = plates.AddBox($"Wanted{i}", given == null ? Palette.CardGround : Palette.Given, 9).At(13 + i * Pitch, 7, Width, Height);
            plate.Shadows = Shadows.Plate;
            // The bottle is drawn upwards from its foot, so 65 stands it just above the lower edge
            // of a plate 70 high.
            AddBottle(plate, wanted).At(28, 65, 0, 0).Scaled(0.9f);
            plate.AddLine("Name", wanted.Title, Lettering.PanelName, 53, 26, 90);
            plate.AddLine("Value", Term("Cellar/OrMore", wanted.Value), Lettering.Caption, 53, 42, 90, color: Palette.TextSoft);
            plate.AddPieces("Given", 161, 35, Align.Middle, 0, given is { } wine ? Pieces.Bead(wine.Icon, wine.Value, 30) : Pieces.Open(30));
            if (given != null)
                plate.AddPlus("confirm").CentredAt(174, 22, 14, 14);
        }
    }

    static SceneObject AddBottle(Shape parent, Token wine)
    {
        // The type number is the row in Bottles, so the rows must keep the order of those numbers.
        var (glass, foil, body, cap) = Bottles[wine.Type];
        var bottle = parent.Object.Add("Bottle");
        bottle.AddStroke("Body", $"{body}", Palette.Ink, 1.8f).Fill = glass;
        bottle.AddStroke("Light", $"M-6.5-28V-4", Color.White.WithAlpha(0.4f), 2.2f);
        bottle.AddStroke("Cap", $"{cap}", Palette.Ink, 1.5f).Fill = foil;
        var label = bottle.AddBox("Label", Palette.Paper, 2.5f, Palette.Ink, 1.5f).At(-10.5f, -25, 21, 19);
        label.AddBox("Stripe", Tokens.BeadColour(wine.Icon), 1.5f, Palette.Ink).At(0, 0, 21, 4.4f);
        label.AddText("Value", wine.Value, Lettering.Figure).Fill(0, 2.5f, 0, -2.5f);
        return bottle;
    }
}
