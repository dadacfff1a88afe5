namespace Vineyard.Client.Look;

/// <summary>Words on the scene itself stand on a dark pill.</summary>
public static class DarkPills
{
    /// <summary>What a thing is or does, in a few words beside the pointer. Long ones are broken into lines.</summary>
    public static TooltipBox AddTooltip(this IElement parent, string name, Words words)
    {
        var pill = parent.AddShape(name, Palette.Prompt);
        (pill.Radius, pill.CatchesPointer) = (TooltipBox.Height / 2, false);
        (pill.Line, pill.LineWidth, pill.LineInside) = (Palette.TextOnDark.WithAlpha(0.3f), 0.8f, true);    // seen on the dark bar too
        var tip = pill.Object.Add(new TooltipBox(pill.AddText("Label", default, Lettering.Tooltip, Palette.TextOnDark).Fill(TooltipBox.Inset - 1, 0, TooltipBox.Inset - 1, 0)));
        tip.Words = words;
        return tip;
    }

    /// <summary>The line that tells the player what to do next.</summary>
    public static Prompt AddPrompt(this IElement parent, string name)
    {
        var pill = parent.AddShape(name, Palette.Prompt).Sized(Sizes.Prompt.X, Sizes.Prompt.Y);
        pill.Radius = Radius.Pill;
        pill.Shadows = [new(0, 1.8f, 2.2f, Palette.Ink.WithAlpha(0.4f))];
        pill.CatchesPointer = false;
        var room = pill.Object.Add("Room").Fill(8, 0, 8, 0);
        room.Add<Clip>();
        return pill.Object.Add(new Prompt(room.AddText("Label", default, Lettering.Prompt, Palette.TextOnDark).Fill().With(label => label.Wraps = false)));
    }
}

/// <summary>A small dark pill, as large as its text.</summary>
public sealed class TooltipBox(Text label) : Component, IFollowsLanguage
{
    internal const float Height = 25, Inset = 14, Usual = 220;

    /// <summary>Longer lines are broken.</summary>
    public float Widest { private get; set; } = Usual;

    public Words Words
    {
        get => label.Words;
        set
        {
            (label.Words, label.Balanced) = (value, true);
            Relocalized();
        }
    }

    public void Relocalized()
    {
        var size = label.Measure(Widest);
        Object.Resize(new(size.X + 2 * Inset, size.Y + Height - 14));
    }
}

/// <summary>A dark pill with one line. A new text slides in from the right; one that is too long goes on running by.</summary>
public sealed class Prompt(Text label) : Component, IFollowsLanguage
{
    const float Reading = 20, Hurrying = 60;        // units a second
    const float Paling = 0.3f;                      // seconds

    Tween? sliding;
    string said = "";

    /// <summary>Without words it fades away with the last ones.</summary>
    public Words Words
    {
        get;
        set
        {
            field = value;
            if (!value.IsEmpty)
                label.Words = value;
            Relocalized();
        }
    }

    public void Relocalized()
    {
        // Words that are said again before a frame has gone by without them stay where they are.
        if (Words.IsEmpty || Words.ToString() == said)
            return;
        said = Words.ToString();
        (label.LetterWidth, label.FontSize) = (FontWidth.Normal, Lettering.Prompt.Size);
        if (label.PreferredSize.X > Room)
            label.FontSize--;
        if (label.PreferredSize.X > Room)
            label.LetterWidth = FontWidth.SemiCondensed;
        if (label.PreferredSize.X > Room)
            label.LetterWidth = FontWidth.Condensed;
        label.Object.SizeDelta = new(Math.Max(0, label.PreferredSize.X - Room), 0);
        Left = Room;
        sliding?.Stop();
        sliding = Tween(Times.Message, Ease.QuadOut).To(() => Left, left => Left = left, 0).OnComplete(() => sliding = null);
    }

    float Room => label.Object.Parent!.Width;

    float Left
    {
        get => label.Object.AnchoredPosition.X - label.Object.SizeDelta.X / 2;
        set => label.Object.AnchoredPosition = new(value + label.Object.SizeDelta.X / 2, 0);
    }

    protected override void Tick()
    {
        if (Words.IsEmpty)
            said = "";
        var group = Object.GetOrAdd<CanvasGroup>();
        group.Opacity = Words.IsEmpty ? Math.Max(0, group.Opacity - Stage.Clock.Delta / Paling) : 1;
        var width = label.Object.Width;
        if (sliding != null || width <= Room)
            return;
        Left = Left < -width ? Room : Left - Stage.Clock.Delta * (Left > 0 || Left < Room - width ? Hurrying : Reading);
    }
}
