/*
 * Draws one SVG at several sizes and packs the PNGs into an .ico and an .icns file in the folder
 * given. Both packers get their pictures from Draw and build the whole file in memory, so Run
 * writes finished bytes only.
 */
using System.Buffers.Binary;
using SkiaSharp;
using Svg.Skia;

namespace Vineyard.Dev;

/// <summary>Packs the picture of the window into the program's icon: one file for Windows, one for macOS.</summary>
static class IconCommand
{
    /// <summary>
    /// A side must be at most 256, because the directory keeps it in one byte.
    /// </summary>
    static readonly int[] WindowsSizes = [16, 24, 32, 48, 64, 256];
    static readonly (string Kind, int Size)[] MacSizes = [("icp4", 16), ("icp5", 32), ("ic07", 128), ("ic08", 256), ("ic09", 512), ("ic10", 1024)];

    public static int Run(string[] args)
    {
        if (args is not [var folder])
        {
            Console.WriteLine("dev icon FOLDER; the program's own is src/app/published");
            return 2;
        }
        File.WriteAllBytes(Path.Combine(folder, "Vineyard.ico"), ForWindows());
        File.WriteAllBytes(Path.Combine(folder, "Vineyard.icns"), ForMac());
        return 0;
    }

    /// <summary>
    /// The directory comes first and must know where each picture lies, so all are drawn before
    /// anything is written.
    /// </summary>
    static byte[] ForWindows()
    {
        const int header = 6, entry = 16;
        using var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        byte[][] pictures = [.. WindowsSizes.Select(Draw)];
        writer.Write([0, 0, 1, 0, (byte)pictures.Length, 0]);
        // The first picture starts behind the whole directory: 6 + 16 * 6 = 102. Each next one
        // starts where the one before it ends.
        var place = header + entry * pictures.Length;
        foreach (var (size, picture) in WindowsSizes.Zip(pictures))
        {
            writer.Write([(byte)size, (byte)size, 0, 0, 1, 0, 32, 0]);      // 256 is written as 0
            writer.Write(picture.Length);
            writer.Write(place);
            place += picture.Length;
        }
        // Must keep the order of the entries above, whose offsets were added up in that order.
        foreach (var picture in pictures)
            writer.Write(picture);
        return file.ToArray();
    }

    static byte[] ForMac()
    {
        List<byte> file = [];
        foreach (var (kind, size) in MacSizes)
            file.AddRange(Block(kind, Draw(size)));
        return Block("icns", [.. file]);

        // The length is big-endian and counts the 8 bytes of kind and length too, so 100 bytes of
        // content give 108. The kind must have four ASCII letters for that to hold.
        static byte[] Block(string kind, byte[] content)
        {
            var length = new byte[4];
            BinaryPrimitives.WriteInt32BigEndian(length, 8 + content.Length);
            return [.. kind.Select(letter => (byte)letter), .. length, .. content];
        }
    }

    static byte[] Draw(int size)
    {
        using var svg = new SKSvg();
        using var surface = SKSurface.Create(new SKImageInfo(size, size));
        var drawing = svg.Load(AssetFiles.PathOf("pictures", "app.svg"))!;
        surface.Canvas.Clear(SKColors.Transparent);
        // The width alone sets the scale: a drawing 512 wide is halved for size 256. One taller
        // than wide would lose its lower part.
        surface.Canvas.Scale(size / drawing.CullRect.Width);
        surface.Canvas.DrawPicture(drawing);
        using var image = surface.Snapshot();
        using var png = image.Encode(SKEncodedImageFormat.Png, 100);
        return png.ToArray();
    }
}
