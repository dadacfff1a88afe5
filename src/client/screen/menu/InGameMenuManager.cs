/*
 * AddInGameMenu creates the menu's filling object with its manager, whose Show and Hide leave the
 * scene unchanged.
 */
namespace Vineyard.Client.Table;

// SKELETON
#pragma warning disable CA1822
public sealed class InGameMenuManager : qvSceneSingleton<InGameMenuManager>
{
    public void Show() { }
    public void Hide() { }
}

public static class InGameMenuLayout
{
    public static InGameMenuManager AddInGameMenu(this IElement parent) => parent.Object.Add("InGameMenu").Fill().Add<InGameMenuManager>();
}
