using korvo.Logic.Base.korvoMessaging;

namespace korvo.BaseLogic.korvoMessaging.Messages;

public enum NotifyGameType { UseenEnded = 0, MyTurn = 1, OtherTurn = 2 }

/// <summary>One entry of a streamed list of an account's games.</summary>
public class NotifyMyGamesListEntryMessage : korvoMessageBase
{
    public NotifyGameType NotifyGameType { get; set; }
    public string? GameAsJson { get; set; }
    public Guid StreamId { get; set; }
    public int TotalCurrentCount { get; set; }
    public int TotalOtherCount { get; set; }
    public int TotalUnseenCount { get; set; }
}

/// <summary>The same entry with the game as a record.</summary>
public class NotifyMyGamesListEntryMessage2 : korvoMessageBase
{
    public NotifyGameType NotifyGameType { get; set; }
    public IBaseGameBase? Game { get; set; }
    public Guid StreamId { get; set; }
    public int TotalCurrentCount { get; set; }
    public int TotalOtherCount { get; set; }
    public int TotalUnseenCount { get; set; }
}

/// <summary>A game ended because a player's time ran out.</summary>
public class NotifyEndGameBecauseOfTimeOutStreamMessage : korvoMessageBase
{
    public int WinnerId { get; set; }
    public bool Persistent { get; set; }

    public NotifyEndGameBecauseOfTimeOutStreamMessage() { }
    public NotifyEndGameBecauseOfTimeOutStreamMessage(int winnerid) => WinnerId = winnerid;
}

/// <summary>Tells the creator of a custom game how an invited player answered.</summary>
public class NotifyCustomTwoplayerGameAnswerStremMessage : korvoMessageBase
{
    public Guid CreatorID { get; set; }
    public string? CreatorName { get; set; }
    public string? InviteeName { get; set; }
    public string? Error { get; set; }
    public bool Answer { get; set; }
    public string? AcceptorName { get; set; }
}
