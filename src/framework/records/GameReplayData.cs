/*
 * Describes one replay with its players, times and set-up, and compares replays by game id alone.
 * Two entries with different flags or turn steps therefore count as the same in lists, sets and
 * dictionaries.
 */
namespace korvo.BaseLogic;

/// <summary>A replay that the server offers. Replays of one game are equal.</summary>
public class GameReplayData : IEquatable<GameReplayData>
{
    public bool Public { get; set; } = true;
    public bool Favourite { get; set; } = true;
    public Guid GameId { get; set; }
    public DateTime GameStartTime { get; set; }
    public DateTime GameEndTime { get; set; }
    public Dictionary<Guid, ReplayPlayerInfo> PlayerDict { get; set; } = [];
    public List<Guid> PlayerOrder { get; set; } = [];
    /// <summary>
    /// Null means that no steps were supplied, which differs from an empty list.
    /// </summary>
    public List<TurnStep>? TurnSteps { get; set; }
    public IAdditionalGameData? AdditionalGameData { get; set; }
    public int Version { get; set; }
    public GameType GameType { get; set; }

    public bool Equals(GameReplayData? other) => other != null && GameId == other.GameId;
    public override bool Equals(object? obj) => Equals(obj as GameReplayData);
    /// <summary>
    /// Built from the same id as Equals; changing GameId while the object sits in a hash set makes
    /// it unfindable there.
    /// </summary>
    public override int GetHashCode() => GameId.GetHashCode();
}

public class ReplayPlayerInfo
{
    public string? Name { get; set; }
    public string? ProfilePic { get; set; }
    public int Rank { get; set; }
    public int Elo { get; set; }
}
