/*
 * Shows a picture on a rectangle, and asks the layout for the picture's own size. Each draw first
 * works out from the fit which area is covered and which fractions of the picture go there. A part
 * within 0 to 1 is drawn once, and one that reaches beyond is laid out as tiles. Both ways end in
 * the painter's kept pictures, so an unchanged look needn't be rendered again.
 */
namespace Vineyard.Scene;

/// <summary>How a picture takes its place: stretched, whole inside, or covering all of it.</summary>
public enum PictureFit { Stretch, Inside, Cover }

/// <summary>A picture on the object's rectangle.</summary>
public sealed class Image : Graphic, ILayoutSize
{
    static readonly SKRect Whole = new(0, 0, 1, 1);

    Picture? picture;
    PictureFit fit = PictureFit.Inside;
    SKRect part = Whole;
    bool grey;

    public Image() { }
    public Image(Picture? picture) => this.picture = picture;
    public Image(string name, params (string Slot, string Value)[] slots) => picture = Pictures.Get(name, slots);

    /// <summary>
    /// The preferred size hangs on the picture alone, so only this setter touches the layout.
    /// </summary>
    public Picture? Picture { get => picture; set => ChangeLayout(ref picture, value); }
    public PictureFit Fit { get => fit; set => Change(ref fit, value); }

    /// <summary>The part of the picture that is shown, in fractions from its upper left. Beyond 1 the picture repeats.</summary>
    public SKRect Part { get => part; set => Change(ref part, value); }

    /// <summary>The picture is drawn without its colours.</summary>
    public bool Grey { get => grey; set => Change(ref grey, value); }

    /// <summary>The pointer finds only the ellipse in the rectangle.</summary>
    public bool Round { get; set; }

    public Vector2 PreferredSize => picture == null ? Vector2.Zero : new(picture.Width, picture.Height);

    protected internal override void Draw(Painter painter)
    {
        if (picture == null)
            return;
        var (area, shown) = Place(painter.Size);
        if (area.Width <= 0 || area.Height <= 0)
            return;
        // Rounding may carry an edge a hair over 1, which shouldn't start the tiling.
        if (shown.Left < 0 || shown.Top < 0 || shown.Right > 1.0001f || shown.Bottom > 1.0001f)
        {
            DrawRepeated(painter, area, shown);
            return;
        }
        DrawPart(painter, area, shown);
    }

    protected internal override bool Hit(Vector2 point, Vector2 size) => !Round || Shape.InEllipse(point, size);

    void DrawPart(Painter painter, SKRect area, SKRect shown)
    {
        // The drawing may run later on another thread, so it holds these values, the same as in
        // its key, and not the fields.
        var (drawn, inGrey) = (picture!, grey);
        painter.DrawKept((drawn, shown, inGrey), area, canvas => drawn.Draw(canvas, area, shown, inGrey), Tint);
    }

    void DrawRepeated(Painter painter, SKRect area, SKRect shown)
    {
        painter.Canvas.Save();
        painter.Canvas.ClipRect(area);
        var (width, height) = (area.Width / shown.Width, area.Height / shown.Height);
        // A part from 0 to 2.5 on an area 100 wide gives tiles of 40 at 0, 40 and 80; the clip
        // cuts the last at 100.
        for (var y = MathF.Floor(shown.Top); y < shown.Bottom; y++)
            for (var x = MathF.Floor(shown.Left); x < shown.Right; x++)
            {
                var tile = SKRect.Create(area.Left + (x - shown.Left) * width, area.Top + (y - shown.Top) * height, width, height);
                DrawPart(painter, tile, Whole);
            }
        painter.Canvas.Restore();
    }

    (SKRect Area, SKRect Part) Place(Vector2 size)
    {
        var area = SKRect.Create(size.X, size.Y);
        var (width, height) = (picture!.Width * part.Width, picture.Height * part.Height);
        var (x, y) = (size.X / width, size.Y / height);
        switch (fit)
        {
            case PictureFit.Inside:
                var scale = Math.Min(x, y);
                return (SKRect.Create((size.X - width * scale) / 2, (size.Y - height * scale) / 2, width * scale, height * scale), part);
            case PictureFit.Cover:
                var cover = Math.Max(x, y);
                // The larger scale fills the rectangle, and the other direction shows less. A
                // whole 200 x 100 picture on 100 x 100 has scales 0.5 and 1, so its middle half is
                // shown, from 0.25 to 0.75.
                var (w, h) = (part.Width * x / cover, part.Height * y / cover);
                return (area, SKRect.Create(part.MidX - w / 2, part.MidY - h / 2, w, h));
            default:
                return (area, part);
        }
    }
}
