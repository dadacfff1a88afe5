/*
 * Plays each visitor card through every path of its choices, once with people and once with
 * computer players. The test repeats a game on a freshly built table; a Guide stands in as message
 * manager, answers the questions and records which alternatives it chose. The list of choices is
 * shared between the games: Guide follows it and extends it, and NextWay turns it into the next
 * path until none is left. At the end no alternative found on the card may remain untried.
 */
using korvo.BaseLogic;
using korvo.Logic.QLN.AI;
using static korvo.Logic.QLN.SpecificCardType;

namespace korvo.Logic.QLN.Tests;

/// <summary>Plays every visitor on a table where all is possible, along every way through its choices and offers.</summary>
public class VisitorCardTests
{
    /// <summary>
    /// Relies on the visitors being numbered from 0 up to just before V_Sangiovese. Another kind of
    /// card inside that range would fail the cast to VisitorCard, and a visitor numbered after it
    /// would go untested.
    /// </summary>
    public static TheoryData<SpecificCardType, bool> Visitors => new(
        Enumerable.Range(0, (int)V_Sangiovese).SelectMany(card => new[] { ((SpecificCardType)card, false), ((SpecificCardType)card, true) }));

    [Theory]
    [MemberData(nameof(Visitors))]
    public void EveryAlternativeCanBePlayedToItsEnd(SpecificCardType visitor, bool computer)
    {
        // All games share their cards, as copies of a game do: what one leaves on them would trip the next.
        var cards = GameComponentController.CreateAllCards(structureCards: true);
        var card = (VisitorCard)cards[(int)visitor];
        // The card objects are the same in each game, so the actions a Guide chooses can be struck
        // off this set.
        var untried = Alternatives(card.Action).ToHashSet();
        // The path through the card: for each question, the alternative taken and how many there
        // were. It starts empty, and the first game fills it with first alternatives.
        var choices = new List<(int Taken, int Of)>();
        do
        {
            var game = RichTable(visitor, computer);
            game.AllCards = cards;
            var guide = new Guide(game, visitor, choices);
            guide.Play();

            untried.ExceptWith(guide.Chosen);
            Assert.Contains(visitor, card.CardType == CardType.SummerVisitorCard ? game.SummerVisitorDiscard : game.WinterVisitorDiscard);
            // A path counts as finished only when the game has gone on to ask for a regular worker
            // placement.
            Assert.True(guide.IsNextTurn, $"stuck after {string.Join(" ", choices)}");
        }
        while (NextWay(choices));
        Assert.Empty(untried);
    }

    /// <summary>Counts the choices up like the digits of a number.</summary>
    static bool NextWay(List<(int Taken, int Of)> choices)
    {
        // Drops choices from the end until one has an alternative left. From (0 of 2), (1 of 2)
        // the last is exhausted and removed, and the first becomes (1 of 2); later questions start
        // again at 0. When all are exhausted the list is empty and the search is over.
        while (choices is [.., var (taken, of)])
        {
            choices.RemoveAt(choices.Count - 1);
            if (taken + 1 < of)
            {
                choices.Add((taken + 1, of));
                return true;
            }
        }
        return false;
    }

    /// <summary>
    /// Collects the options of each selection, including selections nested in options or in
    /// follow-up steps. A follow-up that is not itself an option is searched but not returned.
    /// </summary>
    static IEnumerable<QLNActionBase> Alternatives(QLNActionBase step)
    {
        var choice = (step as SelectActionAction)?.ActionsToSelectFrom ?? [];
        return choice.Concat(choice.Concat(step.FollowUpActions).SelectMany(Alternatives));
    }

    static Game RichTable(SpecificCardType visitor, bool computer)
    {
        // Winter visitors are numbered from W_Merchant on, and the table must be in the season of
        // the card.
        var isWinter = visitor >= W_Merchant;
        var table =
            new RulesFixture(3, isWinter ? GamePhase.WinterPhase : GamePhase.SummerPhase, [LorvaneOptions.ExtendedBoard, LorvaneOptions.StructureCards]);
        var game = table.Game;
        foreach (var player in game.Players.Values)
        {
            (player.IsAI, player.Lira, player.Score, player.ResidualPayment, player.WorkersPerTurn) = (computer, 30, 5, 3, 4);
            player.Buildings[(int)StructureType.Trellis] = player.Buildings[(int)StructureType.MediumCellar] = true;
            player.RedGrapes = [false, false, true, true, true, true, true, false, false, false];
            // The copy matters: with one shared array, using up a red grape would take the white
            // one as well.
            player.WhiteGrapes = [.. player.RedGrapes];
            player.RedWines[4] = player.RedWines[5] = player.WhiteWines[4] = player.WhiteWines[7] = true;
            player.FieldsVine = [[V_Pinot], [V_Malvasia, V_Syrah], [V_Sangiovese]];
            player.CardHand = [V_Malvasia, V_Pinot, V_Syrah, O_4Re_2W_3S_1R, O_2Re_3W_2S_1R, S_Patron, S_Banker, W_Politician, visitor];
        }
        // Moves the first player from row 1 to row 6.
        game.WakeUpChart[1] = Guid.Empty;
        game.WakeUpChart[6] = table[0].Id;
        game.VineDiscard = [V_Pinot];
        game.OrderDiscard = [O_5R_2S_1R];

        // Of each player's five workers, two stand on the board.
        var spaces = game.ActionSpaces.Where(space => space.Season == game.CurrentSeason()
            && space.ActionSpaceType is not (ActionSpaceType.S_PlayVisitorCard or ActionSpaceType.W_PlayVisitorCard)).ToArray();
        for (var seat = 0; seat < 3; seat++)
        {
            spaces[seat].WorkerFields[0] = new() { Owner = table[seat].Id };
            // The worker has to be added to the space before it is removed from the hand, since
            // afterwards index 0 would be a different worker.
            spaces[seat].ExtraWorkers.Add(table[seat].AvailableWorkers[0]);
            table[seat].AvailableWorkers.RemoveAt(0);
            table.Give(seat, WorkerType.Normal);
        }
        return game;
    }

    /// <summary>Answers at random but where a card lets its player choose: there it walks a given way, and goes on with the first alternative.</summary>
    sealed class Guide : AIMessageManager, IQLNMessageManager
    {
        readonly SpecificCardType visitor;
        readonly List<(int Taken, int Of)> choices;
        /// <summary>
        /// How far this game has come along the shared path. It starts at 0 with each new Guide,
        /// while the path itself is kept.
        /// </summary>
        int step;

        public HashSet<QLNActionBase> Chosen { get; } = [];
        public bool IsNextTurn { get; private set; }

        public Guide(Game game, SpecificCardType visitor, List<(int Taken, int Of)> choices)
        {
            (this.game, this.visitor, this.choices) = (game, visitor, choices);
            // The fixed seed makes the other answers repeat from game to game. Without it, the
            // same start of a path could lead to different questions, and the recorded counts
            // would no longer fit.
            Ai = new RandomAI(new SubtractiveRandom(1));
        }

        public void Play()
        {
            var player = game.Players[game.PlayerGuidsSorted[0]];
            var play = new PlayVisitorAction { CardType = game.AllCards[(int)visitor].CardType };
            game.RoundDescription.EnqueuedActions.AddRange([new ChangePlayerAction { NewId = player.Id }, new PlayerTurnAction(), play, new EndTurnAction()]);
            ActionController.DoFollowupAction(null, game, player, this);
        }

        public void InteractionPlayVisitor(Guid playerId, CardType cardType, SpecificCardType fromcard)
        {
            // The first player plays the visitor under test as long as it is in hand; further
            // visitor plays, and those of others, are left to the random player.
            var index = game.Players[playerId].CardHand.IndexOf(visitor);
            if (playerId == game.PlayerGuidsSorted[0] && index >= 0)
                RequestCompleteInteger(playerId, index);
            else
                Ai.DoPlayVisitor(game, this, playerId, cardType);
        }

        public void InteractionSelectAction(Guid playerId, List<QLNActionBase> actions, SpecificCardType fromcard, WorkerType fromWorker)
        {
            var moves = BaseQLNAI.GetAllSelectActionActions(playerId, actions, game);
            // The choice is among the moves that are possible now, which may be fewer than the
            // actions, so the move's own argument is sent rather than its position.
            var alternative = (int)moves[Choose(moves.Count)].Arguments![0];
            Chosen.Add(actions[alternative]);
            RequestCompleteInteger(playerId, alternative);
        }

        /// <summary>
        /// Alternative 0 accepts, so the first path takes up each offer and later ones decline.
        /// </summary>
        public void InteractionOptional(Guid playerId, QLNActionBase action, SpecificCardType fromcard, WorkerType fromWorker) =>
            RequestCompleteBoolean(playerId, Choose(2) == 0);

        public override void DisplayCardDrawWarning(Guid playerId)
        {
        }

        public override void InteractionPlaceWorker(Guid playerId, bool planner, SpecificCardType fromcard)
        {
            // A planner's placement can still be part of the card, so only a regular one means
            // that the next turn has come.
            IsNextTurn = !planner;
            base.InteractionPlaceWorker(playerId, planner, fromcard);
        }

        /// <summary>
        /// Within the known path the recorded alternative is replayed; beyond its end the question
        /// is added with alternative 0. With a path of (1 of 2), the first question gets 1, and a
        /// second one with three alternatives is added as (0 of 3).
        /// </summary>
        int Choose(int of)
        {
            if (step == choices.Count)
                choices.Add((0, of));
            return choices[step++].Taken;
        }
    }
}
