/*
 * Tests the game table: which places and spots are open, what a click, key or button on them
 * means, and what the board, chart, map and history show. Most tests open an OpenTable, change the
 * live Game or Me directly, call Board.UpdateData so that the views catch up, and then press or
 * point and compare table.Answers or the objects on screen. The tests of Offer and StarChoice need
 * no client: they work on plain data, for Offer the game from SummerOfThree. Answers for a
 * placement are worker index, place and spot, with -1 for a spot outside the numbered ones.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Look;
using Vineyard.Client.Session;
using Vineyard.Client.Table;
using Vineyard.Client.Tests.Session;
using static korvo.Logic.QLN.ActionSpaceType;
using static korvo.Logic.QLN.WorkerType;

namespace Vineyard.Client.Tests.Table;

public sealed class BoardTests
{
    /// <summary>
    /// These three read static state, so they have meaning only while an OpenTable is in use.
    /// </summary>
    static BoardActionController Board => BoardActionController.Instance;
    static Game Game => OpenTable.Game;
    static Player Me => OpenTable.Me;

    [Theory]
    [InlineData("pc", false, 14, 1)]
    [InlineData("pccc", false, 14, 2)]
    [InlineData("pcccc", true, 19, 3)]
    public void TheBoardHasThePlacesOfItsGameAndASpotForEveryTwoSeats(string seats, bool expansion, int places, int spots)
    {
        using var table = new OpenTable(seats, expansion);
        Assert.Equal(places, Board.Actions.Count);
        // Half the seats, rounded up: 2 seats give 1 spot, 4 give 2 and 5 give 3. Yard places
        // don't follow this rule and are left out.
        Assert.All(Board.Actions.Where(action => !action.Place.InYard), action => Assert.Equal(spots, action.Slots.Count(pad => pad.Object.Active)));
        Assert.All(Board.Actions.Where(action => action.GrandeArea.Interactable), action =>
            Assert.True(action.Place.InYard || action.Place.Season == Game.CurrentSeason()));
    }

    /// <param name="standing">On the two spots of the tour: a rival's worker, Chef or Soldato, an own worker, or nobody.</param>
    [Theory]
    [InlineData("--", "Grande Normal",      -1, null,     "Normal 1")]
    [InlineData("--", "Grande Normal",       0, null,     "Normal 0")]
    [InlineData("--", "Grande",              0, null,     "Grande 0")]
    [InlineData("--", "Grande Farmer",       0, null,     "Farmer 0")]
    [InlineData("-r", "Normal Grande",      -1, null,     "Normal 0")]
    [InlineData("rr", "Normal Grande",      -1, null,     "Grande -1")]
    [InlineData("rr", "Normal",             -1, null,     "nothing")]
    [InlineData("rr", "Normal Chef Grande", -1, null,     "Grande -1")]
    [InlineData("rr", "Normal Chef Grande",  1, null,     "Chef 1")]
    [InlineData("oc", "Chef",               -1, null,     "nothing")]
    [InlineData("rs", "Grande Normal",      -1, null,     "Normal -1")]
    [InlineData("r-", "Normal Chef",         0, Normal,   "Normal 1")]
    [InlineData("r-", "Grande Chef",         0, Grande,   "Grande -1")]
    public void AClickMeansTheWorkerAndSpotThatThePlayerWouldExpect(string standing, string atHome, int clicked, WorkerType? named, string meant)
    {
        // "r" is a rival's Normal worker and "-" a free spot. A click on -1 means the place as a
        // whole. With "--" and a Normal at home it gives spot 1, with "-r" the free spot 0, and
        // with "rr" the Grande goes to -1. A click right on spot 1 of "rr" sends the Chef there,
        // but he can't displace an own worker or a rival's Chef, so "oc" gives nothing.
        var (game, me) = SummerOfThree(atHome);
        var place = Place.Of(S_GiveATour);
        foreach (var (slot, who) in standing.Index())
            place.In(game)!.WorkerFields[slot] = who == '-' ? null
                : new() { Owner = who == 'o' ? me.Id : game.PlayerGuidsSorted[1], WorkerType = who switch { 'c' => Chef, 's' => Soldato, _ => Normal } };

        var offer = new Offer(place, game, me, planner: false);
        // With a named worker only the spot is left to find: a Normal sent to the taken spot 0 of
        // "r-" lands on spot 1. Rows that name a worker must have a spot for him, or .Value
        // throws.
        var move = named is { } worker ? (worker, offer.SlotFor(worker, clicked)!.Value) : offer.Meant(clicked);
        // The positional pattern doesn't match null, so "no move" turns into "nothing".
        Assert.Equal(meant, move is var (type, spot) ? $"{type} {spot}" : "nothing");
    }

    [Theory]
    [InlineData(S_BuildStructure, "Normal",    false, "1")]       // a coin short of the trellis, but for the bonus
    [InlineData(S_BuildStructure, "Farmer",    false, "0 1")]     // who gets the bonus in either
    [InlineData(W_WineOrder,      "Normal",    false, "")]
    [InlineData(W_WineOrder,      "Messenger", false, "0 1")]
    [InlineData(W_WineOrder,      "Grande",    true,  "0 1")]
    [InlineData(S_GiveATour,      "Normal",    true,  "")]
    [InlineData(Gain1Coin,        "Normal",    true,  "")]
    [InlineData(Yoke,             "Normal",    false, "")]
    public void OnlySpotsWhereSomebodyMayWorkAreOpen(ActionSpaceType type, string atHome, bool planner, string open)
    {
        var (game, me) = SummerOfThree(atHome);
        var offer = new Offer(Place.Of(type), game, me, planner);
        // Tries -1, 0, 1 and 2, one beyond each end of the two spots, so a row also fails if the
        // place opens outside them. It is summer: a Normal can't take a winter order, a Messenger
        // can, and with planner the winter order opens while the summer tour shuts.
        Assert.Equal(open, string.Join(' ', Enumerable.Range(-1, 4).Where(offer.Opens)));
    }

    [Fact]
    public void TheOtherButtonAsksWhichWorkerAndNothingAnswersTwice()
    {
        using var table = new OpenTable();
        // Empties the tour, so that spot 0 is free for the answer expected at the end.
        Array.Clear(Place.Of(S_GiveATour).In(Game)!.WorkerFields);
        Board.UpdateData(Game, interactable: true, planner: false, traveler: false);
        var spot = table.Host.Place("S_GiveATour/Slot0/Spot");

        // Holding the button down for a while must open the selector just as the right button and
        // the gamepad do below. Nothing is placed by the release.
        table.Host.Point(spot).Press().Run(1).Release();
        Assert.Equal(["Normal", "Grande"], WorkerSelectorController.Instance.Object.AllBelow<Choosable>().Select(plate => plate.Object.Name));
        table.Host.Type(Key.Escape).Run(0.5).Stage.Events.Selected = table.Host.Find("S_GiveATour/Slot0/Spot");
        Assert.NotEmpty(table.Host.Type(GamepadButton.West).Run(0.5).FindAll("WorkerSelector/Grande"));
        table.Host.Type(GamepadButton.East).Run(0.5).Point(spot + Vector2.One).Click(spot, PointerButton.Right);
        // Choosing the Grande already answers for the spot that was asked about. The click that
        // follows must add nothing, so the list below holds a single answer with spot 0.
        table.Press("WorkerSelector/Grande").Host.Click(spot).Run(1);

        Assert.Equal([$"[{Me.AvailableWorkers.FindIndex(worker => worker.WorkerType == Grande)}, {(int)S_GiveATour}, 0]"], table.Answers);
    }

    [Fact]
    public void TheKeysBeginAPlacementAtAnOpenPlace()
    {
        using var table = new OpenTable();
        // Moves the selection about before the board is refreshed, so that its final position
        // can't be a leftover of the start.
        table.Host.Type(Key.Down).Type(Key.Down).Type(Key.Down).Type(Key.Down);
        table.Hold().Host.Run(1);
        Board.UpdateData(Game, interactable: true, planner: false, traveler: false);
        table.Host.Run(1);
        Assert.Same(Board.Actions.First(action => action.GrandeArea.Interactable).GrandeArea.Object, table.Host.Stage.Events.Selected);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void FromEachPlaceTheKeysAreSoonAtPass(bool expansion)
    {
        using var table = new OpenTable(expansion: expansion);
        var pass = Board.PassButton;
        foreach (var place in Board.Actions.Where(place => !place.Place.InYard))
        {
            // A closed place has no usable area, so the walk begins at its details instead.
            Selectable? at = place.GrandeArea.Interactable ? place.GrandeArea : place.Details;
            var steps = 0;
            // The cap ends walks that go in circles. At a dead end the neighbour is null and stays
            // null, so the count runs to 9 and falls outside the range 1 to 4.
            for (; at != pass && steps < 9; steps++)
                at = at?.Neighbour(-Vector2.UnitY);
            Assert.InRange(steps, 1, 4);
        }
        table.Host.Type(Key.Down).Type(Key.End).Step();
        Assert.Same(pass.Object, table.Host.Stage.Events.Selected);
    }

    [Fact]
    public void TheArrowsStopOnceAtEachPlaceAndGoSidewaysToItsSpotsAndItsDetails()
    {
        using var table = new OpenTable();
        Array.Clear(Place.Of(S_GiveATour).In(Game)!.WorkerFields);
        // Enough money for building to be open, since the arrows are expected to stop at the area
        // of an open place and at the details of a closed one.
        Game.Players[Me.Id].Lira = 20;
        Board.UpdateData(Game, interactable: true, planner: false, traveler: false);
        table.Host.Run(1);
        var (tour, build) = (Board.GetAction(S_GiveATour)!, Board.GetAction(S_BuildStructure)!);
        Assert.Same(build.GrandeArea, tour.GrandeArea.Neighbour(Vector2.UnitX));
        Assert.Same(build.Details, build.GrandeArea.Neighbour(-Vector2.UnitX));
        Assert.Same(tour.Details, tour.GrandeArea.Neighbour(-Vector2.UnitX));
        // Going left from the area leads to the details and then to a spot. Up or down from the
        // spot must behave as if the selection were still at the place: up returns to its area,
        // down goes where the area's own down goes.
        var spot = tour.Details.Neighbour(-Vector2.UnitX);
        Assert.Contains(spot, tour.Slots.Select(pad => pad.Button));
        Assert.Same(tour.GrandeArea, tour.Details.Neighbour(Vector2.UnitX));
        Assert.Same(tour.GrandeArea, spot!.Neighbour(Vector2.UnitY));
        Assert.Same(tour.GrandeArea.Neighbour(-Vector2.UnitY), spot.Neighbour(-Vector2.UnitY));
        Assert.Same(tour.GrandeArea, tour.Details.Neighbour(Vector2.UnitY));
        Assert.Same(Board.GetAction(S_PlayVisitorCard)!.Details, tour.GrandeArea.Neighbour(Vector2.UnitY));     // it is closed
    }

    [Theory]
    [InlineData(false, true)]
    [InlineData(false, false)]
    [InlineData(true,  true)]
    [InlineData(true,  false)]
    public void NoPlaceTellsItsRuleOverTheBarNorWhereThereIsRoomOverPlacesThatOneCompares(bool expansion, bool wide)
    {
        using var table = new OpenTable(expansion: expansion);
        DesktopViewManagerX.Instance.ToggleDesktopView(wide);
        table.Host.Run(1);
        List<SceneObject> bar = [table.Host.Find("Bar/Prompt"), table.Host.Find("Bar/Pass"), table.Host.Find("Bar/Sun")];
        foreach (var place in Board.Actions.Where(action => CanvasGroup.IsReachable(action.Object)))
        {
            // Points near the lower edge of the place, in the middle, and waits long enough for
            // the tooltip to appear.
            table.Host.Point(place.Object.Corner(0.5f, 0.04f)).Run(0.7);
            Assert.True(TooltipManager.Instance.Shown, place.Place.Name);
            var box = table.Host.Find("Tooltips/Box");
            // Neighbouring places count only in the wide view, and not for yard places. Elsewhere
            // the tooltip just has to keep off the bar.
            var compared = wide && !place.Place.InYard ? Board.OpenPlaces.Where(other => other != place.Object) : [];
            // Two boxes overlap when each begins before the other ends on both axes. The
            // comparisons are strict, so edges that touch are allowed.
            Assert.All([.. bar, .. compared], part => Assert.False(
                box.Corner(0, 0).X < part.Corner(1, 1).X && box.Corner(1, 1).X > part.Corner(0, 0).X
                && box.Corner(0, 0).Y < part.Corner(1, 1).Y && box.Corner(1, 1).Y > part.Corner(0, 0).Y, $"{place.Place.Name} hides {part}"));
        }
    }

    [Theory]
    [InlineData(S_PlantVines,      "",                           "NoVine")]
    [InlineData(S_PlantVines,      "V_Merlot",                   "Irrigation")]
    [InlineData(S_PlayVisitorCard, "W_Judge",                    "NoSummerVisitor")]
    [InlineData(S_BuildStructure,  "",                           "Coins")]
    [InlineData(W_WineOrder,       "",                           "NoOrder")]
    [InlineData(W_HarvestField,    "",                           "NoVines")]
    [InlineData(W_MakeWineTokens,  "",                           "NoGrapes")]
    [InlineData(W_TrainAWorker,    "",                           "Coins")]
    [InlineData(Yoke,              "",                           "NoYoke")]
    public void AClosedPlaceTellsWhatThePlayerLacks(ActionSpaceType type, string hand, string why)
    {
        using var table = new OpenTable();
        var place = Place.Of(type);
        // The phase has to match the place's season, or the place would be shut for its season and
        // not for what the player lacks. Places of other seasons, the yoke among them, are tested
        // in summer.
        Game.GamePhase = place.Season == Season.Winter ? GamePhase.WinterPhase : GamePhase.SummerPhase;
        // Strips the player of money, vines, buildings and grapes, so that the hand decides the
        // rest. With V_Merlot in hand, planting fails on the missing irrigation and no longer on
        // the missing vine.
        Me.Lira = 0;
        foreach (var vines in Me.FieldsVine)
            vines.Clear();
        foreach (var things in new[] { Me.Buildings, Me.RedGrapes, Me.WhiteGrapes })
            Array.Clear(things);
        // RemoveEmptyEntries makes "" an empty hand; otherwise Enum.Parse would throw on the empty
        // name.
        table.Hold([.. hand.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Enum.Parse<SpecificCardType>)]);
        Board.UpdateData(Game, interactable: true, planner: false, traveler: false);
        Assert.Equal("Blocked/" + why, Board.GetAction(type)!.WhyShut.TermName);
    }

    [Fact]
    public void WhoseCellarIsFullIsNotToldToLackGrapes()
    {
        using var table = new OpenTable();
        Game.GamePhase = GamePhase.WinterPhase;
        foreach (var things in new[] { Me.Buildings, Me.RedGrapes, Me.WhiteGrapes })
            Array.Clear(things);
        // There is a red grape at 3, but the red wines 1, 2 and 3 are all taken, so no place is
        // left for it at its value or below. The reason must be the cellar, not the grapes.
        Me.RedGrapes[3] = Me.RedWines[1] = Me.RedWines[2] = Me.RedWines[3] = true;
        Board.UpdateData(Game, interactable: true, planner: false, traveler: false);
        Assert.Equal("Blocked/CellarRoom", Board.GetAction(W_MakeWineTokens)!.WhyShut.TermName);
    }

    [Fact]
    public void APlaceThatOnlyTheSoldatosFeeClosesSaysSo()
    {
        using var table = new OpenTable(expansion: true);
        // The place is picked by index, so the phase is computed from its season rather than
        // written down. Money is 0 and Soldato is among the special workers, which leaves his fee
        // as the obstacle once a rival's stands on spot 0.
        var space = Game.ActionSpaces[1];
        (Game.SpecialWorkerTypes, Game.GamePhase, Me.Lira) = ([Soldato, Farmer], (GamePhase)((int)space.Season + 1), 0);
        space.WorkerFields[0] = new() { Owner = Game.PlayerGuidsSorted[1], WorkerType = Soldato };
        Board.UpdateData(Game, interactable: true, planner: false, traveler: false);
        Assert.Equal("Blocked/Soldato", Board.GetAction(space.ActionSpaceType)!.WhyShut.TermName);
    }

    [Fact]
    public void PassingWithWorkersLeftAsksFirstInWinterOnly()
    {
        using var table = new OpenTable();
        table.Press("Bar/Pass").Host.Run(1);
        // A pass is sent as three times -1: no worker, no place, no spot. Here it goes out at the
        // first press, without a question.
        Assert.Equal(["[-1, -1, -1]"], table.Answers);

        Game.GamePhase = GamePhase.WinterPhase;
        Board.UpdateData(Game, interactable: true, planner: false, traveler: false);
        table.Press("Bar/Pass").Press("YesNoPanel/No");
        // "No" must leave the player in the middle of placing, with nothing sent. The second try
        // with "Yes" then adds the one further answer.
        Assert.True(Board.WorkerPlacementPhase);
        table.Press("Bar/Pass").Press("YesNoPanel/Yes").Host.Run(1);
        Assert.Equal(["[-1, -1, -1]", "[-1, -1, -1]"], table.Answers);
    }

    [Fact]
    public void ARivalsWorkerFliesToHisSpotWhileInputIsBlocked()
    {
        using var table = new OpenTable();
        var (rival, action) = (Game.PlayerGuidsSorted[1], Board.GetAction(W_WineOrder)!);
        // Taken from the screen's stored data and not from the live game, as the flight is what
        // updates it.
        var home = Sitting.Root.storedData.Players[rival].AvailableWorkers;
        home.Insert(0, new() { Owner = rival, WorkerType = Grande });
        // Counted after the extra Grande is put in at index 0, so the expected before - 1 means
        // that the flight took exactly one worker from home.
        var before = home.Count;

        var landed = false;
        action.PlaceWorker(rival, 0, -1).Done(() => landed = true);
        // A few frames in, the worker is still under way: input is blocked and the spot has no
        // figure yet. Both must have changed by the time the promise is done.
        table.Host.Step(3);
        Assert.True(Sitting.Root.InputBlocked);
        Assert.Empty(action.Figures);
        table.Host.Until(() => landed);

        Assert.False(Sitting.Root.InputBlocked);
        Assert.Equal((rival, Grande), action.Figures.Select(figure => (figure.Owner, figure.Type)).Single());
        Assert.Equal(before - 1, home.Count);
    }

    [Fact]
    public void TheChartOffersItsFreeRowsButNeverTheFirstOfTheExtendedBoard()
    {
        using var table = new OpenTable("pccc", expansion: true, until: () => Sitting.Asked && Sitting.Messages.OpenDecision is InteractionWakeUpChartCommand);
        var rows = WakeUpController.Instance.Rows;
        // A row is free while its entry is Guid.Empty. The search starts at 1 but the comparison
        // below covers rows 0 to 6, so an offered row 0 would fail the test.
        var free = Enumerable.Range(1, 6).Where(row => Game.WakeUpChart[row] == Guid.Empty).ToList();
        Assert.Equal(free, Enumerable.Range(0, 7).Where(row => rows[row].Button.Interactable && rows[row].Pulse.Enabled));

        table.Press("WakeUpViewBoard");
        Assert.False(WakeUpController.Instance.Chart.Shown);
        table.Press("Fence/WakeUpChart");
        Assert.True(WakeUpController.Instance.Chart.Shown);
        table.Host.Run(1);

        var sign = rows[free[^1]].Button.Object.Centre;
        // A double click on the last free row may send its number only once.
        table.Host.Click(sign).Click(sign);
        Assert.Equal([$"{free[^1]}"], table.Answers);
    }

    /// <summary>The player has stars in the regions 0 and 1.</summary>
    [Theory]
    [InlineData(false, "2 3",     -1, 3,  true)]
    [InlineData(false, "2 2",     -1, -1, false)]
    [InlineData(true,  "2 0",     0,  2,  true)]
    [InlineData(true,  "0 2 3",   0,  3,  true)]
    [InlineData(true,  "0 2 0",   -1, 2,  false)]
    [InlineData(true,  "2 3",     -1, 2,  false)]
    [InlineData(true,  "0 1 0 3", 1,  3,  true)]
    public void ClicksOnRegionsChooseWhereAStarComesFromAndGoes(bool moves, string clicks, int from, int to, bool complete)
    {
        // Each click makes a new choice from the one before; the predicate says that regions 0 and
        // 1 hold own stars. For a move, "0 2 3" ends as 0 to 3, since a later target replaces an
        // earlier one. In "0 2 0" the second click on 0 takes the source back and leaves the
        // choice incomplete. For a new star "2 2" cancels itself.
        var choice = clicks.Split(' ').Select(int.Parse).Aggregate(new StarChoice(moves), (made, region) => made.After(region, star => star < 2));
        Assert.Equal((from, to, complete), (choice.From, choice.To, choice.Complete));
    }

    [Fact]
    public void TheArrowTurnsAMoveRoundTheSunSendsItAndNoLeavesAllStars()
    {
        using var table = new OpenTable(expansion: true);
        (Me.Stars, Game.StarsInRegions[0][Me.Id], Game.StarsInRegions[5][Me.Id]) = (0, 3, 3);
        InfluenceMapManager.Instance.DoPlaceOrMoveStarInteraction(Me.Id);

        // The two regions give a move from 0 to 5, the arrow turns it round, and the sun sends it
        // as [5, 0], source first. Refusing is sent as a move from a region to itself, [0, 0].
        table.Press("Buttons/Firenze", "Buttons/Grosseto", "Map/Arrow", "Sun");
        InfluenceMapManager.Instance.DoPlaceOrMoveStarInteraction(Me.Id);
        table.Press("Buttons/Grosseto", "Refuse");      // all stay
        Assert.Equal(["[5, 0]", "[0, 0]"], table.Answers);

        Me.Stars = 1;
        InfluenceMapManager.Instance.DoPlaceOrMoveStarInteraction(Me.Id);
        Assert.False(table.Press().Offers("Refuse"));       // a new star has to go somewhere
    }

    [Fact]
    public void TheSecondStarOfATurnFliesOverAMapThatShowsTheFirst()
    {
        using var table = new OpenTable(expansion: true);
        var map = InfluenceMapManager.Instance;
        var first = Place(2);
        // The first star must have landed before the second starts, or neither would be on the map
        // yet.
        table.Host.Until(() => first.IsFulfilled);
        _ = Place(3);
        // After 0.6 the second star is still in the air, outside the large map, so the one star
        // found below the map is the first.
        Assert.Single(table.Host.Run(0.6).FindAll("Own"), star => star.IsSameOrBelow(map.LargeMap.Object));

        Promise Place(int region)
        {
            // The game already counts the star when its flight begins, and fromIndex -1 means that
            // it comes from no region.
            Game.StarsInRegions[region][Me.Id] = 1;
            return map.AnimatePlaceOrMoveStar(Me.Id, fromIndex: -1, region);
        }
    }

    [Fact]
    public void TheHistoryShowsAnEarlierYearAndClosesWithARefresh()
    {
        // Plays on until two years are stored, so the third is running and there are earlier years
        // to leaf back to.
        using var table = new OpenTable(until: () =>
            Sitting.Asked && Sitting.Messages.OpenDecision is InteractionPlaceWorkerCommand && Game.HistoryList.Count == 2);
        var (history, first) = (HistoryController.Instance, Game.HistoryList[0]);
        // A score set by hand, so that the 17 read below can only come from the stored first year
        // and not from the live game.
        first.Scores[Me.Id] = 17;

        table.Host.Type(Key.H).Run(1);
        Assert.Equal("This year", table.Said("History/Year"));
        // Near the left end of the slider, which is the earliest year.
        table.Host.Click(history.HistorySlider.Object.Corner(0.02f, 0.5f));

        Assert.Equal(("Year 1", "17"), (table.Said("History/Year"), table.Said("History/Score0")));
        table.Press("History/MovesButton");
        // Counts the workers of that year wherever they are stored: on spots, as extras, newly
        // trained and at the yokes. The small board must show a figure for each of them.
        var workers = first.ActionSpaces.Sum(space => space.WorkerFields.Count(worker => worker != null) + space.ExtraWorkers.Count)
            + first.NewlyTrainedWorkers.Count + first.YokeWorkers.Values.Count(worker => worker != null);
        Assert.Equal(workers, history.Board.Object.AllBelow<WorkerController>().Count());
        // The refresh that this brings has to close the history by itself.
        table.Hold();
        Assert.False(history.Shown);

        // With the index one lower, no running year lies beyond the two stored ones, so the
        // history opens at "Year 2" instead of "This year".
        Game.CurrentRoundIndex--;       // as after the last year
        table.Host.Type(Key.H).Run(1);
        Assert.Equal("Year 2", table.Said("History/Year"));
    }

    [Fact]
    public void AYearOfManyMovesKeepsItsTitlesWholeAndItsLastLinesInReach()
    {
        using var table = new OpenTable();
        // Many entries make the list longer than its view, and five kinds of gain on the last one
        // make its lines as crowded as possible.
        for (var i = 0; i < 72; i++)
            Chronicle.Instance.Hear(new DisplayPlacedWorkerCommand(Me.Id, 0, S_PlayVisitorCard, 0));
        foreach (var card in new[] { "vine", "summer-visitor", "order", "winter-visitor", "structure" })
            Chronicle.Instance.Of(Game.CurrentRoundIndex)[^1].Gains[card] = -1;

        table.Host.Type(Key.H).Run(1);
        var moves = table.Host.Find("History/Sheet/Scene/Moves/List");
        var titles = moves.AllBelow<Text>().Where(text => text.Object.Name == "Title").ToList();
        Assert.DoesNotContain(titles, title => title.IsShortened);

        // Scrolls to the bottom. The gains of the last entry must then lie inside the view and
        // clearly below their title, not on top of it.
        moves.Get<ScrollView>()!.VerticalPosition = 0;
        var gains = titles[^1].Object.Parent!.Find("Gains")!;
        Assert.True(moves.Contains(gains.Centre) && gains.Centre.Y < titles[^1].Object.Centre.Y - 10);
    }

    [Theory]
    [InlineData(false, false, 9,  false, "0:0 0:1 1:0 1:1")]
    [InlineData(false, false, 1,  false, "0:0 1:0 1:1")]
    [InlineData(false, false, -1, true,  "0:0 0:1 1:0")]
    [InlineData(false, false, -2, false, "0:0 0:1 1:0")]
    [InlineData(true,  false, 9,  false, "1:0")]
    [InlineData(false, true,  9,  false, "0:0")]
    public void ATileOffersOnlyTheOwnWorkersThatMayGo(bool grandeOnly, bool normalOnly, int illegalIndex, bool lastIllegal, string offered)
    {
        using var table = new OpenTable();
        var space = Place.Of(S_GiveATour).In(Game)!;
        // Offered workers are written as list:index, where list 0 is the spots and 1 the extras.
        // The rival at 0:2 is never expected.
        space.WorkerFields = [Own(Normal), Own(Chef), new() { Owner = Game.PlayerGuidsSorted[1] }];
        space.ExtraWorkers = [Own(Grande), Own(Normal)];
        var board = table.Host.Stage.Content.AddSmallBoard().With(small => small.Show());

        var tile = board.Actions.Single(tile => tile.Type == S_GiveATour);
        // An illegal index of 9 fits nobody and bars none. Index 1 bars 0:1, while -2, like the
        // lastIllegal flag, bars the extra 1:1. grandeOnly leaves 1:0, and normalOnly leaves just
        // 0:0, although 1:1 is a Normal too.
        tile.Setup(true, Me.Id, grandeOnly, -1, normalOnly, illegalIndex, lastIllegal);
        Assert.Equal(offered, string.Join(' ', tile.Offered.Select(worker => $"{worker.Pick.WorkerType}:{worker.Pick.WorkerIndex}")));

        static Worker Own(WorkerType type) => new() { Owner = Me.Id, WorkerType = type };
    }

    [Fact]
    public void TheCompactBoardShowsOneSeasonAndTurnsByItsHeadings()
    {
        using var table = new OpenTable(expansion: true);
        DesktopViewManagerX.Instance.ToggleDesktopView(false);
        table.Host.Run(1);
        Assert.Equal([Game.CurrentSeason()], SeasonsSeen());
        table.Press("FallButton").Host.Run(1);
        Assert.Equal([Season.Fall], SeasonsSeen());
        // The switch goes on from fall to winter and then round to summer, so this order matters.
        foreach (var side in new[] { Season.Winter, Season.Summer })
        {
            Board.ClickSeasonSwitch();
            table.Host.Run(1);
            Assert.Equal([side], SeasonsSeen());
        }

        DesktopViewManagerX.Instance.ToggleDesktopView(true);
        table.Host.Run(1);
        Assert.Equal(4, SeasonsSeen().Count());

        // Looks at what is active in the tree at the moment of the call. Yard places are left out,
        // as they aren't part of the seasons' columns.
        static IEnumerable<Season> SeasonsSeen() =>
            Board.Actions.Where(action => !action.Place.InYard && action.Object.ActiveInTree).Select(action => action.Place.Season).Distinct();
    }

    /// <summary>
    /// A summer with three players and two spots a place, built without a client. The player is the
    /// first of the three ids and comes back beside the game, with one coin, no buildings and no
    /// cards, which the cases about money and the yoke rely on. atHome lists the workers in order,
    /// parted by single spaces; an unknown name makes Enum.Parse throw.
    /// </summary>
    static (Game, Player) SummerOfThree(string atHome)
    {
        var ids = Enumerable.Range(0, 3).Select(Sitting.Id).ToList();
        var me = new Player { Id = ids[0], Lira = 1, Buildings = new bool[(int)StructureType.COUNT], CardHand = [], StructureCards = new StructureCard?[5] };
        me.AvailableWorkers = [.. atHome.Split(' ').Select(type => new Worker { Owner = me.Id, WorkerType = Enum.Parse<WorkerType>(type) })];
        return (new()
        {
            PlayerGuidsSorted = ids, GamePhase = GamePhase.SummerPhase, MaxWorkersPerAction = 2, SpecialWorkerTypes = [Chef, Soldato],
            ActionSpaces = GameComponentController.CreateStandardActionSpaces(), LorvaneOptions = [false, true, false, false], RoundDescription = new(),
                MetaGameInfos = new(),
        }, me);
    }
}
