using static Vineyard.Scene.Color;

namespace Vineyard.Client.Look;

/// <summary>A player's colour with its shades, and the emblem that tells players apart where colours don't.</summary>
public sealed record PlayerColour(string Name, Color Base, Color Dark, Color Darkest, Color TextOn, string Emblem, string EmblemPath)
{
    static readonly PlayerColour[] Seats =
    [
        new("blue",   Hex("#2F5DBD"), Hex("#22448A"), Hex("#1C3771"), Palette.Paper, "disc",     "M-5 0A5 5 0 1 0 5 0A5 5 0 1 0 -5 0Z"),
        new("brick",  Hex("#BB3D10"), Hex("#882C0C"), Hex("#6F2409"), Palette.Paper, "triangle", "M0 -5.8L5.8 4.4H-5.8Z"),
        new("yellow", Hex("#F8CF57"), Hex("#C5A445"), Hex("#AC8F3C"), Palette.Ink,   "square",   "M-4.6 -4.6H4.6V4.6H-4.6Z"),
        new("plum",   Hex("#602A57"), Hex("#2D1429"), Hex("#140912"), Palette.Paper, "cross",    "M-1.9 -5.6H1.9V-1.9H5.6V1.9H1.9V5.6H-1.9V1.9H-5.6V-1.9H-1.9Z"),
        new("sky",    Hex("#8ADAF8"), Hex("#6EADC5"), Hex("#5F97AC"), Palette.Ink,   "diamond",  "M0 -6.6L5 0L0 6.6L-5 0Z"),
        new("rose",   Hex("#CC7E97"), Hex("#995F71"), Hex("#804F5E"), Palette.Ink,   "bars",     "M-5 -4.9H5V-1.3H-5ZM-5 1.3H5V4.9H-5Z"),
    ];

    /// <summary>The colour of a seat, counted in the order of the game's players.</summary>
    public static PlayerColour Of(int seat) => Seats[seat];

    /// <summary>What a picture's slots are filled with: <c>Pictures.Get("workers/Normal", colour.Slots)</c>.</summary>
    public (string Slot, string Value)[] Slots =>
        [("base", Rgb(Base)), ("dark", Rgb(Dark)), ("on", Rgb(TextOn)), ("emblem", EmblemPath)];

    static string Rgb(Color color) => color.ToString()[..7];
}
