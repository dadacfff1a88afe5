/*
 * Checks in which order the engine runs queued actions and which of them it drops. Most steps earn
 * lira in amounts that differ, and Earned reads these amounts back from the recorder, so the list
 * shows what ran and when. A test queues steps with Run and replies with Answer; before a second
 * Run on the same table StopAsking drops the question still open. The last test plays a whole game
 * in which each question is answered from inside the call that asks it.
 */
using korvo.BaseLogic;
using korvo.Logic.QLN.AI;

namespace korvo.Logic.QLN.Tests;

/// <summary>In which order actions run, and which are left out.</summary>
public class EngineTests
{
    readonly RulesFixture table = new();

    /// <summary>Amounts of lira as they were earned tell the order in which steps ran.</summary>
    int[] Earned => [.. table.Recorder.Displayed("EarnLira").Select(arguments => (int)arguments[1]!)];

    /// <summary>
    /// The amount serves as the step's label in Earned, so a test should use a different one for
    /// each step it wants to tell apart.
    /// </summary>
    static EarnLiraAction Earn(int amount, params QLNActionBase[] then) => new() { Amount = amount, FollowUpActions = [.. then] };

    /// <summary>
    /// With 99 lira as the demand this blocks a step, as the players here have far less.
    /// </summary>
    static MinLiraPrecondition Needs(int lira) => new() { Amount = lira };

    [Fact]
    public void FollowUpsRunBeforeWhatWasQueuedEarlier()
    {
        // Step 1 puts 2 and 4 in front of 5, then 2 puts 3 in front of 4. If follow-ups were added
        // at the end instead, the result would be 1, 5, 2, 4, 3.
        table.Run(0, Earn(1, Earn(2, Earn(3)), Earn(4)), Earn(5));
        Assert.Equal([1, 2, 3, 4, 5], Earned);
    }

    [Theory]
    [InlineData(true, new[] { 1, 2, 9 })]
    [InlineData(false, new[] { 9 })]
    public void AnOptionalStepRunsOnceOrNotAtAll(bool answer, int[] earned)
    {
        var step = Earn(1, Earn(2));
        step.Optional = true;
        table.Run(0, step, Earn(9));

        Assert.Equal("Optional", table.Recorder.Question);
        // The parts of the tuple are evaluated from left to right, so the answer is given before
        // the amounts are read. A no drops the follow-up 2 along with the step, while the queued 9
        // runs either way.
        Assert.Equal(earned, (table.Answer(0, answer), Earned).Earned);
    }

    [Fact]
    public void AnImpossibleOfferIsDeclinedAndExplainedToWhoHoldsTheCard()
    {
        var plant = new PlantAction { Optional = true, Preconditions = [new CanPlantAnyVinePrecondition()] };
        table[0].CardHand.Add(SpecificCardType.V_Pinot);
        foreach (var isAI in new[] { true, false })
        {
            table[0].IsAI = isAI;
            // The first round ends with an open question, which has to be dropped before the
            // second can start.
            table.StopAsking().Run(0, plant, Earn(1));
        }

        Assert.Equal([1, 1], Earned);
        // The recorder collects over both rounds: the step after the offer ran twice, but the
        // notice appeared only once.
        Assert.Equal(plant, Assert.Single(table.Recorder.Displayed("OptionalActionUnavailable"))[1]);
    }

    [Fact]
    public void TwoChosenStepsRunInTheOrderOfTheAnswer()
    {
        table.Run(0, new SelectTwoActionsAction { ActionsToSelectFrom = [Earn(1), Earn(2), Earn(3)] }, Earn(9));

        Assert.Equal("Must select 2 actions", RulesFixture.Refusal(() => table.Answer(0, [2])));
        Assert.Equal("Can't select the same action twice", RulesFixture.Refusal(() => table.Answer(0, [1, 1])));
        // Both refusals left the question open. Index 2 comes first in the answer, so 3 is earned
        // before 1, and the queued 9 waits for both.
        table.Answer(0, 2, 0);
        Assert.Equal([3, 1, 9], Earned);
    }

    [Fact]
    public void TheFirstChoiceIsRememberedAsThePapas()
    {
        var blocked = Earn(7);
        blocked.Preconditions.Add(Needs(99));
        table[0].MadePapaChoice = false;
        table.Run(0, Choice(Earn(1), Earn(2), blocked), Choice(Earn(3), Earn(4)));

        Assert.Equal("Precondition: MinLira Blocked!", RulesFixture.Refusal(() => table.Answer(0, 2)));
        // A blocked choice and an index beyond the list fail in different ways, but neither may
        // count as the papa's choice, which is checked next.
        Assert.Throws<ArgumentOutOfRangeException>(() => table.Answer(0, 3));
        Assert.False(table[0].MadePapaChoice);

        table.Answer(0, 1).Answer(0, 0);
        // Index 1 of the first choice sets the lira flag. The second choice was answered with
        // index 0 and must not overwrite it.
        Assert.True(table[0] is { MadePapaChoice: true, TookLiraOnPapa: true });
        Assert.Equal([2, 3], Earned);
    }

    static SelectActionAction Choice(params QLNActionBase[] alternatives) => new() { ActionsToSelectFrom = [.. alternatives] };

    [Fact]
    public void AStepWithoutAnyLegalAnswerIsLeftOut()
    {
        var impossible = Earn(7);
        impossible.Preconditions.Add(Needs(99));
        QLNActionBase[] steps =
        [
            Choice(impossible), Choice(),
            new PlantAction(), new HarvestAction(), new FillOrderAction(), new MakeWineAction(), new SellGrapesAction(), new DiscardWineAction(),
        ];
        // Each step gets a follow-up that would earn 8. As 8 never shows up, a step that is left
        // out takes its follow-ups with it.
        foreach (var step in steps)
            step.FollowUpActions.Add(Earn(8));

        table.Run(0, [.. steps, Earn(1)]);

        Assert.Equal([1], Earned);
        Assert.Equal("EndTurn", table.Recorder.Question);
        Assert.Equal(steps, table.Recorder.Displayed("OptionalActionUnavailable").Select(arguments => arguments[1]));
    }

    [Fact]
    public void AnOrderThatTheOracleGaveUpIsNotFilledAtTheMercado()
    {
        // Hides the field of the same name, because this test needs a table with structure cards.
        var table = new RulesFixture(options: [LorvaneOptions.StructureCards]);
        table[0].StructureCards[0] = (StructureCard)table.Game.AllCards[(int)SpecificCardType.T_Mercado];
        table[0].OracleDraw = table[0].IsAI = table[0].RedWines[4] = table[0].WhiteWines[2] = true;
        table.Game.OrderDeck = [SpecificCardType.O_6Re_3S_1R, SpecificCardType.O_4Re_2W_3S_1R];

        // The order for red 4 and white 2 is drawn first and lies at index 0. Giving it up leaves
        // one that these wines don't fill. The seat is a computer, so cards arrive without an end
        // of turn in between.
        table.Run(0, new DrawAction { CardType = CardType.OrderCard, Amount = 1 }).Answer(0, true).Answer(0, [0]);
        Assert.Equal("EndTurn", table.Recorder.Question);
    }

    [Fact]
    public void TriggersRunInsideTheTurnAndEndWithTheirSource()
    {
        var trigger = Earn(5);
        // The source is the key by which RemoveTriggerAction finds the trigger again.
        trigger.FromCard = SpecificCardType.T_Studio;
        table[0].Lira = 20;
        table.Run(0, new AddTriggerAction { Trigger = ActionType.BuildStructure, ActionToAdd = trigger },
            new BuildSpecificStructureAction { StructureType = StructureType.Yoke, Free = true }, Earn(1));
        // The trigger's 5 comes after the 1 that was queued behind the building, so a trigger
        // doesn't jump the queue as a follow-up does.
        Assert.Equal([1, 5], Earned);

        table.StopAsking().Run(0, new RemoveTriggerAction { SourceToRemove = SpecificCardType.T_Studio },
            new BuildSpecificStructureAction { StructureType = StructureType.Trellis, Free = true });
        // Unchanged, although another structure was built: the trigger was removed first. Removing
        // it once more is an error and not a silent no.
        Assert.Equal([1, 5], Earned);
        Assert.Equal("Can't find trigger to remove",
            RulesFixture.Refusal(() => table.StopAsking().Run(0, new RemoveTriggerAction { SourceToRemove = SpecificCardType.T_Studio })));
    }

    [Fact]
    public void WhoAsksForAnUndoAsAComputerLosesTheGame()
    {
        table.Turn(0);
        var ask = () => GameLogicController.RequestPromptUndo(table.Game, table[0].Id, table.Port);
        Assert.Equal("Should not get to this point", Assert.Throws<RuleException>(ask).Message);
        // The refused request of a person must leave the turn as it was, still waiting for a
        // worker.
        Assert.IsType<PlaceWorkerAction>(table.Game.RoundDescription.ActionToComplete);

        (table[0].IsAI, table[0].Score) = (true, 30);
        ask();

        // The list runs from first to last. Seat 0 comes second in spite of its 30 points, so the
        // score doesn't save it.
        Assert.Equal([table[1].Id, table[0].Id], (List<Guid>)Assert.Single(table.Recorder.Displayed("Victory"))[0]!);
    }

    [Fact]
    public void WholeGamesOfComputersTakeNoStack()
    {
        var ended = false;
        // If each answer ran the rest of the game one level deeper, this small stack would
        // overflow. That would end the whole test process instead of failing an assertion.
        var thread = new Thread(() => ended = PlayFromInside(), maxStackSize: 256 * 1024);
        thread.Start();
        // The variable is written by the other thread, so it may only be read after the join.
        thread.Join();
        Assert.True(ended);
    }

    static bool PlayFromInside()
    {
        var game = new RulesFixture(4).Game;
        foreach (var player in game.Players.Values)
            player.IsAI = true;
        var port = new AnsweringPort { game = game, Ai = new RandomAI(new SubtractiveRandom(1)) };
        // Returns when the game is over, because the port answers each question before the call
        // that asks it comes back.
        new GameLogicController().StartGame(game, port);
        return game.MetaGameInfos.GameEnded;
    }

    /// <summary>Answers everything from inside the question, and tries to answer it twice.</summary>
    sealed class AnsweringPort : AIMessageManager
    {
        public override void InteractionPlaceWorker(Guid playerId, bool planner, SpecificCardType fromcard)
        {
            // This answer closes the question. The second one must find no action to complete,
            // even though the first question's call hasn't returned yet.
            Ai.DoPlaceWorker(game, this, playerId, planner);
            Assert.Equal("RequestCompleteIntegerList: No action to complete",
                Assert.Throws<RuleException>(() => RequestCompleteIntegerList(playerId, [-1, -1, -1])).Message);
        }
    }
}
