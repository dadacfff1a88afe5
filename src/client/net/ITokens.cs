namespace Vineyard.Client.Network;

/// <summary>Whatever signs the player in, as far as the connection needs it.</summary>
public interface ITokens
{
    /// <summary>The error of a sign-in that the player has called off. It needs no message.</summary>
    const string Cancel = "Cancel";

    /// <param name="mayAsk">Otherwise the player isn't disturbed; the error is <see cref="CallFate.Refused"/> when only they can help.</param>
    Task<ValueOrError<string>> AccessTokenAsync(CancellationToken cancellation, bool mayAsk = true);
    /// <summary>
    /// The stored access token has been refused. What may bring a new one is kept: only the server itself can say that it won't, and a 401 may
    /// come from anything on the way there.
    /// </summary>
    void ExpireToken();
}
