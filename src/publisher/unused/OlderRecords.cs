// Products as an earlier form of the interface wrote them, and the reply that they came in. No endpoint of today reads them.
namespace BelmoraDigital.CrossPromo.Plugin.Domain;

/// <summary>
/// Featured is 0 and so the default value of the enum; None has to be asked for by name.
/// </summary>
public enum MoreGamesFilters { None = -1, Featured, Gamer, Family, Board }
public enum ProductStatus { ComingSoon, Published }

public sealed record Product(int id = 0, string? name = null, string? description = null, string? icon_url = null, string? banner_url = null,
    Tile? tile = null, string shop_digital_url = "", string shop_physical_url = "", string? status = null)
{
    /// <summary>
    /// The generated equality of a record compares these lists by reference, so two products read
    /// from the same text are unequal.
    /// </summary>
    public List<string> images { get; init; } = [];
    public List<string> videos { get; init; } = [];
    public List<Award> awards { get; init; } = [];

    /// <summary>
    /// Compares with exact case: "soon" gives ComingSoon, and all else gives Published. Null or
    /// "Soon" therefore logs a warning and still counts as published.
    /// </summary>
    public ProductStatus GetStatus()
    {
        if (status is not ("soon" or "published"))
            Log.Warning($"Product status : {status} unknown for {name}");
        return status == "soon" ? ProductStatus.ComingSoon : ProductStatus.Published;
    }
}

/// <summary>
/// Without an argument the filter is Featured, not None, because default means 0.
/// </summary>
public sealed record GroupProduct(MoreGamesFilters Filters = default)
{
    public List<Product> products { get; init; } = [];
}

public sealed record Tile(string? image_url = null, int width = 0, int height = 0);
public sealed record Award(string? name = null, string? image_url = null);
public sealed record ImageDesc(string ImageURL);
public sealed record VideoDesc(string VideoUrl);

public sealed record ApiResponseContainer(ApiResponse? data);
public sealed record ApiResponse(List<ApiResponseUser>? users, int user_id, string? login_name, List<Product>? products, Product? product);
public sealed record ApiResponseUser(int user_id, string? login_name);
