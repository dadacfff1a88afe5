namespace Vineyard.Scene;

/// <summary>A film without sound: an animated WebP file. Its pictures are read one after another, so a long film takes no more memory than a short one.</summary>
public sealed class Film : IDisposable
{
    readonly SKCodec codec;
    readonly SKCodecFrameInfo[] pictures;
    /// <summary>The picture that was read last. Most files store only what changes from one to the next.</summary>
    readonly SKBitmap last;
    int read = -1;

    Film(SKCodec codec, SKCodecFrameInfo[] pictures)
    {
        (this.codec, this.pictures) = (codec, pictures);
        last = new(new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Bgra8888, SKAlphaType.Premul));
        Length = TimeSpan.FromMilliseconds(pictures.Sum(picture => picture.Duration));
    }

    public TimeSpan Length { get; }
    public int Pictures => pictures.Length;
    public (int Width, int Height) Size => (last.Width, last.Height);

    /// <summary>Nothing when the file is missing, damaged or no film.</summary>
    public static Film? TryOpen(string file)
    {
        if (!File.Exists(file) || SKCodec.Create(file) is not { } codec)
            return null;
        if (codec is { EncodedFormat: SKEncodedImageFormat.Webp, FrameInfo: { Length: > 1 } pictures })
            return new(codec, pictures);
        codec.Dispose();
        return null;
    }

    /// <summary>How long a picture stands.</summary>
    public double SecondsOf(int picture) => pictures[picture].Duration / 1000.0;

    /// <summary>Reads the picture after the last one, or the first again, in the size in which it will be shown. Any thread may do it, one at a time.</summary>
    /// <exception cref="InvalidDataException">The file is damaged there.</exception>
    public SKImage Read(int picture, int width, int height)
    {
        if (picture != 0 && picture != read + 1)
            throw new ArgumentOutOfRangeException(nameof(picture), "Films are read in their order");
        var options = picture == 0 ? new SKCodecOptions(0) : new SKCodecOptions(picture, picture - 1);
        if (codec.GetPixels(last.Info, last.GetPixels(), options) is not SKCodecResult.Success and var failure)
            throw new InvalidDataException($"Picture {picture} of a film can't be read: {failure}");
        read = picture;
        using var pixels = last.PeekPixels();
        using var whole = SKImage.FromPixels(pixels);
        var smoothness = width < last.Width ? Picture.Shrinking : new SKSamplingOptions(SKFilterMode.Linear);
        return Rasters.Render(width, height, canvas => canvas.DrawImage(whole, SKRect.Create(width, height), smoothness));
    }

    public void Dispose()
    {
        codec.Dispose();
        last.Dispose();
    }
}
