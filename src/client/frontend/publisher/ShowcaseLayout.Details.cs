using BelmoraDigital.CrossPromo.Plugin.UI;

namespace Vineyard.Client.Frontend;

/// <summary>One game's page.</summary>
static partial class ShowcaseLayout
{
    const float ShotWidth = 300, ShotHeight = 196, IconSize = 120, ShopWidth = 230, TextLeft = IconSize + 22,
        TextWidth = GridWidth - TextLeft - ShopWidth - 30;

    static GameDetailsPopup AddDetails(this SceneObject canvas)
    {
        var (root, sheet) = canvas.AddStall("Details");
        var back = sheet.AddFlatPill("Back", Term("Generic/Back"), "arrow-left").At(Edge, BelowAwning, 92, 32);
        var name = sheet.AddText("Name", default, Lettering.PageButton).OneLine(Align.Start);
        var page = sheet.AddScrollArea("Page", Space.L).Fill(Edge - Space.S, BelowAwning + 40, Space.L, Space.L);
        var gallery = page.Content.AddGallery();

        var below = page.Content.Add("About");
        var icon = below.AddPlate("Icon").At(0, 0, IconSize, IconSize);
        var heading = below.AddText("Awards title", Term("MoreGames/Awards"), Lettering.Button, Palette.TextSoft).At(0, IconSize + 8, IconSize, 18)
            .OneLine(Align.Start);
        var awards = below.Add("Awards").At(0, IconSize + 28, IconSize, 0).Add(new Grid { CellSize = new(52, 56), Columns = 2, Spacing = 6 });
        var description = below.AddText("Description", default, Lettering.ReadingLarge)
            .With(text => text.Align = text.AlignDown = Align.Start);
        var digital = below.AddLargePill("Digital", Term("MoreGames/PlayNow"), "play", ShopWidth, 44).At(-ShopWidth, 2, ShopWidth, 44, from: 1);
        var boxed = below.AddFlatPill("Boxed", Term("MoreGames/BoardGame"), "sell");
        foreach (var button in (Button[])[back, boxed])
        {
            button.Object.Find<Text>("Label").In(Pill);
            button.IconBesideWords();
        }

        var zoom = sheet.Object.Add("Zoom").Fill();
        var popup = root.Add(new GameDetailsPopup
        {
            PopupName = "game_details",
            Name = name,
            Description = description,
            BackButton = back,
            BuyDigitalButton = digital,
            BuyPhysicalButton = boxed,
            Page = page,
            ImagesScrollView = gallery,
            DescriptionLeftColumn = awards.Object,
            DescriptionIcon = icon.Object.Add(new ImageContainer
            {
                Image = icon.AddCover(), Loading = icon.AddWaiting().Centred(44, 44).Object, CanDestroyAfterClosing = false,
            }),
            DefaultIcon = NoPicture,
            ImageContainerTemplate = AddShot,
            AwardContainerTemplate = AddAward,
            BackgroundZoomContainer = zoom.AddDarkness("Veil").Fill().With(veil => veil.Radius = Radius.Sheet),
            ZoomedImageContainer = zoom.Add("Large").Fill(Edge, BelowAwning + 42, Edge, 28),
        });
        back.Clicked += popup.Hide;
        digital.Clicked += popup.DigitalShop;
        boxed.Clicked += popup.PhysicalShop;
        sheet.AddAwningAndClose(popup.OnCloseButtonClicked);
        root.Add(new Modal { Cancel = popup.StepBack });
        zoom.Add(new Modal { Cancel = popup.StepBack, IsOpen = () => popup.ContainerZoomed != null });

        popup.Filled += product =>
        {
            var (left, rows) = (back.Object.Active ? Edge + 106 : Edge, (product.Awards.Length + 1) / 2);
            name.At(left, BelowAwning, StallWidth - Edge - left, 32);
            gallery.Object.Parent!.Active = product.Images.Length > 0;
            heading.Hidden(rows == 0);
            boxed.At(-ShopWidth, digital.Object.Active ? 58 : 2, ShopWidth, 32, from: 1);
            description.At(TextLeft, 0, TextWidth, description.Measure(TextWidth).Y);
            below.Sized(GridWidth, Math.Max(description.Object.Height, IconSize + (rows > 0 ? 28 + rows * 62 : 0)));
        };
        return popup;
    }

    static ScrollView AddGallery(this SceneObject page)
    {
        var room = page.Add("Gallery").Sized(GridWidth, ShotHeight + 14);
        var window = room.AddShape("Window", Color.Clear).Fill(-Space.S, -Space.S, -Space.S, 14 - Space.S);
        window.Object.Add<Clip>();
        var row = window.Object.Add("Shots").At(0, 0, 0, ShotHeight + 2 * Space.S).Add(new Stack { Spacing = 10, Margin = Space.S, FitsWidth = true });
        var view = window.Object.Add(new ScrollView { Content = row.Object, Horizontal = true, Vertical = false });
        var track = room.AddShape("Bar", Palette.PanelInset).Fill(0, ShotHeight + 8, 0, 0);
        var thumb = track.AddShape("Thumb", Palette.Line);
        (track.Radius, thumb.Radius) = (Radius.Pill, Radius.Pill);
        track.Object.Add(new GalleryBar(view, thumb));
        return view;
    }

    static ImageContainer AddShot(SceneObject row)
    {
        var (image, loading, button) = row.AddPictureHolder($"Shot {row.Children.Count}");
        var holder = button.Sized(ShotWidth, ShotHeight).Object.Add(new ImageContainer { Image = image, Loading = loading });
        button.Clicked += holder.ImageContainer_Clicked;
        return holder;
    }

    static AwardContainer AddAward(SceneObject column)
    {
        var holder = column.Add("Award");
        return holder.Add(new AwardContainer { Icon = holder.AddImage("Icon").Fill() });
    }

    /// <summary>Shows where the gallery stands, and moves it to where it is pressed.</summary>
    sealed class GalleryBar(ScrollView view, Shape thumb) : Component, IPointerDown, IDrag
    {
        public void PointerDown(PointerEvent e) => Drag(e);

        public void Drag(PointerEvent e)
        {
            var free = Object.Width - thumb.Object.Width;
            if (free > 0)
                view.HorizontalPosition = Math.Clamp(Object.FromCanvas(e.Position).X / free + 0.5f, 0, 1);
        }

        protected override void EndOfFrame()
        {
            var share = Math.Min(1, view.Object.Width / Math.Max(1, view.Content.Width));
            Object.Faded(share < 1 ? 1 : 0);
            thumb.At(view.HorizontalPosition * (1 - share) * Object.Width, 0, share * Object.Width, Object.Height);
        }
    }
}
