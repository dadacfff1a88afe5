namespace Vineyard.Client.Menus;

public static class LoadingScreenLayout
{
    /// <summary>The night that covers the window between the menu and a game, with the queues that bring it and take it away.</summary>
    public static qvPanelTweener AddLoadingScreen(this IElement parent)
    {
        var screen = parent.Object.Add("LoadingScreen").Fill().Hidden();
        screen.AddNight();
        screen.AddWaiting().CentredAt(0, -24, 58, 58, 0.5f, 0.5f);
        screen.AddText("Label", Term("Generic/Loading"), Lettering.Loading, Palette.TextOnDark).CentredAt(0, 28, 300, 30, 0.5f, 0.5f);

        var cover = screen.Add(new qvPanelTweener { Fades = true }).State("Enter", _ => { }, Times.Fast).State("Exit", _ => { }, Times.Medium).BeginAt("Exit");
        screen.Add(new Modal { IsOpen = () => cover.CurrentTransition == "Enter" });
        var queues = qvTransitionQueueManager.Instance;
        queues.Add("ToLoadingScreen", [(cover, "Enter")]);
        foreach (var name in (string[])["PlayStart", "MenuStart", "ExitSideBars"])
            queues.Add(name, [(cover, "Exit")]);
        return cover;
    }

    /// <summary>The valley before sunrise. It keeps the pointer from all behind it.</summary>
    public static Image AddNight(this IElement parent) =>
        parent.AddScenery("Night", "menus/night");
}
