using BelmoraDigital.CrossPromo.Plugin.Manager;
using BelmoraDigital.CrossPromo.Plugin.View;
using RectangleF = System.Drawing.RectangleF;

namespace BelmoraDigital.CrossPromo.Plugin.UI;

/// <summary>What a tile's button says.</summary>
public enum TileOffer { PlayNow, LearnMore, ComingSoon }

/// <summary>One game in the grid: its picture, which opens its page, over a button.</summary>
public sealed class TileContainer : Component
{
    ShowcaseProduct product = null!;
    Button offerButton = null!;

    public required Image Image { get; init; }
    public required SceneObject Loading { get; init; }
    /// <summary>For a game whose own picture doesn't come.</summary>
    public required Picture DefaultPicture { get; init; }
    /// <summary>Gives the tile its button, in the look of what it offers.</summary>
    public required Func<TileOffer, Words, Button> AddButton { get; init; }
    public int ButtonHeight { get; init; } = 40;

    CrossPromoView View => Object.GetAbove<CrossPromoView>()!;

    /// <returns>The tile's place, counted down from the grid's upper left.</returns>
    public RectangleF Init(ShowcaseProduct product, int xTilePosition, int yTilePosition, int tileWidth, int tileHeight, int xSpacing, int ySpacing)
    {
        this.product = product;
        var (across, down) = (tileWidth + xSpacing, tileHeight + ButtonHeight + ySpacing);
        var place =
            new RectangleF(xTilePosition * across, yTilePosition * down, product.Tile.Width * across - xSpacing, product.Tile.Height * down - ySpacing);
        Object.At(place.X, place.Y, place.Width, place.Height).Name = $"Tile {product.Id}";
        (Object.Active, Loading.Active, Image.Object.Active) = (true, true, false);

        var offer = product.Status == ProductStatus.soon ? TileOffer.ComingSoon
            : !product.HasDigitalShop ? TileOffer.LearnMore : TileOffer.PlayNow;
        offerButton = AddButton(offer, Words.Term("MoreGames/Tile" + offer));
        offerButton.Clicked += TileButton_Clicked;
        Object.Add(new PictureInSight
        {
            Image = Image,
            Loading = Loading,
            Fallback = DefaultPicture,
            Load = loaded => CrossPromoCacheManager.LoadProductTileImage(product, Image, loaded),
        });
        return place;
    }

    public void TileImage_Clicked() => View.ShowGameDetailsPopup(product, "click_tile");

    /// <summary>A game that is still to come opens its shop too.</summary>
    public void TileButton_Clicked()
    {
        if (!product.HasDigitalShop)
        {
            View.ShowGameDetailsPopup(product, "click_learn_more");
            return;
        }
        CrossPromoView.Analytics?.NavigateOnScreen("click_play_now", product);
        SetAsking(true);
        Run(WebChecker.WebRequest(() =>
        {
            SetAsking(false);
            CrossPromoView.OpenShop(product.ShopDigitalUrl);
        }, () =>
        {
            SetAsking(false);
            View.TellThereIsNoConnection();
        }));
    }

    /// <summary>One press opens one page, and the tile shows that it has been heard.</summary>
    void SetAsking(bool asking)
    {
        offerButton.Interactable = !asking;
        Loading.Active = asking || Image.Picture == null;
    }
}
