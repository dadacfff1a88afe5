namespace Vineyard.Dev;

/// <summary>How much of everything the training of one net takes.</summary>
sealed record Recipe(NetKind Kind)
{
    /// <summary>Strength levels off here.</summary>
    public const int UsualGames = 10_000;

    /// <summary>Played by the valuation by hand, whose outputs the net learns first. As many fill the memory before learning goes on.</summary>
    public int FirstGames { get; init; } = 200;
    public int FirstSteps { get; init; } = 3000;

    public int Games { get; init; } = UsualGames;
    public int GamesInARound { get; init; } = 40;

    /// <summary>For the last fit, which teaches a leader to end the game.</summary>
    public int LastGames { get; init; } = 400;
    public int LastSteps { get; init; } = 8000;

    public int GamesRemembered => Kind.Seats == 2 ? 600 : 450;
    public int UsesOfAPosition => Kind.Seats == 2 ? 12 : 20;
    public int FirstLateYear => Kind.Seats > 2 && !Kind.IsExtended ? 6 : 7;

    public float Rate(int gamesPlayed) => float.Lerp(5e-4f, 1.5e-4f, (float)gamesPlayed / Games);

    /// <summary>The last quarter of the games is searched more deeply.</summary>
    public int Visits(int game) => game < Games * 3 / 4 ? 24 : 40 + game % 21;
}
