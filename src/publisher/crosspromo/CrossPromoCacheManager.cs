/*
 * Fetches the lists through endpoints and the pictures through routines, and keeps both on disk
 * under Root. Load sends a request, hands the result to the caller and leaves the saving to the
 * background. LoadTexture picks between a fresh file and the web, and stores what it has
 * downloaded. Saved lists are not read back here; pictures are. Writing goes through InBackground,
 * which lets one job at a time touch the disk, and OnDisk, which turns a disk failure into a
 * warning, so a broken cache doesn't fail a load.
 */
using System.Security.Cryptography;
using System.Text;

namespace BelmoraDigital.CrossPromo.Plugin.Manager;

/// <summary>Loads the showcase's lists, and its pictures through files that stay fresh for a day. Each load reports once.</summary>
public static class CrossPromoCacheManager
{
    const string Module = nameof(CrossPromoCacheManager);

    /// <summary>
    /// Between one and seven days old, a file is neither used nor removed: it waits to be
    /// overwritten by a new download.
    /// </summary>
    static readonly TimeSpan FreshFor = TimeSpan.FromDays(1), KeptFor = TimeSpan.FromDays(7);
    static readonly Lock Disk = new();

    /// <summary>
    /// The full path matters: LoadTexture compares it, sign by sign, with the full path of each
    /// picture's file.
    /// </summary>
    public static string Root => Path.GetFullPath(Path.Combine(CoreApplication.Running.Host.DataFolder, "BelmoraDigital", "CrossPromo", "Cache"));

    public static void LoadMoreGame(GameProductTag? filter, Action<ShowcaseProduct[]>? onSucceed, Action? onCannotLoadMoreGames) =>
        Load((gate, network, channel, lang) => new RequestGamesEndpoint(gate, network, channel, lang, filter),
            products => SaveGroupProductInCache(products, filter), onSucceed, onCannotLoadMoreGames);

    public static void LoadInterstitial(Action<ShowcaseProduct[]>? onSucceed, Action? onCannotLoadInterstitial) =>
        Load((gate, network, channel, lang) => new RequestInterstitialEndpoint(gate, network, channel, lang),
            products => SaveGroupProductInCache(products, null), onSucceed, onCannotLoadInterstitial);

    public static void LoadBanner(Action<ShowcaseProduct>? onSucceed, Action? onCannotLoadBanner) =>
        Load((gate, network, channel, lang) => new RequestBannerEndpoint(gate, network, channel, lang),
            product => SaveProductInCache(product, Path.Combine(Root, "banner.json")), onSucceed, onCannotLoadBanner);

    // Routines, for the element that shows the picture to run.
    public static IEnumerator<Wait> LoadProductTileImage(ShowcaseProduct product, Image image, Action<bool>? afterLoading) =>
        LoadTexture(product.Tile.ImageUrl, FileOf(product, $"tile_url_{product.Tile.Width}x{product.Tile.Height}{Ending(product.Tile.ImageUrl)}"),
            image, afterLoading);

    public static IEnumerator<Wait> LoadProductIcon(ShowcaseProduct product, Image image, Action<bool>? afterLoading) =>
        LoadTexture(product.IconUrl, FileOf(product, "icon_url" + Ending(product.IconUrl)), image, afterLoading);

    public static IEnumerator<Wait> LoadBannerImage(ShowcaseProduct product, Image image, Action<bool>? afterLoading) =>
        LoadTexture(product.BannerUrl, FileOf(product, "banner_url" + Ending(product.BannerUrl)), image, afterLoading);

    public static IEnumerator<Wait> LoadProductImage(ShowcaseProduct product, string? pathImage, Image image, Action<bool>? afterLoading) =>
        LoadTexture(pathImage, FileOf(product, "Images", NameOf(pathImage)), image, afterLoading, zooms: true);

    public static IEnumerator<Wait> LoadProductAward(ShowcaseProduct product, string? pathImage, Image image, Action<bool>? afterLoading) =>
        LoadTexture(pathImage, FileOf(product, "Awards", NameOf(pathImage)), image, afterLoading);

    /// <summary>
    /// Age counts from the last write: a file of 23 hours is fresh, one of 25 is not. A null or
    /// missing path gives false. A file dated in the future, after the clock was set back, counts
    /// as fresh.
    /// </summary>
    public static bool FreshResourceInCache(string? pathCache) =>
        File.Exists(pathCache) && DateTime.UtcNow - File.GetLastWriteTimeUtc(pathCache) <= FreshFor;

    static void Load<T>(Func<OAuthGate, NetworkParameters, Channel, string, Endpoint<T>> build, Action<T> save, Action<T>? loaded, Action? failed)
        where T : class
    {
        // Without a gate, network parameters or a usable language no request is sent, and failed
        // runs before Load returns.
        if (CoreApplication.Instance is not { OAuthGate: { } gate, NetworkParameters: { } network, Language: not (null or "" or "." or "..") } core)
        {
            failed?.Invoke();
            return;
        }
        build(gate, network, core.Channel, core.Language).Execute((result, _) =>
        {
            if (result == null)
            {
                failed?.Invoke();
                return;
            }
            // The caller gets its result without waiting for the disk, so the files may not exist
            // yet when loaded runs.
            InBackground(() => save(result));
            loaded?.Invoke(result);
        });
    }

    static void SaveGroupProductInCache(ShowcaseProduct[] products, GameProductTag? filter)
    {
        RemoveOldFiles();
        OnDisk(() => Directory.CreateDirectory(Path.Combine(Root, filter == null ? "" : "GroupProducts")));
        foreach (var product in products)
            SaveProductInCache(product, FileOf(product, $"product_{product.Id}.json"));
    }

    // Nothing reads what is no longer fresh; a game that left the stall would lie here for ever.
    static void RemoveOldFiles() => OnDisk(() =>
    {
        // Before the first save there is no folder, and enumerating it would throw and log a
        // needless warning.
        if (!Directory.Exists(Root))
            return;
        foreach (var file in new DirectoryInfo(Root).EnumerateFiles("*", SearchOption.AllDirectories))
            if (DateTime.UtcNow - file.LastWriteTimeUtc > KeptFor)
                file.Delete();
    });

    static void SaveProductInCache(ShowcaseProduct product, string file)
    {
        // A fresh file stays as it is even if the server now describes the game differently; the
        // new text is saved once the old is a day old.
        if (FreshResourceInCache(file))
            return;
        OnDisk(() => Directory.CreateDirectory(FileOf(product)));
        Write(file, Encoding.UTF8.GetBytes(product.ToJson()));
    }

    /// <param name="zooms">It may be seen larger than now.</param>
    static IEnumerator<Wait> LoadTexture(string? address, string file, Image image, Action<bool>? onComplete, bool zooms = false)
    {
        // The loader would read any other address from the player's disk.
        if (!WebCall.IsWebAddress(address) || !Path.GetFullPath(file).StartsWith(Root + Path.DirectorySeparatorChar, StringComparison.Ordinal))
        {
            // A file name that leads out of Root is refused like a bad address. As this is a
            // routine, even the refusal is reported when it is first stepped, not when it is
            // called.
            onComplete?.Invoke(false);
            yield break;
        }
        // Settled once, before loading, so that the callback below knows whether the bytes came
        // from the web or from the file itself.
        var fresh = FreshResourceInCache(file);
        if (!fresh)
            BelmoLogger.Warning(Module, "Asset needs to be refreshed", new Table { ["path"] = Address.ForTheLog(address) });
        // The caller hears first, then a download is stored. The last argument is the picture's
        // size on the screen: 200 wide at a world scale of 0.5 and a screen scale of 3 gives 300.
        // It is null for a picture that may be zoomed or has no width yet.
        var loading = TextureLoader.LoadTexture(fresh ? file : address, image, (loaded, bytes) =>
        {
            onComplete?.Invoke(loaded);
            if (loaded && !fresh)
                InBackground(() => Write(file, bytes!));
        }, zooms || image.Object.Width <= 0 ? null : image.Object.Size * image.Object.WorldScale.X * Stage.Current.Screen.Scale);
        // The loader is itself a routine, so its waits are passed on one by one.
        while (loading.MoveNext())
            yield return loading.Current;
    }

    static string FileOf(ShowcaseProduct product, params string[] names) => Path.Combine([Root, "Product", $"{product.Id}", .. names]);

    static string Ending(string? address) => Path.GetExtension(NameIn(address));

    /// <summary>One of several in a folder. The server may tell them apart by anything in the address.</summary>
    static string NameOf(string? address)
    {
        // The hash covers the whole address, query included, so two addresses that both end in
        // shot.png get different files: "shot-", 16 hex digits, ".png".
        var (name, hash) = (NameIn(address), SHA256.HashData(Encoding.UTF8.GetBytes(address ?? "")));
        return $"{Path.GetFileNameWithoutExtension(name)}-{Convert.ToHexStringLower(hash, 0, 8)}{Path.GetExtension(name)}";
    }

    /// <summary>The last part of an address's path, in signs that mean nothing to any file system.</summary>
    static string NameIn(string? address)
    {
        var last = Uri.TryCreate(address, UriKind.Absolute, out var uri) ? uri.AbsolutePath.Split('/')[^1] : "";
        // Keeping the last hundred signs saves the extension of a long name. A name of a%20b.png
        // becomes a_20b.png, and ".." loses its dots and ends up as "_", so no name can climb to
        // another folder.
        var name = string.Concat(last.TakeLast(100).Select(sign => char.IsAsciiLetterOrDigit(sign) || sign is '.' or '-' ? sign : '_')).Trim('.');
        return name == "" ? "_" : name;
    }

    // Half a file would count as fresh for a day.
    static void Write(string file, byte[] bytes) => OnDisk(() =>
    {
        // Pictures come here without anyone having made their folder; for one that exists this
        // does nothing.
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file + "~", bytes);
        File.Move(file + "~", file, overwrite: true);
    });

    /// <summary>
    /// The lock keeps two jobs for the same picture from writing the same "~" file at once.
    /// </summary>
    static void InBackground(Action write) => Background.Run(() =>
    {
        lock (Disk)
            write();
        return Task.FromResult(true);
    });

    /// <summary>
    /// Each step is wrapped on its own, so a failed clean-up doesn't stop the saving that follows.
    /// Exceptions of other kinds pass through.
    /// </summary>
    static void OnDisk(Action write)
    {
        try
        {
            write();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            BelmoLogger.Warning(Module, "The cache can't be written", new Table { ["error"] = e.Message });
        }
    }
}
