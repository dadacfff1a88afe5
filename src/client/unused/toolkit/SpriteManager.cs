namespace Vineyard.Client.Toolkit;

/// <summary>Pictures by names of their own, and one for all other names. Of two with the same name the later one counts.</summary>
public sealed class SpriteManager(Picture defaultSprite, params IReadOnlyList<(string Name, Picture Sprite)> sprites) : qvSceneSingleton<SpriteManager>
{
    public Picture GetSprite(string? name) => sprites.LastOrDefault(entry => entry.Name == name).Sprite ?? defaultSprite;
}
