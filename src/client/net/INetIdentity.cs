namespace Vineyard.Client.Network;

/// <summary>What the connection needs to know of who plays.</summary>
public interface INetIdentity
{
    /// <summary>The error of a sign-in that the player has given up.</summary>
    const string Cancelled = "Cancel";

    Guid korvoId { get; }

    /// <summary>Signs in first, if need be.</summary>
    Task<ValueOrError<string>> AccessTokenAsync(CancellationToken cancellation);
    /// <summary>A token is stored that will do: asking for it troubles neither the player nor the network.</summary>
    bool CheckAccessTokenValid();
    /// <summary>The server has refused the stored token.</summary>
    void ClearToken();
    /// <summary>Stores the token "invalid", good for a day.</summary>
    void SpoilToken();
    void Logout();
}
