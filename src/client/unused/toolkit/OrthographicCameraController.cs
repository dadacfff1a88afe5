namespace Vineyard.Client.Toolkit;

/// <summary>Has the main camera see the same width on every screen.</summary>
public sealed class OrthographicCameraController(float orthoWidth = 17.76846f) : Component
{
    float zoom = 1;

    /// <summary>More than 1 shows more.</summary>
    public void Zoom(float value)
    {
        zoom = value;
        UpdateCamera();
    }

    protected override void Wake() => UpdateCamera();
    protected override void Tick() => UpdateCamera();

    void UpdateCamera() => Camera.Main.OrthographicSize = SizeFor(Stage.Screen.Pixels) * zoom;

    public float SizeFor(Vector2 screen) => orthoWidth / screen.X * screen.Y;
}
