using System.Diagnostics.CodeAnalysis;

namespace Vineyard.Scene;

/// <summary>Rules an object and all below it at once: how opaque they are, whether they answer.</summary>
public sealed class CanvasGroup : Component
{
    float opacity = 1;
    bool ignoresParents;

    /// <summary>0 to 1. Groups above multiply it.</summary>
    public float Opacity
    {
        get => opacity;
        set
        {
            value = Math.Clamp(value, 0, 1);
            if (opacity == value)
                return;
            opacity = value;
            if (Attached)
                Object.TouchAbove();
        }
    }

    /// <summary>Whether the pointer finds the elements of the group.</summary>
    public bool BlocksPointer { get; set; } = true;
    /// <summary>Until this time of the stage's clock the pointer goes through the group. The keys find it already.</summary>
    public double RestsUntil { get; set; }
    /// <summary>Whether buttons and fields of the group answer.</summary>
    public bool Interactable { get; set; } = true;
    /// <summary>Groups above don't count for this one.</summary>
    public bool IgnoresParents
    {
        get => ignoresParents;
        set
        {
            ignoresParents = value;
            if (Attached)
                Object.TouchAbove();
        }
    }

    /// <summary>The opacity with which an object is drawn.</summary>
    public static float OpacityOf(SceneObject o)
    {
        var result = 1f;
        for (var group = Nearest(o); group != null; group = group.Outer)
            result *= group.Opacity;
        return result;
    }

    /// <summary>Whether the pointer could find an object. What it can't find is hidden, and not for the keys either.</summary>
    public static bool IsReachable([NotNullWhen(true)] SceneObject? o)
    {
        if (o is not { ActiveInTree: true })
            return false;
        for (var group = Nearest(o); group != null; group = group.Outer)
            if (!group.BlocksPointer)
                return false;
        return true;
    }

    public static bool IsInteractable(SceneObject o)
    {
        for (var group = Nearest(o); group != null; group = group.Outer)
            if (!group.Interactable)
                return false;
        return true;
    }

    CanvasGroup? Outer => IgnoresParents ? null : Nearest(Object.Parent);

    static CanvasGroup? Nearest(SceneObject? o)
    {
        for (; o != null; o = o.Parent)
            foreach (var component in o.ComponentList)
                if (component is CanvasGroup { Enabled: true } group)
                    return group;
        return null;
    }
}

/// <summary>Cuts off what its children draw outside the object's rectangle, and hides that from the pointer.</summary>
public sealed class Clip : Component
{
    /// <summary>Rounds the corners of the cut.</summary>
    public float Radius { get; set; }
}
