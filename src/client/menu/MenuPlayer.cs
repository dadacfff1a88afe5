using korvo.BaseLogic;
using korvo.Logic.QLN;

namespace Vineyard.Client.Menus;

/// <summary>Somebody who may be seated at a new game.</summary>
public sealed record MenuPlayer
{
    /// <summary>The special workers that may be fixed in the rules of a new game.</summary>
    public static readonly IReadOnlyList<WorkerType> SpecialWorkers = [.. Enumerable.Range((int)WorkerType.Farmer, 11).Cast<WorkerType>()];

    /// <summary>The name in the game; that of a computer player is "Pino (Easy)".</summary>
    public required string Name { get; init; }
    /// <summary>What stands below the name.</summary>
    public Words Note { get; init; }
    /// <summary>The key or address of the picture.</summary>
    public string? Picture { get; init; }
    /// <summary>Plays at this screen.</summary>
    public bool Local { get; init; }
    public bool AI { get; init; }
    /// <summary>A computer player's level, counted from 1, in a local game.</summary>
    public int AIId { get; init; }
    public FriendInfo? FriendInfo { get; init; }
    /// <summary>The player who sets the game up. A tap seats nobody else in their place.</summary>
    public bool IsUser { get; init; }
    /// <summary>Guests and computer players can take any number of seats; all others one.</summary>
    public bool Copies { get; init; }

    public Words ShownName => Literal(AI ? ParameterHolder.TrimAIName(Name) : Name);

    /// <summary>One more of the same kind at the table: "Guest 2", "Pino 2 (Easy)".</summary>
    public MenuPlayer Numbered(int number) =>
        number == 1 ? this : this with { Name = Name.Insert(ParameterHolder.TrimAIName(Name).Length, $" {number}") };
}
