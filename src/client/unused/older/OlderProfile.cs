using korvo.BaseLogic;
using korvo.Logic.QLN;
using Vineyard.Client.Menus;
using Vineyard.Client.Network;

namespace Vineyard.Client.Profile;

/// <summary>
/// The profile of the older menus. It begins at the friends, has a page for the achievements, and turns pages by named transitions. A
/// friend's request is only named in the list, and answered on the profile of who asks.
/// </summary>
public sealed class OlderProfile : ProfileManagerBase
{
    public const Tab Achieved = (Tab)4;
    const int OnlineMinutes = 2, RankedLines = 10;

    readonly Replies counters = new();

    /// <summary>The transitions that lead to the pages.</summary>
    public required Dictionary<Tab, string> Queues { private get; init; }
    public required StatisticsComponent Counters { private get; init; }
    /// <summary>Grey for somebody who doesn't play this game.</summary>
    public required Image GameBadge { private get; init; }

    protected override Tab FirstPage => Tab.Friends;

    public override void TabClicked(Tab tab, Action? action = null)
    {
        base.TabClicked(tab);
        var fade = FadeOf(Pages.First(page => page.Tab == tab));
        fade.GoToTransition("Exit");
        fade.EnterBy(Queues[tab], action);
    }

    /// <summary>The open page stays, but from the ranking somebody's way leads to their friends.</summary>
    public override void Init(korvoAccountInfo? profile, bool isOwn, bool canAddFriend, bool acceptrejectfriend, Tab tab)
    {
        base.Init(profile, isOwn, canAddFriend, acceptrejectfriend, Tab.None);
        if (ID == Guid.Empty)
            return;
        Head.Seen.ShowOlder(isOwn ? TimeSpan.Zero : LastOnline.Since(profile!.GamesInfo), OnlineMinutes).Object.Active = true;
        Head.BackToOwn.Object.Active = false;
        GameBadge.ShowPlayed(profile!.GamesInfo);
        if (OpenTab == Tab.Ranking && !isOwn)
            MenuToProfile();
    }

    public override void LoadStatistics()
    {
        base.LoadStatistics();
        Counters.Object.Active = true;
        Counters.Clear();
        Counters.ClearAdditional();
        counters.Anew().Await(Net.GameBase.Statistics(new() { UserId = ID, Game = ParameterHolder.Instance.Prefix }), reply =>
        {
            if (reply.GameStatistics is Statistics statistics)
                Counters.Init(statistics);
        });
    }

    protected override void ShowTab(Tab tab)
    {
        base.ShowTab(tab);
        foreach (var page in Pages)
            FadeOf(page).GoToTransition(page.Tab == tab ? "Enter" : "Exit");
    }

    protected override void LoadAIStats() { }

    protected override void AddFriend(SceneObject list, FriendInfo friend) => list.AddOlderFriend(friend);

    /// <summary>All ten lines stay, and those that nobody holds are crossed out.</summary>
    protected override void ShowRanking(List<RankingEntry> best, List<RankingEntry> around)
    {
        base.ShowRanking(Filled(best.Count > 0 ? best : StaticRankingController.Read()), Filled(around));
        foreach (var text in Object.AllBelow<Text>(includeInactive: true).Where(text => text.Object.Parent!.Name == "Place 0"))
            (text.Words, text.Fill) = (Literal("X"), Palette.TextFaint);

        static List<RankingEntry> Filled(List<RankingEntry> entries) =>
            [.. entries, .. Enumerable.Range(0, Math.Max(0, RankedLines - entries.Count)).Select(_ => new RankingEntry())];
    }

    /// <summary>Made for games of two, and deleted by the first and the last of their players.</summary>
    protected override void AddReplay(SceneObject list, GameReplayData replay)
    {
        var players = replay.PlayerDict.Keys;
        var strip = list.AddReplay(replay, IsOwn && players.Count > 0 && (players.First() == ID || players.Last() == ID)).Object;
        strip.Find<Text>("Start").Words = Localization.Time(replay.GameStartTime.ToUniversalTime(), "g");
        strip.Find<Text>("End").Words = Localization.Time(replay.GameEndTime.ToUniversalTime(), "g");
        foreach (var further in strip.Children.Where(part => part.Name == "Player").Skip(2).ToList())
            further.Destroy();
    }

    static qvPanelTweener FadeOf(Page page) => page.Content.Get<qvPanelTweener>()!;
}
