namespace BelmoraDigital.CrossPromo.Plugin.UI;

/// <summary>A filter's tab. Its label is lit while it is on, pointed at or selected.</summary>
public sealed class TabToggleRichText : Toggle
{
    public Color ColorOn { get; init; }
    public Color ColorOff { get; init; }
    public Text? Text { get; init; }

    public void OnValueChanged(bool value) => RefreshShadowLine();

    public void RefreshShadowLine() => Text?.Color = On || State is not (WidgetState.Normal or WidgetState.Disabled) ? ColorOn : ColorOff;

    protected override void Start()
    {
        Changed += OnValueChanged;
        StateChanged += _ => RefreshShadowLine();
        RefreshShadowLine();
    }
}
