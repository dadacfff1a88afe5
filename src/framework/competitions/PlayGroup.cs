/*
 * Keeps a group's members in a set that AddPlayers and FillWithAiPlayers hold within GroupSize. A
 * new group starts with its owner as an accepted member; others join through AddPlayers, and
 * computer players can take the seats still free. Participants compare by account id, so the set
 * has one entry per account and a state change swaps that entry.
 */
using Newtonsoft.Json;

namespace korvo.BaseLogic.PlayEvents;

public enum PlayGroupAccessMode { OwnerOnly = 0, Friends = 1, Public = 2 }

/// <summary>The members of a competition.</summary>
public class PlayGroup
{
    public Guid Id { get; }
    public Guid Owner { get; }
    public PlayGroupAccessMode AccessMode { get; }

    /// <summary>The most members that the group may hold.</summary>
    public int GroupSize { get; }

    public HashSet<Participant> Participants { get; }

    public PlayGroup(Guid id, Guid owner, int groupSize, PlayGroupAccessMode accessMode)
        : this(id, owner, groupSize, accessMode, [new(owner, ParticipantState.Accepted)])
    {
    }

    [JsonConstructor]
    PlayGroup(Guid id, Guid owner, int groupSize, PlayGroupAccessMode accessMode, HashSet<Participant>? participants) =>
        (Id, Owner, GroupSize, AccessMode, Participants) = (id, owner, groupSize, accessMode, participants ?? []);

    public Participant? Find(Guid id) => Participants.FirstOrDefault(member => member.Id == id);

    public Result AddPlayers(HashSet<Participant> newParticipants)
    {
        if (newParticipants.Any(participant => participant.Id == Guid.Empty))
            return Result.Fail("You cannot add participants with Guid.Empty");
        // The counts are added before the union, so an existing member counts again: 3 members
        // plus 2 newcomers exceed a size of 4, even if one of the two is already in.
        if (Participants.Count + newParticipants.Count > GroupSize)
            return Result.Fail(
                $"Group size is too small for adding {newParticipants.Count} members: {GroupSize}. Current member count: {Participants.Count}.");

        Participants.UnionWith(newParticipants);
        return Result.Ok();
    }

    public Result FillWithAiPlayers(Guid playerId)
    {
        while (Participants.Count < GroupSize)
            Participants.Add(new(Guid.NewGuid(), ParticipantState.Accepted) { AiParticipant = true });
        return Result.Ok();
    }

    public Result SetParticipantState(Participant participant)
    {
        // The old entry must go first: HashSet.Add ignores an equal element, and equality looks at
        // the id alone, so the new state would be lost.
        if (!Participants.Remove(participant))
            return Result.Fail($"Participant {participant} is not part of the group");

        Participants.Add(participant);
        return Result.Ok();
    }
}
