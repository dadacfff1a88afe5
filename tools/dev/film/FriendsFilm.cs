/*
 * Starts a server, registers two clients there and lets the second film how it finds and befriends
 * the first. Record steers both from outside; FilmFriends is run by the filming client, which is
 * told the file and whom to look for. A Fault on the way is printed and gives false.
 */
using SkiaSharp;

namespace Vineyard.Dev;

/// <summary>How somebody is found and asked to be a friend. It takes a server, and somebody to be found there.</summary>
static class FriendsFilm
{
    public const string Name = "friends";

    public static async Task<bool> Record(string file)
    {
        using var server = new ServerProcess(["--PasswordRounds", "1000"]);
        await server.Start();
        using var bruno = new RemoteClient("Bruno", server.Address);
        using var marta = new RemoteClient("Marta", server.Address, "--size", "1920x1080");
        try
        {
            // Both must be registered before either picture is chosen, and before the search,
            // which needs the other's Id.
            await Task.WhenAll(bruno.Register(), marta.Register());
            await bruno.Click("Bar/Profile|ChangePicture|PictureChooser/qln_1");
            await marta.Click("Bar/Profile|ChangePicture|PictureChooser/qln_0");
            await marta.Do(nameof(ScriptedClient.FilmFriends), Path.GetFullPath(file), bruno.Name, bruno.Id);
            return true;
        }
        catch (Fault fault)
        {
            Console.Error.WriteLine(fault.Message);
            return false;
        }
    }
}

partial class ScriptedClient
{
    public void FilmFriends(string file, string name, Guid id)
    {
        Host.Run(1);
        // The recorder takes 15 pictures a second, so at this step every second frame can become
        // one.
        Host.FrameTime = 1 / 30f;
        using var recorder = new Recorder(Host) { Area = SKRect.Create(FilmSet.Whole, FilmSet.Whole * 9 / 16), On = true };
        var actor = new Actor(Host).Appear(480, 330).Wait(0.4).Click("FriendsTab").Wait(0.5).Click("Find").Wait(0.5).Click("Search/Text");
        // The name needs at least three letters, or the range throws.
        foreach (var letter in name[..3])
        {
            Host.Type(letter.ToString());
            actor.Wait(0.2);
        }
        actor.Click("Search/Go");
        CutTo($"Search/Player {id}");
        actor.Wait(0.4).Click($"Search/Player {id}");
        CutTo("Head/Add");
        actor.Wait(0.4).Click("Head/Add").Wait(0.6).Click("YesNoPanel/Yes");
        CutTo("ChangePicture");
        actor.Wait(2);
        // Encoding has to come before the recorder is disposed, which frees its pictures.
        File.WriteAllBytes(file, recorder.Encode());

        // Nobody wants to watch how the server is waited for.
        void CutTo(string element)
        {
            recorder.On = false;
            Until(() => Person.Offered(element) != null, $"{element} isn't offered");
            Host.Run(0.4);
            recorder.On = true;
        }
    }
}
