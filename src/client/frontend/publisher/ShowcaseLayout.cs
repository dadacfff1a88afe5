/*
 * Builds the view in which other games are promoted: a banner, a list with filter tabs, an
 * interstitial, details and a message, gathered in one CrossPromoView. AddShowcase makes the
 * canvas and its layers first, then hands them to the view. The list and the interstitial share a
 * frame from AddStall, a grid from AddGrid and the awning, and give AddTile to their popup as the
 * template by which it makes tiles. Handlers are tied after a popup exists, because they call its
 * methods.
 */
using BelmoraDigital.CrossPromo.Plugin.UI;
using BelmoraDigital.CrossPromo.Plugin.Utils;
using BelmoraDigital.CrossPromo.Plugin.View;

namespace Vineyard.Client.Frontend;

/// <summary>The publisher's stall. Its canvas has units of its own: it is 600 high.</summary>
static partial class ShowcaseLayout
{
    /// <summary>
    /// The scroll area begins at Edge - RingRoom = 13 and its content is moved in by RingRoom = 5,
    /// so tiles still start at 18, with 5 units free beside them inside the area.
    /// </summary>
    const float StallWidth = 878, GridWidth = 830, Edge = 18, BelowAwning = 40, ButtonRow = 40, RingRoom = 5;

    static readonly Letters Pill = Lettering.PanelName;

    static Picture NoPicture => Pictures.Get("menus/tile");

    public static CrossPromoView AddShowcase(this IElement parent) => parent.Object.Add("Showcase", root =>
    {
        // Children are added from back to front: the banner, the backdrop, the popups, then the
        // message veil and the message. The initializer below runs in its written order, so moving
        // BackgroundContainer after MessagePopup would lay the veil over the message.
        var canvas = root.Fill().Add("Canvas");
        var banner = canvas.Add("Banner").Fill().AddBanner();
        var background = canvas.AddBackdrop(veil: Palette.Veil.WithAlpha(0.6f)).Hidden();
        var (list, interstitial, details) = (canvas.AddList(), canvas.AddInterstitial(), canvas.AddDetails());
        root.Add(new CrossPromoView
        {
            BannerImage = banner,
            Background = background.Object.Add<CanvasGroup>(),
            ModalBackgroundAlpha = 1,       // the backdrop has its veil in it
            MoreGamesPopup = list,
            InterstitialPopup = interstitial,
            GameDetailsPopup = details,
            BackgroundContainer = canvas.AddDarkness("Message veil").Fill(),
            MessagePopup = canvas.AddMessage(),
            CanvasScaler = canvas.Add<CanvasScaler>(),
        });
        // Looks the sheet up by the name that AddStall gives it, so the two names must stay equal.
        canvas.Add(new DeviceScaler { MoreGamesPopup = list.Object.Find("Sheet")! });
    }).Get<CrossPromoView>()!;

    static MoreGamesPopup AddList(this SceneObject canvas)
    {
        var (root, sheet) = canvas.AddStall("List");
        // Starting 270 left of the middle centres the 540 wide track, which the four tabs of 135
        // fill exactly.
        var track = sheet.AddShape("Filters", Palette.Sand.Mix(Palette.Paper, 0.25f)).At(-270, BelowAwning, 540, 30, from: 0.5f);
        track.Radius = Radius.Pill;
        // A tab may be switched off without another going on, and that is how the player gets back
        // to the unfiltered list.
        var group = new ToggleGroup { MayBeEmpty = true };
        var tabs = ((string[])["Featured", "Gamer", "Family", "Board"]).Select((name, i) => track.AddFilter(name, group).At(i * 135, 0, 135, 30)).ToList();
        var popup = root.Add(new MoreGamesPopup
        {
            PopupName = "more_games",
            Content = sheet.AddGrid(top: BelowAwning + 40),
            Spinner = sheet.AddSpinner(),
            TileTemplate = AddTile,
        });
        // Tabs and methods are paired by position, so this array must keep the order of the names
        // above. A new tab needs an entry in both.
        foreach (var (tab, show) in tabs.Zip((Action<bool>[])[popup.ShowFeatured, popup.ShowGamer, popup.ShowFamily, popup.ShowBoard]))
            tab.Changed += on =>
            {
                // Passes on both switching on and switching off. ShowAll follows when the group
                // has no tab on at that moment.
                show(on);
                if (!group.AnyOn)
                    popup.ShowAll();
            };
        sheet.AddAwningAndClose(popup.OnCloseButtonClicked);
        root.Add(new Modal { Cancel = popup.OnCloseButtonClicked });
        return popup;
    }

    static InterstitialPopup AddInterstitial(this SceneObject canvas)
    {
        var (root, sheet) = canvas.AddStall("Interstitial");
        // Measured from the right side: -18 - 120 puts the left edge 138 before it, so the pill
        // ends 18 units inside the sheet.
        var skip = sheet.AddFlatPill("Skip", default).At(-Edge - 120, BelowAwning, 120, 30, from: 1);
        var popup = root.Add(new InterstitialPopup
        {
            PopupName = "interstitial",
            HeaderText = sheet.AddText("Title", Term("MoreGames/Showcase"), Lettering.CardName).At(Edge, BelowAwning, 480, 30).OneLine(Align.Start),
            SkipButton = skip,
            TextSkipButton = skip.Object.Find<Text>("Label").In(Pill),
            Content = sheet.AddGrid(top: BelowAwning + 40),
            Spinner = sheet.AddSpinner(),
            TileTemplate = AddTile,
        });
        skip.Clicked += popup.OnSkipButtonClicked;
        // There is no close button here. The way out is the skip button, and Cancel below presses
        // that same button, so both ways run OnSkipButtonClicked.
        sheet.AddAwningAndClose(null);
        root.Add(new Modal { Cancel = skip.Click });
        return popup;
    }

    static MessagePopup AddMessage(this SceneObject canvas)
    {
        var root = canvas.Add("Message").Fill().Hidden();
        var sheet = root.AddSheet("Sheet").Centred(380, 250);
        sheet.AddImage("Picture", "menus/state-no-answer").At(-80, 22, 160, 110, from: 0.5f);
        var text = sheet.AddText("Text", default, Lettering.Motto).At(24, 138, 332, 50).With(text => text.Balanced = true);
        sheet.AddGoldPill("Ok", Term("Generic/Ok")).At(-66, -50, 132, 32, from: 0.5f, fromDown: 1).Clicked += Hide;
        root.Add(new Modal { Cancel = Hide, Submit = Hide });
        root.Add<KeyboardPanel>();
        return root.Add(new MessagePopup { PopupName = "message", Message = text });

        // The view is looked up when the button is pressed, since it doesn't exist yet while this
        // message is being built: AddMessage runs inside the view's own initializer.
        void Hide() => root.GetAbove<CrossPromoView>()!.HideMessagePopup();
    }

    static Banner AddBanner(this SceneObject root)
    {
        var banner =
            root.Add(new Banner { Image = root.AddImage("Strip").Hidden().With(strip => strip.Fit = PictureFit.Cover), Position = BannerPosition.Top });
        banner.Image.OnClick(banner.Banner_Clicked);
        return banner;
    }

    static TabToggleRichText AddFilter(this Shape track, string name, ToggleGroup group)
    {
        // The clear shape is the tab's full area. The plate inside it is 2 units smaller on each
        // side and lets the pointer through, so presses on it reach the tab.
        var tab = track.AddShape(name, Color.Clear);
        var plate = tab.AddShape("Plate", Palette.Paper).Fill(2);
        (plate.Radius, plate.Shadows, plate.CatchesPointer) = (Radius.Pill, Shadows.Token, false);
        // The name is also the end of the term's key: "Family" reads "MoreGames/Family".
        var label = tab.AddText("Label", Term("MoreGames/" + name), Pill).Fill();
        tab.Object.Add(new FocusRing { Distance = Stroke.Focus });
        return tab.Object.Add(new TabToggleRichText
        {
            Text = label, Mark = plate, Group = group, ColorOn = Palette.Text, ColorOff = Palette.TextSoft, Colors = StateColors.None,
        });
    }

    static SceneObject AddGrid(this Shape sheet, float top)
    {
        var grid = sheet.AddScrollArea("Tiles").Fill(Edge - RingRoom, top, Space.L, Space.L).Content;
        // The stack is removed so that it doesn't arrange the tiles. The size below is relative to
        // the parent: in an area 850 wide, 830 - 850 = -20 makes the content 830 wide.
        grid.Get<Stack>()!.Destroy();
        (grid.SizeDelta, grid.AnchoredPosition) = (new(GridWidth - grid.Parent!.Width, 0), new(RingRoom, 0));
        return grid;
    }

    static TileContainer AddTile(SceneObject grid)
    {
        var plate = grid.AddPlate("Tile");
        var (image, loading, button) = plate.AddPictureHolder("Picture");
        // Leaves the lowest 40 units of the tile to the offer's pill, so the picture's button
        // doesn't cover it.
        button.Fill(0, 0, 0, ButtonRow);
        var tile = plate.Object.Add(new TileContainer { Image = image, Loading = loading, DefaultPicture = NoPicture, AddButton = AddOffer });
        button.Clicked += tile.TileImage_Clicked;
        return tile;

        // Handed to the tile as AddButton, so the pill is made when the tile calls for it, with
        // the offer known by then.
        Button AddOffer(TileOffer offer, Words words)
        {
            var pill = offer switch
            {
                TileOffer.PlayNow   => plate.AddGoldPill("Offer", words),
                TileOffer.LearnMore => plate.AddPill("Offer", words),
                _                   => plate.AddFlatPill("Offer", words, "clock"),
            };
            // The soft colour is for ComingSoon alone. Another offer that falls to the last case
            // above gets the flat pill with the clock, but the normal text colour.
            pill.Object.Find<Text>("Label").In(Pill).Color = offer == TileOffer.ComingSoon ? Palette.FrostDeep : Palette.Text;
            pill.Object.Find("Icon")?.Get<Image>()!.Picture = Icons.Picture("clock", Palette.FrostDeep);
            // The pill takes the space from 34 to 6 units above the bottom, which leaves 6 free on
            // both sides within the row of 40.
            return pill.At(-80, -34, 160, 28, from: 0.5f, fromDown: 1);
        }
    }

    /// <summary>A picture that is still on its way, and can be pressed.</summary>
    static (Image Image, SceneObject Loading, Button Button) AddPictureHolder(this IElement parent, string name)
    {
        var holder = parent.AddPlate(name);
        holder.Fill = Palette.Field;
        // The waiting sign is added after the cover and so lies over it.
        var (image, loading) = (holder.AddCover(), holder.AddWaiting().Centred(44, 44));
        return (image, loading.Object, holder.Pressable());
    }

    static Image AddCover(this Shape plate) => plate.AddPicture("Frame", NoPicture, Radius.Plate).Fill().Find<Image>("Image");

    static (SceneObject Root, Shape Sheet) AddStall(this SceneObject canvas, string name)
    {
        var root = canvas.AddShape(name, Color.Clear).Fill().Hidden().Object;      // keeps the pointer from the menu, also without the backdrop
        root.Add<KeyboardPanel>();
        // On a canvas 600 high the sheet reaches from 300 + 12 - 268 = 44 to 580. The shift down
        // makes room for the awning, which rises 26 above the sheet, to 18.
        return (root, root.AddSheet("Sheet").CentredAt(0, 12, StallWidth, 536, 0.5f, 0.5f));
    }

    static void AddAwningAndClose(this Shape sheet, Action? close)
    {
        // Added after the sheet's contents, to lie over them. It hangs 10 units over each side and
        // 26 down into the sheet, so contents that start at BelowAwning = 40 stay clear of it.
        sheet.AddImage("Awning", "menus/canopy").At(-10, -26, StallWidth + 20, 52).Fit = PictureFit.Stretch;
        if (close != null)
            sheet.AddRoundButton("Close", "close").CentredAt(33, -6, 32, 32, from: 1).Clicked += close;
    }

    static SceneObject AddSpinner(this Shape sheet)
    {
        var disc = sheet.AddDisc("Spinner", Palette.Paper).Centred(84, 84);
        disc.AddWaiting().Centred(58, 58);
        return disc.Object;
    }

    /// <summary>
    /// The shape has the opaque veil colour, but its Color begins as white with no alpha, so it is
    /// unseen at first, and it lets the pointer through.
    /// </summary>
    static Shape AddDarkness(this IElement parent, string name) =>
        parent.AddShape(name, Palette.Veil.WithAlpha(1)).With(shape => (shape.Color, shape.CatchesPointer) = (Color.White.WithAlpha(0), false));
}
