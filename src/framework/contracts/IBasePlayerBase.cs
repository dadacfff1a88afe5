namespace korvo.BaseLogic;

/// <summary>A player as the framework sees them.</summary>
public interface IBasePlayerBase
{
    Guid Id { get; set; }
    string Name { get; set; }
    float Score { get; set; }
    string? ImageUrl { get; set; }
    bool IsAI { get; set; }
    bool DroppedOut { get; set; }

    IGameStatistics BaseStatistics();
}

/// <summary>The typed view of a player.</summary>
public interface IBasePlayer<T, Q>
    where T : IBasePlayer<T, Q>
    where Q : IGameStatistics
{
    Q Stats { get; set; }
}
