namespace Vineyard.Scene;

/// <summary>
/// Shows all that is drawn behind it blurred and veiled, as it looked when the backdrop became active. It fills the window, and
/// while it is opaque nothing behind it is drawn.
/// </summary>
public sealed class Backdrop : Graphic
{
    readonly float blur;
    readonly Color veil;
    SKImage? image;

    /// <param name="blur">Standard deviation in canvas units.</param>
    /// <param name="veil">The colour that lies over the blur.</param>
    public Backdrop(float blur, Color veil) => (this.blur, this.veil, Opaque) = (blur, veil, true);

    /// <summary>What lies behind has changed, and should be seen so.</summary>
    public void Retake()
    {
        Release();
        Object.Touch();
    }

    protected internal override void OnDisable() => Release();

    protected internal override void Draw(Painter painter)
    {
        if (painter.Noted != null) return;
        var (width, height) = ((int)Stage.Screen.Pixels.X, (int)Stage.Screen.Pixels.Y);
        if (image?.Width != width || image.Height != height)
        {
            Release();
            image = Take(width, height);
        }
        painter.DrawImage(image, SKRect.Create(painter.Size.X, painter.Size.Y), Color.White);
    }

    // A blur loses nothing by working on a copy that is shrunken to its own softness, and takes a fraction of the time.
    SKImage Take(int width, int height)
    {
        var softness = blur * Stage.Screen.Scale;
        var shrink = Math.Clamp(MathF.Floor(softness / 1.5f), 1, 8);
        var behind = new DisplayList();
        behind.Fill(Stage, upTo: Object);
        using var recorder = new SKPictureRecorder();
        Painter.DrawAll(recorder.BeginRecording(SKRect.Create(width, height)), behind, default);
        using var drawing = recorder.EndRecording();
        var (smallWidth, smallHeight) = ((int)(width / shrink), (int)(height / shrink));
        using var small = Rasters.Render(smallWidth, smallHeight, canvas =>
        {
            canvas.Clear(Stage.Background.ToSkia());
            canvas.Scale((float)smallWidth / width, (float)smallHeight / height);
            canvas.DrawPicture(drawing);
        });
        using var soft = Rasters.Render(smallWidth, smallHeight, canvas =>
        {
            using var filter = SKImageFilter.CreateBlur(softness / shrink, softness / shrink, SKShaderTileMode.Clamp, null,
                SKRect.Create(smallWidth, smallHeight));
            using var paint = new SKPaint { ImageFilter = filter };
            canvas.DrawImage(small, 0, 0, new SKSamplingOptions(SKFilterMode.Nearest), paint);
            canvas.DrawColor(veil.ToSkia(), SKBlendMode.SrcOver);
        });
        return Rasters.Render(width, height, canvas => canvas.DrawImage(soft, SKRect.Create(width, height), new SKSamplingOptions(SKFilterMode.Linear)));
    }

    void Release()
    {
        image?.Dispose();
        image = null;
    }
}
