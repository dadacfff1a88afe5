using korvo.Logic.QLN;
using Vineyard.Client.Cards;

namespace Vineyard.Client.Decisions;

/// <summary>What a decision adds to the sheet of a crush pad or a cellar.</summary>
public sealed record RackLook
{
    /// <summary>Heads each third of a crush pad.</summary>
    public Func<int, Piece?>? Head { get; init; }
    /// <summary>The lowest value that will do in a row: a green band lies under it and all above.</summary>
    public Func<int, int?>? Band { get; init; }
    /// <summary>Stands in a row's free places at the left.</summary>
    public Func<int, Piece?>? Beside { get; init; }
    /// <summary>Stands below a row's name.</summary>
    public Func<int, Piece?>? Worth { get; init; }
    /// <summary>Whether a third of the cellar lowers or stops the wine.</summary>
    public Func<int, bool>? Limits { get; init; }
    public bool AllBuilt { get; init; }
    /// <summary>Tokens that look shut can be pressed all the same.</summary>
    public bool PressesShut { get; init; }
    public IReadOnlyCollection<Token> Coming { get; init; } = [];
}

/// <summary>A player's crush pad or cellar. Both have the same nine columns, so that a grape stands over the wine of its value.</summary>
public sealed partial class TokenRack
{
    readonly SceneObject back, beads;
    readonly Dictionary<Token, Choosable> buttons = [];
    readonly bool wines;
    readonly float top, head, pitch, size;

    TokenRack(SceneObject scene, bool wines, float top, float head, float pitch)
    {
        (this.wines, this.top, this.head, this.pitch, size) = (wines, top, head, pitch, pitch > 50 ? 36 : 27);
        var rack = scene.Add(wines ? "Cellar" : "CrushPad").Fill();
        back = rack.Add("Back").Fill();
        back.Add<DrawnOnce>();
        beads = rack.Add("Beads").Fill();
        Over = rack.Add("Over").Fill();
    }

    public event Action<Token>? Pressed;

    /// <summary>For arcs and tags; it counts as the scene does, and is emptied with each showing.</summary>
    public SceneObject Over { get; }

    public IEnumerable<Token> Places =>
        from row in Enumerable.Range(0, Rows) from value in Enumerable.Range(1, 9) where value >= Lowest(row) select new Token(wines, row, value);

    int Rows => wines ? 4 : 2;

    public static TokenRack CrushPad(SceneObject scene, float top, float pitch = 36, bool headed = false) => new(scene, false, top, headed ? 34 : 5, pitch);
    public static TokenRack Cellar(SceneObject scene, float top, float pitch = 36) => new(scene, true, top, 26, pitch);

    public static float Column(int value) => 128 + (value - 1) * 54 + (value - 1) / 3 * 5;
    public float Row(int type) => top + head + pitch * (type + 0.5f);

    public void Show(Player player, Func<Token, Mark>? markOf = null, RackLook? look = null)
    {
        look ??= new();
        DrawBack(player, look);
        Over.DestroyAllChildren();
        foreach (var token in Places)
        {
            var coming = look.Coming.Contains(token);
            if (!coming && !token.IsWith(player))
            {
                buttons.GetValueOrDefault(token)?.Hidden();
                continue;
            }
            var mark = coming ? Mark.Coming : markOf?.Invoke(token) ?? Mark.Plain;
            ButtonOf(token).CentredAt(Column(token.Value), Row(token.Type), size, size).Faded(1).Hidden(false)
                .SetMark(mark, pressable: mark is Mark.May or Mark.Chosen or Mark.Bad || mark == Mark.Shut && look.PressesShut);
        }
    }

    /// <summary>The dotted way that a token slides down its row, from the value it would have to the one it gets.</summary>
    public void ShowSlide(int type, int from, int to, Color color)
    {
        var (start, end, y) = (Column(from), Column(to), Row(type));
        Over.AddStroke("Slide", $"M{start - 6} {y - 14}Q{(start + end) / 2 + 8} {y - 28} {end + 25} {y - 14}", color, 1.8f, [1, 3.6f]);
        Over.AddStroke("Tip", $"M{end + 27} {y - 20}l-3 6.5l7 1", color, 1.8f);
    }

    /// <summary>Lets a token come out of nothing, unless it is there. Tells whether anything changes.</summary>
    public bool FadeIn(Token token, float seconds)
    {
        if (!Places.Contains(token) || IsShown(token))
            return false;
        var button = ButtonOf(token).CentredAt(Column(token.Value), Row(token.Type), size, size).Faded(0).Hidden(false);
        button.Mark = Mark.Coming;
        GameScope.Tween(seconds).Opacity(button.Object, 1);
        return true;
    }

    /// <inheritdoc cref="FadeIn"/>
    public bool FadeOut(IEnumerable<Token> tokens, float seconds)
    {
        var shown = tokens.Where(IsShown).ToList();
        foreach (var token in shown)
            GameScope.Tween(seconds).Opacity(buttons[token].Object, 0);
        return shown.Count > 0;
    }

    /// <summary>Moves tokens one place up their rows. On their way they take the new value.</summary>
    public Tween Age(IEnumerable<Token> tokens, float seconds)
    {
        var tween = GameScope.Tween(seconds);
        foreach (var token in tokens.Where(IsShown))
        {
            var young = buttons[token].Object;
            var older = Over.AddBead("Older", token.Icon, token.Value + 1, size).CentredAt(Column(token.Value), Row(token.Type), size, size).Faded(0).Object;
            var place = young.AnchoredPosition with { X = Column(token.Value + 1) };
            tween.AnchoredPosition(young, place).AnchoredPosition(older, place).Each(done => older.Faded(Ease.Linear.Between(done, 0.4f, 0.7f)));
        }
        return tween;
    }

    /// <summary>The tokens that move up when a player's rows become the new ones. Neighbours move together.</summary>
    public List<Token> Ageing(Player player, params bool[][] rows)
    {
        List<Token> moving = [];
        foreach (var token in Places.Where(token => token.Value < 9 && token.IsWith(player)).Reverse())
        {
            var next = token with { Value = token.Value + 1 };
            if (rows[token.Type][next.Value] && (!next.IsWith(player) || moving.Contains(next)))
                moving.Add(token);
        }
        return moving;
    }

    static int Lowest(int row) => (WineType)row switch { WineType.Blush => 4, WineType.Sparkling => 7, _ => 1 };

    bool IsShown(Token token) => buttons.GetValueOrDefault(token)?.Object.Active == true;

    Choosable ButtonOf(Token token)
    {
        if (buttons.TryGetValue(token, out var known))
            return known;
        var button = buttons[token] = beads.AddChoiceFrame(token.Name, Radius.Pill);
        button.Content.AddBead("Bead", token.Icon, token.Value, size).Centred(size, size);
        button.Object.Add<DrawnOnce>();
        button.Clicked += () => Pressed?.Invoke(token);
        return button;
    }
}
