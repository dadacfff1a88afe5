using System.Globalization;

namespace Vineyard.Client.Table;

/// <summary>An icon with the number that it counts.</summary>
sealed class Stat(Image icon, Text number) : Component
{
    const float Swell = 1.35f;

    Tween? swelling;

    /// <param name="wide">Room for the number, in heights of its letters: two digits, or 1.9 for three.</param>
    public static Stat Add(IElement parent, string name, string icon, float x, float y, float size, float letters, Words tooltip = default, float wide = 1.3f)
    {
        var area = parent.AddShape(name, Color.Clear).At(x - size / 2, y - size / 2, size * 1.12f + letters * wide, size).WithTooltip(tooltip);
        var number = area.AddText("Number", default, Lettering.Number(letters)).Fill(size * 1.12f, 0, 0, 0).Fitted();
        (number.Align, number.Wraps) = (Align.Start, false);
        return area.Object.Add(new Stat(area.AddIcon("Icon", icon).At(0, 0, size, size), number));
    }

    /// <param name="swell">The number swells for a moment if it is a new one.</param>
    public Stat Show(float value, bool swell = false)
    {
        var text = value.ToString(CultureInfo.InvariantCulture);
        if (text == number.Content)
            return this;
        number.Content = text;
        if (!swell)
            return this;
        swelling?.Skip();
        swelling = Tween(Times.Number, Ease.Linear).Each(t => number.Object.Scale = t < 1 ? float.Lerp(1, Swell, MathF.Sin(t * MathF.PI)) : 1);
        return this;
    }

    /// <summary>The icon beats and the number is red: these points end the game.</summary>
    public bool Alarmed
    {
        set
        {
            number.Color = value ? Palette.WineRed : Palette.Text;
            if (value && icon.Object.Get<Pulsate>() == null)
                icon.Object.Add(new Pulsate());
            if (icon.Object.Get<Pulsate>() is { } beat)
                beat.Enabled = value;
        }
    }
}
