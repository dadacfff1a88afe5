namespace Vineyard.Client.Look;

/// <summary>A badge. It shows a number up to 99, then "99+", and hides at 0.</summary>
public sealed class Notification(Text number) : Component
{
    public int CounterMax { get; set; } = 99;

    /// <summary>Without it the badge is a bare disc.</summary>
    public bool ShowCounter { get; set; } = true;

    /// <summary>It stays at 0 too.</summary>
    public bool ShowAlways { get; set; }

    public int Counter
    {
        get;
        set
        {
            field = value;
            var digits = value > CounterMax ? $"{CounterMax}+" : $"{value}";
            Object.Active = ShowAlways || value > 0;
            number.Object.Active = ShowCounter;
            number.Words = Literal(digits);
            Object.SizeDelta = Object.SizeDelta with { X = !ShowCounter || digits.Length == 1 ? 15 : 4 + 7 * digits.Length };
        }
    }
}
