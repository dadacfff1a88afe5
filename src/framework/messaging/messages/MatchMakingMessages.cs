/*
 * Push messages that tell a client how its matchmaking came out: a game started, or the search was
 * cancelled. Each can be built empty, as a deserializer does, or from a game id and prefix.
 */
using korvo.Logic.Base.korvoMessaging;

namespace korvo.BaseLogic.korvoMessaging.MatchMaking;

/// <summary>A game that the matchmaking arranged has started.</summary>
public class StartGameStreamMessage : korvoMessageBase
{
    public Guid OwnPlayerId { get; set; }
    public Guid OtherPlayerId { get; set; }
    public string? Prefix { get; set; }
    public bool Persistent { get; set; }
    public Guid CurrentPlayerId { get; set; }

    public StartGameStreamMessage() { }
    /// <summary>
    /// Fills the message's own Prefix and not the base's GamePrefix. The player ids stay empty
    /// until the caller sets them.
    /// </summary>
    public StartGameStreamMessage(Guid gameid, string? prefix) => (GameId, Prefix) = (gameid, prefix);
}

public class MatchmakingCanceledStreamMessage : korvoMessageBase
{
    public string? Prefix { get; set; }
    public bool Persistent { get; set; }

    public MatchmakingCanceledStreamMessage() { }
    public MatchmakingCanceledStreamMessage(Guid gameid, string? prefix) => (GameId, Prefix) = (gameid, prefix);
}
