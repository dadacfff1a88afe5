/*
 * Decides from statistics and rating results which achievements to unlock, and hands them to the
 * base class. The named unlock methods all end in the two-argument UnlockAchievement, which adds
 * this game's prefix.
 */
using korvo.BaseLogic;

namespace korvo.Logic.QLN;

/// <summary>This game's achievements. It doesn't know which of them a player has already.</summary>
public class ServerAchievementsManager : ServerAchievementManagerBase
{
    public const string Noob = "Noob", Champion = "Champion", DavidGoliath = "DavidGoliath", OrderMaker = "OrderMaker", Tourist = "Tourist";

    const int WinsOfAChampion = 100;

    public static IReadOnlyList<string> All { get; } = [Noob, Champion, DavidGoliath, OrderMaker, Tourist];

    public override void CheckStatisticsAchievements(IGameStatistics statistics, Guid userid)
    {
        // No condition: every check of the statistics unlocks this one, whatever they say.
        UnlockNoob(userid);
        // Met at the hundredth win and at each check after it: 99 does nothing, 100 and 250 both
        // unlock.
        if (((Statistics)statistics).WonMatches >= WinsOfAChampion)
            UnlockChampion(userid);
    }

    public override void ExecuteEloQuentAchievement(Guid winnerid) => UnlockDavidGoliath(winnerid);

    /// <summary>
    /// Virtual, as are the four below, so a subclass can step in for a single achievement.
    /// </summary>
    public virtual void UnlockNoob(Guid userid) => UnlockAchievement(userid, Noob);
    public virtual void UnlockDavidGoliath(Guid userid) => UnlockAchievement(userid, DavidGoliath);
    public virtual void UnlockChampion(Guid userid) => UnlockAchievement(userid, Champion);
    public virtual void UnlockOrderMaker(Guid userid) => UnlockAchievement(userid, OrderMaker);
    public virtual void UnlockTourist(Guid userid) => UnlockAchievement(userid, Tourist);

    public void UnlockAchievement(Guid userid, string achievement) => UnlockAchievement(userid, korvoConstants.Prefixes.QLN, achievement, true);
}
