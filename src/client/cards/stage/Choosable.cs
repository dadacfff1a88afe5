namespace Vineyard.Client.Cards;

/// <summary>How a decision marks a thing. The marks are the same for plates, fields, cards and beads.</summary>
public enum Mark
{
    /// <summary>It is only shown.</summary>
    Plain,
    May,
    Chosen,
    /// <summary>Chosen, but it doesn't fit.</summary>
    Bad,
    /// <summary>It can't be chosen. A tag with a lock says why.</summary>
    Shut,
    /// <summary>It will come when the player confirms.</summary>
    Coming,
}

/// <summary>Something on a decision's stage that may be chosen, and shows by its <see cref="Mark"/> whether it can be and is.</summary>
public sealed class Choosable : Button
{
    const float Lift = 1.5f;

    readonly Shape ring;
    readonly Shape? paper, pallor;
    readonly SceneObject body, badge;
    readonly float radius;
    readonly bool round;
    Mark mark;
    Words letter;

    internal Choosable(SceneObject root, float radius, bool onPaper)
    {
        (this.radius, round, Colors, Interactable) = (radius, radius == Radius.Pill, StateColors.None, false);
        body = root.Add("Body").Fill();
        ring = body.AddBox("Ring", Color.Clear, radius).Hidden();
        var still = body.Add("Still").Fill();
        if (round || onPaper)
            paper = still.AddBox("Paper", Palette.Paper, radius).Fill().Hidden(round);
        if (onPaper)
            paper!.Grained(0.35f).Shadows = Shadows.Plate;
        if (onPaper)
            still.Add<DrawnOnce>();
        Content = still.Add("Content").Fill();
        if (onPaper)
            pallor = still.AddBox("Pallor", Palette.Pallor, radius).Fill().Hidden();
        Over = body.Add("Over").Fill();
        badge = body.Add("Badge").Fill();
        StateChanged += state => body.AnchoredPosition = new(0, state switch { WidgetState.Highlighted => Lift, WidgetState.Pressed => -1, _ => 0 });
    }

    public override bool IsChosen => Interactable && mark is Mark.Chosen or Mark.Bad;

    /// <summary>What is seen of the thing. It pales when it can't be chosen.</summary>
    public SceneObject Content { get; }
    /// <summary>The mark around it.</summary>
    public SceneObject Ring => ring.Object;
    /// <summary>For tags, which never pale.</summary>
    public SceneObject Over { get; }

    /// <summary>Setting it also tells whether the thing can be pressed.</summary>
    public Mark Mark
    {
        get => mark;
        set => SetMark(value, pressable: value is Mark.May or Mark.Chosen or Mark.Bad);
    }

    /// <summary>Stands in place of the tick, where picks have names.</summary>
    public Words Letter
    {
        set
        {
            letter = value;
            Show();
        }
    }

    /// <summary>For what looks as if it couldn't be chosen and yet answers to a press.</summary>
    public void SetMark(Mark value, bool pressable)
    {
        Interactable = pressable;
        if (mark == value)
            return;
        mark = value;
        Show();
    }

    void Show()
    {
        var picked = mark is Mark.Chosen or Mark.Bad;
        if (pallor != null)
            pallor.Hidden(mark != Mark.Shut);
        else
            Content.Faded(mark == Mark.Shut ? 0.45f : 1);
        ShowRing(picked);
        if (round)
        {
            paper!.Fill(mark == Mark.Bad ? -1.8f : -0.7f).Hidden(mark is Mark.Plain or Mark.Coming);
        }
        else if (paper != null)
        {
            paper.Fill = mark == Mark.Shut ? Palette.NotNow : mark == Mark.Coming ? Palette.Coming
                : mark == Mark.Chosen ? Palette.ChosenPlace : Palette.Paper;
            paper.Shadows = mark is Mark.Shut or Mark.Coming ? Shadows.None : Shadows.Plate;
        }

        badge.DestroyAllChildren();
        // A card's title runs up to its corner, so the tick stands further out there.
        var (size, x, y) = round || Object.Width < 40 ? (14f, 1.5f, 2f) : paper != null ? (21, -4, 4) : (21, 0, 2);
        if (picked)
            badge.AddTick(size, mark == Mark.Bad, letter).CentredAt(x, y, size, size, from: 1);
        if (mark == Mark.Coming)
            badge.AddPlus().CentredAt(1, round ? 2 : -1, round ? 13 : 15, round ? 13 : 15, from: 1);
    }

    void ShowRing(bool picked)
    {
        var width = mark switch { Mark.May => round ? 3 : Stroke.Chosen, Mark.Coming => round ? 4 : 3, _ => round ? 4.8f : Stroke.ChosenLarge };
        ring.Fill(-width).Hidden(mark is Mark.Plain or Mark.Shut).Radius = radius + width;
        ring.Fill = mark switch { Mark.Bad => Palette.Refusal, Mark.Coming => Palette.Coming, _ => Palette.Gold };
        (ring.Line, ring.LineWidth) = mark == Mark.Coming ? (Palette.Gain, 2) : (picked ? Palette.Ink : Color.Clear, Stroke.Ink);
        ring.Dashes = mark == Mark.Coming ? Sketch.ComingDashes : null;
        ring.Shadows = mark switch { Mark.May => Shadows.GlowUsable, Mark.Chosen => round ? Shadows.GlowBead : Shadows.GlowPlate, _ => Shadows.None };
    }
}

public static class Choosables
{
    /// <summary>A plate of paper.</summary>
    public static Choosable AddChoicePlate(this IElement parent, string name) => Add(parent, name, Radius.Plate, onPaper: true);

    /// <summary>Only the marks, around what brings its own paper: a card, a vine. With <see cref="Radius.Pill"/> it is a bead's.</summary>
    public static Choosable AddChoiceFrame(this IElement parent, string name, float radius) => Add(parent, name, radius, onPaper: false);

    /// <summary>The marks around what will come. The pointer goes through them.</summary>
    public static Choosable AddComing(this IElement parent, string name, float radius) => parent.AddChoiceFrame(name, radius).With(frame =>
    {
        frame.Mark = Mark.Coming;
        frame.Object.Add<DrawnOnce>();
        frame.Object.Add(new CanvasGroup { BlocksPointer = false });
    });

    /// <summary>A card that may be chosen.</summary>
    public static Choosable AddChoiceCard(this IElement parent, string name, korvo.Logic.QLN.SpecificCardType id, float scale)
    {
        var frame = parent.AddChoiceFrame(name, Radius.Card * scale).Sized(Sizes.Card.X * scale, Sizes.Card.Y * scale);
        TemplateHolder.GetCard(id).Centred(Sizes.Card.X, Sizes.Card.Y).Scaled(scale).Object.SetParent(frame.Content);
        frame.Content.GetOrAdd<CanvasGroup>().BlocksPointer = false;
        return frame;
    }

    static Choosable Add(IElement parent, string name, float radius, bool onPaper)
    {
        var root = parent.AddShape(name, Color.Clear).Object;
        root.Add(new FocusRing { Radius = radius, Distance = Stroke.ChosenLarge + Stroke.FocusGap + Stroke.Focus });
        return root.Add(new Choosable(root, radius, onPaper));
    }
}
