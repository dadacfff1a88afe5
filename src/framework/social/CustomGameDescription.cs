namespace korvo.BaseLogic;

/// <summary>The set-up of a game that players or the matchmaking arranged.</summary>
public class CustomGameDescription
{
    public Guid GameId { get; set; }
    public Guid Creator { get; set; }

    /// <summary>The invited accounts, computer players included.</summary>
    public List<FriendInfo>? Invitees { get; set; }

    public int TurnTimeInMinutes { get; set; }
    public string? GamePrefix { get; set; }
    public GameType GameType { get; set; }

    /// <summary>The seats in playing order.</summary>
    public List<PlayerIdNamePic>? SortedPlayerNamePairs { get; set; }

    public IAdditionalGameData? AdditionalGameData { get; set; }

    /// <summary>The same set-up as JSON text, the form that clients send.</summary>
    public string? SerializedAdditionalGameData { get; set; }

    public CustomGameTimeoutMode CustomGameTimeoutMode { get; set; }
    public RankedGameTimeMode RankedGameTimeMode { get; set; }
}
