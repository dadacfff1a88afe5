/*
 * Stands in for the menu's server without any network. Most requests pass through Answer, which
 * notes the name of the calling method in Calls and returns a finished task, or one that failed
 * with Refusal if a test has set it. Tests prepare replies through the settable properties and
 * lists, and can hold a reply back by supplying a task of their own. Game builds entries for those
 * lists, with due times counted from the fixed Time.
 */
using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging.Signals;
using korvo.BaseLogic.PlayEvents;
using korvo.Logic.QLN;
using Vineyard.Client.Menus;

namespace Vineyard.Client.Tests.Menus;

/// <summary>The far side of the menu: it answers as the test says, and notes what it was asked.</summary>
sealed class ScriptedServer : IMenuServer
{
    /// <summary>
    /// Static, so the two identities stay the same for all servers made in one test run.
    /// </summary>
    public static readonly Guid Me = Guid.NewGuid(), Rival = Guid.NewGuid();

    public List<string> Calls { get; } = [];
    public List<FriendInfo> FriendList { get; } = [];
    public List<KoTournament> Tournaments { get; } = [];
    public MyGamesCompactReplySignal Games { get; } = new([], [], [], default);
    /// <summary>
    /// When set, this task is the reply itself: the request then bypasses Answer, is not noted in
    /// Calls and ignores Refusal.
    /// </summary>
    public Task<MyGamesCompactReplySignal>? GamesAnswer { get; set; }
    public Func<Guid, List<CompactGame>> OlderGamesOf { get; set; } = _ => [];
    /// <summary>
    /// The task of an abandoned completion source does not finish, so a custom game stays pending
    /// until a test puts another task here.
    /// </summary>
    public Task<Guid> CustomGameAnswer { get; set; } = new TaskCompletionSource<Guid>().Task;
    /// <summary>
    /// Read at the moment of a call, so a test can switch between refusal and success while the
    /// menu is open.
    /// </summary>
    public Exception? Refusal { get; set; }

    public bool HasNetwork { get; set; } = true;
    public bool HasStoredToken { get; set; }
    public Guid AccountId => Me;
    /// <summary>
    /// Stands still unless a test sets it, which makes the time left on a game exact.
    /// </summary>
    public DateTime Time { get; set; } = new(2030, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    /// <summary>A casual game of the player and one rival, which waits for one of them.</summary>
    public CompactGame Game(Guid awaited, double hoursLeft = 1, bool ended = false) => new()
    {
        Id = Guid.NewGuid(), GameType = GameType.Casual, GameEnded = ended, CurrentPlayers = ended ? [] : [awaited],
        Players = [new() { Id = Me, Name = "Marta", ImageUrl = "qln_0" }, new() { Id = Rival, Name = "<b>Bruno", ImageUrl = "qln_1" }],
        PlayerDueTimes = { [awaited] = Time.AddHours(hoursLeft) },
        GameState = new CompactGameState
            { RoundIndex = 3, LorvaneOptions = [true, false, true], Players = new() { [Me] = new() { Score = 11 }, [Rival] = new() } },
    };

    public Task<korvoAccountInfo> SignIn() => Answer(new korvoAccountInfo { korvoId = Me, DisplayName = "Marta" });
    public Task<List<FriendInfo>> Friends() => Answer(FriendList);
    public Task<Guid> CustomGame(CustomGameDescription description) => CustomGameAnswer;
    public Task<MyGamesCompactReplySignal> MyGamesCompact() => GamesAnswer ?? Answer(Games);
    public Task<List<CompactGame>> OlderGames(Guid gameId) => Answer(OlderGamesOf(gameId));
    public Task<KoTournamentsReplySignal> AvailableKoTournaments() => Answer(new KoTournamentsReplySignal(Tournaments, []));
    /// <summary>
    /// The search runs before Answer is entered. An unknown id therefore throws straight at the
    /// caller, with nothing noted in Calls.
    /// </summary>
    public Task<CompactGame> CompactGame(Guid gameId) => Answer(Games.RunningGames!.Single(game => game.Id == gameId));
    public Task<bool> HasToken() => Task.FromResult(HasStoredToken);
    /// <summary>
    /// The value true only serves to give Answer a type; the caller sees a plain Task.
    /// </summary>
    public Task SurrenderGame(Guid gameId) => Answer(true);
    public Task ArchiveGame(Guid gameId) => Answer(true);
    public Task RemoveReplayFromAccount(Guid gameId) => Answer(true);
    public Task EndGameBecauseOfDueTime(Guid gameId) => Answer(true);
    public Task CustomGameReply(Guid gameId, bool accept) => Answer(true);
    public Task ReplyToTournament(Guid tournamentId, bool accept) => Answer(true);
    public void FetchNews() { }
    public void OpenMatchmaking(bool automatchmake) => Calls.Add(nameof(OpenMatchmaking));
    public void OpenTournament(KoTournament? tournament) => Calls.Add(nameof(OpenTournament));

    /// <summary>
    /// The compiler fills in call with the name of the calling method, so an entry in Calls reads
    /// "SignIn" or "Friends". Passing it by hand would break that match.
    /// </summary>
    Task<T> Answer<T>(T value, [System.Runtime.CompilerServices.CallerMemberName] string call = "")
    {
        // Noted before the refusal is looked at, so refused requests are counted too.
        Calls.Add(call);
        return Refusal == null ? Task.FromResult(value) : Task.FromException<T>(Refusal);
    }
}
