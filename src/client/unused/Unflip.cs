namespace Vineyard.Client.Cards;

/// <summary>Keeps its object readable below mirrored ones, such as the letter on a worker who looks the other way. No screen mirrors anything at present.</summary>
public sealed class Unflip : Component
{
    // Whoever mirrors does so while the screen is built.
    int numberOfUpdates = 5;

    /// <summary>How the object is to be seen in the end.</summary>
    public (bool Horizontally, bool Vertically) Flipped { get; init; }
    /// <summary>The directions in which it follows the objects above.</summary>
    public (bool Horizontally, bool Vertically) KeepsFlip { get; init; }

    protected override void Tick()
    {
        if (numberOfUpdates == 0)
            return;
        numberOfUpdates--;
        var seen = Object.WorldScale;
        Object.LocalScale *= new Vector3(
            KeepsFlip.Horizontally || Flipped.Horizontally == seen.X < 0 ? 1 : -1,
            KeepsFlip.Vertically || Flipped.Vertically == seen.Y < 0 ? 1 : -1,
            1);
    }
}
