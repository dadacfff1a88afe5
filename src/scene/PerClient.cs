using System.Runtime.CompilerServices;

namespace Vineyard.Scene;

/// <summary>
/// Where clients live one after the other. Each lives until its stage is disposed; what is asked for after that belongs to the next one.
/// The program has one such place, for all its threads. Tests and tools begin others beside it: each belongs to the flow of execution that
/// began it, with every task, timer and thread that this sets off.
/// </summary>
public sealed class ClientLife
{
    static readonly ClientLife OfTheProgram = new();
    static readonly AsyncLocal<ClientLife?> Flow = new(static change => flowing = change.CurrentValue);

    // What the flow says, where it costs next to nothing to ask: each frame does a hundred times.
    [ThreadStatic] static ClientLife? flowing;
    static int places;

    readonly Lock gate = new();
    volatile object?[] kept = [];
    volatile string? folder;

    ClientLife() { }

    /// <summary>The folder of the player who lives here, from the next client on. Null is the program's own.</summary>
    public static string? Folder { get => Here.folder; set => Here.folder = value; }

    internal static ClientLife Here => flowing ?? OfTheProgram;

    /// <summary>From here on, this flow of execution has a client of its own. One that has begun stays with its flow.</summary>
    public static void BeginBeside() => Flow.Value = new();

    /// <summary>Forgets all that is kept <see cref="PerClient{T}"/>. Only a client that never had a stage needs to be ended by hand.</summary>
    public static void End()
    {
        var here = Here;
        lock (here.gate)
            here.kept = [];
    }

    internal static int NewPlace() => Interlocked.Increment(ref places) - 1;

    internal object? Find(int place)
    {
        var all = kept;
        return place < all.Length ? all[place] : null;
    }

    internal object FindOrAdd(int place, object added)
    {
        lock (gate)
        {
            if (place >= kept.Length)
            {
                var larger = new object?[Math.Max(place + 1, places)];
                kept.CopyTo(larger, 0);
                kept = larger;
            }
            return kept[place] ??= added;
        }
    }
}

/// <summary>
/// The one way to keep something that changes in a static field: each client begins with a value of its own, made when it is first
/// asked for. Any thread may ask.
/// </summary>
public sealed class PerClient<T>(Func<T> first)
{
    readonly int place = ClientLife.NewPlace();

    public T Value
    {
        get
        {
            var mine = Mine;
            return (mine.Held ?? mine.Begin(first)).Value!;
        }
        set => Mine.Set(value);
    }

    Kept Mine
    {
        get
        {
            var here = ClientLife.Here;
            return Unsafe.As<Kept>(here.Find(place) ?? here.FindOrAdd(place, new Kept()));      // nothing else has this place
        }
    }

    sealed class Kept
    {
        readonly Lock gate = new();
        volatile StrongBox<T>? held;

        public StrongBox<T>? Held => held;

        public StrongBox<T> Begin(Func<T> first)
        {
            lock (gate)
                return held ??= new(first());
        }

        public void Set(T value)
        {
            lock (gate)
                held = new(value);
        }
    }
}
