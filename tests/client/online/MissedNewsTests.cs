/*
 * Checks that the client catches up with the server after a break in the connection. Breaks are
 * made in two ways. LoseTheReplyOf cuts the line right after a call was obeyed, so the client
 * can't know its outcome. The other tests set Intercept to a task, the door, cut the line, change
 * something at the server while the client is kept out, and then open the door. After the return a
 * test waits for the screen or the client's state to agree with the server.
 */
using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging.Signals;
using Vineyard.Client.Frontend;
using Vineyard.Client.Look;
using Vineyard.Client.Menus;
using Vineyard.Client.Network;
using Vineyard.Client.Online;
using Vineyard.Client.Profile;
using static Vineyard.Client.Tests.Online.OnlineSteps;

namespace Vineyard.Client.Tests.Online;

/// <summary>The server obeys, and the connection breaks before its reply has gone.</summary>
public sealed class MissedNewsTests : IDisposable
{
    readonly Visit visit = Visit.Online();

    public void Dispose() => visit.Dispose();

    [Fact]
    public void AfterALostReplyTheQueueIsShownAsTheServerHasIt()
    {
        // Has to be set before the click that makes the call. The server has then queued the
        // player, though no reply says so.
        LoseTheReplyOf("JoinQueue");
        visit.Click("Bar/New game", "Ways/Ranked", "Games/Plus", "RankedQueue/Search");
        visit.Until(() => NewGameManager.InRankedQueue && Toast?.StartsWith("We are looking for players", StringComparison.Ordinal) == true);
    }

    [Fact]
    public void APlaceInTheFastQueueOutlastsABreak()
    {
        // Await needs a task with a result, so ContinueWith adds one. It goes on after a failure
        // too, which leaves it to the later checks to show that the place was taken.
        visit.Await(MatchmakingManager.Instance.SetFastQueue(true).ContinueWith(_ => true));
        // Forgets the first FastQueue call, so that the one found at the end was made after the
        // break.
        visit.Server.Calls.Clear();
        visit.Server.Cut(visit.Me.Id);
        visit.Until(() => Toast == "We are looking for a rival. Please stay here.");
        Assert.True(MatchmakingManager.Instance.Waits && visit.Calls("FastQueue").Any());
    }

    [Fact]
    public void WhoseGameIsFoundWaitsForNoOtherAfterABreak()
    {
        var bob = visit.Join("Bob");
        visit.Await(MatchmakingManager.Instance.SetFastQueue(true).ContinueWith(_ => true));
        // Bob's joining finds the game, and the client's next MatchMakingRequestInfo is obeyed but
        // goes unanswered.
        LoseTheReplyOf("MatchMakingRequestInfo");
        var isBack = false;
        Net.CoreHub.Returned += () =>
        {
            // Clears at the moment of the return. The FastQueue call from the start of the test
            // would otherwise spoil the last check.
            visit.Server.Calls.Clear();
            isBack = true;
        };
        visit.Await(() => bob.Call("FastQueue", new BoolSignal(true)));
        // Once the client has asked how things stand, two more seconds give a mistaken FastQueue
        // call the time to show itself.
        visit.Until(() => isBack && visit.Calls("MatchMakingRequestInfo").Any()).Run(2);
        Assert.Empty(visit.Calls("FastQueue"));
    }

    [Fact]
    public void ASlowGameFromTheOtherQueueEndsNoWaitForAFastOne()
    {
        var bob = visit.Join("Bob");
        visit.Await(MatchmakingManager.Instance.SetFastQueue(true).ContinueWith(_ => true));
        // Now the player waits in both queues, and Bob will answer the slow one.
        visit.Await(Net.MatchMaking.JoinQueue(new() { GameRequestCount = 1 }));
        visit.Run(1);
        var door = new TaskCompletionSource<bool>();
        // The door must be in place before the cut, or the client could be back before Bob has
        // called.
        visit.Server.Intercept = _ => door.Task;
        visit.Server.Cut(visit.Me.Id);
        visit.Until(() => !Net.CoreHub.IsConnected);
        visit.Await(() => bob.Call("JoinQueue", new JoinQueueSignal { GameRequestCount = 1 }));
        // Comes after Bob's call and before the door opens, so a FastQueue call seen later can be
        // nothing but the renewed wait.
        visit.Server.Calls.Clear();
        // Later attempts meet no hook; the one being held has its task already and goes on when
        // the door opens.
        visit.Server.Intercept = null;
        door.SetResult(false);
        visit.Until(() => visit.Calls("FastQueue").Any()).Run(2);
        Assert.True(MenuManager.Instance.IsFullyLoaded && MatchmakingManager.Instance.Waits);
    }

    [Fact]
    public void TheRankedCardLooksForNobodyWhileTheConnectionIsLost()
    {
        visit.Click("Bar/New game").Await(MatchmakingManager.Instance.SetFastQueue(true).ContinueWith(_ => true));
        var door = new TaskCompletionSource<bool>();
        visit.Server.Intercept = _ => door.Task;
        visit.Server.Cut(visit.Me.Id);
        // The card has to change while the door is still shut, so this wait stands before the
        // release.
        visit.Until(() => visit.Read("Ranked/Description") == "The connection is lost. We go on trying.");
        visit.Server.Intercept = null;
        door.SetResult(false);
        visit.Until(() => visit.Read("Ranked/Description").StartsWith("We are looking for players", StringComparison.Ordinal));
    }

    [Fact]
    public void GamesAndInvitationsOfTheMeantimeAreTold()
    {
        var bob = visit.Join("Bob");
        visit.Run(1);
        var door = new TaskCompletionSource<bool>();
        visit.Server.Intercept = _ => door.Task;
        visit.Server.Cut(visit.Me.Id);
        visit.Until(() => !Net.CoreHub.IsConnected);
        // The client is cut off at this moment and no push can reach it. The toast must come from
        // what it learns on its return.
        visit.Await(() => bob.Invite([new() { korvoAccountID = visit.Me.Id }, new() { korvoAccountID = bob.Id }]));
        visit.Server.Intercept = null;
        door.SetResult(false);
        visit.Until(() => Toast == "Bob invites you to a game.");
    }

    [Fact]
    public void WhoHasAcceptedDuringTheBreakIsAFriendAfterIt()
    {
        var bob = visit.Join("Bob");
        // Has the friends fetched while Bob isn't one yet, so the last check needs news from after
        // the break.
        visit.Await(ProfileRepo.Instance.MyFriends);
        visit.Await(Net.Social.PublishFriendRequest(new(new FriendInfo { korvoAccountID = bob.Id })));
        var door = new TaskCompletionSource<bool>();
        visit.Server.Intercept = _ => door.Task;
        visit.Server.Cut(visit.Me.Id);
        visit.Until(() => !Net.CoreHub.IsConnected);
        // Bob's request meets the one already sent to him, and the two together make the
        // friendship.
        visit.Await(() => bob.Call("PublishFriendRequest", new FriendInfoSignal(new FriendInfo { korvoAccountID = visit.Me.Id })));
        visit.Server.Intercept = null;
        door.SetResult(false);
        visit.Until(() => ProfileRepo.Instance.IsFriend(bob.Id));
    }

    [Fact]
    public void AnAnswerThatWasObeyedTakesItsStripAwayAfterTheReturn()
    {
        var bob = visit.Join("Bob");
        visit.InvitedBy(bob);
        visit.OpenRunning().Until(() => Visit.Listed.Any());
        // Set after the invitation is listed, so the break hits the rejection alone.
        LoseTheReplyOf("CustomGameReply");
        visit.Click("Strip/Reject");
        visit.Until(() => !Visit.Listed.Any());
    }

    [Fact]
    public void TwoAccountsThatAreOneAreNotCalledApart()
    {
        // The key is made by the other account and typed in by the player's, which takes that
        // account in.
        var key = visit.Await(() => visit.Join("Marta's other").Call<StringSignal>("MergeKey")).String!;
        LoseTheReplyOf("MergeAccountIntoThisAccount");
        AccountMerger.Show();
        visit.Run(1).Host.Find("Merge/Other").Get<InputField>()!.Content = key;
        visit.Click("Merge/Join", "YesNoPanel/Yes");
        // With the reply lost the client can't tell whether the merge was done, and says so. The
        // button then leads on to the true outcome.
        visit.Until(() => LoadingBlockerManager.Instance.Message.Words.TermName == "Account/MergeNotKnown").Run(1);
        LoadingBlockerManager.Instance.ButtonClicked();
        visit.Until(() => Visit.Message == "The accounts are now one.");
    }

    /// <summary>
    /// Cuts the player's connection once, after the server has carried out the named call and
    /// before its reply leaves. Calls of other players and of other methods pass untouched.
    /// </summary>
    void LoseTheReplyOf(string method) => visit.Server.After = call =>
    {
        if (call.Method == method && call.Account == visit.Me.Id)
        {
            // Taken away before the cut, so that the same call, made again after the return, gets
            // its reply.
            visit.Server.After = null;
            visit.Server.Cut(visit.Me.Id);
        }
        return Task.CompletedTask;
    };
}
