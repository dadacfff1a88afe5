/*
 * Plays one game forward and saves pictures of the screen on the way. The steps build on each
 * other: the wake-up in year 2, a placing in year 3, then a table filled by hand, after which no
 * more turns are played. Save opens something, lets it settle and keeps the picture; Look also
 * clears the pointer before and closes with Escape after. Moving a step can therefore change the
 * pictures that follow.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Decisions;
using Vineyard.Client.Session;
using Vineyard.Client.Table;
using Vineyard.Client.Toolkit;
using Vineyard.Scene;

namespace Vineyard.Dev;

/// <summary>Draws the board of a game in its third year, and all that opens from it.</summary>
static class BoardCommand
{
    public static int Run(string[] args)
    {
        if (args is not [var folder, ..])
            return 2;
        var (width, height) = args.Size();
        // "all" turns on both the extended board and the structure cards, "extended" and
        // "structures" one each, and any other word neither.
        var rules = args.Text("--rules") ?? "all";
        var extended = rules is "extended" or "all";
        using var table = new PlayedTable(width, height, args.Contains("--compact"));
        var host = table.Host;
        host.FrameTime = 0.1f;
        // With runs a step before IsWideScreen is set, so the controller has been through one
        // frame by then.
        if (args.Contains("--side-columns"))
            host.Stage.Root.Add<WideScreenScaleController>().With(_ => host.Step()).IsWideScreen = true;
        table.Start(args.Number("--seats", 6), extended, structureCards: rules is "structures" or "all", args.Number("--seed", 1));
        // Waits for a banner that is not yet gone. Keep is called directly, because Save would let
        // another 2.5 seconds pass before the picture.
        host.Until(() => GameOverlaysManager.InstanceOrNull is { Gone.IsFulfilled: false }, 60).Run(1.2);
        Keep("start-banner");
        table.PlayUntil(() => PlayedTable.Asked);
        Save("parents", () => ShowOwnClock(true));
        ShowOwnClock(false);

        table.PlayUntilAsked<InteractionWakeUpChartCommand>(year: 2);
        // Points at the last row that can still be chosen.
        Save("wake-up", () => host.Point(WakeUpController.Instance.Rows.Last(row => row.Button.Interactable).Button.Object.Centre));
        table.PlayUntilAsked<InteractionPlaceWorkerCommand>(year: 3, extended ? Season.Fall : Season.Summer);
        var (board, map) = (BoardActionController.Instance, InfluenceMapManager.Instance);
        var open = board.Actions.First(action => action.GrandeArea.Interactable);
        Save("board", () => host.Point(open.Object.Centre));
        Look("choose-worker", () => open.SelectSlotWithSelector());
        Look("details", open.ShowActionDetails);
        // If no action gives a reason for being shut, this picture is left out.
        if (board.Actions.FirstOrDefault(action => !action.WhyShut.IsEmpty) is { } shut)
            Look("shut-details", shut.ShowActionDetails);
        Look("yard-details", board.Actions.First(action => action.Place.InYard).ShowActionDetails);
        Look("fence", WakeUpController.Instance.OnSmallBoardClicked);
        Look("history", () => HistoryController.Instance.With(history => history.ToggleHistory()).HistorySlider.Value = 1);
        Look("game-menu", MainGameScreenManager.Instance.ToMenuView);
        Look("undo-prompt", MainGameScreenManager.Instance.PromptUndo);
        Save("round-banner", () => GameOverlaysManager.Instance.DoRoundAnimation(Words.Literal("3")));
        Save("rules", board.ToggleInfo);
        board.Clear();
        if (extended)
        {
            Look("regions", () => map.With(shown => shown.OnMapClicked()).OnDetailsClicked());
            var me = MainGameScreenManager.Instance.ActiveLocalPlayer;
            // Save sends no Escape, so the map stays open between the two star pictures and is set
            // small again at the end.
            Save("place-star", () => Choose(me, 3));
            (me.Stars, GameHolder.Game.StarsInRegions[3][me.Id]) = (0, 2);
            // With no star in hand and two in region 3, clicking 3 and then 2 moves one.
            Save("move-star", () => Choose(me, 3, 2));
            _ = map.SetState(FocusState.Small);
        }

        // This changes the game's data behind the screen's back, so the screen, the HUD and the
        // board are brought up to date before the picture.
        Crowd.Fill(GameHolder.Game);
        Save("crowded", () =>
        {
            _ = MainGameScreenManager.Instance.InitGameScreen(reloading: false, tutorial: false);
            _ = MainGameScreenManager.Instance.UpdateHUDInfos();
            board.UpdateData(GameHolder.Game, interactable: true, planner: false, traveler: false);
        });
        Save("rival-open", () => host.Point(host.Stage.Root.AllBelow<PlayerInfo>().Last(panel => panel.Object.Name.StartsWith("Seat")).Object.Centre));
        if (extended)
            Look("crowded-map", map.OnMapClicked);
        Look("glossary", () => host.Click("GlossaryButton"));
        // The clock stays up for the next three pictures and must be taken down again after them.
        ShowOwnClock(true);
        Look("own-parents", ParentController.Instance.ShowOwnParents);
        Look("mat", () => PlantController.Instance.TogglePersonalPlan());
        Look("scores", () => EndGameScreenManager.Instance.ShowScoreDuringGame());
        ShowOwnClock(false);
        Look("take-back", () => RetrieveWorkerInteraction.Instance.Setup(ActionSpaceType.NONE, -1, false, false));
        return args.AllDrawn(folder);

        static void ShowOwnClock(bool shown)
        {
            TopPanelManager.Instance.ChangeState(shown ? TopPanelManager.GameState.InMenu : TopPanelManager.GameState.InGame);
            if (shown)
                CommitButton.Instance.SetTimer(Words.Literal("00:04:31"));
        }

        // One region places a star, two move it from the first to the second.
        void Choose(Player player, params int[] regions)
        {
            map.DoPlaceOrMoveStarInteraction(player.Id);
            foreach (var region in regions)
                map.OnRegionClicked(region);
        }

        void Look(string name, Action show)
        {
            // Moves the pointer to the origin, so that the hover of the picture before doesn't
            // show in this one.
            host.Point(default(System.Numerics.Vector2));
            Save(name, show);
            host.Type(Key.Escape).Run(1);
        }

        void Save(string name, Action show)
        {
            // The first wait lets earlier movement end, the second lets what was opened come to
            // rest.
            host.Run(1);
            show();
            host.Run(1.5);
            Keep(name);
        }

        void Keep(string name)
        {
            // Only the saving depends on the choice of names. The steps and the checks run for the
            // others too, as later pictures need the state they leave.
            if (args.Picks(name))
                host.SavePng(Path.Combine(folder, name + ".png"));
            foreach (var flaw in Checks.Flaws(host.Stage))
                Console.WriteLine($"{name}: {flaw}");
        }
    }
}
