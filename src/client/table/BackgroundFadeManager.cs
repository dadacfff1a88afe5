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
        /// <summary>The bar alone does.</summary>
        KeepBar = 8,

        /// <summary>For what is only looked at: all of the table lies under the veil.</summary>
        View = Fade | Block,
        Decision = View | KeepTable,
        /// <summary>For a stage that needs the whole width: a rival's move, or a row of cards.</summary>
        Wide = View | KeepBar,
    }

    const float BesideTheBar = -325;

    readonly OrderedDictionary<object, Mode> callers = new(ReferenceEqualityComparer.Instance);

    public required Backdrop Veil { private get; init; }
    /// <summary>Where what may be lifted lies while it is part of the board, and while it is over the veil.</summary>
    public required (SceneObject Low, SceneObject High) Shelves { private get; init; }
    public required SceneObject Column { private get; init; }
    public required SceneObject Hand { private get; init; }
    public required ActionBar Bar { private get; init; }

    /// <summary>Parents are chosen: the parlour hides the board, and the bar stands on its counter.</summary>
    public bool Curtained
    {
        get;
        set
        {
            field = value;
            Arrange();
        }
    }

    /// <summary>The papa's gift is chosen: the mama's cards lie on the counter, for they tell what is needed.</summary>
    public bool ShowsHand
    {
        get;
        set
        {
            field = value;
            Arrange();
        }
    }

    public bool Fading => Asked(Mode.Fade);
    public bool Blocking => Asked(Mode.Block);
    /// <summary>Neither parlour nor veil lies over the own column.</summary>
    public bool ColumnInSight => Column.Parent == Shelves.High || !Curtained && !Fading;

    /// <summary>The latest caller decides what stays in sight. To call again changes the caller's mode.</summary>
    public void AddCaller(object caller, Mode mode)
    {
        callers[caller] = mode;
        Arrange();
    }

    /// <summary>Ends what a caller has asked for. One that ends only the fade or only the block stays with the other.</summary>
    public void RemoveCaller(object caller, Mode mode = Mode.Decision)
    {
        if (!callers.TryGetValue(caller, out var asked))
            return;
        var left = asked & ~(mode & Mode.View);
        if (left.HasFlag(Mode.Fade) || left.HasFlag(Mode.Block))
            callers[caller] = left;
        else
            callers.Remove(caller);
        Arrange();
    }

    public void Clear()
    {
        callers.Clear();
        Arrange();
    }

    protected override void Tick()
    {
        if (!Veil.Object.Active)
            return;
        var group = Veil.Object.Get<CanvasGroup>()!;
        group.Opacity += (Fading ? 2 : -2) * Stage.Clock.Delta / Math.Max(Times.D, 1e-4f);
        if (group.Opacity > 0 || callers.Count > 0)
            return;
        Veil.Hidden();
        Arrange();
    }

    bool Asked(Mode mode) => callers.Values.Any(asked => asked.HasFlag(mode));

    void Arrange()
    {
        var latest = callers.Count > 0 ? callers.GetAt(callers.Count - 1).Value : 0;
        var deciding = latest.HasFlag(Mode.KeepTable);
        Veil.CatchesPointer = Blocking;
        Veil.Object.Active |= callers.Count > 0;
        Column.GetOrAdd<CanvasGroup>().BlocksPointer = !deciding;       // to read, not to press

        // What was lifted isn't in the veil's picture, so it comes down only when that has faded.
        var fadingOut = callers.Count == 0 && Veil.Object.Active;
        var lifted = deciding || fadingOut && Column.Parent == Shelves.High;
        Lift(Column, lifted);
        Lift(Hand, lifted || ShowsHand);
        Hand.AnchoredPosition = new(ShowsHand && !deciding ? BesideTheBar : 0, 0);
        Lift(Bar.Object, lifted || Curtained || latest.HasFlag(Mode.KeepBar) || fadingOut && Bar.Object.Parent == Shelves.High);
        Bar.Show(Curtained && !deciding ? BarPose.Parlour : BarPose.Table, onDark: Fading);
    }

    void Lift(SceneObject part, bool high)
    {
        var shelf = high ? Shelves.High : Shelves.Low;
        if (part.Parent == shelf)
            return;
        part.SetParent(shelf);
        Bar.Object.BringToFront();
        Veil.Retake();
    }
}
