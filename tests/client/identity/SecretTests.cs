/*
 * Plays one long session, with a sign-in, chat, a turn and a bug report, and then searches what
 * was written for secrets. Keep gathers log entries from construction to Dispose, and Contents
 * reads the server's reports and the client's own folder as text. The test first waits for the
 * messages to arrive and checks that report and folder hold what they should, because a search
 * through empty text would prove nothing.
 */
using System.Collections.Concurrent;
using System.Text;
using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging.Signals;
using korvo.Logic.QLN.AI;
using Vineyard.Client.Identity;
using Vineyard.Client.Network;
using Vineyard.Client.Session;
using Vineyard.Client.Table;
using Vineyard.Client.Tests.Online;

namespace Vineyard.Client.Tests.Identity;

public sealed class SecretTests : IDisposable
{
    const string ClientSecret = "cellar-door-9";

    readonly ConcurrentQueue<string> log = [];

    public SecretTests() => Log.Written += Keep;

    /// <summary>
    /// The handler has to come off again, or it would go on gathering entries after this test has
    /// ended.
    /// </summary>
    public void Dispose() => Log.Written -= Keep;

    [Fact]
    public void SigningInPlayingChattingAndReportingLeaveNoSecretBehind()
    {
        using var server = new TestServer(null, "--ClientSecret", ClientSecret);
        using var visit = Visit.Online(server, server.Join("Marta", "marta@example.org"), signedIn: false);
        (ParameterHolder.Instance.DebugLog, Net.Options.Value.IdentitySettings.ClientSecret) = (true, ClientSecret);
        var bob = visit.Join("Bob");
        visit.Befriend(bob);
        var game = visit.Begin(myTurn: true, 1440, bob);

        visit.Click("Bar/Messages", "SignIn/Email").Host.Type(visit.Me.Login.Email!).Type(Key.Return);
        visit.Run(0.2).Host.Type(visit.Me.Login.Password!).Type(Key.Return);
        visit.Click($"Thread {bob.Id}", "Thread/Answer/Text").Host.Type("whisper out").Type(Key.Return);
        visit.Run().Await(() => bob.Call("ChatToUser", new ChatToUserSignal(visit.Me.Id, new() { Message = "whisper in" })));
        visit.Until(() => visit.ReadAll("Lines/Body").Contains("whisper in"));

        var player = new RandomAI(new SubtractiveRandom(5));
        // The condition itself plays: at each poll it answers a question, confirms a notice or
        // ends the turn, until an EndTurn call has gone out. The seed fixes the player's choices.
        visit.Open(game).Until(() =>
        {
            if (Session.Sitting.Asked)
                PendingQuestion.Ask(player, GameHolder.Game, MessageManager.Instance);
            else if (YesNoActionPanelManager.Instance is { Active: true } notice)
                notice.DoAction1();
            else if (MessageManager.Instance.Running is DisplayCardDrawWarningCommand)
                EndTurnButton.Instance.EndTurn();
            return visit.Calls("EndTurn").Any(call => call.Envelope is { GamePrefix: "qln" });
        }).Run(5);
        visit.Await(() => bob.Call("ChatInGame", new ChatInGameSignal { GameId = game, ChatThreadMessage = new() { Message = "whisper at the table" } }));
        // Bob's direct message and his table message bring one such log line each. Both must be
        // logged before the report is sent, so that a leaked text would be in it.
        visit.Until(() => log.Count(line => line.Contains("NotifyNewChatMessage", StringComparison.Ordinal)) == 2);
        MainGameScreenManager.Instance.ToMenuView();
        visit.Click("InGameMenu/Report").Host.Type("The sun is late");
        visit.Click("Report/Send").Until(() => Visit.Message != null);

        var (report, own) = (Contents(Path.Combine(server.Folder, "reports"), file => ZipHelper.UnzipText(file)), Contents(UserData.Folder, Encoding.UTF8.GetString));
        Assert.All(["The sun is late", "NotifyNewChatMessage", game.ToString()], told => Assert.Contains(told, report));
        Assert.Contains("\"token\"", own);
        var record = korvoIdentityManager.Instance.Services.Store.Record!;
        // The last 40 characters of the access token are enough to find it, even if it was cut at
        // the front. All three chat texts contain the word whisper. The encoded pair is listed
        // because the plain secret would not show in it.
        string[] secrets =
        [
            record.AccessToken![^40..], record.RefreshToken!, visit.Me.Login.Password!, "whisper",
            ClientSecret, EncodeCredentialHelper.EncodeCredential("vineyard", ClientSecret),
        ];
        Assert.All(secrets, secret => Assert.DoesNotContain(secret, string.Concat(log) + report + own));
    }

    static string Contents(string folder, Func<byte[], string> read) =>
        string.Concat(Directory.GetFiles(folder, "*", SearchOption.AllDirectories).Select(file => read(File.ReadAllBytes(file))));

    void Keep(LogEntry entry) => log.Enqueue(entry.ToString());
}
