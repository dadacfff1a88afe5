namespace Vineyard.Client.Toolkit;

/// <summary>What an element does when it gets the selection and when it loses it.</summary>
public abstract class AFocus : Component
{
    public abstract void GainFocus();
    public abstract void LooseFocus();
}
