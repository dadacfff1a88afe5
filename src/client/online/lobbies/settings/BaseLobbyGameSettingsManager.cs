using korvo.BaseLogic;
using korvo.Logic.QLN;

namespace Vineyard.Client.Online;

/// <summary>
/// The side sheet of the lobbies: either the filters of a search, which are remembered, or the rules of the open lobby, which its host may
/// change. It has the filters that every game has; what derives from it adds the game's own rows.
/// </summary>
public abstract class BaseLobbyGameSettingsManager(LobbySettingsSheet sheet) : Component
{
    readonly List<GameSettingsFilter> filters = [];

    /// <summary>In the order of their numbers.</summary>
    public static IReadOnlyList<Words> Kinds => [Term("GameTypes/Ranked"), Term("GameTypes/Casual")];

    /// <summary>The sheet shows the filters.</summary>
    public bool Filter { get; private set; }
    public string SearchText => sheet.Search.Content;

    public static int FewestSlots => Math.Max(GameParameterHolder.Instance.MinPlayerCount, 2);
    public static int MostSlots => GameParameterHolder.Instance.MaxPlayerCount;
    public static int MinSlots => Preferences.SlotsFilter.On ? Within(Preferences.MinSlots) : FewestSlots;
    public static int MaxSlots => Preferences.SlotsFilter.On ? FastJoinSlots : MostSlots;
    public static int FastJoinSlots => Within(Preferences.MaxSlots);
    public static GameType GameType => Preferences.GameType.Value == (int)GameType.Ranked ? GameType.Ranked : GameType.Casual;
    public static bool FastMode => Preferences.FastMode.On;

    protected static LobbysManager Lobbys => LobbysManager.Instance;
    protected bool HasRows => sheet.Rows.Children.Count > 0;
    /// <summary>What the player sets here holds. A guest can only ask for it.</summary>
    protected bool MayChange => Filter || Lobbys.IsHost;

    public abstract IAdditionalGameData GetSettings();
    public abstract IAdditionalGameDataFilter GetFilters();
    public abstract void UpdateSettings(IAdditionalGameData settings);

    public void Clear()
    {
        Filter = false;
        filters.Clear();
        sheet.Rows.DestroyAllChildren();
        sheet.Show(filters: false);
        sheet.Status.Words = default;
    }

    /// <summary>Rows that are there already stay, with the focus and an open list.</summary>
    public void CreateSettings(bool filter)
    {
        if (HasRows && Filter == filter)
            return;
        Clear();
        Filter = filter;
        sheet.Show(filter);
        if (filter)
            AddFilters();
        AddRules();
        UpdateDependencies();
    }

    public virtual void UpdateDependencies() => sheet.ClearFilters.Object.Active = Filter && AnyFilters();

    public bool AnyFilters() => !string.IsNullOrWhiteSpace(SearchText) || filters.Exists(filter => filter.IsOn);

    public void ClearFilters()
    {
        sheet.Search.Content = "";
        foreach (var filter in filters)
            filter.IsOn = false;
    }

    /// <summary>The host reads the verdict; a guest what comes of the changes.</summary>
    public bool ValidateSettings(IAdditionalGameData settings, int players)
    {
        var checker = new BackendGameLogicController();
        var valid = checker.IsSetupValid(settings, players);
        (sheet.Status.Words, sheet.Status.Color) = Lobbys.IsHost
            ? (Term($"Settings/SetupValidationErrorCode{checker.GetSetupValidationErrorCode(settings, players)}"), valid ? Palette.Gain : Palette.Error)
            : (Term("Lobby/AskTheHost"), Palette.TextSoft);
        return valid;
    }

    public void OnSettingsChanged()
    {
        if (Lobbys.IsHost)
            Lobbys.SendSettings(GetSettings());
    }

    public void OnFiltersChanged()
    {
        UpdateDependencies();
        if (Lobbys.CurrentTab == LobbysManager.Tab.BrowseLobbys)
            Lobbys.ReloadTab();
    }

    protected abstract void AddRules();

    protected override void OnAdded()
    {
        sheet.Search.Changed += _ => OnFiltersChanged();
        sheet.ClearFilters.Clicked += ClearFilters;
    }

    /// <summary>In a search a filter whose switch is remembered; in a lobby a rule with its explanation.</summary>
    protected GameSettingsFilter AddRow(string name, Words words, Flag used, Action? explain = null)
    {
        if (!Filter)
            return sheet.Rows.AddRuleRow(name, words, explain!);
        filters.Add(sheet.Rows.AddFilterRow(name, words, used.On, on =>
        {
            used.On = on;
            OnFiltersChanged();
        }));
        return filters[^1];
    }

    /// <summary>A filter's value has changed. Changing one means wanting that filter.</summary>
    protected void Use(GameSettingsFilter filter)
    {
        if (filter.IsOn)
            OnFiltersChanged();
        else
            filter.IsOn = true;
    }

    void AddFilters()
    {
        AddRow("Friends", Term("Lobby/LobbiesWithFriends"), Preferences.LobbiesWithFriendsFilter);
        if (FewestSlots != MostSlots)
        {
            var slots = AddRow("Slots", Term("Lobby/Slots"), Preferences.SlotsFilter);
            var range = slots.AddRange(FewestSlots, MostSlots);
            range.SetWithoutEvent(Within(Preferences.MinSlots), Within(Preferences.MaxSlots));
            range.Changed += (seats, most) =>
            {
                (most ? Preferences.MaxSlots : Preferences.MinSlots).Value = seats;
                Use(slots);
            };
        }
        var kind = AddRow("Kind", Term("Lobby/GameType"), Preferences.GameTypeFilter);
        kind.AddList(Kinds, (int)GameType).Changed += index =>
        {
            Preferences.GameType.Value = index;
            Use(kind);
        };
        var fast = AddRow("Fast", Term("Lobby/FastMode"), Preferences.FastModeFilter);
        fast.AddValueSwitch(FastMode).Changed += on =>
        {
            Preferences.FastMode.On = on;
            Use(fast);
        };
    }

    static int Within(Preference<int> slots) => Math.Clamp(slots.Value, FewestSlots, MostSlots);
}
