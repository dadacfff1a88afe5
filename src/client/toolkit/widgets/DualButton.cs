namespace Vineyard.Client.Toolkit;

/// <summary>A button with a second kind of click: by the other pointer button, or by holding it down, which then repeats.</summary>
public sealed class DualButton : Component, IPointerDown, IPointerUp, IPointerEnter, IPointerExit
{
    bool alt, pointerDown, pointerOver;
    double lastEvent;

    public PointerButton AltButton { get; init; } = PointerButton.Right;
    /// <summary>Holding the button down counts too.</summary>
    public bool AltByDelay { get; init; } = true;
    /// <summary>Seconds until the first click of the second kind, and between further ones.</summary>
    public float AltDelay { get; init; } = 0.75f;
    /// <inheritdoc cref="AltDelay"/>
    public float AltRepeatDelay { get; init; } = 0.5f;
    public bool Interactable { get; set; } = true;

    public event Action? OnClick, OnAltClick;

    public void PointerDown(PointerEvent e) => (alt, pointerDown, lastEvent) = (false, true, Stage.Clock.Time);
    public void PointerEnter(PointerEvent e) => (pointerOver, lastEvent) = (true, Stage.Clock.Time);
    public void PointerExit(PointerEvent e) => (pointerOver, lastEvent) = (false, Stage.Clock.Time);

    public void PointerUp(PointerEvent e)
    {
        var clicks = !alt && pointerOver && Interactable;
        alt = pointerDown = false;
        if (!clicks)
            return;
        if (e.Button == AltButton)
            OnAltClick?.Invoke();
        else
            OnClick?.Invoke();
    }

    protected override void OnDisable() => alt = pointerDown = pointerOver = false;

    protected override void Tick()
    {
        if (!AltByDelay || !pointerDown || !pointerOver || !Interactable)
            return;
        var delay = alt ? AltRepeatDelay : AltDelay;
        if (Stage.Clock.Time - lastEvent < delay - 1e-5)
            return;
        lastEvent += delay;
        alt = true;
        OnAltClick?.Invoke();
    }
}
