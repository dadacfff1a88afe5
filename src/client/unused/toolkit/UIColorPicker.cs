namespace Vineyard.Client.Toolkit;

/// <summary>Six colours that the screens of the menu derive theirs from.</summary>
public sealed record UIColorHolder(Color Basic, Color Button, Color Panel, Color Text, Color Positive, Color Negative)
{
    /// <summary>The palette of elements that have none of their own.</summary>
    public static UIColorHolder? Current { get => InUse.Value; set => InUse.Value = value; }
    static readonly PerClient<UIColorHolder?> InUse = new(() => null);

    /// <summary>Colours the images again, after the palette has changed.</summary>
    public static void UpdateAllColors(Stage stage)
    {
        foreach (var picker in stage.Root.AllBelow<ImageColorPicker>())
            picker.UpdateColor();
    }
}

/// <summary>Colours the graphic on its object by an entry of the palette, shifted and mixed with a colour of its own.</summary>
public abstract class UIColorPicker : Component
{
    public enum Type { None, Button, Panel, Positive, Negative, Text }
    /// <summary>What counts: the palette, both multiplied, or the element's own colour.</summary>
    public enum Mode { Override, Multiply, Keep }

    public UIColorHolder? ColorHolder { get; init; }
    public Type Entry { get; init; }
    public Color BaseColor { get; private set; } = Color.White;
    public Mode ColorMode { get; init; } = Mode.Override;
    public Mode AlphaMode { get; init; } = Mode.Keep;
    /// <summary>In degrees.</summary>
    public float HueOffset { get; init; }
    public float SaturationMultiplier { get; init; } = 1;
    public float ValueMultiplier { get; init; } = 1;

    public void SetBaseColor(Color color)
    {
        BaseColor = color;
        UpdateColor();
    }

    public void UpdateColor()
    {
        if ((ColorHolder ?? UIColorHolder.Current) is not { } palette)
            return;
        var entry = Entry switch
        {
            Type.Button => palette.Button,
            Type.Panel => palette.Panel,
            Type.Positive => palette.Positive,
            Type.Negative => palette.Negative,
            Type.Text => palette.Text,
            _ => palette.Basic,
        };
        var shifted = entry.WithAlpha(1).Add(HueOffset / 360, 0, 0, 0).Multiply(SaturationMultiplier, ValueMultiplier, 1);
        SetColor(Mix(ColorMode, shifted, BaseColor).WithAlpha(Mix(AlphaMode, shifted, BaseColor).A));
    }

    protected abstract void SetColor(Color color);

    protected override void OnEnable() => UpdateColor();

    static Color Mix(Mode mode, Color palette, Color own) => mode switch { Mode.Multiply => palette * own, Mode.Keep => own, _ => palette };
}

/// <summary>Colours a picture or a shape.</summary>
public sealed class ImageColorPicker : UIColorPicker
{
    protected override void SetColor(Color color) => Object.Get<Graphic>()!.Color = color;
}

/// <summary>Colours a text.</summary>
public sealed class TextColorPicker : UIColorPicker
{
    protected override void SetColor(Color color) => Object.Get<Text>()!.Color = color;
}
