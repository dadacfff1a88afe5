/*
 * Checks what a player hears when the server takes their program for one with older rules. Bob
 * first prepares a lobby, a tournament and a running game, so that there is something to enter,
 * and Hears then walks one path after another through the menus. BecomeOlder brings the state
 * about: it has the server read another number in the Rules header and cuts the player's
 * connection. The second test does the same to a player who is already searching, and expects a
 * toast instead of a dialog.
 */
using korvo.BaseLogic.korvoMessaging.Signals;
using static Vineyard.Client.Tests.Online.LobbySteps;
using static Vineyard.Client.Tests.Online.OnlineSteps;

namespace Vineyard.Client.Tests.Online;

/// <summary>The server has got newer rules, and the player's program has not.</summary>
public sealed class UpdateTests
{
    const string Update = "This server has newer rules. Please update first.";

    [Fact]
    public void WhoHasNotUpdatedHearsItWhereverTheyWouldEnterAGame()
    {
        using var visit = Visit.Online();
        var bob = visit.Join("Bob");
        visit.Befriend(bob);
        BecomeOlder(visit);
        var lobby = visit.LobbyOf(bob);
        // Inviting the player puts the cup in their running tournaments, where the last Hears
        // accepts it and the Reject below takes it away.
        var cup = new CreateKoTournamentSignal { MinPlayers = 2, MaxPlayers = 4, Invites = [visit.Me.Id] };
        var tournament = visit.Await(() => bob.Call<SingleKoTournamentReplySignal>("CreateKoTournament", cup)).KoTournament!.Id;
        var game = visit.InvitedBy(bob);

        Hears("Bar/New game", "Ways/Ranked", "Games/Plus", "RankedQueue/Search");
        Hears("Bar/New game", "Ways/Tournament", "NewTournament/Create");
        Hears("Bar/New game", "Ways/Casual", $"Friend {bob.Id}", "Seats/Play");
        Hears("Bar/Lobbies", "Lobbies/Signpost/Create", "NewLobby/Open");
        Hears("Lobbies/Signpost/Browse", "FastJoin/Join");
        Hears("Lobbies/Signpost/Browse", $"Lobby {lobby}/Name", "Lobby/Join");
        Hears("Bar/Running", "Running/Casual", $"RunningGame {game}/Accept");
        Hears("Running/Tournaments", $"RunningTournament {tournament}/Accept");

        // Rejecting must still work with older rules: both entries leave the list and no message
        // comes up.
        visit.Click($"RunningTournament {tournament}/Reject", "Running/Casual", $"RunningGame {game}/Reject");
        Assert.Equal((0, null), (Visit.Listed.Count(), Visit.Message));

        void Hears(params string[] way)
        {
            // The refusal may come up in the message box or in the question panel, so the wait
            // takes either. The one that is open has to be closed afterwards, or it would still
            // stand there when the next path begins.
            visit.Click(way).Until(() => Visit.Message != null || Question != "");
            Assert.EndsWith(Update, Visit.Message ?? Question);
            visit.Click(Visit.Message != null ? "MessageBox/Button" : "YesNoPanel/Ok");
        }
    }

    [Fact]
    public void WhoWaitedForAFastGameHearsWhyTheyNoLongerDo()
    {
        using var visit = Visit.Online();
        // The search has to be under way before the cut, since this test is about a player who is
        // already waiting.
        visit.Click("Bar/New game", "Ways/Ranked", "Fast/Switch", "RankedQueue/Search").Run(8);
        BecomeOlder(visit);
        visit.Until(() => Toast == Update);
    }

    static void BecomeOlder(Visit visit)
    {
        visit.Server.Intercept = http =>
        {
            // Requests without the header pass unchanged.
            if (http.Request.Headers.ContainsKey("Rules"))
                http.Request.Headers["Rules"] = "1";
            return Task.FromResult(false);
        };
        // Headers are read when a connection is made, so the changed number counts only once the
        // client connects again.
        visit.Server.Cut(visit.Me.Id);
    }
}
