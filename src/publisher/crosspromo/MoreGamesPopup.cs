/*
 * Fetches a list of products and packs their tiles, which may span several cells, into a grid.
 * Showing, filtering and a turn of the device all go through Refresh to Load, which ends in
 * ShowGroupOfProducts or, on failure, in closing. A derived popup changes the source by overriding
 * Refresh. The chosen filter and the newest request are the state between calls.
 */
using BelmoraDigital.CrossPromo.Plugin.Domain.Data;
using BelmoraDigital.CrossPromo.Plugin.Manager;
using BelmoraDigital.CrossPromo.Plugin.Utils;
using BelmoraDigital.CrossPromo.Plugin.View;

namespace BelmoraDigital.CrossPromo.Plugin.UI;

/// <summary>The publisher's games as a grid of tiles: all of them, or those of one of four filters. It outlives the popup's closing.</summary>
public class MoreGamesPopup : CrossPromoPopup
{
    /// <summary>
    /// Rows bounds the search for a free place; Foot is the room left under the lowest tile.
    /// </summary>
    const int Rows = 100, Foot = 10;

    readonly List<TileContainer> tiles = [];
    GameProductTag? filter;
    /// <summary>
    /// Stands for the newest request and is compared by reference only. Null once the popup is
    /// disabled, so that no earlier answer matches.
    /// </summary>
    object? awaited;

    /// <summary>The parent of the tiles. It hangs from the top of what scrolls it.</summary>
    public required SceneObject Content { get; init; }
    public required SceneObject Spinner { get; init; }
    /// <summary>Adds an empty tile to a parent.</summary>
    public required Func<SceneObject, TileContainer> TileTemplate { get; init; }
    public Text? HeaderText { get; init; }

    /// <summary>The grid has as many columns as the view says, else 3.</summary>
    public bool ActiveTabletMode { get; init; } = true;
    public int SpacingX { get; init; } = 10;
    public int SpacingY { get; init; } = 10;
    public int TileWidth { get; private set; } = 200;
    public int TileHeight => TileWidth;

    DeviceScaler? Scaler => Object.GetAbove<DeviceScaler>();

    public override void Show()
    {
        base.Show();
        Refresh();
    }

    public void ShowFeatured(bool isOn) => Filter(isOn, GameProductTag.featured, "featured");
    public void ShowGamer(bool isOn)    => Filter(isOn, GameProductTag.gamer,    "gamer");
    /// <summary>
    /// The category reported outside isn't always the tag's name: family goes out as advanced,
    /// board as tabletop.
    /// </summary>
    public void ShowFamily(bool isOn)   => Filter(isOn, GameProductTag.family,   "advanced");
    public void ShowBoard(bool isOn)    => Filter(isOn, GameProductTag.board,    "tabletop");

    public void ShowAll()
    {
        filter = null;
        Refresh();
    }

    public virtual void Refresh() =>
        Load((loaded, failed) => CrossPromoCacheManager.LoadMoreGame(filter, loaded, failed), Words.Term("MoreGames/Unavailable"));

    public void RefreshSkin(CrossPromoSkin skin) => HeaderText?.FontSize = skin.PopupHeaderText.FontSize;

    public void OnCloseButtonClicked()
    {
        RemoveTiles();
        Close("click_close");
    }

    /// <summary>Each tile takes the first free place, row by row. One that fits nowhere is left out.</summary>
    public void ShowGroupOfProducts(ShowcaseProduct[] products)
    {
        RemoveTiles();
        var columns = ActiveTabletMode ? View.NbColumns : 3;
        // Three columns with a spacing of 10 in a width of 620 give (620 - 20) / 3 = 200. The cast
        // drops any fraction, so the tiles never exceed the width.
        TileWidth = (int)((Content.Width - SpacingX * (columns - 1)) / columns);
        var (taken, bottom) = (new HashSet<(int X, int Y)>(), 0f);
        foreach (var product in products)
        {
            var (width, height) = (product.Tile.Width, product.Tile.Height);
            if (width > columns || height > Rows)
                continue;
            // The upper left cells from which the tile stays inside the grid: a width of 2 in 3
            // columns leaves x = 0 and 1. A size of 0 counts as 1 here, or the range would reach
            // one column or row too far.
            var places = Cells(0, 0, columns - Math.Max(width, 1) + 1, Rows - Math.Max(height, 1) + 1);
            // Take(1) with a list tells "no place" from the place (0, 0). In 3 columns, two tiles
            // of 2x1 and one of 1x1 go to (0, 0), (0, 1) and (2, 0): a later small tile fills an
            // earlier gap.
            if (places.Where(at => !Cells(at.X, at.Y, width, height).Any(taken.Contains)).Take(1).ToList() is not [var (x, y)])
                continue;
            taken.UnionWith(Cells(x, y, width, height));
            tiles.Add(TileTemplate(Content));
            // The maximum is needed because a tile that fills a gap can end higher than those
            // before it.
            bottom = Math.Max(bottom, tiles[^1].Init(product, x, y, TileWidth, TileHeight, SpacingX, SpacingY).Bottom + Foot);
        }
        (Content.SizeDelta, Content.AnchoredPosition) = (Content.SizeDelta with { Y = bottom }, Content.AnchoredPosition with { Y = 0 });
    }

    /// <summary>A list that comes after the popup has gone, or after another was asked for, is dropped.</summary>
    protected void Load(Action<Action<ShowcaseProduct[]>, Action> load, Words apology = default)
    {
        // A filter chosen while the popup isn't live is still kept, and the next Show loads by it.
        if (!Live)
            return;
        var request = awaited = new();
        Spinner.Active = true;
        load(products =>
        {
            // Leaves the spinner alone, since it now belongs to the newer request. A success
            // doesn't reset awaited, so a loader that calls back twice fills the grid twice.
            if (awaited != request)
                return;
            Spinner.Active = false;
            ShowGroupOfProducts(products);
        }, () =>
        {
            if (awaited != request)
                return;
            if (!apology.IsEmpty)
                View.ShowMessagePopup(apology);
            Close("Error Happened");
        });
    }

    protected override void OnEnable() => Scaler?.DeviceOrientationChangedEvent += Refresh;

    protected override void OnDisable()
    {
        awaited = null;
        Scaler?.DeviceOrientationChangedEvent -= Refresh;
    }

    void Filter(bool isOn, GameProductTag tag, string category)
    {
        // A tab that goes off calls this too, with its own tag; only one that goes on may set the
        // filter.
        if (!isOn)
            return;
        OutsideAnalyticsManager.Instance?.crosspromo_category = category;
        // Choosing the current filter again loads the list anew but isn't reported as a new
        // screen.
        if (filter != tag)
            CrossPromoView.Analytics?.SetCurrentScreen(PopupName, "click_filter_" + tag);
        filter = tag;
        Refresh();
    }

    void RemoveTiles()
    {
        tiles.ForEach(tile => tile.Object.Destroy());
        tiles.Clear();
    }

    /// <summary>
    /// Row by row from the top, which gives the tiles their order. Negative sizes become 0, because
    /// Enumerable.Range throws on a negative count.
    /// </summary>
    static IEnumerable<(int X, int Y)> Cells(int left, int top, int width, int height) =>
        from y in Enumerable.Range(top, Math.Max(0, height)) from x in Enumerable.Range(left, Math.Max(0, width)) select (x, y);
}
