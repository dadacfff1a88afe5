/*
 * Puts the outcome of a search into words. With verbose set, BestMove calls the summary once the
 * lines are played, and it writes one console line for each move tried at the root, worded by
 * MoveText.
 */
using korvo.BaseLogic;
using korvo.BaseLogic.AI;

namespace korvo.Logic.QLN.AI;

// What the player has thought, for developers.
partial class UctAI
{
    /// <summary>Tells on the console how each search has judged the moves.</summary>
    public bool verbose { get; set; }

    /// <summary>
    /// Must run before the finally block of BestMove clears the tree.
    /// </summary>
    void printFinalUctSummary(Player player, GameState state)
    {
        foreach (var son in tree!.root!.sons)
            Write($"MOVE: {MoveText(son.actionFromFather!, player, state)}\tTIMES VISITED: {son.timesVisited}\tAVERAGE RESULT: {son.avgValue}");
        Write("");
    }

    static void Write(string line) => ConsoleWriter.WriteLine(line, ConsoleColor.Black, ConsoleColor.White);

    /// <summary>
    /// Worker indexes are looked up in AvailableWorkers, so pass the player as it stood before the
    /// move. A negative worker is a pass. When building, 5 is read as a StructureType but 8 as a
    /// SpecificCardType.
    /// </summary>
    public static string MoveText(AIActionHolder actionHolder, Player player, GameState state) =>
        actionHolder.ActionIdentifier + " " + (actionHolder.ActionIdentifier, actionHolder.Arguments) switch
        {
            ("RequestCompleteInteger", [int card]) when state == GameState.BuildStructure => card < 8 ? $"{(StructureType)card}" : $"{(SpecificCardType)card}",
            ("RequestCompleteInteger" or "RequestCompleteBoolean", [var value]) => $"{value}",
            ("RequestCompleteIntegerList", [List<int> numbers]) => Words(numbers),
            ("RequestCompleteIntegerList2", [List<int> first, List<int> second]) => $"{Words(first)}| {Words(second)}",
            ("PlaceWorker", [List<int> and [var worker, var space, var slot]]) => worker < 0 ? "Pass"
                : $"{player.AvailableWorkers[worker].WorkerType} {ActionSpace.GetActionSpaceTypeString((ActionSpaceType)space)} {slot}",
            ("EndTurn" or "Resign", _) => "",
            _ => throw new InvalidOperationException("Unknown action"),
        };

    /// <summary>
    /// Each number keeps a trailing blank, so 2 and 5 give "2 5 ".
    /// </summary>
    static string Words(List<int> numbers) => string.Concat(numbers.Select(number => $"{number} "));
}
