using Vineyard.Client.Network;

namespace Vineyard.Client.Online;

/// <summary>For a page that signs in and loads before it shows anything.</summary>
static class Refusals
{
    /// <summary>Brings why the work has failed, in words for the player; nothing when it is done.</summary>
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
