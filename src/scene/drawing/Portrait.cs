namespace Vineyard.Scene;

/// <summary>Shows another element as it looked when the portrait was taken, whatever becomes of it. Pieces fly as their portraits.</summary>
public sealed class Portrait : Graphic
{
    const float Overhanging = 40;      // shadows and whatever else hangs over the edges

    readonly SKPicture picture;
    readonly float scale;

    /// <param name="of">An element on a stage. It may be hidden.</param>
    public Portrait(SceneObject of)
    {
        CatchesPointer = false;
        scale = of.Stage!.Screen.Scale * Math.Max(of.WorldScale.X, 0.1f);
        using var recorder = new SKPictureRecorder();
        var canvas = recorder.BeginRecording(SKRect.Inflate(SKRect.Create(of.Width * scale, of.Height * scale), Overhanging * scale, Overhanging * scale));
        new Painter(canvas, scale) { Snaps = false }.DrawInside(of);
        picture = recorder.EndRecording();
    }

    protected internal override float Overhang => Overhanging;

    protected internal override void Draw(Painter painter)
    {
        painter.Canvas.Scale(1 / scale);
        using var paint = painter.Paint(Tint);
        painter.Canvas.DrawPicture(picture, paint.Color.Alpha == 255 ? null : paint);      // a paint costs a layer
    }
}
