/*
 * Builds the developers' panel in two stages. AddDeveloperTools puts the log, the hidden
 * test-server mark and the DebugViewManager into the scene, and AddDeveloperPanel adds the
 * controls when that manager is first shown. The second stage wires controls to setters of the
 * manager, Cheats or the game's singletons, then hands them to a DeveloperPanel, which keeps them
 * in step with the current values. The steps that search the finished tree for dropdowns and gated
 * controls must come after the rows and pills have been added.
 */
using System.Globalization;
using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Menus;
using Vineyard.Client.Online;
using Vineyard.Client.Session;
using static Vineyard.Client.Developer.DebugViewManager;

namespace Vineyard.Client.Developer;

/// <summary>The log at the left, the tools at the right. A player who never opens the panel never has it built.</summary>
public static class DeveloperLayout
{
    public const float Margin = 16, Control = 26, RowsTop = 46;
    /// <summary>
    /// The tools sheet is 454 wide, less a Margin of 16 on both sides. Eleven rows end at 46 + 11 *
    /// 34 = 420, just above the pills at 432; a twelfth would run into them.
    /// </summary>
    const float ToolsWidth = 422, RowHeight = 34;

    /// <summary>These work for anybody. All other controls are for developers.</summary>
    static readonly string[] Free = ["Layout", "Watermarks", "Heartbeat", "SaveCopy", "BackToMenu", "Minimize", "Close", "Live", "Follow", "Rows"];

    public static DebugViewManager AddDeveloperTools(this IElement parent)
    {
        var root = parent.Object.Add("Developer").Fill();
        // Starts hidden because the manager's Tick decides whether it is seen.
        var mark = root.AddHeadline("Watermark", Term("Developer/TestServer"), 13).At(-168, -20, 160, 18, from: 1, fromDown: 1).OneLine(Align.End).Hidden();
        var tools = root.Add(new DebugViewManager { Log = root.Add<DebugLog>(), Watermark = mark.Object });
        // Subscribed once for good; the flag is read at each press, so the switch works at once in
        // both directions.
        CardGlossaryController.Instance.Pressed += card =>
        {
            if (tools.GainByClick)
                Cheats.GainCard(card);
        };
        return tools;
    }

    public static DeveloperPanel AddDeveloperPanel(this SceneObject parent, DebugViewManager manager)
    {
        var root = parent.Add("Panel").Fill().Hidden();
        var veil = root.AddBackdrop().With(backdrop => backdrop.CatchesPointer = true);
        var desk = root.AddDesk();
        // The pivot is the point that stays put when DeveloperPanel scales the console to 0.75, so
        // the small log keeps its left edge instead of shrinking towards its middle.
        var console = AddTitled(desk, "Console", "Log").With(paper => paper.Object.Pivot = new(0, 1)).At(20, 20, 472, 510);
        var foot = console.AddConsole(manager);
        var sheet = AddTitled(desk, "Tools", "Title").At(504, 20, 454, 510);
        var version = string.Create(CultureInfo.InvariantCulture, $"Version {ParameterHolder.Version} - {ParameterHolder.BuildTime:dd.MM.yyyy}");
        sheet.AddText("Version", Literal(version), Lettering.Note, Palette.TextSoft).At(104, 14, 200, 20).OneLine(Align.Start);
        sheet.AddRoundButton("Minimize", "minus", flat: true).At(385.5f, 10.5f, Sizes.RoundButton, Sizes.RoundButton).Clicked += manager.Minimize;
        sheet.AddRoundButton("Close", "close", flat: true).At(416.5f, 10.5f, Sizes.RoundButton, Sizes.RoundButton).Clicked += manager.Hide;

        var rows = 0;
        var server = Row("Server").AddChoice("Choice", [Word("ServerLive"), Word("ServerTest"), Word("ServerLocal")]).Sized(290, Sizes.Button).AtRightEnd();
        // The option's index is cast to ServerKind, and DeveloperPanel casts it back, so the three
        // words must stand in the order of that enum.
        server.Changed += kind => _ = Use(() => SetServer((ServerKind)kind));
        var layout = Row("Layout").AddChoice("Choice", [Word("Wide"), Word("Compact")]).Sized(200, Sizes.Button).AtRightEnd();
        layout.Changed += choice => DesktopViewManagerX.Instance.ToggleDesktopView(choice == 0);
        var store = AddSwitch(Row("StoreLogin"), SetSteamLogin);
        var fresh = AddSwitch(Row("NewAccount"), SetGenerateAccount);
        // DeveloperPanel doesn't refresh this switch, so its first position is set here, without
        // an event that would only write the same value back.
        AddSwitch(Row("Watermarks"), on => manager.ShowWatermarks = on).SetWithoutEvent(manager.ShowWatermarks);
        var (seed, season) = AddSeedAndSeason(Row("Seed"));
        AddCardCheat(Row("Card"));
        var byClick = AddSwitch(Row("GainByClick"), on => manager.GainByClick = on);
        AddGoodsCheat(Row("Goods"));
        // Runs from 0 up to COUNT in enum order, because the chosen index is cast straight back to
        // a StructureType.
        var buildings = Enumerable.Range(0, (int)StructureType.COUNT).Select(type => Term($"{(StructureType)type}_Title"));
        AddListCheat(Row("Building"), [.. buildings], "Build", index => Cheats.BuildStructure((StructureType)index));
        // Empty for now: Open fills the list at each opening, and TrainWorker gets the index into
        // it.
        var workers = AddListCheat(Row("Worker"), [], "Train", Cheats.TrainWorker);

        AddPills(sheet, 432, ToolsWidth, ("Heartbeat", SendHeartbeat), ("Report", SendBugReport),
            ("JoinFastQueue", () => MatchmakingManager.Instance.SetFastQueue(true)),
            ("LeaveFastQueue", () => MatchmakingManager.Instance.SetFastQueue(false)));
        AddPills(sheet, 467, ToolsWidth, ("AcceptInvites", AcceptAllInvites), ("BackToMenu", AtOnce(manager.BackToMenu)));

        // The panel is still hidden at this point, so the searches here and below must include
        // inactive objects.
        foreach (var list in root.AllBelow<Dropdown>(includeInactive: true))
            list.ListParent = parent;
        // A control is gated unless its own name or its parent's is in Free, so a new tool is for
        // developers only until it is listed there. The query is lazy and runs when Gated is
        // filled below.
        var free = Free.SelectMany(name => root.AllBelow<Selectable>(includeInactive: true).Where(control => IsIn(control.Object, name)));
        // While minimized the modal counts as closed, which leaves the keys to the game although
        // the panel still exists.
        root.Add(new Modal { Cancel = manager.Hide, IsOpen = () => !manager.Minimized });
        sheet.Object.Add(new KeyboardPanel { Open = true });
        foot.Add(new KeyboardPanel { Open = true, Priority = -1 });
        return root.Add(new DeveloperPanel(manager)
        {
            Veil = veil, Console = console.Object, Tools = [veil.Object, sheet.Object, foot], Server = server, Layout = layout,
            Switches = (store, fresh, byClick), Seed = seed, Season = season, Workers = workers,
            Gated = [.. root.AllBelow<Selectable>(includeInactive: true).Except(free)],
        });

        // Each call takes the next line, so the order of the calls is the order on the sheet: the
        // first row lies at 46, the second at 80.
        SceneObject Row(string name) =>
            sheet.AddFormRow(name, null, Word(name), RowHeight).At(Margin, RowsTop + rows++ * RowHeight, ToolsWidth, RowHeight)
                .With(row => row.Find<Text>("Name").In(Lettering.Typed));

        // The choice in the row "Layout" is itself named "Choice" and is found by its parent; the
        // pill "Heartbeat" is found by its own name.
        static bool IsIn(SceneObject control, string name) => control.Name == name || control.Parent!.Name == name;
    }

    /// <summary>A row of tools that share a width.</summary>
    public static void AddPills(IElement parent, float y, float width, params (string Name, Func<Task> Tool)[] tools)
    {
        // There is one gap fewer than there are pills, so a gap is added to the width before
        // dividing. The last pill then ends at Margin + width exactly: four pitches less one gap
        // give back 422.
        var pitch = (width + Space.M) / tools.Length;
        foreach (var (index, (name, tool)) in tools.Index())
        {
            var pill = parent.AddFlatPill(name, Word(name)).At(Margin + index * pitch, y, pitch - Space.M, Sizes.Button).OnClick(() => _ = Use(tool));
            pill.Object.Find<Text>("Label").Fill(6, 0, 6, 0).Fitted();
        }
    }

    /// <summary>
    /// Lets a plain action stand among the asynchronous tools. If the action throws, it does so
    /// before any task is returned.
    /// </summary>
    public static Func<Task> AtOnce(Action action) => () =>
    {
        action();
        return Task.CompletedTask;
    };

    public static Words Word(string name) => Term("Developer/" + name);

    static (InputField Seed, Dropdown Season) AddSeedAndSeason(SceneObject row)
    {
        // Eleven characters are enough for the longest int, -2147483648.
        var seed = row.AddField("Number").At(132, 4, 120, Control);
        (seed.Accepts, seed.MaxLength) = (letter => char.IsAsciiDigit(letter) || letter == '-', 11);
        // Text that is no int, such as an empty field, a lone "-" or 99999999999, clears the fixed
        // seed instead of keeping the last one.
        seed.Changed += text => MenuManager.Instance.FixedSeed = int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : null;
        var season = row.AddDropdown("Season", [Word("AllSeasons"), Term("Spring"), Term("Summer"), Term("Autumn"), Term("Winter")]).At(260, 4, 162, Control);
        // Option 0 means no restriction, so seasons are shifted by one: option 1, Spring, becomes
        // season 0. DeveloperPanel adds the one again.
        season.Changed += index => MessageManager.Instance.OnlySeason = index == 0 ? null : (Season)(index - 1);
        return (seed, season);
    }

    static void AddCardCheat(SceneObject row)
    {
        var kinds = row.AddDropdown("Kind", [.. Cheats.CardKinds.Select(kind => Term("CardTypes/" + kind.Type))]).At(82, 4, 118, Control);
        // The index counts within the sorted cards of the chosen kind, so the click sorts the same
        // kind again to find the card. The list is moved to make room for the kinds, but still
        // ends at 206 + 140 = 346, short of the button at 352.
        var cards = AddListCheat(row, NamesOf(0), "Gain", index => Cheats.GainCard(Cheats.SortedCards(kinds.Value)[index])).At(206, 4, 140, Control);
        // Options are assigned before the value, which goes back to 0 because the old index may
        // not exist in the new list.
        kinds.Changed += kind => (cards.Options, cards.Value) = (NamesOf(kind), 0);

        static List<Words> NamesOf(int kind) => Cheats.SortedCards(kind).ConvertAll(card => Literal(Cheats.NameOf(card)));
    }

    static void AddGoodsCheat(SceneObject row)
    {
        // The list starts at its first entry, so the counter starts with the bounds of that one.
        var amount = row.AddCounter("Amount", 1, Cheats.Resources[0].Least, Cheats.Resources[0].Most).CentredAt(296, RowHeight / 2, 92, Sizes.RoundButton);
        AddListCheat(row, [.. Cheats.Resources.Select(goods => Term(goods.Term))], "Gain", index => Cheats.GainResource(index, amount.Value))
            .At(82, 4, 158, Control).Changed += index =>
        {
            (_, _, amount.MinValue, amount.MaxValue) = Cheats.Resources[index];
            // The amount was chosen under the former bounds and has to be checked against the new
            // ones.
            amount.Validate();
        };
    }

    /// <summary>
    /// The cheat gets the index that is selected at the moment of the click, so the options must
    /// stand in the order the cheat counts in.
    /// </summary>
    static Dropdown AddListCheat(SceneObject row, IReadOnlyList<Words> options, string verb, Action<int> cheat)
    {
        var list = row.AddDropdown("List", options).At(82, 4, 264, Control);
        row.AddFlatPill("Go", Word(verb)).At(ToolsWidth - 70, 4, 70, Control).Clicked += () => cheat(list.Value);
        return list;
    }

    static Switch AddSwitch(SceneObject row, Action<bool> changed) => row.AddSwitch("Switch").AtRightEnd().With(toggle => toggle.Changed += changed);

    static Shape AddTitled(IElement desk, string name, string title) =>
        desk.AddSheet(name).With(sheet => sheet.AddText("Title", Word(title), Lettering.Heading).At(Margin, 10, 86, 26).OneLine(Align.Start).Fitted());
}
