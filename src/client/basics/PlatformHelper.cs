/*
 * Tells desktops from other devices, for which GameParameterHolder may choose other values.
 */
namespace Vineyard.Client.Basics;

public static class PlatformHelper
{
    public static bool OnDesktop() => OperatingSystem.IsWindows() || OperatingSystem.IsMacOS() || OperatingSystem.IsLinux();
}
