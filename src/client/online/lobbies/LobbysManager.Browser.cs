/*
 * Fills the lobby list for two of the signs, creates a lobby from the form, and joins or opens
 * several in one go. Both lists run through FillLobbyList, which shows the waiting state, then the
 * rows, a "none" text or the refusal. The toolbar's handlers store a preference and reload the
 * tab, so the list is asked for afresh. Creating depends on two values that arrive separately from
 * the server: the player's ranking and the number of lobbies they may still host.
 */
using korvo.BaseLogic.korvoMessaging.Signals;
using Vineyard.Client.Network;

namespace Vineyard.Client.Online;

// Finding lobbies, and opening new ones.
public sealed partial class LobbysManager
{
    /// <summary>
    /// Below zero, so UpdateCreateButton keeps the button off until the statistics have brought a
    /// real score; a score of 0 passes.
    /// </summary>
    const int Unrated = -1;

    int yourRanking = Unrated;
    (int Public, int Mine) counted;
    readonly Replies listing = new();

    public void OnHideFullChanged(bool hide)
    {
        Preferences.LobbyHideFull.On = hide;
        ReloadTab();
    }

    public void OnSortingChanged(int order)
    {
        // Search turns this number into a kind and a direction: 3 gives (3 + 1) / 2 = 2, falling,
        // and 4 gives 5 / 2 = 2 too, but ascending. 0 gives kind 0.
        Preferences.LobbySorting.Value = order;
        ReloadTab();
    }

    public void OnCreateLobbyClicked() =>
        _ = WaitFor(Net.Lobby.CreateLobby(Form.Setup(yourRanking, Settings.GetSettings())), reply => ShowLobby(reply.Lobby!, reply.Players));

    public void DeclineInvite(MiniLobbyController row)
    {
        // The row goes before the server has agreed. If it refuses, the reload brings back what it
        // still has, unless the list has gone out of use meanwhile.
        List.Remove(row);
        _ = Send(Net.Lobby.LobbyInvite(new(row.Lobby.Id, Me, cancelled: true)), done: reply => _ = UpdateLobbysInfo(), failed: () =>
        {
            if (List.Live)
                ReloadTab();
        });
    }

    /// <summary>Takes seats in so many of the listed lobbies, and opens new ones for the rest if that is wanted.</summary>
    public async Promise FastJoin(int count, bool create)
    {
        LoadingBlockerManager.Instance.ShowBlock(Term("Generic/Named", Term("Lobby/FastJoin"), count));
        var listed = List.Rows.Select(row => row.Lobby).Where(lobby => lobby.HasSeatFor(Me)).Take(count).ToList();
        // With a count of 5, 2 lobbies listed and 2 left to host, Clamp(2, 0, 3) opens 2. Take
        // keeps the listed ones within the count, so the upper bound stays at zero or more for any
        // count that isn't negative.
        var opened = create ? Math.Clamp(remainingLobbysToHost, 0, count - listed.Count) : 0;
        // Each failure overwrites the refusal, so the last one is told, and that just when nothing
        // was joined or created.
        var (lobbysJoined, lobbysCreated, refusal) = (0, 0, Term("Lobby/FastJoinNone"));
        foreach (var lobby in listed)
        {
            // Somebody who holds a slot already, as with a reserved seat, names themselves as its
            // old player; otherwise the old player is the empty Guid.
            var reply = await Net.Lobby.SetLobbySlot(new(lobby.Id, AnySeat, lobby.Slots.Contains(Me) ? Me : Guid.Empty, Me, reservation: false));
            if (reply.IsError)
                refusal = Why(reply);
            else
                lobbysJoined++;
        }
        for (var i = 0; i < opened; i++)
        {
            var reply = await Net.Lobby.CreateLobby(FastJoinSetup());
            if (reply.IsError)
                refusal = Why(reply);
            else
                lobbysCreated++;
        }

        LoadingBlockerManager.Instance.HideBlock();
        if (lobbysJoined + lobbysCreated == 0)
        {
            ReloadTab();
            _ = YesNoActionPanelManager.Instance.Tell(refusal);
            return;
        }
        GoToTab(Tab.MyLobbys);
        // For a count of 5 with 2 listed and 1 opened, all three parts appear, since 2 + 1 < 5.
        // The numbers told are successes, so they can be lower than the numbers tried.
        var summary = Words.Join(" ",
            Term("Lobby/FastJoinMessage", lobbysJoined),
            create && listed.Count < count ? Term("Lobby/FastJoinCreate", lobbysCreated) : default,
            create && listed.Count + opened < count ? Term("Lobby/FastJoinLimit", HostingLimit) : default) + Literal(".");
        Db.Log(summary.ToString(), this);
        _ = YesNoActionPanelManager.Instance.Tell(summary);
    }

    void ShowPublicLobbys()
    {
        HideAllBut(Panels.LobbyList | Panels.Settings);
        List.ShowTools(true);
        Settings.CreateSettings(filter: true);
        ListPublicLobbys();
    }

    void ListPublicLobbys()
    {
        // Hiding full lobbies or choosing an order needs the filtering request too, but the title
        // and the "none" text speak of filters only when rules are filtered.
        var (filtered, hideFull, order) = (Settings.AnyFilters(), List.HideFull.On, List.Sorting.Value);
        FillLobbyList(
            filtered || hideFull || order > 0 ? Net.Lobby.FilterPublicLobbys(Search(hideFull, order)) : Net.Lobby.PublicLobbys(),
            filtered ? "Lobby/FilteredLobbys" : "Lobby/PublicLobbys", filtered ? "Lobby/NoneFits" : "Lobby/NoneFound");
    }

    void ShowMyLobbys()
    {
        HideAllBut(Panels.LobbyList);
        List.ShowTools(false);
        ListMyLobbys();
    }

    void ListMyLobbys() => FillLobbyList(Net.Lobby.MyLobbys(), "Lobby/MyLobbys", "Lobby/NoneFound");

    /// <summary>"No lobby here yet" doesn't stay beside a sign that has begun to count some. Rows stay as they are, under the pointer.</summary>
    void FollowLobbies((int Public, int Mine) count)
    {
        // Any tab but MyLobbys is compared by the public count. The new count is stored even if
        // nothing is refilled, so the next comparison starts from it.
        var changed = CurrentTab == Tab.MyLobbys ? count.Mine != counted.Mine : count.Public != counted.Public;
        counted = count;
        if (changed && List.SaysNone)
            (CurrentTab == Tab.MyLobbys ? (Action)ListMyLobbys : ListPublicLobbys)();
    }

    void FillLobbyList(Task<ValueOrError<CompactLobbyListReplySignal>> call, string title, string none)
    {
        List.ShowWaiting();
        // A reply without a list is shown as an empty one, while an error gets its own display
        // with ReloadTab to go on from.
        listing.Anew().Await(call, reply =>
        {
            if (reply.IsError)
                List.ShowFailure(Term(title), Why(reply), ReloadTab);
            else
                List.Show(reply.Value.Lobbys ?? [], Term(title), Term(none));
        });
    }

    /// <param name="order">0 is mixed. Then come two entries for each kind of order, the falling one first.</param>
    LobbyFilterSignal Search(bool hideFull, int order) => new()
    {
        Name = Settings.SearchText,
        MinSlots = BaseLobbyGameSettingsManager.MinSlots,
        MaxSlots = BaseLobbyGameSettingsManager.MaxSlots,
        LobbiesWithFriends = Preferences.LobbiesWithFriendsFilter.On,
        FilterType = Preferences.GameTypeFilter.On,
        Type = BaseLobbyGameSettingsManager.GameType,
        FilterFastMode = Preferences.FastModeFilter.On,
        FastMode = BaseLobbyGameSettingsManager.FastMode,
        GameSettings = Settings.GetSettings(),
        GameSettingsFilter = Settings.GetFilters(),
        SortingMode = (LobbySortingMode)((order + 1) / 2),
        Ascending = order > 0 && order % 2 == 0,
        HideFull = hideFull,
    };

    LobbySetupSignal FastJoinSetup() => new()
    {
        Name = PPrefs.HasKey(Preferences.ProfileName.Key) ? Term("Lobby/PlayersLobby", Preferences.ProfileName.Value).ToString() : Term("Lobby/Unnamed").ToString(),
        Type = BaseLobbyGameSettingsManager.GameType,
        FastMode = BaseLobbyGameSettingsManager.FastMode,
        OpenForPublic = true,
        SlotCount = BaseLobbyGameSettingsManager.FastJoinSlots,
        MinRP = yourRanking,
        MaxRP = yourRanking,
        Autostart = true,
        GameSettings = Settings.GetSettings(),
    };

    void ShowCreateLobby()
    {
        HideAllBut(Panels.Create);
        Form.ShowHost(GetMeAsPlayer());
        // The form is on show before the ranking is known. A reply without statistics leaves the
        // ranking and the button as they were.
        Net.GameBase.Statistics(new() { UserId = Me, Game = ParameterHolder.Instance.Prefix }).Done(reply =>
        {
            if (reply.GameStatistics is not { } statistics)
                return;
            yourRanking = statistics.CurrentELOScore;
            Form.Ranking.Words = Term("Lobby/YourRanking", yourRanking);
            UpdateCreateButton();
        });
    }

    /// <summary>
    /// Called when the counts are cleared, when they arrive and when the ranking arrives, because
    /// either condition may be met last.
    /// </summary>
    void UpdateCreateButton() => Form.Create.Interactable = remainingLobbysToHost >= 1 && yourRanking >= 0;
}
