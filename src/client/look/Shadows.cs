/*
 * Defines the shadows and glows as ready-made immutable lists that shapes can share, and builds
 * the one that depends on the season on request. Colours come from Palette, so Palette's
 * initialisers must not read from here in turn.
 */
using System.Collections.Immutable;

namespace Vineyard.Client.Look;

/// <summary>The shadows and glows of the game. They fall in ink; on the board in the colour of the season.</summary>
public static class Shadows
{
    /// <summary>
    /// Glows have no offset and so spread evenly to all sides; GlowPad lays two over each other.
    /// Hill alone has a negative y, opposite to the others. None is an empty list, which
    /// PlateToggle assigns to take a shadow away.
    /// </summary>
    public static readonly ImmutableArray<Shadow>
        None          = [],
        Panel         = Ink(0, 2,    2.6f, 0.3f),
        Button        = Ink(0, 1.8f, 1.6f, 0.36f),
        ButtonRaised  = Ink(0, 3,    3,    0.38f),
        ButtonPressed = Ink(0, 0.6f, 0.6f, 0.36f),
        Card          = Ink(0, 2,    2.8f, 0.38f),
        CardLifted    = Ink(3, 8,    6,    0.45f),
        Sheet         = Ink(0, 3,    4,    0.4f),
        SheetRaised   = Ink(0, 5,    6,    0.46f),
        Token         = Ink(0, 0.8f, 0.8f, 0.35f),
        Plate         = Ink(0, 1.6f, 2,    0.35f),
        Decision      = [new(0, 4, 7, Palette.DecisionShadow.WithAlpha(0.5f))],
        Timber        = [new(0, 1.3f, 1.3f, Palette.TimberShadow.WithAlpha(0.35f))],
        Hill          = [new(0, -1.2f, 3.5f, Palette.HillShadow.WithAlpha(0.2f))],
        GlowUsable    = [new(0, 0, 2.2f, Palette.GoldLight.WithAlpha(0.95f))],
        GlowPad       = [new(0, 0, 2.6f, Palette.GoldLight), new(0, 0, 2.2f, Palette.Gold.WithAlpha(0.8f))],
        GlowBead      = [new(0, 0, 3, Palette.ClockOwn.WithAlpha(0.95f))],
        GlowPlate     = [new(0, 0, 6, Palette.ChosenPlateGlow.WithAlpha(0.95f))],
        GlowChosen    = [new(0, 0, 7, Palette.ChosenGlow.WithAlpha(0.75f))];

    /// <summary>
    /// A method, since its colour changes with the season passed in.
    /// </summary>
    public static ImmutableArray<Shadow> Place(SeasonLight season) => [new(0, 1.4f, 1.8f, season.Shadow.WithAlpha(0.34f))];

    /// <summary>
    /// Wraps a single shadow in a list.
    /// </summary>
    static ImmutableArray<Shadow> Ink(float x, float y, float blur, float opacity) => [new(x, y, blur, Palette.Ink.WithAlpha(opacity))];
}
