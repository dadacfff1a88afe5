/*
 * Checks the places where a player's profile meets a running game: the profile cards, the sign for
 * new messages, achievements and replays. Online tests use the visit and the helpers of
 * ProfileVisit, let other callers act on the server, and read the cards by the names of the
 * buttons shown. Achievements are followed through ListenToToasts, which has to run before the
 * toasts it should catch. The last class opens a card at a local table and makes sure that no
 * server is called.
 */
using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging.Signals;
using korvo.Logic.Base.korvoMessaging;
using Vineyard.Client.Identity;
using Vineyard.Client.Look;
using Vineyard.Client.Menus;
using Vineyard.Client.Network;
using Vineyard.Client.Profile;
using Vineyard.Client.Session;
using Vineyard.Client.Table;
using Vineyard.Client.Tests.Online;
using Vineyard.Client.Tests.Session;

namespace Vineyard.Client.Tests.Profile;

/// <summary>Cards, achievements and replays: where the profile meets a game.</summary>
public sealed class AtTheTableTests : ProfileVisit
{
    const string News = "New achievement: ";

    /// <summary>
    /// Filled by ListenToToasts alone. Without that call the list stays empty, and a test that
    /// expects no toast would prove nothing.
    /// </summary>
    readonly List<string> toasts = [];

    /// <summary>
    /// The buttons visible on a card, in the order given here and not in that of the screen.
    /// </summary>
    string Card(string name) => Shown(name, "Results", "Rank", "Add", "Remove", "Accept", "Reject");

    [Fact]
    public void TheCardInTheMenuHasTheButtonsThatFit()
    {
        // One person for each relation. What the card offers follows from it: a friend can be
        // removed, a stranger added, a request accepted or rejected, while a computer player has
        // no buttons.
        var (friend, asking, stranger) = (Friend("Bob").Id, Asking("Eve").Id, Visit.Join("Ilse").Id);
        (Guid, string)[] cards =
            [(Visit.Me.Id, "Results"), (GuidHelper.AIGuids[0], ""), (friend, "Results Remove"), (stranger, "Results Add"), (asking, "Results Accept Reject")];
        foreach (var (id, parts) in cards)
        {
            MiniProfileManager.Show(id, "Somebody", "qln_2");
            Visit.Run();
            Assert.Equal((parts, null), (Card("MiniProfile"), Message));
        }
        Look("mini");
        Visit.Click("MiniProfile/Reject");
        // Rejecting closes the card and leaves the asker a stranger, so he could ask again.
        Assert.Equal(("", Relation.Stranger), (Card("MiniProfile"), Repo.RelationTo(asking)));
    }

    /// <summary>
    /// The request comes in while the messages are open, and the player then looks at his profile
    /// before going to the table. The sign there must not count it as unread.
    /// </summary>
    [Fact]
    public void TheSignForNewMessagesGoesOutWhereARequestIsAnswered()
    {
        var game = GameWith(Visit.Join("Bob"));
        Visit.Click("Bar/Messages");
        Asking("Eve");
        Visit.Click("Bar/Profile").Open(game);
        Assert.False(Visit.Host.Stage.Root.AllBelow<Lights>(includeInactive: true).Single().Mail);
    }

    [Fact]
    public void AnAcceptedInvitationIsNoNewMessageAtTheTableButALetterIs()
    {
        var bob = Friend("Bob");
        Visit.OpenRunning(GamesFilter.Casual);
        var game = Visit.InvitedBy(bob);
        Visit.Until(() => Visit.Listed.Any()).Run().Click($"RunningGame {game}/Accept", $"RunningGame {game}/Open").AwaitTable(game);
        // Found with inactive objects included, because the lamp may be hidden at the moment it is
        // looked for.
        var lights = Visit.Host.Stage.Root.AllBelow<Lights>(includeInactive: true).Single();
        Assert.False(lights.Mail);

        // The counterpart to the check above: a letter does light the sign, so it was dark for the
        // invitation and not broken.
        Visit.Await(() => bob.Call<StringSignal>("ChatToUser", new ChatToUserSignal(Visit.Me.Id, new ChatThreadMessage { Message = "Good luck!" })));
        Visit.Until(() => lights.Mail);
    }

    [Fact]
    public void AnOnlineGameShowsItsPlayersKeepsItsAchievementForTheWayOutAndBecomesAReplay()
    {
        ListenToToasts();
        var bob = Visit.Join("Bob");
        var game = GameWith(bob);
        Visit.Open(game);
        // The card is opened by seat and not by id, so Bob's place in the sorted list of players
        // is looked up first.
        MainGameScreenManager.Instance.ShowSmallProfile(GameHolder.Game.PlayerGuidsSorted.IndexOf(bob.Id));
        Visit.Run();
        Look("small");
        Assert.Equal(bob.Id, SmallProfileManager.Instance.GetID());
        Assert.Equal(("Results Rank Add", "0"), (Card("SmallProfile"), Visit.Read("SmallProfile/Played/Count")));
        Visit.Click("SmallProfile/Add");
        Assert.Equal(("Marta", "Results Rank", true), (Visit.Read("SmallProfile/Name"), Card("SmallProfile"), Repo.SentFriendRequestTo(bob.Id)));
        Visit.Click("SmallProfile/Close");

        var announced = false;
        // The listener is set before Bob gives up, since the message could otherwise pass before
        // anybody listens.
        LPManager.Instance.AddListener<NotifyAchievementUnlocked>(_ => announced = true);
        Visit.Await(() => bob.Call("SurrenderGame", new GuidSignal(game)));
        Visit.Until(() => announced).Run(6);
        Announce("Noob", Visit.Me.Id);
        Announce("Champion", bob.Id);
        // Still at the table of the game that brought the achievement, the player hears nothing.
        // The six seconds above give a toast time to show if one were coming.
        Assert.Empty(toasts);
        MainGameScreenManager.Instance.ToMainMenuClicked();
        Visit.Until(() => toasts.Count > 0).Run(12);
        // Of the three announced, one is told on the way out. Champion belongs to Bob, and Noob
        // brings no toast although it names this player.
        Assert.Equal([News + "First glass"], toasts);

        Visit.Click("Bar/Profile", "ReplaysTab", $"Replay {game}/Watch");
        AtTheTable();
        // The replay keeps the id of the game it came from, so the type is what tells the two
        // apart.
        Assert.Equal((game, GameType.Replay), (GameHolder.Game.Id, GameHolder.Game.MetaGameInfos.GameType));
        MainGameScreenManager.Instance.ToMainMenuClicked();
        Visit.Click("Bar/Profile");
        ProfileManagerBase.Instance.Open(bob.Id);
        Visit.Run().Click("ReplaysTab");
        // In somebody else's profile the same replay can be watched but not deleted.
        Assert.Equal("Watch", Shown($"Replay {game}", "Watch", "Delete"));
        Visit.Click("BackToOwn", $"Replay {game}/Delete", "YesNoPanel/Yes");
        // With its last replay gone the page shows a notice instead of an empty list.
        Assert.Equal("Notice", Shown("ReplaysPage", $"Replay {game}", "Notice"));
    }

    /// <summary>
    /// Bob gives up in a game that isn't on the table, so there is no way out to wait for and the
    /// toast comes during play. The same holds in the menu, where no game is open.
    /// </summary>
    [Fact]
    public void AnAchievementThatIsEarnedElsewhereIsToldWhenItComes()
    {
        ListenToToasts();
        var (bob, cleo) = (Visit.Join("Bob"), Visit.Join("Cleo"));
        var (left, played) = (GameWith(bob), GameWith(cleo));
        Visit.Open(played);
        Visit.Await(() => bob.Call("SurrenderGame", new GuidSignal(left)));
        Visit.Until(() => toasts.Count > 0);
        Assert.Equal((News + "First glass", played), (toasts.Single(), GameHolder.Instance.CurrentGameGuid));

        MainGameScreenManager.Instance.ToMainMenuClicked();
        Visit.Until(() => GameHolder.Instance.CurrentGameGuid == Guid.Empty);
        Announce("Tourist", Visit.Me.Id);
        Visit.Until(() => toasts.Count > 1);
    }

    [Fact]
    public void ALogoutForgetsTheAchievementsThatWait()
    {
        ListenToToasts();
        Announce("Tourist", Visit.Me.Id);
        korvoIdentityManager.Instance.Logout();
        // Asks for whatever still waits to be shown. After the logout that must be nothing, or the
        // next user would be told of this one's achievement.
        AchievementsManager.Instance.UnlockQueuedAchievements(true, true);
        Visit.Host.Run(12);
        Assert.Empty(toasts);
    }

    /// <summary>
    /// Hands the message straight to the client's bus, so a test can announce any achievement for
    /// any user without earning it on the server.
    /// </summary>
    static void Announce(string name, Guid user) =>
        LPManager.Instance.HandleMessage(new NotifyAchievementUnlocked { GameUniqueIdentifier = "qln", AchievementType = name, UserId = user });

    /// <summary>
    /// Waits for both the game data and a live table screen, as either may be there before the
    /// other, and then lets the table settle for three seconds.
    /// </summary>
    void AtTheTable() => Visit.Until(() => GameHolder.Instance.GetCurrentGameData() != null && MainGameScreenManager.InstanceOrNull is { Live: true }).Run(3);

    void ListenToToasts() => NotificationsManager.Instance.NotificationText.Object.GetAbove<qvPanelTweener>()!.EventsCalledOnTween += state =>
    {
        // Counts a toast when its panel starts to come in. The prefix keeps other notices out of
        // the list.
        if (state == "Enter" && NotificationsManager.Instance.NotificationText.Content is var text && text.StartsWith(News, StringComparison.Ordinal))
            toasts.Add(text);
    };
}

/// <summary>
/// Shows that a computer player's card at a local table has a name but none of the buttons that
/// need an account, that opening it makes no call to the hub, and that Escape closes it.
/// </summary>
public sealed class LocalSeatTests
{
    [Fact]
    public void AFaceAtALocalTableOpensNameAndPictureAndAsksNoServer()
    {
        using var sitting = new Sitting().Start("pc").PlayUntilAsked<InteractionPlaceWorkerCommand>();
        var host = sitting.Host.Run(1).Click("Rivals/Card/Face").Run(0.5);
        Assert.Equal(GameHolder.Game.Players[GameHolder.Current.AiPlayers[0]].Name, host.Find("SmallProfile/Name").Get<Text>()!.Content);
        Assert.DoesNotContain((string[])["Results", "Rank", "Add", "Remove"], part => host.FindAll("SmallProfile/" + part).Count > 0);
        Assert.Equal(0, Net.CoreHub.OpenCalls);
        host.Type(Key.Escape);
        Assert.False(SmallProfileManager.Instance.Shown);
    }
}
