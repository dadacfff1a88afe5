/*
 * Draws a burst of falling paper whose pieces keep no state from frame to frame. Play rolls the
 * random values once and notes the clock; Draw works out each piece's place from the elapsed time
 * alone. Tick touches the object while the burst lasts, then empties the array, which is what ends
 * Playing.
 */
namespace Vineyard.Scene;

/// <summary>Pieces of coloured paper that fall over the object's rectangle.</summary>
public sealed class Confetti(params Color[] colors) : Graphic
{
    /// <summary>One piece: where it starts across the width, when, how it falls and turns.</summary>
    readonly record struct Piece(float Across, float Start, float Speed, float Sway, float Turn, float Size, int Color);

    const float FallTime = 3.5f;

    Piece[] pieces = [];
    double begin;

    public int Count { get; init; } = 140;
    /// <summary>Seconds over which the pieces are thrown.</summary>
    public float ThrowTime { get; init; } = 2;
    public bool Playing => pieces.Length > 0;

    public void Play()
    {
        // Seeded with the count, so the same count and throw time give the same burst again.
        var random = new Random(Count);
        pieces = [.. Enumerable.Range(0, Count).Select(i => new Piece(
            random.NextSingle(), random.NextSingle() * ThrowTime, 0.8f + 0.5f * random.NextSingle(),
            10 + 20 * random.NextSingle(), 200 + 500 * random.NextSingle(), 6 + 6 * random.NextSingle(), i % colors.Length))];
        begin = Stage.Clock.Time;
        Object.Touch();
    }

    public void Stop()
    {
        pieces = [];
        Object.Touch();
    }

    protected internal override bool Hit(Vector2 point, Vector2 size) => false;

    protected internal override void Tick()
    {
        if (!Playing)
            return;
        if (Stage.Clock.Time - begin > ThrowTime + FallTime)
            Stop();
        else
            Object.Touch();
    }

    protected internal override void Draw(Painter painter)
    {
        var time = (float)(Stage.Clock.Time - begin);
        using var paint = painter.Paint(Tint);
        foreach (var piece in pieces)
        {
            var age = time - piece.Start;
            // The slowest piece, at speed 0.8, covers 0.8 * 1.3 / 3.5 = 0.30 of the way each
            // second and is through in 3.4 s. That is within FallTime, so even the last one thrown
            // is gone before Tick stops.
            var fallen = age * piece.Speed / FallTime * 1.3f;
            if (age < 0 || fallen > 1)
                continue;
            painter.Canvas.Save();
            // The way runs from one size above the upper edge to one size below the lower, so
            // pieces don't pop in or out.
            painter.Canvas.Translate(piece.Across * painter.Size.X + piece.Sway * MathF.Sin(age * 3 + piece.Turn),
                fallen * (painter.Size.Y + 2 * piece.Size) - piece.Size);
            painter.Canvas.RotateDegrees(age * piece.Turn);
            painter.Canvas.Scale(1, MathF.Cos(age * piece.Turn / 60));      // it tumbles
            paint.Color = (colors[piece.Color] * Tint).Faded(painter.Opacity).ToSkia();
            painter.Canvas.DrawRect(-piece.Size / 2, -piece.Size / 3, piece.Size, piece.Size * 2 / 3, paint);
            painter.Canvas.Restore();
        }
    }
}
