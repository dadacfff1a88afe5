namespace Vineyard.Client.Network;

/// <summary>Whatever signs the player in, as far as the connection needs it.</summary>
public interface ITokens
{
    /// <summary>The error of a sign-in that the player has called off. It needs no message.</summary>
    const string Cancel = "Cancel";

    Task<ValueOrError<string>> AccessTokenAsync(CancellationToken cancellation);
    /// <summary>The server has refused the stored token.</summary>
    void ClearToken();
}
