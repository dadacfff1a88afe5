/*
 * Lets the player ask for ranked games and a place in the fast queue, and sends both wishes to the
 * server. Open builds the panel on first use and runs Init, which fills the controls from the
 * server's answer before the panel comes in. Changes to the controls by the player run Refresh,
 * and Submit hands the values to Send, which changes both queues and then reads back what the
 * server holds. The counter openings lets Cancel or a newer Init overrule an answer that is still
 * on its way.
 */
using Vineyard.Client.Frontend;
using Vineyard.Client.Menus;
using Vineyard.Client.Network;

namespace Vineyard.Client.Online;

/// <summary>The panel on which the player says how many ranked games they want, and whether they wait for a fast one.</summary>
public sealed class MatchmakingSelectManager : qvSceneSingleton<MatchmakingSelectManager>
{
    public const int MaxAmount = 5;
    const double AutomaticDelay = 2;

    int openings;

    public required qvPanelTweener Tweener { private get; init; }
    public required Counter Counter { get; init; }
    public required IReadOnlyList<CanvasGroup> Rosettes { private get; init; }
    public required Text RegularDescriptionText { private get; init; }
    public required Toggle FastQueueToggle { get; init; }
    public required Button SubmitButton { private get; init; }

    public bool Shown => Tweener.CurrentTransition == "Enter";

    /// <summary>The panel is built when it is first wanted. Over a game it lies in front of what blocks the table.</summary>
    public static void Open(bool automatchmake) =>
        ParentalLockManager.Guard(true, () => _ = (InstanceOrNull ?? Layers.Of(Layer.HandOver).AddRankedQueue()).Init(automatchmake));

    /// <param name="automatchmake">Asks for one game, and shows no panel.</param>
    public async Promise Init(bool automatchmake)
    {
        // Numbered before the request. If this call holds 1 and Cancel or another Init makes
        // openings 2, its answer is dropped.
        var (opening, box) = (++openings, LoadingBlockerManager.Instance);
        if (!automatchmake)
            box.ShowBlock(Term("Generic/Loading"), Term("Generic/Cancel"), Cancel, delay: 2, delayPanel: 1);
        try
        {
            var places = await MenuServer.Ask(MatchmakingManager.Instance.AskQueues());
            if (opening != openings)
                return;
            box.HideBlock();
            // Both controls are set without their events, or filling them in would sound like a
            // click and refresh a half-filled panel. No request counts as 0 games.
            Counter.SetValueWithoutNotify(places.MatchMakingQueueRequest?.RequestedGamesCount ?? 0);
            FastQueueToggle.SetWithoutEvent(places.FastQueueMatchMakingRequest?.RequestedGamesCount > 0);
        }
        catch (ServerException e)
        {
            // A refusal is kept quiet once the player has cancelled or asked anew.
            if (opening == openings)
                Refusals.Tell(e);
            return;
        }

        Refresh();
        // The counter now holds what the server knows. At 1 the single game is already asked for
        // and nothing is sent; at 0 or 3 a request for one game follows after two seconds.
        if (!automatchmake)
            Tweener.Enter();
        else if (Counter.Value != 1)
            Stage.After(AutomaticDelay, MatchmakingManager.JoinMatchMakingQueue);
    }

    public void Cancel()
    {
        // Also voids an Init that still waits, so that its answer can't bring the panel in after
        // this.
        openings++;
        Tweener.Exit();
    }

    public void Submit()
    {
        // A click that comes while the last transition isn't "Enter" sends nothing.
        if (!Shown)
            return;
        Tweener.Exit();
        // The values are read here, so later changes to the controls don't touch a Send under way.
        _ = Send(Counter.Value, FastQueueToggle.On);
    }

    protected override void SetUp()
    {
        Refresh();
        SubmitButton.Clicked += Submit;
        FastQueueToggle.Changed += _ => Refresh();
        Counter.OnValueChanged += _ =>
        {
            Audio.PlaySound("AlterToggle");
            Refresh();
        };
    }

    void Refresh()
    {
        // With a count of 2, the rosettes 0 and 1 are opaque and the rest stay at 0.2.
        foreach (var (index, rosette) in Rosettes.Index())
            rosette.Opacity = index < Counter.Value ? 1 : 0.2f;
        // With nothing chosen the button works only while a search runs, and then offers to stop
        // it. With neither a wish nor a search it is shut.
        var (wants, searches) = (Counter.Value > 0 || FastQueueToggle.On, NewGameManager.InRankedQueue);
        RegularDescriptionText.Words = Counter.Value > 0 || searches ? Term("Matchmaking/RegularDescription", Counter.Value) : Term("Matchmaking/ChooseGames");
        SubmitButton.Object.Find<Text>("Label").Words = Term(searches && !wants ? "Matchmaking/StopSearch" : "Matchmaking/Search");
        SubmitButton.Interactable = wants || searches;
    }

    static async Promise Send(int amount, bool fast)
    {
        var hub = Net.MatchMaking;
        try
        {
            // The calls go one after the other, so a refusal of the first leaves the ranked queue
            // as it was. An amount of 0 cancels the ranked search instead of joining.
            await MenuServer.Ask(hub.FastQueue(new(fast)));
            await MenuServer.Ask(amount < 1 ? hub.CancelMatchMaking(new() { GamePrefix = ParameterHolder.Instance.Prefix })
                : hub.JoinQueue(new() { GameRequestCount = amount }));
            // Asked after both changes, so that the toast follows the server's state and not the
            // wish. If 2 games were wanted but neither queue has a place, news is null and no
            // toast comes.
            var places = await MenuServer.Ask(MatchmakingManager.Instance.AskQueues());

            // Players who are paired at once, or have too many games, hear that from the server.
            var news = places.FastQueueMatchMakingRequest?.RequestedGamesCount > 0 ? "Notifications/FastQueueJoined"
                : places.MatchMakingQueueRequest?.RequestedGamesCount > 0 ? "Notifications/MatchmakingJoined"
                : amount < 1 && !fast ? "Notifications/MatchmakingCanceled"
                : null;
            if (news != null)
                NotificationsManager.Instance.NewNotification(Term(news));
        }
        catch (ServerException e)
        {
            Refusals.Tell(e);
        }
    }
}
