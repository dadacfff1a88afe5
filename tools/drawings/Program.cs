/*
 * Converts the SVG drawings below one folder into serialized Skia pictures at the same relative
 * paths in another, several at once. A drawing is skipped while its output is at least as new as
 * both the drawing and this program. Otherwise the old output goes, the gradients are closed and
 * the result is drawn beside the unchanged text. It is written only if the two look alike.
 */
using System.Xml.Linq;
using SkiaSharp;
using Svg.Skia;

if (args is not [var from, var to])
{
    Console.Error.WriteLine("drawings FROM TO: writes the SVG files of one folder into another, in a binary form that is read fast");
    return 2;
}

var program = File.GetLastWriteTimeUtc(typeof(Program).Assembly.Location);
Parallel.ForEach(Directory.EnumerateFiles(from, "*.svg", SearchOption.AllDirectories), file =>
{
    var written = Path.Combine(to, Path.ChangeExtension(Path.GetRelativePath(from, file), ".skp"));
    // A missing file gives a date in 1601, so it counts as out of date.
    var time = File.GetLastWriteTimeUtc(written);
    if (time >= File.GetLastWriteTimeUtc(file) && time >= program)
        return;
    Directory.CreateDirectory(Path.GetDirectoryName(written)!);
    // Deleted before the checks below, so that a drawing that now fails them leaves no stale
    // picture behind.
    File.Delete(written);
    var svg = File.ReadAllText(file);
    if (svg.Contains('{'))          // slots are filled in the text, and such files are small
        return;
    using var original = new SKSvg();
    using var closed = new SKSvg();
    using var binary = closed.FromSvg(WithClosedGradients(svg))!.Serialize();
    using var read = SKPicture.Deserialize(binary);
    if (LookAlike(original.FromSvg(svg)!, read))
        File.WriteAllBytes(written, binary.ToArray());
    else
        Console.WriteLine($"{file} looks different in the binary form, so the game reads the text");
});
return 0;

// The binary form keeps nothing of what lies before the first stop and behind the last.
static string WithClosedGradients(string svg)
{
    var document = XDocument.Parse(svg);
    // The list is taken first because the loop adds elements to the tree it searches.
    foreach (var gradient in document.Descendants().Where(element => element.Name.LocalName is "linearGradient" or "radialGradient").ToList())
    {
        // The pattern needs two elements or more; other gradients stay as they are.
        if (gradient.Elements().ToList() is not [var first, .., var last])
            continue;
        // Stops at 0.2 and 0.8 become 0, 0.2, 0.8 and 1, the outer ones with their neighbours'
        // colours.
        gradient.AddFirst(Moved(first, 0));
        gradient.Add(Moved(last, 1));
    }
    return document.ToString(SaveOptions.DisableFormatting);
}

static XElement Moved(XElement stop, int offset)
{
    var moved = new XElement(stop);
    moved.SetAttributeValue("offset", offset);
    return moved;
}

// A few pixels at edges may differ: their curves are rounded otherwise.
static bool LookAlike(SKPicture one, SKPicture? other)
{
    // Equal bounds also give bitmaps of equal size, without which Zip would ignore the rest of the
    // larger.
    if (other == null || one.CullRect != other.CullRect)
        return false;
    using var first = Draw(one);
    using var second = Draw(other);
    // Counts colour bytes, not pixels. At 100 by 100 pixels of four bytes, 79 may be off by more
    // than 8, but 80 * 500 reaches the 40,000 and fails.
    return first.Bytes.Zip(second.Bytes).Count(pair => Math.Abs(pair.First - pair.Second) > 8) * 500 < first.ByteCount;
}

static SKBitmap Draw(SKPicture drawing)
{
    var bitmap = new SKBitmap((int)drawing.CullRect.Width, (int)drawing.CullRect.Height);
    using var canvas = new SKCanvas(bitmap);
    canvas.Clear();
    canvas.Translate(-drawing.CullRect.Left, -drawing.CullRect.Top);
    canvas.DrawPicture(drawing);
    return bitmap;
}
