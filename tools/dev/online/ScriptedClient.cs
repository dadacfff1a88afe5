using System.ComponentModel;
using System.Reflection;
using System.Text.Json;
using Vineyard.Client.Identity;
using Vineyard.Client.Network;
using Vineyard.Client.Online;
using Vineyard.Client.Toolkit;
using Vineyard.Scene;

namespace Vineyard.Dev;

/// <summary>
/// A whole client without a window that obeys orders. Each line names one of the public methods here, with its arguments, and is
/// answered with a <see cref="Report"/>. Between lines the frames go on. It ends with its orders.
/// </summary>
sealed partial class ScriptedClient : IDisposable
{
    public const string Flag = "--client", Mark = "> ";

    /// <summary>In real time, on a busy machine.</summary>
    public static readonly TimeSpan Patience = TimeSpan.FromSeconds(90);

    readonly Tally tally = new();
    readonly TextWriter reports;
    readonly Sitting sitting;
    readonly IBadLine? line;
    readonly string? pictures;

    ScriptedClient(string[] args, TextWriter reports)
    {
        this.reports = reports;
        pictures = args.Text("--png");
        var seed = args.Number("--seed", 1);
        var ofPlay = pictures != null && args.Contains("--social") ? Path.Combine(pictures, "games") : pictures;
        var options = new PlayOptions(0, seed, null, null, null, false, false, false, ofPlay, false, 1) { Sounds = args.Contains("--sounds") };
        sitting = new(options, new(seed, 0, 1, false, false, false, false, args.Contains("--compact"), Leisurely: options.Watched), tally, args.Text(Flag));
        var (server, luck) = (new Uri(args.Text("--server")!), seed + Environment.ProcessId);
        line = args.Contains("--rough") ? new RoughLine(server, luck, args.Text(Flag)!)
            : args.Contains("--silent") ? new SilentLine(server, luck, args.Contains("--brief")) : null;
        if (Arguments.SizeOf(args.Text("--size") ?? "") is { } size)
            Host.Size = size;
        sitting.OpenOnline(line?.Address ?? args.Text("--server")!, line);
    }

    /// <param name="Faults">Those since the last report. They are told at once, as the process may be killed.</param>
    /// <param name="Result">None when it has failed.</param>
    public sealed record Report(Tally Faults, bool Done, string? Result);

    Person Person => sitting.Person;
    Headless Host => sitting.Person.Host;

    public static int Run(string[] args, TextReader orders, TextWriter reports)
    {
        using var client = new ScriptedClient(args, reports);
        client.Host.Stepped += () =>
        {
            if (!client.tally.Faultless)
                client.Tell(done: false, null);
        };
        while (true)
        {
            var line = Task.Run(orders.ReadLine);
            while (!line.IsCompleted)
                client.sitting.Idle();
            if (line.Result == null)
                return 0;
            client.Obey(JsonSerializer.Deserialize<string[]>(line.Result)!);
        }
    }

    /// <summary>Presses what has the name, as soon as it is offered. Several names are parted by "|".</summary>
    public void Click(string names)
    {
        foreach (var name in names.Split('|'))
        {
            Until(() => Person.Offered(name) != null, $"{name} isn't offered");
            Person.Press(name);
        }
    }

    /// <summary>Clicks into a field and types.</summary>
    public void Type(string name, string text)
    {
        Click(name);
        Host.Type(text);
    }

    public void Press(Key key) => Host.Type(key);

    public static void TurnOnOlderMenus() => OlderMenus.TurnOn();

    /// <summary>Waits until something of the name is there.</summary>
    public void Await(string name) => Until(() => Host.FindAll(name).Count > 0, $"{name} doesn't come");

    /// <summary>Waits until a text with these words is in sight.</summary>
    public void AwaitText(string words) =>
        Until(() => Host.Stage.Root.AllBelow<Text>().Any(text => text.Content.Contains(words, StringComparison.Ordinal)), $"Nothing says \"{words}\"");

    /// <summary>Waits until a text of the program is in sight, in whatever language. The panel shows a question in two parts, so it is asked itself.</summary>
    /// <param name="values">What stands in the text, parted by "|". Without any, that doesn't matter.</param>
    public void AwaitTerm(string term, string values)
    {
        var wanted = Term(term, values.Split('|'));
        Until(() => Host.Stage.Root.AllBelow<Text>().Select(text => text.Words).Append(YesNoActionPanelManager.Instance.Content)
            .Any(words => values == "" ? words.TermName == term : words == wanted), $"Nothing says {term} {values}");
    }

    /// <summary>Lets the screen come to rest, looks for cut texts, and keeps its picture if pictures are wanted.</summary>
    public void Picture(string name)
    {
        if (!Person.Await(() => !sitting.ToastShown, seconds: 60))
            throw new Fault(FaultKind.Stuck, "The toasts don't end");
        Host.Run(1.5);
        Until(() => Net.CoreHub.OpenCalls == 0, "The server doesn't answer");
        Host.Run(0.3);
        foreach (var cut in Checks.CutTexts(Host.Stage).ToList())
            sitting.Count(FaultKind.Error, cut);
        if (pictures != null)
            Host.SavePng(Path.Combine(pictures, name + ".png"));
    }

    /// <summary>Makes an account by the panels and signs in. Gives its id.</summary>
    public Guid Register(string name)
    {
        var (email, password) = ($"{name.ToLowerInvariant()}@example.org", Guid.NewGuid().ToString());
        Click("Bar/New game|Ways/Casual");
        Until(() =>
        {
            if (Person.Offered("Invite/Again") != null)
                Person.Press("Invite/Again");
            return Person.Offered("SignIn/Register") != null;
        }, "Nobody can register");
        Click("SignIn/Register");
        foreach (var (field, text) in new[] { ("Email", email), ("EmailAgain", email), ("Password", password), ("PasswordAgain", password) })
            Type("Register/" + field, text);
        Click("Register/Create|Info/Ok");
        Until(() => Host.FindAll("Register/Email").Count == 0, "The registration doesn't close");
        if (Host.Find("SignIn/Email").Get<InputField>()!.Content == "")
            Type("SignIn/Email", email);
        Type("SignIn/Password", password);
        Click("SignIn/Login");
        sitting.Insist(() => Net.Social.SetDisplayName(new(name, null)).AsTask());
        sitting.ReadMessage();
        Click("Bar/New game");
        return korvoIdentityManager.Instance.korvoId;
    }

    void IDisposable.Dispose()
    {
        line?.Dispose();
        sitting.Dispose();
    }

    void Obey(string[] line)
    {
        string? result = null;
        try
        {
            var method = GetType().GetMethod(line[0]) ?? throw new Fault(FaultKind.Stuck, $"No client can {line[0]}");
            var arguments = method.GetParameters()
                .Zip(line[1..], (wanted, text) => TypeDescriptor.GetConverter(wanted.ParameterType).ConvertFromInvariantString(text));
            result = $"{method.Invoke(this, BindingFlags.DoNotWrapExceptions, null, [.. arguments], null)}";
        }
        catch (Exception e)
        {
            sitting.Count(FaultKind.Stuck, $"{string.Join(' ', line)}: {(e is Fault ? e.Message : e)}\n{Sitting.Standing()}");
        }
        sitting.CountErrors();
        Tell(done: true, result);
    }

    void Tell(bool done, string? result)
    {
        reports.WriteLine(Mark + JsonSerializer.Serialize(new Report(tally, done, result)));
        (tally.Stuck, tally.Errors, tally.Differences) = (0, 0, 0);
        tally.Heard.Clear();
    }

    void Until(Func<bool> holds, string otherwise)
    {
        if (!sitting.AwaitOthers(holds))
            throw new Fault(FaultKind.Stuck, otherwise);
    }

    T Finish<T>(Task<T> task)
    {
        Until(() => task.IsCompleted, "The server doesn't answer");
        return task.GetAwaiter().GetResult();
    }
}
