namespace Vineyard.Scene;

/// <summary>Plays a film on the object's rectangle. The next picture is read on the thread pool while one stands; a slow machine plays more slowly.</summary>
public sealed class FilmView : Graphic
{
    Film? film;
    Task<SKImage>? next;
    SKImage? shown;
    int picture;
    double due;
    bool loops;

    /// <summary>It goes on until it is stopped, or has come to its last picture.</summary>
    public bool Playing => film != null && next != null;
    /// <summary>That of the film, none when there is none.</summary>
    public TimeSpan Length => film?.Length ?? TimeSpan.Zero;
    /// <summary>How often it has come to its last picture.</summary>
    public int TimesPlayed { get; private set; }

    /// <summary>Plays a film from its beginning. The view disposes of it.</summary>
    public void Play(Film film, bool loop)
    {
        Stop();
        Show(null);
        (this.film, loops, picture, due, TimesPlayed) = (film, loop, 0, 0, 0);
        ReadAhead();
    }

    /// <summary>The picture that stands stays.</summary>
    public void Stop()
    {
        var (ended, reading) = (film, next);
        (film, next) = (null, null);
        if (reading != null)
            reading.ContinueWith(read => Drop(read, ended!), TaskScheduler.Default);
        else
            ended?.Dispose();

        static void Drop(Task<SKImage> read, Film ended)
        {
            if (read.IsCompletedSuccessfully)
                read.Result.Dispose();
            _ = read.Exception;         // nobody waits for it any more
            ended.Dispose();
        }
    }

    protected internal override void Tick()
    {
        if (film == null || next is not { IsCompleted: true } || Stage.Clock.Time < due)
            return;
        if (next.Exception is { } failure)
        {
            Log.Error(failure.GetBaseException(), this);
            next = null;
            return;
        }
        Show(next.Result);
        due = Math.Max(due, Stage.Clock.Time - Stage.Clock.Delta) + film.SecondsOf(picture);
        if (++picture == film.Pictures)
        {
            TimesPlayed++;
            picture = 0;
        }
        if (picture > 0 || loops)
            ReadAhead();
        else
            next = null;
    }

    protected internal override void Draw(Painter painter)
    {
        if (shown != null)
            painter.DrawImage(shown, SKRect.Create(painter.Size.X, painter.Size.Y), Tint);
    }

    protected internal override void OnDisable()
    {
        Stop();
        Show(null);
    }

    void ReadAhead()
    {
        var (source, index) = (film!, picture);
        var (width, height) = ((int)MathF.Round(Object.Width * Stage.Screen.Scale), (int)MathF.Round(Object.Height * Stage.Screen.Scale));
        next = Task.Run(() => source.Read(index, width, height));
    }

    void Show(SKImage? image)
    {
        shown?.Dispose();
        shown = image;
        Object.Touch();
    }
}
