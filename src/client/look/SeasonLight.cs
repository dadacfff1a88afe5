/*
 * Gathers the colours of the landscape for each of four seasons into one immutable value, so that
 * a scene can be handed a whole season at once. Shadows.Place takes its shadow colour from here.
 */
using static Vineyard.Scene.Color;

namespace Vineyard.Client.Look;

/// <summary>How the land looks in a season.</summary>
public sealed record SeasonLight(
    Color SkyTop, Color SkyBottom, Color HillFar, Color HillMiddle, Color Land, Color Ground, Color VineRows,
    Color Accent, Color Deep, Color Shadow, Color Title, Vector2 ShadowOffset)
{
    /// <summary>
    /// Arguments go by position, and the first eleven are all colours: two swapped ones still
    /// compile and only show on screen.
    /// </summary>
    public static readonly SeasonLight
        Spring = new(Hex("#BFE0E2"), Hex("#F8F6E2"), Hex("#C6DDB0"), Hex("#ABD07F"), Hex("#96BF62"), Hex("#CFE0A0"), Hex("#5F9440"), Hex("#EE8FA9"), Hex("#3F6B3A"), Hex("#3C5A3C"), Hex("#3D4335"), new(-0.8f, 1.4f)),
        Summer = new(Hex("#FFD684"), Hex("#FFF3D2"), Hex("#E6CC7C"), Hex("#C8C05C"), Hex("#A7B24C"), Hex("#EBCB74"), Hex("#7E9438"), Hex("#F2A431"), Hex("#6A5212"), Hex("#6B4A14"), Hex("#503823"), new(0, 1.4f)),
        Autumn = new(Hex("#F2B78C"), Hex("#FDEAD2"), Hex("#E5B084"), Hex("#D58B55"), Hex("#CDA25E"), Hex("#EDBE92"), Hex("#A8462A"), Hex("#D9622B"), Hex("#74301A"), Hex("#5C2A12"), Hex("#552826"), new(0.8f, 1.6f)),
        Winter = new(Hex("#AEC8E2"), Hex("#EDF3F8"), Hex("#C3D5E6"), Hex("#D9E6F0"), Hex("#EEF4F9"), Hex("#E6EEF6"), Hex("#8FA9C4"), Hex("#5F98C8"), Hex("#2C5680"), Hex("#2E4C7A"), Hex("#343954"), new(1.2f, 1.6f));

    /// <summary>
    /// Built anew at each read from this record's own two colours.
    /// </summary>
    public Fill Sky => Fill.Down(SkyTop, SkyBottom);
}
