namespace Vineyard.Client.Toolkit;

/// <summary>Lets a text that is too long for its box run by, over and over: its object carries copies of the text, one after the other.</summary>
public sealed class ScrollText(params IReadOnlyList<Text> textFields) : Component
{
    double lastReset;

    /// <summary>Units a second.</summary>
    public float ScrollSpeed { get; init; } = 60;
    /// <summary>Seconds of rest before each round.</summary>
    public float ScrollBreak { get; init; } = 3;

    /// <summary>From one copy to the next.</summary>
    float Distance => Math.Abs(textFields[1].Object.LocalPosition.X - textFields[0].Object.LocalPosition.X);

    public void SetText(Words text)
    {
        foreach (var field in textFields)
            (field.Words, field.MayOverflow) = (text, true);
        Reset();
    }

    public void Reset()
    {
        Object.AnchoredPosition = Vector2.Zero;
        lastReset = Stage.Clock.Time;
    }

    protected override void OnEnable() => Reset();

    protected override void Tick()
    {
        if (Stage.Clock.Time - lastReset < ScrollBreak)
            return;
        Object.AnchoredPosition -= new Vector2(ScrollSpeed * Stage.Clock.Delta, 0);
        if (Object.AnchoredPosition.X <= -Distance)
            Reset();
    }
}

/// <summary>Lets the picture on its object run by without an end, once round in some seconds.</summary>
public sealed class TextureScroll(Vector2 direction, float duration) : Component
{
    protected override void Tick()
    {
        var image = Object.Get<Image>()!;
        var place = -direction * EasingHelper.Lin(Stage.Clock.DecorTime, duration, 1);
        image.Part = SkiaSharp.SKRect.Create(place.X, -place.Y, image.Part.Width, image.Part.Height);
    }
}
