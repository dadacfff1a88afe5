namespace Vineyard.Client.Look;

/// <summary>A window on a long content, with a bar that shows where it stands.</summary>
public static class ScrollAreas
{
    public const float BarWidth = 6;

    /// <summary>The content is a column that grows with what is put into it.</summary>
    public static ScrollView AddScrollArea(this IElement parent, string name, float spacing = Space.M)
    {
        var root = parent.AddShape(name, Color.Clear);       // the wheel and the drag work between the rows too
        root.Object.Add<Clip>();
        var content = root.Object.Add("Content");
        content.AnchorMin = new(0, 1);
        content.AnchorMax = Vector2.One;
        content.Pivot = new(0, 1);
        content.SizeDelta = new(-BarWidth - Space.S, 0);
        content.Add(new Stack(down: true) { Spacing = spacing, Margin = Space.S, FitsHeight = true, Stretches = true });
        var view = root.Object.Add(new ScrollView { Content = content });

        var track = root.AddShape("Bar", Palette.PanelInset).At(-BarWidth, 0, BarWidth, 0, from: 1);
        (track.Object.AnchorMin, track.Object.SizeDelta) = (new(1, 0), new(BarWidth, 0));
        var thumb = track.AddShape("Thumb", Palette.Line);
        (track.Radius, thumb.Radius) = (Radius.Pill, Radius.Pill);
        track.Object.Add(new FocusRing(thumb.Object) { Distance = Stroke.Focus });
        track.Object.Add(new ScrollBar(view, thumb));
        return view;
    }

    /// <summary>For a list that others change, too.</summary>
    public static ScrollView Settles(this ScrollView view)
    {
        view.Object.Add("Settling", guard => guard.Add(new Settling(view.Content))).Fill();
        return view;
    }
}

/// <summary>Follows a scroll view, and moves it when it is dragged.</summary>
public sealed class ScrollBar(ScrollView view, Shape thumb) : Selectable, IDrag
{
    const float Shortest = 20, KeyStep = 60;

    float grabbed;

    public override void PointerDown(PointerEvent e)
    {
        base.PointerDown(e);
        grabbed = thumb.Object.Contains(e.Position) ? (view.VerticalPosition - PositionAt(e.Position)) : 0;
        Drag(e);
    }

    public void Drag(PointerEvent e) => view.VerticalPosition = Math.Clamp(PositionAt(e.Position) + grabbed, 0, 1);

    /// <summary>Up and down scroll; at the ends, and sideways, the keys walk on.</summary>
    public override void Move(Vector2 direction)
    {
        var hidden = view.Content.Height - view.Object.Height;
        var wanted = Math.Clamp(view.VerticalPosition + Math.Sign(direction.Y) * KeyStep / hidden, 0, 1);
        if (Math.Abs(direction.Y) > Math.Abs(direction.X) && Math.Abs(wanted - view.VerticalPosition) * hidden > 0.5f)
            view.VerticalPosition = wanted;
        else
            base.Move(direction);
    }

    protected override void Wake()
    {
        Colors = StateColors.None;
        StateChanged += state => thumb.Fill = state == WidgetState.Normal ? Palette.Line : Palette.Ink3;
    }

    protected override void EndOfFrame()
    {
        var (room, length) = (view.Object.Height, view.Content.Height);
        Interactable = Object.Get<Graphic>()!.Enabled = thumb.Enabled = length > room + 0.5f;
        if (!thumb.Enabled)
            return;
        var size = Math.Max(Shortest, room * room / length);
        thumb.At(0, (1 - view.VerticalPosition) * (room - size), Object.Width, size);
    }

    float PositionAt(Vector2 canvasPoint)
    {
        var free = Object.Height - thumb.Object.Height;
        var y = Object.FromCanvas(canvasPoint).Y + Object.Pivot.Y * Object.Height - thumb.Object.Height / 2;
        return free <= 0 ? 1 : y / free;
    }
}
