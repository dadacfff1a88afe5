namespace Vineyard.Client.Frontend;

/// <summary>The panel in which a film plays. The files of assets/films are named by terms; a term may also give a web address, which is the browser's.</summary>
public sealed class VideoPlayerManager : qvSceneSingleton<VideoPlayerManager>
{
    const string Folder = "films";
    const float Ratio = 16 / 9f;

    /// <summary>What the panel may fill.</summary>
    public required SceneObject ViewArea { private get; init; }
    public required Shape Panel { private get; init; }
    public required FilmView View { get; init; }
    public required qvPanelTweener Tweener { private get; init; }

    public static bool CanShow(string url) => WebAddress.Is(url) || url != "" && File.Exists(FileOf(url));

    public static void Show(string url, bool loop)
    {
        if (WebAddress.Is(url))
            Browser.Open(url);
        else if (Film.TryOpen(FileOf(url)) is { } film)
            Instance.Play(film, loop);
        else
            LoadingBlockerManager.Tell(Term("Help/NoVideo"));
    }

    public void Hide()
    {
        View.Stop();
        Tweener.Exit();
    }

    protected override void OnSizeChanged() => Panel.Object.Resize(ImageViewerManager.Framed(ViewArea.Size, Ratio));

    void Play(Film film, bool loop)
    {
        OnSizeChanged();
        Tweener.Enter();
        View.Play(film, loop);
    }

    static string FileOf(string name) => AssetFiles.PathOf(Folder, Path.GetFileName(name));
}
