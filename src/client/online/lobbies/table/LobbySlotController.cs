/*
 * Holds who sits in one seat of the open lobby and decides what a click on it does. Init takes the
 * sitter, has the Chair draw it, and closes the shared menu if its entries no longer fit.
 * OnButtonClicked chooses by the player's part: the host gets the menu, a member the invitations,
 * a stranger joins, and a taken seat shows a profile. The menu's entries come from HostsActions
 * and act through LobbysManager, not on the seat itself.
 */
using korvo.BaseLogic;
using Vineyard.Client.Session;

namespace Vineyard.Client.Online;

/// <summary>One seat of the open lobby, and what a click on it offers to whom.</summary>
public sealed class LobbySlotController(int index, Chair chair, SeatMenu menu) : Component
{
    /// <summary>All that the entries of the seat's menu depend on.</summary>
    (Guid Sitter, bool Reserved, Guid? Host, bool IsMember) shown;

    public int Index => index;
    public LobbyPlayer? Player { get; private set; }
    /// <summary>
    /// Empty stands for a free seat, here as well as in the calls to SetSlot.
    /// </summary>
    public Guid PlayerId => Player?.Id ?? Guid.Empty;
    public bool Reservation { get; private set; }

    static LobbysManager Manager => LobbysManager.Instance;

    /// <param name="player">Nobody leaves the seat free.</param>
    public void Init(LobbyPlayer? player, bool reservation)
    {
        (Player, Reservation) = (player, reservation && player != null);
        // Player and Reservation must be set before this, as PlayerId and Status read them.
        var now = (PlayerId, Reservation, Manager.CurrentLobby?.Host, Manager.IsMember);
        // An open menu would otherwise offer entries for a sitter who has gone, or to someone who
        // is no longer host. Menus of other seats are left open.
        if (shown != now && menu.Seat == index)
            menu.Hide();
        shown = now;
        if (player == null)
            chair.ShowFree();
        else
            chair.Show(player, Status(), Reservation);
    }

    public void SetSelected(bool selected) => chair.ShowChosen(selected);

    public void OnButtonClicked()
    {
        if (Manager.CurrentLobby is not { } lobby)
            return;
        // A click on a seat ends a choice of seat that was still waiting for its player.
        Manager.MakeReservation(LobbysManager.NoSeat);
        // A free seat has an empty id, so it gets the menu too. Only the host's own seat falls
        // through, down to the profile.
        if (Manager.IsHost && PlayerId != lobby.Host)
            menu.Show(index, lobby.Slots.Length, [.. HostsActions(lobby)]);
        else if (Player == null && Manager.IsMember)
            Manager.ShowInvites(true);
        else if (Player == null)
            Manager.JoinLobby();
        else if (!LobbySeating.IsComputer(PlayerId))
            LobbysManager.ShowProfile(Player);
    }

    /// <summary>
    /// The first match wins, so a reserved seat says so even if its player is away. A negative
    /// level means that no computer sits there. Player must not be null here.
    /// </summary>
    Words Status() =>
        Reservation ? Term("Lobby/Reservation")
        : PlayerId == Manager.CurrentLobby?.Host ? Term(Player!.Online ? "Lobby/Host" : "Lobby/HostAway")
        : LobbySeating.ComputerLevel(PlayerId) is >= 0 and var level ? LobbySeating.LevelName(level)
        : Player!.Online ? default : Term("Lobby/Away");

    IEnumerable<SeatAction> HostsActions(Lobby lobby)
    {
        if (Player is not { } player)
        {
            yield return new("Invite", "mail", Term("Lobby/InvitePlayers"), () => Manager.ShowInvites(true));
            yield return new("Reserve", "lock", Term("Lobby/ReserveSlot"), () => Manager.MakeReservation(index));
            // A computer is offered only in casual games for more than two players; without an
            // Instance the pattern fails and the entry is left out.
            if (lobby.GameType == GameType.Casual && GameParameterHolder.Instance is { MaxPlayerCount: > 2, DefaultAi: var level })
                yield return new("AddComputer", "computer", Term("Lobby/AddAI"), Seat(GuidHelper.AIGuids[level]));
        }
        else if (LobbySeating.IsComputer(player.Id))
        {
            // The level that already sits there is left out.
            foreach (var level in LobbySeating.OfferedLevels().Where(level => GuidHelper.AIGuids[level] != player.Id))
                yield return new($"Level {level}", "computer", Term("Lobby/ChangeAI", LobbySeating.LevelName(level)), Seat(GuidHelper.AIGuids[level]));
            yield return new("Remove", "exit", Term("Lobby/RemoveAI"), Seat(Guid.Empty));
        }
        else
        {
            yield return new("Profile", "person", Term("Lobby/ViewProfile"), () => LobbysManager.ShowProfile(player));
            yield return new("Remove", "exit", Term(Reservation ? "Lobby/CancelReservation" : "Lobby/KickPlayer"), Seat(Guid.Empty));
        }

        // PlayerId is read when the entry is run, not when the menu is built. Init hides the menu
        // when the sitter changes, so both are the same player.
        Action Seat(Guid sitter) => () => Manager.SetSlot(index, PlayerId, sitter);
    }
}
