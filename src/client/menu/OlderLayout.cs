using Version = Vineyard.Client.Look.Version;

namespace Vineyard.Client.Menus;

/// <summary>
/// The places of the menu follow its version. The older layout is made of the same widgets, and has fewer of them. Players don't get it:
/// <c>OlderMenus.TurnOn()</c>, for tests and <c>dev screen --older</c>, lies among what is unused, with the pages that only it has.
/// </summary>
public static class OlderLayout
{
    public static bool InUse => MenuManager.InstanceOrNull?.Version == Version.v0;
}
