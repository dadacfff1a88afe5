/*
 * Counts and lists lobbies for one caller without changing them. Public, Own and Search each pick
 * and order a sequence of lobbies and hand it to List, which cuts it to MostListed and marks those
 * that invite the caller. The order is settled before the cut, so it decides which lobbies are
 * dropped.
 */
namespace Vineyard.Server;

/// <summary>The lobbies as one player finds them.</summary>
sealed class LobbyLists(Lobbies lobbies, Friends friends, Presence presence)
{
    const int MostListed = 200;

    public LobbysInfoReplySignal Counts(Guid caller)
    {
        var all = lobbies.All();
        return new()
        {
            OnlinePlayersCount = presence.Everybody().Count,
            PublicLobbysCount = all.Count(lobby => lobby.OpenForPublic),
            HostedLobbysCount = all.Count(lobby => lobby.Host == caller),
            MyLobbysCount = all.Count(lobby => lobby.People().Contains(caller)),
            MyInvitesCount = all.Count(lobby => lobby.Invites.Contains(caller)),
        };
    }

    public List<CompactLobby> Public(Guid caller) => List(caller, lobbies.All().Where(lobby => lobby.OpenForPublic));

    /// <summary>Invitations first.</summary>
    public List<CompactLobby> Own(Guid caller) =>
        List(caller, lobbies.Of(caller).OrderByDescending(lobby => lobby.Invites.Contains(caller)));

    /// <summary>
    /// A condition passes while its filter is unset: a missing name becomes the empty text that
    /// every name contains, MaxSlots 0 is no upper bound, and game settings count only if both
    /// objects have the expected types.
    /// </summary>
    public List<CompactLobby> Search(Guid caller, LobbyFilterSignal filter)
    {
        var own = friends.Of(caller);
        var found = lobbies.All().Where(lobby => lobby.OpenForPublic
            && lobby.Name!.Contains(filter.Name?.Trim() ?? "", StringComparison.OrdinalIgnoreCase)
            && lobby.Slots.Length >= filter.MinSlots && (filter.MaxSlots == 0 || lobby.Slots.Length <= filter.MaxSlots)
            && (!filter.LobbiesWithFriends || lobby.People().Exists(own.Contains))
            && (!filter.FilterType || lobby.GameType == filter.Type)
            && (!filter.FilterFastMode || lobby.FastMode == filter.FastMode)
            && (!filter.HideFull || lobby.FreeSeats() > 0)
            && (filter is not { GameSettingsFilter: QLNAdditionalDataFilter named, GameSettings: QLNAdditionalData wanted }
                || Games.Rules.CompareAdditionalGameData(named, wanted, lobby.GameSettings)));

        // Fullest puts the smallest share of free seats first: 1 free of 4 gives 0.25 and precedes
        // 1 free of 2 with 0.5. Without the cast both would be 0.
        var sorted = filter.SortingMode switch
        {
            LobbySortingMode.Newest => found,
            LobbySortingMode.Fullest => found.OrderBy(lobby => (double)lobby.FreeSeats() / lobby.Slots.Length),
            _ => found.Shuffle(),
        };
        // Reversed before the cut, so a long result keeps its other end.
        return List(caller, filter.Ascending ? sorted.Reverse() : sorted);
    }

    static List<CompactLobby> List(Guid caller, IEnumerable<Lobby> found) =>
        [.. found.Take(MostListed).Select(lobby => new CompactLobby(lobby) { Invited = lobby.Invites.Contains(caller) })];
}
