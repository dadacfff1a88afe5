namespace Vineyard.Client.Frontend;

/// <summary>The valley with the game's name, and the two ways into a game.</summary>
sealed class FrontPage : qvSceneSingleton<FrontPage>
{
    public void Refresh() { }
}
