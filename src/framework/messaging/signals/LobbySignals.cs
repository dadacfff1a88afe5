/*
 * Carries lobby searches, lobby setup, seat changes and invitations, together with the replies
 * that list lobbies and players. The types hold data and no rules: constructors copy their
 * arguments unchecked, so limits on slots or ratings have to be enforced by whoever handles the
 * signal. Properties left unset keep their type's default, which matters for the flags and ids, as
 * a default there can look like a deliberate choice.
 */
namespace korvo.BaseLogic.korvoMessaging.Signals;

public class LobbysInfoReplySignal : korvoBaseSignal<LobbysInfoReplySignal>
{
    /// <summary>
    /// The counts aren't nullable, so one that was never filled in can't be told from a real zero.
    /// </summary>
    public int OnlinePlayersCount { get; set; }
    public int PublicLobbysCount { get; set; }
    public int HostedLobbysCount { get; set; }
    public int MyLobbysCount { get; set; }
    public int MyInvitesCount { get; set; }
}

public class PlayerListReplySignal : korvoBaseSignal<PlayerListReplySignal>
{
    public List<LobbyPlayer>? Players { get; set; }
}

public class CompactLobbyListReplySignal : korvoBaseSignal<CompactLobbyListReplySignal>
{
    public List<CompactLobby>? Lobbys { get; set; }
}

public class GuidListReplySignal : korvoBaseSignal<GuidListReplySignal>
{
    public List<Guid>? Guids { get; set; }
}

/// <summary>
/// Random is zero and therefore the mode of a filter that sets none. The explicit numbers keep
/// their values if the members are reordered.
/// </summary>
public enum LobbySortingMode { Random = 0, Newest = 1, Fullest = 2 }

/// <summary>A search over the public lobbies. The type and the fast mode count only when their flags say so.</summary>
public class LobbyFilterSignal : korvoBaseSignal<LobbyFilterSignal>
{
    public string? Name { get; set; }
    public int MinSlots { get; set; }
    public int MaxSlots { get; set; }
    public bool LobbiesWithFriends { get; set; }
    public bool FilterType { get; set; }
    public GameType Type { get; set; }
    /// <summary>
    /// FastMode alone can't express "either". With this flag on, FastMode = false asks for lobbies
    /// without fast mode; with it off, the same false sets no condition.
    /// </summary>
    public bool FilterFastMode { get; set; }
    public bool FastMode { get; set; }
    /// <summary>
    /// Settings and their filter are two separate objects, and either may be null independently of
    /// the other.
    /// </summary>
    public IAdditionalGameData? GameSettings { get; set; }
    public IAdditionalGameDataFilter? GameSettingsFilter { get; set; }
    public LobbySortingMode SortingMode { get; set; }
    public bool Ascending { get; set; }
    public bool HideFull { get; set; }

    public LobbyFilterSignal() { }

    /// <summary>
    /// Several neighbouring parameters share a type, such as minSlots and maxSlots or
    /// filterFastMode and fastMode. Named arguments guard against a swap that would compile
    /// unnoticed.
    /// </summary>
    public LobbyFilterSignal(
        string? name, int minSlots, int maxSlots, bool lobbiesWithFriends, bool filterType, GameType type, bool filterFastMode, bool fastMode,
        IAdditionalGameData? gameSettings, IAdditionalGameDataFilter? gameSettingsFilter, LobbySortingMode sortingMode, bool ascending, bool hideFull)
    {
        Name = name;
        MinSlots = minSlots;
        MaxSlots = maxSlots;
        LobbiesWithFriends = lobbiesWithFriends;
        FilterType = filterType;
        Type = type;
        FilterFastMode = filterFastMode;
        FastMode = fastMode;
        GameSettings = gameSettings;
        GameSettingsFilter = gameSettingsFilter;
        SortingMode = sortingMode;
        Ascending = ascending;
        HideFull = hideFull;
    }
}

public class LobbyReplySignal : korvoBaseSignal<LobbyReplySignal>
{
    public Lobby? Lobby { get; set; }
    public List<LobbyPlayer>? Players { get; set; }
}

/// <summary>A new lobby.</summary>
public class LobbySetupSignal : korvoBaseSignal<LobbySetupSignal>
{
    public string? Name { get; set; }
    public GameType Type { get; set; }
    public bool FastMode { get; set; }
    public bool OpenForPublic { get; set; }
    public int SlotCount { get; set; }
    /// <summary>
    /// Stored as given: nothing here makes sure that MinRP doesn't exceed MaxRP.
    /// </summary>
    public int MinRP { get; set; }
    public int MaxRP { get; set; }
    public bool Autostart { get; set; }
    public IAdditionalGameData? GameSettings { get; set; }

    public LobbySetupSignal() { }

    /// <summary>
    /// Three integers stand in a row here, the slot count, then the lower and the upper RP limit,
    /// so their order has to be kept by hand.
    /// </summary>
    public LobbySetupSignal(
        string? name, GameType type, bool fastMode, bool openForPublic, int slotCount,
        int minRP, int maxRP, bool autostart, IAdditionalGameData? gameSettings)
    {
        Name = name;
        Type = type;
        FastMode = fastMode;
        OpenForPublic = openForPublic;
        SlotCount = slotCount;
        MinRP = minRP;
        MaxRP = maxRP;
        Autostart = autostart;
        GameSettings = gameSettings;
    }
}

public class LobbyGameSettingsSignal : korvoBaseSignal<LobbyGameSettingsSignal>
{
    /// <summary>
    /// The lobby has a property of its own here, apart from the inherited GameId.
    /// </summary>
    public Guid LobbyId { get; set; }
    public IAdditionalGameData? GameSettings { get; set; }

    public LobbyGameSettingsSignal() { }
    public LobbyGameSettingsSignal(Guid lobbyId, IAdditionalGameData? gameSettings) => (LobbyId, GameSettings) = (lobbyId, gameSettings);
}

/// <summary>Takes, gives, frees or reserves a seat.</summary>
public class LobbySlotSignal : korvoBaseSignal<LobbySlotSignal>
{
    public Guid LobbyId { get; set; }
    public int SlotIndex { get; set; }
    /// <summary>
    /// No field names the action. The receiver has to work it out from the two player ids and
    /// Reservation, so an id left at Guid.Empty carries meaning.
    /// </summary>
    public Guid OldPlayerId { get; set; }
    public Guid NewPlayerId { get; set; }
    public bool Reservation { get; set; }

    public LobbySlotSignal() { }

    /// <summary>
    /// Takes the old player before the new one. Both are Guids, as is the lobby id, so a swapped
    /// pair compiles and reverses the change.
    /// </summary>
    public LobbySlotSignal(Guid lobbyId, int slotIndex, Guid oldPlayerId, Guid newPlayerId, bool reservation) =>
        (LobbyId, SlotIndex, OldPlayerId, NewPlayerId, Reservation) = (lobbyId, slotIndex, oldPlayerId, newPlayerId, reservation);
}

/// <summary>An invitation, or its withdrawal or refusal.</summary>
public class LobbyInviteSignal : korvoBaseSignal<LobbyInviteSignal>
{
    public Guid LobbyId { get; set; }
    public Guid PlayerId { get; set; }
    /// <summary>
    /// False, the default, makes this an invitation. True covers both withdrawal and refusal, and
    /// no property declared here tells those two apart.
    /// </summary>
    public bool Cancelled { get; set; }

    public LobbyInviteSignal() { }
    public LobbyInviteSignal(Guid lobbyId, Guid playerId, bool cancelled) => (LobbyId, PlayerId, Cancelled) = (lobbyId, playerId, cancelled);
}
