/*
 * Builds the object tree of the game screen and connects its parts. AddGameScreen goes from the
 * board at the back to the curtains and overlays in front, then creates the screen manager from
 * the pieces, and last subscribes the handlers that reset, clear and resize them. The order of the
 * calls matters twice: it decides what lies over what, and later steps take objects that earlier
 * ones have returned. The small helpers below make the curtains, the input blocker and the side
 * columns.
 */
using Vineyard.Client.Decisions;
using Vineyard.Client.Session;
using Vineyard.Client.Table;

namespace Vineyard.Client.Play;

/// <summary>Puts the game screen together, from back to front.</summary>
public static class GameScreenLayout
{
    /// <summary>
    /// WideCardsRoom is the fixed room on the right of a wide screen. The other two bound the
    /// computed room on the left: a screen 400 wider than the canvas gives 200, one 200 wider gives
    /// 100 and is raised to 146, and one 600 wider gives 300 and is cut to 260.
    /// </summary>
    const float WideCardsRoom = 146, LeastSide = 146, WidestSide = 260;

    /// <summary>What a game shows first. To be read ahead.</summary>
    public static readonly string[] PictureNames = ["scenes/parlour", "scenes/valley-extended-land", "scenes/valley-extended-sky", "scenes/mat"];

    /// <summary>
    /// Call it once for a screen, since it subscribes handlers to shared managers as well as
    /// building objects. The manager it returns starts at "Exit"; GameScreen.Enter brings it in.
    /// </summary>
    public static MainGameScreenManager AddGameScreen(this IElement parent)
    {
        var root = parent.Object.Add("Game").Fill();
        root.Add<OverTable>();
        root.Add<Chronicle>();
        // One set of keys is shared by the table buttons, the undo prompt, the undo button and the
        // shortcuts, so all of them act through the same handlers.
        var keys = new TableKeys();

        var board = root.Add("Board").Fill();
        var company = root.Add("Far").Fill().Add("Company").Fill();
        var rivals = company.Add("Rivals").Fill();
        var curtain = root.In(Layer.BoardCurtain).AddCurtain("Curtain");
        curtain.AddParlour();
        curtain.Object.Add(new Modal { IsOpen = () => curtain.CurrentTransition == "Enter", PassesKeys = true });       // no key reaches the board behind it
        // Lies inside the curtain, after the parlour, so buttons put here stay in front of it
        // while the table is covered.
        var inParlour = curtain.Object.Add("Buttons").Fill();
        var buttons = company.AddTableButtons(inParlour, keys);
        company.AddTopBar();

        // These three are lifted over the veil of a decision.
        var shelf = root.Add("Near").Fill();
        var column = shelf.Add("Column").Fill();
        var hand = shelf.Add("Hand").Fill();
        hand.AddHand();
        // Must exist before the board, the end screen and the card screen, which all receive it.
        // Its cover lies in the warnings layer, not in the bar itself.
        var bar = shelf.Add("Bar").Centred(Sizes.Canvas.X, Sizes.Canvas.Y).AddActionBar(cover: root.In(Layer.Warnings).Add("Clock").Fill());
        rivals.AddPlayerPanels(column);
        board.AddBoard(column, bar);

        root.Add(new WaitingInParlour(company, company.Parent!, root.In(Layer.BoardCurtain), inParlour));

        var plan = root.In(Layer.Plan);
        // Added before the plan so that it lies behind it, and starts transparent and hidden.
        // BackgroundFadeManager receives it below.
        var veil = plan.AddBackdrop().Faded(0).Hidden();
        plan.AddPlan();
        plan.AddEndScreen(bar);

        var decisions = root.In(Layer.Decisions);
        decisions.AddParents();
        var room = decisions.AddCardScreen(bar).Room;
        room.AddInteractions();
        room.AddChoices();

        var warnings = root.In(Layer.Warnings);
        var banners = warnings.AddWarnings();
        // A function and not a list, so the bar's children are gathered anew at each question and
        // later additions count. Without a tooltip manager nothing is assigned.
        TooltipManager.InstanceOrNull?.KeptFree = () => [.. bar.Object.Children, banners.Left.Panel.Object, banners.Right.Panel.Object];
        // TakeLast gives an empty sequence when there are no panels yet, where Last would throw.
        TooltipManager.InstanceOrNull?.Compared = () =>
            [.. PlayerInfoController.Instance.Panels.TakeLast(1).Select(own => own.Object), .. BoardActionController.Instance.OpenPlaces];
        root.In(Layer.GameMenu).AddInGameMenu();

        var fullCurtain = root.In(Layer.HandOver).AddCurtain("FullCurtain");
        fullCurtain.AddHandOver();
        root.In(Layer.HandOver).AddGameOverlays();
        root.In(Layer.HandOver).SiblingIndex = 0;       // behind the loading screen

        var (next, replay) = (GoToNextGameManager.Instance, ReplayManager.Instance);
        // Gathered once, here. Hidden buttons have to be included, or those that are inactive
        // while the screen is being built would be missing for good.
        next.Others = [.. bar.Object.AllBelow<ViewBoardButton>(includeInactive: true)];
        root.Add(new BackgroundFadeManager { Veil = veil, Shelves = (shelf, root.In(Layer.Table)), Column = column, Hand = hand, Bar = bar });
        // Comes this late because its initialisers need the curtains, the bar and the buttons made
        // above. The elements passed to the blocker are its holes: menu, chat, speed, end turn and
        // replay controls.
        var screen = root.Add(new MainGameScreenManager
        {
            Views = new TableViews(),
            Screen = root.Add(new qvPanelTweener { Fades = true }).State("Enter", _ => { }, Times.Fast).State("Exit", _ => { }, Times.Fast).BeginAt("Exit"),
            Curtain = curtain,
            FullCurtain = fullCurtain,
            Blocker = root.In(Layer.InputBlocker).AddBlocker(
                buttons.Menu, buttons.Chat, bar.Faster, EndTurnButton.Instance.Button, next.Button, replay.PauseButton, replay.PlayButton, replay.StepButton),
            UndoPrompt = warnings.AddUndoPrompt(keys.Undo),
            CardDrawNotice = warnings.AddWordOfCare("CardDrawWarning", Term("CardDrawWarning")),
            SkipActionNotice = warnings.AddWordOfCare("SkipActionWarning", Term("SkipActionWarning")),
        });
        // The screen can also be built without GameRoads; then no session drives it, and neither
        // News nor the chronicle hears commands from here.
        if (GameRoads.InstanceOrNull is { } roads)
        {
            roads.Table = new GameScreen(screen);
            MessageManager.Instance.CommandStarted += News.Hear;
            MessageManager.Instance.CommandStarted += Chronicle.Instance.Hear;
            roads.GameLeft += () => TopPanelManager.Instance.ChangeState(TopPanelManager.GameState.InMenu);
        }
        screen.Restarted += () =>
        {
            Chronicle.Instance.Restart();
            CallToActionController.Instance.Forget();
            ChoiceController.Instance.Init();
            VisitorChoiceController.Instance.Clear(instant: true);
        };
        // Ends whatever question is still open, so that no button or half-made choice can act on
        // the cleared table.
        screen.Cleared += () =>
        {
            Interactions.ClearAll();
            ChoiceController.Instance.Close();
            _ = VisitorChoiceController.Instance.Clear(instant: true);
            EndTurnButton.Instance.Deactivate();
            OpenOffer.Instance.Clear();
        };
        // Takes back only the choices belonging to the refused offer. Unlike Cleared, it leaves
        // the end turn button alone and lets the selected cards go with their animation.
        OpenOffer.Instance.Refused += () =>
        {
            Interactions.ClearAll();
            InfluenceMapManager.Instance.StopChoosing();
            HandCardController.Instance.ForgetSelection();
            _ = SelectCardController.Instance.Clear(instant: false);
        };
        // The room depends on the width of the parents, so it is worked out at each set-up and not
        // once during building.
        screen.SetUpFor += _ => LeaveRoomForColumns(company, column);
        root.Add(new ShortcutManager(keys));
        root.Add(new Modal
        {
            Cancel = () =>
            {
                // Cancel first closes an open info on the board. Only when HideInfo reports that
                // there was none does it count as going back.
                if (!BoardActionController.Instance.HideInfo())
                    TopPanelManager.Instance.BackPressed();
            },
        });
        bar.Undo.Clicked += keys.Undo;
        bar.Faster.Clicked += screen.FastForwardAnimations;
        screen.SetUpFor += record => _ = next.UpdateData();
        return screen;
    }

    // On a wide screen the chat stands at the left edge, and the list of all cards at the right.
    static void LeaveRoomForColumns(params SceneObject[] alongTheEdges)
    {
        // The pattern fails for a missing controller as well as for a narrow screen, and both
        // leave the parts as they are.
        if (WideScreenScaleController.InstanceOrNull is not { IsWideScreen: true })
            return;
        foreach (var part in alongTheEdges)
            part.Fill(RoomAtTheSide(part.Parent!.Width), 0, WideCardsRoom, 0);
    }

    /// <summary>What a column at the edge takes of a wide screen: no more than the table leaves free at its side.</summary>
    public static float RoomAtTheSide(float screenWidth) => Math.Clamp((screenWidth - Sizes.Canvas.X) / 2, LeastSide, WidestSide);

    /// <summary>
    /// Both states have empty setters, so the curtain changes only by fading. Beginning at "Exit"
    /// keeps it open until someone calls "Enter".
    /// </summary>
    static qvPanelTweener AddCurtain(this SceneObject layer, string name) =>
        layer.Add(name).Fill().Add(new qvPanelTweener { Fades = true })
            .State("Enter", _ => { }, Times.Medium).State("Exit", _ => { }, Times.Medium).BeginAt("Exit");

    static InputBlocker AddBlocker(this SceneObject layer, params IElement[] holes)
    {
        var blocker = layer.Add("InputBlocker").Fill()
            .Add(new InputBlocker([.. holes.Select(hole => hole.Object)]) { Yields = () => MainGameScreenManager.Instance.Covered });
        // Catches clicks that land on the blocker. Outside the evening they end here without
        // effect.
        blocker.Object.Add(new ClickArea(() =>
        {
            if (SeasonsManager.Instance.Evening)
                MainGameScreenManager.Instance.FastForwardAnimations();     // until the next question to a person
        }));
        // Open exactly while the blocker blocks. Keys are passed on, so shortcuts still work when
        // the pointer is held off.
        blocker.Object.Add(new Modal { IsOpen = () => blocker.Blocks, PassesKeys = true });
        return blocker;
    }
}
