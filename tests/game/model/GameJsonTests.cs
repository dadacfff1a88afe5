/*
 * Saves a game to JSON, reads it back and saves it again, once for each of the three boards. Both
 * texts must be equal, and the queued steps must keep their concrete types.
 */
using korvo.BaseLogic;

namespace korvo.Logic.QLN.Tests;

public class GameJsonTests
{
    public static TheoryData<ActionSpace[]> Boards => new(
        GameComponentController.CreateStandardActionSpaces(),
        GameComponentController.CreateLorvaneActionSpacesWithoutStructures(),
        GameComponentController.CreateLorvaneActionSpacesWithStructures());

    [Theory]
    [MemberData(nameof(Boards))]
    public void AGameComesBackAsItWasSaved(ActionSpace[] board)
    {
        var cards = GameComponentController.CreateAllCards(structureCards: true);
        List<QLNActionBase> queue = [.. cards.OfType<VisitorCard>().Select(card => card.Action)];
        // Gives a step a condition that refers to a space of the board, so that this nesting goes
        // through the round trip as well.
        queue[0].Preconditions.Add(new CanDoActionSpaceAfterRetrievingPrecondition { actionSpace = board[0] });
        var game = new Game
        {
            AllCards = cards,
            ActionSpaces = board,
            RandGenerator = new(3),
            RoundDescription = new() { EnqueuedActions = queue },
            NetworkGameInfos = new() { AdditionalGameData = new QLNAdditionalData { RandomSeed = 3 } },
        };

        var text = JsonHelper.Serialize(game);
        var read = JsonHelper.Deserialize<Game>(text)!;

        Assert.Equal(text, JsonHelper.Serialize(read));
        // The queue is typed by the base class, so the reader has to find each subclass from the
        // text; the types are compared in queue order.
        Assert.Equal(queue.Select(action => action.GetType()), read.RoundDescription.EnqueuedActions.Select(action => action.GetType()));
    }
}
