namespace Vineyard.Dev;

/// <summary>Three new players walk through all screens where people meet. Each screen is searched for cut texts, and kept as a picture.</summary>
static class SocialWalk
{
    /// <summary>Each stretch begins and ends in the menu. A new one is a line here.</summary>
    static async Task Walk(RemoteClient marta, RemoteClient bruno, RemoteClient ilse, RemoteClient nadia)
    {
        await ProfileWalk.MakeFriends(marta, bruno, ilse);
        await ChatWalk.WriteMessages(marta, bruno, ilse);
        await AwayWalk.HearOfMessages(bruno, marta);
        var game = await LobbyWalk.MeetAtATable(marta, bruno, ilse);       // its range of ratings fits all only before the first ranked game
        await AwayWalk.WinFromAfar(ilse, game, marta, bruno);
        await nadia.Register();
        await AwayWalk.LoseASeat(bruno, ilse, nadia);
        await AwayWalk.MissAGame(marta, bruno, nadia);
        await ProfileWalk.LookAtResults(marta, bruno);
        await ChatWalk.TalkAtTheTable(marta, bruno, ilse);
        await TournamentWalk.PlayForTheCup(marta, bruno, ilse, nadia);
        await AwayWalk.MissACup(marta, bruno, nadia);
        await AwayWalk.LeaveForGood(nadia, ilse);
    }

    public static async Task<int> Run(string[] options)
    {
        using var server = new ServerProcess(["--PasswordRounds", "1000"]);
        await server.Start();
        using RemoteClient marta = new("Marta", server.Address, options), ilse = new("Ilse", server.Address, options),
            bruno = new("Bruno", server.Address, options) { CanBeKilled = true };
        using var nadia = new RemoteClient("Nadia", server.Address, options);      // she comes later, and knows nobody
        RemoteClient[] all = [marta, bruno, ilse, nadia];
        var tally = new Tally();
        try
        {
            await Task.WhenAll(all[..3].Select(player => player.Register()));
            await Walk(marta, bruno, ilse, nadia);
        }
        catch (Exception e) when (e is Fault or IOException)
        {
            Console.WriteLine(e.Message);
            if (e is not Fault)
                tally.Errors++;
        }

        foreach (var player in all)
            tally.Add(player.Tally);
        tally.Heard.Print();
        Console.WriteLine($"screens {all.Sum(player => player.Screens)}, errors {tally.Stuck + tally.Errors + tally.Differences}");
        return tally.Faultless ? 0 : 1;
    }
}
