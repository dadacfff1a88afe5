namespace Vineyard.Server;

/// <summary>What a call of the hub may bring along, and how often an account may make it. Without one, the values here hold.</summary>
[AttributeUsage(AttributeTargets.Method)]
sealed class LimitAttribute : Attribute
{
    /// <summary>In bytes, unpacked.</summary>
    public int Size { get; init; } = 8 << 10;

    /// <summary>Of each list in the request.</summary>
    public int Entries { get; init; } = 64;

    /// <summary>So many at once; in so many minutes, as many again. The limit for all kinds of calls together holds besides.</summary>
    public int Calls { get; init; } = 300;
    public int Minutes { get; init; } = 1;

    /// <summary>It would count twice if it came twice, as it does when its reply was lost. Then the second is only given the reply of the first.</summary>
    public bool Once { get; init; }
}
