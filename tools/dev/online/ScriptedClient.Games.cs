using System.Diagnostics;
using Vineyard.Client.Frontend;
using Vineyard.Client.Menus;
using Vineyard.Client.Network;
using Vineyard.Client.Online;
using Vineyard.Client.Session;
using Vineyard.Client.Toolkit;
using Vineyard.Scene;

namespace Vineyard.Dev;

// Meeting, and playing.
partial class ScriptedClient
{
    /// <summary>Past the screens: they have a walk of their own.</summary>
    public void AskToBeFriends(Guid other) => Finish(Net.Social.PublishFriendRequest(new() { FriendInfo = new() { korvoAccountID = other } }).AsTask());

    /// <inheritdoc cref="AskToBeFriends"/>
    public void AgreeToBeFriends(Guid other) =>
        Finish(Net.Social.AnswerFriendRequest(new() { FriendRequestId = other, Accept = true }).AsTask());

    /// <summary>Looks for a fast game, which opens by itself. Gives its id.</summary>
    public Guid FindFastGame()
    {
        Click("Bar/New game|Ways/Ranked");
        Until(() => Person.Offered("Fast/Switch") != null, "The queue doesn't open");
        if (!Host.Find("Fast/Switch").Get<Toggle>()!.On)
            Click("Fast/Switch");
        Click("RankedQueue/Search");
        (line as SilentLine)?.BeginInMenu();
        var (found, looked) = (Guid.Empty, Stopwatch.StartNew());
        Until(() =>
        {
            sitting.ReadMessage();
            found = GameHolder.Instance.CurrentGameGuid;
            if (found != Guid.Empty || line is not SilentLine { IsDone: true } || looked.Elapsed < TimeSpan.FromSeconds(10))
                return found != Guid.Empty;
            // It was found, and the line broke while it opened: then it waits in the list.
            looked.Restart();
            found = sitting.Insist(() => Net.GameBase.MyGamesCompact().AsTask()).RunningGames!
                .Find(game => game is { GameType: korvo.BaseLogic.GameType.Ranked, GameEnded: false })?.Id ?? Guid.Empty;
            return found != Guid.Empty;
        }, "No game is found");
        line?.End();
        return found;
    }

    /// <summary>Sits in the menu while the line is silent, and until the client is of use again.</summary>
    public void WaitInSilence()
    {
        var silence = (SilentLine)line!;
        silence.BeginInMenu();
        Until(() =>
        {
            sitting.ReadMessage();
            return silence.IsDone;
        }, "The line doesn't come back");
    }

    /// <summary>Invites friends, whose ids are parted by commas, and computers to a game by the rules of a seed. Gives its id.</summary>
    public Guid Invite(string friends, int computers, int seed)
    {
        var stalls = friends.Split(',').Select(id => "Pool/Friend " + id).Concat(Enumerable.Repeat("Pool/Computer 0", computers));
        Click("Bar/New game|Ways/Casual");
        foreach (var stall in stalls)
        {
            Click(stall);
            Person.Await(() => !NewGameSetupManager.Instance.Moving);
        }
        sitting.ChooseRules(PlayOptions.Parse(["1"])!.Setup(seed));
        Click("Seats/Play");
        Until(() => MenuManager.Instance.IsOpen(MenuTab.RunningGames) && OnlinePlayManager.Instance.Entries.Any(IsNew), "The game isn't listed");
        return OnlinePlayManager.Instance.Entries.First(IsNew).Id;

        static bool IsNew(ListEntry entry) => entry is GameEntry { Game.GameEnded: false } && entry.Id == OnlinePlayManager.Instance.Focus;
    }

    public void Accept(Guid game)
    {
        Click("Bar/Running|Running/Casual");
        Until(() => RowOf(game, "Accept") != null, "No invitation comes");
        Person.Press(RowOf(game, "Accept")!);
        Until(() => RowOf(game, "Open") != null, "The invitation stays");
    }

    /// <summary>
    /// Plays a game as far as the player has a part in it, opening it again whenever it has left the screen. Then it is compared with the
    /// server's, and left. Gives the number of its last message.
    /// </summary>
    public int Play(Guid game, Temper temper)
    {
        line?.Begin();
        try
        {
            while (Open(game) && !sitting.PlayOnline(temper))
            {
            }
        }
        finally
        {
            line?.End();
        }
        Until(() => line is not SilentLine { IsSettled: false }, "The line doesn't come back");
        if (GameHolder.Instance.CurrentGameGuid != game)
            return 0;
        var last = GameHolder.Game.MetaGameInfos.CurrentMessageSequence;
        sitting.LeaveOnlineGame();
        return last;
    }

    /// <summary>False when the server no longer lists it for this player: they have left it while the client was away.</summary>
    bool Open(Guid game)
    {
        for (var tries = 0; GameHolder.Instance.CurrentGameGuid != game; tries++)
        {
            if (tries == 30)
                throw new Fault(FaultKind.Stuck, "The game can't be opened");
            var lists = sitting.Insist(() => Net.GameBase.MyGamesCompact().AsTask());
            if (lists.RunningGames!.Concat(lists.UnarchivedEndedGames!).FirstOrDefault(listed => listed.Id == game) is not { } summary)
                return false;

            sitting.ReadMessage();
            if (Person.Await(() => Person.Offered("Bar/Running") != null) && !MenuManager.Instance.IsOpen(MenuTab.RunningGames))
                Person.Press("Bar/Running");
            if (Person.Await(() => Person.Offered($"Running/{summary.GameType}") != null, seconds: 2))
                Person.Press($"Running/{summary.GameType}");
            if (Person.Await(() => RowOf(game, "Open") != null))
                Person.Press(RowOf(game, "Open")!).Await(() => GameHolder.Instance.CurrentGameGuid == game);
            else if (Person.Offered("Bar/New game") != null)
                Person.Press("Bar/New game");        // the list is asked for when it opens
        }
        return true;
    }

    SceneObject? RowOf(Guid game, string button) => Person.Offered($"RunningGame {game}/{button}");
}
