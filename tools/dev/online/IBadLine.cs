namespace Vineyard.Dev;

/// <summary>A network between one client and the server that has faults while a game is played.</summary>
interface IBadLine : IDisposable
{
    /// <summary>Where the client finds the server.</summary>
    string Address { get; }

    void Begin();
    void End();

    /// <summary>A call that changes the game is about to go out.</summary>
    void BeforeCall();
}
