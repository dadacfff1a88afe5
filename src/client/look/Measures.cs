namespace Vineyard.Client.Look;

// All lengths are canvas units: the window is 550 high and 977.8 wide at 16:9.

/// <summary>Free space between things, from small to large.</summary>
public static class Space
{
    public const float Xs = 2, S = 4, M = 7, L = 11, Xl = 16, Xxl = 24;
}

/// <summary>Round corners.</summary>
public static class Radius
{
    public const float Inset = 4, Place = 7, Panel = 8, Card = 9, Plate = 10, Sheet = 14;
    /// <summary>As round as the height allows.</summary>
    public const float Pill = 999;
}

/// <summary>Widths of lines.</summary>
public static class Stroke
{
    public const float Ink = 1.1f, PaperEdge = 1.5f, Usable = 1.6f, Chosen = 2.2f, ChosenLarge = 4.4f, Focus = 2, HillEdge = 1;
    /// <summary>What is left free between a thing and its focus ring.</summary>
    public const float FocusGap = 1.5f;
}

/// <summary>How large and where things are.</summary>
public static class Sizes
{
    public static readonly Vector2 Canvas = new(977.8f, 550);
    public const float Button = 27, RoundButton = 25, SunButton = 40, SunButtonInFocus = 60, Tag = 38, MenuBar = 58;
    public static readonly Vector2 Prompt = new(220, 27), Switch = new(46, 24);

    // Cards
    public static readonly Vector2 Card = new(140, 196);
    public const float CardBorder = 5, CardBand = 22, CardIndex = 22, CardInHand = 0.7f, CardInLargeHand = 0.6f,
        CardZoomed = 1.25f, CardOnItsScreen = 2.02f, HandMiddle = 534;
}

/// <summary>How long things take, in seconds.</summary>
public static class Times
{
    /// <summary>The movement time D at the speed that the player has chosen: panels, cards, workers.</summary>
    public static float D => ParameterHolder.GUIMovementDuration;
    public const float Slow = 0.5f, Medium = 0.35f, Fast = 0.22f;      // what D can be
    /// <summary>"Faster" was pressed. Sheets and veils would come and go within a few frames, and the whole window would flash: they stay away.</summary>
    public static bool Hurried => D < 0.001f;
    public static float Number => 0.6f * D;

    public const float Hover = 0.12f, Press = 0.06f, Message = 0.25f, SeasonChange = 1.2f;
    /// <summary>What comes under the pointer without being called takes no click for so long: it was meant for what lay there before.</summary>
    public const float Glance = 0.4f;
    /// <summary>One turn of the sun.</summary>
    public const float SunTurn = 20;
}
