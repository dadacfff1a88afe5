namespace Vineyard.Dev;

/// <summary>A whole game as one seat saw it: every placement and every choice on the wake-up chart.</summary>
/// <param name="IsLopsided">All seats but one began badly on purpose.</param>
sealed record Course(int Viewer, bool IsLopsided)
{
    public sealed record Step(Position Position)
    {
        /// <summary>Somebody answered by chance before the next step, so what follows says nothing against this position.</summary>
        public bool EndsByChance { get; set; }

        /// <summary>What the viewer's own search expected here for each seat.</summary>
        public float[]? Outlook { get; set; }
    }

    public List<Step> Steps { get; } = [];

    /// <summary>What the end was worth to each seat.</summary>
    public float[] End { get; set; } = [];

    public int Years => Steps[^1].Position.Year;
}
