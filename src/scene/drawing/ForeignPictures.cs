namespace Vineyard.Scene;

/// <summary>Pictures that come from outside, such as a player's portrait: their bytes may be anything.</summary>
public static class ForeignPictures
{
    const int MostBytes = 8 << 20, MostPixels = 4096 * 4096;

    /// <summary>Reads a PNG, JPEG or WebP file at once, on any thread. Nothing when it is damaged, too large or of another kind.</summary>
    /// <param name="longestSide">In pixels. A larger picture is shrunken to it.</param>
    public static Picture? TryDecode(string name, ReadOnlySpan<byte> file, int longestSide = 512)
    {
        if (file.Length is 0 or > MostBytes)
            return null;
        using var data = SKData.CreateCopy(file);
        using var codec = SKCodec.Create(data);
        if (codec is not { EncodedFormat: SKEncodedImageFormat.Png or SKEncodedImageFormat.Jpeg or SKEncodedImageFormat.Webp })
            return null;
        var (width, height) = (codec.Info.Width, codec.Info.Height);
        if ((long)width * height > MostPixels)
            return null;
        using var pixels = new SKBitmap(new SKImageInfo(width, height, SKColorType.Bgra8888, SKAlphaType.Premul));
        if (codec.GetPixels(pixels.Info, pixels.GetPixels()) != SKCodecResult.Success)
            return null;
        pixels.SetImmutable();
        using var whole = SKImage.FromBitmap(pixels);
        var scale = Math.Min(1, (float)longestSide / Math.Max(width, height));
        (width, height) = (Math.Max(1, (int)MathF.Round(width * scale)), Math.Max(1, (int)MathF.Round(height * scale)));
        return Picture.FromImage(name, Rasters.Render(width, height, canvas => canvas.DrawImage(whole, SKRect.Create(width, height), Picture.Shrinking)));
    }
}
