namespace Vineyard.Client;

/// <summary>The game as the player starts it: one window, from the first frame to the last.</summary>
public static class GameWindow
{
    public static int Run(string[] args)
    {
        Console.Error.WriteLine("The game has no window yet; run the developers' tools instead.");
        return 1;
    }
}
