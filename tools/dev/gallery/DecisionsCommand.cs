/*
 * Plays one table up to the placing of a worker, stocks the answering player and then draws a
 * picture for each entry of Pictures that the arguments pick. For each, Run sets up the game
 * screen again, calls the pose, makes the clicks, saves a PNG and prints the flaws that Checks
 * finds. The poses open the panels directly or, through Offer, let the rules do it. The same game
 * serves for all pictures, and Run does not undo what a pose changes in it.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Decisions;
using Vineyard.Client.Session;
using Vineyard.Client.Table;
using Vineyard.Scene;
using static korvo.Logic.QLN.SpecificCardType;

namespace Vineyard.Dev;

/// <summary>Draws every decision with a choice half made, and the panels that lie over the board, all for one well-stocked vineyard.</summary>
static class DecisionsCommand
{
    /// <summary>
    /// Name becomes the file name and is what the arguments pick by, Pose opens the panel, and
    /// Clicks lists paths in the scene, parted by commas and clicked in order. Many paths aim at
    /// goods that Stock hands out. The order of the entries counts, as poses may change the game:
    /// build-poor sets no Lira of its own and comes after manager-poor, which sets it to 0.
    /// </summary>
    static readonly (string Name, Action Pose, string Clicks)[] Pictures =
    [
        ("plant",          () => PlantingInteraction.Instance.Setup(false, false),                          "Planting/Field1"),
        ("harvest",        () => HarvestInteraction.Instance.Setup(),                                       "Harvest/Field0"),
        ("uproot",         () => UprootInteraction.Instance.Setup(2, switchVines: false),                   "Uproot/Field0Vine1"),
        ("swap-vines",     () => UprootInteraction.Instance.Setup(2, switchVines: true),                    "Uproot/Field0Vine1"),
        ("trade-field",    () => SellBuyFieldsInteraction.Instance.Setup(),                                 ""),
        ("make-wine",      () => MakeWineInteraction.Instance.SetupMakeWine(false, 0, false, WineType.Any), "MakeWine/RedGrape5,MakeWine/WhiteGrape3"),
        ("wine-refused",   () => MakeWineInteraction.Instance.SetupMakeWine(false, 5, false, WineType.Any), "MakeWine/WhiteGrape3"),
        ("sell-grapes",    () => SelectGrapesInteraction.Instance.SetupSell(),                              "Grapes/RedGrape5"),
        ("give-up-grapes", () => SelectGrapesInteraction.Instance.SetupDiscard(3, 2),                       "Grapes/RedGrape5"),
        ("age-wine",       () => SelectWineInteraction.Instance.Setup(0, WineType.Any, true, false, 1, 3),  "Wines/RedWine4"),
        ("sell-wine",      () => SelectWineInteraction.Instance.Setup(1, WineType.Any, false, true, 1, 1),  "Wines/RedWine4"),
        ("fill-order",     () => FillOrderInteraction.Instance.Setup(false, NONE),                          "FillOrder/RedWine4"),
        ("build",          () => BuildStructureInteraction.Instance.Setup(NONE, 1, 0),                      "Build/Cottage"),
        ("place",          () => StructureLocationInteraction.Instance.Setup(T_Dock),                       ""),
        ("tear-down",      () => StructureLocationInteraction.Instance.Setup(NONE),                         ""),
        ("discard",        () => DiscardInteraction.Instance.Setup(CardType.Any, 2, 0),                     "Discard/Card0"),
        ("take-back",      () => RetrieveWorkerInteraction.Instance.Setup(ActionSpaceType.NONE, -1, false, true),  ""),
        ("piles",          () => Visitors.Setup(W_Innkeeper, TopsOfThePiles, 2),                            "Offer/Card 1"),
        ("visitor",        () => Hand.ActivateVisitorCards(CardType.SummerVisitorCard),                     ""),
        ("options",        () => Visitors.Setup(S_Surveyor, OptionsOf(S_Surveyor), 1),                      "Option 1"),
        ("queen",          AskTheVictim,                                                                    ""),
        ("manager",        () => Visitors.Setup(W_Manager, StepsOfTheFirstPlaces(12), 1),                   "Offer/Answer 3"),
        ("rivals",         () => Visitors.SelectOpponentsSetup(Me.Id, 2, WorkerType.Normal, null),          "Offer/Seat 1"),
        ("list",           () => Choices.ShowSpringChoice(),                                                ""),
        ("sell",           () => Choices.ShowChoice([new SellGrapesAction(), new BuySellFieldsAction()], 1), ""),
        ("trade",          () => Choices.ShowTradeChoice(buy: true),                                        ""),
        ("worker-type",    () => Choices.ShowWorkerTypeChoice(),                                            ""),
        ("parents",        () => ParentController.Instance.ShowOwnParents(),                                ""),
        ("structure",      () => PlayerInfoController.Instance.GetLargePlayerInfo().GetStructureInfo(0).SetExpanded(true), ""),
        ("mat",            OpenPlanForPlacing,                                                              "Plan/Windmill"),
        ("vines",          () => PlantController.Instance.TogglePersonalPlan(),                             "Plan/Field0"),
        ("visitors",       () => PlantController.Instance.ShowCards(Me.CardHand, [.. Me.CardHand.Select((_, i) => Seats[i % Seats.Count])],
                                     Words.Term("History/Visitors")),                                       ""),
        ("scores",         () => EndGameScreenManager.Instance.ShowScoreDuringGame(),                       ""),
        ("end",            () => EndGameScreenManager.Instance.GameOver(Seats),                             ""),
        ("after-the-end",  () => EndGameScreenManager.Instance.GameOver(Seats),                             "EndScreen/SeeBoard"),
        ("offered-wine",   () => Offer(new MakeWineAction()),                                               ""),
        ("offered-star",   () => Offer(new PlaceOrMoveStarAction()),                                        ""),
        ("offered-visitor", () => Offer(new PlayVisitorAction { CardType = CardType.SummerVisitorCard }),   ""),
        ("offered-sale",   () => Offer(new SellWineTokenAction()),                                          "Wines/RedWine4"),
        ("tap-room",       () => Offer(new DiscardWineAction { WineType = WineType.Any, FollowUpActions = [new EarnScoreAction { Amount = 2 }] }, T_TapRoom), "Wines/RedWine4"),
        ("mercado",        OfferTheOrder,                                                                   ""),
        ("long-offer",     () => Offer(new HarvestAction(), T_HarvestMachine),                              ""),
        ("mafioso",        () => Offer(new HarvestAction(), worker: WorkerType.Mafioso),                    ""),
        ("offer",          () => Offer(new DrawAction { CardType = CardType.VineCard, Amount = 1 }, worker: WorkerType.Mafioso), ""),
        ("age-twice",      AgeTwice,                                                                        "Wines/RedWine4"),
        ("discard-four",   DiscardForPoints,  "Discard/Card0,Discard/Card1,Discard/Card2,Discard/Card3"),
        ("uproot-long",    UprootLongNames,                                                                 "Uproot/Field0Vine0,Uproot/Field0Vine1"),
        ("age-sparkling",  AgeSparkling,                                                                    "Wines/SparklingWine7,Wines/SparklingWine8"),
        ("manager-poor",   AskThePoor,                                                                      "Offer/Answer 1"),
        ("build-poor",     () => BuildStructureInteraction.Instance.Setup(S_Blacksmith, 1, 0),              ""),
        ("hand-over",      HandOver,                                                                        ""),
    ];

    static Player Me => Answering.Player;
    static List<Guid> Seats => GameHolder.Game.PlayerGuidsSorted;
    static HandCardController Hand => HandCardController.Instance;
    static ChoiceController Choices => ChoiceController.Instance;
    static VisitorChoiceController Visitors => VisitorChoiceController.Instance;

    /// <summary>Lets the rules offer a step that may be left out.</summary>
    static void Offer(QLNActionBase step, SpecificCardType card = NONE, WorkerType worker = WorkerType.Normal)
    {
        // Put in front of the steps already enqueued, so that the offered one is next in line for
        // DoFollowupAction.
        GameHolder.Game.RoundDescription.EnqueuedActions.Insert(0, new OptionalAction { Action = step, FromCard = card, FromWorker = worker });
        ActionController.DoFollowupAction(null, GameHolder.Game, Me, MessageManager.Instance);
    }

    static void OfferTheOrder()
    {
        Me.WhiteWines[2] = true;
        Offer(new FillOrderAction { SpecificOrder = ShownGame.Find<korvo.Logic.QLN.OrderCard>(O_4Re_2W_3S_1R) }, T_Mercado);
    }

    /// <summary>
    /// Takes the folder for the pictures as its first argument and returns 2 without one; otherwise
    /// AllDrawn gives the result. TellFlaws only prints and has no part in that result.
    /// </summary>
    public static int Run(string[] args)
    {
        if (args is not [var folder, ..])
            return 2;
        var (width, height) = args.Size();
        using var table = new PlayedTable(width, height, args.Contains("--compact"));
        var host = table.Host;
        host.FrameTime = 0.1f;
        table.Start(args.Number("--seats", 4), extended: true, structureCards: true);
        table.PlayUntilAsked<InteractionPlaceWorkerCommand>();
        Stock(Me);

        foreach (var (name, pose, clicks) in Pictures.Where(picture => args.Picks(picture.Name)))
        {
            // Both results are discarded, not awaited, so the host runs for a while to let the
            // screen settle before the pose.
            _ = MainGameScreenManager.Instance.InitGameScreen(reloading: false, tutorial: false);
            _ = MainGameScreenManager.Instance.UpdateHUDInfos();
            host.Run(1);
            pose();
            host.Run(4);
            // Splitting an empty text would otherwise give one empty path to click; without empty
            // entries there is no click at all.
            foreach (var click in clicks.Split(',', StringSplitOptions.RemoveEmptyEntries))
            {
                host.Click(click).Run(0.5);
                TellFlaws();
            }
            // The pointer goes to the origin first, so that the object last clicked is not drawn
            // as hovered.
            host.Point(default(System.Numerics.Vector2)).Run(1).SavePng(Path.Combine(folder, name + ".png"));
            TellFlaws();
        }
        return args.AllDrawn(folder);

        // Called after each click as well as after the picture, so a flaw that stays can be
        // printed more than once.
        void TellFlaws()
        {
            foreach (var flaw in Checks.Flaws(host.Stage))
                Console.WriteLine(flaw);
        }
    }

    /// <summary>
    /// Gives the player what the poses and clicks count on. Hand, purse and buildings are replaced,
    /// while grapes and wines are only added to what the player has from the play before.
    /// </summary>
    static void Stock(Player player)
    {
        player.Lira = 5;
        player.CardHand = [V_Pinot, V_Merlot, S_Surveyor, S_UncertifiedArchitect, O_4Re_2W_3S_1R, W_Judge, T_Academy];
        (player.FieldsVine[0], player.FieldsVine[1]) = ([V_Syrah, V_Pinot], [V_Trebbiano]);
        (player.StructureCards[0], player.StructureCards[4]) = (ShownGame.Find<StructureCard>(T_Cafe), ShownGame.Find<StructureCard>(T_Fountain));
        Array.Clear(player.Buildings);
        foreach (var building in new[] { StructureType.Trellis, StructureType.Windmill, StructureType.MediumCellar })
            player.Buildings[(int)building] = true;
        var game = GameHolder.Game;
        // Gives the piles picture some discarded cards to show. AllCards is indexed by the number
        // of the enum, and the CardType found there names the pile.
        foreach (var card in new[] { V_Syrah, S_Patron, O_6B_3S_1R, W_Queen })
            game.DiscardPile(game.AllCards[(int)card].CardType).Add(card);
        (game.ActionSpaces[0].WorkerFields[0], game.ActionSpaces[5].WorkerFields[0]) = (new() { Owner = player.Id }, new() { Owner = player.Id });
        // The clicks use these indexes: RedGrapes[5] is clicked as RedGrape5 and RedWines[4] as
        // RedWine4.
        player.RedGrapes[2] = player.RedGrapes[5] = player.WhiteGrapes[3] = player.RedWines[4] = player.WhiteWines[1] = player.BlushWines[5] = true;
    }

    /// <summary>
    /// The visitor's action must be a SelectActionAction, or the cast throws.
    /// </summary>
    static List<QLNActionBase> OptionsOf(SpecificCardType visitor) =>
        ((SelectActionAction)ShownGame.Find<korvo.Logic.QLN.VisitorCard>(visitor)!.Action).ActionsToSelectFrom;

    static List<QLNActionBase> TopsOfThePiles => [.. CardOrder.Kinds[..4].Select(kind => new TakeFromDiscardAction { CardType = kind })];

    /// <summary>
    /// The game must have at least count spaces, or the range throws. The pictures manager and
    /// manager-poor both ask for 12, so they differ by what the player owns.
    /// </summary>
    static List<QLNActionBase> StepsOfTheFirstPlaces(int count) => [.. GameHolder.Game.ActionSpaces[..count].Select(space => space.ExtraWorkerFieldAction)];

    /// <summary>
    /// The 2 is found only in ActionToComplete, not in the arguments of Setup, so the action is put
    /// in place first.
    /// </summary>
    static void AgeTwice()
    {
        ShownGame.Current.RoundDescription.ActionToComplete = new AgeOneWineAction { times = 2 };
        SelectWineInteraction.Instance.Setup(0, WineType.Any, true, false, 1, 1);
    }

    /// <summary>
    /// Unlike Offer, this replaces the whole queue, so no step left by an earlier picture follows
    /// the discard. The 4 stands both in the action and in Setup, and the clicks choose as many
    /// cards, Card0 to Card3.
    /// </summary>
    static void DiscardForPoints()
    {
        var round = ShownGame.Current.RoundDescription;
        (round.ActionToComplete, round.EnqueuedActions) = (new DiscardAction { Amount = 4 }, [new EarnScoreAction { Amount = 2 }, new EndTurnAction()]);
        DiscardInteraction.Instance.Setup(CardType.Any, 4, 0);
    }

    /// <summary>
    /// Both vines carry the same long name and both are clicked, so the field is planted before
    /// Setup.
    /// </summary>
    static void UprootLongNames()
    {
        Me.FieldsVine[0] = [V_CabernetSauvignon, V_CabernetSauvignon];
        UprootInteraction.Instance.Setup(2, switchVines: false);
    }

    /// <summary>
    /// Stock gives the MediumCellar only; the large one comes here, with the two sparkling wines
    /// that the clicks choose.
    /// </summary>
    static void AgeSparkling()
    {
        Me.Buildings[(int)StructureType.LargeCellar] = Me.SparklingWines[7] = Me.SparklingWines[8] = true;
        SelectWineInteraction.Instance.Setup(0, WineType.Any, true, false, 1, 2);
    }

    /// <summary>
    /// Makes the player in seat 1 the WorkerplacementPlayer just for the Setup call, so that the
    /// question is put while it is another player's turn. The old value, kept in host, is put back
    /// at once because later pictures share the game. Needs at least two seats.
    /// </summary>
    static void AskTheVictim()
    {
        var (game, host) = (GameHolder.Game, GameHolder.Game.WorkerplacementPlayer);
        game.WorkerplacementPlayer = Seats[1];
        Visitors.Setup(W_Queen, [new EarnScoreAction { Amount = -1 }, new DiscardAction { Amount = 2 }, new EarnLiraAction { Amount = -3 }], 1);
        game.WorkerplacementPlayer = host;
    }

    /// <summary>
    /// Asks the same question as the manager picture, but with no Lira and with buildings, grapes
    /// and red, white and blush wines cleared before Setup.
    /// </summary>
    static void AskThePoor()
    {
        (Me.Lira, Me.CardHand) = (0, [V_CabernetSauvignon, W_Manager]);
        foreach (var things in new[] { Me.Buildings, Me.RedGrapes, Me.WhiteGrapes, Me.RedWines, Me.WhiteWines, Me.BlushWines })
            Array.Clear(things);
        Visitors.Setup(W_Manager, StepsOfTheFirstPlaces(12), 1);
    }

    /// <summary>
    /// The board is made interactable before the plan opens; the vines picture opens the plan
    /// without this step.
    /// </summary>
    static void OpenPlanForPlacing()
    {
        BoardActionController.Instance.UpdateData(GameHolder.Game, interactable: true, planner: false, traveler: false);
        PlantController.Instance.TogglePersonalPlan();
    }

    /// <summary>
    /// The panel is filled for seat 1 before the curtain is called, and the curtain comes
    /// instantly, so that the picture does not catch it halfway.
    /// </summary>
    static void HandOver()
    {
        PlayerSwitchController.Instance.ShowPlayerInfo(GameHolder.Game, Seats[1]);
        PlayerSwitchController.Instance.SetNextButton(new());
        _ = MainGameScreenManager.Instance.SetFullCurtain(enter: true, instant: true);
    }
}
