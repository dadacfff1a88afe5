namespace Vineyard.Scene;

/// <summary>
/// Keeps its object and all below it as one picture in pixels, which is redrawn only when something in it changes. For cards,
/// places and panels: they then move, turn and fade at the cost of a stamp.
/// </summary>
public sealed class DrawnOnce : Component
{
    /// <summary>Of what opens like a curtain, so little is hardly seen.</summary>
    const float Slit = 0.05f;
    /// <summary>Of what is all but gone, or all but there, so little makes no difference.</summary>
    const float Slight = 0.1f;
    /// <summary>In frames. What changes all the time would never get its picture.</summary>
    const int Patience = 20;

    readonly DisplayList content = new();
    SKImage? image;
    SKPointI corner;
    Matrix3x2 madeFor, wanted;
    SKRect bounds;
    int version = -1;
    bool seen, waits;
    int waited;
    Task? coming;

    /// <summary>What the picture covers, in the object's drawing space.</summary>
    internal SKRect Bounds
    {
        get
        {
            if (version == Object.Version)
                return bounds;
            version = Object.Version;
            Release();
            content.FillWith(Object, Matrix3x2.Identity);
            return bounds = content.Area;
        }
    }

    protected internal override void OnDisable()
    {
        Release();
        (seen, waits) = (Object.ActiveInTree, false);       // switched off, its parts are seen by themselves
    }

    /// <summary>Makes the picture before it is seen, and tells whether there was anything to do.</summary>
    internal bool MakeAhead(in Matrix3x2 matrix)
    {
        if (Bounds.IsEmpty || image != null)
            return false;
        Make(matrix);
        return true;
    }

    internal void Draw(Painter painter)
    {
        if (Bounds.IsEmpty)
            return;
        var exact = IsExact(painter.Matrix);
        if (painter.Noted != null)
        {
            if (exact)
                return;
            content.FillWith(Object, painter.Matrix);
            painter.Noted.AddRange(Painter.Orders(content, keeps: false));
            return;
        }
        if (waits && !painter.Hurries && painter.Moving)
            return;         // the backdrop that is being taken shows only what has been seen
        wanted = painter.Matrix;
        seen &= image != null || !painter.Hurries || painter.Opacity > Slight;      // what is all but gone may come again as if it were new
        // What nobody has seen yet may come late while it is hardly seen. Else the picture that it has will do, until there is a sharp one.
        waits = painter.Hurries && !seen && image == null && (painter.FadesIn || waited < Patience && painter.InSight(bounds) < (waits ? 1 : Slit));
        waited = waits ? waited + 1 : 0;
        var rough = !exact && image != null && IsNear(wanted) && (painter.Moving || painter.Hurries);
        var inParts = MayBeInParts(painter);
        if (waits || inParts || rough && !painter.Moving)
        {
            MakeBeside();
            painter.Await();
        }
        if (inParts)
        {
            content.FillWith(Object, wanted);
            painter.DrawFaded(content);
        }
        if (waits || inParts)
            return;
        if (painter.Moving)
            painter.NoteRough();
        seen = true;
        if (!exact && !rough)
            Make(wanted);
        Matrix3x2.Invert(madeFor, out var back);
        var way = Matrix3x2.CreateTranslation(corner.X, corner.Y) * back * wanted;
        if (!painter.Moving && !rough)
            way = Matrix3x2.CreateTranslation(way.M31, way.M32);        // made for just this place
        painter.DrawPixels(image!, way, Color.White);
    }

    /// <summary>
    /// What begins to fade was seen in parts until now. So it is for some frames more, in which those hardly shine through each other, and also
    /// by a backdrop that is being taken.
    /// </summary>
    bool MayBeInParts(Painter painter) => seen && image == null && painter.Opacity < 1 && (coming is { IsCompleted: false }
        ? painter.Hurries || painter.Moving
        : painter.Hurries && painter.Opacity > 1 - Slight);

    bool IsExact(in Matrix3x2 matrix) => image != null && OnlyMoves(madeFor, matrix);

    static bool OnlyMoves(in Matrix3x2 from, in Matrix3x2 to) =>
        Math.Abs(to.M11 - from.M11) + Math.Abs(to.M12 - from.M12) + Math.Abs(to.M21 - from.M21) + Math.Abs(to.M22 - from.M22) < 1e-3f;

    bool IsNear(in Matrix3x2 matrix) => Math.Abs(matrix.GetDeterminant() / madeFor.GetDeterminant()) is > 0.3f and < 2.2f;

    /// <summary>Has the picture made on the thread pool, as it is wanted now.</summary>
    Task MakeBeside() => coming is { IsCompleted: false } ? coming : coming = MakeInSteps(wanted);

    async Task MakeInSteps(Matrix3x2 matrix)
    {
        try
        {
            var look = Object.Version;
            await Task.WhenAll(PartsFor(matrix));
            if (Live && MissingFor(matrix) is { Count: > 0 } missing)
                await Pool.ForEach(missing, order => Rasters.Get(order));
            if (!Live || Object.Version != look)
                return;
            content.FillWith(Object, matrix);
            var area = content.Area;
            using var recorder = new SKPictureRecorder();
            Painter.DrawAll(recorder.BeginRecording(DisplayList.Everywhere), content, area.Location);
            using var drawing = recorder.EndRecording();
            var made = await Pool.Run(() => Rasters.Render(area.Width, area.Height, canvas => canvas.DrawPicture(drawing)));
            if (Live && Object.Version == look && (image == null || OnlyMoves(matrix, wanted)))
                Take(made, matrix, area.Location);
            else
                made.Dispose();
        }
        catch (Exception e)
        {
            Log.Error(e, this);
            Enabled = false;        // it would fail again in every frame
        }
    }

    /// <summary>The kept pictures in it come first.</summary>
    List<Task> PartsFor(Matrix3x2 matrix)
    {
        var parts = new List<Task>();
        content.FillWith(Object, matrix);
        foreach (ref var item in content.Items)
        {
            if (item.What is not DrawnOnce { Bounds.IsEmpty: false } part || part.IsExact(item.Matrix))
                continue;
            part.wanted = item.Matrix;
            parts.Add(part.MakeBeside());
        }
        return parts;
    }

    List<RasterOrder> MissingFor(Matrix3x2 matrix)
    {
        content.FillWith(Object, matrix);
        return [.. Painter.Orders(content, keeps: false).DistinctBy(order => order.Key).Where(order => Rasters.Find(order, roughly: false) == null)];
    }

    void Make(in Matrix3x2 matrix)
    {
        content.FillWith(Object, matrix);
        var area = content.Area;
        Take(Rasters.Render(area.Width, area.Height, canvas => Painter.DrawAll(canvas, content, area.Location)), matrix, area.Location);
    }

    void Take(SKImage made, in Matrix3x2 matrix, SKPointI place)
    {
        Release();
        (image, madeFor, corner) = (made, matrix, place);
    }

    void Release()
    {
        image?.Dispose();
        image = null;
    }
}
