namespace Vineyard.Scene;

/// <summary>One of several entries, chosen from a list that opens over everything else.</summary>
public class Dropdown : Selectable, IPointerClick, ISubmit
{
    readonly List<Words> options = [];
    int value;
    Vector2 openedAt;

    public event Action<int>? Changed;

    /// <summary>Shows the chosen entry.</summary>
    public Text? Caption { get; set; }
    /// <summary>Makes one entry of the open list: its object gets the entry's number and text. The list adds the toggle.</summary>
    public required Func<int, Words, SceneObject> MakeEntry { get; init; }
    /// <summary>Makes the sheet on which the entries stand.</summary>
    public Func<SceneObject>? MakeSheet { get; init; }
    /// <summary>For a field that lies in front of the stage's overlay, where lists open otherwise. It fills the window.</summary>
    public SceneObject? ListParent { get; set; }
    public float EntryHeight { get; set; } = 24;
    public int MostShown { get; set; } = 8;

    public IReadOnlyList<Words> Options
    {
        get => options;
        set
        {
            var copy = value.ToArray();
            options.Clear();
            options.AddRange(copy);
            Set(this.value, tell: false);
            ShowCaption();
        }
    }

    public int Value { get => value; set => Set(value, tell: true); }
    /// <summary>The open list.</summary>
    public SceneObject? List { get; private set; }

    public void SetWithoutEvent(int value) => Set(value, tell: false);

    public void PointerClick(PointerEvent e)
    {
        if (e.Button == PointerButton.Left)
            Submit();
    }

    public void Submit()
    {
        if (!IsInteractable)
            return;
        Use(List.Exists() ? Close : Open);
    }

    public void Open()
    {
        if (List.Exists() || options.Count == 0)
            return;
        List = CreateList();
        openedAt = Object.Corner(0, 0);
    }

    public void Close()
    {
        List?.Destroy();
        List = null;
    }

    protected internal override void OnEnable()
    {
        base.OnEnable();
        ShowCaption();
    }

    protected internal override void OnDisable()
    {
        Close();
        base.OnDisable();
    }

    protected internal override void Tick()
    {
        base.Tick();
        // The list doesn't follow when a new size of the window moves the field.
        if (List.Exists() && Object.Corner(0, 0) != openedAt)
            Close();
    }

    /// <summary>Makes the open list. Deriving classes may do more with it.</summary>
    protected virtual SceneObject CreateList()
    {
        var overlay = ListParent ?? Stage.Overlay;
        var list = overlay.Add(Object.Name + " list").Fill();
        list.Add(new Shape(Color.Clear));
        list.Add(new Modal { Cancel = Close });
        list.Add(new Button(Close) { Colors = StateColors.None });      // a click beside the list closes it

        var size = new Vector2(Object.Width, Math.Min(options.Count, MostShown) * EntryHeight);
        var sheet = MakeSheet?.Invoke() ?? new SceneObject("Sheet");
        sheet.SetParent(list);
        var (below, above) = (Object.Corner(0, 0), Object.Corner(0, 1));
        var opensUp = below.Y < size.Y && above.Y + size.Y < Stage.Screen.Height;
        sheet.At(below.X, Stage.Screen.Height - (opensUp ? above.Y + size.Y : below.Y), size.X, size.Y);
        sheet.GetOrAdd<Clip>();
        var content = sheet.Add("Entries").At(0, 0, size.X, options.Count * EntryHeight);
        var view = sheet.Add(new ScrollView { Content = content });
        for (var i = 0; i < options.Count; i++)
        {
            var index = i;
            var entry = MakeEntry(i, options[i]);
            entry.SetParent(content);
            entry.At(0, i * EntryHeight, size.X, EntryHeight);
            var toggle = entry.Get<Toggle>() ?? entry.Add<Toggle>();
            toggle.SetWithoutEvent(i == value);
            toggle.Changed += _ => Choose(index);
        }
        if (value < content.Children.Count)
            view.Reveal(content.Children[value]);
        return list;
    }

    void Choose(int index)
    {
        if (!List.Exists())
            return;
        Close();
        Value = index;
    }

    void Set(int wanted, bool tell)
    {
        wanted = Math.Clamp(wanted, 0, Math.Max(0, options.Count - 1));
        if (value == wanted)
            return;
        value = wanted;
        ShowCaption();
        if (tell)
            Changed?.Invoke(value);
    }

    void ShowCaption()
    {
        if (Caption.Exists() && value < options.Count)
            Caption.Words = options[value];
    }
}
