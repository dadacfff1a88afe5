/*
 * Checks that switching the language at run time gives the same screen as starting in that
 * language. Each test hands Compare a function that starts a client and names the places to open.
 * Compare runs it twice, first in English and then in German, and notes the visible texts of each
 * place after a switch to German. The two sets of notes must agree in wording and position.
 */
using System.Globalization;
using korvo.Logic.QLN;
using Vineyard.Client.Session;
using Vineyard.Client.Settings;
using Vineyard.Client.Table;
using Vineyard.Dev;

namespace Vineyard.Client.Tests.Menus;

/// <summary>What is open when the language changes has to look as if it had been opened in that language.</summary>
public class LanguageTests
{
    /// <summary>
    /// Keyed by the name that appears in a fault. The actions work on whatever client is running,
    /// so they are used for both runs; "details" needs at least one interactable action, or First
    /// throws.
    /// </summary>
    static readonly Dictionary<string, Action<Headless>> Panels = new()
    {
        ["glossary"] = host => host.Click("GlossaryButton"),
        ["history"]  = _ => HistoryController.Instance.ToggleHistory(),
        ["mat"]      = _ => PlantController.Instance.TogglePersonalPlan(),
        ["map"]      = _ => InfluenceMapManager.Instance.OnMapClicked(),
        ["regions"]  = _ => InfluenceMapManager.Instance.With(map => map.OnMapClicked()).OnDetailsClicked(),
        ["details"]  = _ => BoardActionController.Instance.Actions.First(action => action.GrandeArea.Interactable).ShowActionDetails(),
        ["fence"]    = _ => WakeUpController.Instance.OnSmallBoardClicked(),
        ["options"]  = host => host.Click("OptionsButton"),
        ["board"]    = _ => { },
        ["menu"]     = _ => MainGameScreenManager.Instance.ToMenuView(),
        ["rules"]    = _ => BoardActionController.Instance.ToggleInfo(),
        ["scores"]   = _ => EndGameScreenManager.Instance.ShowScoreDuringGame(),
    };

    [Fact]
    public void EveryPlaceOfTheMenuFollowsTheLanguage()
    {
        // Nothing has to be closed here, since opening the next place leaves the last one.
        Compare(() =>
        {
            var visit = new Visit();
            return (visit, visit.Host, visit.Host.Find("Bar/Places").Children.Where(tab => tab.Active).Select(tab => (tab.Name, (Action)(() => visit.OpenPlace("Bar/" + tab.Name)))));
        }, _ => { });
    }

    [Fact]
    public void TheTableAndWhatIsOpenOverItFollowTheLanguage()
    {
        Compare(() =>
        {
            var table = new PlayedTable(1280, 720);
            table.Host.FrameTime = 0.1f;
            table.Start(4, extended: true, structureCards: true);
            // Plays on to a summer worker placement in year 2, a point at which the board has
            // something to offer the "details" panel.
            table.PlayUntilAsked<InteractionPlaceWorkerCommand>(year: 2, Season.Summer);
            return (table, table.Host, Panels.Select(panel => (panel.Key, (Action)(() => panel.Value(table.Host)))));
        }, host => host.Type(Key.Escape).Run(1));
    }

    static void Compare(Func<(IDisposable, Headless, IEnumerable<(string, Action)>)> begin, Action<Headless> close)
    {
        // A place's name is the key in both, so both runs must offer the same places; a name
        // missing from the first would throw when the faults are gathered.
        var (switched, fresh) = (new Dictionary<string, List<string>>(), new Dictionary<string, List<string>>());
        foreach (var (language, seen) in new[] { ("en", switched), ("de", fresh) })
        {
            // Set before the client begins, so that in the second run the texts are German from
            // the outset.
            Localization.Language = language;
            var (client, host, places) = begin();
            using (client)
            {
                // The list is fixed before anything is opened, because the query reads the live
                // scene.
                foreach (var (name, open) in places.ToList())
                {
                    host.Run(1);
                    open();
                    host.Run(1.5);
                    // In the English run this is the switch under test; in the German run the
                    // language stays as it is.
                    OptionsManager.Instance.ToggleLanguage("de");
                    host.Run(0.5);
                    // Collected at once, as Texts is lazy and the language goes back on the next
                    // line.
                    seen[name] = [.. Texts(host.Stage.Root)];
                    OptionsManager.Instance.ToggleLanguage(language);
                    // "board" opens nothing that Escape could close, and what "rules" toggles is
                    // left as it stands.
                    if (name is not ("board" or "rules"))
                        close(host);
                }
            }
        }
        // Compares as sets, both ways, so order and repeats don't count. A text that is right but
        // has moved gives two lines, one "lacks" with the German place and one "has" with the
        // place after the switch.
        var faults = fresh.SelectMany(place => place.Value.Except(switched[place.Key]).Select(text => $"{place.Key} lacks {text}")
            .Concat(switched[place.Key].Except(place.Value).Select(text => $"{place.Key} has   {text}"))).ToList();
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>
    /// Leaves out texts without a Latin letter, such as a bare "12", tooltips, and what is nearly
    /// or wholly transparent. The centre is rounded to whole units, so 10.4 and 10.2 count as the
    /// same place.
    /// </summary>
    static IEnumerable<string> Texts(SceneObject root) =>
        from text in root.AllBelow<Text>()
        where text.Content.Any(char.IsAsciiLetter) && !text.Object.Path.Contains("Tooltip layer", StringComparison.Ordinal) && CanvasGroup.OpacityOf(text.Object) > 0.1f
        select string.Create(CultureInfo.InvariantCulture, $"{text.Object.Path} \"{text.Content}\" {text.Object.Centre.X:0} {text.Object.Centre.Y:0}");
}
