/*
 * Compares the workers, the fence and the small map as drawn with the state of the game. Each
 * method yields a sentence for each difference and nothing where both agree. They look only while
 * the caller enumerates, so game and screen should stand still until then.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Session;
using Vineyard.Client.Table;
using Vineyard.Scene;

namespace Vineyard.Dev;

static partial class Checks
{
    public static IEnumerable<string> WorkersOnTheBoard(Game game)
    {
        foreach (var action in BoardActionController.Instance.Actions)
        {
            var space = action.Place.In(game);
            // In the yard only the last of the person's own workers is expected; elsewhere those
            // of the fields and then the extra ones, without the empty fields.
            var standing = action.Place.InYard ? action.Place.WorkersOf(game.Players[Person.Self.Id], game).TakeLast(1)
                : space!.WorkerFields.Concat(space.ExtraWorkers).OfType<Worker>();
            var (seen, real) = (Tell(action.Figures.Select(figure => (figure.Owner, figure.Type))),
                Tell(standing.Select(worker => (worker.Owner, worker.WorkerType))));
            if (seen != real)
                yield return $"{action.Place.Name} shows [{seen}] for [{real}]";
        }

        // Owner's index and type, such as "0Normal 1Professore". The order counts in the
        // comparison.
        string Tell(IEnumerable<(Guid Owner, WorkerType Type)> workers) =>
            string.Join(' ', workers.Select(w => $"{game.PlayerGuidsSorted.IndexOf(w.Owner)}{w.Type}"));
    }

    /// <summary>At the end of a turn the game may be ahead of the fence: the next refresh brings it up.</summary>
    public static IEnumerable<string> RoostersOnTheFence(Game game)
    {
        if (MessageManager.Instance.OpenDecision is InteractionEndTurnCommand)
            yield break;
        var fence = WakeUpController.Instance.Fence.Object;
        // Rounds count from 0, so index 2 is year 3.
        if (fence.Find<Text>("Year").Content != $"{game.CurrentRoundIndex + 1}")
            yield return $"The fence isn't in year {game.CurrentRoundIndex + 1}";
        // An empty Guid is a row without a player, where no picture may stand.
        foreach (var (row, player) in game.WakeUpChart.Index())
            if (fence.Find<Image>($"Rooster{row}")
                .Picture != (player == Guid.Empty ? null : Pictures.Get("players/rooster", ShownGame.ColourOf(player).Slots)))
                yield return $"Row {row + 1} of the fence has the wrong rooster";
    }

    public static IEnumerable<string> StarsOnTheMap(Game game)
    {
        if (!game.HasOption(LorvaneOptions.ExtendedBoard))
            yield break;
        foreach (var (region, signs) in InfluenceMapManager.Instance.SmallMap.Object.Find("Signs")!.Children.Index())
        {
            // Signs match regions by their order. A missing sign and a missing entry both count as
            // 0.
            var (seen, real) = (signs.Find("Own")?.Find<Text>("Number").Content ?? "0", game.StarsInRegions[region].GetValueOrDefault(Person.Self.Id));
            if (seen != $"{real}")
                yield return $"{signs.Name} shows {seen} own stars for {real}";
        }
    }
}
