namespace Vineyard.Client.Frontend;

public static class LoadingScreenLayout
{
    /// <summary>What covers the window between the menu and a game, with the queues that bring it and take it away.</summary>
    public static qvPanelTweener AddLoadingScreen(this IElement parent)
    {
        var screen = parent.AddShape("LoadingScreen", Palette.Paper).Fill().Object;
        var cover = screen.Add(new qvPanelTweener { Fades = true }).State("Enter", _ => { }, Times.Fast).State("Exit", _ => { }, Times.Medium).BeginAt("Exit");
        var queues = qvTransitionQueueManager.Instance;
        queues.Add("ToLoadingScreen", [(cover, "Enter")]);
        foreach (var name in (string[])["PlayStart", "MenuStart", "ExitSideBars"]) queues.Add(name, [(cover, "Exit")]);
        return cover;
    }
}
