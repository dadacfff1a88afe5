namespace korvo.BaseLogic;

public enum GameType
{
    Ranked = 0,
    Casual = 1,
    Local = 2,
    Tutorial = 3,
    Replay = 4,
    League = 5,
    Competition = 6,
}

/// <summary>How a player's time is counted.</summary>
public enum RankedGameTimeMode
{
    Linear = 0,
    ChessClock = 1,
}

/// <summary>What a custom game does when a player's time runs out.</summary>
public enum CustomGameTimeoutMode
{
    Win = 0,
    AI = 1,
    Skip = 2,
}

public enum RatingSystem
{
    Glicko = 0,
}
