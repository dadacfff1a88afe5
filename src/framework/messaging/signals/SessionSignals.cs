/*
 * Carries session ids, message polling, whole games and replay flags as plain data. Each class
 * derives from the base signal closed over itself and inherits GameId and GamePrefix from there,
 * which some constructors fill along with their own properties. Constructors don't cover each
 * property, so a sender may have to set the rest before sending.
 */
namespace korvo.BaseLogic.korvoMessaging.Signals;

// The framework's words for servers that keep sessions. This game's client neither sends nor expects them.

public interface IGameReplySignal;

public class GameReplySignal<TGame> : korvoBaseSignal<GameReplySignal<TGame>>
{
    /// <summary>
    /// TGame has no constraint, so for a value type the question mark adds no null: with int, an
    /// unset Game reads as 0.
    /// </summary>
    public TGame? Game { get; set; }

    public GameReplySignal() { }
    public GameReplySignal(TGame? game) => Game = game;
}

public class GameSignal : korvoBaseSignal<GameSignal>
{
    public Guid SessionId { get; set; }

    public GameSignal() { }
    /// <summary>
    /// SessionId belongs to this class, GameId to the base. Both are Guids, so the argument order
    /// matters.
    /// </summary>
    public GameSignal(Guid sessionId, Guid gameId) => (SessionId, GameId) = (sessionId, gameId);
}

public class GameAsTurnStepsReply : korvoBaseSignal<GameAsTurnStepsReply>
{
    public Guid SessionId { get; set; }
    public TurnStepAdditionalDataTuple? Game { get; set; }
    public DateTime ServerTime { get; set; }
    public Guid UserId { get; set; }

    public GameAsTurnStepsReply() { }

    /// <summary>
    /// SessionId isn't among the parameters and stays Guid.Empty until it is set separately.
    /// </summary>
    public GameAsTurnStepsReply(TurnStepAdditionalDataTuple? game, DateTime utcNow, Guid userId) =>
        (Game, ServerTime, UserId) = (game, utcNow, userId);
}

public class SerializedGamesReply : korvoBaseSignal<SerializedGamesReply>
{
    public SerializedGamesHolder? SerializedGamesHolder { get; set; }
    public long ServerTimeUTC { get; set; }
}

public class GameNotificationsSignal : korvoBaseSignal<GameNotificationsSignal>
{
    public string? ETag { get; set; }
    public string? SerializedMessages { get; set; }
}

public class SetReadySignal : korvoBaseSignal<SetReadySignal>;

public class RequestChatThreadForGameSignal : korvoBaseSignal<RequestChatThreadForGameSignal>;

public class SetReplayFavouriteOrPublicSignal : korvoBaseSignal<SetReplayFavouriteOrPublicSignal>
{
    /// <summary>
    /// The new state, not a toggle. Nothing declared here says whether it concerns the favourite
    /// mark or the public one.
    /// </summary>
    public bool Value { get; set; }
    public Guid ReplayId { get; set; }

    public SetReplayFavouriteOrPublicSignal() { }

    public SetReplayFavouriteOrPublicSignal(string? gamePrefix, Guid replayId, bool value) =>
        (GamePrefix, ReplayId, Value) = (gamePrefix, replayId, value);
}

public class ConnectionSignal : korvoBaseSignal<ConnectionSignal>
{
    public List<Guid>? ReadMessages { get; set; }
    public Guid SessionId { get; set; }
    public Guid OldSessionId { get; set; }
}

public class RequestMessagesSignal : korvoBaseSignal<RequestMessagesSignal>
{
    public List<Guid>? ReadMessages { get; set; }
    public Guid SessionId { get; set; }
    public int RequestTimeOut { get; set; }
}

public class HelloWorldSignal : korvoBaseSignal<HelloWorldSignal>
{
    public string? Hallo { get; set; }
    public Dictionary<string, List<Guid>>? TestProperty { get; set; }
}
