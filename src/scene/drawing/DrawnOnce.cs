namespace Vineyard.Scene;

/// <summary>
/// Keeps its object and all below it as one picture in pixels, which is redrawn only when something in it changes. For cards,
/// places and panels: they then move, turn and fade at the cost of a stamp.
/// </summary>
public sealed class DrawnOnce : Component
{
    readonly DisplayList content = new();
    SKImage? image;
    SKPointI corner;
    Matrix3x2 madeFor;
    SKRect bounds;
    int version = -1;
    bool seen, waits;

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
        (seen, waits) = (false, false);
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
        var exact = image != null && Serves(painter.Matrix, moving: false);
        if (painter.Noted != null)
        {
            if (exact)
                return;
            content.FillWith(Object, painter.Matrix);
            painter.Noted.AddRange(Painter.Orders(content, keeps: false));
            return;
        }
        var rough = !exact && image != null && Serves(painter.Matrix, moving: true) && (painter.Moving || painter.TryPutOff());
        waits = !seen && image == null && (waits ? painter.Opacity < 1 : painter.FadesIn) && (painter.TryPutOff() || !MakeParts(painter.Matrix, painter));
        if (waits)
            return;
        seen = true;
        if (!exact && !rough)
            Make(painter.Matrix);
        Matrix3x2.Invert(madeFor, out var back);
        var way = Matrix3x2.CreateTranslation(corner.X, corner.Y) * back * painter.Matrix;
        if (!painter.Moving && !rough)
            way = Matrix3x2.CreateTranslation(way.M31, way.M32);        // made for just this place
        painter.DrawPixels(image!, way, Color.White);
    }

    /// <summary>At rest the picture must fit exactly; on the way a somewhat larger or smaller one does.</summary>
    bool Serves(in Matrix3x2 matrix, bool moving)
    {
        if (moving)
            return Math.Abs(matrix.GetDeterminant() / madeFor.GetDeterminant()) is > 0.3f and < 2.2f;
        return Math.Abs(matrix.M11 - madeFor.M11) + Math.Abs(matrix.M12 - madeFor.M12)
            + Math.Abs(matrix.M21 - madeFor.M21) + Math.Abs(matrix.M22 - madeFor.M22) < 1e-3f;
    }

    /// <summary>Makes what the picture consists of, piece by piece, and tells whether the frame had time for all of it.</summary>
    bool MakeParts(Matrix3x2 matrix, Painter frame)
    {
        content.FillWith(Object, matrix);
        foreach (var item in content.Items)
        {
            if (item.What is not DrawnOnce { Bounds.IsEmpty: false, image: null } part)
                continue;
            if (!part.MakeParts(item.Matrix, frame))
                return false;
            part.Make(item.Matrix);
            if (frame.TryPutOffRest())
                return false;
        }
        foreach (var order in Painter.Orders(content, keeps: false))
        {
            if (Rasters.Has(order))
                continue;
            Rasters.Get(order, roughly: false);
            if (frame.TryPutOffRest())
                return false;
        }
        return true;
    }

    void Make(in Matrix3x2 matrix)
    {
        Release();
        madeFor = matrix;
        content.FillWith(Object, matrix);
        var area = content.Area;
        corner = area.Location;
        image = Rasters.Render(area.Width, area.Height, canvas => Painter.DrawAll(canvas, content, area.Location));
    }

    void Release()
    {
        image?.Dispose();
        image = null;
    }
}
