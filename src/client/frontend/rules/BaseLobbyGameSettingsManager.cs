/*
 * Runs the side sheet in its two modes, which CreateSettings chooses between by emptying the rows
 * and building them anew. Filters live in the preferences: a changed row stores its value, then
 * OnFiltersChanged refreshes the sheet and reloads the lobbies. Rules go the other way, from the
 * rows through GetSettings to SendSettings, and only for the host. Derived classes supply the rows
 * of the game and the calls to the server.
 */
using korvo.BaseLogic;
using korvo.Logic.QLN;

namespace Vineyard.Client.Frontend;

/// <summary>
/// The side sheet of the lobbies: either the filters of a search, which are remembered, or the rules of the open lobby, which its host may
/// change. The lobbies derive from it, and add the game's own rows.
/// </summary>
public abstract class BaseLobbyGameSettingsManager(LobbySettingsSheet sheet) : Component
{
    readonly List<GameSettingsFilter> filters = [];

    /// <summary>The sheet shows the filters.</summary>
    public bool Filter { get; private set; }
    public string SearchText => sheet.Search.Content;

    /// <summary>
    /// A lobby has at least two seats, even if the game can be played alone.
    /// </summary>
    public static int FewestSlots => Math.Max(GameParameterHolder.Instance.MinPlayerCount, 2);
    public static int MostSlots => GameParameterHolder.Instance.MaxPlayerCount;
    /// <summary>
    /// With the filter off, the search spans the full range that the game allows, whatever numbers
    /// are stored.
    /// </summary>
    public static int MinSlots => Preferences.SlotsFilter.On ? Within(Preferences.MinSlots) : FewestSlots;
    public static int MaxSlots => Preferences.SlotsFilter.On ? FastJoinSlots : MostSlots;
    /// <summary>
    /// Uses the stored number even when the slots filter is off, unlike MaxSlots.
    /// </summary>
    public static int FastJoinSlots => Within(Preferences.MaxSlots);
    /// <summary>
    /// The dropdown's index is stored and cast here, so the order of its entries in AddFilters must
    /// match the values of GameType.
    /// </summary>
    public static GameType GameType => (GameType)Preferences.GameType.Value;
    public static bool FastMode => Preferences.FastMode.On;

    protected SceneObject Content => sheet.Rows;
    protected abstract bool IsHost { get; }

    public abstract IAdditionalGameData GetSettings();
    public abstract IAdditionalGameDataFilter GetFilters();

    public void Clear()
    {
        Filter = false;
        // Goes together with destroying the rows, or AnyFilters would still count filters that are
        // gone.
        filters.Clear();
        sheet.Rows.DestroyAllChildren();
        UpdateDependencies();
    }

    public virtual void CreateSettings(bool filter)
    {
        // Filters already on show are kept as they are, while rules are rebuilt at each call.
        if (Filter && filter) return;
        Clear();
        Filter = filter;
        if (filter) AddFilters();
        UpdateDependencies();
    }

    public virtual void UpdateSettings(IAdditionalGameData settings) => UpdateDependencies();

    public virtual void UpdateDependencies()
    {
        sheet.Title.Words = Term(Filter ? "Lobby/Filters" : "Lobby/Settings");
        sheet.Show(Filter);
        sheet.ClearFilters.Object.Active = Filter && AnyFilters();
        sheet.Status.Object.Active = !Filter && IsHost;
    }

    public virtual bool AnyFilters() => !string.IsNullOrWhiteSpace(SearchText) || filters.Exists(filter => filter.IsOn);

    public virtual void ClearFilters()
    {
        sheet.Search.Content = "";
        foreach (var filter in filters) filter.IsOn = false;
    }

    public bool ValidateSettings(IAdditionalGameData settings, int players)
    {
        var checker = new BackendGameLogicController();
        // The validator's code picks the text for the status, and the result below comes from a
        // second question to the same validator.
        sheet.Status.Words = Term($"Settings/SetupValidationErrorCode{checker.GetSetupValidationErrorCode(settings, players)}");
        return checker.IsSetupValid(settings, players);
    }

    public void OnSettingsChanged()
    {
        if (IsHost) SendSettings(GetSettings());
    }

    public void OnFiltersChanged()
    {
        UpdateDependencies();
        ReloadLobbies();
    }

    /// <summary>Tells the server the host's rules, and shows the lobby with them.</summary>
    protected abstract void SendSettings(IAdditionalGameData settings);
    protected abstract void ReloadLobbies();
    protected abstract void FastJoin(int games, bool create);

    protected override void Wake()
    {
        sheet.Search.Changed += _ => OnFiltersChanged();
        sheet.ClearFilters.Clicked += ClearFilters;
        sheet.Join.Clicked += () => FastJoin(sheet.Games.Value, sheet.AlsoCreate.On);
        UpdateDependencies();
    }

    /// <summary>Adds a filter whose switch is remembered.</summary>
    protected GameSettingsFilter AddFilter(Flag used)
    {
        // The switch is stored before the lobbies reload, so that the new search already reads it.
        filters.Add(Content.AddSettingsFilter(used.Key, filter: true, used.On, on =>
        {
            used.On = on;
            OnFiltersChanged();
        }));
        return filters[^1];
    }

    /// <summary>Stores a filter's new value. Who changes one wants that filter.</summary>
    protected void Use(GameSettingsFilter filter, Action store)
    {
        // The value must be stored first, because either branch may start a search with it. A
        // filter that was off is switched on, and its own callback from AddFilter then does the
        // reload.
        store();
        if (filter.IsOn) OnFiltersChanged();
        else filter.IsOn = true;
    }

    void AddFilters()
    {
        AddFilter(Preferences.LobbiesWithFriendsFilter).Content.AddFormRow("Friends", null, Term("Lobby/LobbiesWithFriends"), first: true);
        // When the game allows a single number of players there is nothing to choose, and the row
        // is left out.
        if (FewestSlots != MostSlots)
        {
            var slots = AddFilter(Preferences.SlotsFilter);
            var range = slots.Content.AddSettingsRange("Slots", Term("Lobby/Slots"), FewestSlots, MostSlots);
            // Set without an event, since showing the stored numbers would otherwise count as a
            // choice and switch the filter on.
            range.SetWithoutEvent(Within(Preferences.MinSlots), Within(Preferences.MaxSlots));
            range.Changed += (seats, most) => Use(slots, () => (most ? Preferences.MaxSlots : Preferences.MinSlots).Value = seats);
        }
        var kind = AddFilter(Preferences.GameTypeFilter);
        kind.Content.AddSettingsDropdown("GameType", default, [Term("GameTypes/Ranked"), Term("GameTypes/Casual")], Preferences.GameType.Value,
            index => Use(kind, () => Preferences.GameType.Value = index), width: 190);
        var fast = AddFilter(Preferences.FastModeFilter);
        fast.Content.AddSettingsToggle("FastMode", null, Term("Lobby/FastMode"), FastMode, on => Use(fast, () => Preferences.FastMode.On = on), first: true);
    }

    /// <summary>
    /// Stored numbers may lie outside what this game allows: with 2 to 5 seats, a stored 7 counts
    /// as 5. Clamp throws if the least exceeds the most, so MaxPlayerCount must be at least 2.
    /// </summary>
    static int Within(Preference<int> slots) => Math.Clamp(slots.Value, FewestSlots, MostSlots);
}
