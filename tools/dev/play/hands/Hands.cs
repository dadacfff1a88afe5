using System.Reflection;
using Vineyard.Client.Session;

namespace Vineyard.Dev;

/// <summary>
/// What a person presses to give an answer. Each kind of decision has a method <c>Give(Person, the decision, the answer)</c>, which is found
/// by its types; the answer is a bool, an int, a list or two lists. It gives false, and presses nothing, where the screen is meant to offer less
/// than the rules allow: another answer is drawn then.
/// </summary>
static partial class Hands
{
    public static bool Answer(Person person, IInteraction decision, AnswerDisplay answer)
    {
        object[] arguments = [person, decision, .. ValuesOf(answer)];
        var hand = typeof(Hands)
            .GetMethod(nameof(Give), BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic, [.. arguments.Select(value => value.GetType())])
            ?? throw new Fault(FaultKind.Difference, $"No hand answers {decision.GetType().Name} with {answer.GetType().Name}");
        return hand.Invoke(null, BindingFlags.DoNotWrapExceptions, null, arguments, null) is not false;
    }

    public static string Tell(AnswerDisplay answer) =>
        string.Join(' ', ValuesOf(answer).Select(value => value is List<int> list ? $"[{string.Join(", ", list)}]" : value));

    public static void Give(Person person, InteractionEndTurnCommand _) => person.Confirm();

    static object[] ValuesOf(AnswerDisplay answer) => answer switch
    {
        DisplayRequestCompleteBooleanCommand given      => [given.Boolean],
        DisplayRequestCompleteIntegerCommand given      => [given.Integer],
        DisplayRequestCompleteIntegerListCommand given  => [given.List],
        DisplayRequestCompleteIntegerList2Command given => [given.List, given.List2],
        _                                               => [],
    };
}
