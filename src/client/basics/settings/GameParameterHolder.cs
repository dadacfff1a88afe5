namespace Vineyard.Client.Basics;

/// <summary>What this build of the game offers.</summary>
public sealed record GameParameterHolder
{
    /// <summary>The set of values in force.</summary>
    public static GameParameterHolder Instance => Configuration.Instance.Game.For(IsDeveloper, PlatformHelper.OnDesktop());

    /// <summary>The developers' tools in the game are open.</summary>
    public static bool IsDeveloper { get => Developer.Value; set => Developer.Value = value; }
    static readonly PerClient<bool> Developer = new(() => false);

    public int MinPlayerCount { get; init; } = 2;
    public int MaxPlayerCount { get; init; } = 4;

    /// <summary>The difficulties in the order in which they are offered. The first ones are for developers.</summary>
    public IReadOnlyList<int> AiDifficultyOrder { get; init; } = [];

    /// <summary>The computers' levels that players are offered, in their order.</summary>
    public IEnumerable<int> OfferedLevels() =>
        Enumerable.Range(DebugAiCount, AiCount).Select(place => place < AiDifficultyOrder.Count ? AiDifficultyOrder[place] : place);

    public int DebugAiCount { get; init; }
    public int AiCount { get; init; } = 3;
    public int DefaultAi { get; init; } = 2;

    public bool AllowLobbys { get; init; } = true;
    public bool AllowTournaments { get; init; } = true;
    public bool AllowRankedGames { get; init; } = true;
    public bool AllowCasualGames { get; init; } = true;
    public bool AllowLocalGames { get; init; } = true;
    public bool AllowToggleDeviceView { get; init; } = true;
    public bool AllowPlanning { get; init; } = true;
    public bool AllowDlcs { get; init; } = true;

    public IReadOnlyList<AchievementParameterHolder> Achievements { get; init; } = [];
    /// <summary>The expansions, in the order of the catalogue.</summary>
    public IReadOnlyList<DlcParameterHolder> Dlcs { get; init; } = [];

    /// <summary>Values for developers, and for devices other than desktops.</summary>
    public GameParameterHolder? DeveloperParameters { get; init; }
    /// <inheritdoc cref="DeveloperParameters"/>
    public GameParameterHolder? BetaParameters { get; init; }

    /// <summary>Achievements and expansions are the same in all sets.</summary>
    internal GameParameterHolder For(bool developer, bool desktop)
    {
        var set = (developer ? DeveloperParameters : null) ?? (desktop ? null : BetaParameters) ?? this;
        return ReferenceEquals(set, this) ? this : set with { Achievements = Achievements, Dlcs = Dlcs };
    }
}

/// <summary>An expansion. A permanent one is always active.</summary>
public sealed record DlcParameterHolder(string Id, string Package, bool Permanent);

/// <summary>An achievement and its picture.</summary>
public sealed record AchievementParameterHolder(string Key)
{
    public Picture Sprite => Pictures.Get("achievements/" + Key);
}
