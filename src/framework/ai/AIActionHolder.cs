/*
 * Holds a computer player's move and decides whether two moves match. IsEqual checks the
 * identifier and the argument count, then hands each pair of arguments to SameValue, which calls
 * itself through SameEntries for nested collections. Value takes no part in this. After
 * deserialization NarrowIntegers turns long arguments into int, so that they can match moves built
 * in code.
 */
using System.Collections;
using System.Runtime.Serialization;

namespace korvo.BaseLogic.AI;

/// <summary>One move of a computer player: the kind of answer and its values.</summary>
public class AIActionHolder
{
    public string? ActionIdentifier;
    public double Value;
    public object[]? Arguments;

    /// <summary>Whether both moves give the same answer; lists and dictionaries compare by value.</summary>
    public virtual bool IsEqual(AIActionHolder? otherAction)
    {
        if (otherAction == null || ActionIdentifier != otherAction.ActionIdentifier)
            return false;
        // Here at least one side is null, so the reference comparison holds only if both are: null
        // and an empty array differ.
        if (Arguments == null || otherAction.Arguments == null)
            return Arguments == otherAction.Arguments;
        if (Arguments.Length != otherAction.Arguments.Length)
            return false;

        for (var i = 0; i < Arguments.Length; i++)
        {
            if (!SameValue(Arguments[i], otherAction.Arguments[i]))
                return false;
        }

        return true;
    }

    static bool SameValue(object? one, object? other)
    {
        if (one == null || other == null)
            return one == other;
        // Types must match exactly, so int 1 and long 1 differ; the casts below rely on this.
        if (one.GetType() != other.GetType())
            return false;

        // List<int> is an IList too, so its arm must come first to be reached.
        return one switch
        {
            List<int> list => list.SequenceEqual((List<int>)other),
            IList list => SameEntries(list, (IList)other),
            IDictionary dictionary => SameEntries(dictionary, (IDictionary)other),
            _ => one.Equals(other),
        };
    }

    static bool SameEntries(IList one, IList other)
    {
        if (one.Count != other.Count)
            return false;

        for (var i = 0; i < one.Count; i++)
        {
            if (!SameValue(one[i], other[i]))
                return false;
        }

        return true;
    }

    static bool SameEntries(IDictionary one, IDictionary other)
    {
        foreach (DictionaryEntry entry in one)
        {
            if (!other.Contains(entry.Key) || !SameValue(entry.Value, other[entry.Key]))
                return false;
        }

        return true;
    }

    // JSON knows one kind of integer and brings them back as 64-bit ones.
    [OnDeserialized]
    void NarrowIntegers(StreamingContext context)
    {
        // With null Arguments the comparison is false and the loop never runs.
        for (var i = 0; i < Arguments?.Length; i++)
        {
            // A number beyond the int range, such as 3000000000, throws OverflowException instead
            // of wrapping round.
            if (Arguments[i] is long number)
                Arguments[i] = checked((int)number);
        }
    }
}
