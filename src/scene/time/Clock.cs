namespace Vineyard.Scene;

/// <summary>The scene's time. It moves only by steps, one a frame; nothing that moves asks the system for the time.</summary>
public sealed class Clock
{
    double time;

    /// <summary>Seconds since the stage began.</summary>
    public double Time => time;
    /// <summary>Length of this frame in seconds.</summary>
    public float Delta { get; private set; }
    public int Frame { get; private set; }

    internal void Advance(float delta)
    {
        Delta = delta;
        time += delta;
        Frame++;
    }
}
