namespace Vineyard.Client.Look;

/// <summary>Words on the scene itself stand on a dark pill.</summary>
public static class DarkPills
{
    /// <summary>What a thing is or does, in a few words beside the pointer. Long ones are broken into lines.</summary>
    public static Tooltip AddTooltip(this IElement parent, string name, Words words)
    {
        var pill = parent.AddShape(name, Palette.Prompt);
        (pill.Radius, pill.CatchesPointer) = (Tooltip.Height / 2, false);
        var tip = pill.Object.Add(new Tooltip(pill.AddText("Label", default, new(10.5f, FontWeight.SemiBold), Palette.TextOnDark).Fill()));
        tip.Words = words;
        return tip;
    }

    /// <summary>The line that tells the player what to do next.</summary>
    public static Prompt AddPrompt(this IElement parent, string name)
    {
        var pill = parent.AddShape(name, Palette.Prompt).Sized(Sizes.Prompt.X, Sizes.Prompt.Y);
        (pill.Radius, pill.Shadows, pill.CatchesPointer) = (Radius.Pill, [new(0, 1.8f, 2.2f, Palette.Ink.WithAlpha(0.4f))], false);
        var room = pill.Object.Add("Room").Fill(8, 0, 8, 0);
        room.Add<Clip>();
        return pill.Object.Add(new Prompt(room.AddText("Label", default, Lettering.Prompt, Palette.TextOnDark).Fill()));
    }
}

/// <summary>A small dark pill, as large as its text.</summary>
public sealed class Tooltip(Text label) : Component
{
    internal const float Height = 25;
    const float Inset = 14, Widest = 220;

    public Words Words
    {
        get => label.Words;
        set
        {
            (label.Words, label.Balanced) = (value, true);
            var size = label.Measure(Widest);
            Object.Resize(new(size.X + 2 * Inset, size.Y + Height - 14));
        }
    }
}

/// <summary>A dark pill with one line. A new text slides in from the right.</summary>
public sealed class Prompt(Text label) : Component
{
    Tween? sliding;

    public Words Words
    {
        get => label.Words;
        set
        {
            label.Words = value;
            label.Object.AnchoredPosition = new(Object.Width, 0);
            sliding?.Stop();
            sliding = Stage.Tween(Times.Message, Ease.QuadOut).AnchoredPosition(label.Object, Vector2.Zero);
        }
    }
}
