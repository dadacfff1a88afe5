/*
 * Shows numbered cards in a sideways scroll view and reports which one is pressed. AddCardRow
 * builds the objects and hands them over; Show then fills the row, and Mark and Frame work on the
 * cards it made. Arrange sets scale, spacing and content width after each Show and change of size,
 * and leaves the pitch for Turn. Tick keeps thumb and arrows in step with the scroll position.
 */
using korvo.Logic.QLN;

namespace Vineyard.Client.Cards;

/// <summary>Cards to choose from or to look at, side by side. Wheel, drag and arrows move a long row; a short one stands in the middle.</summary>
public sealed class CardRow : Component
{
    const float CardScale = 0.92f, Smallest = 0.74f, Gap = 12, Margin = 16, Middle = 138, Rise = 12;
    /// <summary>So many cards are all in sight at once: they shrink and close up. A longer row moves.</summary>
    const int MostAtOnce = 10;
    internal const float BarWidth = 300;

    readonly Dictionary<int, Choosable> cards = [];
    /// <summary>
    /// What was selected at the last Tick, so that a card is revealed once and the player can
    /// scroll away from it.
    /// </summary>
    SceneObject? focused;

    public required ScrollView Scroll { private get; init; }
    public required SceneObject Bar { private get; init; }
    public required SceneObject Thumb { private get; init; }
    public required (Button Left, Button Right) Arrows { private get; init; }

    /// <summary>Tells the card's number.</summary>
    public event Action<int>? Pressed;

    /// <summary>
    /// From the middle of one card to the middle of the next.
    /// </summary>
    float pitch;

    float Beyond => Scroll.Content.Width - Scroll.Object.Width;

    /// <summary>Each card is named by its number: "Card3".</summary>
    public void Show(IEnumerable<(int Number, SpecificCardType Id)> row)
    {
        var size = Sizes.Card * CardScale;
        Scroll.Content.DestroyAllChildren();
        cards.Clear();
        foreach (var (number, id) in row)
        {
            // Numbers must differ: a repeated one would replace the earlier entry, and Arrange
            // spaces the row by the count of entries.
            cards[number] = Scroll.Content.AddChoiceCard($"Card{number}", id, CardScale).CentredAt(0, Middle, size.X, size.Y);
            cards[number].Clicked += () => Pressed?.Invoke(number);
        }
        Arrange();
        Scroll.HorizontalPosition = 0;
    }

    public void Mark(IReadOnlyCollection<int> chosen)
    {
        foreach (var (number, card) in cards)
        {
            card.Mark = chosen.Contains(number) ? Cards.Mark.Chosen : Cards.Mark.May;
            // Y counts upwards from the top edge: a card rests at -138, a chosen one at -126.
            card.Object.AnchoredPosition = card.Object.AnchoredPosition with { Y = chosen.Contains(number) ? Rise - Middle : -Middle };
        }
    }

    /// <summary>Frames a card in the colour of its owner.</summary>
    public void Frame(int number, PlayerColour owner) => cards[number].Content.AllBelow<Card>(includeInactive: true).First().Owner = owner;

    protected override void Wake()
    {
        Arrows.Left.Clicked += () => Turn(-1);
        Arrows.Right.Clicked += () => Turn(1);
    }

    protected override void OnSizeChanged() => Arrange();

    protected override void Tick()
    {
        if (!Bar.Active)
            return;
        // With content twice as wide as the window the thumb is 150 of 300 long, and position 1
        // puts it at 150.
        var (position, length) = (Scroll.HorizontalPosition, BarWidth * Scroll.Object.Width / Scroll.Content.Width);
        Thumb.At(position * (BarWidth - length), 0, length, 7);
        Arrows.Left.Interactable = position > 0.001f;
        Arrows.Right.Interactable = position < 0.999f;

        // The keys may walk to a card that is out of sight.
        var selected = Stage.Events.Selected;
        // A held left button keeps the row still. The selection is remembered all the same, so
        // letting go doesn't make it jump.
        if (selected != focused && selected?.Parent == Scroll.Content && !Stage.Input.IsHeld(PointerButton.Left))
            Scroll.Reveal(selected.Find("Focus") ?? selected);
        focused = selected;
    }

    void Arrange()
    {
        var (row, room, scale) = (Scroll.Content.Children, Scroll.Object.Width - 2 * Margin, CardScale);
        pitch = Sizes.Card.X * scale + Gap;
        if (cards.Count is > 1 and <= MostAtOnce)
        {
            // If a card were 100 wide, ten in a room of 560 would ask for 0.44 and get 0.74. The
            // pitch is then 54, not 86, so they overlap. A single card is kept out, as the next
            // line divides by the count less one.
            scale = Math.Clamp((room / cards.Count - Gap) / Sizes.Card.X, Smallest, CardScale);
            pitch = Math.Min(Sizes.Card.X * scale + Gap, (room - Sizes.Card.X * scale) / (cards.Count - 1));
        }
        // Between the middles of the first and last card. An empty row gives a negative length,
        // and the width falls back to the window's.
        var length = (cards.Count - 1) * pitch;
        var width = Math.Max(Scroll.Object.Width, length + Sizes.Card.X * scale + 2 * Margin);
        Scroll.Content.At(0, 0, width, Scroll.Object.Height);
        foreach (var (i, card) in row.Index())
            card.Scaled(scale / CardScale).AnchoredPosition = card.AnchoredPosition with { X = (width - length) / 2 + i * pitch };
        Bar.Active = Beyond > 1;
    }

    /// <summary>
    /// Moves by three cards, as a share of what lies out of sight: a pitch of 100 with 600 beyond
    /// gives half the way.
    /// </summary>
    void Turn(int direction) => Tween(Times.Fast)
        .To(() => Scroll.HorizontalPosition, position => Scroll.HorizontalPosition = position,
            Math.Clamp(Scroll.HorizontalPosition + direction * 3 * pitch / Beyond, 0, 1));
}

public static class CardRowLayout
{
    /// <summary>A row that fills the scene of a stage.</summary>
    public static CardRow AddCardRow(this SceneObject scene)
    {
        var window = scene.AddShape("Row", Color.Clear).Fill(4, 0, 4, 0).Object;
        window.Add(new Clip { Radius = 6 });
        var scroll = window.Add(new ScrollView { Content = window.Add("Cards"), Horizontal = true, Vertical = false });
        var bar = scene.AddBox("Bar", Palette.Paper.WithAlpha(0.5f)).CentredAt(0, 255.5f, CardRow.BarWidth, 7, from: 0.5f);
        return window.Add(new CardRow
        {
            Scroll = scroll,
            Bar = bar.Object,
            Thumb = bar.AddBox("Thumb", Palette.Paper).Object,
            Arrows = (Arrow("Left", "arrow-left", -24), Arrow("Right", "arrow-right", CardRow.BarWidth + 24)),
        });

        // The arrows hang on the bar and vanish with it, so Turn isn't pressed when nothing lies
        // beyond.
        Button Arrow(string name, string icon, float x) => bar.AddRoundButton(name, icon).CentredAt(x, 3.5f, Sizes.RoundButton, Sizes.RoundButton);
    }
}
