namespace Vineyard.Client.Network;

/// <summary>Why the server has refused something, in words for the player.</summary>
public static class Refusals
{
    /// <summary>The server's own sentence, or that it doesn't answer.</summary>
    public static Words Explain(Exception failure) =>
        SRManager.IsOnline && failure is ServerException { Message: not (CoreHub.TimedOut or "") }
            ? Literal(failure.Message) : Term("Errors/ServerNotReachable");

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
            return e is ServerException ? Literal(e.Message) : Term(needsAccount);
        }
    }
}
