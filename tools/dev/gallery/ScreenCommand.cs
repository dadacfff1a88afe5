/*
 * Builds the real screens, replays the steps from the command line and saves a picture of where
 * they lead. Run does this in its own process with a headless host. With --online it hands over to
 * RunOnline, which starts a server and a separate client, registers a player and sends the clicks
 * there.
 */
using Vineyard.Client;
using Vineyard.Client.Online;
using Vineyard.Scene;

namespace Vineyard.Dev;

/// <summary>Runs the game without a window, clicks its way to a screen and draws that.</summary>
static class ScreenCommand
{
    /// <summary>
    /// RunOnline accepts --older anywhere among its words, but in Run it is a step and takes effect
    /// at its place in the row.
    /// </summary>
    const string Online = "--online", Older = "--older";

    public static int Run(string[] args)
    {
        if (args.Length == 0)
        {
            Console.Error.WriteLine("Give a file, then maybe a size and what to click one after another: "
                + "screen out.png 1920x1080 Bar/Learn Controls Pad:Down Key:Tab");
            return 2;
        }
        // Blocks until the online run has ended, so its exit code becomes that of the command.
        if (args.Contains(Online))
            return RunOnline([.. args.Where(word => word != Online)]).Result;
        // Null when the second word is no size; that word is then the first step, and the picture
        // is 1280 x 720.
        var size = args.Length > 1 ? Arguments.SizeOf(args[1]) : null;

        // A folder of its own for the run, unless the environment already names one. It is
        // disposed after the host, which may still use it.
        using (Environment.GetEnvironmentVariable(PlayersFolder.Variable) == null ? new PlayersFolder() : null)
        using (var host = new Headless(size?.Width ?? 1280, size?.Height ?? 720))
        {
            Screens.Build(host.Stage);
            host.Run(seconds: 1);
            foreach (var step in args[(size == null ? 1 : 2)..])
            {
                if (step == Older)
                    OlderMenus.TurnOn();
                else
                    Take(host, step);
                // A second of stage time after each step, so that what it opened is there for the
                // next one to find.
                host.Run(seconds: 1);
            }
            host.SavePng(args[0]);
            // Flaws are printed for the reader only and leave the exit code at 0.
            foreach (var flaw in Checks.Flaws(host.Stage))
                Console.WriteLine(flaw);
        }
        return 0;
    }

    /// <summary>
    /// Anything but exactly "Pad:x" or "Key:x" is clicked as a whole. An unknown button or key name
    /// makes Enum.Parse throw.
    /// </summary>
    static Headless Take(Headless host, string step) => step.Split(':') switch
    {
        ["Pad", var button] => host.Type(Enum.Parse<GamepadButton>(button)),
        ["Key", var key]    => host.Type(Enum.Parse<Key>(key)),
        _                   => host.Click(step),
    };

    /// <summary>The same for a new player who has signed in at a server of their own.</summary>
    static async Task<int> RunOnline(string[] args)
    {
        // The client gets the folder and the bare name separately, so the path is made absolute
        // before it is split.
        var (file, sized) = (Path.GetFullPath(args[0]), args.Length > 1 && Arguments.SizeOf(args[1]) != null);
        using var server = new ServerProcess(["--PasswordRounds", "1000"]);
        await server.Start();
        // Declared after the server and so disposed before it: the client never outlives its
        // server.
        using var player = new RemoteClient("Marta", server.Address, "--png", Path.GetDirectoryName(file)!, "--size", sized ? args[1] : "")
        {
            CanBeKilled = args.Contains(Older),
        };
        try
        {
            await player.Register();
            if (player.CanBeKilled)
            {
                // They have no way to an account, and no page may have been built before they come.
                player.Kill();
                player.Start();
                await player.Do(nameof(ScriptedClient.TurnOnOlderMenus));
            }
            foreach (var element in args[(sized ? 2 : 1)..].Where(word => word != Older))
                await player.Click(element);
            await player.Keep(Path.GetFileNameWithoutExtension(file));
            return 0;
        }
        catch (Fault e)
        {
            Console.Error.WriteLine(e.Message);
            return 1;
        }
    }
}
