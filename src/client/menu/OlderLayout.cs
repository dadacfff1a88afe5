using Version = Vineyard.Client.Look.Version;

namespace Vineyard.Client.Menus;

/// <summary>
/// The places of the menu follow its version. The older layout is made of the same widgets, and has fewer of them. The game always
/// starts with the newest version: only tests turn the older menus on.
/// </summary>
public static class OlderLayout
{
    public static bool InUse => MenuManager.InstanceOrNull?.Version == Version.v0;
}
