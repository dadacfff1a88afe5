using System.Globalization;

namespace Vineyard.Client.Toolkit;

/// <summary>A whole number within a range, changed by two buttons or by typing.</summary>
public sealed class Counter : Component
{
    int value;

    public int MinValue { get; set; }
    public int MaxValue { get; set; } = int.MaxValue;
    /// <summary>Gives the number that is taken in place of a wanted one.</summary>
    public Func<int, int> ValidateValue { get; set; } = static wanted => wanted;

    /// <summary>Raised with the new value when it has changed.</summary>
    public event Action<int>? OnValueChanged;

    public Text? Label { get; init; }
    public InputField? Field { get; init; }
    public Button? PlusButton { get; init; }
    public Button? MinusButton { get; init; }

    public int Value { get => value; set => SetValue(ValidateValue(value)); }

    /// <summary>Sets the value without the validation.</summary>
    public void SetValue(int wanted)
    {
        var before = value;
        if (SetValueWithoutNotify(wanted) != before)
            OnValueChanged?.Invoke(value);
    }

    /// <summary>Takes a typed number. No text is 0, and so is what is no number.</summary>
    public void SetValue(string typed) =>
        Value = int.TryParse(typed, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : 0;

    public int SetValueWithoutNotify(int wanted)
    {
        value = Math.Min(Math.Max(wanted, MinValue), MaxValue);
        Show();
        return value;
    }

    public void Plus() => Step(1);
    public void Minus() => Step(-1);

    /// <summary>Applies a changed range or validation to the value.</summary>
    public void Validate() => Value = value;

    /// <summary>Applies a changed range only.</summary>
    public void UpdateValue() => SetValue(value);

    protected override void Wake()
    {
        if (PlusButton != null)
            PlusButton.Clicked += Plus;
        if (MinusButton != null)
            MinusButton.Clicked += Minus;
        if (Field != null)
            Field.Ended += SetValue;
        Show();
    }

    void Step(int by) => Value = (int)Math.Clamp((long)value + by, int.MinValue, int.MaxValue);

    void Show()
    {
        var text = value.ToString(CultureInfo.InvariantCulture);
        if (Label != null)
            Label.Content = text;
        Field?.SetWithoutEvent(text);
        if (PlusButton != null)
            PlusButton.Interactable = value < MaxValue;
        if (MinusButton != null)
            MinusButton.Interactable = value > MinValue;
    }
}
