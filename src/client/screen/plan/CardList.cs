/*
 * Shows a row of cards on a sheet that grows with their number up to the canvas width and scrolls
 * beyond that. AddCardList builds the sheet once, closed, and wires arrows, veil, close button and
 * modal to the one list. Show then refills it on each call and opens it, and Hide folds it away
 * but leaves the cards until the next Show.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;

namespace Vineyard.Client.Table;

/// <summary>A row of cards to look at: the vines of a field, a discard pile, the visitors of a year.</summary>
sealed class CardList : Component
{
    const float Scale = 0.92f, Gap = 12, Margin = 44, Narrowest = 330;
    /// <summary>
    /// The distance from one card's centre to the next: the scaled width plus the gap.
    /// </summary>
    static readonly float Pitch = Sizes.Card.X * Scale + Gap;

    public required qvPanelTweener Tweener { get; init; }
    public required Shape Sheet { get; init; }
    public required Text Title { get; init; }
    public required Text Empty { get; init; }
    public required ScrollView View { get; init; }
    public required Button[] Arrows { get; init; }

    public bool Open { get; private set; }

    public void Show(Words title, IReadOnlyList<SpecificCardType> cards, IReadOnlyList<Guid>? owners)
    {
        // The lower bound is 330 - 2 * 44 = 242, so the sheet never gets narrower than Narrowest
        // on a canvas that has the room, even without cards.
        var length = Math.Max(cards.Count * Pitch, Narrowest - 2 * Margin);
        var width = Math.Min(length + 2 * Margin, Sizes.Canvas.X - 24);
        Sheet.Centred(width, 256);
        Title.Words = title;
        Empty.Hidden(cards.Count > 0);
        // The cards of the last call go first, or the new ones would lie among them.
        View.Content.DestroyAllChildren();
        View.Content.At(0, 0, length, View.Object.Height);
        foreach (var (i, id) in cards.Index())
        {
            var card = TemplateHolder.GetCard(id);
            card.Object.SetParent(View.Content);
            // The row is centred on the content: three cards stand at -1, 0 and 1 pitches, two at
            // -0.5 and 0.5.
            card.CentredAt((i - (cards.Count - 1) / 2f) * Pitch, 0, Sizes.Card.X, Sizes.Card.Y, 0.5f, 0.5f).Scaled(Scale).SetupData(i, pressable: false);
            // Without owners the comparison with null is false and no card is marked; a shorter
            // list leaves the remaining cards plain.
            if (i < owners?.Count) card.Highlight = ShownGame.ColourOf(owners[i]).Base;
        }
        // The arrows show only when the width was cut to the canvas, so there is something to
        // scroll.
        foreach (var arrow in Arrows) arrow.Hidden(length + 2 * Margin <= width);
        Open = true;
        Object.BringToFront();
        Tweener.Enter();
    }

    public void Hide()
    {
        Open = false;
        Tweener.Exit();
    }

    public void Leaf(int step)
    {
        // Scroll positions run from 0 to 1, so four cards are turned into a share of the hidden
        // length. With a pitch of 100, content of 1400 and a view of 600, that is 400 / 800 = 0.5.
        // The clamp stops at the ends.
        var share = 4 * Pitch / (View.Content.Width - View.Object.Width);
        Tween(Times.Message).To(() => View.HorizontalPosition, at => View.HorizontalPosition = at, Math.Clamp(View.HorizontalPosition + step * share, 0, 1));
    }
}

static class CardListLayout
{
    public static CardList AddCardList(this IElement parent)
    {
        var root = parent.Object.Add("CardList").Fill();
        var veil = root.AddShape("Veil", Palette.Veil.Faded(0.6f)).Fill(-20);
        var sheet = root.AddSheet("Sheet");
        var window = sheet.AddShape("Window", Color.Clear).Fill(44, 40, 44, 12);
        window.Object.Add<Clip>();
        var list = new CardList
        {
            Sheet = sheet,
            Title = sheet.AddText("Title", default, Lettering.Heading).CentredAt(0, 24, 280, 24, from: 0.5f).OneLine(),
            Empty = sheet.AddText("Empty", Term("Mat/EmptyPile"), Lettering.Body, Palette.TextSoft).Fill(20),
            View = window.Object.Add(new ScrollView { Content = window.Object.Add("Cards"), Horizontal = true, Vertical = false }),
            Arrows =
            [
                sheet.AddRoundButton("Previous", "arrow-left").CentredAt(23, 14, 28, 28, fromDown: 0.5f),
                sheet.AddRoundButton("Following", "arrow-right").CentredAt(-23, 14, 28, 28, 1, 0.5f),
            ],
            Tweener = root.AddRise(Times.Fast),
        };
        // The handlers need the finished list, so they are attached after it is built.
        list.Arrows[0].Clicked += () => list.Leaf(-1);
        list.Arrows[1].Clicked += () => list.Leaf(1);
        veil.Object.Add(new ClickArea(list.Hide));
        root.Add(new KeyboardPanel { First = sheet.AddClose(list.Hide) });
        // IsOpen is asked afresh each time, so the modal follows Open without being told.
        root.Add(new Modal { Cancel = list.Hide, IsOpen = () => list.Open });
        return root.Add(list);
    }
}
