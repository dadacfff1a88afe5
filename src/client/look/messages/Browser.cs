namespace Vineyard.Client.Look;

/// <summary>The one door to the player's browser. Only web addresses pass.</summary>
public static class Browser
{
    /// <summary>Where the system has no program for it, the player gets the address to read.</summary>
    public static void Open(string? address)
    {
        if (WebAddress.Parse(address) is not { } page)
            Db.LogWarning("Not a web address: " + address);
        else if (!Stage.Current.Window.OpenAddress(page.AbsoluteUri))
            LoadingBlockerManager.Tell(Term("Errors/NoBrowser", page.AbsoluteUri), large: true);
    }
}
