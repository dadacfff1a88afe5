namespace Vineyard.Server;

static class LobbyQueries
{
    /// <summary>The level of the computer that sits under this id; -1 for any other id.</summary>
    public static int ComputerLevel(Guid id) => LobbyComputers.Ids.Take(StoredGame.ComputerLevels).ToList().IndexOf(id);

    /// <summary>The people who have taken their seats.</summary>
    public static List<Guid> People(this Lobby lobby) =>
        [.. lobby.Slots.Where((id, seat) => id != Guid.Empty && !lobby.Reservation[seat] && ComputerLevel(id) < 0)];

    /// <summary>The account sits there, or is asked to.</summary>
    public static bool Concerns(this Lobby lobby, Guid account) => lobby.Slots.Contains(account) || lobby.Invites.Contains(account);

    public static int FreeSeats(this Lobby lobby) => lobby.Slots.Count(id => id == Guid.Empty);
}
