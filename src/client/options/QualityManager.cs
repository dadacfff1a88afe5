using Vineyard.Client.Toolkit;

namespace Vineyard.Client.Settings;

/// <summary>Fine light and shadow: what is there for its beauty alone, and can be left out on a slow computer.</summary>
public sealed class QualityManager : qvSceneSingleton<QualityManager>
{
    readonly List<SceneObject> objects = [];

    public bool QualitySetting
    {
        get => Preferences.HDAnimations.On;
        set
        {
            Preferences.HDAnimations.On = value;
            Apply();
        }
    }

    /// <summary>Adds something that is seen only with the finest quality.</summary>
    public void Add(IElement element)
    {
        objects.Add(element.Object);
        element.Object.Active = QualitySetting;
    }

    /// <summary>Follows what is stored.</summary>
    public void Apply()
    {
        Rotate.HighQuality = QualitySetting;
        Shape.SetSoftShadows(Stage, QualitySetting);
        objects.RemoveAll(o => o.Destroyed);
        foreach (var o in objects)
            o.Active = QualitySetting;
    }

    protected override void SetUp() => Apply();
}
