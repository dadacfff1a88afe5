/*
 * Pairs an account id with its state in a competition and compares by id alone, so a hash set
 * finds a member whatever its state or AI flag.
 */
namespace korvo.BaseLogic.PlayEvents;

public enum ParticipantState { Invited = 0, Accepted = 1, Canceled = 2, Eliminated = 3 }

/// <summary>One account in a competition. Participants of one account are equal, whatever their states.</summary>
public class Participant(Guid id, ParticipantState participantState) : IEquatable<Participant>
{
    /// <summary>
    /// Changing this while the participant sits in a hash set leaves it filed under its former
    /// hash.
    /// </summary>
    public Guid Id { get; set; } = id;
    public ParticipantState ParticipantState { get; set; } = participantState;
    public bool AiParticipant { get; set; }

    public Participant() : this(default, default) { }

    public void SetAiParticipant(bool value) => AiParticipant = value;

    public bool Equals(Participant? other) => other?.Id == Id;
    public override bool Equals(object? obj) => obj?.GetType() == GetType() && Equals((Participant)obj);
    public override int GetHashCode() => Id.GetHashCode();
}
