namespace Vineyard.Client.Basics;

/// <summary>The files that come with the game.</summary>
public static class AssetFiles
{
    public static string PathOf(params ReadOnlySpan<string> parts) => Path.Combine([AppContext.BaseDirectory, "assets", .. parts]);
}
