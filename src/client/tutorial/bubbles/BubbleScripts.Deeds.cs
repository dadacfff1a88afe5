/*
 * Plays out on the table what the lesson steps talk about, by writing straight into the played
 * game and then calling the views to catch up. The step tables hold these deeds as functions that
 * return a promise, and a step without a click goes on when that promise resolves. Many deeds
 * build on an earlier one, such as a card dealt before it is built or a prop laid before a worker
 * is sent to it, so steps can't be reordered freely.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Decisions;
using Vineyard.Client.Session;
using Vineyard.Client.Table;
using static Vineyard.Client.Tutorial.Show;

namespace Vineyard.Client.Tutorial;

// What the steps do to the table. A deed's promise resolves when there is nothing more to watch.
static partial class BubbleScripts
{
    /// <summary>
    /// Siena indexes StarsInRegions and SoldWine indexes RedWines. The script also names the spots
    /// "Siena" and "RedWine2", which have to change together with these numbers.
    /// </summary>
    const int Siena = 3, SoldWine = 2, LargeWorker = 2;

    static TutorialManager2 Lesson => TutorialManager2.Instance;
    static InfluenceMapManager Map => InfluenceMapManager.Instance;
    static ActionDetailsManager Details => ActionDetailsManager.Instance;
    static SelectWineInteraction Wines => SelectWineInteraction.Instance;
    static BoardAction Build => Board.GetAction(ActionSpaceType.G_BuildStructure)!;
    /// <summary>
    /// The worker type is read when the spot is looked up. The step tables are built once, while
    /// each lesson start brings in another game.
    /// </summary>
    static Spot TrainedWorker => new(nameof(TrainedWorker), () => Spot.Find($"WorkerSelector/{Played.SpecialWorkerTypes[0]}").Elements(), Side.Right);

    static Spot BuildSpot(string view) => Spot.Find($"{view}/G_BuildStructure/Slot1/Ground", Side.Below);

    /// <summary>
    /// Wraps plain code in a resolved promise, so that it fits where a step expects an animation to
    /// wait for.
    /// </summary>
    static Func<Promise> Now(Action deed) => () => Deferred.Resolved.Then(deed);

    /// <summary>Takes the props off the table, and lays out others.</summary>
    static Func<Promise> Lay(Action<SceneObject>? bright = null, Action<SceneObject>? dark = null) => Now(() =>
    {
        // Old props go first, so two lots never lie on the table together. With no arguments this
        // is all that happens, which is how ClearProps works.
        Lesson.ClearProps();
        bright?.Invoke(Lesson.Props.Bright);
        dark?.Invoke(Lesson.Props.Dark);
    });

    static Promise ClearProps() => Lay()();

    /// <summary>Counts the learner's coins and points up or down, one at a time.</summary>
    static async Promise Earn(int coins = 0, int points = 0)
    {
        var panel = PlayerInfoController.Instance.GetPlayerInfo(Learner.Id);
        panel.HighlightPlayerInfo();
        // With coins = -3 this runs three times, and each round takes one coin from both the game
        // and the panel.
        for (var i = 0; i < Math.Abs(coins); i++)
        {
            await GameScope.Pause(Times.D);
            Learner.Lira += Math.Sign(coins);
            panel.EarnLira(Math.Sign(coins));
        }
        for (var i = 0; i < points; i++)
        {
            await GameScope.Pause(Times.D);
            Learner.Score++;
            panel.EarnVP(1);
            Audio.PlaySound("EarnVP");
        }
        await GameScope.Pause(Times.D);
        await panel.StopHighlight();
    }

    static Promise ShowAutoConfirm()
    {
        Board.Clear();
        return Lay(bright: Props.AutoConfirm)();
    }

    /// <summary>
    /// The star leaves the learner's supply and enters the region in the data before the animation
    /// runs. The empty Change only refreshes the panels. The moves of the map aren't awaited, so
    /// the step doesn't wait for them.
    /// </summary>
    static async Promise PlaceStar()
    {
        _ = Map.SetState(FocusState.Full);
        await GameScope.Pause(Times.D);
        Learner.Stars--;
        Played.StarsInRegions[Siena][Learner.Id]++;
        await Map.AnimatePlaceOrMoveStar(Learner.Id, fromIndex: -1, Siena, tutorial: true);
        _ = Map.SetState(FocusState.Full);
        Change(_ => { });
    }

    static Promise LeaveMap(Season season) => Deferred.When(Map.SetState(FocusState.Small), TurnTo(season));

    static Promise LeaveTrade()
    {
        Questions.Init();
        return TurnTo(Season.Winter);
    }

    /// <summary>
    /// Asks for exactly one wine of any type and resolves at once. No answer is awaited, since
    /// SellWine makes the sale in a later step.
    /// </summary>
    static Promise OfferWine()
    {
        Wines.Setup(minValue: 1, WineType.Any, ageWine: false, sell: true, minCount: 1, maxCount: 1);
        return Deferred.Resolved;
    }

    static async Promise SellWine()
    {
        await GameScope.Pause(Times.D);
        Learner.RedWines[SoldWine] = false;
        // The animation is started but not yet awaited, so that the note appears while the wine is
        // leaving.
        var gone = Wines.AnimateDiscardWine(Learner.Id, WineType.Red, SoldWine);
        Wines.View.Note(Pieces.Label(Term("Decision/YouGive")), Token.Wine(WineType.Red, SoldWine).Thing);      // the learner's name is "You"
        await gone;
        Change(_ => { });
        await Earn(points: 1);
    }

    /// <summary>
    /// Adds to the workers already there. It belongs in the Setup step, which runs once on a
    /// freshly loaded game.
    /// </summary>
    static void HireSpecialWorkers() =>
        Learner.AvailableWorkers.AddRange(Played.SpecialWorkerTypes.Select(type => new Worker { Owner = Learner.Id, WorkerType = type }));

    static async Promise OfferTraining()
    {
        await ParentController.Instance.ShowOwnParentsWithPromise();      // the choice keeps a picture of what is behind it
        await Questions.ShowWorkerTypeChoice();
    }

    static void Train()
    {
        Questions.Init();
        Change(me => me.SpecialWorkers = [true, true]);
    }

    // The sign in the corner is otherwise seen only under the pointer.
    static void OpenBuildForWorkers()
    {
        Build.Setup(interactable: true, Played, planner: false);
        Build.Object.Find("DetailsSign")!.Active = true;
    }

    static void CloseChoosers()
    {
        Details.Hide();
        WorkerSelectorController.Instance.Hide();
    }

    /// <summary>
    /// Sets the coins to 8 whatever the game file held, and BuildRistorante later sets them to 0.
    /// </summary>
    static void DealRistorante()
    {
        Learner.Lira = 8;
        Learner.CardHand.Add(SpecificCardType.T_Ristorante);
    }

    static Promise BuildRistorante()
    {
        (Learner.Lira, Learner.Score) = (0, Learner.Score + 1);
        Learner.CardHand.Remove(SpecificCardType.T_Ristorante);
        SelectCardController.Instance.Clear(instant: false);
        return Stand(SpecificCardType.T_Ristorante, 0);
    }

    /// <summary>Puts a structure on one of the learner's places and unfolds its text, or empties the place.</summary>
    static Promise Stand(SpecificCardType? id, int place)
    {
        // A null id empties the place, and the same null folds its text two lines below.
        Learner.StructureCards[place] = id is { } card ? ShownGame.Find<StructureCard>(card) : null;
        GameScreen.UpdateHUDInfos();
        PlayerInfoController.Instance.GetLargePlayerInfo().GetStructureInfo(place).SetExpanded(id != null);
        return Deferred.Resolved;
    }

    static void Fold() => PlayerInfoController.Instance.Unfolded.Hide();

    /// <summary>
    /// The structure stands in the learner's data before the large card is made from it.
    /// </summary>
    static Promise Present(SpecificCardType id, int place) => Stand(id, place).Then(Lay(bright: Props.Structure(id)));

    /// <summary>
    /// Needs the card that Present laid on the bright canvas. If the props were cleared in between,
    /// GetBelow would find nothing to place the worker on.
    /// </summary>
    static async Promise SendWorkerToTheCard()
    {
        await Lesson.Props.Bright.GetBelow<StructureCardController>()!.PlaceWorker(Learner.Id, LargeWorker, tutorial: true);
        await GameScope.Pause(Times.D);
    }
}
