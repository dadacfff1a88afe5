/*
 * Changes who sits in the open lobby, who is invited and which seat is being reserved. Seat
 * changes wait for the server: SetSlot's reply and LobbySlotUpdated's push both end in Seat, which
 * must cope with either coming first. Invitations sent or cancelled here are applied at once and
 * put right if the request fails. All of these paths meet in Changed, which tidies the known
 * players and then redraws the lobby or leaves it for the tab.
 */
using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging.Messages;
using Vineyard.Client.Network;

namespace Vineyard.Client.Online;

// Seats change when the server says so, by its reply or its push, whichever comes first. The player's invitations show at once.
public sealed partial class LobbysManager
{
    /// <summary>
    /// The same number in two roles: AnySeat goes out in a request that names no particular seat,
    /// and NoSeat in selectedSlotIndex means that none is being reserved.
    /// </summary>
    public const int AnySeat = -1, NoSeat = -1;

    /// <summary>The seat that the next click on a player reserves for them.</summary>
    int selectedSlotIndex = NoSeat;

    public static LobbyPlayer GetMeAsPlayer() =>
        new() { Id = Me, Name = Preferences.ProfileName.Value, Avatar = Preferences.ProfileImage.Value, Frame = "", Online = true };

    public void JoinLobby() => SetSlot(AnySeat, CurrentLobby?.Slots.Contains(Me) == true ? Me : Guid.Empty, Me, player: GetMeAsPlayer());
    public void LeaveLobby() => SetSlot(AnySeat, Me, Guid.Empty);

    public void SetSlot(int index, Guid oldPlayerId, Guid newPlayerId, bool reservation = false, LobbyPlayer? player = null)
    {
        if (CurrentLobby is not { Id: var id })
            return;
        WaitFor(Net.Lobby.SetLobbySlot(new(id, index, oldPlayerId, newPlayerId, reservation)), reply =>
        {
            // The reply names the seat, as the request may have asked for AnySeat. If the push
            // came first, the slot no longer holds the old player and the change isn't made twice.
            var seat = (int)reply.Integer;
            if (Open(id) is { } lobby && lobby.HasSeat(seat) && lobby.Slots[seat] == oldPlayerId)
                Seat(lobby, seat, newPlayerId, reservation, player);
            if (oldPlayerId == Me || newPlayerId == Me)
                _ = UpdateLobbysInfo();
        }, () => _ = Refetch());
    }

    public void LobbySlotUpdated(NotifyLobbySlotUpdatedMessage message)
    {
        if (Open(message.LobbyId) is not { } lobby)
            return;
        var seat = message.SlotIndex;
        if (!lobby.HasSeat(seat))
            Db.LogWarning($"Slot {seat} out of range ({lobby.Slots.Length})", this);
        // The player's own change may be in place already.
        else if (message.SourceId != Me && lobby.Slots[seat] != message.OldPlayerId)
            Db.LogWarning($"PlayerId {message.OldPlayerId} does not match {lobby.Slots[seat]}", this);
        else
            Seat(lobby, seat, message.NewPlayerId, message.Reservation, message.Player);
    }

    /// <summary>Only what the invited say themselves is followed.</summary>
    public void LobbyInviteUpdated(NotifyLobbyInviteUpdatedMessage message)
    {
        // The player's own invitations were applied when they were sent, so a push where sender
        // and invited differ is passed over.
        if (Open(message.LobbyId) is not { } lobby || message.SourceId != message.PlayerId)
            return;
        if (message.Cancelled)
            EndInvitation(lobby, message.PlayerId);
        else if (message.Player != null)
            BeginInvitation(lobby, message.Player);
    }

    public void SendInvite(LobbyPlayer player)
    {
        if (CurrentLobby is not { } lobby)
            return;
        BeginInvitation(lobby, player);
        _ = Send(Net.Lobby.LobbyInvite(new(lobby.Id, player.Id, cancelled: false)), failed: () => EndInvitation(lobby, player.Id));
    }

    public void CancelInvite(Guid playerId)
    {
        if (CurrentLobby is not { } lobby)
            return;
        // Ending the invitation can drop the player's record from CurrentLobbyPlayers, and only
        // the id is at hand here, so a failure loads the lobby again instead of undoing the step.
        EndInvitation(lobby, playerId);
        _ = Send(Net.Lobby.LobbyInvite(new(lobby.Id, playerId, cancelled: true)), failed: () => _ = Refetch());
    }

    public void OnDeclineInviteClicked()
    {
        if (CurrentLobby is { } lobby)
            WaitFor(Net.Lobby.LobbyInvite(new(lobby.Id, Me, cancelled: true)), _ => EndInvitation(lobby, Me));
    }

    /// <summary>Chooses the seat to reserve, and shows the players to choose from.</summary>
    public void MakeReservation(int index)
    {
        // ShowInvites(false) calls back here with NoSeat, which doesn't call ShowInvites again, so
        // the two don't go round in circles.
        selectedSlotIndex = index;
        Table.ShowChosen(index);
        if (index != NoSeat)
            ShowInvites(true);
    }

    public void OnPlayerClicked(LobbyPlayer player)
    {
        if (CurrentLobby is not { } lobby)
            return;
        // IndexOf gives -1 for somebody without a seat. A seat being reserved takes precedence;
        // otherwise a click invites, withdraws the invitation, or clears the seat reserved with
        // it.
        var seat = Array.IndexOf(lobby.Slots, player.Id);
        var stranger = seat < 0 && player.Id != Me;
        if (lobby.HasSeat(selectedSlotIndex))
        {
            if (!stranger)
                return;
            // SetSlot has taken the index by value, so the choice can be cleared below while the
            // request is under way.
            SetSlot(selectedSlotIndex, lobby.Slots[selectedSlotIndex], player.Id, reservation: true, player);
            BeginInvitation(lobby, player);
            MakeReservation(NoSeat);
        }
        else if (!lobby.Invites.Contains(player.Id))
        {
            if (stranger && (IsMember || IsHost))
                SendInvite(player);
        }
        else if (seat < 0)
        {
            CancelInvite(player.Id);
        }
        else
        {
            SetSlot(seat, player.Id, Guid.Empty);
            EndInvitation(lobby, player.Id);
        }
    }

    LobbyPlayer? PlayerAt(Lobby lobby, int seat) => lobby.Slots[seat] is var id && id == Guid.Empty ? null
        : LobbySeating.ComputerLevel(id) is >= 0 and var level ? LobbySeating.GetAIPlayer(level)
        : CurrentLobbyPlayers.Find(player => player.Id == id) ?? LobbySeating.Unknown(id);

    // A reserved seat is an invitation too: the two begin and end together.
    void Seat(Lobby lobby, int seat, Guid sitter, bool reservation, LobbyPlayer? player)
    {
        // Must run before the slot is overwritten. If a seat reserved for A goes to B, A's
        // invitation ends here; if A sits down, the sitter is the same and the invitation ends
        // below, as it is no longer a reservation.
        if (lobby.Reservation[seat] && lobby.Slots[seat] != sitter)
            lobby.Invites.Remove(lobby.Slots[seat]);
        (lobby.Slots[seat], lobby.Reservation[seat]) = (sitter, reservation);
        if (!reservation)
            lobby.Invites.Remove(sitter);
        else if (!lobby.Invites.Contains(sitter))
            lobby.Invites.Add(sitter);
        if (seat == selectedSlotIndex && sitter != Guid.Empty)
            MakeReservation(NoSeat);
        Changed(lobby, player);
    }

    void BeginInvitation(Lobby lobby, LobbyPlayer player)
    {
        // Keeps each id in the list once, and spares a redraw when the reservation's reply or push
        // finds the invitation already there.
        if (lobby.Invites.Contains(player.Id))
            return;
        lobby.Invites.Add(player.Id);
        Changed(lobby, player);
    }

    void EndInvitation(Lobby lobby, Guid playerId)
    {
        if (lobby.Invites.Remove(playerId))
            Changed(lobby, null);
    }

    /// <param name="player">A newer record of somebody who sits there or is invited.</param>
    void Changed(Lobby lobby, LobbyPlayer? player)
    {
        // A callback may still hold a lobby that was left or replaced by a newer copy while its
        // request ran.
        if (lobby != CurrentLobby)
            return;
        // Without a player, the first test matches nobody, and just those go who neither sit here
        // nor are invited. With one, the old record makes way for the new.
        CurrentLobbyPlayers.RemoveAll(known => known.Id == player?.Id || !lobby.Concerns(known.Id));
        if (player != null)
            CurrentLobbyPlayers.Add(player);
        // The server shows a private lobby only to those who belong there.
        if (lobby.OpenForPublic || lobby.Concerns(Me))
            InitLobby();
        else
            ReloadTab();
    }
}
