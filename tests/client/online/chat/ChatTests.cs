/*
 * Drives the chat of everyone, the chat of a lobby and the chat at the table against a test
 * server, with Marta as the player and other callers as the ones she talks to. The first two are
 * built directly on the chat layer by AddChat, while the table's chat comes with an opened game.
 * Lines reach the client as replies, as pushes and as fetched history, and much of what is checked
 * is that these sources together neither double a line nor lose one. Failures are staged through
 * the server's Before, After and Intercept hooks, which stay in force from step to step until they
 * are reset.
 */
using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging.Signals;
using korvo.Logic.Base.korvoMessaging;
using Vineyard.Client.Frontend;
using Vineyard.Client.Look;
using Vineyard.Client.Menus;
using Vineyard.Client.Network;
using Vineyard.Client.Online;
using Vineyard.Client.Session;
using Vineyard.Client.Table;
using Vineyard.Client.Tests.Profile;
using Vineyard.Dev;

namespace Vineyard.Client.Tests.Online;

/// <summary>The chats of many: of all, of a lobby, at the table.</summary>
public sealed class ChatTests : ProfileVisit
{
    static GameChatManager Chat => GameChatManager.Instance;
    List<string> AtTheTable => Texts("GameChat", "Body");

    [Fact]
    public void TheChatOfAllShowsEachLineOnceAndMarksOneThatDidNotArrive()
    {
        var bob = Visit.Join("Bob");
        Visit.Click("Bar/Profile");
        AddChat(Visit.Await(Net.Lobby.GlobalChat()).Value.ChatThread!, ChatController.Type.Global, Guid.Empty);
        Visit.Click("Many/Answer/Text").Host.Type("Anybody?").Type(Key.Return);
        // The tags must come out as plain letters here, unlike the closed bold pair in the lobby's
        // chat below.
        Visit.Run().Await(() => bob.Call("SendGlobalChatMessage", new ChatMessageSignal(Guid.Empty, new() { Message = "<b>Me</b>" })));
        Visit.Until(() => Texts("Many", "Body").Count > 1);
        // From here the server refuses the call, so "Good" stays in the list with "Not sent" in
        // place of its time.
        Refuse("SendGlobalChatMessage");
        Visit.Host.Type("Good").Type(Key.Return);
        Visit.Run();
        Assert.Equal(["Marta: Anybody?", "Bob: <b>Me</b>", "Marta: Good"], Texts("Many", "Body"));
        Assert.Equal([false, false, true], Texts("Many", "Time").Select(time => time == "Not sent"));

        // The server is back, and its history comes anew.
        Visit.Server.Before = null;
        // The same controller is given the history a second time. The two lines that arrived must
        // not be doubled, and the unsent one, which the server does not have, must outlive the
        // refill.
        Layers.Of(Layer.Chat).AllBelow<ChatController>().Single()
            .Init(Visit.Await(Net.Lobby.GlobalChat()).Value.ChatThread!, ChatController.Type.Global, Guid.Empty);
        Visit.Run();
        Assert.Equal(["Marta: Anybody?", "Bob: <b>Me</b>", "Marta: Good"], Texts("Many", "Body"));
        Assert.Equal([false, false, true], Texts("Many", "Time").Select(time => time == "Not sent"));
        // Lines of this chat do not count as private messages, so the tab's number stays at zero.
        Assert.Equal(0, Visit.Host.Find("Bar/Messages").Get<Tab>()!.News);
    }

    [Fact]
    public void ALobbysChatTakesItsOwnLinesAloneAndLetsOnlyBoldThrough()
    {
        var (lobby, other) = (Guid.NewGuid(), Guid.NewGuid());
        Visit.Await(LPManager.Login());
        AddChat(new() { ChatThreadId = "lobbychat" + lobby }, ChatController.Type.Lobby, lobby);
        // Only the last of the five lines may show. The others fail by a foreign thread, an
        // unknown thread, the player's own sender id, and the kind Game in the right thread. The
        // good one comes last, so a wrongly accepted line would be there before the wait ends.
        Visit.Server.Push(Visit.Me.Id,
            Line("lobbychat" + other, other, "Another lobby"), Line("lobbychat?", other, "No lobby"), Line("lobbychat" + lobby, Visit.Me.Id, "My own"),
            Line("lobbychat" + lobby, other, "Another kind", NotifyNewChatMessage.Type.Game),
            Line("lobbychat" + lobby, other, "Please enable <b>stars</b>, <size=90><b>now"));
        Visit.Until(() => Texts("Many", "Body").Count > 0).Run();
        // The closed bold pair is gone from the letters, while the size tag, the bold tag without
        // an end and the tag in the author's name stay readable as typed.
        Assert.Equal(["<i>Bob: Please enable stars, <size=90><b>now"], Texts("Many", "Body"));
        Assert.Equal(0, Visit.Host.Find("Bar/Messages").Get<Tab>()!.News);

        static NotifyNewChatMessage Line(string thread, Guid sender, string text, NotifyNewChatMessage.Type kind = NotifyNewChatMessage.Type.Lobby) =>
            new() { ChatThreadId = thread, TargetType = kind, Msg = new() { Sender = sender, Author = "<i>Bob", Message = text } };
    }

    [Fact]
    public void TheTablesChatHasItsHistoryTheColoursOfTheSeatsAndAMarkWhileItIsClosed()
    {
        var bob = Visit.Join("Bob");
        // Two games with the same players show that lines are sorted by game and not by who
        // speaks.
        var (game, another) = (Visit.Begin(myTurn: true, 1440, bob), Visit.Begin(myTurn: true, 1440, bob));
        Say(bob, game, "Before you came");
        Visit.Open(game);
        Say(bob, another, "Elsewhere").Run();
        Assert.Equal("", Shown("ChatButton", "NewChat"));
        Say(bob, game, "<color=#ff0000>Hello").Until(() => Shown("ChatButton", "NewChat") != "");

        Visit.Host.Type(Key.C);
        Visit.Run().Host.Type("Come in").Type(Key.Return);
        Visit.Run();        // or Bob may be there first
        // The pushed copy must be recognised as a line already there. Otherwise the count would
        // reach five and the wait for four below could miss it.
        Visit.Server.Push(Visit.Me.Id, new NotifyNewChatMessage      // of a line that has come with the history
        {
            TargetType = NotifyNewChatMessage.Type.Game, GameId = game, Msg = new() { Sender = bob.Id, Message = "Before you came" },
        });
        Say(bob, game, "Thanks").Until(() => AtTheTable.Count == 4).Run();
        Assert.Equal(["Bob: Before you came", "Bob: <color=#ff0000>Hello", "Marta: Come in", "Bob: Thanks"], AtTheTable);
        // A disc's colour follows the speaker's place among the sorted player ids, so the expected
        // fills are worked out from the same order.
        Assert.Equal(new[] { bob.Id, bob.Id, Visit.Me.Id, bob.Id }.Select(id => (Fill)PlayerColour.Of(GameHolder.Game.PlayerGuidsSorted.IndexOf(id)).Base),
            Visit.Host.FindAll("GameChat/Seat").Select(disc => disc.Get<Shape>()!.Fill));
        Assert.Equal("", Shown("ChatButton", "NewChat"));

        // Only its reply is lost, so the history has it.
        ServerTimeHolder.Instance.Time = DateTime.UtcNow;       // on a busy machine it has come late, and would put the next line before this one
        // The server carries out the call but its answer gets lost, so the client sees a failure
        // for a line that did arrive. After is null again once that has happened, which the wait
        // below relies on.
        Visit.Server.LoseReply("ChatInGame");
        Visit.Host.Type("Quickly").Type(Key.Return);
        Visit.Until(() => Visit.Server.After == null).Run(2);
        // The line shows once, directly after Bob's, so the history has replaced the doubtful
        // copy.
        Assert.Equal(["Bob: Thanks", "Marta: Quickly"], AtTheTable[^2..]);

        // In the words of a line that has arrived, and yet another one.
        Refuse("ChatInGame");
        // The same words as a line that arrived must not be taken for it: this second "Quickly"
        // was refused and has to remain as an unsent line of its own.
        Visit.Host.Type("Quickly").Type(Key.Return);
        Visit.Run();
        Assert.Equal("Not sent", Texts("GameChat", "Time")[^1]);
        Look("game-chat");

        // What was said while the line was down is fetched with the history.
        var door = new TaskCompletionSource<bool>();
        Visit.Server.Before = null;
        // The door holds the client's new requests back until Bob has spoken, so his line falls
        // into the gap. Completing it with false lets them go on.
        Visit.Server.Intercept = _ => door.Task;
        Visit.Server.Cut(Visit.Me.Id);
        Say(bob, game, "Are you there?");
        door.SetResult(false);
        // Seven lines are the four from before, the "Quickly" that arrived, Bob's new one and the
        // unsent "Quickly", which moves behind the fetched history.
        Visit.Until(() => AtTheTable is [_, _, _, _, _, _, "Marta: Quickly"]).Run();       // Bob's line may still have come before the cut
        Assert.Equal(["Bob: Are you there?", "Marta: Quickly"], AtTheTable[^2..]);

        Visit.Host.Type(Key.Escape);
        Assert.Equal((false, false), (Chat.Shown, MainGameScreenManager.Instance.Covered));
        Visit.Run().Click("ChatButton", "GameChat/Lines");
        Assert.True(Chat.Shown);

        // So is what was said while the player was in the menu and at another table.
        Visit.Host.Type(Key.Escape);
        Leave();
        Say(bob, game, "Good night");
        Visit.Open(another).Run();
        Leave();
        // The player was away from this table when Bob spoke, so the mark has to come from the
        // history that opening the game fetches.
        Visit.Open(game).Until(() => Shown("ChatButton", "NewChat") != "").Click("ChatButton").Run();
        Assert.Equal("Bob: Good night", AtTheTable[^1]);

        void Leave()
        {
            MainGameScreenManager.Instance.ToMainMenuClicked();
            Visit.Until(() => Visit.Menu.Live).Run();
        }
    }

    [Fact]
    public void TheReportWordOpensTheDialogAndSendsNothing()
    {
        Visit.Open(Visit.Begin(myTurn: false, 1440, Visit.Join("Bob"))).Click("ChatButton").Host.Type(GameChatManager.ReportWord).Type(Key.Return);
        Visit.Run();
        Assert.True(ReportBugManager.Shown);
        Assert.Empty(Visit.Calls("ChatInGame"));
        // The word stays in the field, as nothing was sent that would have cleared it.
        Assert.Equal(GameChatManager.ReportWord, Chat.Talk.Field.Content);

        // Leaving for the menu while the dialog is open must also take away the cover it laid over
        // the game.
        MainGameScreenManager.Instance.ToMainMenuClicked();
        Visit.Until(() => MenuManager.Instance.Live);
        Assert.False(MainGameScreenManager.Instance.Covered);
    }

    [Fact]
    public void OnAWideScreenTheChatIsAColumnThatAlwaysStands()
    {
        Visit.Host.Size = (2560, 900);
        // The controller may not exist on this stage yet, so it is added where there is no
        // instance to use.
        var wide = WideScreenScaleController.InstanceOrNull ?? Visit.Host.Stage.Root.Add<WideScreenScaleController>();
        Visit.Run();
        wide.IsWideScreen = true;
        var bob = Visit.Join("Bob");
        var game = Visit.Begin(myTurn: false, 1440, bob);
        // Escape closes the chat on a narrow screen; here the column must still stand afterwards
        // and take Bob's line.
        Visit.Open(game).Click("GameChat/Answer/Text").Host.Type("Wide").Type(Key.Return).Type(Key.Escape);
        Say(bob, game, "Very").Until(() => AtTheTable.Count == 2).Run();
        Look("wide-chat");
        Assert.Equal(["Marta: Wide", "Bob: Very"], AtTheTable);
        // A column that cannot be closed needs no button to open it and no Close, and it does not
        // count as covering the table.
        Assert.Equal((null, "", false), (Visit.Offered("ChatButton"), Shown("GameChat", "Close", "Unavailable"), MainGameScreenManager.Instance.Covered));
        Assert.NotNull(Visit.Offered("MenuButton"));
        Assert.Equal(wide.ScreenHeight - 5, Visit.Host.Find("GameChat/Sheet").Height, 0.01f);
    }

    /// <summary>
    /// The name "Many" is what the tests look the texts up by, so both have to change together.
    /// </summary>
    static void AddChat(ChatThread thread, ChatController.Type type, Guid target) =>
        Layers.Of(Layer.Chat).AddChat("Many", default).At(200, 60, 470, 400).Init(thread, type, target);

    /// <summary>
    /// Returns once the server has taken the line, which says nothing about the client having shown
    /// it. Callers that check the screen therefore go on with Until or Run.
    /// </summary>
    Visit Say(Caller player, Guid game, string text)
    {
        TestServer.Wait(() => player.Call("ChatInGame", new ChatInGameSignal { GameId = game, ChatThreadMessage = new() { Message = text } }));
        return Visit;
    }
}
