/*
 * Carries turns, invitations and game states as plain messages, with no logic beyond storing what
 * they are given. A sender fills one through its constructor or an object initializer, and the
 * receiver reads the properties back. GameId is used here but declared in the base class, which
 * takes the signal's own type as its type argument. Lists are stored by reference and unchecked,
 * so a null list passes through, and a later change to the caller's list shows in the signal too.
 */
namespace korvo.BaseLogic.korvoMessaging.Signals;

/// <summary>The answers of a turn, in the order in which they were given.</summary>
public class EndTurnSignal : korvoBaseSignal<EndTurnSignal>
{
    public List<IkorvoSignal>? Signals { get; set; }

    /// <summary>The number of the game's last message that the player knew. Without it, the turn is for whatever moment it arrives at.</summary>
    public int? LastKnown { get; set; }

    /// <summary>
    /// Declaring the other constructor removes the implicit parameterless one, so this keeps object
    /// initializers working.
    /// </summary>
    public EndTurnSignal() { }
    /// <summary>
    /// Leaves LastKnown null, so a turn built this way isn't tied to a known message. Set it
    /// afterwards to bind the turn to one.
    /// </summary>
    public EndTurnSignal(List<IkorvoSignal>? signals) => Signals = signals;
}

public class GameAsTurnStepsReplySignal : korvoBaseSignal<GameAsTurnStepsReplySignal>
{
    public TurnStepAdditionalDataTuple? GameAsTurnSteps { get; set; }
}

public class CompactGameReplySignal : korvoBaseSignal<CompactGameReplySignal>
{
    public CompactGame? CompactGame { get; set; }

    public CompactGameReplySignal() { }
    public CompactGameReplySignal(CompactGame? summary) => CompactGame = summary;
}

public class MyGamesCompactReplySignal : korvoBaseSignal<MyGamesCompactReplySignal>
{
    public List<CompactGame>? RunningGames { get; set; }
    public List<CompactGame>? Invites { get; set; }
    public List<CompactGame>? UnarchivedEndedGames { get; set; }
    public DateTime ServerTime { get; set; }
    public Guid UserId { get; set; }

    public MyGamesCompactReplySignal() { }

    /// <summary>
    /// UserId isn't a parameter and stays Guid.Empty until the caller sets it. The three lists
    /// share one type, so swapping two of them still compiles.
    /// </summary>
    public MyGamesCompactReplySignal(List<CompactGame>? runningGames, List<CompactGame>? invites, List<CompactGame>? unarchivedEndedGames, DateTime utcNow) =>
        (RunningGames, Invites, UnarchivedEndedGames, ServerTime) = (runningGames, invites, unarchivedEndedGames, utcNow);
}

public class MyGamesReplySignal<TGame> : korvoBaseSignal<MyGamesReplySignal<TGame>>
{
    public List<TGame>? Games { get; set; }
    public List<TGame>? UnarchivedEndedGames { get; set; }
    public DateTime ServerTime { get; set; }
    public Guid UserId { get; set; }

    public MyGamesReplySignal() { }

    public MyGamesReplySignal(List<TGame>? games, List<TGame>? unarchivedEnded, DateTime utcNow, Guid userId) =>
        (Games, UnarchivedEndedGames, ServerTime, UserId) = (games, unarchivedEnded, utcNow, userId);
}

public class CustomGameSignal : korvoBaseSignal<CustomGameSignal>
{
    public CustomGameDescription? CustomGameDescription { get; set; }

    public CustomGameSignal() { }
    public CustomGameSignal(CustomGameDescription? description) => CustomGameDescription = description;
}

/// <summary>The answer to an invitation.</summary>
public class CustomGameReplySignal : korvoBaseSignal<CustomGameReplySignal>
{
    /// <summary>
    /// False by default, so a reply whose answer was never set reads as a refusal.
    /// </summary>
    public bool Accept { get; set; }

    public CustomGameReplySignal() { }
    public CustomGameReplySignal(bool accept, Guid gameId) => (Accept, GameId) = (accept, gameId);
}

public class SendOfflineActionsSignal : korvoBaseSignal<SendOfflineActionsSignal>
{
    /// <summary>
    /// Already serialized by the caller. The signal treats it as opaque text and doesn't parse it.
    /// </summary>
    public string? SerializedAiActionHolderList { get; set; }

    public SendOfflineActionsSignal() { }
    public SendOfflineActionsSignal(string? text) => SerializedAiActionHolderList = text;
}

public class MyGamesAsTurnStepsReply : korvoBaseSignal<MyGamesAsTurnStepsReply>
{
    public List<TurnStepAdditionalDataTuple>? Games { get; set; }
    public List<TurnStepAdditionalDataTuple>? GamesWithPlayerIsAi { get; set; }
    public List<TurnStepAdditionalDataTuple>? UnarchivedEndedGames { get; set; }
    public DateTime ServerTime { get; set; }
    public Guid UserId { get; set; }

    public MyGamesAsTurnStepsReply() { }

    /// <summary>
    /// The ended games come second and the AI games third, the reverse of the property order. The
    /// types are equal, so the compiler won't catch a mix-up.
    /// </summary>
    public MyGamesAsTurnStepsReply(
        List<TurnStepAdditionalDataTuple> games, List<TurnStepAdditionalDataTuple> unarchivedEnded,
        List<TurnStepAdditionalDataTuple> runningGamesWithPlayerIsAi, DateTime utcNow, Guid userId) =>
        (Games, UnarchivedEndedGames, GamesWithPlayerIsAi, ServerTime, UserId) = (games, unarchivedEnded, runningGamesWithPlayerIsAi, utcNow, userId);
}
