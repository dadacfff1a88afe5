/*
 * Push messages by which clients follow a lobby: its seats, its invitations, its settings and its
 * closing. Each names the lobby by LobbyId, apart from the base's GameId.
 */
using korvo.Logic.Base.korvoMessaging;

namespace korvo.BaseLogic.korvoMessaging.Messages;

/// <summary>A seat changed hands; the empty id stands for a free seat. The source made the change.</summary>
public class NotifyLobbySlotUpdatedMessage : korvoMessageBase
{
    public Guid SourceId { get; set; }
    public Guid LobbyId { get; set; }
    public int SlotIndex { get; set; }
    /// <summary>
    /// Read together with NewPlayerId: from the empty id to a player, the seat was taken; from a
    /// player to the empty id, it was freed.
    /// </summary>
    public Guid OldPlayerId { get; set; }
    public Guid NewPlayerId { get; set; }
    public bool Reservation { get; set; }
    public LobbyPlayer? Player { get; set; }
}

/// <summary>An invitation was made or withdrawn.</summary>
public class NotifyLobbyInviteUpdatedMessage : korvoMessageBase
{
    public Guid SourceId { get; set; }
    public Guid LobbyId { get; set; }
    public Guid PlayerId { get; set; }
    public bool Cancelled { get; set; }
    public LobbyPlayer? Player { get; set; }
}

public class NotifyLobbyGameSettingsUpdatedMessage : korvoMessageBase
{
    public Guid LobbyId { get; set; }
    public IAdditionalGameData? GameSettings { get; set; }
}

public class NotifyLobbyClosedMessage : korvoMessageBase
{
    public Guid LobbyId { get; set; }
    public LobbyClosedReason Reason { get; set; }
}

/// <summary>
/// ClosedByServer is 0 and thus the default, so a NotifyLobbyClosedMessage whose Reason was left
/// unset reads as closed by the server.
/// </summary>
public enum LobbyClosedReason { ClosedByServer = 0, ClosedByHost = 1, GameStarted = 2, Autostart = 3, Inactivity = 4, HostOffline = 5 }
