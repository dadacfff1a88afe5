/*
 * Builds the sheet of the side column that shows either search filters or a lobby's rules, and the
 * two kinds of rows in it. A filter is a plate with a plus or minus, a rule is a lined row with an
 * info button. Both become a GameSettingsFilter with a Content area, so the switches, lists and
 * ranges below can be added to either kind. AddLobbySettings makes the widgets once, and
 * LobbySettingsSheet.Show then changes which of them are seen and where the rows begin.
 */
using Vineyard.Client.Frontend;
using static Vineyard.Client.Look.Signposts;

namespace Vineyard.Client.Online;

/// <summary>The parts of the lobbies' filters and rules.</summary>
public sealed record LobbySettingsSheet(Button ClearFilters, InputField Search, Text Status, SceneObject Rows)
{
    /// <summary>The search field belongs to the filters, the status to the rules.</summary>
    public void Show(bool filters)
    {
        Search.Object.Active = filters;
        Status.Object.Active = !filters;
        // Hidden in both cases, so whoever wants the button must show it after this call.
        ClearFilters.Object.Active = false;
        // The rows begin below what is shown above them: the search field ends at 46 + 28 = 74 and
        // the filters start at 82, the status ends at 42 + 30 = 72 and the rules start at 76.
        Rows.Fill(filters ? 10 : 14, filters ? 82 : 76, filters ? 10 : 14, 0).Get<Stack>()!.Spacing = filters ? Space.S : 0;
    }
}

static class LobbySettingsLayout
{
    const float FilterHeight = 30, RuleHeight = 40, SmallList = 24;

    /// <summary>Fills a sheet of the side column, below its heading.</summary>
    public static LobbyGameSettingsManager AddLobbySettings(this IElement sheet)
    {
        // The root covers the whole sheet, heading included, so the tops below count from the
        // sheet's own top; the pill at 11 lies beside the heading.
        var root = sheet.Object.Add("Settings").Fill();
        return root.Add(new LobbyGameSettingsManager(new(
            root.AddFlatPill("ClearFilters", Term("Lobby/ClearFilters")).At(Side - 106, 11, 96, 25),
            root.AddSearchField("Search", Term("Lobby/SearchName")).At(10, 46, Side - 20, 28),
            root.AddText("Status", default, Lettering.Tooltip).At(14, 42, Side - 28, 30).With(text => text.Balanced = true),
            root.AddColumn("Rows").With(rows => rows.Stretches = true).Object)));
    }

    /// <summary>Plus takes it into the search, minus takes it out.</summary>
    public static GameSettingsFilter AddFilterRow(this SceneObject rows, string name, Words words, bool on, Action<bool> changed)
    {
        var tag = rows.AddPlate(name).Sized(200, FilterHeight);
        var content = tag.Object.Add("Content").At(0, 0, Side - 20, FilterHeight);
        var disc = content.AddShape("Use").CentredAt(16, FilterHeight / 2, 19, 19);
        (disc.Ellipse, disc.Shadows) = (true, Shadows.Token);
        var icon = disc.AddImage("Icon").Centred(10.5f, 10.5f);
        disc.Object.Add<FocusRing>();
        // Show only paints the plate; what the choice means is left to the handler of Changed.
        var use = disc.Object.Add(new Toggle(on, Show) { Colors = StateColors.None });
        use.Changed += changed;
        content.AddText("Name", words, Lettering.FilterName).Fill(32, 0, 0, 0).OneLine(Align.Start);
        // Paints the first state, once the disc and its icon exist.
        Show(on);
        return tag.Object.Add(new GameSettingsFilter(content, use));

        void Show(bool used)
        {
            (tag.Fill, tag.Line, tag.LineWidth) = used ? (Palette.ChosenPlate, Palette.Chosen, Stroke.Chosen) : (Palette.Plate, Color.Clear, 0f);
            disc.Fill = used ? Palette.Chosen : Palette.Paper;
            icon.Picture = Icons.Picture(used ? "minus" : "plus");
        }
    }

    public static GameSettingsFilter AddRuleRow(this SceneObject rows, string name, Words words, Action explain)
    {
        var row = rows.Add(name).Sized(200, RuleHeight);
        row.AddShape("Line", Palette.SheetLine).At(0, -0.6f, Side - 28, 1.2f);
        row.AddRoundButton("Info", "info", flat: true).CentredAt(10, RuleHeight / 2, 22, 22).Clicked += explain;
        // Lies over the whole row, so the name starts at 28, clear of the info button, which ends
        // at 10 + 11 = 21.
        var content = row.Add("Content").At(0, 0, Side - 25, RuleHeight);
        content.AddText("Name", words, Lettering.Typed).Fill(28, 0, 0, 0).OneLine(Align.Start);
        // A rule has no toggle for its use, unlike a filter, which can be left out of the search.
        return row.Add(new GameSettingsFilter(content, null));
    }

    public static Switch AddValueSwitch(this GameSettingsFilter row, bool on) =>
        row.Content.AddSwitch("Switch", on).AtRightEnd(4);

    public static Dropdown AddList(this GameSettingsFilter row, IReadOnlyList<Words> entries, int value) =>
        row.AddSmallList("List", entries, value).OnPaper().Sized(104, SmallList).AtRightEnd(4);

    public static GameSettingsRange AddRange(this GameSettingsFilter row, int min, int max)
    {
        // Both ends are included: 2 to 5 gives four entries, and entry 3 stands for 5. An entry is
        // only the distance from min, so min is handed on with the lists.
        Words[] numbers = [.. Enumerable.Range(min, max - min + 1).Select(number => (Words)number)];
        // Placed from the right end without gaps: the upper list takes 4 to 46, the word between
        // them 46 to 66, and this list 66 to 108.
        var least = row.AddSmallList("Min", numbers).OnPaper().Sized(42, SmallList).AtRightEnd(66);
        row.Content.AddText("To", Term("Lobby/RangeTo"), Lettering.Note, Palette.TextSoft).Sized(20, SmallList).AtRightEnd(46).OneLine();
        return row.Object.Add(new GameSettingsRange(least, row.AddSmallList("Max", numbers).OnPaper().Sized(42, SmallList).AtRightEnd(4), min));
    }

    /// <summary>Two lists below the row's name. Among a lobby's rules they have room for the workers' signs.</summary>
    public static Dropdown[] AddWorkerLists(this GameSettingsFilter row, bool filter)
    {
        // Makes room for the line of lists: a filter grows from 30 to 62, a rule from 40 to 72.
        row.Sized(200, row.Object.Height + 32);
        // Random comes first, so entry n stands for SpecialWorkers[n - 1]. WorkerSign counts on
        // this order.
        Words[] kinds = [Term("WorkerTypes/Random"), .. CustomGameSettingsManager.SpecialWorkers.Select(type => Term($"WorkerTypes/{type}"))];
        return [.. "AB".Select((letter, i) =>
        {
            var list = row.AddSmallList($"Worker {letter}", kinds);
            if (filter)
                return list.OnPaper().At(32 + i * 100, FilterHeight, 96, SmallList);
            // Replaces the margins of AddSmallList. The sign is at most 22 wide around 16 and so
            // ends at 27, just before the caption.
            list.Caption!.Fill(29, 0, 19, 0);
            list.Object.Add(new WorkerSign(list, list.AddImage("Sign")));
            return list.At(i * 115, RuleHeight, 109, 28);
        })];
    }

    static Dropdown AddSmallList(this GameSettingsFilter row, string name, IReadOnlyList<Words> entries, int value = 0)
    {
        var list = row.Content.AddDropdown(name, entries, value);
        list.Caption!.In(Lettering.Tooltip).Fill(8, 0, 20, 0);
        list.Object.Find("Arrow")!.CentredAt(-13, 0, 11, 5.5f, 1, 0.5f);
        return list;
    }

    // A field has the colour of a filter's plate, and would be lost on it.
    static Dropdown OnPaper(this Dropdown list)
    {
        var box = list.Object.Get<Shape>()!.With(box => box.Fill = Palette.Paper);
        // Painted again at each change of state, so that the paper colour also holds while the
        // list is pointed at or open.
        list.StateChanged += _ => box.Fill = Palette.Paper;
        return list;
    }

    /// <summary>Shows the chosen worker beside its name, however it was chosen.</summary>
    sealed class WorkerSign(Dropdown list, Image sign) : Component
    {
        /// <summary>
        /// No entry has this number, so the first tick draws the sign even for entry 0.
        /// </summary>
        int shown = -1;

        protected override void Tick()
        {
            // Compared at each tick, because SetWithoutEvent changes the value without raising
            // Changed. The picture is only fetched when the value differs.
            if (shown == list.Value)
                return;
            shown = list.Value;
            var size = shown == 0 ? 13 : 22;
            sign.CentredAt(16, 0, size, size, fromDown: 0.5f).Picture =
                shown == 0 ? Icons.Picture("shuffle", Palette.TextSoft) : Pictures.Get($"workers/marks/{CustomGameSettingsManager.SpecialWorkers[shown - 1]}");
        }
    }
}
