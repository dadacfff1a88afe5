using korvo.BaseLogic.korvoMessaging.Messages;

namespace Vineyard.Server;

/// <summary>A lobby from its opening to its game. Whoever has it open watches it, and is told of every change.</summary>
sealed class Lobbies(
    Store store, Accounts accounts, Friends friends, Members members, Presence presence, Games games, GameStore stored, Chats chats,
    Settings settings, GameTime gameTime, TimeProvider time)
{
    public const string HostOnly = "Only the host can do that.";
    const int MostHosted = 3, LongestName = 48;

    /// <summary>The newest first, without their chats.</summary>
    public List<Lobby> All() => store.Records<Lobby>($"SELECT json FROM lobbies ORDER BY rowid DESC");

    /// <summary>Those in which the account sits or is asked to, in the same order.</summary>
    public List<Lobby> Of(Guid account) =>
        store.Records<Lobby>($"SELECT json FROM members JOIN lobbies ON id = place WHERE account = {account} ORDER BY lobbies.rowid DESC");

    public Lobby? Find(Guid id) => store.Records<Lobby>($"SELECT json FROM lobbies WHERE id = {id}").SingleOrDefault();

    public Lobby Create(Guid host, LobbySetupSignal wish) => store.Atomically(() =>
    {
        Refusal.Unless(wish.Type is GameType.Ranked or GameType.Casual, "A lobby is for a ranked or a casual game.");
        Refusal.Unless(wish.SlotCount is >= 2 and <= StoredGame.MostSeats, $"A lobby has 2 to {StoredGame.MostSeats} seats.");
        Refusal.Unless(wish.MinRP <= wish.MaxRP, "No rating lies in that range.");
        Refusal.Unless(Of(host).Count(lobby => lobby.Host == host) < MostHosted, $"You can host {MostHosted} lobbies at a time.");

        var name = Accounts.CleanName(wish.Name, accounts.Get(host).Info.DisplayName!, LongestName);
        var options = StoredGame.Options(wish.GameSettings, wish.Type);
        var lobby = new Lobby(host, name, wish.Type, wish.FastMode, wish.OpenForPublic, wish.SlotCount, wish.MinRP, wish.MaxRP, wish.Autostart, options)
        {
            Created = time.GetUtcNow().UtcDateTime,
        };
        Save(lobby);
        return Watch(lobby, host);
    });

    /// <summary>
    /// Work on a lobby that the caller may see, in one transaction. The lock keeps the lobby's pushes in the order of its changes.
    /// To those who aren't asked in, a private lobby is as if it didn't exist.
    /// </summary>
    public async Task<T> With<T>(Guid id, Guid caller, Outbox outbox, Func<Lobby, T> work)
    {
        await games.Lock(id, outbox);
        return store.Atomically(() => Find(id) is { } lobby && MaySee(lobby, caller)
            ? work(lobby)
            : throw new Refusal("There is no such lobby."));
    }

    public Lobby Watch(Lobby lobby, Guid account)
    {
        store.Run($"INSERT OR IGNORE INTO watchers VALUES ({lobby.Id}, {account})");
        return lobby;
    }

    /// <summary>All that is to be seen there. Its chat may be long, and nobody has to wait while it is read.</summary>
    public LobbyReplySignal Show(Lobby lobby)
    {
        lobby.ChatThread = chats.Read(Thread(lobby), lobby.People());
        return new() { Lobby = lobby, Players = Players(lobby.Slots.Union(lobby.Invites)) };
    }

    public void Unwatch(Guid lobby, Guid account) => store.Run($"DELETE FROM watchers WHERE lobby = {lobby} AND account = {account}");

    public void SetOptions(Lobby lobby, IAdditionalGameData? wishes, Outbox outbox)
    {
        lobby.GameSettings = StoredGame.Options(wishes, lobby.GameType);
        Save(lobby);
        Tell(lobby, new NotifyLobbyGameSettingsUpdatedMessage { LobbyId = lobby.Id, GameSettings = lobby.GameSettings }, outbox);
    }

    public void Say(Lobby lobby, Guid sender, string? text, Outbox outbox)
    {
        friends.RequireUnblocked(sender, lobby.Host);
        var notice = Chats.Notice(chats.Add(Thread(lobby), sender, text), NotifyNewChatMessage.Type.Lobby);
        Watchers(lobby).ForEach(watcher => outbox.TellOthers(watcher, notice));
        Save(lobby);
    }

    /// <summary>Games may have begun elsewhere since somebody sat down here.</summary>
    public bool HaveRoom(Lobby lobby) => lobby.People().TrueForAll(stored.HasRoom);

    /// <summary>The game of those who have taken their seats, in a drawn order. Gives its id.</summary>
    public Guid Start(Lobby lobby, LobbyClosedReason reason, Outbox outbox)
    {
        Refusal.Unless(lobby.People().Count >= 2, "A game needs two people who have taken their seats.");
        Refusal.Unless(HaveRoom(lobby), "Somebody here has too many open games.");
        var levels = lobby.Slots.Select(LobbyQueries.ComputerLevel).Where(level => level >= 0).ToList();
        var computers = levels.Select((level, index) => StoredGame.Computer(Guid.NewGuid(), level, levels[..index].Count(other => other == level))).ToList();
        List<PlayerIdNamePic> seats = [.. lobby.People().Select(person => accounts.Get(person).Seat()), .. computers];
        seats.Shuffle();

        var (minutes, added) = settings.Clock(lobby.GameType, lobby.FastMode);
        var game = StoredGame.New(Guid.NewGuid(), lobby.GameType, seats, lobby.GameSettings, minutes, added);
        (game.Creator, game.Levels) = (lobby.Host, computers.Select(seat => seat.Id).Zip(levels).ToDictionary());
        Close(lobby, reason, outbox);
        games.StartAndTell(game, found: lobby.FastMode, lobby.FastMode, outbox);
        return game.Id;
    }

    public void Close(Lobby lobby, LobbyClosedReason reason, Outbox outbox)
    {
        Tell(lobby, new NotifyLobbyClosedMessage { LobbyId = lobby.Id, Reason = reason }, outbox, also: [.. lobby.People(), .. lobby.Invites]);
        store.Run($"DELETE FROM lobbies WHERE id = {lobby.Id}");
        members.Clear(lobby.Id);
        chats.Delete(Thread(lobby));
    }

    public void Save(Lobby lobby)
    {
        lobby.LastModified = gameTime.Now;
        store.Run($"INSERT INTO lobbies VALUES ({lobby.Id}, {JsonHelper.Serialize(lobby)}) ON CONFLICT DO UPDATE SET json = excluded.json");
        members.Set(lobby.Id, lobby.Slots.Union(lobby.Invites));
    }

    /// <summary>Those who may no longer see the lobby hear this, and nothing more.</summary>
    public void Tell(Lobby lobby, korvoMessageBase change, Outbox outbox, params Guid[] also)
    {
        foreach (var account in Watchers(lobby).Union(also))
        {
            outbox.Tell(account, change);
            if (!MaySee(lobby, account))
                Unwatch(lobby.Id, account);
        }
    }

    /// <summary>Ids that are no account's are left out.</summary>
    public List<LobbyPlayer> Players(IEnumerable<Guid> ids) => accounts.FindAll(ids).ConvertAll(account => new LobbyPlayer
    {
        Id = account.Id, Name = account.Info.DisplayName, Avatar = account.Info.ProfilePicUrl, Frame = account.Info.FramePicUrl ?? "",
        Online = presence.Away(account.Id) == null, LookingForGame = account.LookingForGame,
    });

    List<Guid> Watchers(Lobby lobby) => store.Ids($"SELECT account FROM watchers WHERE lobby = {lobby.Id}");

    static bool MaySee(Lobby lobby, Guid account) => lobby.OpenForPublic || lobby.Concerns(account);

    static string Thread(Lobby lobby) => $"lobbychat{lobby.Id}";
}
