namespace Vineyard.Client.Toolkit;

/// <summary>Has the texts and pictures on its object, and on request those below it, fade with the widget that they belong to while that can't be used.</summary>
public sealed class DimsWithWidget(bool withAllBelow = false) : Component
{
    readonly List<(Graphic Graphic, Color Color)> dimmed = [];
    Selectable? widget;

    protected override void Tick()
    {
        widget ??= Object.GetAbove<Selectable>();
        if (widget == null || widget.IsInteractable == (dimmed.Count == 0)) return;
        if (widget.IsInteractable)
        {
            foreach (var (graphic, color) in dimmed) graphic.Color = color;
            dimmed.Clear();
            return;
        }
        foreach (var graphic in withAllBelow ? Object.AllBelow<Graphic>() : Object.Components.OfType<Graphic>())
        {
            dimmed.Add((graphic, graphic.Color));
            graphic.Color = graphic.Color.Alpha(widget.Colors.Disabled.A);
        }
    }
}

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
