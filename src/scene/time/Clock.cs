namespace Vineyard.Scene;

/// <summary>The scene's time. It moves only by steps, one a frame; nothing that moves asks the system for the time.</summary>
public sealed class Clock
{
    /// <summary>What moves for beauty alone rests after so many seconds without input.</summary>
    const double Patience = 10;

    double time, lastInput;

    /// <summary>Seconds since the stage began.</summary>
    public double Time => time;
    /// <summary>The same for the player, who also lives through the frames that take so long that the scene stands still.</summary>
    public double RealTime { get; private set; }
    /// <summary>Length of this frame in seconds.</summary>
    public float Delta { get; private set; }
    public int Frame { get; private set; }
    /// <summary>Time for what moves for beauty alone. It stands still while the player does nothing.</summary>
    public double DecorTime { get; private set; }

    internal void Advance(float delta, double real)
    {
        Delta = delta;
        RealTime += real;
        time += delta;
        Frame++;
        if (time - lastInput < Patience)
            DecorTime += delta;
    }

    internal void NoteInput() => lastInput = time;
}
