namespace Vineyard.Scene;

/// <summary>Pictures in pixels, drawn once and kept until the space is needed. Blur and shadows cost only the first time.</summary>
public static class Rasters
{
    sealed class Entry(object key, SKImage image)
    {
        public object Key => key;
        public SKImage Image => image;
        public long Bytes => image.Info.BytesSize64;
    }

    static readonly Dictionary<object, LinkedListNode<Entry>> Kept = [];
    static readonly LinkedList<Entry> ByUse = [];
    static readonly Lock Gate = new();
    static long bytes;

    /// <summary>How much is kept at most.</summary>
    public static long Limit { get; set; } = 384L << 20;

    internal static SKImage Get(object key, int width, int height, Action<SKCanvas> draw)
    {
        lock (Gate)
        {
            if (Kept.TryGetValue(key, out var node))
            {
                ByUse.Remove(node);
                ByUse.AddFirst(node);
                return node.Value.Image;
            }
            var image = Render(width, height, draw);
            var entry = new Entry(key, image);
            Kept[key] = ByUse.AddFirst(entry);
            bytes += entry.Bytes;
            while (bytes > Limit && ByUse.Last is { } last && last.Value != entry) Drop(last);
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

    // The image itself is left to the collector: somebody may just be drawing it.
    static void Drop(LinkedListNode<Entry> node)
    {
        ByUse.Remove(node);
        Kept.Remove(node.Value.Key);
        bytes -= node.Value.Bytes;
    }
}
