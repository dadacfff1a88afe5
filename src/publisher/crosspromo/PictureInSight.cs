namespace BelmoraDigital.CrossPromo.Plugin.UI;

/// <summary>Loads a picture when it comes into what its scroll view shows, and lets go of it when it has left: half a view ahead and behind.</summary>
public sealed class PictureInSight : Component
{
    Routine? loading;
    bool inSight;

    public required Image Image { get; init; }
    /// <summary>Turns while the picture is on its way.</summary>
    public required SceneObject Loading { get; init; }
    public required Func<Action<bool>, IEnumerator<Wait>> Load { get; init; }
    /// <summary>For a picture that doesn't come.</summary>
    public Picture? Fallback { get; init; }

    protected override void EndOfFrame()
    {
        if (inSight == IsNear())
            return;
        inSight = !inSight;
        loading?.Stop();
        Image.Hidden().Picture = null;
        Loading.Active = true;
        if (inSight)
            loading = Run(Load(Loaded));
    }

    void Loaded(bool succeeded)
    {
        Loading.Active = false;
        if (!succeeded && Fallback != null)
            Image.Hidden(false).Picture = Fallback;
    }

    bool IsNear()
    {
        if (Object.Parent?.GetAbove<ScrollView>() is not { Object: var view })
            return true;
        var (room, origin) = (view.Size, view.Pivot * view.Size);
        var (low, high) = (view.FromCanvas(Object.Corner(0, 0)) + origin, view.FromCanvas(Object.Corner(1, 1)) + origin);
        return high.X > -room.X / 2 && low.X < room.X * 1.5f && high.Y > -room.Y / 2 && low.Y < room.Y * 1.5f;
    }
}
