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
    const int WindowsKept = 10;
    /// <summary>
    /// For the room that it takes, a large picture is far cheaper to draw again than a small one. So it never pushes out the last small ones.
    /// </summary>
    const int LargeBytes = 1 << 20;

    sealed class Entry((object, int, int) key, SKImage image)
    {
        public (object Look, int Width, int Height) Key => key;
        public SKImage Image => image;
        public long Bytes { get; } = image.Info.BytesSize64;
        public bool IsLarge => Bytes > LargeBytes;
    }

    static readonly Dictionary<(object, int, int), LinkedListNode<Entry>> Kept = [];
    /// <summary>The size in which each look was asked for last.</summary>
    static readonly Dictionary<object, (int Width, int Height)> Sizes = [];
    /// <summary>The looks that the thread pool is drawing.</summary>
    static readonly HashSet<object> Coming = [];
    /// <summary>The one that was used last comes first.</summary>
    static readonly LinkedList<Entry> Small = [], Large = [];
    /// <summary>They were pushed out while somebody was drawing.</summary>
    static readonly List<SKImage> Leaving = [];
    static readonly Lock Gate = new();
    static long bytesOfLarge;
    static int drawing;

    static Rasters() => Allocator.GiveBackLargeBlocks();

    /// <summary>How much is kept at most: ten times the pixels of the window.</summary>
    public static long Limit { get; private set; } = LeastLimit;
    /// <summary>The thread pool is making pictures for the next frames.</summary>
    public static bool AreComing => Pool.IsBusy;
    /// <summary>How much is kept now.</summary>
    public static long Bytes { get; private set; }

    /// <summary>Reads the picture files of an element on the thread pool, also those of its hidden parts.</summary>
    public static Task ReadAhead(this IElement element) => Pool.ForEach(
        element.Object.AllBelow<Image>(includeInactive: true).Select(image => image.Picture).OfType<Picture>().Distinct().ToArray(), picture => picture.Read());

    /// <summary>Draws the pictures of an element on the thread pool, so that showing it for the first time costs no more than ever after.</summary>
    /// <param name="element">It stands on a stage, in the size in which it will be seen. It may be hidden itself.</param>
    /// <param name="hiddenToo">Also what is hidden in it.</param>
    public static async Task DrawAhead(this IElement element, bool hiddenToo = false)
    {
        var o = element.Object;
        await element.ReadAhead();
        if (o is not { Destroyed: false, Stage: { } stage })
            return;
        var list = new DisplayList { ListsHidden = hiddenToo };
        list.FillWith(o, Matrix3x2.CreateScale(stage.Screen.Scale * o.WorldScale.X));
        var orders = Painter.Orders(list).DistinctBy(order => order.Key).OrderByDescending(order => order.Width * order.Height).ToArray();
        await Pool.ForEach(orders, order => Get(order));
    }

    /// <summary>Makes the pictures of the <see cref="DrawnOnce"/> parts of an element that is covered for now, one in each frame.</summary>
    public static async Task MakeAhead(this IElement element)
    {
        var o = element.Object;
        if (o is not { Destroyed: false, Stage: { } stage })
            return;
        var list = new DisplayList();
        list.FillWith(o, Matrix3x2.CreateScale(stage.Screen.Scale * o.WorldScale.X));
        foreach (var item in list.Items.ToArray())
            if (item.What is DrawnOnce { Destroyed: false, Enabled: true } once && once.MakeAhead(item.Matrix))
                await Task.Yield();
    }

    /// <summary>Keeps nothing more of what has been drawn. Each picture goes when nobody uses it: another thread may be drawing it now.</summary>
    public static void Forget()
    {
        lock (Gate)
        {
            Kept.Clear();
            Sizes.Clear();
            Small.Clear();
            Large.Clear();
            Bytes = bytesOfLarge = 0;
        }
    }

    /// <summary>The picture of a look, if it is kept.</summary>
    /// <param name="roughly">One that is up to twice as large or small will do: what grows and shrinks all the time isn't redrawn for each frame.</param>
    internal static SKImage? Find(RasterOrder order, bool roughly)
    {
        lock (Gate)
            return Use(order) ?? (roughly && Sizes.TryGetValue(order.Look, out var last) && IsNear(last.Width, order.Width) && IsNear(last.Height, order.Height)
                ? Use(order with { Width = last.Width, Height = last.Height })
                : null);
    }

    /// <summary>Has a picture made on the thread pool, if it isn't being made already.</summary>
    internal static void Begin(RasterOrder order)
    {
        // What grows wants another size in each frame: one at a time.
        lock (Gate)
            if (!Coming.Add(order.Look))
                return;
        _ = Pool.Run(() =>
        {
            try
            {
                return Get(order);
            }
            finally
            {
                lock (Gate)
                    Coming.Remove(order.Look);
            }
        });
    }

    internal static void FitTo(Vector2 window) => Limit = Math.Max(LeastLimit, WindowsKept * 4 * (long)(window.X * window.Y));

    /// <summary>The picture of a look in a size, with a clear edge of one pixel around it.</summary>
    internal static SKImage Get(RasterOrder order)
    {
        if (Find(order, roughly: false) is { } kept)
            return kept;
        var image = Render(order.Width + 2, order.Height + 2, canvas =>
        {
            canvas.Translate(1, 1);
            canvas.Scale(order.Width, order.Height);
            order.Draw(canvas);
        });
        lock (Gate)
            return Use(order) ?? Keep(new(order.Key, image));       // another thread may have been quicker
    }

    /// <summary>Makes a picture. A large one is drawn in strips, by several threads at once.</summary>
    internal static SKImage Render(int width, int height, Action<SKCanvas> draw)
    {
        using var pixels = new SKBitmap(new SKImageInfo(Math.Max(1, width), Math.Max(1, height), SKColorType.Bgra8888, SKAlphaType.Premul));
        if (Strips.For(width * height) == 1)
        {
            using var surface = SKSurface.Create(pixels.Info, pixels.GetPixels(), pixels.RowBytes);
            surface.Canvas.Clear(SKColors.Transparent);
            draw(surface.Canvas);
        }
        else
        {
            using var strips = new Strips();
            using var all = new SKRegion(pixels.Info.Rect);
            using var memory = pixels.PeekPixels();
            draw(strips.Canvas);
            strips.Draw(memory, all, SKColors.Transparent);
        }
        pixels.SetImmutable();
        return SKImage.FromBitmap(pixels);
    }

    /// <summary>
    /// As long as somebody has one, no picture loses its pixels. Whoever draws turned ones has noted where those lie, and later ones of the same
    /// frame or of another window may push them out meanwhile.
    /// </summary>
    internal readonly struct Hold : IDisposable
    {
        public Hold()
        {
            lock (Gate)
                drawing++;
        }

        public void Dispose()
        {
            lock (Gate)
            {
                if (--drawing > 0)
                    return;
                Leaving.ForEach(image => image.Dispose());
                Leaving.Clear();
            }
        }
    }

    static bool IsNear(int had, int wanted) => had < 2 * wanted && wanted < 2 * had;

    static SKImage? Use(RasterOrder order)
    {
        if (!Kept.TryGetValue(order.Key, out var node))
            return null;
        var byUse = node.List!;
        byUse.Remove(node);
        byUse.AddFirst(node);
        return node.Value.Image;
    }

    static SKImage Keep(Entry entry)
    {
        Kept[entry.Key] = (entry.IsLarge ? Large : Small).AddFirst(entry);
        Sizes[entry.Key.Look] = (entry.Key.Width, entry.Key.Height);
        Bytes += entry.Bytes;
        if (entry.IsLarge)
            bytesOfLarge += entry.Bytes;
        while (Bytes > Limit && (bytesOfLarge > Limit * 2 / 3 ? Large : Small).Last is { } oldest && oldest.Value != entry)
            Drop(oldest);
        return entry.Image;
    }

    static void Drop(LinkedListNode<Entry> node)
    {
        node.List!.Remove(node);
        Kept.Remove(node.Value.Key);
        if (Sizes.TryGetValue(node.Value.Key.Look, out var size) && size == (node.Value.Key.Width, node.Value.Key.Height))
            Sizes.Remove(node.Value.Key.Look);
        Bytes -= node.Value.Bytes;
        if (node.Value.IsLarge)
            bytesOfLarge -= node.Value.Bytes;
        if (drawing > 0)
            Leaving.Add(node.Value.Image);
        else
            node.Value.Image.Dispose();
    }
}
