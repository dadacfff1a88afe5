using System.Runtime.CompilerServices;

namespace Vineyard.Client.Basics;

/// <summary>A client lives until its stage is disposed. What is asked for after that belongs to the next one.</summary>
public static class ClientLife
{
    static readonly StrongBox<int> Ended = new();

    static ClientLife() => Stage.Disposed += End;

    /// <summary>Tells this life from those before it.</summary>
    public static int Number => Volatile.Read(ref Ended.Value);

    /// <summary>Forgets all that is kept <see cref="PerClient{T}"/>. Only a client that never had a stage needs to be ended by hand.</summary>
    public static void End() => Interlocked.Increment(ref Ended.Value);
}

/// <summary>
/// The one way to keep something that changes in a static field: each client begins with a value of its own, made when it is first
/// asked for. Any thread may ask.
/// </summary>
public sealed class PerClient<T>(Func<T> first)
{
    readonly Lock gate = new();
    volatile Held? held;

    public T Value
    {
        get
        {
            if (held is { } known && known.Life == ClientLife.Number)
                return known.Value;
            lock (gate)
            {
                if (held?.Life != ClientLife.Number)
                    held = new(ClientLife.Number, first());
                return held.Value;
            }
        }
        set
        {
            lock (gate)
                held = new(ClientLife.Number, value);
        }
    }

    sealed record Held(int Life, T Value);
}
