namespace Vineyard.Client.Basics;

/// <summary>
/// A manager or screen of which the scene holds one. It is found by its class, also while it is hidden: <c>EndTurnButton.Instance.Arm(...)</c>.
/// A second one reports itself and goes with its whole object.
/// </summary>
public abstract class qvSceneSingleton<T> : Component where T : qvSceneSingleton<T>
{
    static readonly PerClient<T?> Registered = new(() => null);

    bool isSetUp;

    /// <summary>The one in the scene. It throws when there is none.</summary>
    public static T Instance => InstanceOrNull ?? throw new InvalidOperationException($"There is no {typeof(T).Name} in the scene");

    /// <summary>The one in the scene, for code that may run without it. One that has been destroyed counts as absent.</summary>
    public static T? InstanceOrNull
    {
        get
        {
            if (Registered.Value is not { Destroyed: false } found)
                return null;
            if (!found.isSetUp && found.Object.Stage != null)
                found.SetUpOnce();
            return found;
        }
    }

    /// <summary>What the class does once, on a stage: when it wakes or, being hidden, is first asked for.</summary>
    protected virtual void SetUp() { }

    protected sealed override void OnAdded()
    {
        if (!Registered.Value.Exists())
            Registered.Value = (T)this;
    }

    protected sealed override void Wake()
    {
        OnAdded();
        if (Registered.Value == this)
        {
            SetUpOnce();
            return;
        }
        Db.LogError($"qvSceneSingleton ({GetType().FullName}) woke while another was registered: {Object.Name}");
        Object.Destroy();
    }

    void SetUpOnce()
    {
        if (isSetUp)
            return;
        isSetUp = true;
        SetUp();
    }
}
