namespace BelmoraNet.Foundation;

/// <summary>Brings a picture from the web or from a file into an image. Reading and decoding happen on the thread pool.</summary>
public static class TextureLoader
{
    const string Module = nameof(TextureLoader);
    const int LongestSide = 1600, MostAtOnce = 3;

    static int underWay;

    /// <summary>A routine that shows the image one frame after it has its picture, and calls back one frame later: once, whatever goes wrong.</summary>
    /// <param name="url">Anything but a web address is read as a file: never hand over what a server wrote unchecked.</param>
    /// <param name="covers">The place in pixels that is all the picture will ever cover. Without one it may be zoomed.</param>
    public static IEnumerator<Wait> LoadTexture(string url, Image image, Action<bool, byte[]?>? afterLoading, Vector2? covers = null)
    {
        while (Volatile.Read(ref underWay) >= MostAtOnce)
            yield return Wait.Frame;
        Interlocked.Increment(ref underWay);
        var loading = Background.Run(() => Load(url, covers));
        while (!loading.IsCompleted)
            yield return Wait.Frame;
        var (bytes, picture) = loading.Result;
        if (picture == null || !image.Exists())
        {
            if (bytes != null)
                BelmoLogger.Error(Module, "Something was wrong with the image or the texture",
                    new Table { ["url"] = Address.ForTheLog(url), ["image"] = image?.ToString(), ["texture"] = picture?.Name });
            afterLoading?.Invoke(false, bytes);
            yield break;
        }
        image.Picture = picture;
        yield return Wait.Frame;
        if (image.Exists())
            image.Enabled = image.Object.Active = true;
        yield return Wait.Frame;
        afterLoading?.Invoke(true, bytes);
    }

    public static bool StartWithJPEGHeader(byte[]? bytes) => bytes is [0xFF, 0xD8, _, .., 0xFF, 0xD9];
    public static bool StartWithPNGHeader(byte[]? bytes) => bytes is [0x89, 0x50, 0x4E, 0x47, 0x0D, 0x0A, 0x1A, 0x0A, ..];

    /// <summary>A file's name within its folder "Resources", without its ending.</summary>
    public static string GetResourcePath(string path)
    {
        const string folder = "Resources/";
        var name = Path.ChangeExtension(path.Replace('\\', '/'), null);
        return name.IndexOf(folder, StringComparison.Ordinal) is >= 0 and var at ? name[(at + folder.Length)..] : name;
    }

    static async Task<(byte[]? Bytes, Picture? Picture)> Load(string url, Vector2? covers)
    {
        try
        {
            var bytes = WebCall.IsWebAddress(url) ? await Download(url) : Read(url);
            return (bytes, bytes == null ? null : ForeignPictures.TryDecode("Belmora Loaded Texture: " + url, bytes, LongestSide, covers));
        }
        finally
        {
            Interlocked.Decrement(ref underWay);
        }
    }

    static async Task<byte[]?> Download(string url)
    {
        var reply = await WebCall.Fetch(url);
        if (!reply.Succeeded)
            BelmoLogger.Error(Module, "Download failed", new Table { ["url"] = Address.ForTheLog(url), ["error"] = reply.Failure ?? $"{reply.Status}" });
        else if (!StartWithJPEGHeader(reply.Body) && !StartWithPNGHeader(reply.Body))
            BelmoLogger.Error(Module, "Only JPEG and PNG supported");
        else
            return reply.Body;
        return null;
    }

    static byte[]? Read(string file)
    {
        try
        {
            return File.ReadAllBytes(file);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException)
        {
            BelmoLogger.Error(Module, "Reading failed", new Table { ["url"] = file, ["error"] = e.Message });
            return null;
        }
    }
}
