/*
 * Holds the four lessons on the base game as tables of panels, with the steps that change the
 * table between them. TutorialManager calls Prepare to set the scene, then shows the panels by
 * index; when the learner goes on it awaits a panel's Before and runs its Then. Those steps change
 * the shared learner, rival and game state directly, so a panel relies on what earlier ones have
 * left behind. Moving, adding or removing a panel therefore affects the later ones, and also the
 * numbers of their texts.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Table;
using static korvo.Logic.QLN.ActionSpaceType;
using static korvo.Logic.QLN.SpecificCardType;
using static Vineyard.Client.Tutorial.Show;
using static Vineyard.Client.Tutorial.Side;
using static Vineyard.Client.Tutorial.Spot;
using static Vineyard.Client.Tutorial.Spots;
using static Vineyard.Client.Tutorial.TutorialManager2;

namespace Vineyard.Client.Tutorial;

/// <summary>One panel. Its text is the term Tutorial/Panel_, the lesson, and its own number.</summary>
sealed record PanelScript(params Spot[] Arrows)
{
    public PanelPose Pose { get; init; } = PanelPose.Column;

    /// <summary>What lies on the table as long as the panel is shown.</summary>
    public Action<SceneObject>? Picture { get; init; }

    /// <summary>The places that get a line around them.</summary>
    public Predicate<Place>? Lit { get; init; }

    /// <summary>What the learner presses to do it themselves. The sun does it too.</summary>
    public Spot? Deed { get; init; }

    /// <summary>What is watched before the learner goes on.</summary>
    public Func<Promise>? Before { get; init; }

    /// <summary>What happens when the learner goes on.</summary>
    public Action? Then { get; init; }
}

/// <summary>The lessons on the base game.</summary>
static class PanelScripts
{
    const string RedGrape = "grape-red", WhiteGrape = "grape-white";

    /// <summary>
    /// The index is the step and also the number in the text's term, so a panel put in the middle
    /// shifts the terms of those behind it. Panels 7 to 10 form a chain: the vine is planted, field
    /// 0 gives red grape 1, and that grape becomes red wine 1, to which panel 10 points.
    /// </summary>
    static readonly PanelScript[] Introduction =
    [
        /*  0 welcome    */ new(Sun),
        /*  1 vineyard   */ new() { Then = () => OpenPlan() },
        /*  2 workers    */ new(Workers),
        /*  3 coins      */ new(Coins),
        /*  4 hand       */ new(Find("Mat/Cards", Right), Spots.Cards),
        /*  5 two kinds  */ new() { Picture = Props.Cards(V_Sangiovese, O_2Re_2W_5B_5S_2R) },
        /*  6 visitors   */ new() { Picture = Props.Cards(S_Planter, W_Bottler) },
        /*  7 a vine     */ new(InHand(V_Sangiovese, Left)) { Picture = Props.CardBesideTheFields(V_Sangiovese), Deed = FirstField, Then = PlantTheVine },
        /*  8 fields     */ new() { Deed = FirstField, Then = () => Change(me => me.RedGrapes[1] = me.FieldsHarvestedThisYear[0] = true, "Harvest") },
        /*  9 harvest    */ new(Bead(RedGrape, 1, Below))
                                { Deed = Bead(RedGrape, 1), Then = () => Change(me => (me.RedGrapes[1], me.RedWines[1]) = (false, true), "MakeWine") },
        /* 10 wine       */ new(Bead("wine-red", 1, Right)),
        /* 11 points     */ new(Points),
        /* 12 an order   */ new() { Picture = Props.Cards(O_2Re_2W_5B_5S_2R) },
        /* 13 its reward */ new(Income) { Picture = Props.Cards(O_2Re_2W_5B_5S_2R) },
        /* 14 the aim    */ new(),
        /* 15 the year   */ new() { Then = AskWhenToGetUp },
        /* 16 spring     */ new() { Deed = Time(1, Below), Then = () => GetUp(Season.Summer) },
        /* 17 summer     */ new() { Lit = place => place.Season == Season.Summer, Deed = Place(S_GiveATour), Before = GiveATour, Then = AskForAVisitor },
        /* 18 autumn     */ new() { Deed = Find("Answer 0", Below), Then = () => _ = DrawTheBottler() },
        /* 19 winter     */ new(InHand(W_Bottler, Right)) { Lit = place => place.Season == Season.Winter },
        /* 20 the end    */ new(),
    ];

    /// <summary>
    /// The first two panels stand between the parents. LeaveTheParlour clears these away, so from
    /// panel 2 on the default column is used.
    /// </summary>
    static readonly PanelScript[] MamasPapasAndSpring =
    [
        /*  0 parents    */ new() { Pose = PanelPose.BetweenParents },
        /*  1 gifts      */ new() { Pose = PanelPose.BetweenParents, Then = LeaveTheParlour },
        /*  2 who begins */ new(StartingPlayer),
        /*  3 the times  */ new() { Then = () => GetUp(Season.Summer) },
        /*  4 the end    */ new(Find("Fence/Rooster0", Right)),
    ];

    /// <summary>
    /// Going on from panel 8 opens the plan, because panels 9 and 10 point at places on the mat.
    /// OfferToPass closes it again after panel 11.
    /// </summary>
    static readonly PanelScript[] SummerAndAutumn =
    [
        /*  0 a turn     */ new() { Lit = place => place.Season == Season.Summer },
        /*  1 spots      */ new(Find("Open place/Slot1/Bonus", Above), Find("Full place/Crowd/Grande", Right)) { Picture = Props.PlacesAndSpots },
        /*  2 */ At(S_GiveATour),
        /*  3 */ At(S_DrawVineCard),
        /*  4 */ At(S_PlayVisitorCard),
        /*  5 */ At(S_SellGrapes),
        /*  6 */ At(S_PlantVines),
        /*  7 */ At(S_BuildStructure),
        /*  8 */ At(Gain1Coin, Left) with { Then = () => OpenPlan() },
        /*  9 buildings  */ new(Find("Mat/No Yoke", Below), Find("Mat/No MediumCellar", Above)),
        /* 10 choose one */ new(Find("Mat/No Trellis", Below)) { Then = () => PlantController.Instance.SelectBuilding(StructureType.Trellis) },
        /* 11 the button */ new(Find("Lesson plan button", Below)) { Picture = Props.PlanButton, Then = OfferToPass },
        /* 12 passing    */ new(Workers, Pass) { Then = AskForAVisitor },
        /* 13 autumn     */ new() { Then = EndAutumn },
        /* 14 the end    */ new(Sun, Undo),
    ];

    /// <summary>
    /// A wine appears when the learner goes on, and its grapes stay for one more panel so that
    /// arrows can show both. Red 2 and white 2 stand beside blush 4; red 3, red 4 and white 1 stand
    /// beside sparkling 8. After panel 11 red 6 is the only grape left. Ageing then moves the wines
    /// to red 2, white 4, blush 5 and sparkling 9, and panel 14 points at the first three, so a
    /// changed value has to be carried through to there.
    /// </summary>
    static readonly PanelScript[] WinterAndEndOfYear =
    [
        /*  0 winter     */ new(Workers, InfoButton) { Lit = place => place.Season == Season.Winter },
        /*  1 */ At(W_TrainAWorker, Left),
        /*  2 */ At(W_DrawWineOrderCard, Left),
        /*  3 */ At(W_PlayVisitorCard, Left),
        /*  4 */ At(W_HarvestField, Left),
        /*  5 */ At(W_MakeWineTokens, Left),
        /*  6 */ At(W_WineOrder, Left),
        /*  7 */ At(Gain1Coin, Left) with { Then = FillTheCrushPad },
        /*  8 crush pad  */ new(CrushPad) { Then = () => Change(me => me.RedWines[1] = me.WhiteWines[3] = true, "MakeWine") },
        /*  9 red, white */ new(Bead(RedGrape, 1), Bead(WhiteGrape, 3), Bead("wine-red", 1, Above), Bead("wine-white", 3, Right))
                                { Then = () => Change(me => (me.RedGrapes[1], me.WhiteGrapes[3], me.BlushWines[4]) = (false, false, true), "MakeWine") },
        /* 10 blush      */ new(Bead(RedGrape, 2), Bead(WhiteGrape, 2), Bead("wine-blush", 4, Right))
                                { Then = () => Change(me => (me.RedGrapes[2], me.WhiteGrapes[2], me.SparklingWines[8]) = (false, false, true), "MakeWine") },
        /* 11 sparkling  */ new(Bead(RedGrape, 3), Bead(RedGrape, 4), Bead(WhiteGrape, 1), Bead("wine-sparkling", 8, Left))
                                { Then = () => Change(me => me.RedGrapes[3] = me.RedGrapes[4] = me.WhiteGrapes[1] = false) },
        /* 12 cellars    */ new(Find("Mat/MediumCellar", Above), Find("Mat/LargeCellar", Above)),
        /* 13 ageing     */ new() { Then = () => Change(Age, "AgingBottleWine") },
        /* 14 an order   */ new(Bead("wine-red", 2), Bead("wine-white", 4), Bead("wine-blush", 5), InHand(O_2Re_2W_5B_5S_2R, Right)) { Then = ClosePlan },
        /* 15 year's end */ new(Income, Spots.Cards) { Then = EndTheGame },
        /* 16 the end    */ new() { Pose = PanelPose.BelowRanking },
    ];

    /// <summary>
    /// Indexed by the value of Chapter, so the order must follow that enum. It also has to stand
    /// below the four tables: static fields are initialised from top to bottom, and higher up it
    /// would collect nulls.
    /// </summary>
    public static readonly PanelScript[][] All = [Introduction, MamasPapasAndSpring, SummerAndAutumn, WinterAndEndOfYear];

    /// <summary>The table as a lesson finds it.</summary>
    public static void Prepare(Chapter chapter)
    {
        // These lessons begin after the choice of a time, so the roosters already sit. The two
        // earlier ones seat them in GetUp.
        if (chapter >= Chapter.SummerAndAutumn)
            SeatRoosters();
        // The introduction and the lesson on the parents start in summer too, and turn to spring
        // only in AskWhenToGetUp.
        TurnTo(chapter == Chapter.WinterAndEndOfYear ? Season.Winter : Season.Summer, instant: true);
        if (chapter != Chapter.MamasPapasAndSpring)
            return;
        (Learner.MamaCard, Learner.PapaCard) = (ParentCardType.M_Orvita, ParentCardType.P_Sorvin);
        // Stays until LeaveTheParlour takes it away. The parents' cards set above are read by
        // TutorialManager.Open, so they have to be there before it runs.
        GameScreen.SetCurtain(enter: true, instant: true);
    }

    /// <summary>
    /// A panel on one action space: the arrow and the line around the place come from the same
    /// type. Callers add a Then using "with".
    /// </summary>
    static PanelScript At(ActionSpaceType type, Side side = Right) => new(Place(type, side)) { Lit = place => place.Type == type };

    /// <summary>
    /// A property, not a field: the tables above use it while they are being initialised, when a
    /// field declared down here would still be null.
    /// </summary>
    static Spot FirstField => Find("Mat/Field0", Below);

    /// <summary>
    /// Runs as a Before, so the panel's Then, which asks for a visitor, waits until the worker has
    /// arrived and the pause is over.
    /// </summary>
    static async Promise GiveATour()
    {
        await Board.GetAction(S_GiveATour)!.PlaceWorker(Learner.Id, fromId: 0, toId: 0);
        (Vineyard.Client.Table.Place.Of(S_GiveATour).In(Played)!.WorkerFields[0], Learner.Lira) = (Learner.AvailableWorkers[0], Learner.Lira + 2);
        // Only after the line above, which still reads this worker at index 0 to put it on the
        // action space.
        Learner.AvailableWorkers.RemoveAt(0);
        // Tells the player's display of the same 2 coins that were added to Lira above; the two
        // numbers must agree.
        PlayerInfoController.Instance.GetLargePlayerInfo().EarnLira(2);
        await GameScope.Pause(Times.D);
    }

    /// <summary>
    /// The shown hand, the learner's CardHand and the field's vines are kept apart, so the card has
    /// to be moved in all three.
    /// </summary>
    static void PlantTheVine()
    {
        Hand.DiscardCard(V_Sangiovese, 0);
        Learner.CardHand.Remove(V_Sangiovese);
        Change(me => me.FieldsVine[0].Add(V_Sangiovese), "Plant");
    }

    static void LeaveTheParlour()
    {
        ParentController.Instance.Clear();
        // Set, not added, so the result is 7 whatever the learner had before.
        Change(me => me.Lira = 7);       // Sorvin's 5 coins, and 2 more
        GameScreen.SetCurtain(enter: false, instant: false);
        AskWhenToGetUp();
    }

    /// <summary>
    /// Shared by two lessons. In the introduction the plan has been open since panel 1; in the
    /// lesson on the parents no earlier step calls OpenPlan, so ClosePlan also runs without one.
    /// </summary>
    static void AskWhenToGetUp()
    {
        ClosePlan();
        TurnTo(Season.Spring);
        WakeUp.ShowWakeUpChoice();
    }

    static void GetUp(Season next)
    {
        SeatRoosters();
        TurnTo(next);
    }

    // The learner takes the time that gives nothing, so that no present has to be shown.
    static void SeatRoosters()
    {
        (Played.WakeUpChart[0], Played.WakeUpChart[3]) = (Learner.Id, Rival.Id);
        // Comes after the chart is filled, since it is given Played to show. The learner has the
        // first row and the rival the fourth.
        WakeUp.UpdateInfo(Played, Learner.Id);
    }

    static void OfferToPass()
    {
        ClosePlan();
        Board.ShowTutorialPass();
    }

    /// <summary>
    /// Autumn begins here for both the introduction and the summer lesson. The board is first
    /// brought up to date with nothing on it to press.
    /// </summary>
    static void AskForAVisitor()
    {
        Board.UpdateData(Played, interactable: false, planner: false, traveler: false);
        TurnTo(Season.Fall);
        Questions.ShowFallChoice();
    }

    /// <summary>
    /// Both callers come one panel after AskForAVisitor, so the questions are reset here before
    /// winter begins.
    /// </summary>
    static void EndAutumn()
    {
        Questions.Init();
        TurnTo(Season.Winter);
    }

    /// <summary>
    /// Started without being awaited, because Then is a plain Action: the next panel is due half a
    /// second after the first await here, even if the card is still on its way. Season and CardHand
    /// change before that await, so they are already right by then.
    /// </summary>
    static async Promise DrawTheBottler()
    {
        EndAutumn();
        Learner.CardHand.Add(W_Bottler);
        await Hand.DrawCard(W_Bottler);
        Hand.ClearHidden();
    }

    static void FillTheCrushPad()
    {
        // Red 1 to 4 and white 1 to 3 are the grapes used up by panels 8 to 11. Red 6 is needed by
        // none of them and stays on the pad.
        Change(me => me.RedGrapes[1] = me.RedGrapes[2] = me.RedGrapes[3] = me.RedGrapes[4] = me.RedGrapes[6]
            = me.WhiteGrapes[1] = me.WhiteGrapes[2] = me.WhiteGrapes[3] = true);
        OpenPlan();
    }

    // Nothing lies at the top of its row here, or in another's way.
    static void Age(Player me)
    {
        // Moves every token up by one: an entry at 1 goes to 2. Array.Copy copes with the overlap.
        // Index 0 keeps its value, which no step here sets, so index 1 ends up empty; whatever
        // stood in the last place would be overwritten.
        foreach (var row in new[] { me.RedGrapes, me.WhiteGrapes, me.RedWines, me.WhiteWines, me.BlushWines, me.SparklingWines })
            Array.Copy(row, 0, row, 1, row.Length - 1);
    }

    /// <summary>
    /// The results are written before GameOver is given the sorted players. The learner wins by 22
    /// to 19, and the last panel then stands below the ranking.
    /// </summary>
    static void EndTheGame()
    {
        Learner.Score = 22;
        Learner.Lira = 7;
        Rival.Score = 19;
        Rival.Lira = 13;
        EndGameScreenManager.Instance.GameOver(Played.PlayerGuidsSorted);
    }
}
