using korvo.BaseLogic;
using korvo.Logic.QLN;
using Vineyard.Client.Profile;
using Vineyard.Client.Session;

namespace Vineyard.Client.Online;

/// <summary>Who sits in a seat, as the player sees them.</summary>
public enum SlotState { Empty, Player, Friend, Self, AI }

/// <summary>Questions about the seats of a lobby.</summary>
static class LobbySeating
{
    public static bool HasSeat(this Lobby lobby, int index) => index >= 0 && index < lobby.Slots.Length;

    /// <summary>People and computers who have taken their seats.</summary>
    public static IEnumerable<Guid> Seated(this Lobby lobby) => lobby.Slots.Where((id, seat) => id != Guid.Empty && !lobby.Reservation[seat]);

    /// <summary>The account sits there, or is asked to.</summary>
    public static bool Concerns(this Lobby lobby, Guid account) => lobby.Slots.Contains(account) || lobby.Invites.Contains(account);

    /// <summary>The account could sit down: in a seat that is kept for it, or in a free one.</summary>
    public static bool HasSeatFor(this CompactLobby lobby, Guid account) =>
        Array.IndexOf(lobby.Slots, account) is >= 0 and var seat ? lobby.Reservation[seat] : lobby.Slots.Contains(Guid.Empty);

    public static SlotState GetSlotState(Guid id) =>
        id == Guid.Empty ? SlotState.Empty
        : IsComputer(id) ? SlotState.AI
        : ProfileRepo.Instance.IsFriend(id) ? SlotState.Friend
        : id == ProfileRepo.MyId ? SlotState.Self
        : SlotState.Player;

    /// <summary>The player's own rows and those of friends have their colours; all others the given one.</summary>
    public static Color ToneOf(Guid id, Color other) => GetSlotState(id) switch
    {
        SlotState.Self   => Palette.ToneSelf,
        SlotState.Friend => Palette.ToneFriend,
        _                => other,
    };

    public static bool IsComputer(Guid id) => ComputerLevel(id) >= 0;

    /// <summary>-1 for a person.</summary>
    public static int ComputerLevel(Guid id) => GuidHelper.AIGuids.Take(ParameterHolder.Instance.AINames.Count).ToList().IndexOf(id);

    /// <summary>The levels that a host may choose from.</summary>
    public static IEnumerable<int> OfferedLevels() =>
        GameParameterHolder.Instance.OfferedLevels().Where(level => level < ParameterHolder.Instance.AINames.Count);

    public static Words LevelName(int level) => Term("Matchmaking/" + ParameterHolder.Instance.AIDifficulties[level]);

    public static LobbyPlayer GetAIPlayer(int level) =>
        new() { Id = GuidHelper.AIGuids[level], Name = ParameterHolder.Instance.AINames[level], Avatar = ComputerPictures.Online(level), Frame = "", Online = true };

    public static LobbyPlayer Unknown(Guid id) =>
        new() { Id = id, Name = Term("Lobby/UnknownPlayer").ToString(), Avatar = ParameterHolder.Instance.Prefix + "_std", Frame = "", Online = true };
}
