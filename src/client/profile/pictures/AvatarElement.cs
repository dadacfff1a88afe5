namespace Vineyard.Client.Profile;

/// <summary>A player's picture, cut round, with room for a frame.</summary>
public sealed class AvatarElement(Image image, Image frame) : Component
{
    public Picture? Picture => image.Picture;

    /// <param name="frameId">From 1 on, the frame of that rank; any other number leaves the frame as it is.</param>
    public void Init(string? avatarUrl, int frameId = -1)
    {
        image.ShowAvatar(avatarUrl).Enabled = true;
        if (frameId is >= 1 and < Ranks.Count)
            frame.Picture = Ranks.Picture(frameId, "-frame");
    }

    public void Clear() => (image.Enabled, frame.Picture) = (false, null);
}

public static class AvatarLayout
{
    // A frame leaves 72 of its 100 for the picture.
    const float Overhang = 14f / 72;

    /// <summary>It is empty until it gets a picture. Give it its place and size.</summary>
    public static AvatarElement AddAvatarElement(this IElement parent, string name = "Avatar")
    {
        var disc = parent.AddAvatar(name, Awnings.AvatarOf(null));
        var frame = disc.AddImage("Frame").Fill();
        (frame.Object.AnchorMin, frame.Object.AnchorMax) = (new(-Overhang), new(1 + Overhang));
        return disc.Object.Add(new AvatarElement(disc.Object.Find<Image>("Room/Picture"), frame)).With(avatar => avatar.Clear());
    }
}
