using BelmoraDigital.CrossPromo.Plugin.View;

namespace BelmoraDigital.CrossPromo.Plugin.Utils;

public enum ScreenOrientation { Unknown, Portrait, PortraitUpsideDown, LandscapeLeft, LandscapeRight, AutoRotation }

/// <summary>Sets the showcase's columns and scale by the device and how it is held. A desktop is always in landscape, with the columns of a tablet.</summary>
public sealed class DeviceScaler : Component
{
    const string Module = "devicescaler";
    const float CloseButtonRoom = 52;

    ScreenOrientation seen;
    float inches;

    public event Action? DeviceOrientationChangedEvent;

    /// <summary>The sheet of the list of games: in portrait it fills the width.</summary>
    public required SceneObject MoreGamesPopup { get; init; }
    public bool IsHandheld { get; init; } = OperatingSystem.IsAndroid() || OperatingSystem.IsIOS();
    public Func<ScreenOrientation> Orientation { get; set; } = () => ScreenOrientation.LandscapeLeft;

    public bool IsTablet() => IsHandheld && inches > 6;

    public void UpdateRotation(ScreenOrientation orientation)
    {
        if (orientation is ScreenOrientation.Unknown or ScreenOrientation.AutoRotation)
            return;
        var landscape = orientation is ScreenOrientation.LandscapeLeft or ScreenOrientation.LandscapeRight;
        BelmoLogger.Info(Module + ".rotation", "Set rotation to " + (landscape ? "Landscape" : "Portrait"));
        Object.GetAbove<CrossPromoView>()?.NbColumns = landscape && (IsTablet() || !IsHandheld) ? 4 : 3;
        Object.Get<CanvasScaler>()?.Set(new(MoreGamesPopup.Width + (landscape ? 2 * CloseButtonRoom : 40), 600), match: landscape ? 1 : 0);
        DeviceOrientationChangedEvent?.Invoke();
    }

    public IEnumerator<Wait> CheckScreenRotation()
    {
        while (true)
        {
            if (Orientation() is var now && now != seen)
                UpdateRotation(seen = now);
            yield return Wait.Seconds(0.1);
        }
    }

    protected override void Wake()
    {
        if (Stage.Screen.Dpi > 0)
            BelmoLogger.Info(Module, $"Screen diagonal size : {inches = Stage.Screen.Pixels.Length() / Stage.Screen.Dpi}");
        else
            BelmoLogger.Warning(Module, "No DPI detected");
    }

    protected override void OnEnable() => Run(CheckScreenRotation());
}

/// <summary>Makes its object a canvas with units of its own, which fills its parent.</summary>
public sealed class CanvasScaler : Component
{
    public Vector2 ReferenceResolution { get; private set; } = new(800, 600);
    /// <summary>0 follows the parent's width, 1 its height. The reference width always stays in sight.</summary>
    public float Match { get; private set; } = 1;

    public void Set(Vector2 referenceResolution, float match)
    {
        (ReferenceResolution, Match) = (referenceResolution, match);
        EndOfFrame();
    }

    protected override void EndOfFrame()
    {
        var room = Object.Parent!.Size;
        var ratio = room / ReferenceResolution;
        var scale = Math.Min(ratio.X, float.Lerp(ratio.X, ratio.Y, Match));
        if (scale > 0)
            Object.Centred(room.X / scale, room.Y / scale).Scaled(scale);
    }
}
