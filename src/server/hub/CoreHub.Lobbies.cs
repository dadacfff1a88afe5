/*
 * Lists lobbies, opens them and changes them. A change to a lobby runs as a delegate inside
 * lobbies.With, which finds the lobby by id and gets the caller and the outbox; InLobby does the
 * same for changes that have no result. Hosted guards what only the host may do, and has to be
 * called inside the delegate because the lobby isn't known before.
 */
using korvo.BaseLogic.korvoMessaging.Messages;

namespace Vineyard.Server;

/// <summary>Lobbies, and who is there to fill them.</summary>
partial class CoreHub
{
    public LobbysInfoReplySignal LobbysInfo(EmptySignal _) => lobbyLists.Counts(Caller);

    [Limit(Calls = 30)]
    public PlayerListReplySignal OnlinePlayers(EmptySignal _) => new() { Players = lobbies.Players(presence.Everybody()) };

    public EmptySignal SetLookingForGame(BoolSignal looking) => Done(() => accounts.Change(Caller, account => account.LookingForGame = looking.Value));

    public CompactLobbyListReplySignal PublicLobbys(EmptySignal _) => new() { Lobbys = lobbyLists.Public(Caller) };

    public CompactLobbyListReplySignal FilterPublicLobbys(LobbyFilterSignal filter) => new() { Lobbys = lobbyLists.Search(Caller, filter) };

    public CompactLobbyListReplySignal MyLobbys(EmptySignal _) => new() { Lobbys = lobbyLists.Own(Caller) };

    [Limit(Calls = NewGames, Minutes = ADay, Once = true)]
    public LobbyReplySignal CreateLobby(LobbySetupSignal setUp)
    {
        // Checked first, so that a refusal leaves no lobby behind.
        RequireRules();
        return lobbies.Show(lobbies.Create(Caller, setUp));
    }

    /// <summary>
    /// Looking at a lobby also makes the caller a watcher of it, until QuitLobby takes that back.
    /// </summary>
    public async Task<LobbyReplySignal> Lobby(GuidSignal id) =>
        lobbies.Show(await lobbies.With(id.Guid, Caller, outbox, lobby => lobbies.Watch(lobby, Caller)));

    public EmptySignal QuitLobby(GuidSignal id) => Done(() => lobbies.Unwatch(id.Guid, Caller));

    /// <summary>
    /// Hosted is evaluated as an argument, so anybody but the host is refused before Close begins.
    /// </summary>
    public Task<EmptySignal> CloseLobby(GuidSignal id) => InLobby(id.Guid, lobby => lobbies.Close(Hosted(lobby), LobbyClosedReason.ClosedByHost, outbox));

    public Task<EmptySignal> SetLobbyGameSettings(LobbyGameSettingsSignal request) =>
        InLobby(request.LobbyId, lobby => lobbies.SetOptions(Hosted(lobby), request.GameSettings, outbox));

    [Limit(Calls = 30)]
    public Task<IntegerSignal> SetLobbySlot(LobbySlotSignal request)
    {
        // Only whoever takes the slot themselves needs the rules. Giving it to somebody else or
        // emptying it goes straight to lobbySeats.
        if (request.NewPlayerId == Caller)
            RequireRules();
        return lobbies.With(request.LobbyId, Caller, outbox, lobby => new IntegerSignal(lobbySeats.Change(lobby, Caller, request, outbox)));
    }

    public Task<EmptySignal> LobbyInvite(LobbyInviteSignal request) => InLobby(request.LobbyId, lobby =>
    {
        // One signal serves both directions: Cancelled takes back the invitation of the same
        // PlayerId.
        if (request.Cancelled)
            lobbySeats.Uninvite(lobby, Caller, request.PlayerId, outbox);
        else
            lobbySeats.Invite(lobby, Caller, request.PlayerId, outbox);
    });

    /// <summary>
    /// Casual and ranked games start alike. The caller names the kind only so that StartLobby can
    /// compare it with the lobby's.
    /// </summary>
    [Limit(Once = true)]
    public Task<GuidSignal> CreateCasualGame(GuidSignal id) => StartLobby(id.Guid, GameType.Casual);

    [Limit(Once = true)]
    public Task<GuidSignal> CreateRankedGame(GuidSignal id) => StartLobby(id.Guid, GameType.Ranked);

    Task<GuidSignal> StartLobby(Guid id, GameType type) => lobbies.With(id, Caller, outbox, lobby =>
    {
        // Hosted comes first, so a guest is told that only the host may do this, whatever the
        // kind. A casual start of a ranked lobby is refused before any game is made.
        Refusal.Unless(Hosted(lobby).GameType == type, "The lobby is for another kind of game.");
        return new GuidSignal(lobbies.Start(lobby, LobbyClosedReason.GameStarted, outbox));
    });

    /// <summary>
    /// Done turns the change into a function that returns an EmptySignal, which With needs for its
    /// result.
    /// </summary>
    Task<EmptySignal> InLobby(Guid id, Action<Lobby> change) => lobbies.With(id, Caller, outbox, lobby => Done(() => change(lobby)));

    /// <summary>
    /// Gives the lobby back so that the check can stand where the lobby is used.
    /// </summary>
    Lobby Hosted(Lobby lobby) => lobby.Host == Caller ? lobby : throw new Refusal(Lobbies.HostOnly);
}
