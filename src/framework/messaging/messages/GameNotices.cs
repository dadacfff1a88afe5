using korvo.BaseLogic;

namespace korvo.Logic.Base.korvoMessaging;

/// <summary>The final ranking of a game, and what it did to the ratings.</summary>
public class NotifyEndOfGameRanking : korvoMessageBase
{
    public List<string> WinnerPlayers { get; set; } = [];
    public List<string> OtherPlayers { get; set; } = [];
    public List<MatchResult>? EloRanks { get; set; }
    public bool UnrankedBecauseTooShort { get; set; }
    public bool Persistent { get; set; }
}

public class NotifyClientLoadedAGameMessage : korvoMessageBase
{
    public Guid SessionId { get; set; }
}

public class NotifyOtherClientConnectedAsObserver : korvoMessageBase
{
    public bool Persistent { get; set; }
}

/// <summary>The clocks of a game.</summary>
public class NotifyGameTurnTimeInfo : korvoMessageBase
{
    public Dictionary<Guid, TimeSpan>? Quotas { get; set; }
    public Dictionary<Guid, DateTime>? PlayerDueTimes { get; set; }

    /// <summary>The due time of the player to move.</summary>
    public long NextTurntimeInTicks { get; set; }

    public NotifyGameTurnTimeInfo() { }

    public NotifyGameTurnTimeInfo(Dictionary<Guid, TimeSpan> quotas, Dictionary<Guid, DateTime> dueTimes, Guid currentPlayer) =>
        (Quotas, PlayerDueTimes, NextTurntimeInTicks) = (quotas, dueTimes, dueTimes[currentPlayer].Ticks);
}
