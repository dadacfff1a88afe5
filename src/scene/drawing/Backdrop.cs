namespace Vineyard.Scene;

/// <summary>
/// Shows all that is drawn behind it blurred and veiled, as it looked when the backdrop became active. It fills the window, and
/// while it is opaque nothing behind it is drawn.
/// </summary>
public sealed class Backdrop : Graphic
{
    /// <summary>So much of its veil is used over another backdrop: whole veils would add up to night.</summary>
    const float SecondVeil = 0.4f;

    readonly float blur;
    readonly Color veil;
    Task<SKImage>? picture;
    /// <summary>It is shown until there is a new one.</summary>
    Task<SKImage>? last;
    (int Width, int Height) size;
    bool seen;

    /// <param name="blur">Standard deviation in canvas units.</param>
    /// <param name="veil">The colour that lies over the blur.</param>
    public Backdrop(float blur, Color veil) => (this.blur, this.veil, Opaque) = (blur, veil, true);

    /// <summary>What lies behind has changed, and should be seen so.</summary>
    public void Retake()
    {
        if (picture is { IsCompletedSuccessfully: true })
            (picture, last) = (last, picture);
        Release(ref picture);
        Object.Touch();
    }

    protected internal override void OnDisable()
    {
        Release(ref picture);
        Release(ref last);
        seen = false;
    }

    // One that fades in is blurred on the thread pool meanwhile, and so is one that has an older picture to show.
    protected internal override void Draw(Painter painter)
    {
        if (painter.Noted != null)
            return;
        var window = ((int)Stage.Screen.Pixels.X, (int)Stage.Screen.Pixels.Y);
        if (size != window)
        {
            Release(ref picture);
            Release(ref last);
        }
        if (picture == null)
        {
            size = window;
            var blurring = Take(size.Width, size.Height);
            picture = painter.Hurries && last != null || !seen && painter.FadesIn ? Pool.Run(blurring) : Task.FromResult(blurring());
        }
        if (picture.IsCompleted)
            Release(ref last);
        else
            painter.Await();
        seen = last != null || picture.IsCompleted || painter.Opacity == 1;
        if (seen)
            painter.DrawImage((last ?? picture).Result, SKRect.Create(painter.Size.X, painter.Size.Y), Color.White);
    }

    /// <summary>Notes what lies behind. The rest of the work is for any thread.</summary>
    Func<SKImage> Take(int width, int height)
    {
        var behind = new DisplayList();
        behind.Fill(Stage, upTo: Object);
        var shade = veil;
        foreach (ref var item in behind.Items)
        {
            item.Moving = true;         // rough pictures will do, and one that this frame is still drawing must not be made again
            if (item is { What: Backdrop { veil.A: > 0 }, Opacity: 1 })
                shade = veil.WithAlpha(veil.A * SecondVeil);
        }
        using var recorder = new SKPictureRecorder();
        Painter.DrawAll(recorder.BeginRecording(SKRect.Create(width, height)), behind, default);
        var (drawing, softness, background) = (recorder.EndRecording(), blur * Stage.Screen.Scale, Stage.Background);
        return () =>
        {
            using (drawing)
                return Blur(drawing, width, height, softness, background, shade);
        };
    }

    // A blur loses nothing by working on a copy that is shrunken to its own softness, and takes a fraction of the time.
    static SKImage Blur(SKPicture drawing, int width, int height, float softness, Color background, Color veil)
    {
        var shrink = Math.Clamp(MathF.Floor(softness / 1.5f), 1, 8);
        var (smallWidth, smallHeight) = ((int)(width / shrink), (int)(height / shrink));
        using var small = Rasters.Render(smallWidth, smallHeight, canvas =>
        {
            canvas.Clear(background.ToSkia());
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

    static void Release(ref Task<SKImage>? picture)
    {
        picture?.ContinueWith(made => made.Result.Dispose(), CancellationToken.None,
            TaskContinuationOptions.OnlyOnRanToCompletion | TaskContinuationOptions.ExecuteSynchronously, TaskScheduler.Default);
        picture = null;
    }
}
