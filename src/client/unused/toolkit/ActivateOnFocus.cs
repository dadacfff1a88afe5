namespace Vineyard.Client.Toolkit;

/// <summary>Shows an object only while its element has the selection.</summary>
public sealed class ActivateOnFocus(SceneObject? focus = null) : AFocus
{
    public override void GainFocus() => (focus ?? Object).Active = true;
    public override void LooseFocus() => (focus ?? Object).Active = false;
}
