/*
 * Builds the players' panels, the small ones in the row of seats and the large own one, and draws
 * the contents that change. AddSeatPanel and AddOwnPanel both begin with AddFrame, which makes the
 * common card and returns its PanelParts. They add the numbers and their own elements to these
 * parts, and Finish puts a PlayerInfo on the result. Most displays are Redrawn areas holding a
 * callback such as DrawCrew, and PlayerInfo hands them new values through Show. The measures
 * depend on the game's options by way of IsDense, and PlayerInfoController stacks the seats with
 * the same measures.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Session;

namespace Vineyard.Client.Table;

/// <summary>The elements of a panel. Those that only one kind of panel has may be missing.</summary>
sealed class PanelParts
{
    /// <summary>All that is seen, and what grows when the panel is highlighted.</summary>
    public required SceneObject Card { get; init; }
    public required SceneObject Glow { get; init; }
    public required SceneObject Chosen { get; init; }
    public required Redrawn<Marks> Marks { get; init; }
    public required Text Clock { get; init; }
    /// <summary>
    /// AddFrame leaves this and the next four unset. Both kinds of panel must fill them before
    /// Finish, because PlayerInfo uses them without a null check.
    /// </summary>
    public Stat Coins { get; set; } = null!;
    public Stat Points { get; set; } = null!;
    public Stat Income { get; set; } = null!;
    public Redrawn<Crew> Crew { get; set; } = null!;
    public SceneObject Source { get; set; } = null!;

    /// <summary>
    /// Only seats have one. PlayerInfo takes a missing button as the sign of the large panel: it
    /// then makes the card itself clickable and skips the drawer and the wing in Tick.
    /// </summary>
    public Button? Button { get; set; }
    public Redrawn<int>? Stars { get; set; }
    public Redrawn<HandCounts>? Hand { get; set; }
    public Redrawn<StructureRow>? Thumbs { get; set; }
    /// <summary>The rows that the drawer hides, and its handle.</summary>
    public SceneObject? Lower { get; set; }
    public Button? Drawer { get; set; }

    /// <summary>
    /// Only the own panel has one. Without it PlayerInfo.ShowEstate passes the change on to the
    /// twin panel.
    /// </summary>
    public Redrawn<Estate>? Estate { get; set; }
    public IReadOnlyList<StructureInfoController> Structures { get; set; } = [];
}

static class PlayerInfoLayout
{
    public const float Width = 161, Edge = 8, Top = 42, ClosedHeight = 53;
    /// <summary>
    /// The own panel starts this far down when the extended board is in play, otherwise at Top.
    /// AllStars is the total written after the slash.
    /// </summary>
    const float BelowMap = 178, AllStars = 6;

    /// <summary>
    /// The height of an open seat. AddSeatPanel measures the lowest rows up from it, and
    /// PlayerInfoController.Arrange stacks by it, so both have to use the same value.
    /// </summary>
    public static float SeatHeight(Game game) => IsDense(game) ? 93 : 86;
    public static float SeatGap(Game game) => IsDense(game) ? 6.5f : 9;

    public static PlayerInfo AddSeatPanel(this IElement parent, Player player, Game game)
    {
        var (dense, map, structures) = (IsDense(game), game.HasOption(LorvaneOptions.ExtendedBoard), game.HasOption(LorvaneOptions.StructureCards));
        var (seat, height) = (game.PlayerGuidsSorted.IndexOf(player.Id), SeatHeight(game));
        // Arrange scales a seat about this pivot and then steps down by the scaled height, so the
        // top left corner has to stay in place.
        var (root, colour) = (new SceneObject($"Seat{seat}") { Pivot = new(0, 1) }, PlayerColour.Of(seat));
        var parts = root.AddFrame(player, colour, large: false);
        var (card, y) = (parts.Card, dense ? 37 : 40);
        // The stars take 122 to 158 of the width of 161, so with the extended board the three
        // numbers move closer together.
        float[] columns = map ? [14, 53, 94] : [16, 66, 116];
        parts.AddNumbers(columns, y, size: 15, letters: 12.5f);
        if (map)
            parts.Stars = new(card.Add("Stars").At(122, y - 8.5f, 36, 16), (area, stars) => area.DrawStars(stars, colour));

        // Starts at the card's corner, so its rows use the card's coordinates. Arrange switches it
        // off when the drawer is closed; the numbers and the stars sit on the card itself and
        // stay.
        var lower = parts.Lower = card.Add("Lower").At(0, 0, Width, height);
        parts.Hand = new(lower.AddStill("Hand").At(6, dense ? 48 : 61.5f, dense ? 150 : 96, 15), (area, hand) => area.DrawHand(hand, structures));
        // In a dense panel the crew stands below the hand, else beside it: the hand then ends at
        // 102 and the crew starts at 161 - 6 - 49 = 106. With structures the crew starts at 75,
        // just past the thumbs, which end at 74.
        var crewWidth = structures ? 80 : dense ? 110 : 49;
        parts.Crew = new(lower.AddStill("Crew").At(Width - 6 - crewWidth, height - 26, crewWidth, 21.5f), (area, crew) =>
            area.DrawCrew(crew, 0.32f, 13, Align.End));
        if (structures)
            parts.Thumbs = new(lower.AddStill("Structures").At(6, height - 24, 68, 19), StructureLayout.DrawThumbs);
        // Sits on the card and not in the lower part, so flights still have a place to start and
        // end when the drawer is closed.
        parts.Source = card.Add("Source").CentredAt(0, 0, 20, 20, 0.5f, 0.5f);

        card.Add(new FocusRing { Radius = Radius.Panel });
        parts.Button = card.Add(new Button { Colors = StateColors.None });
        parts.Drawer = card.AddRoundButton("Drawer", "arrow-right").CentredAt(2, -6, 15, 15, from: 1, fromDown: 1).WithTooltip(Term("Panel/Drawer"));
        // Arrange finds this icon by its name to turn it when the drawer opens or closes.
        parts.Drawer.Object.Find<Image>("Icon").Fill(3.5f);
        return root.Finish(parent, player, colour, parts);
    }

    /// <param name="foot">Hangs at the lower edge: the places of the own yard.</param>
    public static PlayerInfo AddOwnPanel(this IElement parent, Player player, Game game, SceneObject foot)
    {
        var (dense, colour) = (IsDense(game), ShownGame.ColourOf(player.Id));
        var root = new SceneObject("Own");
        var parts = root.AddFrame(player, colour, large: true);
        var card = parts.Card;
        parts.AddNumbers([19, 70, 122], dense ? 46 : 51, size: 19, letters: 16);

        // The line the workers stand on, as the crew's area ends here. From here y moves down past
        // each block, so whatever is added pushes the foot down and makes the panel higher.
        var y = dense ? 91f : 102;
        card.AddDisc("Ground", Palette.Sand.WithAlpha(0.75f)).CentredAt(Width / 2, y - 1, 140, 10);
        parts.Crew = new(card.AddStill("Crew").At(14, y - 32, Width - 28, 32), (area, crew) => area.DrawCrew(crew, dense ? 0.44f : 0.52f, 32, Align.Middle));
        parts.Source = card.Add("Source").CentredAt(Width / 2, y - 10, 20, 20);

        y += dense ? 8 : 13;
        parts.Estate = new(card.AddStill("Estate").At(0, y, Width, EstateLayout.Height(dense)), (area, estate) => area.DrawEstate(estate, dense));
        y += EstateLayout.Height(dense);
        if (game.HasOption(LorvaneOptions.StructureCards))
        {
            // The place in this list is the index that GetStructureInfo takes.
            parts.Structures = [.. Enumerable.Range(0, StructureSpace.Count).Select(i => card.AddStructureEntry(i).At(6 + i * 30.2f, y, 28.2f, 44))];
            y += 49;
        }
        // The foot outlives the panel. PlayerInfoController.Build moves it back to the column
        // before it destroys the old own panel, which would otherwise take the foot along.
        foot.SetParent(card);
        foot.At(6, y, 149, 46);
        // The foot is 46 high, which leaves 8 below it.
        root.At(-Edge - Width, game.HasOption(LorvaneOptions.ExtendedBoard) ? BelowMap : Top, Width, y + 54, from: 1);
        return root.Finish(parent, player, colour, parts);
    }

    /// <summary>The workers in a row on the lower edge of an area. Those that are out stay as pale copies.</summary>
    public static void DrawCrew(this SceneObject area, Crew crew, float scale, float pitch, Align align)
    {
        var members = crew.Members.ToArray();
        // A figure counts as 32 wide before scaling, and half of that is kept free at either end.
        // In an area of 49 at scale 0.32 the room is 38.76: three workers keep the pitch of 13,
        // four move together to 12.92. Max avoids a division by zero for a single worker.
        var room = area.Width - 32 * scale;
        pitch = Math.Min(pitch, room / Math.Max(1, members.Length - 1));
        // Relies on the numbers behind Align: 0 leaves the spare room on the right, 1 halves it, 2
        // puts it all on the left.
        var left = 16 * scale + (room - pitch * (members.Length - 1)) * (int)align / 2;
        area.AddShape("Tip", Color.Clear).Fill().WithTooltip(Term("Panel/Workers", members.Count(member => member.AtHome)));
        foreach (var (i, member) in members.Index())
        {
            var figure = TemplateHolder.GetWorker(new() { Owner = crew.Owner, WorkerType = member.Type })
                .StandOn(area, left + i * pitch, area.Height, scale).Object;
            (figure.Name, figure.Get<Image>()!.Color) = member.AtHome ? ($"{member.Type}", Color.White) : ($"{member.Type} out", Color.White.WithAlpha(0.2f));
            // Goes by the order of the enum: types after Grande are special, and get a tooltip and
            // a click that shows the parents.
            if (member.Type <= WorkerType.Grande)
                continue;
            figure.WithTooltip(Term("WorkerTypes/" + member.Type)).Add(new ClickArea(PlayerInfo.OnSpecialWorkerClicked));
        }
    }

    /// <summary>
    /// PlayerInfo.BringHome asks this too, so that the hidden estate it draws as a target for
    /// flights matches the visible one.
    /// </summary>
    internal static bool IsDense(Game game) => game.HasOption(LorvaneOptions.ExtendedBoard) || game.HasOption(LorvaneOptions.StructureCards);

    static PanelParts AddFrame(this SceneObject root, Player player, PlayerColour colour, bool large)
    {
        var card = root.Add("Card");
        card.Pivot = new(large ? 0.75f : 0.1f, 0.5f);       // it grows into the window
        card.Fill();
        var glow = card.AddShape("Turn", Palette.Usable).Fill(-2.2f).Hidden();
        (glow.Radius, glow.Shadows, glow.CatchesPointer) = (9.5f, [new(0, 0, 5, Palette.UsableGlow.WithAlpha(0.9f))], false);
        card.AddPanel("Paper").Fill();

        var (height, face) = large ? (21, 38) : (17, 31);
        var awning = card.AddAwning("Awning", colour, hang: large ? 9 : 7.5f).At(0, 0, Width, height);
        var name = awning.AddName(Literal(player.Name), colour, large ? 12 : 10.4f);
        // The centre lies less than half a face below the top, so the face juts out above the
        // awning, by about 3 on the large panel. Dividing by 2f keeps the half of 31 at 15.5.
        card.AddFace("Face", player.ImageUrl, colour, face).CentredAt(face / 2f + 0.5f, face * 0.42f, face, face).WithTooltip(Literal(player.Name))
            .Object.Add(new ClickArea(() => MainGameScreenManager.Instance.ShowSmallProfile(GameHolder.Game.PlayerGuidsSorted.IndexOf(player.Id))));
        var clock = awning.AddShape("Clock", Palette.Ink).CentredAt(-33, 0, 60, 15, from: 1, fromDown: 0.5f).WithTooltip(Term("Panel/Clock"));
        (clock.Radius, clock.Line, clock.LineWidth) = (Radius.Pill, Palette.Paper, 0.9f);
        var chosen = card.AddShape("Chosen", Color.Clear).Fill(-2).Hidden();
        (chosen.Radius, chosen.Line, chosen.LineWidth, chosen.CatchesPointer) = (10, Palette.Chosen, Stroke.ChosenLarge, false);
        return new()
        {
            Card = card,
            Glow = glow.Object,
            Chosen = chosen.Object,
            Clock = clock.AddText("Time", default, Lettering.CountSmall).Fill(3, 0, 3, 0).OneLine().Fitted(),
            Marks = new(awning.Add("Marks").Fill(), (area, marks) =>
            {
                clock.Hidden(!marks.Clock);
                // Drawing the marks also tells how much room they take, and the name gets what is
                // left between them and the face.
                name.Fill(face + 4, 0, area.DrawMarks(marks), 0).Whole();
            }),
        };
    }

    static void AddNumbers(this PanelParts parts, float[] columns, float y, float size, float letters)
    {
        parts.Coins = Stat.Add(parts.Card, "Coins", "coin", columns[0], y, size, letters, Term("Panel/Coins"));
        // Gets no tooltip here: PlayerInfo.Show sets it with each count, as it changes once the
        // points reach the end of the game.
        parts.Points = Stat.Add(parts.Card, "Points", "victory-point", columns[1], y, size + 2, letters + 1.2f);
        parts.Income = Stat.Add(parts.Card, "Income", "income", columns[2], y, size, letters, Term("Panel/Income"));
    }

    /// <returns>How much of the awning they take.</returns>
    static float DrawMarks(this SceneObject area, Marks marks)
    {
        // Counted from the right end. The clock reaches to 63, so marks beside it start at 65.
        // Each mark adds 16.5: start player and passed without a clock give 3 + 33 + 1 = 37.
        var taken = marks.Clock ? 65f : 3;
        if (marks.StartPlayer)
            Add("first-player", "Panel/StartPlayer");
        if (marks is { Passed: true, Clock: false })     // whoever is asked something needs the room for the name
            Add("pass", "Panel/Passed");
        // The season is itself the name of the icon.
        if (marks.Placing is { } season)
            Add(season, "Panel/Placing");
        if (marks.Thinking)
            Add("thinking", "Panel/Thinking");
        return taken + 1;

        void Add(string icon, string term)
        {
            var disc = area.AddShape(icon, Palette.Paper).CentredAt(-taken - 7.5f, 0, 14.8f, 14.8f, from: 1, fromDown: 0.5f).WithTooltip(Term(term));
            (disc.Ellipse, disc.Line, disc.LineWidth) = (true, Palette.Ink, 0.8f);
            disc.AddIcon("Icon", icon).Fill(2);
            taken += 16.5f;
        }
    }

    static void DrawStars(this SceneObject area, int stars, PlayerColour colour)
    {
        area.AddImage("Star", "players/star", colour.Slots).At(0, 0, 16, 16).WithTooltip(Term("Panel/Stars", stars, AllStars));
        area.AddText("Number", Literal($"{stars}/{AllStars}"), Lettering.CountSmall).Fill(16, 1, 0, 0).OneLine(Align.Start);
    }

    static void DrawHand(this SceneObject area, HandCounts hand, bool structures)
    {
        (string Name, string Icon, int Count)[] kinds =
        [
            ("Vines",          "vine",           hand.Vines),
            ("SummerVisitors", "summer-visitor", hand.SummerVisitors),
            ("Orders",         "order",          hand.Orders),
            ("WinterVisitors", "winter-visitor", hand.WinterVisitors),
            ("Structures",     "structure",      hand.Structures),
        ];
        // Structures have to stay last in the list, since the last kind is what gets dropped. The
        // rest share the width: four kinds in 96 get 24 each.
        var shown = structures ? kinds : kinds[..^1];
        var pitch = area.Width / shown.Length;
        foreach (var (i, (name, icon, count)) in shown.Index())
        {
            var cell = area.AddShape(name, Color.Clear).At(i * pitch, 0, pitch, area.Height).WithTooltip(Term("Panel/" + name));
            // A kind with no cards stays as a pale icon, so the others keep their places.
            cell.AddIcon("Icon", icon).At(0, 0.3f, 14.4f, 14.4f).Color = Color.White.WithAlpha(count > 0 ? 1 : 0.4f);
            var number = cell.AddText("Number", count, Lettering.CountNarrow, count > 0 ? Palette.Text : Palette.TextFaint).Fill(14, 0, -2, 0).Fitted();
            (number.Align, number.Wraps) = (Align.Start, false);
        }
    }

    static SceneObject AddStill(this SceneObject parent, string name) => parent.Add(name).With(area => area.Add<DrawnOnce>());

    static PlayerInfo Finish(this SceneObject root, IElement parent, Player player, PlayerColour colour, PanelParts parts)
    {
        // PlayerInfo.Wake looks at the button and the drawer to attach its clicks, so the parts
        // have to be complete by now.
        var panel = root.Add(new PlayerInfo(player.Id, colour, parts));
        root.SetParent(parent.Object);
        return panel;
    }
}
