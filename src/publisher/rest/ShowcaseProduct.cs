/*
 * Gives the rest of the program a read-only view of a product as the server describes it.
 * ShowcaseProduct wraps an ApiShowcaseProduct: plain values are read through to it, while status,
 * tile and lists are converted once, during construction. Missing lists become empty arrays and a
 * missing tile an empty one, so callers needn't test those for null; names and addresses may still
 * be null.
 */
namespace BelmoraNet.RestApi;

/// <summary>The store through which the program came to the player.</summary>
public enum Channel { amazonstore, appstore, googleplay, humblebundle, macstore, nookstore, steam }
/// <summary>
/// The names are lower case because they are put into requests as they stand, like those of
/// Channel.
/// </summary>
public enum GameProductTag { featured, gamer, family, board }
public enum ProductStatus { published, soon }

/// <summary>One of the publisher's games.</summary>
public sealed class ShowcaseProduct(ApiShowcaseProduct raw)
{
    public int Id => raw.id;
    public string? Name => raw.name;
    public string? Description => raw.description;
    /// <summary>
    /// A product without a status counts as published. Any other text is converted during
    /// construction, so a problem with it shows up there and not when Status is read.
    /// </summary>
    public ProductStatus Status { get; } = raw.status == null ? ProductStatus.published : Wire.NeededMember<ProductStatus>(raw.status);
    public string? IconUrl => raw.icon_url;
    public string? BannerUrl => raw.banner_url;
    public string? ShopDigitalUrl => raw.shop_digital_url;
    public string? ShopPhysicalUrl => raw.shop_physical_url;
    /// <summary>The browser opens nothing but web pages, so any other address is no shop.</summary>
    public bool HasDigitalShop => WebCall.IsWebAddress(ShopDigitalUrl);
    public bool HasPhysicalShop => WebCall.IsWebAddress(ShopPhysicalUrl);
    /// <summary>
    /// Without a tile from the server this is 0 by 0 cells with no image, so a layout should expect
    /// a width or height of 0.
    /// </summary>
    public ShowcaseTile Tile { get; } = new(raw.tile ?? new(0, 0, null));
    public ShowcaseImage[] Images { get; } = raw.images.Map(image => new ShowcaseImage(image)) ?? [];
    public ShowcaseVideo[] Videos { get; } = raw.videos.Map(video => new ShowcaseVideo(video)) ?? [];
    public ShowcaseAward[] Awards { get; } = raw.awards.Map(award => new ShowcaseAward(award)) ?? [];

    /// <summary>
    /// Writes the server's record and not this view, so defaults filled in above don't appear: a
    /// missing status stays missing instead of turning into "published".
    /// </summary>
    public string ToJson() => Wire.Write(raw);
}

/// <summary>Width and height count cells of the grid.</summary>
public sealed record ShowcaseTile(int Width, int Height, string? ImageUrl)
{
    public ShowcaseTile(ApiShowcaseProduct.Tile raw) : this(raw.width, raw.height, raw.image_url) { }
}

public sealed record ShowcaseImage(string? ImageUrl, string? ThumbUrl)
{
    public ShowcaseImage(ApiShowcaseProduct.Image raw) : this(raw.image_url, raw.thumb_url) { }
}

public sealed record ShowcaseVideo(string? VideoUrl, string? ThumbUrl)
{
    public ShowcaseVideo(ApiShowcaseProduct.Video raw) : this(raw.video_url, raw.thumb_url) { }
}

public sealed record ShowcaseAward(string? Name, string? ImageUrl)
{
    public ShowcaseAward(ApiShowcaseProduct.Award raw) : this(raw.name, raw.image_url) { }
}

#pragma warning disable CA1708 // A member has the name of its key, and its type the same word.
/// <summary>
/// Renaming a member here changes which key is read and also what ToJson writes.
/// </summary>
public sealed record ApiShowcaseProduct(int id, string? name, string? description, string? status,
    string? icon_url, string? banner_url, string? shop_digital_url, string? shop_physical_url,
    ApiShowcaseProduct.Tile? tile, ApiShowcaseProduct.Image[]? images, ApiShowcaseProduct.Video[]? videos, ApiShowcaseProduct.Award[]? awards)
{
    public sealed record Tile(int width, int height, string? image_url);
    public sealed record Image(string? image_url, string? thumb_url);
    public sealed record Video(string? video_url, string? thumb_url);
    public sealed record Award(string? name, string? image_url);
}
