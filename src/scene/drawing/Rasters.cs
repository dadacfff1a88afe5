namespace Vineyard.Scene;

/// <summary>A look that is wanted in a size in pixels. It draws itself into a square of 1 x 1.</summary>
readonly record struct RasterOrder(object Look, int Width, int Height, Action<SKCanvas> Draw)
{
    public (object, int, int) Key => (Look, Width, Height);
}

/// <summary>Pictures in pixels, drawn once and kept until the space is needed. Blur and shadows cost only the first time.</summary>
public static class Rasters
{
    const long LeastLimit = 64L << 20;
    const int WindowsKept = 12, PixelsOfAStrip = 50_000;
    static readonly int MostStrips = Math.Min(8, Environment.ProcessorCount);

    sealed class Entry((object, int, int) key, SKImage image)
    {
        public (object Look, int Width, int Height) Key => key;
        public SKImage Image => image;
        public long Bytes => image.Info.BytesSize64;
    }

    static readonly Dictionary<(object, int, int), LinkedListNode<Entry>> Kept = [];
    /// <summary>The size in which each look was asked for last.</summary>
    static readonly Dictionary<object, (int Width, int Height)> Sizes = [];
    static readonly LinkedList<Entry> ByUse = [];
    static readonly Lock Gate = new();

    static Rasters() => Allocator.GiveBackLargeBlocks();

    /// <summary>How much is kept at most: a dozen times the pixels of the window.</summary>
    public static long Limit { get; private set; } = LeastLimit;
    /// <summary>How much is kept now.</summary>
    public static long Bytes { get; private set; }

    /// <summary>Draws the pictures of an element on the thread pool, so that showing it for the first time costs no more than ever after.</summary>
    /// <param name="element">It stands on a stage, in the size in which it will be seen. It may be hidden itself.</param>
    /// <param name="hiddenToo">Also what is hidden in it.</param>
    public static async Task DrawAhead(this IElement element, bool hiddenToo = false)
    {
        var o = element.Object;
        var pictures = o.AllBelow<Image>(includeInactive: true).Select(image => image.Picture).OfType<Picture>().Distinct().ToArray();
        await Pool.ForEach(pictures, picture => picture.Read());
        if (o is not { Destroyed: false, Stage: { } stage }) return;
        var list = new DisplayList { ListsHidden = hiddenToo };
        list.FillWith(o, Matrix3x2.CreateScale(stage.Screen.Scale * o.WorldScale.X));
        var orders = Painter.Orders(list).DistinctBy(order => order.Key).OrderByDescending(order => order.Width * order.Height).ToArray();
        await Pool.ForEach(orders, order => Get(order, roughly: false));
    }

    internal static void FitTo(Vector2 window) => Limit = Math.Max(LeastLimit, WindowsKept * 4 * (long)(window.X * window.Y));

    /// <summary>The picture of a look in a size, with a clear edge of one pixel around it.</summary>
    /// <param name="roughly">One that is up to twice as large or small will do: what grows and shrinks all the time isn't drawn anew for each frame.</param>
    internal static SKImage Get(RasterOrder order, bool roughly)
    {
        lock (Gate)
        {
            if (roughly && !Kept.ContainsKey(order.Key) && Sizes.TryGetValue(order.Look, out var last)
                && IsNear(last.Width, order.Width) && IsNear(last.Height, order.Height))
                order = order with { Width = last.Width, Height = last.Height };
            if (Use(order) is { } kept) return kept;
        }
        var image = Render(order.Width + 2, order.Height + 2, canvas =>
        {
            canvas.Translate(1, 1);
            canvas.Scale(order.Width, order.Height);
            order.Draw(canvas);
        });
        lock (Gate) return Use(order) ?? Keep(new(order.Key, image));       // another thread may have been quicker
    }

    /// <summary>Makes a picture. A large one is drawn in strips, by several threads at once.</summary>
    internal static SKImage Render(int width, int height, Action<SKCanvas> draw)
    {
        using var pixels = new SKBitmap(new SKImageInfo(Math.Max(1, width), Math.Max(1, height), SKColorType.Bgra8888, SKAlphaType.Premul));
        var strips = Math.Clamp(width * height / PixelsOfAStrip, 1, MostStrips);
        if (strips == 1)
        {
            DrawStrip(0, draw);
        }
        else
        {
            using var recorder = new SKPictureRecorder();
            draw(recorder.BeginRecording(SKRect.Create(width, height)));
            using var drawing = recorder.EndRecording();
            Parallel.For(0, strips, strip => DrawStrip(strip, canvas => canvas.DrawPicture(drawing)));
        }
        pixels.SetImmutable();
        return SKImage.FromBitmap(pixels);

        void DrawStrip(int strip, Action<SKCanvas> content)
        {
            using var surface = SKSurface.Create(pixels.Info, pixels.GetPixels(), pixels.RowBytes);
            surface.Canvas.ClipRect(new(0, pixels.Height * strip / strips, pixels.Width, pixels.Height * (strip + 1) / strips));
            surface.Canvas.Clear(SKColors.Transparent);
            content(surface.Canvas);
        }
    }

    static bool IsNear(int had, int wanted) => had < 2 * wanted && wanted < 2 * had;

    static SKImage? Use(RasterOrder order)
    {
        if (!Kept.TryGetValue(order.Key, out var node)) return null;
        ByUse.Remove(node);
        ByUse.AddFirst(node);
        return node.Value.Image;
    }

    static SKImage Keep(Entry entry)
    {
        Kept[entry.Key] = ByUse.AddFirst(entry);
        Sizes[entry.Key.Look] = (entry.Key.Width, entry.Key.Height);
        Bytes += entry.Bytes;
        while (Bytes > Limit && ByUse.Last is { } oldest && oldest.Value != entry) Drop(oldest);
        return entry.Image;
    }

    // The one that has rested longest: nobody is drawing it.
    static void Drop(LinkedListNode<Entry> node)
    {
        ByUse.Remove(node);
        Kept.Remove(node.Value.Key);
        if (Sizes.TryGetValue(node.Value.Key.Look, out var size) && size == (node.Value.Key.Width, node.Value.Key.Height)) Sizes.Remove(node.Value.Key.Look);
        Bytes -= node.Value.Bytes;
        node.Value.Image.Dispose();
    }
}
