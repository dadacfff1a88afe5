/*
 * Data-only push messages about a competition, which each of them names by its own CompetitionId,
 * since the base class offers only a GameId. A receiver tells them apart by the MessageType that
 * the base constructor sets.
 */
using korvo.BaseLogic.PlayEvents;

namespace korvo.Logic.Base.korvoMessaging;

public class CompetitionInvitedMessage : korvoMessageBase
{
    public Guid CompetitionId { get; set; }
    public string? CompetitionName { get; set; }
    public Guid Inviter { get; set; }
}

public class CompetitionCancelledMessage : korvoMessageBase
{
    public Guid CompetitionId { get; set; }
}

/// <summary>A participant's state changed.</summary>
public class ParticipantCompetitionInteractionMessage : korvoMessageBase
{
    public Guid CompetitionId { get; set; }
    public Guid ParticipantId { get; set; }
    public ParticipantState ParticipantState { get; set; }
}
