namespace Vineyard.Scene;

/// <summary>Something to press.</summary>
public class Button : Selectable, IPointerClick, ISubmit
{
    public Button() { }
    public Button(Action clicked) => Clicked += clicked;

    public event Action? Clicked;

    /// <summary>Raises the click as if the button had been pressed, if it may be.</summary>
    public void Click()
    {
        if (Live && IsInteractable)
            Use(() => Clicked?.Invoke());
    }

    public void PointerClick(PointerEvent e)
    {
        if (e.Button == PointerButton.Left)
            Click();
    }

    public void Submit() => Click();
}

/// <summary>A switch that is on or off; in a group, one of several.</summary>
public class Toggle : Selectable, IPointerClick, ISubmit
{
    bool on;
    ToggleGroup? group;

    public Toggle() { }
    public Toggle(bool on, Action<bool>? changed = null)
    {
        this.on = on;
        if (changed != null)
            Changed += changed;
    }

    public event Action<bool>? Changed;

    public bool On { get => on; set => Set(value, tell: true); }
    /// <summary>Shown only while the toggle is on.</summary>
    public Graphic? Mark { get; set; }
    public ToggleGroup? Group
    {
        get => group;
        set
        {
            group?.Members.Remove(this);
            group = value;
            group?.Members.Add(this);
        }
    }

    public void SetWithoutEvent(bool value) => Set(value, tell: false);

    public void PointerClick(PointerEvent e)
    {
        if (e.Button == PointerButton.Left)
            Submit();
    }

    public void Submit()
    {
        if (IsInteractable && !(on && Group is { MayBeEmpty: false }))
            Use(() => On = !on);
    }

    protected internal override void OnEnable()
    {
        base.OnEnable();
        ShowMark();
    }
    void Set(bool value, bool tell)
    {
        if (on == value)
            return;
        on = value;
        ShowMark();
        if (on && Group != null)
            foreach (var other in Group.Members.ToArray())
                if (other != this)
                    other.Set(false, tell);
        if (tell)
            Changed?.Invoke(on);
    }

    void ShowMark()
    {
        if (Mark.Exists())
            Mark.Enabled = on;
    }
}

/// <summary>Toggles of which at most one is on.</summary>
public sealed class ToggleGroup
{
    readonly HashSet<Toggle> members = [];

    internal HashSet<Toggle> Members
    {
        get
        {
            members.RemoveWhere(toggle => toggle.Destroyed);
            return members;
        }
    }

    public bool AnyOn => Members.Any(toggle => toggle.On);

    public void Clear()
    {
        foreach (var toggle in Members.ToArray())
            toggle.On = false;
    }

    /// <summary>The one that is on may be switched off.</summary>
    public bool MayBeEmpty { get; set; }
}
