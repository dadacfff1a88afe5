/*
 * Fills one page with a product and empties it again. Show with a product clears what the last one
 * left, sets texts and buttons, starts the loads of the icon and the awards, and hands each
 * gallery picture to a PictureInSight. Clear undoes this before each filling and whenever the page
 * is disabled. The ways out are Hide, StepBack and the close button, while the shop buttons go
 * through OpenShop.
 */
using BelmoraDigital.CrossPromo.Plugin.Manager;
using BelmoraDigital.CrossPromo.Plugin.View;

namespace BelmoraDigital.CrossPromo.Plugin.UI;

/// <summary>One game's page: name, pictures, description, awards and the ways to its shops.</summary>
public sealed partial class GameDetailsPopup : CrossPromoPopup
{
    /// <summary>
    /// Kept from game to game and only hidden by Clear. After a game with three awards, one with a
    /// single award uses the first again and adds none.
    /// </summary>
    readonly List<AwardContainer> awardContainers = [];
    /// <summary>
    /// The running loads of the icon and the awards, held so that Clear can stop them before they
    /// write into the next game's page.
    /// </summary>
    readonly List<Routine> loads = [];
    ShowcaseProduct? product;

    public required Text Name { get; init; }
    public required Text Description { get; init; }
    public required Button BackButton { get; init; }
    public required Button BuyDigitalButton { get; init; }
    public required Button BuyPhysicalButton { get; init; }
    /// <summary>Scrolls the whole page.</summary>
    public required ScrollView Page { get; init; }
    /// <summary>Scrolls the gallery. Its content is a row.</summary>
    public required ScrollView ImagesScrollView { get; init; }
    /// <summary>The parent of the awards.</summary>
    public required SceneObject DescriptionLeftColumn { get; init; }
    public required ImageContainer DescriptionIcon { get; init; }
    /// <summary>For a game whose icon doesn't come.</summary>
    public required Picture DefaultIcon { get; init; }
    public required Func<SceneObject, ImageContainer> ImageContainerTemplate { get; init; }
    public required Func<SceneObject, AwardContainer> AwardContainerTemplate { get; init; }

    /// <summary>The page has been filled: the moment to make room for what is on it.</summary>
    public event Action<ShowcaseProduct>? Filled;

    public void Show(ShowcaseProduct shown)
    {
        Clear();
        Show();
        product = shown;
        (Name.Content, Description.Content) = (shown.Name ?? "", shown.Description ?? "");
        BackButton.Hidden(!View.ExistPreviousPopup());
        BuyDigitalButton.Hidden(!shown.HasDigitalShop);
        BuyPhysicalButton.Hidden(!shown.HasPhysicalShop);

        DescriptionIcon.Init(this);
        loads.Add(Run(CrossPromoCacheManager.LoadProductIcon(shown, DescriptionIcon.Image, loaded =>
        {
            DescriptionIcon.HideLoading();
            if (!loaded)
                DescriptionIcon.Image.Hidden(false).Picture = DefaultIcon;
        })));
        foreach (var picture in shown.Images)
        {
            var holder = ImageContainerTemplate(ImagesScrollView.Content);
            holder.Init(this);
            // Its load isn't put into loads, because PictureInSight starts and stops it by itself.
            holder.Object.Add(new PictureInSight
            {
                Image = holder.Image,
                Loading = holder.Loading,
                Load = loaded => CrossPromoCacheManager.LoadProductImage(shown, picture.ImageUrl, holder.Image, loaded),
            });
        }
        foreach (var (index, award) in shown.Awards.Index())
        {
            // The index goes up by one from 0, so it can reach the count but not pass it, and one
            // new container is enough.
            if (index == awardContainers.Count)
                awardContainers.Add(AwardContainerTemplate(DescriptionLeftColumn));
            awardContainers[index].Init();
            loads.Add(Run(CrossPromoCacheManager.LoadProductAward(shown, award.ImageUrl, awardContainers[index].Icon, null)));
        }
        Filled?.Invoke(shown);
        // Comes after Filled, so that what its listeners change is laid out too, and before the
        // scroll positions, which depend on the finished sizes.
        Layout.Rebuild(Object);
        (Page.VerticalPosition, ImagesScrollView.HorizontalPosition) = (1, 0);
    }

    /// <summary>Back to the list, if the page was opened from one.</summary>
    public override void Hide()
    {
        base.Hide();
        if (!View.ExistPreviousPopup())
            View.HideBackground();
        // Clear leaves product as it is, so it is still known here if hiding has disabled the
        // page.
        View.ShowPreviousPopup(product);
    }

    /// <summary>What Escape does: it undoes the last step.</summary>
    public void StepBack()
    {
        // The picture goes first, then the message, then the page. While a picture is moving,
        // ContainerZoomed is set but Zoom does nothing, so the press has no effect.
        if (ContainerZoomed != null)
            Zoom(ContainerZoomed);
        else if (View.MessagePopup.Live)
            View.HideMessagePopup();
        else
            Hide();
    }

    public void OnCloseButtonClicked() => Close("click_close");
    public void DigitalShop() => OpenShop("click_play_now", product?.ShopDigitalUrl);
    public void PhysicalShop() => OpenShop("click_board_game", product?.ShopPhysicalUrl);

    protected override void OnDisable() => Clear();

    void OpenShop(string navigationAction, string? address)
    {
        // Reported before the network is checked, so a press without a connection counts as well.
        CrossPromoView.Analytics?.NavigateOnScreen(navigationAction, product);
        if (WebChecker.IsNetworkReachable)
            CrossPromoView.OpenShop(address);
        else
            View.TellThereIsNoConnection();
    }

    void Clear()
    {
        loads.ForEach(load => load.Stop());
        loads.Clear();
        // Must come before the destroying, while a zoomed picture still exists and can go back to
        // the row.
        EndZoom();
        // Gathered into a list first, so that destroying doesn't disturb the search through the
        // tree.
        foreach (var holder in Object.AllBelow<ImageContainer>(includeInactive: true).Where(holder => holder.CanDestroyAfterClosing).ToList())
            holder.Object.Destroy();
        foreach (var holder in awardContainers)
            holder.Hidden();
        DescriptionIcon.Image.Picture = null;
    }
}
