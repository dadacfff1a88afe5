/*
 * Builds the page of other games in two steps. AddMoreGames sets up the scroll area, the signpost
 * and, if there are no products, a notice, but leaves the list empty. MoreGamesManager.Init later
 * calls AddProduct for each product and then Init on the returned GameButton, which fetches the
 * pictures.
 */
using Vineyard.Client.Menus;

namespace Vineyard.Client.Frontend;

public static class MoreGamesLayout
{
    const float Air = 8;
    const int Screenshots = 3;

    public static MoreGamesManager AddMoreGames(this SceneObject page)
    {
        var desk = page.AddDesk();
        var view = desk.AddScrollArea("Products", Strips.Gap).Fill(Signposts.Left - Air, Signposts.Top - Air, Signposts.Right - Air - 10, Sizes.MenuBar);
        // The area starts Air further out at the left and top than the signpost layout asks, and
        // this margin moves the strips back in by as much.
        view.Content.Get<Stack>()!.Margin = Air;
        if (!MoreGamesManager.Products.Any())
            desk.Add("Paper").InWideColumn().AddNoticeSheet().Empty(Term("MoreGames/None"));
        var post = desk.AddSignpost(Term("MoreGames/Title"), "shop");
        if (MenuManager.Instance.ShowPublishersGames != null)
        {
            var sign = post.AddSign("Showcase", Term("MoreGames/Showcase"), "tasting-room");
            sign.Changed += _ =>
            {
                // Lets the sign work as a button: it is switched off again without raising
                // Changed, which would run this handler a second time.
                sign.SetWithoutEvent(false);
                MenuManager.Instance.BelmoraMoreGamesClicked();
            };
        }
        return page.Add(new MoreGamesManager { Content = view.Content });
    }

    /// <summary>A game's strip, with stand-ins for its pictures.</summary>
    public static GameButton AddProduct(this SceneObject list, string product)
    {
        // The strip is named after what follows the first slash, so "Products/Abc" gives "Abc".
        // Without a slash IndexOf gives -1 and the whole term is kept.
        var strip = list.AddStrip(product[(product.IndexOf('/', StringComparison.Ordinal) + 1)..]).Sized(Signposts.Wide, 144);
        strip.AddText("Title", Term(product), Lettering.Heading).At(148, 14, 440, 24).OneLine(Align.Start);
        strip.AddFlatPill("Shop", Term("MoreGames/Shop"), "sell").At(-152, 74, 136, 30, from: 1).IconBesideWords().Object.Add(new GoToStore(product));
        var icon = strip.AddPicture("Icon", Pictures.Get("menus/tile"), Strips.Round).At(12, 12, 120, 120).Find<Image>("Image");
        return strip.Object.Add(new GameButton(icon, [.. Enumerable.Range(0, Screenshots).Select(AddSlot)]));

        (Image, Button) AddSlot(int index)
        {
            var slot = strip.AddPlate($"Screenshot {index}").At(148 + index * 146, 46, 138, 86);
            // The slot can't be pressed until GameButton.Init has received its screenshot, so the
            // viewer is not opened from an empty one.
            return (slot.AddPicture("Picture", Pictures.Get("menus/tile"), Radius.Plate).Fill().Find<Image>("Image"),
                slot.Pressable().With(button => button.Interactable = false));
        }
    }
}
