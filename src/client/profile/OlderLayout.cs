using Vineyard.Client.Frontend;

namespace Vineyard.Client.Profile;

/// <summary>This room follows the menu's version. The older layout is made of the same widgets, and has fewer of them.</summary>
static class OlderLayout
{
    public static bool InUse => MenuManager.InstanceOrNull?.Version == Frontend.Version.v0;
}
