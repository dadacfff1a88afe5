namespace BelmoraNet.Foundation;

/// <summary>A tab that colours its ground, its label and its check mark whenever it is switched.</summary>
public sealed class TabToggle : Toggle
{
    public Color ColorOn { get; init; }
    public Color ColorOff { get; init; }
    public Color ColorCheckMarkOn { get; init; }
    public Text? Text { get; init; }
    public Graphic? CheckMark { get; init; }

    public void OnValueChanged(bool value) => RefreshShadowLine();

    public void RefreshShadowLine()
    {
        Target?.Color = On ? ColorOn : ColorOff;
        Text?.Color = On ? ColorCheckMarkOn : Color.White;
        CheckMark?.Color = ColorCheckMarkOn;
    }

    protected override void Start() => Changed += OnValueChanged;
}
