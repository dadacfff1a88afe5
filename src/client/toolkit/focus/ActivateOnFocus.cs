namespace Vineyard.Client.Toolkit;

/// <summary>What an element does when it gets the selection and when it loses it.</summary>
public abstract class AFocus : Component
{
    public abstract void GainFocus();
    public abstract void LooseFocus();
}

/// <summary>Shows an object only while its element has the selection.</summary>
public sealed class ActivateOnFocus(SceneObject? focus = null) : AFocus
{
    public override void GainFocus() => (focus ?? Object).Active = true;
    public override void LooseFocus() => (focus ?? Object).Active = false;
}
