namespace Vineyard.Scene;

/// <summary>Pictures that come from outside, such as a player's portrait: their bytes may be anything.</summary>
public static class ForeignPictures
{
    const int MostBytes = 8 << 20, MostPixels = 4096 * 4096, LargePixels = 1024 * 1024;

    /// <summary>A small file may unfold to 64 MB, so large ones wait for each other.</summary>
    static readonly Lock LargeOnes = new();

    /// <summary>Reads a PNG, JPEG or WebP file at once, on any thread. Nothing when it is damaged, too large or of another kind.</summary>
    /// <param name="longestSide">In pixels. A larger picture is shrunken to it.</param>
    /// <param name="covers">The place in pixels that the picture is to cover. It is shrunken until it just does.</param>
    public static Picture? TryDecode(string name, ReadOnlySpan<byte> file, int longestSide = 512, Vector2? covers = null)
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
        var scale = Math.Min(1, (float)longestSide / Math.Max(width, height));
        if (covers is { } place)
            scale = Math.Min(scale, Math.Max(place.X / width, place.Y / height));
        if (width * height <= LargePixels)
            return Decode(name, codec, scale);
        lock (LargeOnes)
            return Decode(name, codec, scale);
    }

    static Picture? Decode(string name, SKCodec codec, float scale)
    {
        var (width, height) = (codec.Info.Width, codec.Info.Height);
        using var pixels = new SKBitmap(new SKImageInfo(width, height, SKColorType.Bgra8888, SKAlphaType.Premul));
        if (codec.GetPixels(pixels.Info, pixels.GetPixels()) != SKCodecResult.Success)
            return null;
        pixels.SetImmutable();
        using var whole = SKImage.FromBitmap(pixels);
        (width, height) = (Math.Max(1, (int)MathF.Round(width * scale)), Math.Max(1, (int)MathF.Round(height * scale)));
        return Picture.FromImage(name, Rasters.Render(width, height, canvas => canvas.DrawImage(whole, SKRect.Create(width, height), Picture.Shrinking)));
    }
}
