namespace Vineyard.Client.Table;

/// <summary>Lets the board step back, blurred and under a veil, as long as any view that lies over it asks for that.</summary>
public sealed class BackgroundFadeManager : qvSceneSingleton<BackgroundFadeManager>
{
    [Flags]
    public enum Mode
    {
        Fade = 1,
        Block = 2,
        /// <summary>Bar, hand and own column stay over the veil.</summary>
        KeepTable = 4,

        /// <summary>For what is only looked at: all of the table lies under the veil.</summary>
        View = Fade | Block,
        Decision = View | KeepTable,
    }

    readonly OrderedDictionary<object, Mode> callers = new(ReferenceEqualityComparer.Instance);

    public required SceneObject Veil { private get; init; }
    /// <summary>Where what may be lifted lies while it is part of the board, and while it is over the veil.</summary>
    public required (SceneObject Low, SceneObject High) Shelves { private get; init; }
    public required SceneObject Column { private get; init; }
    public required SceneObject Hand { private get; init; }
    public required ActionBar Bar { private get; init; }

    /// <summary>The parlour hides the board, and the bar stands on its counter.</summary>
    public bool Curtained { get; set { field = value; Arrange(); } }

    public bool Fading => Asked(Mode.Fade);
    public bool Blocking => Asked(Mode.Block);

    /// <summary>The latest caller decides what stays in sight. To call again changes the caller's mode.</summary>
    public void AddCaller(object caller, Mode mode)
    {
        callers[caller] = mode;
        Arrange();
    }

    public void RemoveCaller(object caller, Mode mode = Mode.Decision)
    {
        if (!callers.TryGetValue(caller, out var asked)) return;
        if ((asked & ~mode & Mode.View) == 0) callers.Remove(caller);
        else callers[caller] = asked & ~(mode & Mode.View);
        Arrange();
    }

    public void Clear()
    {
        callers.Clear();
        Arrange();
    }

    bool Asked(Mode mode) => callers.Values.Any(asked => asked.HasFlag(mode));

    void Arrange()
    {
        var mode = callers.Count > 0 ? callers.GetAt(callers.Count - 1).Value : 0;
        var table = mode.HasFlag(Mode.KeepTable);
        Lift(Column, table);
        Lift(Hand, table);
        Lift(Bar.Object, Curtained || table);
        Column.GetOrAdd<CanvasGroup>().BlocksPointer = !table;      // to read, not to press
        Bar.Show(Curtained && !table ? BarPose.Parlour : BarPose.Table, onDark: Fading);
        Veil.Active = Fading; // SKELETON backdrop
    }

    void Lift(SceneObject part, bool high)
    {
        part.SetParent(high ? Shelves.High : Shelves.Low);
        part.BringToFront();
    }
}
