namespace Vineyard.Client.Toolkit;

/// <summary>Lets its object grow from nothing to its size, and makes room for it in the layout meanwhile.</summary>
public sealed class GrowAtStart(float growTime = 0.2f) : Component
{
    protected override void Start()
    {
        if (Object.Get<LayoutElement>() is { } element)
        {
            var (width, height) = (element.PreferredWidth, element.PreferredHeight);
            Tween(growTime).Each(t => (element.PreferredWidth, element.PreferredHeight) = (width * t, height * t));
        }
        else
        {
            var size = Object.SizeDelta;
            Tween(growTime).Each(t => Object.SizeDelta = size * t);
        }
    }
}

/// <summary>Destroys its object some time after it has appeared.</summary>
public sealed class SelfDespawn(float lifeTime = 1) : Component
{
    protected override void Start() => After(lifeTime, Object.Destroy);
}

/// <summary>Has the image on its object show one of several pictures.</summary>
public sealed class RandomSprite(params IReadOnlyList<Picture> sprites) : Component
{
    protected override void Wake() => Object.Get<Image>()!.Picture = sprites[Random.Shared.Next(sprites.Count)];
}
