/*
 * Holds an editable string with a caret and an anchor, changed by keys, typed text, input methods
 * and the pointer. Select starts typing; return, escape, Deselect and OnDisable end it through
 * EndTyping. Typing, pasting and erasing go through Insert, which replaces the selection, and on
 * to Set, which stores the text and raises Changed. Show redraws everything from the fields, so a
 * change of caret, anchor, composed or Typing must be followed by it. Composed text is only drawn,
 * and enters the content when TextTyped brings it.
 */
using System.Globalization;

namespace Vineyard.Scene;

/// <summary>A line of text to type in. Its text is shown by a <see cref="Text"/> below it.</summary>
public sealed partial class InputField : Selectable, IKeyboard, IDrag, ISubmit
{
    const float BlinkTime = 0.53f;

    string content = "", composed = "";
    /// <summary>
    /// Indexes into content, from 0 to its length. The selection lies between them, in either
    /// order; when they are equal nothing is selected.
    /// </summary>
    int caret, anchor;
    double blinkStart;
    Shape? caretShape;
    /// <summary>What is chosen may lie in several parts, and on several lines.</summary>
    readonly List<Shape> selectionShapes = [];
    SceneObject? behind;
    ((string Text, Face, float Size) For, TextLine Line)? written;
    /// <summary>
    /// The label's X without any shift, taken when a single line is first shown. Later shifts are
    /// counted from it.
    /// </summary>
    float? rest;

    public event Action<string>? Changed;
    public event Action? Began;
    /// <summary>Typing has ended: by return, escape, or because something else was selected.</summary>
    public event Action<string>? Ended;
    /// <summary>Return was pressed.</summary>
    public event Action<string>? Submitted;

    /// <summary>Shows the text.</summary>
    public required Text Label { get; init; }
    /// <summary>Shown while there is no text.</summary>
    public Text? Hint { get; init; }
    public int MaxLength { get; set; } = int.MaxValue;
    /// <summary>Shows dots.</summary>
    public bool Secret { get; set; }
    /// <summary>Whether a character may be typed.</summary>
    public Func<char, bool> Accepts { get; set; } = static _ => true;
    public Color SelectionColor { get; set; } = new(0.96f, 0.71f, 0.24f, 0.5f);

    public string Content { get => content; set => Set(value, tell: true); }

    /// <summary>The field has the keyboard now.</summary>
    public bool Typing { get; private set; }

    public void SetWithoutEvent(string text) => Set(text, tell: false);

    public void MoveCaretToEnd() => MoveCaret(content.Length, keepAnchor: false);

    /// <summary>The rectangle of the caret on the canvas, where input methods open their lists.</summary>
    public Vector2 CaretPlace => Label.Object.ToCanvas(new(CaretX(caret) - Label.Object.Pivot.X * Label.Object.Width, 0));

    public override void Select()
    {
        base.Select();
        if (!IsInteractable || Typing)
            return;
        Typing = true;
        (anchor, caret) = (content.Length, 0);      // all is chosen, and a long text still shows its beginning
        Show();
        Began?.Invoke();
    }

    public override void Deselect()
    {
        base.Deselect();
        EndTyping();
    }

    public void Submit()
    {
        if (!Typing)
            Select();
    }

    public override void PointerDown(PointerEvent e)
    {
        base.PointerDown(e);
        if (e.Button != PointerButton.Left || !IsInteractable)
            return;
        if (!Typing)
            Select();
        // Replaces the selection of the whole text that Select has just made.
        caret = anchor = PlaceAt(e.Position);
        Show();
    }

    public void Drag(PointerEvent e)
    {
        if (!Typing || e.Button != PointerButton.Left)
            return;
        caret = PlaceAt(e.Position);
        Show();
    }

    public void TextTyped(string text)
    {
        if (!Typing)
            return;
        composed = "";
        Insert(text);
    }

    public void TextComposed(string text)
    {
        if (!Typing)
            return;
        // The first composed text replaces the selection, as typing would. This already changes
        // the content and raises Changed.
        if (text.Length > 0 && caret != anchor)
            Insert("");
        composed = text;
        Show();
    }

    public void KeyPressed(KeyEvent key)
    {
        // Keys do nothing while text is being composed, so they can't move the caret away from
        // where that text is drawn.
        if (!Typing || composed.Length > 0)
            return;
        switch (key.Key)
        {
            // Left goes back in text that runs to the right, and Right does so in text that runs
            // to the left. Without shift or control, a selection collapses to its nearer end
            // instead of the caret moving by a letter.
            case Key.Left or Key.Right when key.Key == Key.Left != Written(Shown).RunsLeft:
                MoveCaret(key.Control ? WordStart(caret) : key.Shift || caret == anchor ? Before(caret) : Math.Min(caret, anchor), key.Shift);
                break;
            case Key.Left or Key.Right:
                MoveCaret(key.Control ? WordEnd(caret) : key.Shift || caret == anchor ? After(caret) : Math.Max(caret, anchor), key.Shift);
                break;
            case Key.Up or Key.Down when Lines > 1: MoveByLines(key.Key == Key.Up ? -1 : 1, key.Shift); break;
            case Key.Up or Key.Down: Move(key.Key == Key.Up ? Vector2.UnitY : -Vector2.UnitY); break;      // who walks with the arrows isn't caught here
            case Key.Home: MoveCaret(0, key.Shift); break;
            case Key.End: MoveCaret(content.Length, key.Shift); break;
            case Key.Backspace: Erase(key.Control ? WordStart(caret) : Before(caret)); break;
            case Key.Delete: Erase(key.Control ? WordEnd(caret) : After(caret)); break;
            case Key.A when key.Control: (anchor, caret) = (0, content.Length); Show(); break;
            case Key.C when key.Control: Copy(); break;
            case Key.X when key.Control: Copy(); Insert(""); break;
            // Insert drops control characters, so line breaks become blanks first: "a\r\nb"
            // arrives as "a b", not "ab".
            case Key.V when key.Control: Insert(Stage.Input.Clipboard.Text.ReplaceLineEndings(" ")); break;
            case Key.Return:
                Submitted?.Invoke(content);
                EndTyping();
                break;
            case Key.Escape: EndTyping(); break;
        }
    }

    protected internal override void OnEnable()
    {
        base.OnEnable();
        Show();
    }

    protected internal override void OnDisable()
    {
        EndTyping();
        base.OnDisable();
    }

    protected internal override void Tick()
    {
        base.Tick();
        // Seen for the first 0.53 of every 1.06 seconds since blinkStart. Show resets that time,
        // so the caret is seen right after each change.
        if (Typing && caretShape != null)
            caretShape.Enabled = (Stage.Clock.Time - blinkStart) % (2 * BlinkTime) < BlinkTime;
    }

    void EndTyping()
    {
        if (!Typing)
            return;
        // Cleared before the event, so that a Deselect that follows finds typing over and raises
        // no second Ended.
        Typing = false;
        composed = "";
        Show();
        Ended?.Invoke(content);
    }

    void Set(string text, bool tell)
    {
        // Text set from code is cut to MaxLength too, but only Insert asks Accepts.
        text = Shortened(text, MaxLength);
        if (content == text)
            return;
        content = text;
        (caret, anchor) = (Math.Min(caret, text.Length), Math.Min(anchor, text.Length));
        Show();
        if (tell)
            Changed?.Invoke(content);
    }

    void Insert(string text)
    {
        var (from, to) = (Math.Min(caret, anchor), Math.Max(caret, anchor));
        // Selected characters make room for new ones: with MaxLength 5 and two letters of "hello"
        // selected, it is 5 - (5 - 2) = 2.
        var room = MaxLength - (content.Length - (to - from));
        text = Shortened(string.Concat(text.Where(c => !char.IsControl(c) && Accepts(c))), room);
        var changed = content[..from] + text + content[to..];
        // Has to come before Set, which redraws and raises Changed with the new caret.
        caret = anchor = from + text.Length;
        Set(changed, tell: true);
        // Set returns early when the text stays the same, as when a letter replaces itself, but
        // the collapsed selection must still be redrawn.
        Show();
    }

    void Erase(int to)
    {
        // With nothing selected, the piece between the caret and "to" becomes the selection that
        // Insert then removes.
        if (caret == anchor)
            anchor = to;
        Insert("");
    }

    void Copy()
    {
        if (caret != anchor && !Secret)
            Stage.Input.Clipboard.Text = content[Math.Min(caret, anchor)..Math.Max(caret, anchor)];
    }

    void MoveCaret(int to, bool keepAnchor)
    {
        caret = to;
        if (!keepAnchor)
            anchor = caret;
        Show();
    }

    /// <summary>Where the caret may stand: what looks like one letter may be several characters.</summary>
    static IEnumerable<int> Places(string text) => [.. StringInfo.ParseCombiningCharacters(text), text.Length];

    int Before(int at) => Places(content).LastOrDefault(place => place < at);
    int After(int at) => Places(content).FirstOrDefault(place => place > at, content.Length);
    /// <summary>
    /// Cuts only where a caret may stand: an "e" with a combining accent is two characters, so
    /// length 1 leaves nothing rather than a bare "e". A negative length counts as 0.
    /// </summary>
    static string Shortened(string text, int length) => text.Length <= length ? text : text[..Places(text).Last(place => place <= Math.Max(0, length))];

    /// <summary>
    /// Skips blanks first, then the word before them: in "one two " it goes from 8 to 4.
    /// </summary>
    int WordStart(int at)
    {
        while (at > 0 && content[at - 1] == ' ')
            at--;
        while (at > 0 && content[at - 1] != ' ')
            at--;
        return at;
    }

    /// <summary>
    /// Skips the rest of the word, then the blanks after it: in "one two" it goes from 0 to 4.
    /// </summary>
    int WordEnd(int at)
    {
        while (at < content.Length && content[at] != ' ')
            at++;
        while (at < content.Length && content[at] == ' ')
            at++;
        return at;
    }

    /// <summary>
    /// One dot for each character keeps indexes into content valid in the shown text.
    /// </summary>
    string Shown => Secret ? new string('•', content.Length) : content;

    string WithComposed => composed.Length > 0 ? Shown.Insert(caret, composed) : Shown;

    float CaretX(int at) => Written(Shown).CaretAt(Math.Min(at, content.Length));

    /// <summary>
    /// Remembers the last line measured, as one redraw asks for the same text several times. Face
    /// and size are part of the key because the widths depend on them.
    /// </summary>
    TextLine Written(string text)
    {
        var asked = (text, Label.Face, Label.FontSize);
        if (written is { } known && known.For == asked)
            return known.Line;
        var line = Label.LineOf(text);
        written = (asked, line);
        return line;
    }

    int PlaceAt(Vector2 canvasPoint)
    {
        // FromCanvas counts from the pivot, the caret places from the left edge: with pivot 0.5
        // and width 200, -100 becomes 0.
        var point = Label.Object.FromCanvas(canvasPoint) + Label.Object.Pivot * new Vector2(Label.Object.Width, Label.Object.Height);
        return Lines > 1 ? PlaceInLines(point) : Places(content).MinBy(i => Math.Abs(CaretX(i) - point.X));
    }

    void Show()
    {
        if (!Live)
            return;
        Label.MayOverflow = true;
        Label.Wraps = false;
        Label.Align = Align.Start;
        Label.Content = KeepLastBlanks(WithComposed);
        if (Hint.Exists())
            Hint.Enabled = Label.Content.Length == 0;

        // Both are made at the first showing and then reused. ShowLines and ShowSelection rely on
        // them.
        caretShape ??= Label.Object.Add("Caret").Add(new Shape { CatchesPointer = false });
        behind ??= AddBehind(Label.Object);
        var height = Label.FontSize * 1.3f;
        var top = (Label.Object.Height - height) / 2;
        caretShape.Color = Label.Color;
        caretShape.Enabled = Typing;
        caretShape.At(Written(WithComposed).CaretAt(caret + composed.Length) - 0.5f, top, 1, height);
        blinkStart = Stage.Clock.Time;
        if (Lines > 1)
            ShowLines();
        else
        {
            ShowSelection(Written(Shown).Between(Math.Min(caret, anchor), Math.Max(caret, anchor)).Select(part => (part.Left, top, part.Width, height)));
            ShowCaretsSurroundings();
        }

        // Has to come last: the label may just have been shifted, and the selection shapes under
        // "behind" must move with it.
        var label = Label.Object;
        (behind.AnchorMin, behind.AnchorMax, behind.Pivot) = (label.AnchorMin, label.AnchorMax, label.Pivot);
        (behind.AnchoredPosition, behind.SizeDelta) = (label.AnchoredPosition, label.SizeDelta);
    }

    /// <summary>A long text moves so that the caret stays in the room of the label.</summary>
    void ShowCaretsSurroundings()
    {
        var label = Label.Object;
        rest ??= label.AnchoredPosition.X;
        var (room, length) = (label.Width, Written(WithComposed).Width);
        var at = Written(WithComposed).CaretAt(caret + composed.Length);
        // Keeps the earlier shift while the text still fills the room, then moves just enough to
        // show the caret: with room 100, length 250, the caret at 180 and no shift yet, it becomes
        // -80.
        var shift = Math.Clamp(label.AnchoredPosition.X - rest.Value, Math.Min(0, room - length), 0);
        if (Typing)
            shift = Math.Clamp(shift, -at, Math.Max(-at, room - at));
        label.AnchoredPosition = label.AnchoredPosition with { X = rest.Value + (Typing ? shift : 0) };
    }

    /// <summary>A text leaves out the blanks at its end, which stand at the left of what runs to the left.</summary>
    string KeepLastBlanks(string text) =>
        text.EndsWith(' ') && Written(text).RunsLeft ? text.TrimEnd(' ').PadRight(text.Length, '\u00A0') : text;

    void ShowSelection(IEnumerable<(float X, float Y, float Width, float Height)> parts)
    {
        // Shapes are reused from one call to the next, and those left over are only disabled.
        // Without typing there are no parts, so all of them go dark.
        var used = 0;
        foreach (var (x, y, width, height) in Typing ? parts : [])
        {
            if (used == selectionShapes.Count)
                selectionShapes.Add(behind!.Add("Selection").Add(new Shape { CatchesPointer = false }));
            selectionShapes[used].Color = SelectionColor;
            selectionShapes[used].Enabled = true;
            selectionShapes[used++].At(x, y, width, height);
        }
        foreach (var shape in selectionShapes.Skip(used))
            shape.Enabled = false;
    }

    static SceneObject AddBehind(SceneObject label)
    {
        var behind = label.Parent!.Add("Behind " + label.Name);
        behind.SiblingIndex = label.SiblingIndex;
        return behind;
    }
}
