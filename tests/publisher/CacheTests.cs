/*
 * Exercises the disk cache behind the cross-promotion lists and pictures, and at the end the
 * analytics events, with the server, folder and host that Services supplies. xUnit builds a new
 * instance of the class for every test, so each starts with its own Services, which Dispose ends.
 * Most tests get a product from Harbour, run a loader through Load, and then compare the files
 * under Root with the requests the server heard. Ageing is simulated by setting a file's last
 * write time, so no test has to wait.
 */
using System.Globalization;
using System.Text.Json;
using System.Text.RegularExpressions;
using BelmoraDigital.CrossPromo.Plugin.Manager;
using SkiaSharp;
using static BelmoraDigital.CrossPromo.Plugin.Manager.CrossPromoCacheManager;

namespace Vineyard.Publisher.Tests;

public sealed class CacheTests : IDisposable
{
    readonly Services s = new();
    readonly Image image;

    public CacheTests() => image = s.Host.Stage.Content.AddImage("Picture").Hidden();

    public void Dispose() => s.Dispose();

    /// <summary>
    /// Paths are taken relative to Root, with forward slashes and in a fixed order, so the expected
    /// lists hold whatever the separator and the order in which the file system returns entries.
    /// </summary>
    IEnumerable<string> Files => Directory.GetFiles(s.Folder, "*", SearchOption.AllDirectories)
        .Select(file => Path.GetRelativePath(Root, file).Replace('\\', '/')).Order(StringComparer.OrdinalIgnoreCase);
    int Downloads => s.Server.Heard.Count(request => request.Url.StartsWith("/pictures", StringComparison.Ordinal));

    ShowcaseProduct Harbour() => s.Await<ShowcaseProduct>(done => LoadBanner(done, null));
    /// <summary>
    /// The routine receives the completion callback and its coroutine runs on the stage; the value
    /// handed to that callback becomes the result.
    /// </summary>
    bool Load(Func<Action<bool>, IEnumerator<Wait>> routine) => s.Await<bool>(done => s.Host.Stage.Run(routine(done)));

    [Fact]
    public void APictureIsFetchedOnceADayAndAStaleOneIsNoFallback()
    {
        var product = Harbour();
        var file = Path.Combine(Root, "Product/1/tile_url_2x1.png");
        // The check sits inside the callback because the picture must already be live while its
        // file does not yet exist: showing it does not wait for the disk.
        Assert.True(Load(done => LoadProductTileImage(product, image, loaded => done(loaded && image.Live && !File.Exists(file)))));
        // Pairs of file age in hours and total downloads so far. At 23 hours the file is still
        // used, a time 5 hours in the future counts as fresh too, and at 25 hours a second
        // download follows.
        foreach (var (hours, downloads) in ((int, int)[])[(23, 1), (-5, 1), (25, 2)])
        {
            File.SetLastWriteTimeUtc(file, DateTime.UtcNow.AddHours(-hours));
            Assert.True(Load(done => LoadProductTileImage(product, image, done)));
            Assert.Equal(downloads, Downloads);
        }
        // The second download wrote the file anew, so it has to be aged again before the failing
        // request.
        File.SetLastWriteTimeUtc(file, DateTime.UtcNow.AddHours(-25));
        s.Answers("", 500);
        s.Host.Expect("Download failed");
        Assert.False(Load(done => LoadProductTileImage(product, image, done)));
        // The stale file stays on disk although the load reported failure.
        Assert.Equal(["banner.json", "Product/1/tile_url_2x1.png"], Files);
    }

    [Fact]
    public void AProductIsWrittenOnceADayAndReadsBackTheSame()
    {
        var products = s.Await<ShowcaseProduct[]>(done => LoadMoreGame(GameProductTag.board, done, null));
        // The second list brings the new name, but the product file was written moments ago, so it
        // must still hold the old one.
        s.Server.Games[2] = s.Server.Games[2] with { Name = "Renamed" };
        s.Await<ShowcaseProduct[]>(done => LoadInterstitial(done, null));
        var stored = new ShowcaseProduct(JsonSerializer.Deserialize<ApiShowcaseProduct>(File.ReadAllText(Path.Combine(Root, "Product/3/product_3.json")))!);
        Assert.Equal(("The Stone Mason", products[0].Tile, products[0].Awards[0]), (stored.Name, stored.Tile, stored.Awards[0]));
    }

    /// <summary>
    /// The readable part of a file name comes from the last path segment without its query: "%2F"
    /// turns into "_2F", ":" into "_", and an empty segment into "_". Sixteen hex digits follow,
    /// then the extension if there is one.
    /// </summary>
    [Theory]
    [InlineData("/shots/a1.jpg?size=../../x", "a1-[0-9a-f]{16}.jpg")]
    [InlineData("/shots/..%2F..%5C..%2Fevil:x.png", "_2F.._5C.._2Fevil_x-[0-9a-f]{16}.png")]
    [InlineData("/shots/", "_-[0-9a-f]{16}")]
    public void NoAddressLeadsOutOfTheCache(string path, string name)
    {
        var product = Harbour();
        // Real picture bytes are borrowed from the product's icon, so the server can answer any
        // address with something that decodes.
        var png =
            s.Await<byte[]?>(done => s.Host.Stage.Run(BelmoraNet.Foundation.TextureLoader.LoadTexture(product.IconUrl!, image, (_, bytes) => done(bytes))));
        s.Server.Script = _ => new(200, png);
        Assert.True(Load(done => LoadProductImage(product, s.Server.Address + path, image, done)));
        Assert.Single(Files, file => Regex.IsMatch(file, $"^Product/1/Images/{name}$"));

        var onDisk = Assert.Single(Directory.GetFiles(Path.Combine(Root, "Product/1/Images")));
        // The picture is there on disk, yet neither its path nor its file URI may be loaded as an
        // address; empty and null fail in the same way.
        foreach (var local in (string?[])[onDisk, new Uri(onDisk).AbsoluteUri, "",
            null])
            Assert.False(Load(done => LoadProductAward(product, local, image, done)));
    }

    /// <summary>
    /// The three cases stop at different stages: two JPEG bytes followed by zeros are not
    /// recognised, a full PNG signature followed by zeros is recognised but does not decode, and 9
    /// &lt;&lt; 20 (9,437,184) bytes after the signature already fail as a download.
    /// </summary>
    [Theory]
    [InlineData("Only JPEG and PNG supported", 100, 0xFF, 0xD8)]
    [InlineData("Something was wrong with the image", 100, 0x89, 0x50, 0x4E, 0x47, 0x0D, 0x0A, 0x1A, 0x0A)]
    [InlineData("Download failed", 9 << 20, 0x89, 0x50, 0x4E, 0x47, 0x0D, 0x0A, 0x1A, 0x0A)]
    public void WhatIsNoPictureOrTooLargeIsNeitherShownNorKept(string error, int length, params int[] head)
    {
        var product = Harbour();
        s.Server.Script = _ => new(200, [.. head.Select(value => (byte)value), .. new byte[length]]);
        s.Host.Expect(error);
        Assert.False(Load(done => LoadProductIcon(product, image, done)));
        Assert.Equal(("banner.json", null), (Assert.Single(Files), image.Picture));
    }

    [Fact]
    public void PicturesThatDifferOnlyInTheirQueryStayApart()
    {
        var product = Harbour();
        // The first round fills the cache and the second must be served from it, so six loads
        // cause three requests. The width tells which picture came back.
        foreach (var _ in (int[])[1, 2])
            foreach (var width in (int[])[20, 40, 60])
            {
                s.Server.Script = request => new(200, Square(int.Parse(request.Query["id"]!, CultureInfo.InvariantCulture)));
                Assert.True(Load(done => LoadProductImage(product, $"{s.Server.Address}/image?id={width}", image, done)));
                Assert.Equal(width, image.Picture!.Width);
            }
        Assert.Equal(3, s.Server.Heard.Count(request => request.Url.StartsWith("/image", StringComparison.Ordinal)));
    }

    [Fact]
    public void WhatNobodyReadsAnyMoreGoes()
    {
        var old = Path.Combine(Root, "Product/5/icon_url.png");
        Directory.CreateDirectory(Path.GetDirectoryName(old)!);
        File.WriteAllText(old, "");
        // Eight days without a write is old enough for the file to be removed when a list is
        // loaded.
        File.SetLastWriteTimeUtc(old, DateTime.UtcNow.AddDays(-8));
        s.Await<ShowcaseProduct[]>(done => LoadMoreGame(null, done, null));
        Assert.False(File.Exists(old));
    }

    static byte[] Square(int side)
    {
        using var bitmap = new SKBitmap(side, side);
        return bitmap.Encode(SKEncodedImageFormat.Png, 100).ToArray();
    }

    [Fact]
    public void ADiskThatTakesNothingLosesNeitherListNorPicture()
    {
        // A plain file with the name of the cache's directory makes creating that directory fail,
        // so nothing can be stored.
        File.WriteAllText(Path.Combine(s.Folder, "BelmoraDigital"), "in the folder's way");
        var products = s.Await<ShowcaseProduct[]>(done => LoadMoreGame(null, done, null));
        Assert.True(Load(done => LoadProductIcon(products[0], image, done)));
    }

    [Fact]
    public void AnalyticsCountScreensAndComeInTheNextFrame()
    {
        var (analytics, items) = (s.Core.AnalyticsManager!, new List<Dictionary<string, object?>>());
        analytics.AnalyticsEvent += item => items.Add(item.ToDictionary());
        s.Host.Step(frameTime: 12.3456f);
        analytics.SetCurrentScreen("list", "open");
        analytics.Context = "stall";
        analytics.NavigateOnScreen("look", null);
        Assert.Empty(items);
        s.Host.Step();
        // The first event has no context count, and null joins as an empty string, hence the two
        // spaces; 12.3456 seconds are reported as 12.346. The second event stays on "list", so
        // previous and current are equal, the screen count is 2 and the context count starts at 1.
        Assert.Equal(
            ["not_applicable list 1 12.346  test", "list list 2 0 1 test"],
            items.Select(item =>
                string.Join(' ', ((string[])["screen_previous", "screen_current", "screen_count", "time_screen_previous_sec", "screen_count_context",
                AnalyticsManager.GetHeaderName(AnalyticsManager.Headers.environment)]).Select(key => item.GetValueOrDefault(key)))));
    }
}
