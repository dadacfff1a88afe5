namespace Vineyard.Client.Toolkit;

[Flags]
public enum Direction { None = 0, Up = 1, Down = 2, Left = 4, Right = 8, Horizontal = Left | Right, Vertical = Up | Down, All = Horizontal | Vertical }

/// <summary>
/// Lets the player take an element and drop it elsewhere. It flies over everything else meanwhile, and returns to its place unless a drop
/// target has kept it. A drag that starts in another direction goes to what lies around the element, such as a list that scrolls.
/// </summary>
public sealed class DragHandler : Component, IBeginDrag, IDrag, IEndDrag
{
    SceneObject? placeHolder;
    qvPanelTransitionHolder place = null!;
    Vector2 offset;

    /// <summary>Where the element hangs while it is dragged; the stage's overlay if not set.</summary>
    public SceneObject? Plane { get; init; }
    public Direction TriggerDirections { get; init; } = Direction.All;
    /// <summary>Keeps the grabbed point under the pointer, in place of the element's pivot.</summary>
    public bool ApplyOffset { get; init; } = true;
    public float DragAlpha { get; init; } = 0.75f;
    public bool Draggable { get; set; } = true;

    CanvasGroup Group => Object.GetOrAdd<CanvasGroup>();

    /// <summary>The main direction of a movement. As far across as up or down counts as up or down.</summary>
    public static Direction ToDirection(Vector2 movement) =>
        movement == Vector2.Zero ? Direction.None
        : Math.Abs(movement.X) > Math.Abs(movement.Y) ? movement.X > 0 ? Direction.Right : Direction.Left
        : movement.Y < 0 ? Direction.Down : Direction.Up;

    /// <summary>Keeps the element from returning. A drop target that takes it calls this; the element goes when the drag ends.</summary>
    public void DestroyPlaceHolder()
    {
        placeHolder?.Destroy();
        placeHolder = null;
    }

    public void BeginDrag(PointerEvent e)
    {
        if (placeHolder != null)
            e.Dragged = null;      // another button of the pointer has it already
        else if (Draggable && TriggerDirections.HasFlag(ToDirection(e.Position - e.PressPosition)))
            PickUp(e.PressPosition);
        else
            PassOn(e);
    }

    public void Drag(PointerEvent e)
    {
        if (placeHolder != null)
            Object.Position = new(e.Position + (ApplyOffset ? offset : Vector2.Zero), 0);
    }

    public void EndDrag(PointerEvent e)
    {
        if (!placeHolder.Exists())
        {
            Object.Destroy();
            return;
        }
        Object.SetParent(placeHolder.Parent);
        Object.SiblingIndex = placeHolder.SiblingIndex;
        place.Apply(Object);
        (Group.Opacity, Group.BlocksPointer) = (1, true);
        DestroyPlaceHolder();
    }

    protected override void OnDestroy() => DestroyPlaceHolder();

    void PickUp(Vector2 grabbed)
    {
        place = qvPanelTransitionHolder.Of(Object, "", 0, Ease.Linear);
        placeHolder = Object.Parent!.Add("Place of " + Object.Name);
        placeHolder.Active = false;
        placeHolder.SiblingIndex = Object.SiblingIndex;

        var (size, at) = (Object.Size, Object.Position);
        Object.SetParent(Plane ?? Stage.Overlay, keepPlace: true);
        Object.AnchorMin = new(0.5f);
        Object.AnchorMax = new(0.5f);
        Object.SizeDelta = size;
        Object.Position = at;
        offset = new Vector2(at.X, at.Y) - grabbed;
        (Group.Opacity, Group.BlocksPointer) = (DragAlpha, false);      // what lies below gets the drop
    }

    void PassOn(PointerEvent e)
    {
        e.Dragged = EventSystem.HandlerAbove<IDrag>(Object.Parent);
        EventSystem.SendUp<IBeginDrag>(Object.Parent, handler => handler.BeginDrag(e));
    }
}

/// <summary>Tells what was dropped on its object.</summary>
public sealed class DropHandler : Component, IDrop
{
    public event Action<DragHandler>? OnDropEvent;

    public void Drop(PointerEvent e)
    {
        if (e.Dragged?.Get<DragHandler>() is { } dragged)
            OnDropEvent?.Invoke(dragged);
    }
}
