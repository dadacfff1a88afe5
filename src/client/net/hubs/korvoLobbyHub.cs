/*
 * Turns requests about lobbies, their chats and the players online into calls on the shared
 * CoreHub. Each of these calls gives a Task of ValueOrError, so a caller awaits it and checks
 * IsError before reading Value, which throws on an error. Net.Lobby makes a new instance on each
 * access, so nothing can be remembered here between calls. ReturnWithDelay stands apart: it is
 * static and never reaches the hub.
 */
using korvo.BaseLogic.korvoMessaging.Signals;

namespace Vineyard.Client.Network;

/// <summary>The server's calls about lobbies and their chats.</summary>
public sealed class korvoLobbyHub(CoreHub hub)
{
    /// <summary>
    /// Null stands for an empty request and is replaced by a new EmptySignal, here and in the other
    /// calls with an optional signal.
    /// </summary>
    public Task<ValueOrError<LobbysInfoReplySignal>> LobbysInfo(EmptySignal? signal = null) =>
        hub.ExecuteAsync<LobbysInfoReplySignal, EmptySignal>(signal ?? new());

    public Task<ValueOrError<PlayerListReplySignal>> OnlinePlayers(EmptySignal? signal = null) =>
        hub.ExecuteAsync<PlayerListReplySignal, EmptySignal>(signal ?? new());

    public Task<ValueOrError<EmptySignal>> SetLookingForGame(BoolSignal signal) => hub.ExecuteAsync<EmptySignal, BoolSignal>(signal);

    public Task<ValueOrError<CompactLobbyListReplySignal>> PublicLobbys(EmptySignal? signal = null) =>
        hub.ExecuteAsync<CompactLobbyListReplySignal, EmptySignal>(signal ?? new());

    public Task<ValueOrError<CompactLobbyListReplySignal>> FilterPublicLobbys(LobbyFilterSignal signal) =>
        hub.ExecuteAsync<CompactLobbyListReplySignal, LobbyFilterSignal>(signal);

    public Task<ValueOrError<CompactLobbyListReplySignal>> MyLobbys(EmptySignal? signal = null) =>
        hub.ExecuteAsync<CompactLobbyListReplySignal, EmptySignal>(signal ?? new());

    public Task<ValueOrError<LobbyReplySignal>> CreateLobby(LobbySetupSignal signal) => hub.ExecuteAsync<LobbyReplySignal, LobbySetupSignal>(signal);

    public Task<ValueOrError<EmptySignal>> CloseLobby(GuidSignal signal) => hub.ExecuteAsync<EmptySignal, GuidSignal>(signal);

    public Task<ValueOrError<IntegerSignal>> SetLobbySlot(LobbySlotSignal signal) => hub.ExecuteAsync<IntegerSignal, LobbySlotSignal>(signal);

    public Task<ValueOrError<EmptySignal>> LobbyInvite(LobbyInviteSignal signal) => hub.ExecuteAsync<EmptySignal, LobbyInviteSignal>(signal);

    public Task<ValueOrError<EmptySignal>> SetLobbyGameSettings(LobbyGameSettingsSignal signal) =>
        hub.ExecuteAsync<EmptySignal, LobbyGameSettingsSignal>(signal);

    public Task<ValueOrError<GuidSignal>> CreateCasualGame(GuidSignal signal) => hub.ExecuteAsync<GuidSignal, GuidSignal>(signal);

    /// <summary>
    /// Has the same request and reply types as CreateCasualGame, so only the method's name keeps a
    /// ranked game from being started as a casual one.
    /// </summary>
    public Task<ValueOrError<GuidSignal>> CreateRankedGame(GuidSignal signal) => hub.ExecuteAsync<GuidSignal, GuidSignal>(signal);

    public Task<ValueOrError<ChatThreadSignal>> GlobalChat(EmptySignal? signal = null) => hub.ExecuteAsync<ChatThreadSignal, EmptySignal>(signal ?? new());

    public Task<ValueOrError<EmptySignal>> SendGlobalChatMessage(ChatMessageSignal signal) => hub.ExecuteAsync<EmptySignal, ChatMessageSignal>(signal);

    public Task<ValueOrError<EmptySignal>> SendLobbyChatMessage(ChatMessageSignal signal) => hub.ExecuteAsync<EmptySignal, ChatMessageSignal>(signal);

    /// <summary>From now on the lobby's changes are pushed.</summary>
    public Task<ValueOrError<LobbyReplySignal>> Lobby(GuidSignal signal)
    {
        // Written before the call is made, so this line in the log shows an attempt, not that the
        // server has agreed.
        Db.LogAlways($"Subbed to Lobby: {signal.Guid}");
        return hub.ExecuteAsync<LobbyReplySignal, GuidSignal>(signal);
    }

    public Task<ValueOrError<EmptySignal>> QuitLobby(GuidSignal signal)
    {
        // As in Lobby, the log entry comes before the request and says nothing of its outcome.
        Db.LogAlways($"Unsubbed from Lobby: {signal.Guid}");
        return hub.ExecuteAsync<EmptySignal, GuidSignal>(signal);
    }

    /// <summary>A made-up reply, for trying a screen without a server. The delays are in seconds.</summary>
    public static async Task<ValueOrError<T>> ReturnWithDelay<T>(T result, double delay, Action? callback = null, double callbackDelay = 0)
    {
        // The two delays add up, because the callback's starts only when this one is over. With a
        // delay of 1 and a callbackDelay of 2, the result comes after about 1 second and the
        // callback is due after about 3. The result doesn't wait for the callback.
        await LPManager.Instance.Pause(delay);
        if (callback != null)
            Stage.Current.After(callbackDelay, callback);
        // The implicit conversion wraps the result with no error, so IsError is false: this can't
        // play a refused call.
        return result;
    }
}
