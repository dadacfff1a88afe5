/*
 * Tests whether a direction falls into a sector of the circle, so that ControllerSelectable can
 * match a move with its links. The ends are normalized when set and ContainsAngle normalizes the
 * angle it is given, so both compare on one scale. Contains builds on that and also accepts an
 * open end that both sectors share: Top90 contains itself although 45 isn't one of its angles,
 * which lets RemoveNavigation drop a link that AddNavigation made.
 */
namespace Vineyard.Client.Toolkit;

/// <summary>
/// A sector of directions, from its start clockwise to its end. Angles are degrees from straight up: right is 90, down 180. The start
/// belongs to the sector, the end to the next one.
/// </summary>
public readonly record struct AngularRange
{
    /// <summary>
    /// Equal ends stand for the full circle: with 0 and 0, ContainsAngle takes its wrapping branch,
    /// where 0 and 350 both pass as past the start.
    /// </summary>
    public static readonly AngularRange
        Full360        = new(0, 0),
        Top180         = new(270, 90),      Bottom180      = new(90, 270),      Left180        = new(180, 0),       Right180       = new(0, 180),
        TopLeft180     = new(225, 45),      TopRight180    = new(315, 135),     BottomLeft180  = new(135, 315),     BottomRight180 = new(45, 225),
        Top90          = new(315, 45),      Bottom90       = new(135, 225),     Left90         = new(225, 315),     Right90        = new(45, 135),
        TopLeft90      = new(270, 0),       TopRight90     = new(0, 90),        BottomLeft90   = new(180, 270),     BottomRight90  = new(90, 180),
        Top60          = new(330, 30),      Bottom60       = new(150, 210),     Left60         = new(240, 300),     Right60        = new(60, 120),
        TopLeft60      = new(270, 330),     TopRight60     = new(30, 90),       BottomLeft60   = new(210, 270),     BottomRight60  = new(90, 150),
        LeftTop60      = new(300, 0),       LeftBottom60   = new(180, 240),     RightTop60     = new(0, 60),        RightBottom60  = new(120, 180),
        Top45          = new(337.5f, 22.5f),  Bottom45     = new(157.5f, 202.5f), Left45       = new(247.5f, 292.5f), Right45      = new(67.5f, 112.5f),
        TopLeft45      = new(292.5f, 337.5f), TopRight45   = new(22.5f, 67.5f), BottomLeft45   = new(202.5f, 247.5f), BottomRight45 = new(112.5f, 157.5f),
        TopLeft45x     = new(315, 0),       TopRight45x    = new(0, 45),        BottomLeft45x  = new(180, 225),     BottomRight45x = new(135, 180),
        LeftTop45x     = new(270, 315),     LeftBottom45x  = new(225, 270),     RightTop45x    = new(45, 90),       RightBottom45x = new(90, 135);

    readonly float start, end;

    /// <summary>
    /// Goes through the properties, not the fields, so that the ends are normalized: 405 is stored
    /// as 45.
    /// </summary>
    public AngularRange(float start, float end) => (StartAngle, EndAngle) = (start, end);

    public float StartAngle { get => start; init => start = NormalizeAngle(value); }
    public float EndAngle { get => end; init => end = NormalizeAngle(value); }
    /// <summary>
    /// The initializer runs only with the constructor; default(AngularRange) leaves its start out.
    /// </summary>
    public bool IncludeStart { get; init; } = true;
    public bool IncludeEnd { get; init; }

    /// <summary>
    /// In C# the remainder keeps the sign of the angle, so a negative one needs another turn: -90
    /// becomes 270.
    /// </summary>
    public static float NormalizeAngle(float angle) => angle % 360 < 0 ? angle % 360 + 360 : angle % 360;

    public AngularRange Rotate(float angle) => new(start + angle, end + angle);

    public bool ContainsAngle(float angle)
    {
        angle = NormalizeAngle(angle);
        var pastStart = IncludeStart ? angle >= start : angle > start;
        var beforeEnd = IncludeEnd ? angle <= end : angle < end;
        // A sector that crosses 0 needs only one condition: for 315 to 45, 350 is past the start,
        // 10 is before the end, and 180 fails both.
        return start < end ? pastStart && beforeEnd : pastStart || beforeEnd;
    }

    /// <summary>Whether both ends of another sector lie in this one.</summary>
    public bool Contains(AngularRange other) =>
        (ContainsAngle(other.start) || !other.IncludeStart && other.start == start) &&
        (ContainsAngle(other.end) || !other.IncludeEnd && other.end == end);
}
