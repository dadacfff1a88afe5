namespace Vineyard.Client.Toolkit;

/// <summary>Has the graphics of a kind on its object, or also those below it, fade with the nearest widget of a kind while that can't be used.</summary>
public abstract class DimsWithWidget<TGraphic, TWidget>(bool withAllBelow = false) : Component where TGraphic : Graphic where TWidget : Selectable
{
    readonly List<(Graphic Graphic, Color Color)> dimmed = [];
    Selectable? widget;

    protected override void Tick()
    {
        widget ??= Object.GetAbove<TWidget>();
        if (widget == null || widget.IsInteractable == (dimmed.Count == 0))
            return;
        if (widget.IsInteractable)
        {
            foreach (var (graphic, color) in dimmed)
                graphic.Color = color;
            dimmed.Clear();
            return;
        }
        foreach (var graphic in withAllBelow ? Object.AllBelow<TGraphic>() : Object.Components.OfType<TGraphic>())
        {
            dimmed.Add((graphic, graphic.Color));
            graphic.Color = graphic.Color.Alpha(widget.Colors.Disabled.A);
        }
    }
}

public sealed class ButtonText : DimsWithWidget<Text, Button>;
public sealed class ButtonImage : DimsWithWidget<Image, Button>;
public sealed class ToggleText : DimsWithWidget<Text, Toggle>;
public sealed class DropdownText : DimsWithWidget<Text, Dropdown>;
public sealed class InputFieldText : DimsWithWidget<Text, InputField>;
public sealed class MultiImageButton() : DimsWithWidget<Graphic, Button>(withAllBelow: true);

/// <summary>Shows the image on its object while the toggle above it is on, or while it is off.</summary>
public sealed class ToggleImage(bool activeWithToggle = true) : Component
{
    protected override void Tick() => Object.Get<Image>()!.Enabled = (Object.GetAbove<Toggle>()?.On ?? true) == activeWithToggle;
}

/// <summary>Keeps the text on its object as large as another one.</summary>
public sealed class TextScaler(Text source) : Component
{
    protected override void Tick() => Object.Get<Text>()!.FontSize = source.FontSize;
}

/// <summary>Hides the image on its object while it has a colour.</summary>
public sealed class DisableImageWithColor(Color color) : Component
{
    protected override void Tick() => Object.Get<Image>()!.Enabled = Object.Get<Image>()!.Color != color;
}

/// <summary>Hides an element without taking it from the tree: unseen, deaf, and no room kept for it.</summary>
public sealed class Cloak : Component
{
    CanvasGroup Group => Object.GetOrAdd<CanvasGroup>();
    LayoutElement Element => Object.GetOrAdd<LayoutElement>();

    public void SetCloaked(bool enabled)
    {
        Group.Opacity = enabled ? 0 : 1;
        Group.BlocksPointer = !enabled;
        Element.IgnoresLayout = enabled;
    }

    public bool IsCloaked() => Group is { Opacity: 0, BlocksPointer: false } && Element.IgnoresLayout;
}
