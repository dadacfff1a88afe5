using Vineyard.Client.Identity;
using Vineyard.Client.Network;

namespace Vineyard.Client.Profile;

/// <param name="Key">The id in its normal form. That of a picture that doesn't ship with the game ends in ".png".</param>
public sealed record ProfilePic(string Key, Picture Picture);

/// <summary>Finds the picture of an id: among those that ship, in memory, in the player's folder, and last on the content server.</summary>
public sealed class ProfilePicsRepo : qvSceneSingleton<ProfilePicsRepo>
{
    const string Piccache = "profilepics", Ending = ".png";
    /// <summary>More than anybody looks through. They are all loaded and laid out in one go.</summary>
    const int MostPictures = 400;
    const int LongestId = 100;

    /// <summary>Also what is still on its way, so that ten rows with one picture cost one download.</summary>
    readonly Dictionary<string, Deferred<ProfilePic>> cachedProfilePics = [];
    Promise<List<string>>? available;

    /// <summary>Old ids are a bare number, or one behind the prefix of an older game.</summary>
    public static string Normalise(string? id)
    {
        var prefix = ParameterHolder.Instance.Prefix.ToLowerInvariant();
        var key = string.IsNullOrEmpty(id) ? prefix + "_std" : id.ToLowerInvariant();
        return key.Contains('_', StringComparison.Ordinal) ? key : $"{prefix}_{key.TrimStart([.. "rumtekhoj"])}";
    }

    /// <summary>Only a download takes time. What can't be had is rejected.</summary>
    public Promise<ProfilePic> GetProfilePic(string? id)
    {
        var (key, promise) = (Normalise(id), new Deferred<ProfilePic>());
        if (cachedProfilePics.TryGetValue(key, out var known))
            return known;
        // The id comes from outside, and becomes a file's name and an address.
        if (key.Length > LongestId || key[0] == '.' || !key.All(letter => char.IsAsciiLetterOrDigit(letter) || letter is '_' or '-' or '.'))
            return promise.Reject();
        if (Pictures.Has("avatars/" + key))
            return (cachedProfilePics[key] = promise).Resolve(new(key, Pictures.Get("avatars/" + key)));
        if (!key.EndsWith(Ending, StringComparison.Ordinal))
            return GetProfilePic(key + Ending);

        (cachedProfilePics[key] = promise).Fail(() => cachedProfilePics.Remove(key));
        if (ReadFile(key) is { } kept)
            return promise.Resolve(new(key, kept));
        Download(key).AsPromise().Always(picture => _ = picture == null ? promise.Reject() : promise.Resolve(new(key, picture)));
        return promise;
    }

    /// <summary>Those that the signed-in player may choose and that could be loaded.</summary>
    public Promise<List<ProfilePic>> GetAvailableProfilePics()
    {
        var (promise, names) = (new Deferred<List<ProfilePic>>(), available is { IsRejected: false } ? available : available = FetchNames());
        names.Done(all => RetrieveAllPics(all, promise)).Fail(() => promise.RejectWith(names.Error));
        return promise;
    }

    protected override void SetUp()
    {
        korvoIdentityManager.Instance.LoggedOut += () => available = null;
        Avatars.Find = (id, found) => GetProfilePic(id).Done(pic => found(pic.Picture));
    }

    static Deferred<List<string>> FetchNames()
    {
        var names = new Deferred<List<string>>();
        Net.Social.ReportOnline(new(ParameterHolder.Instance.Prefix)).Fail(() => names.Reject())
            .Done(() => Net.Social.AvailableProfilePics().Fail(() => names.Reject()).Done(reply => names.Resolve(
            [
                .. (reply.AvailablePics ?? []).SelectMany(set => Enumerable.Range(0, Math.Max(set.Value, 0)).Select(index => $"{set.Key}_{index}"))
                    .Concat(reply.AdditionalPics ?? []).Take(MostPictures),
            ])));
        return names;
    }

    void RetrieveAllPics(List<string> names, Deferred<List<ProfilePic>> promise)
    {
        var (loaded, open) = (new List<ProfilePic>(), names.Count);
        if (open == 0)
            promise.Resolve(loaded);
        foreach (var name in names)
        {
            GetProfilePic(name).Done(loaded.Add).Always(() =>
            {
                if (--open == 0)
                    promise.Resolve(loaded);
            });
        }
    }

    static string PathOf(string key) => Path.Combine(UserData.Folder, Piccache, key);

    static Picture? ReadFile(string key)
    {
        try
        {
            if (!File.Exists(PathOf(key)))
                return null;
            var picture = ForeignPictures.TryDecode(key, File.ReadAllBytes(PathOf(key)));
            if (picture == null)
                File.Delete(PathOf(key));
            return picture;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Db.LogWarning($"The picture {key} can't be read: {e.Message}");
            return null;
        }
    }

    static async Task<Picture?> Download(string key)
    {
        var (address, path) = ($"{WebServiceHelper.BaseUrlContent}{Piccache}/{key}", PathOf(key));
        Db.Log("Try to download pic: " + address);
        try
        {
            using var request = new HttpRequestMessage(HttpMethod.Get, address);
            var reply = await Web.Send(request, CancellationToken.None);
            Db.Log("Requeststate: Finished");
            var picture = reply.IsSuccess ? await Task.Run(() => ForeignPictures.TryDecode(key, reply.Bytes)) : null;
            if (picture != null)
                await Keep(path, reply.Bytes);
            return picture;
        }
        catch (Exception e) when (e is HttpRequestException or TimeoutException or UriFormatException)
        {
            Db.Log("Requeststate: " + (e is TimeoutException ? "TimedOut" : "Error"));
            Db.LogWarning($"The picture {key} didn't come: {e.Message}");
            return null;
        }
    }

    static async Task Keep(string path, byte[] bytes)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            await File.WriteAllBytesAsync(path + ".part", bytes);
            File.Move(path + ".part", path, overwrite: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Db.LogWarning("WriteBytes Exception: " + e.Message);
        }
    }
}
