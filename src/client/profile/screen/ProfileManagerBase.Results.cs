/*
 * Loads and shows the results of the shown account: statistics for each game, results against
 * computers, achievements, ranking and replays. Each kind has its own Replies, so a new request
 * drops only older replies of its kind, and Clear can drop them all. Replies fill the pages and
 * also the head, which gets its rank from the ranking and its rating and grapes from the
 * statistics of the running game. ClearStatistics empties both places between accounts.
 */
using korvo.BaseLogic;
using Vineyard.Client.Network;

namespace Vineyard.Client.Profile;

// What the shown account has achieved: games, results against computers, achievements, rank, replays.
public partial class ProfileManagerBase
{
    /// <summary>The one game of the maker that keeps no statistics.</summary>
    const string WithoutStatistics = "yul";

    readonly Replies statistics = new(), achievements = new(), ranking = new(), replays = new();

    public required StatisticsElement MainStatistics { private get; init; }
    /// <summary>The maker's other games get a sheet each in here.</summary>
    public required SceneObject OtherStatistics { private get; init; }
    public required ComputerResults Computers { private get; init; }
    public required AchievementsDisplayManager Achievements { private get; init; }
    public required RankingManager Ranking { private get; init; }
    public required NoticedList Replays { private get; init; }

    static string Prefix => ParameterHolder.Instance.Prefix;

    public virtual void LoadStatistics()
    {
        // Called once for the whole batch. The calls for the single games and for the computers
        // all wait on this same round, so calling Anew in one of them would drop the others.
        statistics.Anew();
        ClearOtherGames();
        var games = profile?.GamesInfo.Games ?? [];
        MainStatistics.Object.Active = games.Contains(Prefix);
        foreach (var prefix in games.Where(prefix => prefix != WithoutStatistics))
            LoadStatistics(prefix);
        LoadAIStats();
    }

    /// <summary>
    /// After an error the list stays as it was.
    /// </summary>
    public void LoadAchievements() => achievements.Anew().Await(Net.GameBase.Achievements(new(ID)), reply =>
    {
        if (!reply.IsError)
            Achievements.Show(reply.Value.AchievementInfo?.TriggeredAchievements?.Keys.ToList() ?? []);
    });

    public void LoadRanking()
    {
        Ranking.Clear();
        var call = Net.GameBase.Ranking(new(ID));
        ranking.Anew().Await(call, reply =>
        {
            // The head needs this on any page, which is why Init loads the ranking whichever page
            // is open.
            Head.SetRank(Ranks.IndexOf(reply.RankingInfo?.MyRankName));
            ShowRanking(reply.RankingInfo?.Top10 ?? [], reply.RankingInfo?.MySegment ?? []);
        }, failed: () =>
        {
            Ranking.Fail(Refusals.Explain(call.Error), LoadRanking);
            if (Live)
                LoadingBlockerManager.Tell(Term("Errors/General"), ProfileClicked);
        });
    }

    public void LoadReplays()
    {
        Replays.Wait();
        var call = Net.Social.Replays(new(ID, Prefix));
        replays.Anew().Await(call, reply => Replays.Show(reply.Replays ?? [], AddReplay,
            Term(IsOwn ? "Profile/NoReplays" : "Profile/NoReplaysOfOther")), failed: () => Replays.Fail(Refusals.Explain(call.Error), LoadReplays));
    }

    /// <summary>
    /// Only the row goes from the list; nothing is sent to the server here.
    /// </summary>
    public void RemoveReplay(Guid id) => Replays.Remove(row => row.Get<Replay>()?.ReplayId == id);

    protected virtual void ShowRanking(List<RankingEntry> best, List<RankingEntry> around) => Ranking.Init(best, around, profile!);

    protected virtual void AddReplay(SceneObject list, GameReplayData replay) => list.AddReplay(replay, IsOwn);

    void LoadStatistics(string prefix)
    {
        // The running game uses the sheet that is already there, each other game gets a new one.
        // That is why ClearOtherGames has to run before a new batch, or the sheets would pile up.
        var (ours, element) = (prefix == Prefix, prefix == Prefix ? MainStatistics : OtherStatistics.AddStatistics(prefix));
        // One other game is enough to show the area, and the running game must not hide it again.
        OtherStatistics.Active |= !ours;
        statistics.Await(Net.GameBase.Statistics(new() { UserId = ID, Game = prefix, ConvertToBaseStatistics = !ours }), reply =>
        {
            var (unlocked, all) = (reply.UnlockedAchievements?.Count ?? 0, reply.AllAchievements?.Count ?? 0);
            element.Init(reply.GameStatistics, unlocked, all);
            // Results of other games stay on their own sheets and never reach the head.
            if (ours)
                Head.ShowResults(reply.GameStatistics?.CurrentELOScore, unlocked, all);
        });
    }

    protected virtual void LoadAIStats() => statistics.Await(Net.GameBase.LocalAiStatistics(new(ID, Prefix)), reply =>
    {
        if (!reply.IsError)
            Computers.Show(reply.Value.LocalAiStatistics ?? []);
    });

    void ClearStatistics()
    {
        ClearOtherGames();
        MainStatistics.Init(null, 0, 0);
        Computers.Show([]);
        Achievements.Show([]);
        Head.SetRank(null);
        Head.ShowResults(null, 0, 0);
    }

    void ClearOtherGames()
    {
        // Goes through a copy, because destroying a sheet can change the list of children during
        // the loop.
        foreach (var sheet in OtherStatistics.Children.ToList())
            sheet.Destroy();
        OtherStatistics.Active = false;
    }
}
