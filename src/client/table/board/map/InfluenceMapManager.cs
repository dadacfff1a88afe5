/*
 * Controls the region map in its small and large form, and everything that happens on it. SetState
 * is the centre: it records how much is seen, clears the table when the stage opens, redraws
 * through Draw and moves the stage through Move. A choice starts in DoPlaceOrMoveStarInteraction,
 * grows with each click through Choose and is sent by Answer. The stage then stays open, because
 * AnimatePlaceOrMoveStar closes it after the flight; paths without a flight close it themselves.
 * The states are compared by order, from Hidden up to Full.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Session;
using static Vineyard.Client.Cards.Pieces;

namespace Vineyard.Client.Table;

/// <summary>How much of the region map is seen: nothing, the small one in the own column, a stage to look at, or that stage over the veil.</summary>
public enum FocusState { Hidden, Small, Large, Full }

/// <summary>The map of the regions: who has how many stars where, the choice of a region, and the flight of a star.</summary>
public sealed class InfluenceMapManager : qvSceneSingleton<InfluenceMapManager>
{
    /// <summary>So long a star flies, and so long it is looked at then.</summary>
    const float Travels = 0.7f, Look = 0.35f;

    /// <summary>
    /// Kept after a choice has ended, so it means something only while choice is not null.
    /// </summary>
    Guid chooser;
    /// <summary>
    /// Null while nobody chooses. A negative From or To is a region not chosen yet.
    /// </summary>
    StarChoice? choice;
    /// <summary>
    /// Set at the start of a choice or a flight and read by Move, so it has to be right before
    /// SetState is called.
    /// </summary>
    bool rivalMoves;

    public required MapView SmallMap { get; init; }
    public required MapView LargeMap { get; init; }
    public required DecisionStage Sheet { private get; init; }
    public required SceneObject Details { private get; init; }
    public required Button DetailsButton { private get; init; }
    public required SceneObject Close { private get; init; }
    public required ViewBoardButton ViewBoard { private get; init; }
    /// <summary>Where the stage lies while it is looked at, and while it is over the veil.</summary>
    public required (SceneObject Board, SceneObject OverVeil) Shelves { private get; init; }

    public FocusState State { get; private set; }
    public bool DetailsShown { get; private set; }
    /// <summary>A region is being chosen, and the stage for that is in sight.</summary>
    public bool Asking => choice != null && !ViewBoard.Aside;

    static Game Game => GameHolder.Game;
    /// <summary>How the map lies there while nobody looks at it. A structure may place a star on the standard board, too, which has no room for a map.</summary>
    public static FocusState AtRest => Game.HasOption(LorvaneOptions.ExtendedBoard) ? FocusState.Small : FocusState.Hidden;
    static Guid Me => MainGameScreenManager.Instance.ActiveLocalPlayer.Id;

    /// <summary>
    /// Drops a running choice but leaves State alone, so an open stage stays open and is drawn from
    /// the given game.
    /// </summary>
    public void UpdateView(Game game)
    {
        ClearCommands();
        Draw(game);
    }

    /// <summary>
    /// Returns the promise of the stage's way in or out, for callers that must wait until it is
    /// there.
    /// </summary>
    public Promise SetState(FocusState state)
    {
        // Has to be worked out before State is overwritten. Going from Large to Full is no
        // opening, so nothing is cleared and the details stay as they are.
        var opens = State < FocusState.Large && state >= FocusState.Large;
        State = state;
        SmallMap.Hidden(AtRest == FocusState.Hidden);
        Close.Active = state == FocusState.Large;
        // On the way back to rest the stage keeps its parent, so it leaves from the layer on which
        // it was seen.
        if (state >= FocusState.Large)
            Sheet.Object.SetParent(state == FocusState.Full ? Shelves.OverVeil : Shelves.Board);
        if (opens)
        {
            OverTable.Instance.MakeWay(state == FocusState.Full ? Arrival.Question : Arrival.Sheet, this);
            SetDetails(false);
        }
        Draw(Game);
        return Move();
    }

    public void OnMapClicked()
    {
        // MakeWay may change State or start a fade, which is why both are tested afresh below. If
        // the map cannot open, StopLooking does nothing unless it is Large.
        if (State == FocusState.Small)
            OverTable.Instance.MakeWay(Arrival.Sheet, this);
        if (State == FocusState.Small && !BackgroundFadeManager.Instance.Fading)
            SetState(FocusState.Large);
        else
            StopLooking();
    }

    public void StopLooking()
    {
        // A stage in Full holds a choice or a flight and is not closed from here.
        if (State == FocusState.Large)
            SetState(AtRest);
    }

    public void OnDetailsClicked()
    {
        if (State == FocusState.Small)
            OnMapClicked();
        else
            SetDetails(!DetailsShown);
    }

    /// <summary>
    /// The page and the large map take turns in the same scene, and the label names the one that a
    /// click leads to.
    /// </summary>
    public void SetDetails(bool shown)
    {
        DetailsShown = Details.Active = shown;
        LargeMap.Hidden(shown);
        DetailsButton.Object.Find<Text>("Label").Words = Term(shown ? "Region/ToMap" : "Region/Details");
        if (shown)
            RegionDetail.Fill(Details, Game, choice?.To ?? -1);
    }

    /// <summary>
    /// A player without stars in stock has to move one from the map; otherwise a new one is placed.
    /// The choice is stored before SetState, whose drawing reads it.
    /// </summary>
    public void DoPlaceOrMoveStarInteraction(Guid playerId)
    {
        (chooser, choice, rivalMoves) = (playerId, new(Moves: Game.Players[playerId].Stars == 0), false);
        if (OpenOffer.Instance.Question != null)
            CallToActionController.Instance.SetCAllToAction(Task(choice));      // the head says what is offered
        else if (choice.Moves && RulesChange.StarMayStay.In(Game))
            OpenOffer.Instance.LetRefuse(LeaveAllStars);
        // SetState resets the details only when it opens the stage, so a stage that is already
        // open needs this call.
        SetDetails(false);
        SetState(FocusState.Full);
        ViewBoard.Offer(true);
    }

    public void OnRegionClicked(int index)
    {
        // The map has a button for each entry of Region.All, while the game may keep stars for
        // fewer regions; clicks beyond those are ignored.
        if (choice == null || index >= Game.StarsInRegions.Length)
            return;
        Choose(choice.After(index, HasStar));
        if (choice.Complete)
            Answering.LeadToTheSun();
    }

    /// <summary>Turns the move round, where that is one.</summary>
    public void OnArrowClicked()
    {
        // The target becomes the source, so it must hold a star of the chooser, too. From 2 to 5
        // turns into from 5 to 2, but only with a star in 5.
        if (choice is { From: >= 0, To: >= 0 } && HasStar(choice.To))
            Choose(choice with { From = choice.To, To = choice.From });
    }

    public void OnConfirmClicked()
    {
        if (choice is { Complete: true } made)
            Answer(made.From, made.To);
    }

    /// <summary>Whoever was offered a star has said "No": no flight will close the map.</summary>
    public void StopChoosing()
    {
        if (choice == null)
            return;
        EndChoice();
        SetState(AtRest);
    }

    /// <summary>
    /// Forgets the choice and withdraws the button for viewing the board, without closing the
    /// stage; EndChoice clears the rest.
    /// </summary>
    public void ClearCommands()
    {
        choice = null;
        ViewBoard.Offer(false);
    }

    /// <param name="fromIndex">The region that the star leaves, or -1 for a new one.</param>
    /// <param name="tutorial">The map stays open afterwards.</param>
    public async Promise AnimatePlaceOrMoveStar(Guid playerId, int fromIndex, int toIndex, bool tutorial = false)
    {
        var panel = PlayerInfoController.Instance.GetPlayerInfo(playerId);
        // The game as it is on show, still without this move, while Game already has it. ShowMoved
        // brings the two together.
        var shown = MainGameScreenManager.Instance.storedData;
        // In a hurry the flight is skipped, but not when the stage is in Full: it would stay open,
        // since the end of this method is what closes it.
        if (Times.Hurried && !tutorial && State != FocusState.Full)
        {
            ShowMoved();
            return;
        }
        rivalMoves = playerId != Me;
        if (rivalMoves)
            panel.HighlightPlayerInfo();
        SetDetails(false);
        var opened = SetState(FocusState.Full);
        // SetState has just drawn Game, in which the star has already arrived, so the older state
        // is drawn over it. Head, note and the hidden button have to follow, because Draw sets all
        // three.
        Draw(shown);
        Sheet.Head("star", Term(fromIndex < 0 ? "Actions/G_PlaceMoveStar" : "Region/Moves"));
        Sheet.ShowMover(Game.Players[playerId]);
        Sheet.Note(RegionThing(toIndex, playerId));
        DetailsButton.Hidden();
        // Places on the map are read only after this, when the stage has come to rest.
        await opened.InGame();

        var from = fromIndex < 0 ? panel.AnimationSource.Centre : LargeMap.Middle(fromIndex);
        var star = Stage.Overlay.AddStar("Star", ShownGame.ColourOf(playerId), 34).Object;
        star.Position = new(from, 0);
        await GameScope.Tween(Travels * AnimationManager.TimeScale).Position(star, new(LargeMap.Middle(toIndex), 0)).Turn(star, -360)
            .OnEnd(star.Destroy).Finished();
        Audio.PlaySound("Star");
        ShowMoved();
        await GameScope.Pause(Look * AnimationManager.TimeScale);
        // The panel may have gone during the waits, and only a rival's was highlighted here.
        if (panel.Object.Exists() && panel.Highlighted)
            _ = panel.StopHighlight();
        if (!tutorial)
            await SetState(AtRest).InGame();

        // No refresh may follow: the next star flies over a map that shows this one.
        void ShowMoved()
        {
            // Each region gets a new dictionary, so later changes to those in Game do not reach
            // the state on show.
            shown.StarsInRegions = [.. Game.StarsInRegions.Select(stars => stars.ToDictionary())];
            shown.Players[playerId].Stars = Game.Players[playerId].Stars;
            SmallMap.Show(Game, Me);
            LargeMap.Show(Game, Me);
            panel.ShowStars(Game.Players[playerId].Stars);
        }
    }

    protected override void SetUp()
    {
        OverTable.Instance.Enter(this, StopLooking, bears: Arrival.Refresh);
        // The choice lives on while the stage is aside. On its return the table is cleared before
        // Move brings it in again.
        ViewBoard.Changed += aside =>
        {
            if (!aside)
                OverTable.Instance.MakeWay(Arrival.Question, this);
            Move();
        };
    }

    /// <summary>A star that moves to its own region stays. No flight will close the map.</summary>
    void LeaveAllStars()
    {
        // Any region with a star of the chooser will do, and First takes the lowest. It throws if
        // there is none; the offer is made only to a player who has to move a star.
        var region = Enumerable.Range(0, Game.StarsInRegions.Length).First(HasStar);
        Answer(region, region);
        SetState(AtRest);
    }

    void Answer(int from, int to)
    {
        // The choice is gone before the answer is sent, so another click on the confirm button
        // finds nothing to send.
        EndChoice();
        Answering.Send([from, to]);
    }

    void EndChoice()
    {
        EndTurnButton.Instance.Deactivate();
        ClearCommands();
        LargeMap.Offer(null);
    }

    /// <summary>
    /// Asks for the chooser's stars in Game, not in the state on show.
    /// </summary>
    bool HasStar(int region) => Region.All[region].StarsOf(chooser, Game) > 0;

    /// <summary>
    /// Each step of a choice passes through here, so the confirm button works exactly while the
    /// choice is complete.
    /// </summary>
    void Choose(StarChoice made)
    {
        choice = made;
        if (made.Complete)
            EndTurnButton.Instance.Activate(chooser, OnConfirmClicked, made.Moves ? "Decision/DoMove" : "Decision/DoPlace");
        else
            EndTurnButton.Instance.Deactivate();
        Draw(Game);
    }

    Promise Move()
    {
        // A stage set aside counts as not shown: it leaves and takes the veil with it, although
        // State stays Full.
        var shown = State >= FocusState.Large && !ViewBoard.Aside;
        BackgroundManager.Instance.Cover(this, State == FocusState.Large);
        var mode = rivalMoves ? BackgroundFadeManager.Mode.Wide : BackgroundFadeManager.Mode.Decision;
        if (shown && State == FocusState.Full)
            BackgroundFadeManager.Instance.AddCaller(this, mode);
        else
            BackgroundFadeManager.Instance.RemoveCaller(this);
        return shown ? Sheet.Enter() : Sheet.Exit();
    }

    /// <summary>
    /// The given game may be older than Game, as during a flight. Hidden draws nothing, Small only
    /// the small map.
    /// </summary>
    void Draw(Game game)
    {
        if (State == FocusState.Hidden)
            return;
        SmallMap.Show(game, Me);
        if (State < FocusState.Large)
            return;
        LargeMap.Show(game, Me);
        LargeMap.Offer(choice);
        if (DetailsShown)
            RegionDetail.Fill(Details, game, choice?.To ?? -1);
        DetailsButton.Hidden(false);
        Sheet.Head("star", choice == null ? Term("Region/Title") : OpenOffer.Instance.TitleOr(Task(choice)));
        if (choice != null)
            ShowDeal(choice);
        else
            Sheet.Note(Said(Term(game.HasOption(LorvaneOptions.ExcludeRegionScoring) ? "Region/NoPoints" : "Region/Rule"), Lettering.PlaceText,
            Palette.TextSoft));
    }

    void ShowDeal(StarChoice made)
    {
        var target = made.To < 0 ? null : RegionThing(made.To, chooser);
        // A new star brings the region's gift; a moved one does so only with the banquet hall.
        var gains = !made.Moves || Game.Players[chooser].HasStructureCard(SpecificCardType.T_BanquetHall);
        // While no target is chosen To is negative, ElementAtOrDefault gives null, and the gift
        // stays empty.
        var gift = gains && Region.All.ElementAtOrDefault(made.To) is { } region
            ? region.IsUsedUp(Game) ? Tag(Term("Region/NoCards"), Tone.Note)
            : Thing(row => row.AddGift("Gift", region.Gift, 32, region.Amount), made.Moves ? default : region.GiftRule) : null;
        if (made.Moves)
            Sheet.Deal([made.From < 0 ? null : RegionThing(made.From, chooser)], [target, gift], Term("Region/From"), Term("Region/To"));
        else
            Sheet.Deal([target], [gift], Term("Decision/YouChoose"));
    }

    static string Task(StarChoice made) => made.Moves ? "Region/Move" : "Region/Place";

    static Piece RegionThing(int index, Guid player)
    {
        var region = Region.All[index];
        var worth = Game.HasOption(LorvaneOptions.ExcludeRegionScoring)
            ? default : Term(region.Points == 1 ? "Region/EndPoint" : "Region/EndPoints", region.Points);
        return Thing(row => row.AddStar("Star", ShownGame.ColourOf(player), 32), region.Title, worth);
    }
}
