namespace Vineyard.Client.Toolkit;

/// <summary>The popup that shows pictures of a set one by one, each as large as the screen allows.</summary>
public sealed class ImageViewerManager : qvSceneSingleton<ImageViewerManager>
{
    const float Margin = 40, Frame = 20;

    IReadOnlyList<Picture> textures = [];
    int index;

    /// <summary>What the viewer may fill.</summary>
    public required SceneObject ViewArea { get; init; }
    /// <summary>The frame around the picture.</summary>
    public required SceneObject Panel { get; init; }
    public required Image Image { get; init; }
    public required Button PreviousButton { get; init; }
    public required Button NextButton { get; init; }
    public required qvPanelTweener Tweener { get; init; }

    /// <summary>After the last picture comes the first.</summary>
    public bool Loop { get; private set; }

    public int Index
    {
        get => index;
        set
        {
            var (last, around) = (textures.Count - 1, Loop && textures.Count > 1);
            index = Loop ? Mathx.Mod(value, textures.Count) : Math.Clamp(value, 0, last);
            Image.Picture = textures[index];
            PreviousButton.Object.Active = around || index > 0;
            NextButton.Object.Active = around || index < last;
            Panel.Resize(Framed(ViewArea.Size, textures[index].Width / textures[index].Height));
        }
    }

    public void Show(bool loop, int first, IReadOnlyList<Picture> pictures)
    {
        if (pictures.Count == 0)
            return;
        (Loop, textures) = (loop, pictures);
        Index = first;
        Tweener.Enter();
    }

    public void Show(Picture picture, bool loop = false) => Show(loop, 0, [picture]);
    public void Hide() => Tweener.Exit();
    public void Previous() => Index--;
    public void Next() => Index++;

    /// <summary>The size of the frame around a picture that fills an area up to a margin.</summary>
    public static Vector2 Framed(Vector2 area, float ratio)
    {
        var room = area - new Vector2(Margin);
        return new Vector2(Frame) + (ratio < room.X / room.Y ? new(ratio * room.Y, room.Y) : new(room.X, room.X / ratio));
    }

    protected override void OnSizeChanged()
    {
        if (textures.Count > 0)
            Index = index;
    }

    protected override void SetUp()
    {
        PreviousButton.Clicked += Previous;
        NextButton.Clicked += Next;
        Object.Add(new Modal { IsOpen = () => Tweener.CurrentTransition == "Enter", Cancel = Hide });
    }
}
