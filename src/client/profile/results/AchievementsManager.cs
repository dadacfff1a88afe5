using System.Text.RegularExpressions;
using korvo.BaseLogic;
using korvo.Logic.Base.korvoMessaging;
using Vineyard.Client.Identity;
using Vineyard.Client.Network;
using Vineyard.Client.Session;

namespace Vineyard.Client.Profile;

/// <summary>Tells each new achievement once: at once, or where it was earned at the table on the screen, when the player leaves that.</summary>
public sealed partial class AchievementsManager : qvSceneSingleton<AchievementsManager>
{
    readonly Queue<(string Name, int Counter, Guid Notice)> achievementsToUnlock = new();
    readonly Replies replies = new();
    /// <summary>What the player has, and knows of. Fetched when it is first needed.</summary>
    HashSet<string>? unlocked;

    /// <summary>For a platform with achievements of its own. It gets the ids of <see cref="ParameterHolder.PlatformAchievementIds"/>.</summary>
    public event Action<string>? UnlockedOnPlatform;

    [GeneratedRegex(@"(\B[A-Z]+?(?=[A-Z][^A-Z])|\B[A-Z]+?(?=[^A-Z]))")]
    private static partial Regex InnerCapital { get; }

    /// <param name="checkgame">Counts only for a person at this screen in the online game that is shown.</param>
    /// <param name="notice">The server keeps it until the player has been told.</param>
    public void UnlockAchievement(Guid userid, string name, bool checkgame, int counter = 1, Guid notice = default)
    {
        if (CheckIfUserIsLocalAndActive(userid, checkgame))
            achievementsToUnlock.Enqueue((name, counter, notice));
    }

    /// <summary>Without an answer of the server the queue waits for the next time.</summary>
    public void UnlockQueuedAchievements(bool shownotification, bool sendtoservice)
    {
        if (achievementsToUnlock.Count == 0)
            return;
        if (unlocked == null)
        {
            replies.Anew().Await(Net.GameBase.MyAchievementsForGame(), reply =>
            {
                Keep(reply.AchievementInfo);
                UnlockQueuedAchievements(shownotification, sendtoservice);
            });
            return;
        }
        Db.Log(string.Join(' ', achievementsToUnlock.Select(entry => entry.Name)), this);
        while (achievementsToUnlock.TryDequeue(out var next))
        {
            var rosettes = ProfileManagerBase.InstanceOrNull is { IsOwn: true } ? AchievementsDisplayManager.Instance : null;
            var seen = rosettes?.AchievementSet(next.Name) == true;
            rosettes?.SetAchievementIcon(next.Name, next.Counter);
            if (unlocked.Add(next.Name) && shownotification && !seen)
                NotificationsManager.Instance.NewNotification(Term("Notifications/NotificationAchievement", Title(next.Name)));
            if (next.Notice != Guid.Empty)
                Net.Social.RemovePersistedNotification(new(next.Notice, ProfileRepo.MyId));
            if (!sendtoservice || !ParameterHolder.Instance.PlatformAchievementIds.TryGetValue(next.Name, out var id))
                continue;
            Db.Log($"Sending {id} to google achievements", this);
            UnlockedOnPlatform?.Invoke(id);
        }
    }

    protected override void SetUp()
    {
        // An edition without a platform has no ids at all.
        if (ParameterHolder.Instance.PlatformAchievementIds.Count is > 0 and < 5)
            Db.LogError("AchievementsManager not yet fully setup", this);
        LPManager.Instance.AddListener<NotifyAchievementUnlocked>(push =>
        {
            if (push.GameUniqueIdentifier != ParameterHolder.Instance.Prefix || push.AchievementType is not { } name)
                return;
            UnlockAchievement(push.UserId, name, checkgame: false, notice: push.MessageID);
            // The last pushes of an account may come after it has gone, and a call would ask for the next one.
            if (SRManager.IsOnline && !EarnedAtThisTable(push.GameId))
                UnlockQueuedAchievements(shownotification: true, sendtoservice: true);
        });
        GameRoads.Instance.GameLeft += () => UnlockQueuedAchievements(shownotification: true, sendtoservice: true);
        korvoIdentityManager.Instance.LoggedOut += () =>
        {
            replies.Anew();
            achievementsToUnlock.Clear();
            unlocked = null;
        };
    }

    /// <param name="game">Empty from a server that doesn't say.</param>
    static bool EarnedAtThisTable(Guid game) => !GameHolder.Instance.CurrentGameIsLocal && (game == Guid.Empty || game == GameHolder.Instance.CurrentGameGuid);

    static bool CheckIfUserIsLocalAndActive(Guid userid, bool checkgame) => checkgame
        ? GameHolder.Instance.GetCurrentGameData() is { IsLocal: false } game && game.LocalPlayers.Contains(userid)
        : userid == ProfileRepo.MyId;

    // A newer server may know achievements that have no words here.
    static Words Title(string name) =>
        $"Achievements/{name}Title" is var term && Localization.Has(term) ? Term(term) : Literal(InnerCapital.Replace(name, " $1"));

    // The server stores an achievement before it announces it, so a record that is fetched afterwards has the news in it already.
    void Keep(AchievementInfo? record) => unlocked =
    [
        .. (record?.TriggeredAchievements ?? []).Where(entry => entry.Value.Unlocked).Select(entry => entry.Key)
            .Except(achievementsToUnlock.Select(entry => entry.Name)),
    ];
}
