namespace Vineyard.Client.Menus;

/// <summary>The night between the menu and a game. Whoever waits there too long for the server can go back.</summary>
public sealed class LoadingScreen : qvSceneSingleton<LoadingScreen>
{
    const double Patience = 4;

    TaskCompletionSource? goingBack;

    public required Button Back { private get; init; }

    /// <summary>Waits for a call behind the night. False when the player has gone back: the call ends without them.</summary>
    public async Task<bool> WaitFor(Task call)
    {
        var back = goingBack = new();
        var patience = After(Patience, () => Back.Object.Active = true);
        var first = await Task.WhenAny(call, back.Task);
        patience.Cancel();
        Back.Object.Active = false;
        return first == call;
    }

    internal void GoBack() => goingBack?.TrySetResult();
}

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
        var back = screen.AddPill("Back", Term("Generic/Cancel")).CentredAt(0, 84, 120, Sizes.Button, 0.5f, 0.5f).Hidden();
        back.Clicked += () => LoadingScreen.Instance.GoBack();
        screen.Add(new Modal { IsOpen = () => cover.CurrentTransition == "Enter", Cancel = back.Click });
        parent.Object.Add("Waiting for the server").Add(new LoadingScreen { Back = back });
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
