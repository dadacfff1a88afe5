using static Vineyard.Scene.Color;

namespace Vineyard.Client.Look;

/// <summary>The colours of a kind of card.</summary>
public sealed record CardColour(Color Colour, Color Band, Color Deep, Color Title)
{
    public static readonly CardColour
        Vine      = new(Hex("#6F9C3E"), Hex("#5D8836"), Hex("#46702D"), Palette.Paper),
        Summer    = new(Hex("#F4B53C"), Hex("#F4B53C"), Hex("#D2861B"), Palette.Ink),
        Winter    = new(Hex("#6AA3D0"), Hex("#487FAE"), Hex("#3A6F9F"), Palette.Paper),
        Order     = new(Hex("#A81F3D"), Hex("#A81F3D"), Hex("#6E1228"), Palette.Paper),
        Structure = new(Hex("#9A4223"), Hex("#9A4223"), Hex("#6A2B14"), Palette.Paper);
}
