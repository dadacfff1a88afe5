using Vineyard.Client.Identity;

namespace Vineyard.Client.Profile;

/// <summary>Badges and corners, which lie on the content server. Until one has come, and where none comes, its place is empty.</summary>
public static class RemotePictures
{
    /// <param name="folder">"badges/" or "corners/".</param>
    public static Image ShowRemote(this Image image, string folder, string? name) => image.ShowWhenFound(null, found =>
    {
        if (!string.IsNullOrWhiteSpace(name))
            CloudAssetRepository.GetTexture2D(folder + name, compressed: false).Done(found);
    });

    /// <summary>The sign of one of the maker's games.</summary>
    public static Image AddGameBadge(this IElement parent, string prefix) =>
        prefix == ParameterHolder.Instance.Prefix ? parent.AddImage("Badge", "app") : parent.AddImage("Badge").ShowRemote("products/", prefix + "/badge");
}
