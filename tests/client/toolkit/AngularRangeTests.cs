/*
 * Checks AngularRange as a half-open sector of the circle, in degrees, that owns its start but not
 * its end. The named sectors are read by reflection and tested as closed rings, while sectors
 * built by hand cover wrapping, full circles and containment.
 */
namespace Vineyard.Client.Tests;

public sealed class AngularRangeTests
{
    /// <summary>Every named sector: those of a width follow each other around the circle.</summary>
    [Theory]
    [InlineData(90, "Top90", "Right90", "Bottom90", "Left90")]
    [InlineData(90, "TopRight90", "BottomRight90", "BottomLeft90", "TopLeft90")]
    [InlineData(180, "Top180", "Bottom180")]
    [InlineData(180, "Right180", "Left180")]
    [InlineData(180, "TopLeft180", "BottomRight180")]
    [InlineData(180, "TopRight180", "BottomLeft180")]
    [InlineData(60, "Top60", "TopRight60", "BottomRight60", "Bottom60", "BottomLeft60", "TopLeft60")]
    [InlineData(60, "RightTop60", "Right60", "RightBottom60", "LeftBottom60", "Left60", "LeftTop60")]
    [InlineData(45, "Top45", "TopRight45", "Right45", "BottomRight45", "Bottom45", "BottomLeft45", "Left45", "TopLeft45")]
    [InlineData(45, "TopRight45x", "RightTop45x", "RightBottom45x", "BottomRight45x", "BottomLeft45x", "LeftBottom45x", "LeftTop45x", "TopLeft45x")]
    public void SectorsOfAWidthShareTheCircle(float width, params string[] names)
    {
        // A name without a public field of that spelling fails here with a null reference, before
        // any angle is compared.
        var sectors = names.Select(name => (AngularRange)typeof(AngularRange).GetField(name)!.GetValue(null)!).ToList();
        for (var i = 0; i < sectors.Count; i++)
        {
            Assert.Equal(sectors[(i + 1) % sectors.Count].StartAngle, sectors[i].EndAngle);
            // The difference is negative for a sector that crosses zero: from 315 to 45 it is
            // -270, which normalizes to 90.
            Assert.Equal(width, AngularRange.NormalizeAngle(sectors[i].EndAngle - sectors[i].StartAngle));
            // Finding only sector i proves that neighbours don't overlap, since the previous one
            // ends on this very angle.
            Assert.Equal([i], Enumerable.Range(0, sectors.Count).Where(other => sectors[other].ContainsAngle(sectors[i].StartAngle)));
        }
    }

    /// <summary>
    /// The rows above name 44 sectors, and the type has one more public field of its own type. A
    /// new sector changes the count, a reminder to add it to a row as well.
    /// </summary>
    [Fact]
    public void NoSectorIsMissing() =>
        Assert.Equal(45, typeof(AngularRange).GetFields().Count(field => field.FieldType == typeof(AngularRange)));

    /// <summary>
    /// Equal start and end make a full circle. Angles are normalized first: -90 and 360 become 270
    /// and 0, and 719 becomes 359, which lies between 315 and 45.
    /// </summary>
    [Theory]
    [InlineData(0, 45, 45, false)]
    [InlineData(0, 45, 0, true)]
    [InlineData(0, 0, 123, true)]
    [InlineData(-90, 360, 270, true)]
    [InlineData(-90, 360, 0, false)]
    [InlineData(315, 45, 719, true)]
    public void TheStartBelongsToASectorAndTheEndDoesnt(float start, float end, float angle, bool contained) =>
        Assert.Equal(contained, new AngularRange(start, end).ContainsAngle(angle));

    [Fact]
    public void AnEndThatBelongsToASectorMustLieInTheOther()
    {
        Assert.True(AngularRange.Bottom90.Contains(AngularRange.Bottom45));
        Assert.True(AngularRange.Bottom90.Contains(AngularRange.Bottom90));
        // The copy also owns its end angle, which Bottom90 itself leaves to its neighbour, so the
        // same width no longer fits.
        Assert.False(AngularRange.Bottom90.Contains(AngularRange.Bottom90 with { IncludeEnd = true }));
        Assert.False(AngularRange.Bottom90.Contains(AngularRange.Bottom180));
    }
}
