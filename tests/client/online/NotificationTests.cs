/*
 * Checks how a push notification leads the player to a game or to the list, and how toasts take
 * turns on the screen. Most tests drive a Visit: they press, let the host's clock run and then
 * read the screen. StandIn takes the place of the push service, so a test opens a notification by
 * raising its event, while the first test passes the id on the command line. Server hooks delay or
 * count the calls that such an opening causes.
 */
using Vineyard.Client.Look;
using Vineyard.Client.Menus;
using Vineyard.Client.Online;
using static Vineyard.Client.Tests.Online.OnlineSteps;

namespace Vineyard.Client.Tests.Online;

public sealed class NotificationTests
{
    [Fact]
    public void AnArgumentAtTheStartSkipsTheIntroAndOpensItsGame()
    {
        // Assigned inside the lambda, so Wait has to finish before the visit starts and the id is
        // put into the arguments.
        var game = Guid.Empty;
        using var server = new TestServer();
        var (me, bob) = (server.Join("Marta"), server.Join("Bob"));
        TestServer.Wait(async () => await bob.Answer(game = await me.Invite([new() { korvoAccountID = bob.Id }])));
        using var visit = Visit.Online(server, me,
            start: stage => Screens.Boot(stage, [Task.CompletedTask], new CommandLinePushService(["--notification", $"{game}"])));
        visit.AwaitTable(game);
        Assert.True(MenuManager.Instance.IsFullyLoaded);
    }

    [Fact]
    public void ANotificationLeadsFromGameToGameOrToTheListAndCanBeCancelled()
    {
        using var visit = Visit.Online();
        var (service, bob) = (new StandIn(), visit.Join("Bob"));
        var (first, second) = (visit.Begin(myTurn: true, 1440, bob), visit.Begin(myTurn: true, 1440, bob));
        visit.Host.Stage.Content.Add(new PushNotificationInit(service));
        visit.Run();
        // StandIn answers true by default, so false here shows that PushNotificationInit has put
        // its own rule in place.
        Assert.False(service.WillShow(new(new Dictionary<string, string>())));

        // The reply to CompactGame is held back while the message box is closed. When it comes at
        // last, it may open neither the game nor a message.
        var slow = new TaskCompletionSource();
        visit.Server.Before = call => call.Method == "CompactGame" ? slow.Task : Task.CompletedTask;
        service.Open($"{first}");
        visit.Host.Run(1).Click("MessageBox/Button");
        slow.SetResult();
        visit.Run(3);
        Assert.Equal((Guid.Empty, null), (OnScreen, Visit.Message));

        foreach (var game in new[] { first, first, second })
        {
            service.Open($"{game}");
            visit.AwaitTable(game);
        }
        // Three openings load only two games, because the second opening of the first game finds
        // it already on the table.
        Assert.Equal(2, visit.Calls("GameAsTurnSteps").Count(call => call.Envelope!.GamePrefix == "qln"));
        // Text that is no id leads to the list, whereas a well-formed id of an unknown game brings
        // a message.
        service.Open("no id");
        visit.Until(() => MenuManager.Instance.IsOpen(MenuTab.RunningGames));

        service.Open($"{Guid.NewGuid()}");
        visit.Run();
        Assert.Contains("game", Visit.Message);
    }

    [Fact]
    public void ToastsComeOneAfterAnother()
    {
        using var visit = new Visit();
        var (pressed, heard) = (0, new List<string>());
        SoundManager.Instance.EffectAsked += heard.Add;
        foreach (var text in "one two three".Split(' '))
            NotificationsManager.Instance.NewNotification(Words.Literal(text), () => pressed++);
        // The clock stands at 3.5 s for "one", 5 s for "two", 9 s for "three" and 14 s for none.
        visit.Host.Run(3.5);
        Assert.Equal("one", Toast);
        visit.Host.Type(Key.Tab);
        // Assert.False also fails on null, so something has to be selected, and it must lie
        // outside the toasts.
        Assert.False(visit.Host.Stage.Events.Selected?.IsSameOrBelow(visit.Host.Find("Toasts")));
        visit.Host.Run(1.5);
        Assert.Equal("two", Toast);
        visit.Click("Toasts/Toast");
        Assert.Equal((null, 1, "Click"), (Toast, pressed, heard[^1]));      // the next waits until this one's time is over
        visit.Host.Run(4);
        Assert.Equal("three", Toast);
        visit.Host.Run(5);
        Assert.Null(Toast);
    }

    [Fact]
    public void AToastThatComesUnderThePointerTakesNoClickThatWasMeantForAnother()
    {
        using var visit = new Visit();
        var pressed = 0;
        NotificationsManager.Instance.NewNotification(Words.Literal("Bob invites you"), () => pressed++);
        // The same point is clicked 0.2 s after the toast was asked for, which does nothing, and
        // again at 0.7 s, which counts.
        var place = visit.Host.Run(0.2).Place("Toasts/Toast");
        visit.Host.Click(place);
        Assert.Equal(0, pressed);
        visit.Host.Run(0.5).Click(place);
        Assert.Equal(1, pressed);
    }

    sealed class StandIn : IPushService
    {
        public event Action<PushNotification>? Opened;

        public Func<PushNotification, bool> WillShow { get; set; } = _ => true;
        public Func<string?>? UserId => null;

        public void Initialize() { }
        public Task<bool> AskForPermission() => Task.FromResult(true);
        public void Open(string id) => Opened?.Invoke(new(new Dictionary<string, string> { ["Id"] = id }));
    }
}
