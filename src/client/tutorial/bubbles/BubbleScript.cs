namespace Vineyard.Client.Tutorial;

[Flags]
enum Said
{
    /// <summary>The learner goes on with a click. Without it the lesson goes on by itself, when the step's deed is done.</summary>
    Click = 1,
    /// <summary>It follows the text that stands in the bubble.</summary>
    Append = 2,
    /// <summary>It ends in dots.</summary>
    More = 4,
}

/// <summary>What the rooster says in a step.</summary>
/// <param name="Number">Ends the term Tutorial/Tutorial_. Without one nothing new is said.</param>
/// <param name="Full">The texts for which the bubble has room from the start.</param>
/// <param name="Compact">Its place in the compact layout, where that is another one.</param>
sealed record Line(int? Number, Location Location, BubbleSize Size, Said Flags = 0, (int First, int Count) Full = default, Location? Compact = null)
{
    /// <summary>What a yes and a no to it do.</summary>
    public Action? Confirm { get; init; }
    /// <inheritdoc cref="Confirm"/>
    public Action? Cancel { get; init; }
}

/// <summary>One step of a lesson on the expansion. One that says nothing doesn't go on by itself.</summary>
/// <param name="Mask">Stays until another step names one.</param>
/// <param name="Pointer">Without one the arrow points at the mask's hole.</param>
sealed record BubbleScript(string Name, Line? Says = null, Spot? Mask = null, Spot? Pointer = null, Func<Promise>? Does = null)
{
    /// <summary>Takes the mask away.</summary>
    public static readonly Spot Hide = Spot.Nothing with { Name = nameof(Hide) };

    /// <summary>It waits for the compact board to turn. On the wide one the next step follows at once.</summary>
    public bool OnlyCompact { get; init; }

    /// <summary>What the arrow points at is small, and pulses.</summary>
    public bool Pulses { get; init; }
}
