using System.Formats.Nrbf;
using System.Text.RegularExpressions;
using korvo.BaseLogic;

namespace Vineyard.Client.Identity;

/// <summary>
/// Pictures that don't ship with the game: downloaded once, then kept on the disk and, for the run, in memory. Their names may come from
/// other players, so only harmless ones pass. All files are touched off the main thread.
/// </summary>
public static partial class CloudAssetRepository
{
    const string AssetsDirectory = "CloudAssets", Unfinished = ".part";
    const int LongestSide = 1280, MostNames = 10_000;

    static readonly PerClient<Dictionary<string, Promise<Picture>>> Textures = new(() => []);

    public static string AssetsUrl => WebServiceHelper.BaseUrlContent + "assets/";

    static string Folder => Path.Combine(UserData.Folder, AssetsDirectory);

    [GeneratedRegex(@"\A(?:[a-z0-9_][a-z0-9_.\-]{0,99}/){0,4}[a-z0-9_][a-z0-9_.\-]{0,99}\z")]
    private static partial Regex Harmless { get; }

    /// <summary>Rejects when there is no such picture; the next request tries again.</summary>
    /// <param name="compressed">It is a JPEG file, not a PNG.</param>
    public static Promise<Picture> GetTexture2D(string name, bool compressed = false)
    {
        if (Textures.Value.TryGetValue(name, out var known) && !known.IsRejected)
            return known;
        var picture = new Deferred<Picture>();
        Textures.Value[name] = picture;
        _ = Settle(picture, Load(name + (compressed ? ".jpg" : ".png")));
        return picture;
    }

    /// <summary>The file's bytes from the disk, or else from the server. Null when neither has them.</summary>
    public static async Task<byte[]?> GetAssetData(string file) => await GetCashedAssetData(file) ?? await UpdateCashedAssetData(file);

    public static Task<byte[]?> GetCashedAssetData(string file) => OnDisk(file, path => File.Exists(path) ? File.ReadAllBytes(path) : null);

    /// <summary>Downloads a file into the cache, and brings it even when it can't be kept there.</summary>
    public static async Task<byte[]?> UpdateCashedAssetData(string file)
    {
        if (PathOf(file) == null || await Get(file.ToLowerInvariant()) is not { } bytes)
            return null;
        await OnDisk(file, path =>
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            var part = $"{path}.{Guid.NewGuid():N}{Unfinished}";
            File.WriteAllBytes(part, bytes);
            File.Move(part, path, overwrite: true);
            return path;
        });
        return bytes;
    }

    public static Task DeleteCachedAssetData(string file) => OnDisk(file, path =>
    {
        if (File.Exists(path))
            File.Delete(path);
        return path;
    });

    /// <summary>Each file by its path on the server, with the time of its download.</summary>
    public static Task<List<(string, DateTime)>> GetAllCachedAssetsWithTimeStamps()
    {
        var folder = new DirectoryInfo(Folder);
        return Task.Run<List<(string, DateTime)>>(() => !folder.Exists ? [] :
        [
            .. from file in folder.EnumerateFiles("*", new EnumerationOptions { RecurseSubdirectories = true })
               where file.Extension != Unfinished
               select ("assets/" + Path.GetRelativePath(folder.FullName, file.FullName).Replace('\\', '/'), file.LastWriteTimeUtc),
        ]);
    }

    /// <summary>Has a cache that holds anything checked by the server.</summary>
    public static Task ValidateCache() => Directory.Exists(Folder) ? DeleteAllModified() : Task.CompletedTask;

    /// <summary>Deletes the files of which the server has a newer version. What is in memory stays.</summary>
    public static async Task DeleteAllModified()
    {
        var listing = JsonHelper.Serialize(await GetAllCachedAssetsWithTimeStamps());
        if (await Get("getallmodified.php", new FormUrlEncodedContent([new("timeStamps", listing)])) is not { } reply)
            return;
        foreach (var name in NamesIn(reply).OfType<string>())
            await DeleteCachedAssetData(name);
    }

    static async Promise Settle(Deferred<Picture> result, Task<Picture?> loading) =>
        _ = await loading is { } picture ? result.Resolve(picture) : result.Reject();

    static async Task<Picture?> Load(string file)
    {
        if (await GetAssetData(file) is not { } bytes)
            return null;
        var picture = await Task.Run(() => ForeignPictures.TryDecode("Cloud Asset: " + file, bytes, LongestSide));
        if (picture == null)
            await DeleteCachedAssetData(file);
        return picture;
    }

    static async Task<byte[]?> Get(string path, HttpContent? content = null)
    {
        try
        {
            using var request = new HttpRequestMessage(HttpMethod.Get, AssetsUrl + path) { Content = content };
            return await Web.Send(request, CancellationToken.None) is { IsSuccess: true } reply ? reply.Bytes : null;
        }
        catch (Exception e)
        {
            Db.Log($"{path} can't be downloaded: {e.Message}");
            return null;
        }
    }

    static string?[] NamesIn(byte[] reply)
    {
        try
        {
            // A few bytes can claim two billion entries.
            return NrbfDecoder.Decode(new MemoryStream(reply)) is SZArrayRecord<string> { Length: <= MostNames } names ? names.GetArray() : [];
        }
        catch (Exception e)
        {
            Db.LogWarning($"The list of modified pictures can't be read: {e.GetType().Name}");
            return [];
        }
    }

    static string? PathOf(string file)
    {
        file = file.ToLowerInvariant();
        var path = Harmless.IsMatch(file) ? Path.GetFullPath(Path.Combine(Folder, file)) : "";
        return path.StartsWith(Folder + Path.DirectorySeparatorChar, StringComparison.Ordinal) ? path : null;
    }

    static async Task<T?> OnDisk<T>(string file, Func<string, T?> work) where T : class
    {
        try
        {
            return PathOf(file) is { } path ? await Task.Run(() => work(path)) : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Db.LogWarning($"The cache of pictures is out of reach: {e.Message}");
            return null;
        }
    }
}
