using System.Collections.Concurrent;
using Svg.Skia;

namespace Vineyard.Scene;

/// <summary>A picture that can be drawn at any size.</summary>
public sealed class Picture
{
    readonly SKPicture? drawing;
    readonly SKImage? image;

    Picture(string name, SKPicture? drawing, SKImage? image)
    {
        Name = name;
        (this.drawing, this.image) = (drawing, image);
        (Width, Height) = drawing != null ? (drawing.CullRect.Width, drawing.CullRect.Height) : (image!.Width, image.Height);
    }

    public string Name { get; }
    public float Width { get; }
    public float Height { get; }

    public static Picture FromSvg(string name, string svg)
    {
        using var document = new SKSvg();
        var drawing = document.FromSvg(svg) ?? throw new InvalidDataException($"The picture {name} is no SVG file");
        // The document takes its drawing with it when it goes, so we keep our own record of it.
        using var recorder = new SKPictureRecorder();
        recorder.BeginRecording(drawing.CullRect).DrawPicture(drawing);
        return new(name, recorder.EndRecording(), null);
    }

    public static Picture FromImage(string name, SKImage image) => new(name, null, image);

    public static Picture FromBytes(string name, byte[] file) =>
        FromImage(name, SKImage.FromEncodedData(file) ?? throw new InvalidDataException($"The picture {name} can't be read"));

    /// <summary>Draws a part of the picture, given in fractions from its upper left, into the area.</summary>
    internal void Draw(SKCanvas canvas, SKRect area, SKRect part)
    {
        canvas.Save();
        canvas.ClipRect(area);
        canvas.Translate(area.Left, area.Top);
        canvas.Scale(area.Width / (part.Width * Width), area.Height / (part.Height * Height));
        canvas.Translate(-part.Left * Width, -part.Top * Height);
        if (drawing != null)
        {
            canvas.Translate(-drawing.CullRect.Left, -drawing.CullRect.Top);
            canvas.ClipRect(drawing.CullRect);
            canvas.DrawPicture(drawing);
        }
        else
        {
            canvas.DrawImage(image, 0, 0, new SKSamplingOptions(SKCubicResampler.Mitchell));
        }
        canvas.Restore();
    }

    /// <summary>The picture as a tile of an endless pattern.</summary>
    internal SKShader Tile(float width)
    {
        var scale = SKMatrix.CreateScale(width / Width, width / Width);
        return drawing != null
            ? SKShader.CreatePicture(drawing, SKShaderTileMode.Repeat, SKShaderTileMode.Repeat, scale, drawing.CullRect)
            : SKShader.CreateImage(image!, SKShaderTileMode.Repeat, SKShaderTileMode.Repeat, new SKSamplingOptions(SKFilterMode.Linear), scale);
    }

    public override string ToString() => Name;
}

/// <summary>The picture files, found by name without ending and read once. Any thread may ask.</summary>
public static class Pictures
{
    static readonly ConcurrentDictionary<string, Lazy<Picture>> Read = new();

    /// <summary>The folder of the pictures.</summary>
    public static string Folder { get; set; } = Path.Combine(AppContext.BaseDirectory, "assets", "pictures");

    /// <summary>
    /// The picture of a name such as "icons/coin". Slots in the file, such as {base}, are filled first; a missing picture is
    /// logged and drawn as a crossed box.
    /// </summary>
    public static Picture Get(string name, params (string Slot, string Value)[] slots)
    {
        var key = slots.Length == 0 ? name : name + "?" + string.Join("&", slots.Select(s => $"{s.Slot}={s.Value}"));
        return Read.GetOrAdd(key, _ => new(() => Load(name, key, slots))).Value;
    }

    public static bool Has(string name) => File.Exists(FileOf(name, ".svg")) || File.Exists(FileOf(name, ".png"));

    /// <summary>The picture has been read: asking for it costs nothing.</summary>
    public static bool IsReady(string name) => Read.TryGetValue(name, out var picture) && picture.IsValueCreated;

    /// <summary>Reads pictures on the thread pool, ahead of need. Half of the processor is left to the game.</summary>
    public static Task Prepare(IEnumerable<string> names) => Task.Run(() =>
        Parallel.ForEach(names, new ParallelOptions { MaxDegreeOfParallelism = Math.Max(1, Environment.ProcessorCount / 2) }, name => Get(name)));

    static Picture Load(string name, string key, (string Slot, string Value)[] slots)
    {
        try
        {
            if (File.Exists(FileOf(name, ".png"))) return Picture.FromBytes(key, File.ReadAllBytes(FileOf(name, ".png")));
            var svg = File.ReadAllText(FileOf(name, ".svg"));
            foreach (var (slot, value) in slots) svg = svg.Replace("{" + slot + "}", value, StringComparison.Ordinal);
            return Picture.FromSvg(key, svg);
        }
        catch (Exception e) when (e is IOException or InvalidDataException or System.Xml.XmlException)
        {
            Log.Error($"Missing picture \"{name}\": {e.Message}");
            return Picture.FromSvg(key, """<svg xmlns="http://www.w3.org/2000/svg" width="64" height="64"><path d="M4 4H60V60H4ZL60 60M60 4L4 60" fill="none" stroke="#D5382C" stroke-width="3"/></svg>""");
        }
    }

    static string FileOf(string name, string ending) => Path.Combine(Folder, name + ending);
}
