using System.Diagnostics.CodeAnalysis;

namespace Vineyard.Server;

/// <summary>A request that the server won't carry out. Its sentence, and nothing else, goes to the caller.</summary>
sealed class Refusal(string sentence) : Exception(sentence)
{
    public static void Unless([DoesNotReturnIf(false)] bool allowed, string sentence)
    {
        if (!allowed)
            throw new Refusal(sentence);
    }
}
