namespace Vineyard.Client.Frontend;

/// <summary>Shows a film. The game has no player of its own: the browser plays it.</summary>
public static class VideoPlayerManager
{
    public static void Show(string url)
    {
        if (!Browser.Open(url))
            LoadingBlockerManager.Tell(Term("Help/NoVideo"));
    }
}
