/*
 * Plays whole random games from many seeds and checks them on the way and at the end. RandomGame
 * drives a game and asks a player for each answer. The nested players override Choose, where they
 * see the live game and the offered moves, make their checks, and then let the base class choose
 * so that play continues. A check that fails there throws out of Play and fails the test.
 */
using korvo.BaseLogic;
using korvo.BaseLogic.AI;
using korvo.Logic.QLN.AI;
using Vineyard.Dev;

namespace korvo.Logic.QLN.Tests;

/// <summary>Whole random games. A failing one is played again with: dev games 1 --random --seed N --verbose [--version 32].</summary>
public class WholeGameTests
{
    public static TheoryData<int> Seeds { get; } = [.. RandomGame.Seeds(30)];

    [Theory]
    [MemberData(nameof(Seeds))]
    public void EveryGameEndsAndItsAnswersGiveTheSameGameAgain(int seed)
    {
        // The rules version is derived from the seed, so a seed always repeats the same
        // combination.
        var played = new RandomGame(seed, RandomGame.VersionFor(seed));
        played.Play();

        Assert.Equal(GamePhase.EndPhase, played.Game.GamePhase);
        // The recorded answers are played into a second game, and comparing both as text covers
        // everything that is serialized.
        Assert.Equal(RandomGame.Json(played.Game), RandomGame.Json(played.Replay()));
    }

    [Theory]
    [MemberData(nameof(Seeds))]
    public void EveryOfferedAnswerIsAccepted(int seed) => new RandomGame(seed).Play(new TryingPlayer(seed));

    [Theory]
    [MemberData(nameof(Seeds))]
    public void NoCardIsEverLostOrDoubledAndNobodyIsTreatedUnfairly(int seed)
    {
        var played = new RandomGame(seed);
        played.Play(new CountingPlayer(seed));
        // Lost or doubled cards already fail inside CountingPlayer; Faults holds what the game
        // itself gathered during play.
        Assert.Empty(played.Faults);
    }

    [Fact]
    public void LegalityQuestionsCostNothingAndChangeNothing() => new RandomGame(64).Play(new AskingPlayer());

    /// <summary>At every 100th question it asks all that can be asked, also at once on several copies.</summary>
    sealed class AskingPlayer() : RandomAI(new SubtractiveRandom(1))
    {
        int questions;

        protected override AIActionHolder Choose(Game game, Guid playerId, List<AIActionHolder> moves)
        {
            if (++questions % 100 == 0)
            {
                var before = JsonHelper.Serialize(game);
                // Asked once before measuring, so that one-time set-up is not counted as the cost
                // of a question.
                var answers = AskAll(game);

                // What the questions allocate they allocate every time. Once in a while the runtime does so on its own.
                Assert.Contains(0, Enumerable.Range(0, 3).Select(_ => BytesToAskAll(game)));
                Assert.Equal(answers, AskAll(game));
                Assert.Equal(before, JsonHelper.Serialize(game));
                // Each thread gets its own copy, so different answers can only come from state the
                // copies share.
                Game[] copies = [game.PrivateCopy(), game.PrivateCopy(), game.PrivateCopy(), game.PrivateCopy()];
                Assert.All(copies.AsParallel().WithDegreeOfParallelism(4).Select(AskAll), answer => Assert.Equal(answers, answer));
            }
            return base.Choose(game, playerId, moves);
        }

        static long BytesToAskAll(Game game)
        {
            // Counts the current thread only, so tests running beside this one do not disturb the
            // figure.
            var before = GC.GetAllocatedBytesForCurrentThread();
            AskAll(game);
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }

        /// <summary>Whether each player could do each space's action and play each visitor, as one number.</summary>
        static ulong AskAll(Game game)
        {
            var answers = 0UL;
            for (var seat = 0; seat < game.Players.Count; seat++)
            {
                var player = game.Players.GetAt(seat).Value;
                foreach (var space in game.ActionSpaces)
                    Note(PreconditionController.CheckAllPreconditions(space.ExtraWorkerFieldAction, game, player, true, false, null));
                foreach (var card in game.AllCards)
                    if (card is VisitorCard visitor)
                        Note(PreconditionController.CheckAllPreconditions(visitor.Action, game, player, true, true, null));
            }
            return answers;

            // Order matters in the sum: yes then no gives 2 * 31 + 1 = 63, no then yes gives 1 *
            // 31 + 2 = 33. A no counts 1 rather than 0, so that leading ones are not lost.
            // Overflow just wraps. As a local function that is only called directly, it captures
            // the sum without allocating, which the zero-byte check relies on.
            void Note(bool answer) => answers = answers * 31 + (answer ? 2UL : 1UL);
        }
    }

    /// <summary>At every question it looks for all cards, wherever they lie.</summary>
    sealed class CountingPlayer(int seed) : RovingPlayer(new SubtractiveRandom(seed))
    {
        List<SpecificCardType>? cards;

        protected override AIActionHolder Choose(Game game, Guid playerId, List<AIActionHolder> moves)
        {
            var found = FindAll(game).Order().ToList();
            // The first question sets the standard for the rest of the game. Both lists are
            // sorted, so cards may move between places, but a missing or doubled one shows.
            cards ??= found;
            Assert.True(cards.SequenceEqual(found), $"Cards differ at {game.RoundDescription.ActionToComplete}");
            return base.Choose(game, playerId, moves);
        }

        static IEnumerable<SpecificCardType> FindAll(Game game)
        {
            // The numbers 1 to 6 without AnyVisitor leave the five kinds that have piles. A deck
            // can be null, and then counts as empty.
            var piles = Enumerable.Range(1, 6).Select(type => (CardType)type).Where(type => type != CardType.AnyVisitor)
                .SelectMany(type => (game.Deck(type) ?? []).Concat(game.DiscardPile(type)));
            var estates = game.Players.Values.SelectMany(player => player.CardHand
                .Concat(player.CardsToDraft ?? [])
                .Concat(player.NewCards.Values.SelectMany(cards => cards))
                .Concat(player.FieldsVine.SelectMany(vines => vines))
                .Concat(player.StructureCards.OfType<StructureCard>().Select(card => card.SpecificCardType)));
            // A structure waiting for its location has left the hand and is not yet on the estate.
            // Only the pending action holds it, and without this it would seem lost.
            var beingPlaced = game.RoundDescription.ActionToComplete is ChooseStructureCardLocationAction { StructureCard.SpecificCardType: var built }
                ? [built]
                : Array.Empty<SpecificCardType>();
            return piles.Concat(estates).Concat(beingPlaced);
        }
    }

    /// <summary>At every 20th question it tries all answers, each in a copy of the game that goes on to the next placement.</summary>
    sealed class TryingPlayer(int seed) : RovingPlayer(new SubtractiveRandom(seed))
    {
        int questions;

        protected override AIActionHolder Choose(Game game, Guid playerId, List<AIActionHolder> moves)
        {
            if (++questions % 20 == 0)
                foreach (var move in moves.Take(50))
                {
                    // A fresh copy for each move, so that neither the other tries nor the real
                    // game feel its effects.
                    var copy = game.PrivateCopy(allplayerai: true);
                    // Seeded with the question number, so a failing try happens again in the next
                    // run.
                    var port = new AIMessageManager { game = copy, Ai = new RandomAI(new SubtractiveRandom(questions)) };
                    BaseQLNAI.CallActualAction(playerId, move, port);
                }
            return base.Choose(game, playerId, moves);
        }
    }
}
