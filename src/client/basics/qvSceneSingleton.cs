namespace Vineyard.Client.Basics;

/// <summary>
/// A manager or screen of which the scene holds one. It is found by its class: <c>EndTurnButton.Instance.Arm(...)</c>. A second
/// one reports itself and goes with its whole object.
/// </summary>
public abstract class qvSceneSingleton<T> : Component where T : qvSceneSingleton<T>
{
    static T? instance;

    /// <summary>The one in the scene. It throws when there is none.</summary>
    public static T Instance => InstanceOrNull ?? throw new InvalidOperationException($"There is no {typeof(T).Name} in the scene");

    /// <summary>The one in the scene, for code that may run without it. One that has been destroyed counts as absent.</summary>
    public static T? InstanceOrNull => instance.Exists() ? instance : null;

    /// <summary>What the class does when it wakes, once it is the registered one.</summary>
    protected virtual void SetUp() { }

    protected sealed override void Wake()
    {
        if (instance.Exists() && instance != this)
        {
            Log.Error($"qvSceneSingleton ({GetType().FullName}) woke while another was registered: {Object.Name}", Object.Parent);
            Object.Destroy();
            return;
        }
        instance = (T)this;
        SetUp();
    }
}
