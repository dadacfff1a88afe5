using korvo.BaseLogic;
using korvo.BaseLogic.AI;

namespace korvo.Logic.QLN.AI;

// What the player has thought, for developers.
partial class UctAI
{
    /// <summary>Tells on the console how each search has judged the moves.</summary>
    public bool verbose { get; set; }

    void printFinalUctSummary(Player player, GameState state)
    {
        foreach (var son in tree!.root!.sons)
            Write($"MOVE: {MoveText(son.actionFromFather!, player, state)}\tTIMES VISITED: {son.timesVisited}\tAVERAGE RESULT: {son.avgValue}");
        Write("");
    }

    static void Write(string line) => ConsoleWriter.WriteLine(line, ConsoleColor.Black, ConsoleColor.White);

    public static string MoveText(AIActionHolder actionHolder, Player player, GameState state)
    {
        var words = actionHolder.Arguments!.Select(argument => argument switch
        {
            int card when state == GameState.BuildStructure => card < 8 ? $"{(StructureType)card}" : $"{(SpecificCardType)card}",
            List<int> and [var worker, var space, var slot] when state == GameState.PlaceWorker => worker < 0 ? "Pass"
                : $"{player.AvailableWorkers[worker].WorkerType} {ActionSpace.GetActionSpaceTypeString((ActionSpaceType)space)} {slot}",
            List<int> numbers => string.Join(' ', numbers),
            _ => $"{argument}",
        });
        return $"{actionHolder.ActionIdentifier} {string.Join(" | ", words)}";
    }
}
