namespace Vineyard.Client.Toolkit;

/// <summary>Where the scene is seen from. It is data for calculations in three dimensions, and changes nothing on the flat canvas.</summary>
public sealed class Camera
{
    /// <summary>The camera of the board.</summary>
    public static Camera Main => MainCamera.Value;
    static readonly PerClient<Camera> MainCamera = new(() => new());

    public Vector3 Position { get; set; }
    /// <summary>Half of the height that is seen, in units of the scene.</summary>
    public float OrthographicSize { get; set; } = 5;
    /// <summary>How far the view is skewed across and up.</summary>
    public Vector2 Obliqueness { get; set; }

    /// <summary>The height in the scene of a place on the screen, which counts from 0 at the bottom to 1.</summary>
    public float HeightAt(float viewportY) => Position.Y + (2 * viewportY - 1) * OrthographicSize;
}

/// <summary>Shows the overlay of the menu or that of the game, and skews the main camera.</summary>
public sealed class WideScreenScaleController : qvSceneSingleton<WideScreenScaleController>
{
    /// <summary>Off from the first frame on, and no window's shape turns it on.</summary>
    public bool IsWideScreen { get; set; }
    public float ScreenHeight => Stage.Screen.Height;
    public Vector2 Obliqueness { get; set; }
    public CanvasGroup? MenuOverlay { get; init; }
    public CanvasGroup? GameOverlay { get; init; }

    public void ShowMenuOverlay(bool show) => Show(MenuOverlay, show);
    public void ShowGameOverlay(bool show) => Show(GameOverlay, show);

    protected override void Start()
    {
        IsWideScreen = false;
        ShowMenuOverlay(true);
        ShowGameOverlay(false);
    }

    protected override void Tick() => Camera.Main.Obliqueness = Obliqueness;

    void Show(CanvasGroup? overlay, bool show)
    {
        if (overlay == null)
            return;
        Tween(ParameterHolder.GUIMovementDuration / 2).Opacity(overlay, show ? 1 : 0);
        overlay.BlocksPointer = overlay.Interactable = overlay.Object.Active = show;
    }
}
