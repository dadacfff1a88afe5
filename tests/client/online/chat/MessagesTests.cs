/*
 * Follows private messages from a friend's call to the thread, the toast and the number on the
 * Messages tab, and then the toasts that tell of friends' games and ranks. Friends write through
 * Write, which goes straight to the server, while the player acts by clicks and keys. Toasts are
 * shown one at a time and stay for a while, so the tests first let those left over from making
 * friends run out. Calls are made to fail at once with Refuse, or at a chosen moment with Hold.
 */
using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging.Signals;
using korvo.Logic.Base.korvoMessaging;
using Vineyard.Client.Look;
using Vineyard.Client.Menus;
using Vineyard.Client.Online;
using Vineyard.Client.Tests.Profile;
using Vineyard.Dev;
using static Vineyard.Client.Tests.Online.OnlineSteps;

namespace Vineyard.Client.Tests.Online;

/// <summary>Private messages, and the toasts and badges that tell of friends.</summary>
public sealed class MessagesTests : ProfileVisit
{
    const string Field = "Thread/Answer/Text";

    /// <summary>
    /// Reads only the thread that is open, so a line of another friend turning up here means it was
    /// sorted wrongly.
    /// </summary>
    List<string> Lines => Texts("Thread/Lines", "Body");
    string Draft => Visit.Host.Find(Field).Get<InputField>()!.Content;
    int Badge => Visit.Host.Find("Bar/Messages").Get<Tab>()!.News;

    [Fact]
    public void AnOpenThreadTakesItsMessageQuietlyAndAClosedOneWithAToastAndAMark()
    {
        // The text holds tags and a format placeholder, and both must reach the screen as the
        // letters that were typed.
        const string marked = "<size=500%><color=#ff0000><b>Hello</b> {0}";
        var (bob, cleo) = (Friend("Bob"), Friend("Cleo"));
        // A toast left from before would spoil the check below that a message to the open thread
        // raises none.
        Visit.Until(() => Toast == null).Run(10).Click("Bar/Messages", $"Thread {bob.Id}");
        Write(bob, marked).Until(() => Lines.Count > 0).Run();
        Assert.Equal([marked], Lines);
        Assert.Equal((null, 0), (Toast, Badge));

        Write(cleo, "And me?").Until(() => Toast != null).Run();
        Assert.Equal(("You have a new message.", 1, "Unread"), (Toast, Badge, Shown($"Thread {cleo.Id}", "Unread")));
        Assert.Single(Lines);

        // The server's marks agree, and a thread that was left open behind another place counts as closed.
        Visit.Click("Bar/Learn", "Bar/Messages").Run(5);
        Assert.Equal((1, ""), (Badge, Shown($"Thread {bob.Id}", "Unread")));
        // Cleo's thread is left open but out of sight. Her next message must raise a toast all the
        // same, and clicking that toast leads back to her thread.
        Visit.Click($"Thread {cleo.Id}", "Bar/Learn");
        Write(cleo, "Still there?").Until(() => Toast != null).Run().Click("Toasts/Toast").Run();
        Assert.Equal(["And me?", "Still there?"], Lines);
        Assert.Equal(0, Badge);

        // The number is raised here without any unread message behind it. Opening Messages again
        // corrects it to the server's count, which is zero.
        ChatThreadsManager.Instance.SetNewChatMessageIndicator();
        Visit.Run();
        Assert.Equal(1, Badge);
        Visit.Click("Bar/Learn", "Bar/Messages");
        Assert.Equal(0, Badge);
    }

    [Fact]
    public void ManyLinesOfAFriendAreOneToastWhichGoesWhenTheyAreRead()
    {
        var (bob, cleo) = (Friend("Bob"), Friend("Cleo"));
        Visit.Until(() => Toast == null).Run(10);
        Write(cleo, "Hello").Until(() => Toast != null);
        // Bob's eight lines fall between Cleo's two. Her toast still counts to 2, so lines are
        // gathered by sender and not by neighbourhood.
        for (var i = 0; i < 8; i++)
            Write(bob, $"Line {i}");
        Write(cleo, "Are you there?").Until(() => Toast == "2 new messages from Cleo");
        // Reading Bob's thread must also drop his waiting toast. Without that it would follow when
        // Cleo's has run out, and the Run after the wait gives it time to do so.
        Visit.Click("Bar/Messages", $"Thread {bob.Id}");
        Visit.Until(() => Toast == null).Run(10);
        Assert.Null(Toast);
    }

    [Fact]
    public void OnlyReturnAndTheButtonSendAndAMessageThatFailsIsNotLost()
    {
        var (bob, cleo) = (Friend("Bob"), Friend("Cleo"));
        // Return on an empty field must send nothing, which the empty list of calls below
        // confirms. "Half a" is then kept as the draft of Bob's thread alone.
        Visit.Run(10).Click("Bar/Messages", $"Thread {bob.Id}", Field).Host.Type(Key.Return).Type("Half a");
        Visit.Click($"Thread {cleo.Id}");
        Assert.Equal("", Draft);
        Visit.Click($"Thread {bob.Id}");
        Assert.Equal("Half a", Draft);
        Assert.Empty(Visit.Calls("ChatToUser"));

        // The button sends the draft and leaves the field ready for typing, so "word" goes out
        // with Return and "more" remains unsent.
        Visit.Click("Answer/Send").Host.Type("word").Type(Key.Return).Type("more");
        Visit.Run();
        Refuse("ChatToUser");
        Visit.Host.Type(Key.Return);
        Visit.Run();
        Assert.Equal(["Half a", "word"], Lines);
        // With the field still empty at the time of the failure, the refused text is put back into
        // it and a toast gives the reason.
        Assert.Equal(("more", "Your message was not sent. Not today."), (Draft, Toast));

        // The field has been written in again by the time of the failure.
        var gate = Hold("ChatToUser");
        Visit.Host.Type(Key.Return).Type("next");
        gate.SetException(new Microsoft.AspNetCore.SignalR.HubException("Not today."));
        Visit.Run().Click($"Thread {cleo.Id}", $"Thread {bob.Id}");
        Assert.Equal(("more", "Not sent", "next"), (Lines[^1], Texts("Thread/Lines", "Time")[^1], Draft));

        // Bob's copy from the server proves that neither failed attempt at "more" got through.
        var his = Visit.Await(() => bob.Call<ChatThreadSignal>("RequestChatThreadForUser", new GuidSignal(Visit.Me.Id))).ChatThread!;
        Assert.Equal(["Half a", "word"], his.ChatMessages.Select(message => message.Message));
        Assert.Equal((72, bob.Id), (his.ChatThreadId!.Length, ChatThreadsManager.Instance.Find(his.ChatThreadId)!.ID));
    }

    [Fact]
    public void ALongThreadShowsItsEndAndWhatFailsCanBeTriedAgain()
    {
        Visit.Click("Bar/Messages");
        Assert.StartsWith("No messages yet.", Visit.Read("Messages/Notice/Sentence"), StringComparison.Ordinal);
        var bob = Friend("Bob");
        for (var i = 0; i < 20; i++)
            Write(bob, i == 18 ? new('W', Conversation.LongestMessage) : $"Line\n{i}");

        Refuse("MyChatThreadInfosWithFriends");
        Visit.Click("Bar/Learn", "Bar/Messages");
        Assert.Equal("Not today.", Visit.Read("Messages/Notice/Sentence"));
        // This refusal takes the place of the one before, so trying again brings the list while
        // the thread itself now fails.
        Refuse("RequestChatThreadForUser");
        Visit.Click("Notice/Again", $"Thread {bob.Id}");
        // A thread that could not be loaded has not been read, so the number stays at 1.
        Assert.Equal(("Not today.", 1), (Visit.Read("Thread/Notice/Sentence"), Badge));
        Visit.Server.Before = null;
        Visit.Click("Thread/Notice/Again");
        Look("long-thread");

        var (window, bodies) = (Visit.Host.Find("Thread/Lines"), Visit.Host.FindAll("Lines/Body").ConvertAll(body => body.Get<Text>()!));
        // The last line lies inside the window and the first outside it, so the thread has opened
        // scrolled to its end.
        Assert.Equal(("Line 19", true, false), (bodies[^1].Content, window.Contains(bodies[^1].Object.Centre), window.Contains(bodies[0].Object.Centre)));
        Assert.DoesNotContain(bodies, body => body.IsCut);
    }

    [Fact]
    public void NewsOfFriendsComeOneAfterAnotherAndStayTheirTime()
    {
        var (bob, cleo, stranger) = (Friend("Bob").Id, Friend("Cleo").Id, Guid.NewGuid());
        // Six pieces of news make four toasts. The two about the stranger alone are dropped, and
        // in the mixed ones only friends are named: the game the stranger won mentions Bob but no
        // winner.
        Visit.Run(10).Server.Push(Visit.Me.Id,
            new NotifyGameWithFriendsStarted { PlayerIds = [stranger], GameType = "Casual" },
            new NotifyFriendEloRankChanged { MatchResult = new() { AccountId = stranger, RankName = "Rank02" } },
            new NotifyGameWithFriendsStarted { PlayerIds = [cleo, stranger, bob], GameType = "Casual" },
            new NotifyGameWithFriendsEnded { PlayerIds = [bob, stranger], WinnerId = stranger, GameType = "Ranked" },
            new NotifyGameWithFriendsEnded { PlayerIds = [bob, stranger], WinnerId = bob, GameType = "Ranked" },
            new NotifyFriendEloRankChanged { MatchResult = new() { AccountId = cleo, RankName = "Rank02" } });
        Visit.Until(() => Toast != null);

        foreach (var news in new[]
        {
            "A friends' game has started: Bob and Cleo (Casual).", "A friends' game has ended: Bob (Ranked). ", "A friends' game has ended: Bob (Ranked). Bob won.",
            $"Cleo has a new rank: {Words.Term("Rank02")}",
        })
        {
            var since = Visit.Host.Stage.Clock.Time;
            Assert.Equal(news, Toast);
            Visit.Until(() => Toast != news);
            // Each toast must last its full time although others are waiting, and give way within
            // one more unit of the clock.
            Assert.InRange(Visit.Host.Stage.Clock.Time - since, NotificationsManager.StayTime, NotificationsManager.StayTime + 1);
        }
        Assert.Null(Toast);
    }

    [Fact]
    public void ABadgeCountsTo99AndGoesAtNone()
    {
        foreach (var (count, shown) in new[] { (99, "99"), (100, "99+"), (0, null) })
        {
            MenuManager.Instance.SetOpenOnlineGames(count);
            Assert.Equal(shown, Texts("Bar/Running", "Number").SingleOrDefault());
        }
        // With ShowAlways set and ShowCounter off, the badge must stay visible at zero, where it
        // would otherwise go, and show no number.
        var badge = Visit.Host.Find("Bar/Running").AllBelow<Notification>(includeInactive: true).Single();
        (badge.ShowAlways, badge.ShowCounter) = (true, false);
        badge.Counter = 0;
        Assert.Equal((true, 0), (badge.Live, Texts("Bar/Running", "Number").Count));
    }

    /// <summary>
    /// Waits for the server's reply, so messages written one after another keep their order.
    /// </summary>
    Visit Write(Caller friend, string text)
    {
        Visit.Await(() => friend.Call<StringSignal>("ChatToUser", new ChatToUserSignal(Visit.Me.Id, new ChatThreadMessage { Message = text })));
        return Visit;
    }
}
