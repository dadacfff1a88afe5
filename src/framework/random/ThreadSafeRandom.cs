namespace korvo.BaseLogic;

/// <summary>An ordinary generator for each thread, for what need not be repeated.</summary>
public static class ThreadSafeRandom
{
    [ThreadStatic] static Random? _local;

    public static Random ThisThreadsRandom =>
        _local ??= new Random(unchecked(Environment.TickCount * 31 + Environment.CurrentManagedThreadId));
}
