/*
 * Leads registered clients through the profile pages, one order after another. In MakeFriends the
 * three ask in a circle, so that each has sent one request and received one, and then accept, in
 * the list or on the asker's profile. LookAtResults needs a queue that pairs its two clients, and
 * afterwards goes through the winner's tabs.
 */
using Vineyard.Client.Profile;
using Vineyard.Scene;

namespace Vineyard.Dev;

/// <summary>The profile's stretches of the walk through all screens where people meet. Everything is done by pointer and keys.</summary>
static class ProfileWalk
{
    /// <summary>Three new players choose their pictures, find each other by name and become friends, each with each.</summary>
    public static async Task MakeFriends(RemoteClient first, RemoteClient second, RemoteClient third)
    {
        foreach (var (player, picture) in new[] { (first, 0), (second, 1), (third, 6) })
            await player.Click($"Bar/Profile|ChangePicture|PictureChooser/qln_{picture}");
        await first.Click("ChangePicture");
        await first.Keep("picture-chooser");
        await first.Click("PictureChooser/Cancel");

        await Ask(first, second);
        await Ask(third, first);
        await Ask(second, third);
        await Find(first, second);
        await first.Keep("friends");
        await first.Click($"Player {third.Id}/Accept");
        await second.Click($"FriendsTab|Player {first.Id}/Accept");

        await third.Click($"FriendsTab|List/Player {second.Id}/Name");
        await third.Await("Head/Accept");
        await third.Keep("profile-request");
        await third.Click("Head/Accept");
        // Second accepted at its own client, so first learns of it only through the server; so
        // does second when third accepts.
        foreach (var (player, friend) in new[] { (first, second), (second, third), (third, second) })
            await player.Do(nameof(ScriptedClient.AwaitFriend), friend.Id);
    }

    /// <summary>Two play a ranked game that one gives up. The winner looks at what it has left: results, ranking, and the replay.</summary>
    public static async Task LookAtResults(RemoteClient winner, RemoteClient loser)
    {
        // Both must search at once, since neither search ends before a game is found. The id that
        // the winner gets serves for both.
        var game = (await Task.WhenAll(winner.Do(nameof(ScriptedClient.FindFastGame)), loser.Do(nameof(ScriptedClient.FindFastGame))))[0];
        await Task.WhenAll(winner.Do(nameof(ScriptedClient.Play), game, Temper.Calm), loser.Do(nameof(ScriptedClient.Play), game, Temper.SurrendersInYearTwo));

        await winner.Click("Bar/Profile|RankingTab");
        await winner.Await("TopTen/Place 2");
        await winner.Click("ProfileTab");
        await winner.AwaitText("1/5");
        await winner.Keep("profile");
        await winner.Click("ReplaysTab");
        await winner.Await($"Replay {game}");
        await winner.Keep("replays");
        // BackToOwn has to appear before RankingTab is clicked, or the click could still land on
        // the winner's own page.
        await winner.Click("RankingTab|TopTen/Place 2");
        await winner.Await("BackToOwn");
        await winner.Click("RankingTab");
        await winner.Await("Around/Place 2");
        await winner.Keep("ranking");
    }

    static async Task Ask(RemoteClient player, RemoteClient other)
    {
        await Find(player, other);
        await player.Click($"Search/Player {other.Id}|Head/Add|YesNoPanel/Yes");
        await player.Await("ChangePicture");
    }

    static async Task Find(RemoteClient player, RemoteClient other)
    {
        await player.Click("FriendsTab|Find");
        // Three letters will do, as Mar for Marta, since the result is picked by id. A shorter
        // name would throw.
        await player.Do(nameof(ScriptedClient.Type), "Search/Text", other.Name[..3]);
        await player.Do(nameof(ScriptedClient.Press), Key.Return);
        await player.Await($"Search/Player {other.Id}");
    }
}

partial class ScriptedClient
{
    /// <summary>
    /// Public, as Obey finds only public methods by their name. The id comes as text and is
    /// converted there.
    /// </summary>
    public void AwaitFriend(Guid other) => Until(() => ProfileRepo.Instance.IsFriend(other), "They don't become friends");
}
