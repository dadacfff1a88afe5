namespace Vineyard.Client.Cards;

/// <summary>Sends a worker. The other pointer button, a long press, Shift or the gamepad's X asks first which one.</summary>
public sealed class WorkerButton : Selectable, ISubmit, IPointerClick
{
    readonly DualButton pointer = new();

    public WorkerButton()
    {
        Colors = StateColors.None;
        pointer.OnClick += Submit;
        pointer.OnAltClick += () => Raise(Asked);
    }

    public event Action? Sent, Asked;

    /// <summary>The pointer or the keys rest on it.</summary>
    public bool Pointed => State is WidgetState.Highlighted or WidgetState.Pressed or WidgetState.Selected;

    public void Submit() => Raise(Stage.Input.Modifiers.HasFlag(KeyModifiers.Shift) ? Asked : Sent);

    // The press has been dealt with; it must not go on to the panel around the yard, which opens the mat.
    public void PointerClick(PointerEvent e) { }

    /// <summary>While it is closed, the pointer goes through to what lies behind.</summary>
    public void Open(bool open) => Interactable = Object.Get<Graphic>()!.CatchesPointer = open;

    protected override void Wake() => Object.Add(pointer);

    protected override void Tick()
    {
        base.Tick();
        if (Stage.Input.WentDown("X Button") && Stage.Events.Selected == Object && Stage.Events.KeysReach(Object))
            Raise(Asked);
    }

    void Raise(Action? pressed)
    {
        if (IsInteractable)
            pressed?.Invoke();
    }
}
