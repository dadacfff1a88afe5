using BelmoraDigital.CrossPromo.Plugin.View;
using BelmoraNet;
using BelmoraNet.Samples;
using BelmoraNet.Utils;
using Vineyard.Client;
using Vineyard.Client.Frontend;
using Vineyard.Client.Look;
using Vineyard.Client.Toolkit;
using Vineyard.Scene;

namespace Vineyard.Dev;

/// <summary>The publisher's screens over the game's menu, against the stand-in: in a window, or clicked through and drawn to PNG files.</summary>
static class ShowcaseCommand
{
    // The name of a picture, and what leads to it from the one before: an element to click, or "=" and something to type.
    static readonly (string Picture, string[] Steps)[] Walk =
    [
        ("tiles",           ["Bar/More games"]),
        ("details",         ["Tile 1/Picture"]),
        ("zoomed",          ["Shot 1"]),
        ("filtered",        ["Shot 1", "Details/Back", "Filters/Family"]),
        ("interstitial",    ["List/Close", "Try/Interstitial"]),
        ("banner",          ["Interstitial/Skip", "Try/Banner"]),
        ("account",         ["Try/Banner", "Try/Account"]),
        ("account-welcome", ["Ask/Back", "=nobody", "Welcome/Forward"]),
        ("account-new",     ["=new@vineyard.test", "Welcome/Forward", "=" + StandIn.Login]),
        ("account-wrong",   ["ChooseLogin/Back", "Welcome/Back", "Ask/Forward", "=" + StandIn.Login, "Login/Forward", "=sour", "Password/Forward"]),
        ("account-reset",   ["Password/Forgot"]),
        ("account-done",    ["Reset/Ok", "=" + StandIn.Password, "Password/Forward"]),
        ("message",         ["LoggedIn/Ok", "Try/Stop the server", "More games/Showcase"]),
    ];

    public static int Run(string[] args)
    {
        if (args.Contains("--encipher"))
        {
            Console.Error.WriteLine("The client's secret, then the pass phrase, a line each:");
            Console.WriteLine(StringCipher.Encrypt(Console.ReadLine() ?? "", Console.ReadLine() ?? ""));
            return 0;
        }
        using var data = new PlayersFolder();
        using var server = new StandIn();
        server.WriteOptions(data.Path);
        if (args.Text("--png") is not { } folder)
            return Window.Run(new("Showcase") { Icon = "app" }, window => Build(window.Stage, server));
        Draw(folder, args.Size(), server);
        return 0;
    }

    static void Build(Stage stage, StandIn server)
    {
        Screens.Build(stage);
        var view = PublisherServices.Showcase();
        view.Object.Add(new SampleCrossPromoView { CrossPromoView = view, AnalyticsKey = PublisherServices.Options.AnalyticsKey });
        var account = Layers.Of(Layer.GameMenu).AddPublisherAccount();
        var row = Layers.Of(Layer.Chat).AddRow("Try", Space.M).At(0, -Sizes.MenuBar - 42, Sizes.Canvas.X, Sizes.Button, fromDown: 1);
        row.Align = Align.Middle;
        (string Name, Action Do)[] offers =
        [
            ("More games", view.ShowMoreGamesPopup), ("Interstitial", view.ShowInterstitialPopup), ("Banner", view.ToggleHorizontalBanner),
            ("Account", () => SignIn(account)), ("Log out", AccountManagementView.Logout), ("Stop the server", server.Dispose),
        ];
        foreach (var (name, action) in offers)
            row.AddPill(name, Literal(name)).OnClick(action);
        Console.WriteLine($"The stand-in knows {StandIn.Login} ({StandIn.Email}) with the password {StandIn.Password}");
    }

    static async void SignIn(AccountManagementView account)
    {
        try
        {
            await account.Login();
            account.ShowSignIn(null);
        }
        catch (LoginException why)
        {
            Console.WriteLine("Not signed in: " + why.Message);
        }
    }

    static void Draw(string folder, (int Width, int Height) size, StandIn server)
    {
        using var host = new Headless(size.Width, size.Height);
        Build(host.Stage, server);
        host.Expect("No response").Run(1);
        foreach (var (picture, steps) in Walk)
        {
            foreach (var step in steps)
            {
                if (step.StartsWith('='))
                    host.Type(step[1..]);
                else
                    host.Until(() => host.FindAll(step) is [var element, ..] && element.Get<Selectable>()?.IsInteractable != false).Click(step);
                Settle(host);
            }
            host.SavePng(Path.Combine(folder, picture + ".png"));
            Console.WriteLine(Path.Combine(folder, picture + ".png"));
        }
        if (CoreApplication.Instance!.OAuthGate!.UserDetails?.LoginName != StandIn.Login || !CrossPromoView.Instance!.MessagePopup.Live)
            throw new InvalidOperationException("The walk hasn't ended signed in and at the message");
    }

    // One reply may start the next request a few frames later.
    static void Settle(Headless host)
    {
        var quiet = 0;
        host.Until(() => (quiet = CoreApplication.IsBusy ? 0 : quiet + 1) > 40);
    }
}
