namespace Vineyard.Client.Toolkit;

/// <summary>For objects that are shown once: hidden, they are gone.</summary>
public sealed class DestroyOnDisable : Component
{
    protected override void OnDisable() => Object.Destroy();
}
