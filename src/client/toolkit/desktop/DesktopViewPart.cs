namespace Vineyard.Client.Toolkit;

/// <summary>What changes with the layout. It takes the current one when it starts.</summary>
public abstract class DesktopViewPart : Component
{
    protected internal abstract void Switch(bool desktop);

    protected override void Start()
    {
        DesktopViewManagerX.InstanceOrNull?.Register(this);
        Switch(DesktopViewManagerX.DesktopViewEnabled);
    }
}
