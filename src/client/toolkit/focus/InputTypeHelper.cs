namespace Vineyard.Client.Toolkit;

/// <summary>The gamepads whose button signs the hints know.</summary>
public enum ControllerType { Xbox, Switch }

/// <summary>
/// Tells whether the player uses the pointer, or keyboard and gamepad, and switches the interface between them. With the pointer nothing is
/// selected; without it the cursor is hidden, the hints for the buttons are shown and the focus manager keeps an element selected.
/// </summary>
public sealed class InputTypeHelper : qvSceneSingleton<InputTypeHelper>
{
    const float DeadZone = 0.2f;

    Vector2 lastPointer;
    SceneObject? nextSelected, lastSelected;
    bool forcePointer, forceKeys;

    /// <summary>Whether the interface can be used without a pointer. Panels ask for the focus only then.</summary>
    public static bool Controller => InstanceOrNull is { EnableControllerInput: true };
    /// <summary>Keys or gamepad were used last.</summary>
    public static bool UsesKeys => InstanceOrNull is { PointerActive: false };

    public bool EnableControllerInput { get; init; } = true;
    /// <summary>Logs every change of the selection.</summary>
    public bool OutputSelected { get; init; }
    public ControllerType ControllerType { get; set; }
    /// <summary>A cover that takes what a pointer nobody uses would hit.</summary>
    public CanvasGroup? RaycastBlocker { get; set; }

    /// <summary>The pointer was used last.</summary>
    public bool PointerActive { get; private set; }
    public bool ControllerTooltipsActive { get; private set; }

    /// <summary>Goes back to the pointer in the next frame, moved or not.</summary>
    public void ForceEnablePointer() => forcePointer = true;

    /// <summary>Goes over to the keys in the next frame, without an arrow.</summary>
    public void ForceEnableKeys() => forceKeys = true;

    /// <summary>Selects an element now, or when the player leaves the pointer.</summary>
    public void SetNextSelectedSceneObject(SceneObject? o)
    {
        nextSelected = lastSelected = o;
        if (!PointerActive)
            TakeNextSelected();
    }

    public void SetControllerTooltips(bool active)
    {
        ControllerTooltipsActive = active;
        foreach (var hint in Stage.Root.AllBelow<ControllerTooltip>(includeInactive: true))
            hint.Object.Active = active;
        foreach (var hidden in Stage.Root.AllBelow<HideWithController>(includeInactive: true))
            hidden.Object.Active = !active;
    }

    protected override void SetUp()
    {
        lastPointer = Stage.Input.Pointer;
        SetControllerTooltips(false);
    }

    protected override void Tick()
    {
        var before = PointerActive;
        if (forceKeys || ControllerInput())
            PointerActive = false;
        if (Stage.Input.Pointer != lastPointer || Stage.Input.WentDown(PointerButton.Left) || forcePointer)
            PointerActive = true;
        (lastPointer, forcePointer, forceKeys) = (Stage.Input.Pointer, false, false);

        if (Stage.Events.Selected is { } selected)
        {
            if (selected != lastSelected)
                Selecting(selected);
            lastSelected = selected;
            if (PointerActive)
                nextSelected = selected;     // the keys go on from what was clicked
        }
        // With the pointer nothing stays selected but the field that is typed in: Return would press the last button again.
        if (PointerActive && Stage.Input.WentUp(PointerButton.Left) && !Stage.Events.Typing)
            Stage.Events.Selected = null;
        if (before == PointerActive)
            return;
        if (PointerActive)
            UsePointer();
        else
            UseController();
    }

    // The arrows that move a caret are no sign that the player has left the pointer.
    bool ControllerInput() => !Stage.Events.Typing &&
        (Math.Abs(Stage.Input.Axis("Horizontal")) > DeadZone || Math.Abs(Stage.Input.Axis("Vertical")) > DeadZone);

    void UsePointer()
    {
        nextSelected = lastSelected;
        if (!Stage.Events.Typing)
            Stage.Events.Selected = null;
        Stage.Input.CursorVisible = true;
        RaycastBlocker?.BlocksPointer = false;
        SetControllerTooltips(false);
    }

    void UseController()
    {
        if (Stage.Events.Selected == null)
            TakeNextSelected();
        Stage.Events.LosePointer();         // what moves under it now isn't pointed at
        Stage.Input.CursorVisible = false;
        RaycastBlocker?.BlocksPointer = true;
        SetControllerTooltips(true);
    }

    void TakeNextSelected()
    {
        if (nextSelected is { ActiveInTree: true })
            Stage.Events.Selected = nextSelected;
        nextSelected = null;
    }

    /// <summary>Scrolls to an element that keyboard or gamepad have selected.</summary>
    void Selecting(SceneObject o)
    {
        if (OutputSelected)
            Db.Log($"selecting: /{o.Path} (in front: {o.IsInFrontOf(lastSelected)})");
        if (!PointerActive && o.GetAbove<ScrollView>() is { } view)
            ScrollToElement(view, o);
    }

    static void ScrollToElement(ScrollView view, SceneObject target)
    {
        var content = view.Content;
        var way = view.Object.FromCanvas(view.Object.Centre) - view.Object.FromCanvas(target.Centre);
        way = new(view.Horizontal ? way.X : 0, view.Vertical ? way.Y : 0);
        view.Velocity = Vector2.Zero;
        view.Stage.Tween(ParameterHolder.GUIMovementDuration / 2).AnchoredPosition(content, content.AnchoredPosition + way);
    }
}

/// <summary>Hides its object while the hints for keyboard and gamepad are shown.</summary>
public sealed class HideWithController : Component;
