namespace Vineyard.Client.Look;

/// <summary>One of a few short words, all in sight. A paper plate slides to the chosen one.</summary>
public sealed class Choice : Selectable, IPointerClick
{
    const float Edge = 2;

    readonly Shape plate;
    readonly Text[] labels;
    readonly CanvasGroup group;
    int value, shown = -1;
    Tween? moving;

    internal Choice(Shape track, IReadOnlyList<Words> choices, int value)
    {
        this.value = value;
        Colors = StateColors.None;
        group = track.Object.Add<CanvasGroup>();
        plate = track.AddShape("Plate", Palette.Paper);
        plate.Radius = Radius.Pill;
        plate.Shadows = [new(0, 1, 1.2f, Palette.Ink.WithAlpha(0.35f))];
        plate.CatchesPointer = false;
        labels = [.. choices.Select((words, i) =>
        {
            var label = track.AddText(words.TermName ?? words.ToString(), words, Lettering.Button);
            (label.Object.AnchorMin, label.Object.AnchorMax, label.Object.SizeDelta) =
                (new(i / (float)choices.Count, 0), new((i + 1f) / choices.Count, 1), Vector2.Zero);
            return label;
        })];
        StateChanged += state => group.Opacity = state == WidgetState.Disabled ? 0.4f : 1;
    }

    public event Action<int>? Changed;

    public int Value
    {
        get => value;
        set
        {
            var before = this.value;
            SetWithoutEvent(value);
            if (this.value != before)
                Changed?.Invoke(this.value);
        }
    }

    public void SetWithoutEvent(int wanted) => value = Math.Clamp(wanted, 0, labels.Length - 1);

    public void PointerClick(PointerEvent e)
    {
        if (!IsInteractable || e.Button != PointerButton.Left)
            return;
        var share = Object.FromCanvas(e.Position).X / Object.Width + Object.Pivot.X;
        Use(() => Value = (int)(share * labels.Length));
    }

    public override void Move(Vector2 direction)
    {
        var next = value + Math.Sign(direction.X);
        if (Math.Abs(direction.X) > Math.Abs(direction.Y) && next >= 0 && next < labels.Length && IsInteractable)
            Value = next;
        else
            base.Move(direction);
    }

    protected override void Tick()
    {
        base.Tick();
        if (shown == value)
            return;
        for (var i = 0; i < labels.Length; i++)
            (labels[i].Weight, labels[i].Color) = i == value ? (FontWeight.Bold, Palette.Text) : (FontWeight.SemiBold, Palette.TextSoft);
        var (o, from, to) = (plate.Object, new Vector2(value / (float)labels.Length, 0), new Vector2((value + 1f) / labels.Length, 1));
        moving?.Stop();
        if (shown < 0)
            (o.AnchorMin, o.AnchorMax, o.SizeDelta) = (from, to, new(-2 * Edge));
        else
            moving = Stage.Tween(Times.Hover).AnchorMin(o, from).AnchorMax(o, to);
        shown = value;
    }
}

public static class Choices
{
    public static Choice AddChoice(this IElement parent, string name, IReadOnlyList<Words> choices, int value = 0)
    {
        var track = parent.AddShape(name, Palette.Track).Sized(72 * choices.Count, Sizes.Button);
        track.Radius = Radius.Pill;
        track.Object.Add<FocusRing>();
        return track.Object.Add(new Choice(track, choices, value));
    }
}
