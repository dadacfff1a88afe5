/*
 * Keeps the rows for this game's own rules in step with stored preferences, as search filters, or
 * with the rules of a lobby. AddRules builds the rows, and the fields that hold them are null or
 * empty before that, so the other methods look at HasRows first. A click goes from a control's
 * Changed event through Change, which stores the value, or puts a guest's rows back and writes to
 * the chat. UpdateSettings goes the other way and sets the controls without events, so that rules
 * which arrive aren't stored or sent again.
 */
using korvo.BaseLogic;
using korvo.Logic.QLN;
using Vineyard.Client.Frontend;

namespace Vineyard.Client.Online;

/// <summary>This game's rules, as filters or as those of a lobby. A guest's change springs back, and goes to the host as a line in the chat.</summary>
public sealed class LobbyGameSettingsManager(LobbySettingsSheet sheet) : BaseLobbyGameSettingsManager(sheet)
{
    /// <summary>
    /// Options stand here in the order of Preferences.LorvaneOptions, and ToggleOf finds one by its
    /// number in the enum, so both orders must agree.
    /// </summary>
    Toggle brambling = null!;
    (GameSettingsFilter Row, Toggle Toggle)[] options = [];
    GameSettingsFilter workerRow = null!;
    Dropdown[] workers = [];

    /// <summary>What the rows show; without rows, what is remembered.</summary>
    public override IAdditionalGameData GetSettings() => new QLNAdditionalData
    {
        GameType = GameType,
        Brambling = HasRows ? brambling.On : Preferences.Brambling.On,
        LorvaneOptions = [.. HasRows ? options.Select(option => option.Toggle.On) : Preferences.LorvaneOptions.Select(option => option.On)],
        SpecialWorkers = [.. (HasRows ? workers.Select(list => list.Value) : Preferences.FixedSpecialWorkers.Select(choice => choice.Value))
            .Select(entry => (WorkerType)(entry + 1)).Where(CustomGameSettingsManager.SpecialWorkers.Contains)],
    };

    /// <summary>
    /// Says only which rules a search looks at; the values to look for come from GetSettings.
    /// </summary>
    public override IAdditionalGameDataFilter GetFilters() => new QLNAdditionalDataFilter
    {
        GameType = Preferences.GameTypeFilter.On,
        Brambling = Preferences.BramblingFilter.On,
        LorvaneOptions = [.. Preferences.LorvaneOptions.Select((_, option) => Preferences.LorvaneOptionFilter(option).On)],
        SpecialWorkers = Preferences.FixedSpecialWorkersFilter.On,
    };

    public override void UpdateSettings(IAdditionalGameData settings)
    {
        // Rules of another type are ignored, and the rows stay as they are.
        if (!HasRows || settings is not QLNAdditionalData rules)
            return;
        brambling.SetWithoutEvent(rules.Brambling);
        // A missing list, or one shorter than the rows, leaves the remaining options off.
        foreach (var (i, option) in options.Index())
            option.Toggle.SetWithoutEvent(rules.LorvaneOptions?.ElementAtOrDefault(i) ?? false);
        // Undoes the shift of GetSettings: a worker with the number 3 shows entry 2, and
        // GetSettings turns entry 2 into 3 again. A list without a worker shows entry 0, the
        // random one.
        foreach (var (i, list) in workers.Index())
            list.SetWithoutEvent(i < rules.SpecialWorkers.Count ? (int)rules.SpecialWorkers[i] - 1 : 0);
        // The events that would lead here were held back, so which rows can be used is worked out
        // now.
        UpdateDependencies();
    }

    /// <summary>What this switches off is stored and sent like any other change.</summary>
    public override void UpdateDependencies()
    {
        if (HasRows && MayChange)
        {
            var board = ToggleOf(LorvaneOptions.ExtendedBoard).On;
            // Setting On raises Changed, which comes back here through SetOption. Region scoring
            // is only locked below and keeps its value.
            if (!board)
                ToggleOf(LorvaneOptions.SpecialWorkers).On = ToggleOf(LorvaneOptions.StructureCards).On = false;
            options[(int)LorvaneOptions.ExcludeRegionScoring].Row.Interactable = board;
            workerRow.Interactable = ToggleOf(LorvaneOptions.SpecialWorkers).On;
        }
        base.UpdateDependencies();
    }

    protected override void AddRules()
    {
        var parents = AddRule("Parents", "Brambling", Preferences.BramblingFilter);
        // A filter starts with its remembered value, a lobby's rule starts off until
        // UpdateSettings brings the agreed ones.
        brambling = parents.AddValueSwitch(Filter && Preferences.Brambling.On);
        brambling.Changed += on => Change(parents, () => Preferences.Brambling.On = on, Wish(on, "Pick Your Parents"));

        options = [.. Preferences.LorvaneOptions.Select((stored, i) =>
        {
            var row = AddRule($"Option {i}", $"LorvaneOption{i}", Preferences.LorvaneOptionFilter(i));
            var toggle = row.AddValueSwitch(Filter && stored.On);
            toggle.Changed += on => Change(row, () => SetOption(i, on), Wish(on, Localization.InEnglish(CustomGameSettingsManager.OptionName(i).TermName!)));
            return (row, (Toggle)toggle);
        })];

        workerRow = AddRule("Workers", "FixedSpecialWorkers", Preferences.FixedSpecialWorkersFilter);
        workers = workerRow.AddWorkerLists(Filter);
        foreach (var (list, stored) in workers.Zip(Preferences.FixedSpecialWorkers))
        {
            if (Filter)
                list.SetWithoutEvent(stored.Value);
            list.Changed += entry => Change(workerRow, () => stored.Value = entry,
                $"Please set <b>{Localization.InEnglish(list.Options[entry].TermName!)}</b> as a fixed special worker.");
        }
    }

    Toggle ToggleOf(LorvaneOptions option) => options[(int)option].Toggle;

    /// <summary>
    /// One key serves two texts: "Brambling" names the row by "Settings/Brambling" and explains it
    /// by "Settings/BramblingRules".
    /// </summary>
    GameSettingsFilter AddRule(string name, string rule, Flag used) =>
        AddRow(name, Term("Settings/" + rule), used, () => LoadingBlockerManager.Tell(Term($"Settings/{rule}Rules")));

    void SetOption(int option, bool on)
    {
        Preferences.LorvaneOptions[option].On = on;
        // The board must be on before the dependencies are worked out, or they would switch
        // special workers off again at once. For the board itself this sets the value it already
        // has, which must raise no event, or the calls would never end.
        if (on)
            ToggleOf(LorvaneOptions.ExtendedBoard).On = true;
        UpdateDependencies();
    }

    /// <param name="wish">What a guest writes in its place.</param>
    void Change(GameSettingsFilter row, Action store, string wish)
    {
        if (!MayChange)
        {
            // The control has already moved, so the agreed rules are put back over it.
            if (Lobbys.CurrentLobby?.GameSettings is { } agreed)
                UpdateSettings(agreed);
            Lobbys.SendChatMessage(wish);
            return;
        }
        // Storing an option can switch others, whose own Change then runs to its end inside this
        // one, so a single click can report several changes.
        store();
        if (Filter)
            Use(row);
        else
            OnSettingsChanged();
    }

    // Wishes are in English, as the host's language isn't known.
    static string Wish(bool on, string rule) => $"Please {(on ? "enable" : "disable")} <b>{rule}</b>.";
}
