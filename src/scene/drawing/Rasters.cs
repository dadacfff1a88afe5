namespace Vineyard.Scene;

/// <summary>Pictures in pixels, drawn once and kept until the space is needed. Blur and shadows cost only the first time.</summary>
public static class Rasters
{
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
    static long bytes;

    /// <summary>How much is kept at most.</summary>
    public static long Limit { get; set; } = 384L << 20;

    /// <summary>The picture of a look in a size, with a clear edge of one pixel around it.</summary>
    /// <param name="roughly">One that is up to twice as large or small will do: what grows and shrinks all the time isn't drawn anew for each frame.</param>
    internal static SKImage Get(object look, int width, int height, bool roughly, Action<SKCanvas> draw)
    {
        lock (Gate)
        {
            if (roughly && Sizes.TryGetValue(look, out var last) && IsNear(last.Width, width) && IsNear(last.Height, height))
                (width, height) = last;
            if (Kept.TryGetValue((look, width, height), out var node))
            {
                ByUse.Remove(node);
                ByUse.AddFirst(node);
                return node.Value.Image;
            }
            var image = Render(width + 2, height + 2, canvas =>
            {
                canvas.Translate(1, 1);
                canvas.Scale(width, height);
                draw(canvas);
            });
            var entry = new Entry((look, width, height), image);
            Kept[entry.Key] = ByUse.AddFirst(entry);
            Sizes[look] = (width, height);
            bytes += entry.Bytes;
            while (bytes > Limit && ByUse.Last is { } oldest && oldest.Value != entry) Drop(oldest);
            return image;
        }
    }

    internal static SKImage Render(int width, int height, Action<SKCanvas> draw)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Bgra8888, SKAlphaType.Premul));
        surface.Canvas.Clear(SKColors.Transparent);
        draw(surface.Canvas);
        return surface.Snapshot();
    }

    static bool IsNear(int had, int wanted) => had < 2 * wanted && wanted < 2 * had;

    // The one that has rested longest: nobody is drawing it.
    static void Drop(LinkedListNode<Entry> node)
    {
        ByUse.Remove(node);
        Kept.Remove(node.Value.Key);
        if (Sizes.TryGetValue(node.Value.Key.Look, out var size) && size == (node.Value.Key.Width, node.Value.Key.Height)) Sizes.Remove(node.Value.Key.Look);
        bytes -= node.Value.Bytes;
        node.Value.Image.Dispose();
    }
}
