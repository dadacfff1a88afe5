using BelmoraDigital.CrossPromo.Plugin.View;
using BelmoraNet;
using BelmoraNet.Samples;
using BelmoraNet.Utils;
using SkiaSharp;
using Vineyard.Client;
using Vineyard.Client.Frontend;
using Vineyard.Client.Look;
using Vineyard.Client.Toolkit;
using Vineyard.Scene;

using Game = Vineyard.Dev.StandIn.Game;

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
        // The pass phrase is derived from the product name and the id, so the id must be read
        // first. The prompt goes to the error stream, which leaves only the enciphered line on
        // standard output.
        if (args.Contains("--encipher"))
        {
            Console.Error.WriteLine("The client's id, then its secret, a line each:");
            var passPhrase = CoreApplication.PassPhraseOf(PublisherServices.ProductName, Console.ReadLine() ?? "");
            Console.WriteLine(StringCipher.Encrypt(Console.ReadLine() ?? "", passPhrase));
            return 0;
        }
        // The options are written before any screen is built. Disposal runs in reverse, so the
        // server stops before the folder goes.
        using var data = new PlayersFolder();
        using var server = new StandIn();
        server.WriteOptions(data.Path);
        // Zero, a negative number or no number falls through to the other ways. A positive one
        // wins over "--png".
        if (args.Number("--pictures", 0) is > 0 and var count)
            return Weigh(count, server);
        if (args.Text("--png") is not { } folder)
            return Window.Run(new("Showcase") { Icon = "app" }, window => Build(window.Stage, server));
        Draw(folder, args.Size(), server);
        return 0;
    }

    static void Build(Stage stage, StandIn server)
    {
        Screens.Build(stage);
        var view = PublisherServices.Showcase();
        view.Object.Add(new SampleCrossPromoView { CrossPromoView = view });
        var account = Layers.Of(Layer.GameMenu).AddPublisherAccount();
        var row = Layers.Of(Layer.Chat).AddRow("Try", Space.M).At(0, -Sizes.MenuBar - 42, Sizes.Canvas.X, Sizes.Button, fromDown: 1);
        row.Align = Align.Middle;
        (string Name, Action Do)[] offers =
        [
            ("More games", view.ShowMoreGamesPopup), ("Interstitial", view.ShowInterstitialPopup), ("Banner", view.ToggleHorizontalBanner),
            ("Account", () => SignIn(account)), ("Log out", AccountManagementView.Logout), ("Stop the server", server.Dispose),
        ];
        // The name is also the last part of the path that Walk clicks, as in "Try/Banner".
        // Renaming an offer here means changing Walk too.
        foreach (var (name, action) in offers)
            row.AddPill(name, Literal(name)).OnClick(action);
        Console.WriteLine($"The stand-in knows {StandIn.Login} ({StandIn.Email}) with the password {StandIn.Password}");
    }

    /// <summary>
    /// As a click handler it returns nothing to wait for, so a refused sign-in has to be caught
    /// here; no caller could catch it.
    /// </summary>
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
                // Typing goes to whatever has the focus, so the step before must have led there. A
                // click waits until the element exists and isn't disabled; one without a
                // Selectable counts as ready, because null differs from false.
                if (step.StartsWith('='))
                    host.Type(step[1..]);
                else
                    host.Until(() => host.FindAll(step) is [var element, ..] && element.Get<Selectable>()?.IsInteractable != false).Click(step);
                Settle(host);
            }
            host.SavePng(Path.Combine(folder, picture + ".png"));
            Console.WriteLine(Path.Combine(folder, picture + ".png"));
        }
        // The pictures are written by now. This check makes the run fail if the clicks went
        // through but led somewhere else.
        if (CoreApplication.Instance!.OAuthGate!.UserDetails?.LoginName != StandIn.Login || !CrossPromoView.Instance!.MessagePopup.Live)
            throw new InvalidOperationException("The walk hasn't ended signed in and at the message");
    }

    /// <summary>Scrolls through a stall whose pictures are small files that unfold to 64 MB each, and tells how much more memory that takes than the usual one.</summary>
    static int Weigh(int count, StandIn server)
    {
        const long most = 150;
        // 4096 × 4096 pixels of 4 bytes are 64 MB, while a single colour packs into a small PNG.
        using var large = new SKBitmap(4096, 4096);
        large.Erase(SKColors.OliveDrab);
        var file = large.Encode(SKEncodedImageFormat.Png, 100).ToArray();
        // Frees the pixels now, so that this bitmap doesn't count in the memory measured below.
        large.Reset();
        // Each game gets an address of its own, so no picture can stand in for another.
        Game[] many = [.. Enumerable.Range(100, count).Select(i => new Game(i, $"Game {i}", 1, 1, "featured", $"{server.Address}/large/{i}.png", null))];
        server.Script = request => request.Url.StartsWith("/large/", StringComparison.Ordinal) ? new(200, file) : null;

        using var host = new Headless(1920, 1080);
        Build(host.Stage, server);
        host.Run(1).Click("Bar/More games");
        Settle(host);
        // Taken with the usual stall open and settled, so the difference is what the large
        // pictures add. The games are swapped only afterwards, and closing and reopening the list
        // brings them in.
        var (before, peak) = (Environment.WorkingSet, 0L);
        server.Games.Clear();
        server.Games.AddRange(many);
        foreach (var step in (string[])["List/Close", "More games/Showcase"])
        {
            host.Click(step);
            Settle(host);
        }
        // Four games are reckoned to a round: a count of 10 gives three rounds, at 0, 4 and 8. The
        // pointer is put over the list each time so that the wheel turns there.
        for (var seen = 0; seen < count; seen += 4)
        {
            host.Stage.Input.MovePointer(host.Place("List/Sheet"));
            host.Wheel(6);
            Settle(host);
            peak = Math.Max(peak, Environment.WorkingSet);
        }
        var loaded = server.Heard.Count(request => request.Url.StartsWith("/large/", StringComparison.Ordinal));
        Console.WriteLine($"{loaded} of {count} pictures were seen; {before >> 20} MB before, {peak >> 20} MB at most (goal: {most} more)");
        // Success, exit code 0, needs exactly as many requests as pictures, so one that is loaded
        // twice spoils the result as a missing one does. The shift turns 150 MB into 157,286,400
        // bytes.
        return loaded == count && peak - before < most << 20 ? 0 : 1;
    }

    // One reply may start the next request a few frames later.
    static void Settle(Headless host)
    {
        // A single busy check sets the count back to 0, so 41 quiet ones in a row are needed.
        var quiet = 0;
        host.Until(() => (quiet = CoreApplication.IsBusy ? 0 : quiet + 1) > 40);
    }
}
