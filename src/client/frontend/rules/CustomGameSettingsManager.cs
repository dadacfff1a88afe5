/*
 * Fills a form with the rules of a new game and keeps rows that depend on each other in step. The
 * constructor builds the rows from the preferences, and their callbacks write each change back. A
 * change to an expansion option passes through Switch, which stores it, turns the extended board
 * on if needed, and has UpdateDependencies settle the other rows. Summary reads the preferences
 * alone and needs no form.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Menus;

namespace Vineyard.Client.Frontend;

/// <summary>The rows of the rules of a new game. Each choice goes to the preferences at once.</summary>
public sealed class CustomGameSettingsManager
{
    /// <summary>The signs of the expansion's options, by their number.</summary>
    public static readonly IReadOnlyList<string> OptionIcons = ["map", "worker", "structure", "star"];
    public static IReadOnlyList<WorkerType> SpecialWorkers => MenuPlayer.SpecialWorkers;

    readonly GameSettingsToggle[] options;
    readonly GameSettingsRow[] workerRows;

    public CustomGameSettingsManager(SceneObject form)
    {
        form.AddSettingsToggle("Shuffle", "shuffle", Term("Settings/ShufflePlayers"), Preferences.Shuffle.On, on => Preferences.Shuffle.On = on, first: true);
        form.AddSettingsToggle("Parents", "parents", Term("Settings/Brambling"), Preferences.Brambling.On, on => Preferences.Brambling.On = on,
            Explain("Settings/BramblingRules"));
        form.AddSettingsLabel("Expansion", Term("Settings/LorvaneFeatures"));
        // The position in the preferences is the option's number throughout: for its sign, its
        // terms and the lookup in Row. An option more than there are signs would throw here.
        options = [.. Preferences.LorvaneOptions.Select((option, i) => form.AddSettingsToggle(
            $"Option {i}", OptionIcons[i], OptionName(i), option.On, on => Switch(i, on), Explain($"Settings/LorvaneOption{i}Rules"), first: i == 0))];
        // Needs has to be set before UpdateDependencies runs at the end, because setting
        // Interactable is what shows the reason.
        Row(LorvaneOptions.ExcludeRegionScoring).Needs = Term("Settings/NeedsExtendedBoard");

        var heading = form.AddSettingsLabel("Workers", Term("Settings/FixedSpecialWorkers"), Explain("Settings/FixedSpecialWorkersRules"));
        heading.Needs = Term("Settings/NeedsSpecialWorkers");
        var pair = form.AddRow("Pair", 12).Sized(200, 40);
        // Random comes first, so a stored 0 means no fixed worker and 1 stands for the first of
        // SpecialWorkers.
        Words[] kinds = [Term("WorkerTypes/Random"), .. SpecialWorkers.Select(type => Term($"WorkerTypes/{type}"))];
        // The label is the last character of the preference's key.
        workerRows = [heading, .. Preferences.FixedSpecialWorkers.Select(choice =>
            pair.AddSettingsDropdown(choice.Key, Literal(choice.Key[^1..]), kinds, choice.Value, index => choice.Value = index).Sized(182, 40))];
        UpdateDependencies();
    }

    /// <summary>The rules that are on, in one line.</summary>
    public static Words Summary
    {
        get
        {
            // Without the extended board no option is listed, though one may still be stored as
            // on: ExcludeRegionScoring is merely disabled then, not switched off.
            var board = Preferences.ExtendedBoard.On;
            var on = Enumerable.Range(0, OptionIcons.Count).Where(i => board && Preferences.LorvaneOptions[i].On).Select(OptionName);
            return Words.Join(" · ", [
                board ? default : Term("NewGame/RulesBase"), .. on,
                Preferences.Brambling.On ? Term("Settings/Brambling") : default, Preferences.Shuffle.On ? Term("Settings/ShufflePlayers") : default]);
        }
    }

    public static Words OptionName(int option) => Term($"Settings/LorvaneOption{option}");

    void Switch(int option, bool on)
    {
        Preferences.LorvaneOptions[option].On = on;
        if (on)
            Row(LorvaneOptions.ExtendedBoard).IsOn = true;
        UpdateDependencies();
    }

    void UpdateDependencies()
    {
        var board = Row(LorvaneOptions.ExtendedBoard).IsOn;
        // Switching these rows off notifies, so Switch stores the change as well.
        if (!board)
            Row(LorvaneOptions.SpecialWorkers).IsOn = Row(LorvaneOptions.StructureCards).IsOn = false;
        Row(LorvaneOptions.ExcludeRegionScoring).Interactable = board;
        foreach (var row in workerRows)
            row.Interactable = Row(LorvaneOptions.SpecialWorkers).IsOn;
    }

    GameSettingsToggle Row(LorvaneOptions option) => options[(int)option];

    static Action Explain(string term) => () => LoadingBlockerManager.Tell(Term(term));
}
