/*
 * Turns hub calls into plain tasks for the menu: Ask awaits either shape of call, and the methods
 * pick the wanted part out of the reply, so callers see data or an exception. SignIn has to come
 * before whatever needs AccountId, such as Friends. MyGamesCompact also sets the clock behind Time
 * and tells MissedNews which games are known. FetchNews only starts the requests for the badges
 * and returns without awaiting them.
 */
using System.Net.NetworkInformation;
using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging.Signals;
using korvo.BaseLogic.PlayEvents;
using Vineyard.Client.Identity;
using Vineyard.Client.Menus;
using Vineyard.Client.Network;
using Vineyard.Client.Profile;

namespace Vineyard.Client.Online;

/// <summary>The menu's way to the server.</summary>
public sealed class MenuServer : qvSceneSingleton<MenuServer>, IMenuServer
{
    /// <summary>The player has signed in or is back in the menu: whoever has a badge asks the server for its number.</summary>
    public event Action? NewsWanted;

    public Guid AccountId => korvoIdentityManager.Instance.korvoId;
    public DateTime Time => ServerTimeHolder.Instance.Time;

    /// <summary>
    /// The &amp;&amp; binds tighter than the ||, so there are three separate ways to be true: a
    /// live connection, a hub on this very computer, or a network that is up. The loopback case
    /// matters because GetIsNetworkAvailable doesn't count loopback interfaces.
    /// </summary>
    public bool HasNetwork =>
        SRManager.IsOnline || Uri.TryCreate(CoreHub.HubUrl, UriKind.Absolute, out var hub) && hub.IsLoopback || NetworkInterface.GetIsNetworkAvailable();

    /// <summary>The reply of a call. A failure throws a <see cref="ServerException"/>, for which <see cref="Refusals"/> has the words.</summary>
    public static async Task<T> Ask<T>(Promise<T> call) => await call;

    /// <inheritdoc cref="Ask{T}(Promise{T})"/>
    public static async Task<T> Ask<T>(Task<ValueOrError<T>> call) => (await call).Value;

    /// <summary>
    /// The checks run from cheap to costly. Without a stored record or a network the answer is
    /// false and nothing is sent; a refresh is tried only if the access token is no longer valid,
    /// and its success counts as having one.
    /// </summary>
    public async Task<bool> HasToken() => korvoIdentityManager.Instance is { Services.Store.Record: not null } identity && HasNetwork
        && (identity.CheckAccessTokenValid() || !(await identity.Services.Coordinator.Refresh()).IsError);

    public async Task<korvoAccountInfo> SignIn()
    {
        await korvoIdentityManager.Instance.SignIn();
        var account = (await Ask(Net.Social.MyProfile())).AccountInfo!;
        // Written only after both calls have succeeded, so a failed sign-in leaves the remembered
        // name and picture alone. A missing value is stored as empty text.
        Preferences.ProfileName.Value = account.DisplayName ?? "";
        Preferences.ProfileImage.Value = account.ProfilePicUrl ?? "";
        return account;
    }

    public void FetchNews()
    {
        // The value is dropped; the property is read for what its getter sets off.
        _ = ProfileRepo.Instance.MyFriends;
        NetHelpers.CheckForOpenGamesWhereItIsMyTurn();
        NetHelpers.CheckForChatMessages();
        MatchmakingManager.Instance.AskQueues();
        // Fetches the list of games only if none is known yet. After a reconnection MissedNews has
        // just fetched it, so it isn't asked for twice.
        MissedNews.Instance.Begin();
        NewsWanted?.Invoke();
    }

    public async Task<MyGamesCompactReplySignal> MyGamesCompact()
    {
        var reply = await Ask(Net.GameBase.MyGamesCompact());
        ServerTimeHolder.Instance.Time = reply.ServerTime;
        // Replaces the set of known games, which is why MissedNews.Ask copies the old one before
        // it calls this. With A and B known and a reply of A and C, C is told as news, and A and C
        // are known from then on.
        MissedNews.Know(reply);
        return reply;
    }

    public async Task<List<FriendInfo>> Friends() => (await Ask(Net.Social.FriendsWithIaps(new(AccountId)))).Friends ?? [];
    public async Task<Guid> CustomGame(CustomGameDescription description) => (await Ask(Net.GameBase.CustomGame(new(description)))).Guid;
    /// <summary>
    /// Older games arrive in the same field as the ended games of the main list; a missing list
    /// becomes an empty one.
    /// </summary>
    public async Task<List<CompactGame>> OlderGames(Guid gameId) => (await Ask(Net.GameBase.OlderGamesCompact(new(gameId)))).UnarchivedEndedGames ?? [];
    public async Task<CompactGame> CompactGame(Guid gameId) => (await Ask(Net.GameBase.CompactGame(new(gameId)))).CompactGame!;
    public Task<KoTournamentsReplySignal> AvailableKoTournaments() => Ask(Net.Tournament.AvailableKoTournaments());
    /// <summary>
    /// Here and in the similar calls below the reply is dropped, but a failure still travels in the
    /// task, so the caller must await it to hear of a refusal.
    /// </summary>
    public Task SurrenderGame(Guid gameId) => Ask(Net.GameBase.SurrenderGame(new(gameId) { GameId = gameId }));
    public Task ArchiveGame(Guid gameId) => Ask(Net.GameBase.ArchiveGame(new(gameId)));
    public Task RemoveReplayFromAccount(Guid gameId) => Ask(Net.Social.RemoveReplayFromAccount(new(ParameterHolder.Instance.Prefix, gameId)));
    public Task EndGameBecauseOfDueTime(Guid gameId) => Ask(Net.GameBase.EndGameBecauseOfDueTime(new(gameId)));
    public Task CustomGameReply(Guid gameId, bool accept) => Ask(Net.GameBase.CustomGameReply(new(accept, gameId)));
    public Task ReplyToTournament(Guid tournamentId, bool accept) =>
        Ask(Net.Tournament.ReplyCompetition(new() { CompetitionId = tournamentId, Accept = accept }));

    public void OpenTournament(KoTournament? tournament) => TournamentManager.Open(tournament);
    public void OpenMatchmaking(bool automatchmake) => MatchmakingSelectManager.Open(automatchmake);
}
