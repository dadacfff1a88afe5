namespace Vineyard.Client.Frontend;

/// <summary>A row of a form of rules. One that can't be set is half seen, with the reason below its name.</summary>
public abstract class GameSettingsRow : Component
{
    /// <summary>Why the row can't be set, while it can't.</summary>
    public Words Needs { get; set; }

    public bool Interactable
    {
        get => Object.GetOrAdd<CanvasGroup>().Interactable;
        set
        {
            Object.Faded(value ? 1 : 0.5f).Get<CanvasGroup>()!.Interactable = value;
            if (Needs.IsEmpty)
                return;
            var (name, note) = (Object.Find("Name")!, Object.Find<Text>("Needs"));
            (note.Words, name.AnchoredPosition) = (value ? default : Needs, name.AnchoredPosition with { Y = value ? 0 : 6 });
        }
    }
}

/// <summary>A heading between the rows.</summary>
public sealed class GameSettingsLabel : GameSettingsRow;

public sealed class GameSettingsButton(Button button) : GameSettingsRow
{
    public Button Button => button;
}

/// <summary>Setting <see cref="IsOn"/> notifies; <c>Toggle.SetWithoutEvent</c> doesn't.</summary>
public sealed class GameSettingsToggle(Toggle toggle) : GameSettingsRow
{
    public Toggle Toggle => toggle;
    public bool IsOn { get => toggle.On; set => toggle.On = value; }
}

/// <summary>Setting <see cref="Value"/> notifies; <c>Dropdown.SetWithoutEvent</c> doesn't.</summary>
public sealed class GameSettingsDropdown(Dropdown dropdown) : GameSettingsRow
{
    public Dropdown Dropdown => dropdown;
    public int Value { get => dropdown.Value; set => dropdown.Value = value; }
}

/// <summary>A least and a greatest number, of which one pushes the other before it.</summary>
public sealed class GameSettingsRange(Dropdown least, Dropdown greatest, int first) : GameSettingsRow
{
    public int Min { get => first + least.Value; set => least.Value = value - first; }
    public int Max { get => first + greatest.Value; set => greatest.Value = value - first; }

    /// <summary>Tells the new number, and whether it is the greatest.</summary>
    public event Action<int, bool>? Changed;

    public void SetWithoutEvent(int min, int max)
    {
        least.SetWithoutEvent(min - first);
        greatest.SetWithoutEvent(max - first);
    }

    protected override void OnAdded()
    {
        least.Changed += _ =>
        {
            Changed?.Invoke(Min, false);
            Max = Math.Max(Min, Max);
        };
        greatest.Changed += _ =>
        {
            Changed?.Invoke(Max, true);
            Min = Math.Min(Min, Max);
        };
    }
}
