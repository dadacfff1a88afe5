namespace korvo.BaseLogic;

/// <summary>A waiting room with a fixed number of seats, from which a game is made.</summary>
public class Lobby
{
    public Guid Id { get; set; } = Guid.NewGuid();
    public DateTime Created { get; set; }
    public DateTime LastModified { get; set; }
    public Guid Host { get; set; }
    public string? Name { get; set; }
    public GameType GameType { get; set; }
    public bool FastMode { get; set; }
    public bool OpenForPublic { get; set; }
    public int MinRP { get; set; }
    public int MaxRP { get; set; }
    public bool Autostart { get; set; }
    public IAdditionalGameData? GameSettings { get; set; }

    /// <summary>The account in each seat, or the empty id.</summary>
    public Guid[] Slots { get; set; } = [];

    /// <summary>The seat is only kept for its account, which hasn't taken it yet.</summary>
    public bool[] Reservation { get; set; } = [];

    /// <summary>The invitations that are still open.</summary>
    public List<Guid> Invites { get; set; } = [];

    /// <summary>Who invited whom.</summary>
    public List<Tuple<Guid, Guid>>? InvitesPerPlayer { get; set; }

    public ChatThread ChatThread { get; set; } = new();

    public Lobby() { }

    public Lobby(
        Guid host, string? name, GameType gameType, bool fastMode, bool openForPublic,
        int slotCount, int minRP, int maxRP, bool autostart, IAdditionalGameData? gameSettings)
    {
        Created = LastModified = DateTime.Now;
        (Host, Name, GameType, FastMode, OpenForPublic) = (host, name, gameType, fastMode, openForPublic);
        (MinRP, MaxRP, Autostart, GameSettings) = (minRP, maxRP, autostart, gameSettings);
        Slots = new Guid[slotCount];
        Reservation = new bool[slotCount];
        if (slotCount > 0)
            Slots[0] = host;
    }
}

/// <summary>A lobby in a list.</summary>
public class CompactLobby
{
    public Guid Id { get; set; }
    public Guid Host { get; set; }
    public string? Name { get; set; }
    public GameType GameType { get; set; }
    public bool FastMode { get; set; }
    public bool OpenForPublic { get; set; }
    public int MinRP { get; set; }
    public int MaxRP { get; set; }
    public bool Autostart { get; set; }
    public IAdditionalGameData? GameSettings { get; set; }
    public Guid[] Slots { get; set; } = null!;
    public bool[] Reservation { get; set; } = null!;

    /// <summary>Whoever receives the list holds an invitation.</summary>
    public bool Invited { get; set; }

    public DateTime Created { get; set; }

    public CompactLobby() { }

    /// <summary>The seats and the settings stay shared with the lobby.</summary>
    public CompactLobby(Lobby lobby)
    {
        (Id, Host, Name, GameType, Created) = (lobby.Id, lobby.Host, lobby.Name, lobby.GameType, lobby.Created);
        (FastMode, OpenForPublic, MinRP, MaxRP, Autostart) = (lobby.FastMode, lobby.OpenForPublic, lobby.MinRP, lobby.MaxRP, lobby.Autostart);
        (GameSettings, Slots, Reservation) = (lobby.GameSettings, lobby.Slots, lobby.Reservation);
    }
}

/// <summary>What others see of a member. Entries of one account are equal.</summary>
public class LobbyPlayer : IEquatable<LobbyPlayer>
{
    public Guid Id { get; set; }
    public string? Name { get; set; }
    public string? Avatar { get; set; }
    public string? Frame { get; set; }
    public bool Online { get; set; }
    public bool LookingForGame { get; set; }

    public bool Equals(LobbyPlayer? other) => other?.GetType() == GetType() && other.Id == Id;
    public override bool Equals(object? obj) => Equals(obj as LobbyPlayer);
    public override int GetHashCode() => Id.GetHashCode();
    public override string? ToString() => Name;
}
