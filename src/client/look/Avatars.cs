namespace Vineyard.Client.Look;

/// <summary>Shows players' pictures, which may have to be fetched first.</summary>
public static class Avatars
{
    static readonly PerClient<Action<string?, Action<Picture>>?> Finder = new(() => null);

    /// <summary>Calls back with the picture of a player's picture id, at once or later, if there is one.</summary>
    public static Action<string?, Action<Picture>>? Find { get => Finder.Value; set => Finder.Value = value; }

    /// <summary>Puts a player's picture into an image, an avatar or a person's row. The standard one stands in while theirs is on its way.</summary>
    public static T ShowAvatar<T>(this T element, string? imageUrl) where T : IElement
    {
        var image = element as Image ?? element.Object.AllBelow<Image>(includeInactive: true).First();
        image.ShowWhenFound(Awnings.AvatarOf(imageUrl), found => Find?.Invoke(imageUrl, found));
        return element;
    }

    /// <summary>A picture that comes after another one has been asked for is dropped.</summary>
    public static Image ShowWhenFound(this Image image, Picture? meanwhile, Action<Action<Picture>> find)
    {
        var wish = image.Object.GetOrAdd<Wish>();
        var number = ++wish.Number;
        image.Picture = meanwhile;
        find(picture =>
        {
            if (wish.Exists() && wish.Number == number)
                image.Picture = picture;
        });
        return image;
    }

    /// <summary>A picture cut round, with a ring.</summary>
    public static Shape AddAvatar(this IElement parent, string name, Picture picture, Color? ring = null)
    {
        var disc = parent.AddDisc(name, Palette.Paper);
        var room = disc.Object.Add("Room").Fill();
        room.Add(new Clip { Radius = Radius.Pill });
        room.AddImage("Picture", picture).Fill().Fit = PictureFit.Cover;
        disc.AddDisc("Ring", Color.Clear, ring ?? Palette.Ink, 1.4f).Fill();
        return disc;
    }

    sealed class Wish : Component
    {
        public int Number { get; set; }
    }
}
