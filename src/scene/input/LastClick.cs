namespace Vineyard.Scene;

/// <summary>
/// The last click. The second half of a double click may find what the first has brought to its place: nobody has seen that yet, so it was meant
/// for what lay there before.
/// </summary>
sealed class LastClick(SceneObject taker, PointerEvent click)
{
    /// <summary>Seconds and canvas units between the two halves of a double click. Later a press may already be an answer to what has come.</summary>
    const float Pause = 0.3f, Reach = 8;

    readonly string path = taker.Path;
    readonly MovesUp? list = taker.GetAbove<MovesUp>();
    readonly PointerButton button = click.Button;
    readonly bool chosen = IsChosen(taker);

    public SceneObject Taker => taker;
    public Vector2 Place { get; } = click.Position;

    /// <summary>When the player saw what came of it, in real time. Nothing until the frame has been shown.</summary>
    public double? SeenSince { get; set; }

    public bool IsDoubledBy(PointerEvent press, double now) =>
        press.Button == button && (press.Position - Place).Length() < Reach && !(now - SeenSince >= Pause);

    /// <summary>It took the click itself, is the same drawn anew, or the next of a list.</summary>
    public bool IsMeantFor(SceneObject? o) => o != null && (o == taker || o.Path == path || list.Exists() && o.GetAbove<MovesUp>() == list);

    /// <summary>It has chosen an object, or let it go: the second half would take that back.</summary>
    public bool HasTurned(SceneObject? o) => IsChosen(o) != chosen;

    static bool IsChosen(SceneObject? o) => o?.Get<Selectable>() is { IsChosen: true };
}

/// <summary>A list from which one after another is taken: the next moves up, and a quick press is meant for it.</summary>
public sealed class MovesUp : Component;
