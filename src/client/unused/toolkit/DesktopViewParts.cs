namespace Vineyard.Client.Toolkit;

/// <summary>An element that is seen and answers in one of the layouts only. It stays active.</summary>
public sealed class DesktopViewElement(bool activeInDesktopView) : DesktopViewPart
{
    protected internal override void Switch(bool desktop)
    {
        var group = Object.GetOrAdd<CanvasGroup>();
        group.BlocksPointer = desktop == activeInDesktopView;
        group.Opacity = group.BlocksPointer ? 1 : 0;
    }
}

/// <summary>Has the panel tweener on its object jump to the state "Desktop" or "Mobile".</summary>
public sealed class DesktopViewTweener : DesktopViewPart
{
    protected internal override void Switch(bool desktop) => Object.Get<qvPanelTweener>()?.GoToTransition(desktop ? "Desktop" : "Mobile");
}

/// <summary>The same for the transform tweener of a piece.</summary>
public sealed class DesktopViewTweener3D : DesktopViewPart
{
    protected internal override void Switch(bool desktop) => Object.Get<qvTransformTweener>()?.GoToTransition(desktop ? "Desktop" : "Mobile");
}

/// <summary>Runs an action at its start and after each switch, whatever the layout.</summary>
public sealed class DesktopViewListener(Action switched) : DesktopViewPart
{
    protected internal override void Switch(bool desktop) => switched();
}
