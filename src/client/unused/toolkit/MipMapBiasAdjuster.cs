namespace Vineyard.Client.Toolkit;

/// <summary>
/// Notes one <see cref="Picture.MipMapBias"/> in some pictures, or at its start in all that are known.
/// That changes nothing on the flat canvas, where pictures are drawn at the window's scale.
/// </summary>
public class MipMapBiasAdjuster(float target = -0.5f, bool allTexturesOnStart = false, params IReadOnlyList<Picture> texturesToAdjust) : Component
{
    public void Adjust() => Adjust(texturesToAdjust);

    protected override void Start() => Adjust(allTexturesOnStart ? Pictures.All : []);

    void Adjust(IEnumerable<Picture> pictures)
    {
        foreach (var picture in pictures)
            picture.MipMapBias = target;
    }
}

/// <summary>The adjuster of a whole screen. It, too, changes nothing on the flat canvas.</summary>
public sealed class MipMapBiasManager(float target = -0.5f, bool allTexturesOnStart = false, params IReadOnlyList<Picture> texturesToAdjust)
    : MipMapBiasAdjuster(target, allTexturesOnStart, texturesToAdjust);
