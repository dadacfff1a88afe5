/*
 * Keeps three lists of entries for an open tournament: those the server knows, friends given a
 * place but not yet invited, and the remaining friends. Init rebuilds them from a Roster, clicks
 * and drags move an entry between the last two through Move, and Refresh then draws the rows and
 * buttons anew from the lists. Giving a place is local until TournamentManager reads InviteEntries
 * to send the invitations. Removing somebody the server knows goes through
 * TournamentManager.KickPlayer instead, and shows only with the next Init.
 */
using korvo.BaseLogic.PlayEvents;
using Vineyard.Client.Identity;

namespace Vineyard.Client.Online;

/// <summary>Who takes part in an open tournament, and the friends who could. A row changes sides when it is clicked or dragged there.</summary>
public sealed class TournamentParticipants : Component
{
    public sealed record Actions(Button Start, Button Cancel, Button Join, Button Leave, Button SendInvites);

    readonly List<PlayerSlotEntry> playerSlotEntries = [], inviteEntries = [], friendEntries = [];
    /// <summary>
    /// Null until the first Init, which is why only Init tests it; Refresh and the moves need it
    /// set.
    /// </summary>
    Roster roster = null!;

    public required Text Count { private get; init; }
    public required ScrollView Places { private get; init; }
    public required ScrollView Friends { private get; init; }
    public required Text FriendsTitle { private get; init; }
    public required Text NoFriendsInfo { private get; init; }
    public required SceneObject Hint { private get; init; }
    public required Actions Buttons { private get; init; }

    /// <summary>Those who have a place but no invitation yet, in the order in which they got it.</summary>
    public IReadOnlyList<PlayerSlotEntry> InviteEntries => inviteEntries;

    static TournamentManager Manager => TournamentManager.Instance;
    KoTournament Tournament => roster.Tournament;

    /// <param name="following">The player is looking at it: whoever has been given a place keeps it, and the keys stay where they are.</param>
    public void Init(Roster shown, bool following = false)
    {
        // The lists are scrolled back only for a different tournament, so a refresh of the same
        // one leaves them where they were.
        if (roster?.Tournament.Id != shown.Tournament.Id)
            Places.VerticalPosition = Friends.VerticalPosition = 1;
        roster = shown;
        // Both must be read before the lists are cleared and the rows destroyed. Ids are kept
        // instead of entries, because the entries are built anew from the fresh roster.
        var placed = following ? inviteEntries.ConvertAll(entry => entry.Id) : [];
        var focused = following ? FocusManager.InstanceOrNull?.GetPrioritisedSceneObject()?.Name : null;
        foreach (var list in new[] { playerSlotEntries, inviteEntries, friendEntries })
            list.Clear();
        var members = Tournament.PlayGroup;
        // Whoever hasn't accepted, or isn't found in the play group, is shown as invited.
        playerSlotEntries.AddRange(
            from player in roster.Players
            let state = members.Find(player.AccountId)?.ParticipantState == ParticipantState.Accepted ? PlayerState.Accepted : PlayerState.Invited
            select new PlayerSlotEntry(player.AccountId, player.DisplayName ?? "?", player.ProfilePic, state)
            {
                IsOwner = player.AccountId == members.Owner,
                IsSelf = player.AccountId == TournamentManager.Me,
            });
        // Only friendships accepted on both sides count, and nobody who already has a slot is
        // offered again.
        friendEntries.AddRange(
            from friend in roster.Friends ?? []
            where friend.AcceptedSelf && friend.AcceptedOther && !playerSlotEntries.Exists(entry => entry.Id == friend.korvoAccountID)
            select PlayerSlotEntry.Of(friend, korvoIdentityManager.Instance.GamePrefix));
        // An id that is no longer among the friends, say because that player has joined meanwhile,
        // finds null and is dropped by OfType. The rest keep their order until the places run out:
        // with 8 places, 6 players and 3 placed friends, the first two stay placed and the third
        // goes back to the friends.
        foreach (var friend in placed.Select(id => friendEntries.Find(entry => entry.Id == id)).OfType<PlayerSlotEntry>())
        {
            if (playerSlotEntries.Count + inviteEntries.Count >= Tournament.MaxPlayerCount)
                break;
            friendEntries.Remove(friend);
            inviteEntries.Add(friend with { PlayerState = PlayerState.PreInvite });
        }
        Refresh();
        // Refresh has replaced the rows, so the focus is found again by name; if that row is gone,
        // the focus isn't moved here.
        if (focused != null && Object.Find(focused) is { } again)
            Object.GetAbove<KeyboardPanel>()!.MoveFocus(again);
    }

    /// <summary>
    /// True only when the entry has moved, which tells Dropped to destroy the drag's placeholder. A
    /// full tournament, or an entry that isn't among the friends now, is refused.
    /// </summary>
    public bool AddPlayerToSlots(PlayerSlotEntry entry)
    {
        if (playerSlotEntries.Count + inviteEntries.Count >= Tournament.MaxPlayerCount || !friendEntries.Contains(entry))
            return false;
        // A friend in this state can't be given a place; the player gets a message and the row
        // stays.
        if (entry.PlayerState != PlayerState.LinkToStore)
            return Move(entry, friendEntries, inviteEntries, PlayerState.PreInvite);
        YesNoActionPanelManager.Instance.Init(Term("Matchmaking/LinkToStore", entry.Name));
        return false;
    }

    /// <summary>Somebody who is in the tournament stays until the server has removed them.</summary>
    public bool AddPlayerToFriends(PlayerSlotEntry entry)
    {
        if (inviteEntries.Contains(entry))
            return Move(entry, inviteEntries, friendEntries, PlayerState.Friend);
        // This only opens a question, so the answer is false and the row stays where it is.
        if (playerSlotEntries.Contains(entry))
            Manager.KickPlayer(entry);
        return false;
    }

    public void OnDragToSlots(DragHandler dragged) => Dropped(dragged, AddPlayerToSlots);
    public void OnDragToFriends(DragHandler dragged) => Dropped(dragged, AddPlayerToFriends);

    static void Dropped(DragHandler dragged, Func<PlayerSlotEntry, bool> take)
    {
        if (dragged.Object.Get<PlayerSlotEntry.Row>() is { } row && take(row.Entry))
            dragged.DestroyPlaceHolder();
    }

    bool Move(PlayerSlotEntry entry, List<PlayerSlotEntry> from, List<PlayerSlotEntry> to, PlayerState state)
    {
        // While the blocker is up, a request may be reading InviteEntries, so the lists must not
        // change.
        if (Manager.LoadingBlocker.Shown)
            return false;
        Audio.PlaySound("Click");
        // Taken before the entry is removed. For a friend it is the old position, so the focus
        // lands on the next row: of 4 friends the one at 3 leaves, and Min(3, 2) picks the new
        // last row. On the way back it is the end of the friends, where the entry itself arrives.
        var index = from == friendEntries ? from.IndexOf(entry) : to.Count;
        from.Remove(entry);
        to.Add(entry with { PlayerState = state });
        Refresh();
        // The keys stay among the friends, and go to the button when none is left.
        var rows = Friends.Content.Children;
        Object.GetAbove<KeyboardPanel>()!.MoveFocus(rows.Count > 0 ? rows[Math.Min(index, rows.Count - 1)] : Buttons.SendInvites.Object);
        return true;
    }

    void Refresh()
    {
        var (hosting, inside) = (Manager.IsHosting, Manager.IsParticipant);
        var places = Places.Content.DestroyAllChildren().AddPlaces(Tournament.MaxPlayerCount);
        // Players come first and the placed friends after them, on consecutive places. Placed
        // friends can be taken back; players can be removed only by the host, and the owner not at
        // all, so those rows get no move.
        foreach (var (place, entry) in playerSlotEntries.Concat(inviteEntries).Index())
            AddRow(places, entry, entry.PlayerState == PlayerState.PreInvite || hosting && !entry.IsOwner ? AddPlayerToFriends : null).OnPlace(place);
        Friends.Content.DestroyAllChildren();
        foreach (var entry in friendEntries)
            AddRow(Friends.Content, entry, AddPlayerToSlots);

        FriendsTitle.Words = Term(inside ? "Tournament/Friends" : "Matchmaking/KnockoutTournament");
        NoFriendsInfo.Object.Active = friendEntries.Count == 0;
        // Friends is null when the player isn't in the tournament or the list failed to load; that
        // case must come first, as the last one reads the list.
        NoFriendsInfo.Words = Term(
            roster.Friends == null ? "Tournament/Info"
            : inviteEntries.Count > 0 ? "Tournament/AllFriendsPlaced"
            : roster.Friends.Exists(friend => friend.AcceptedSelf && friend.AcceptedOther) ? "Tournament/AllFriendsAsked" : "Tournament/NoFriends");
        Hint.Active = friendEntries.Count > 0;

        // Two different counts are used below. Start needs enough players who have accepted, while
        // Join is barred as soon as the slots are full, invited players included. With a minimum
        // of 4, five slots taken and three accepted, Start stays disabled.
        var (accepted, inviting) = (new TournamentEntry(Tournament).Accepted, inviteEntries.Count > 0);
        Count.ShowProgress(accepted, Tournament.MaxPlayerCount);
        // Unsent invitations hide Start, Cancel and Leave, so they have to be sent or taken back
        // first.
        Buttons.SendInvites.Object.Active = inviting;
        Buttons.Cancel.Object.Active = hosting && !inviting;
        Offer(Buttons.Start, hosting && !inviting);
        Offer(Buttons.Leave, !hosting && inside && !inviting);
        Offer(Buttons.Join, !hosting && !inside);
        Buttons.Join.Interactable = playerSlotEntries.Count < Tournament.MaxPlayerCount;
        Buttons.Join.Object.Get<Tooltip>()!.Term = Buttons.Join.Interactable ? default : Term("Tournament/Full");
        Buttons.Start.Interactable = accepted >= Tournament.MinPlayerCount;
        Buttons.Start.Object.Get<Tooltip>()!.Term = Buttons.Start.Interactable ? default : Term("Tournament/TooFew", Tournament.MinPlayerCount);
    }

    /// <summary>Nobody is asked here, and what was pressed last lay in the same place: a slow second click was meant for that.</summary>
    static void Offer(Button step, bool offered)
    {
        // Only a button that was hidden needs the rest, so this must be tested before Active is
        // set. A redraw that leaves it visible doesn't make it rest again.
        if (offered && !step.Object.Active)
            step.Object.RestForAGlance();
        step.Object.Active = offered;
    }

    // Up and down a drag scrolls the list.
    static Shape AddRow(SceneObject list, PlayerSlotEntry entry, Func<PlayerSlotEntry, bool>? move)
    {
        // Without a move the row can be neither clicked nor dragged.
        var row = entry.AddTo(list, move == null ? null : () => move(entry)).AsPlace();
        if (move != null)
            row.Object.Add(new DragHandler { TriggerDirections = Direction.Horizontal });
        return row;
    }
}
