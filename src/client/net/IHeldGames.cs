namespace Vineyard.Client.Network;

/// <summary>What the receiver of pushes needs to know of the games that the client holds.</summary>
public interface IHeldGames
{
    /// <summary>The game on the screen, while the server may have more of it to tell.</summary>
    Guid? Followed { get; }

    /// <summary>The number of the last message that a game has taken; none for a game that isn't held.</summary>
    int? SequenceOf(Guid game);
    void SetSequence(Guid game, int number);

    /// <summary>Its turn or its download is under way, or it is being opened. A push would overtake that.</summary>
    bool IsBusy(Guid game);

    /// <summary>It has missed a message that can't be had again, and must be rebuilt from the server's record.</summary>
    void Reload(Guid game);
}
