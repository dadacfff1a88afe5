namespace Vineyard.Client.Network;

/// <summary>The one explanation of a call that has failed. No address and no text of the program gets through.</summary>
public static class Refusals
{
    /// <summary>Of a server's sentence, so much is shown.</summary>
    const int LongestSentence = 300;

    /// <summary>The server's own sentence in the player's language, or that it doesn't answer.</summary>
    public static Words Explain(Exception? failure) => failure switch
    {
        ServerException { Fate: CallFate.Refused, Message: { Length: > 0 } sentence } => Said(sentence),
        OperationCanceledException or ServerException { Message: ITokens.Cancel }     => Term("Errors/NotSignedIn"),
        NotSupportedException or ServerException { Fate: CallFate.Unreadable }        => Term("Errors/NewerSave"),
        ServerException or TimeoutException                                           => Term("Errors/ServerNotReachable"),
        _                                                                             => Term("Errors/General"),
    };

    /// <inheritdoc cref="Explain(Exception)"/>
    public static Words Explain<T>(ValueOrError<T> failed) => Explain(new ServerException(failed.Error ?? "", failed.Fate));

    /// <summary>The rules write no sentence for the player, but a note for the log. It has no full stop.</summary>
    static Words Said(string sentence) =>
        Localization.Said(sentence) is { TermName: not null } known ? known : sentence.EndsWith('.') ? Literal(sentence) : Term("Errors/AgainstTheRules");

    public static string Shorten(string sentence) => sentence.Length <= LongestSentence ? sentence : sentence[..LongestSentence] + "...";

    /// <summary>Tells the player why something has failed. What they have called off themselves needs no word.</summary>
    public static void Tell(Exception? failure)
    {
        if (failure is not (OperationCanceledException or ServerException { Message: ITokens.Cancel }))
            LoadingBlockerManager.Tell(Explain(failure));
    }

    /// <summary>For a page that signs in and loads before it shows anything: why the work has failed, or nothing when it is done.</summary>
    /// <param name="needsAccount">The term for a sign-in that the player has called off.</param>
    public static async Task<Words?> Refusal(this Task work, string needsAccount = "Profile/NeedsAccount")
    {
        try
        {
            await work;
            return null;
        }
        catch (Exception e) when (e is ServerException or OperationCanceledException)
        {
            return e is ServerException ? Explain(e) : Term(needsAccount);
        }
    }
}
