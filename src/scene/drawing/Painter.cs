namespace Vineyard.Scene;

/// <summary>What a graphic draws with. The canvas is set to the graphic's own drawing space.</summary>
public sealed class Painter
{
    /// <summary>A picture of more pixels moves by whole ones: the eye doesn't see it, and mixing them all takes twice as long.</summary>
    const int LargeMover = 250 * 250;
    /// <summary>A frame that changes more pixels is drawn by several threads.</summary>
    const int LargeChange = 600 * 600;
    const float HardlySeen = 0.5f;

    static readonly SKSamplingOptions Pixels = new(SKFilterMode.Nearest), Smooth = new(SKFilterMode.Linear);

    readonly SKPointI origin;
    /// <summary>The window's memory, where the processor draws, and the parts of it that are drawn now.</summary>
    readonly SKPixmap? memory;
    readonly List<SKRectI> areas = [];
    readonly bool keeps;
    Cut? cut;
    Strips? strips;
    /// <summary>What is being drawn will be sharper in a later frame.</summary>
    bool rough;
    /// <summary>It is new on the screen, and a picture for it was missing.</summary>
    bool unseen, missing;
    /// <summary>Something drawn in this frame is being made on the thread pool.</summary>
    bool awaits;

    Painter(SKCanvas canvas, SKPointI origin) => (Canvas, this.origin) = (canvas, origin);

    Painter(SKCanvas canvas, SKPixmap? memory, List<SKRectI> areas) => (Canvas, this.memory, this.areas, keeps) = (canvas, memory, areas, true);

    public SKCanvas Canvas { get; private set; }
    /// <summary>Size of the rectangle to draw in.</summary>
    public Vector2 Size { get; private set; }
    /// <summary>Opacity that the groups above give.</summary>
    public float Opacity { get; private set; }
    /// <summary>Pixels for one unit of the drawing space.</summary>
    public float Scale { get; private set; }
    /// <summary>The graphic has just moved: smoothness counts more than sharpness.</summary>
    internal bool Moving { get; private set; }
    internal Matrix3x2 Matrix { get; private set; }
    /// <summary>Where it is set, nothing is drawn: kept pictures are only noted, to be made later and on another thread.</summary>
    internal List<RasterOrder>? Noted { get; private init; }

    /// <summary>A paint of a colour, faded by the groups above.</summary>
    public SKPaint Paint(Color color) => new() { Color = color.Faded(Opacity).ToSkia(), IsAntialias = true };

    /// <summary>Another frame follows, and may bring what this one has no time for.</summary>
    internal bool Hurries { get; private init; }

    /// <summary>What is new on the screen and still hardly seen may come some frames late.</summary>
    internal bool FadesIn => Hurries && Opacity < HardlySeen;

    /// <summary>The share of an area in the drawing space that is seen: the rest is cut off, or shines through.</summary>
    internal float InSight(SKRect area)
    {
        var whole = DisplayList.Map(area, Matrix);
        var seen = SKRect.Intersect(whole, cut?.Area ?? DisplayList.Everywhere);
        return Opacity * seen.Width * seen.Height / (whole.Width * whole.Height);
    }

    /// <summary>A later frame will bring a picture that is being made, or a sharper one.</summary>
    internal void Await() => rough = awaits = true;

    /// <summary>It is drawn again when it rests.</summary>
    internal void NoteRough() => rough = true;

    /// <summary>Covers the rectangle with a picture in whole pixels, however the rectangle is scaled. It must stand upright.</summary>
    internal void DrawTiled(Picture picture, int pixels, float opacity)
    {
        var order = new RasterOrder((picture, "tile"), pixels, (int)(pixels * picture.Height / picture.Width), canvas =>
            picture.Draw(canvas, SKRect.Create(1, 1), SKRect.Create(1, 1)));
        Noted?.Add(order);
        if (Noted != null)
            return;
        var (tile, area) = (Rasters.Get(order), SKRectI.Round(DisplayList.Map(SKRect.Create(Size.X, Size.Y), Matrix)));
        using var paint = new SKPaint { Color = Color.White.WithAlpha(opacity * Opacity).ToSkia() };
        Canvas.Save();
        Canvas.SetMatrix(SKMatrix.Identity);
        Canvas.ClipRect(area);
        for (var y = area.Top; y < area.Bottom; y += order.Height)
            for (var x = area.Left; x < area.Right; x += order.Width)
                Canvas.DrawImage(tile, x - 1, y - 1, Pixels, paint);
        Canvas.Restore();
    }

    /// <summary>Draws a picture that is made once for its size in pixels and then kept under the key.</summary>
    public void DrawKept(object key, SKRect area, Action<SKCanvas> draw, Color tint)
    {
        if (!keeps && !IsUpright && tint == Color.White && Opacity == 1)
        {
            if (Noted == null)
                draw(Canvas);       // the whole is kept already; a turned stamp would only blur it
            return;
        }
        var (width, height) = ((int)MathF.Ceiling(area.Width * Scale), (int)MathF.Ceiling(area.Height * Scale));
        if (width <= 0 || height <= 0)
            return;
        var order = new RasterOrder(key, width, height, canvas =>
        {
            canvas.Scale(1 / area.Width, 1 / area.Height);
            canvas.Translate(-area.Left, -area.Top);
            draw(canvas);
        });
        if (Noted != null)
        {
            Noted.Add(order);
            return;
        }
        var image = Rasters.Find(order, roughly: Moving);
        if (image == null && Hurries)
        {
            // Another size will do for some frames, and what is new and hardly seen yet may be missing in them.
            image = Rasters.Find(order, roughly: true);
            var comes = image == null && unseen && FadesIn;
            if (image != null || comes)
            {
                Rasters.Begin(order);
                Await();
            }
            missing |= comes;
            if (comes)
                return;
        }
        image ??= Rasters.Get(order);
        rough |= (image.Width, image.Height) != (width + 2, height + 2);
        DrawImage(image, SKRect.Inflate(area, area.Width / (image.Width - 2), area.Height / (image.Height - 2)), tint);         // the clear edge
    }

    /// <summary>Draws an image, to whole pixels where it rests upright in its own size. Its outermost pixels should be clear.</summary>
    public void DrawImage(SKImage image, SKRect area, Color tint)
    {
        var toCanvas = Matrix3x2.CreateScale(area.Width / image.Width, area.Height / image.Height) * Matrix3x2.CreateTranslation(area.Left, area.Top) * Matrix;
        DrawPixels(image, toCanvas, tint);
    }

    /// <summary>Draws an image whose pixels go to those of the canvas by a matrix.</summary>
    internal void DrawPixels(SKImage image, in Matrix3x2 way, Color tint)
    {
        var opacity = tint.A * Opacity;
        var plain = tint with { A = 1 } == Color.White;
        var upright = way.M12 == 0 && way.M21 == 0;
        if (plain && !upright && memory != null && cut is null or { IsPlain: true } && image.PeekPixels() is { } pixels)
        {
            DrawStamp(pixels, way, opacity);
            return;
        }
        using var paint = new SKPaint { Color = Color.White.WithAlpha(opacity).ToSkia(), IsAntialias = true };
        if (!plain)
            paint.ColorFilter = SKColorFilter.CreateBlendMode(tint.WithAlpha(1).ToSkia(), SKBlendMode.Modulate);
        var whole = !Moving || image.Width * image.Height > LargeMover;
        rough |= !whole && upright;
        if (whole && upright && Math.Abs(way.M11 * image.Width - image.Width) < 1 && Math.Abs(way.M22 * image.Height - image.Height) < 1)
        {
            Canvas.SetMatrix(SKMatrix.Identity);
            Canvas.DrawImage(image, MathF.Round(way.M31), MathF.Round(way.M32), Pixels, paint);
        }
        else
        {
            Canvas.SetMatrix(way.ToSkia());
            Canvas.DrawImage(image, 0, 0, Smooth, paint);
        }
        Canvas.SetMatrix(Matrix.ToSkia());
    }

    /// <summary>Draws a list into a picture of its own, whose upper left is the given pixel.</summary>
    internal static void DrawAll(SKCanvas canvas, DisplayList list, SKPointI origin)
    {
        using var pictures = new Rasters.Hold();        // other threads push some out
        var painter = new Painter(canvas, origin);
        canvas.Save();
        foreach (ref var item in list.Items)
            painter.Draw(item);
        canvas.Restore();
    }

    /// <summary>Draws the things of a list one by one, each as faded as what is being drawn.</summary>
    internal void DrawFaded(DisplayList list)
    {
        foreach (ref var item in list.Items)
            item.Opacity *= Opacity;
        DrawAll(Canvas, list, default);
    }

    /// <summary>The kept pictures that drawing a list would ask for.</summary>
    internal static List<RasterOrder> Orders(DisplayList list, bool keeps = true)
    {
        using var nowhere = new SKNoDrawCanvas(1, 1);
        var painter = keeps ? new Painter(nowhere, null, []) { Noted = [] } : new Painter(nowhere, default(SKPointI)) { Noted = [] };
        nowhere.Save();
        foreach (ref var item in list.Items)
            painter.Draw(item);
        return painter.Noted!;
    }

    /// <summary>Draws what of a list touches the changed parts of a window.</summary>
    /// <param name="hurried">Another frame follows, and may make up for what this one has no time for.</param>
    /// <returns>Whether pictures are being made beside the frames.</returns>
    internal static bool DrawChanges(SKSurface target, DisplayList list, SKRegion changed, List<SKRectI> areas, SKColor background, bool hurried)
    {
        using var pictures = new Rasters.Hold();
        using var memory = target.PeekPixels();
        using var strips = memory != null && areas.Sum(area => area.Width * area.Height) > LargeChange ? new Strips() : null;
        var painter = new Painter(strips?.Canvas ?? target.Canvas, memory, areas) { strips = strips, Hurries = hurried };
        var before = target.Canvas.Save();
        target.Canvas.ClipRegion(changed);
        if (strips == null)
            target.Canvas.Clear(background);
        painter.Canvas.Save();
        foreach (ref var item in list.Items)
        {
            if (!changed.Intersects(item.Area))
                continue;
            (painter.rough, painter.missing, painter.unseen) = (false, false, item.Unseen);
            painter.Draw(item);
            (item.Rough, item.Unseen) = (painter.rough, painter.missing);
        }
        target.Canvas.RestoreToCount(before);
        strips?.Draw(memory!, changed, background);
        return painter.awaits;
    }

    internal bool IsUpright => Matrix.M12 == 0 && Matrix.M21 == 0 && Matrix.M11 > 0 && Matrix.M22 > 0;

    void DrawStamp(SKPixmap pixels, Matrix3x2 way, float opacity)
    {
        var uncut = SKRectI.Round(cut?.Area ?? DisplayList.Everywhere);
        if (strips == null)
        {
            Write(uncut);
            return;
        }
        strips.Add(strip => Write(SKRectI.Intersect(strip, uncut)));
        Canvas = strips.Canvas;
        Canvas.Save();
        cut?.Apply(Canvas, origin);
        Canvas.SetMatrix(Matrix.ToSkia());

        void Write(SKRectI within)
        {
            foreach (var area in areas)
                Stamp.Draw(memory!, SKRectI.Intersect(area, within), pixels, way, opacity);
        }
    }

    void Draw(in Item item)
    {
        if (!Equals(cut, item.Cut))
        {
            Canvas.Restore();
            Canvas.Save();
            cut = item.Cut;
            cut?.Apply(Canvas, origin);
        }
        Matrix = item.Matrix * Matrix3x2.CreateTranslation(-origin.X, -origin.Y);
        (Size, Opacity, Moving) = (item.Size, item.Opacity, item.Moving);
        Scale = MathF.Sqrt(Math.Abs(Matrix.GetDeterminant()));
        if (Scale <= 0)
            return;
        Canvas.SetMatrix(Matrix.ToSkia());
        try
        {
            if (item.What is Graphic graphic)
                graphic.Draw(this);
            else
                ((DrawnOnce)item.What).Draw(this);
        }
        catch (Exception e)
        {
            Log.Error(e, item.What);
            item.What.Enabled = false;      // it would fail again in every frame
        }
    }
}

static class Matrices
{
    public static SKMatrix ToSkia(this in Matrix3x2 m) => new(m.M11, m.M21, m.M31, m.M12, m.M22, m.M32, 0, 0, 1);
}
