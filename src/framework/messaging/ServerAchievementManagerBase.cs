/*
 * Gathers the achievements that a game's checks find, in two lists that stay filled for the host
 * to read: one of records to store, one of messages to push. UnlockAchievement fills them and
 * looks for no duplicates, so a repeated call adds a repeated entry.
 */
using korvo.Logic.Base.korvoMessaging;

namespace korvo.BaseLogic;

/// <summary>Collects the achievements that a game server has to store and to announce.</summary>
public abstract class ServerAchievementManagerBase
{
    public List<korvoMessageBase> MsgsToSend { get; } = [];
    public List<AchievementHolder> AchievementsToUnlock { get; } = [];

    public abstract void CheckStatisticsAchievements(IGameStatistics statistics, Guid userid);
    public abstract void ExecuteEloQuentAchievement(Guid winnerid);

    public void UnlockAchievement(Guid userid, string gameprefix, string name, bool sendtoclient)
    {
        AchievementsToUnlock.Add(new() { AchievementName = name, GamePrefix = gameprefix, UserId = userid });
        // The prefix goes into GameUniqueIdentifier; GamePrefix stays null, and MessageID stays
        // empty until PushBatch packs the message and gives it one.
        if (sendtoclient)
            MsgsToSend.Add(new NotifyAchievementUnlocked { GameUniqueIdentifier = gameprefix, AchievementType = name, UserId = userid });
    }
}
