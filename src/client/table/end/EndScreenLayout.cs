/*
 * Builds the result screen of a game and draws its score table. AddEndScreen stacks the picture,
 * confetti, title, empty table and buttons, hangs the way back into the action bar, and gives
 * EndGameScreenManager what it made as EndScreenParts. DrawRows fills the table and can run again,
 * since it empties it first. It returns one VictoryPlayerInfo per player, whose Appear fades the
 * row in and counts up its points. The heads and the rows both take their columns from ColumnsOf,
 * which keeps them in line.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;

namespace Vineyard.Client.Table;

/// <summary>
/// The order matters: three of the parts are plain SceneObjects and three are Buttons, so two of a
/// kind that change places still compile.
/// </summary>
sealed record EndScreenParts(
    ViewOverTable View, qvPanelTweener Tweener, SceneObject Feast, Text Title, SceneObject Table, Text Remark,
    SceneObject EndButtons, Switch Replay, Button Leave, Button Close, Button Back, Confetti Confetti);

public static class EndScreenLayout
{
    /// <summary>
    /// The rows share the band from Top to 28 above ButtonLine: 506 - 28 - 132 = 346 high.
    /// ButtonLine is the middle of the buttons, so with a height of 38 they begin at 487, 9 below
    /// that band.
    /// </summary>
    const float Left = 92, Width = 793.8f, Top = 132, ButtonLine = 506, ButtonHeight = 38;
    /// <summary>Where the facts of a row end, and how wide they are.</summary>
    const float FactsEnd = Width - 76.4f, Buildings = 220, Column = 50;

    /// <summary>
    /// Name is also the key of the head's term and the name of the stat, and "Workers" and
    /// "Regions" are compared as text further down, so a new name has to change there too. Grapes
    /// and wines add up the indexes of the filled places: places 3 and 5 give 8.
    /// </summary>
    static readonly (string Name, string Icon, Func<Player, Game, int> Count)[] Columns =
    [
        ("Workers", "worker",    (player, _) => player.WorkersPerTurn),
        ("Grapes",  "grape-any", (player, _) => VictoryPlayerInfo.ValueOf(player.RedGrapes, player.WhiteGrapes)),
        ("Wine",    "wine-any",  (player, _) => VictoryPlayerInfo.ValueOf(player.RedWines, player.WhiteWines, player.BlushWines, player.SparklingWines)),
        ("Coins",   "coin",      (player, _) => player.Lira),
        ("Regions", "star",      VictoryPlayerInfo.RegionPoints),
    ];

    static (string Name, string Icon, Func<Player, Game, int> Count)[] ColumnsOf(Game game) =>
        VictoryPlayerInfo.CountsRegions(game) ? Columns : [.. Columns.Where(column => column.Name != "Regions")];

    /// <param name="bar">Bears the way back from the board.</param>
    public static EndGameScreenManager AddEndScreen(this IElement parent, ActionBar bar)
    {
        var root = parent.Object.Add("EndScreen").Fill();
        var view = new ViewOverTable(root);
        var shown = view.Content;
        var feast = shown.AddImage("Feast", "scenes/feast").Fill();
        // The picture fills the screen and takes the pointer, so that a press beside the buttons
        // doesn't reach what lies behind.
        feast.CatchesPointer = true;
        feast.Object.Add(new AspectFitter { Ratio = 1300 / 550f, Covers = true });
        var confetti = shown.Add("Confetti").Fill()
            .Add(new Confetti(Palette.Gold, Palette.WineRed, Palette.LeafLight, Palette.Frost, Palette.Blossom, Palette.Paper));
        var page = shown.Add("Page").Centred(Sizes.Canvas.X, Sizes.Canvas.Y);
        var title = page.AddHeadline("Title", default, 54).CentredAt(0, 68, 760, 76, from: 0.5f).OneLine().Fitted(30);
        var table = page.Add("Table").At(Left, 0, Width, Sizes.Canvas.Y);
        var remark = page.AddText("Remark", default, Lettering.Remark, Palette.Lamplight).CentredAt(0, 537, 900, 15, from: 0.5f).Fitted();

        var buttons = page.AddRow("Buttons", 10).CentredAt(0, ButtonLine, 600, ButtonHeight, from: 0.5f);
        buttons.Align = Align.Middle;
        Large(buttons.AddPill("SeeBoard", Term("End/SeeBoard"), "view")).Clicked += Clear;
        var keep = buttons.AddPanel("KeepReplay").Sized(170, ButtonHeight);
        keep.Radius = Radius.Pill;
        keep.AddText("Label", Term("End/KeepReplay"), Lettering.ButtonLarge).Fill(14, 0, 58, 0).OneLine().Fitted();
        var replay = keep.AddSwitch("Switch", on: true).CentredAt(-31, 0, Sizes.Switch.X, Sizes.Switch.Y, 1, 0.5f);
        // The manager is looked up when the button is pressed, because it is only made at the end
        // of this method.
        var leave = Large(buttons.AddGoldPill("Leave", Term("End/Leave"), "exit")).OnClick(() => EndGameScreenManager.Instance.QuitClicked());
        // Close stands in the middle of the same line as the row of buttons, so the two would
        // overlap if both were shown. Its width of 140 replaces the 154 that Large gives, so
        // CentredAt has to come after it.
        var close = Large(page.AddGoldPill("Close", Term("End/Close"))).CentredAt(0, ButtonLine, 140, ButtonHeight, from: 0.5f).OnClick(Clear);

        // It hangs in the bar and not in the view, so it can be pressed while the result is
        // cleared away.
        var back = bar.AddGoldPill("BackToResult", Term("End/BackToResult"), "trophy").IconBesideWords()
            .OnClick(() => EndGameScreenManager.Instance.ShowScoreDuringGame()).Hidden();
        back.CentredAt(ActionBar.PromptAtTable, ActionBar.Line, Sizes.Prompt.X, Sizes.Prompt.Y);
        // The bar must have its KeyboardPanel by now, or this line throws.
        bar.Object.Get<KeyboardPanel>()!.Others.Insert(0, back);     // nobody passes any more

        // Both states have empty actions: they differ only in the fade and its time. Beginning at
        // Exit keeps the screen out of sight until it is entered.
        var tweener = shown.Add(new qvPanelTweener { Fades = true }).State("Enter", _ => { }, Times.Medium).State("Exit", _ => { }, Times.Fast)
            .BeginAt("Exit");
        shown.Add(new KeyboardPanel { First = leave });
        shown.Add(new Modal { Cancel = () => EndGameScreenManager.Instance.Cancel(), PassesKeys = true, IsOpen = () => EndGameScreenManager.Instance.Shown });
        return root.Add(new EndGameScreenManager { Parts = new(view, tweener, feast.Object, title, table, remark, buttons.Object, replay, leave, close,
            back, confetti) });

        static void Clear() => EndGameScreenManager.Instance.Clear();

        static Button Large(Button pill)
        {
            pill.Object.Find<Text>("Label").FontSize = Lettering.Prompt.Size;
            // Close is made without an icon, hence the null check.
            pill.Object.Find("Icon")?.CentredAt(24, 0, 22, 22, fromDown: 0.5f);
            return pill.Sized(154, ButtonHeight).WithRingOnDark();
        }
    }

    /// <param name="won">The rows are a ranking, and the first one has won.</param>
    internal static VictoryPlayerInfo[] DrawRows(this SceneObject table, Game game, IReadOnlyList<Guid> order, bool won)
    {
        table.DestroyAllChildren();
        var columns = ColumnsOf(game);
        // The winner's height only counts in a ranking, so the last case can leave it at 0.
        var (winner, other, gap) = order.Count <= 4 ? (88f, 64f, 9f) : won ? (70, 48, 7) : (0, 50, 7);
        // Of the height that the rows leave free, 35% goes above them. Four ranked players take 88
        // + 3 * (64 + 9) = 307 of 346, so y is 132 + 39 * 0.35 = 145.65. Six take 70 + 5 * (48 +
        // 7) = 345 and begin at 132.35. Larger rows would make the rest negative and push the
        // first one above Top.
        var y = Top + (ButtonLine - 28 - Top - (won ? winner : other) - (order.Count - 1) * (other + gap)) * 0.35f;
        var heads = table.AddFacts("Heads", columns.Length).At(0, y - 34, FactsEnd, 28);
        AddHead(heads, "Buildings", Buildings);
        foreach (var column in columns)
            AddHead(heads, column.Name, Column);
        // Its middle is Width - 63 + 25 = Width - 38, where AddRow centres the rosette.
        AddHead(table, "Points", Column).At(Width - 63, y - 34, Column, 28);
        // Each step moves y down for the next row. The spread runs through the order once, from
        // first to last, before the method returns.
        return [.. order.Select((id, place) =>
        {
            var height = won && place == 0 ? winner : other;
            var row = table.AddRow(game.Players[id], game, won ? place : null, height).At(0, y, Width, height);
            y += height + gap;
            return row;
        })];

        // A long one has two lines, and stands on the row all the same.
        static SceneObject AddHead(IElement parent, string name, float width)
        {
            var column = parent.Object.Add("Column").Sized(width, 28);
            var head = column.AddText("Head", Term("End/" + name), Lettering.ColumnHead, Palette.Lamplight).Fill(3, 0, 3, 0).Fitted();
            (head.AlignDown, head.LineHeight) = (Align.End, 1.1f);
            return column;
        }
    }

    /// <summary>The buildings and the columns. They end at the points, and the player's name has what they leave.</summary>
    static Stack AddFacts(this IElement parent, string name, int columns) =>
        parent.AddRow(name, columns > 4 ? 4 : 18).With(facts => facts.Align = Align.End);

    /// <summary>
    /// Seat is the player's index in the sorted ids and gives colour, name and profile; place is
    /// the rank from 0, or null without a ranking, and then nobody has won.
    /// </summary>
    static VictoryPlayerInfo AddRow(this SceneObject table, Player player, Game game, int? place, float height)
    {
        var (seat, won, middle) = (game.PlayerGuidsSorted.IndexOf(player.Id), place == 0, height / 2);
        var (row, colour) = (table.Add($"Seat{seat}"), PlayerColour.Of(seat));
        var face = row.Add("Face").Fill();
        var still = face.Add("Still").Fill();
        still.Add<DrawnOnce>();
        var sheet = still.AddSheet("Sheet").Fill();
        if (won)
            (sheet.Fill, sheet.Line, sheet.LineWidth, sheet.Shadows) = (Palette.WinnerFill, Palette.Gold, 3, [new(0, 0, 9, Palette.UsableGlow)]);

        var columns = ColumnsOf(game);
        var facts = sheet.AddFacts("Facts", columns.Length).At(0, 0, FactsEnd, height);
        facts.AddBuildings(player, height);
        foreach (var (name, icon, count) in columns)
        {
            var (column, number) = (facts.Object.Add("Column").Sized(Column, 19), count(player, game));
            // The empty column stays, or the numbers before it would slip to the right, away from
            // their heads.
            if (name == "Regions" && number == 0)
                continue;
            var stat = Stat.Add(column, name, icon, 9.5f, 9.5f, 19, 15, wide: 1.9f).Show(number);
            if (name == "Workers")
                stat.Object.Find<Text>("Number").Content = $"{number}+1";       // and the large one
            if (name == "Regions" && !game.MetaGameInfos.GameEnded)
                stat.Object.Find<Text>("Number").Content = $"+{number}";
        }

        // Without a rank to the left of it, the face moves out to 35. It keeps 4 free in the row's
        // height: a row of 48 has a face of 44, one of 64 the full 50.
        var (centre, size) = (place == null ? 35f : won ? 56 : 53, Math.Min(height - 4, won ? 64 : 50));
        // The awning ends 14 before the facts. Their preferred width is only known once the
        // columns are in, so this must follow the loop.
        var awning = sheet.AddAwning("Awning", colour, hang: 8)
            .At(centre, middle - (won ? 19 : 16), FactsEnd - facts.PreferredSize.X - 14 - centre, won ? 26 : 21);
        awning.AddName(Literal(player.Name), colour, won ? 16 : 13.5f, left: size / 2 + 5);
        sheet.AddFace("Picture", FaceOf(player, game), colour, size).CentredAt(centre, middle, size, size);
        if (won)
            sheet.AddIcon("Winner", "trophy").CentredAt(9, 10, 42, 42);
        else if (place is { } rank)
            sheet.AddText("Place", rank + 1, Lettering.Rank, Palette.TextSoft).At(3, 0, 24, height);

        var rosette = Math.Min(height - 2, won ? 80 : 60);
        // The rosette goes on the face and not on the still part, because Appear keeps changing
        // its number.
        var points = face.AddRosette("Points", (int)player.Score, rosette).CentredAt(Width - 38, middle + 0.5f, rosette, rosette);
        sheet.Object.Add(new ClickArea(() => MainGameScreenManager.Instance.ShowSmallProfile(seat)));
        return row.Add(new VictoryPlayerInfo { Face = face, Points = points.Object.Find<Text>("Number"), Score = player.Score });
    }

    /// <summary>With the structures under them.</summary>
    static void AddBuildings(this Stack facts, Player player, float height)
    {
        var (room, structures, middle) = (facts.Object.Add("Buildings").Sized(Buildings, height), StructureRow.Of(player), height / 2);
        // With structures the buildings shrink and move up to make room. In a row of 64 their
        // middle goes from 32 to 21.5, and the thumbs begin at 34.
        var (line, large, small) = structures.Cards.Count == 0 ? (middle, 24, 19) : (middle - 10.5f, 20, 16);
        foreach (var (i, type) in Estate.AllBuildings.Index())
        {
            // The place in the array comes from the value of the type, the place on the screen
            // from its position in AllBuildings.
            var built = player.Buildings[(int)type];
            var picture = room.AddIcon(built ? $"{type}" : $"No {type}", Icons.NameOf(type))
                .CentredAt(11 + i * 27.5f, line, built ? large : small, built ? large : small);
            picture.WithTooltip(Term(type + "_Title")).Color = Color.White.WithAlpha(built ? 1 : 0.14f);
        }
        room.Add("Structures").At(0, middle + 2, 5 * 30, 19).DrawThumbs(structures);
    }

    /// <summary>A player who has left an online game looks like the computer that stands in for them. In the end the row is theirs all the same.</summary>
    static string? FaceOf(Player player, Game game) =>
        player.DroppedOut && game.MetaGameInfos.GameEnded
        && game.NetworkGameInfos?.AdditionalGameData?.SortedPlayerNamePairs?.Find(seat => seat.Id == player.Id) is { ImageUrl: { Length: > 0 } own }
            ? own : player.ImageUrl;
}
