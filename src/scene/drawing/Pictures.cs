using System.Collections.Concurrent;
using Svg.Skia;

namespace Vineyard.Scene;

/// <summary>A picture that can be drawn at any size. Its file is read at the latest when its size or its look is asked for.</summary>
public sealed class Picture
{
    internal static readonly SKSamplingOptions Shrinking = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    static readonly SKColorFilter Greys = SKColorFilter.CreateColorMatrix(
    [
        0.3f, 0.59f, 0.11f, 0, 0,
        0.3f, 0.59f, 0.11f, 0, 0,
        0.3f, 0.59f, 0.11f, 0, 0,
        0,    0,     0,     1, 0,
    ]);

    readonly Lazy<(SKPicture? Drawing, SKImage? Image)> content;

    internal Picture(string name, Func<(SKPicture?, SKImage?)> read) => (Name, content) = (name, new(read));

    public string Name { get; }
    public float Width => Drawing?.CullRect.Width ?? Image!.Width;
    public float Height => Drawing?.CullRect.Height ?? Image!.Height;
    /// <summary>Is only kept: pictures are drawn at the window's scale, so there is no smaller copy to prefer.</summary>
    public float MipMapBias { get; set; }

    internal bool IsMissing { get; init; }
    internal bool IsRead => content.IsValueCreated;
    internal void Read() => _ = content.Value;

    SKPicture? Drawing => content.Value.Drawing;
    SKImage? Image => content.Value.Image;

    public static Picture FromSvg(string name, string svg) => new(name, () => (Parse(svg), null));
    public static Picture FromImage(string name, SKImage image) => new(name, () => (null, image));

    internal static SKPicture Parse(string svg)
    {
        using var document = new SKSvg();
        var drawing = document.FromSvg(svg) ?? throw new InvalidDataException("This is no SVG file");
        // The document takes its drawing with it when it goes, so we keep our own record of it.
        using var recorder = new SKPictureRecorder();
        recorder.BeginRecording(drawing.CullRect).DrawPicture(drawing);
        return recorder.EndRecording();
    }

    internal static SKImage Decode(byte[] file) => SKImage.FromEncodedData(file) ?? throw new InvalidDataException("This is no picture");

    /// <summary>Draws a part of the picture, given in fractions from its upper left, into the area.</summary>
    internal void Draw(SKCanvas canvas, SKRect area, SKRect part, bool grey = false)
    {
        var before = canvas.Save();
        canvas.ClipRect(area, SKClipOperation.Intersect, true);
        if (grey)
        {
            using var colourless = new SKPaint { ColorFilter = Greys };
            canvas.SaveLayer(colourless);
        }
        canvas.Translate(area.Left, area.Top);
        canvas.Scale(area.Width / (part.Width * Width), area.Height / (part.Height * Height));
        canvas.Translate(-part.Left * Width, -part.Top * Height);
        if (Drawing is { } drawing)
        {
            canvas.Translate(-drawing.CullRect.Left, -drawing.CullRect.Top);
            canvas.ClipRect(drawing.CullRect, SKClipOperation.Intersect, true);
            canvas.DrawPicture(drawing);
        }
        else
        {
            canvas.DrawImage(Image, 0, 0, canvas.TotalMatrix.MapRadius(1) < 0.7f ? Shrinking : new(SKCubicResampler.Mitchell));
        }
        canvas.RestoreToCount(before);
    }

    /// <summary>The picture as a tile of an endless pattern.</summary>
    internal SKShader Tile(float width)
    {
        var scale = SKMatrix.CreateScale(width / Width, width / Width);
        return Drawing is { } drawing
            ? SKShader.CreatePicture(drawing, SKShaderTileMode.Repeat, SKShaderTileMode.Repeat, scale, drawing.CullRect)
            : SKShader.CreateImage(Image!, SKShaderTileMode.Repeat, SKShaderTileMode.Repeat, new SKSamplingOptions(SKFilterMode.Linear), scale);
    }

    public override string ToString() => Name;
}

/// <summary>The picture files, found by name without ending, whatever its case, and read once. Any thread may ask.</summary>
public static class Pictures
{
    const string Missing = """
        <svg xmlns="http://www.w3.org/2000/svg" width="64" height="64">
          <path d="M4 4H60V60H4ZL60 60M60 4L4 60" fill="none" stroke="#D5382C" stroke-width="3"/>
        </svg>
        """;

    static readonly ConcurrentDictionary<string, Picture> Known = new();

    /// <summary>The folder of the pictures.</summary>
    public static string Folder { get; set; } = Path.Combine(AppContext.BaseDirectory, "assets", "pictures");

    /// <summary>Those that somebody has asked for.</summary>
    public static IEnumerable<Picture> All => Known.Values;

    /// <summary>
    /// The picture of a name such as "icons/coin". Slots in the file, such as {base}, are filled first; a missing picture is
    /// logged and drawn as a crossed box.
    /// </summary>
    public static Picture Get(string name, params (string Slot, string Value)[] slots)
    {
        var (picture, isNew) = Find(name, slots);
        if (isNew)
            ThreadPool.QueueUserWorkItem(static p => p.Read(), picture, preferLocal: false);
        return picture;
    }

    public static bool Has(string name) => File.Exists(FileOf(name, ".svg")) || File.Exists(FileOf(name, ".png"));

    /// <summary>The picture has been read: asking for it costs nothing.</summary>
    public static bool IsReady(string name) => Known.TryGetValue(name, out var picture) && picture.IsRead;

    /// <summary>Reads pictures on the thread pool, ahead of need.</summary>
    public static Task Prepare(IEnumerable<string> names) => Pool.ForEach(names, name => Find(name, []).Picture.Read());

    static (Picture Picture, bool IsNew) Find(string name, (string Slot, string Value)[] slots)
    {
        var key = slots.Length == 0 ? name : name + "?" + string.Join("&", slots.Select(s => $"{s.Slot}={s.Value}"));
        var (picture, isNew) = Known.TryGetValue(key, out var known) ? (known, false) : (Known.GetOrAdd(key, Open(name, key, slots)), true);
        if (picture.IsMissing)
            Log.Missing($"Missing picture \"{name}\"");
        return (picture, isNew);
    }

    static Picture Open(string name, string key, (string Slot, string Value)[] slots)
    {
        var (bitmap, svg) = (FileOf(name, ".png"), FileOf(name, ".svg"));
        if (File.Exists(bitmap))
            return new(key, () => OrCrossedBox(bitmap, () => (null, Picture.Decode(File.ReadAllBytes(bitmap)))));
        if (File.Exists(svg))
            return new(key, () => OrCrossedBox(svg, () => (Read(svg, slots), null)));
        return new(key, () => (Picture.Parse(Missing), null)) { IsMissing = true };
    }

    static SKPicture Read(string file, (string Slot, string Value)[] slots)
    {
        var binary = Path.ChangeExtension(file, ".skp");
        if (slots.Length == 0 && File.GetLastWriteTimeUtc(binary) >= File.GetLastWriteTimeUtc(file) && ReadBinary(binary) is { } drawing)
            return drawing;
        var svg = File.ReadAllText(file);
        foreach (var (slot, value) in slots)
            svg = svg.Replace("{" + slot + "}", value, StringComparison.Ordinal);
        return Picture.Parse(svg);
    }

    static SKPicture? ReadBinary(string file)
    {
        using var data = SKData.Create(file);
        return data == null ? null : SKPicture.Deserialize(data);
    }

    // Files are read on the thread pool, where an exception would end the program.
    static (SKPicture?, SKImage?) OrCrossedBox(string file, Func<(SKPicture?, SKImage?)> read)
    {
        try
        {
            return read();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException or System.Xml.XmlException)
        {
            Log.Error(e, file);
            return (Picture.Parse(Missing), null);
        }
    }

    // Where the system tells large letters from small ones, we don't: picture keys come from other devices too.
    static string FileOf(string name, string ending)
    {
        var file = Path.Combine(Folder, name + ending);
        var folder = Path.GetDirectoryName(file);
        if (File.Exists(file) || !Directory.Exists(folder))
            return file;
        return Directory.EnumerateFiles(folder, "*" + ending).FirstOrDefault(other => other.Equals(file, StringComparison.OrdinalIgnoreCase)) ?? file;
    }
}
