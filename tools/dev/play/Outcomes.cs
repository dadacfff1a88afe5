/*
 * Tries both answers out, each on its own copy of the game, and compares what remains as text.
 * After makes that text, and Plain leaves out or sorts what shouldn't count.
 */
using System.Text.Json.Nodes;
using korvo.BaseLogic;
using korvo.Logic.QLN;
using Vineyard.Client.Session;

namespace Vineyard.Dev;

/// <summary>Two answers are the same when they lead to the same game: which of two equal cards or workers is taken, and in what order, is no matter.</summary>
static class Outcomes
{
    /// <summary>
    /// Left out at any depth, so games that differ only in these are the same.
    /// </summary>
    static readonly string[] Bookkeeping =
        ["MetaGameInfos", "IntegerReply", "IntegerListReply", "IntegerListReply2", "UndoActionsBase", "LastActionSpaceIndex"];

    /// <summary>
    /// Equal descriptions settle it without copying and serialising the game twice.
    /// </summary>
    public static bool Same(Game before, AnswerDisplay first, AnswerDisplay second) =>
        Hands.Tell(first) == Hands.Tell(second) || After(before, first) == After(before, second);

    static string After(Game before, AnswerDisplay answer)
    {
        var game = before.PrivateCopy();
        answer.ApplyTo(game, new QLNDummyMessageManager());
        game.StripGameBeforeSaving();
        return Plain(JsonNode.Parse(JsonHelper.Serialize(game)), "");
    }

    /// <summary>
    /// The name is that of the member holding the node: a CardHand of B, A and one of A, B both
    /// give [A,B]. Items get an empty name, so a list directly within a list keeps its order.
    /// </summary>
    static string Plain(JsonNode? node, string name) => node switch
    {
        JsonObject record =>
            $"{{{string.Join(',', record.Where(member => !Bookkeeping.Contains(member.Key)).Select(member => Plain(member.Value, member.Key)))}}}",
        JsonArray list when IsUnordered(name) => $"[{string.Join(',', list.Select(item => Plain(item, "")).Order())}]",
        JsonArray list => $"[{string.Join(',', list.Select(item => Plain(item, "")))}]",
        _ => $"{node}",
    };

    static bool IsUnordered(string name) => name is "CardHand" or "AvailableWorkers" || name.Contains("Discard", StringComparison.Ordinal);
}
