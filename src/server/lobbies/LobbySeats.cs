/*
 * Changes the seats and invitations of a lobby, and refuses what the caller may not do. Change,
 * Uninvite and LeaveAll write seats through Put, which stores the lobby, tells of the change and
 * ends invitations that no longer hold. A guest stands in Invites, and with a reserved seat also
 * in Slots with the Reservation flag set; taking the seat removes the invitation. Checks come
 * before the first write of each step, so a refused wish leaves the lobby as it was.
 */
using korvo.BaseLogic.korvoMessaging.Messages;

namespace Vineyard.Server;

/// <summary>Who may sit where in a lobby, and who is invited. A reserved seat is an invitation too, and the two end together.</summary>
sealed class LobbySeats(Lobbies lobbies, Accounts accounts, Friends friends, GameStore stored)
{
    const int MostInvitations = 50;

    /// <summary>Gives the seat that has changed.</summary>
    public int Change(Lobby lobby, Guid caller, LobbySlotSignal wish, Outbox outbox)
    {
        // Naming oneself without a reservation is joining; an empty id clears the seat; anything
        // else is the host seating a computer or reserving for a guest.
        var joins = wish.NewPlayerId == caller && !wish.Reservation;
        // A guest with a reserved seat gets that one, whichever was asked for: with seat 2
        // reserved, a wish for seat 0 still leads to 2. Somebody already seated also lands on
        // their own seat, and RequireWelcome then refuses them.
        var seat = joins && lobby.Slots.Contains(caller) ? Array.IndexOf(lobby.Slots, caller) : SeatOf(lobby, wish);
        var sitter = lobby.Slots[seat];
        if (joins)
        {
            RequireWelcome(lobby, seat, caller);
        }
        else if (wish.NewPlayerId == Guid.Empty)
        {
            // The sitter may also be a guest whose seat is only reserved, so this is a way to
            // decline too.
            Refusal.Unless(caller == sitter || caller == lobby.Host, Lobbies.HostOnly);
            Refusal.Unless(sitter != lobby.Host, "The host can only close the lobby.");
        }
        else
        {
            Refusal.Unless(caller == lobby.Host, Lobbies.HostOnly);
            // The host may replace a computer, but neither a person nor a reservation: those seats
            // must be cleared first.
            Refusal.Unless(sitter == Guid.Empty || LobbyQueries.ComputerLevel(sitter) >= 0, "The seat is taken.");
            if (wish.Reservation)
                Invite(lobby, caller, wish.NewPlayerId, outbox);
            else
                Refusal.Unless(
                    LobbyQueries.ComputerLevel(wish.NewPlayerId) >= 0 && lobby.GameType == GameType.Casual, "Only computers can be seated, in a casual game.");
        }

        // Clearing a seat ignores the reservation flag of the wish, so an empty seat is never
        // stored as reserved.
        Put(lobby, seat, wish.NewPlayerId, wish.Reservation && wish.NewPlayerId != Guid.Empty, caller, outbox);
        // Comes after Put, so the last seat is stored and announced before the start. Computers
        // fill seats but aren't in People: one person with three computers doesn't start the game.
        if (lobby.Autostart && lobby.FreeSeats() == 0 && !lobby.Reservation.Contains(true) && lobby.People().Count >= 2 && lobbies.HaveRoom(lobby))
            lobbies.Start(lobby, LobbyClosedReason.Autostart, outbox);
        return seat;
    }

    public void Invite(Lobby lobby, Guid caller, Guid guest, Outbox outbox)
    {
        Refusal.Unless(lobby.People().Contains(caller), "Only those who sit in the lobby can invite.");
        Refusal.Unless(!lobby.Slots.Contains(accounts.Get(guest).Id), "This player has a seat already.");
        // A repeated invitation ends quietly, before the limits are checked. Change can therefore
        // still reserve a seat for somebody who was already invited without one.
        if (lobby.Invites.Contains(guest))
            return;

        friends.RequireWelcome(caller, guest, waiting: () => lobbies.Of(guest).Count(other => other.Invites.Contains(guest)));
        Refusal.Unless(lobby.Invites.Count < MostInvitations, "Enough players are invited.");
        // Invites holds each guest once, while InvitesPerPlayer keeps who asked them, which Put
        // needs when the guest sits down.
        lobby.Invites.Add(guest);
        (lobby.InvitesPerPlayer ??= []).Add(new(caller, guest));
        TellInvitation(lobby, caller, guest, outbox);
    }

    /// <summary>The guest declines, or somebody in the lobby takes the invitation back. A reserved seat only the host can.</summary>
    public void Uninvite(Lobby lobby, Guid caller, Guid guest, Outbox outbox)
    {
        var seat = Array.IndexOf(lobby.Slots, guest);
        Refusal.Unless(caller == guest || caller == lobby.Host || seat < 0 && lobby.People().Contains(caller), "This invitation isn't yours to cancel.");
        // Also protects a taken seat: whoever has sat down is no longer in Invites, so cancelling
        // can't remove them.
        if (!lobby.Invites.Contains(guest))
            return;

        if (seat >= 0)
        {
            // Put sees the reservation end, and itself removes the invitation and tells of it.
            // Going on would announce it twice.
            Put(lobby, seat, Guid.Empty, reserved: false, caller, outbox);
            return;
        }
        EndInvitation(lobby, guest);
        TellInvitation(lobby, caller, guest, outbox);
    }

    public void LeaveAll(Guid account, Outbox outbox)
    {
        foreach (var lobby in lobbies.Of(account))
        {
            // The order matters: a guest with a reserved seat is in Slots as well, and must go
            // through Uninvite. The last branch relies on the account having a seat.
            if (lobby.Host == account)
                lobbies.Close(lobby, LobbyClosedReason.HostOffline, outbox);
            else if (lobby.Invites.Contains(account))
                Uninvite(lobby, account, account, outbox);
            else
                Put(lobby, Array.IndexOf(lobby.Slots, account), Guid.Empty, reserved: false, account, outbox);
        }
    }

    /// <summary>The caller says whom they believe to sit there: somebody else may have been quicker.</summary>
    static int SeatOf(Lobby lobby, LobbySlotSignal wish)
    {
        // With index -1 the seat is found by its sitter, and an empty id finds the first free one:
        // in [A, B, empty, empty] that is 2. If nothing is found, -1 stays and is refused before
        // it is used as an index.
        var seat = wish.SlotIndex == -1 ? Array.IndexOf(lobby.Slots, wish.OldPlayerId) : wish.SlotIndex;
        Refusal.Unless(seat >= 0 && seat < lobby.Slots.Length, wish.OldPlayerId == Guid.Empty ? "No such seat is free." : "There is no such seat.");
        Refusal.Unless(lobby.Slots[seat] == wish.OldPlayerId, "The seat has changed meanwhile.");
        return seat;
    }

    void RequireWelcome(Lobby lobby, int seat, Guid caller)
    {
        // People leaves out reserved seats, so a guest may pass here and take the seat kept for
        // them.
        Refusal.Unless(!lobby.People().Contains(caller), "You have a seat already.");
        Refusal.Unless(lobby.Slots[seat] == Guid.Empty || lobby.Slots[seat] == caller, "The seat is taken.");
        friends.RequireUnblocked(caller, lobby.Host);
        // The game may begin in this moment, before anybody has seen who else is there.
        Refusal.Unless(
            !lobby.Autostart || !lobby.People().Exists(person => friends.AreApart(caller, person)), "You and somebody here would rather not meet.");
        Refusal.Unless(stored.HasRoom(caller), "You have too many open games.");

        // Equal bounds are no range, and it isn't meant for those who were asked in.
        var rating = accounts.Get(caller).Rank.PublicRating;
        Refusal.Unless(
            lobby.MinRP == lobby.MaxRP || lobby.Invites.Contains(caller) || rating >= lobby.MinRP && rating <= lobby.MaxRP,
            $"This lobby is for ratings from {lobby.MinRP} to {lobby.MaxRP}.");
    }

    void Put(Lobby lobby, int seat, Guid sitter, bool reserved, Guid source, Outbox outbox)
    {
        var before = lobby.Slots[seat];
        // Must be read before the seat is overwritten. It is true if a reserved seat goes to
        // somebody else or is emptied, and false if the guest takes it.
        var reservationEnds = lobby.Reservation[seat] && sitter != before;
        (lobby.Slots[seat], lobby.Reservation[seat]) = (sitter, reserved);
        if (!reserved)
        {
            // Each inviter's pair is reported before EndInvitation deletes it.
            lobby.InvitesPerPlayer?.FindAll(invitation => invitation.Item2 == sitter).ForEach(invitation => friends.TakenUp(invitation.Item1, sitter));
            EndInvitation(lobby, sitter);
        }
        lobbies.Save(lobby);
        lobbies.Tell(lobby, new NotifyLobbySlotUpdatedMessage
        {
            SourceId = source, LobbyId = lobby.Id, SlotIndex = seat, OldPlayerId = before, NewPlayerId = sitter, Reservation = reserved,
            Player = lobbies.Players([sitter]).SingleOrDefault(),
        }, outbox, also: before == sitter || before == source ? [] : [before]);

        if (!reservationEnds)
            return;
        // Removed first, since TellInvitation reads from Invites whether the invitation is
        // cancelled. It also saves the lobby again, because Put saved it before this change.
        EndInvitation(lobby, before);
        TellInvitation(lobby, source, before, outbox);
    }

    static void EndInvitation(Lobby lobby, Guid guest)
    {
        lobby.Invites.Remove(guest);
        lobby.InvitesPerPlayer?.RemoveAll(invitation => invitation.Item2 == guest);
    }

    /// <summary>
    /// Callers change Invites beforehand: a guest who is still in it is announced as invited, one
    /// who isn't as cancelled.
    /// </summary>
    void TellInvitation(Lobby lobby, Guid source, Guid guest, Outbox outbox)
    {
        lobbies.Save(lobby);
        lobbies.Tell(lobby, new NotifyLobbyInviteUpdatedMessage
        {
            SourceId = source, LobbyId = lobby.Id, PlayerId = guest, Cancelled = !lobby.Invites.Contains(guest), Player = lobbies.Players([guest])[0],
        }, outbox, also: guest);
    }
}
