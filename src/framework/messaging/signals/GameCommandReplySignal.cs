namespace korvo.BaseLogic.korvoMessaging.Signals.Games;

/// <summary>The reply to an end of turn, a surrender or a claim of time.</summary>
public class GameCommandReplySignal : korvoBaseSignal<GameCommandReplySignal>
{
    /// <summary>The number of the game's last message once the command is carried out.</summary>
    public int CurrentMessageSequence { get; set; }
}
