/*
 * Builds the scene objects of the two glossaries and ties them to their components. AddGlossary
 * leaves its list empty: the CardGlossaryController made there fills it when enabled, calling
 * AddCardPlace for each card with a callback that leads back to its SelectCard. AddSideGlossary
 * makes a single column, into which SideGlossary sets its cards itself, without buttons. Both
 * lists share the cell size and the scale InList.
 */
namespace Vineyard.Client.Cards;

/// <summary>The glossary: one card large enough to read, beside it the list of all.</summary>
public static class GlossaryLayout
{
    /// <summary>
    /// Scales are relative to Sizes.Card. Under the pointer a card in the list grows by 6 percent,
    /// from 0.785 to about 0.832.
    /// </summary>
    const float DetailScale = 1.86f, ListLeft = 322, InList = 0.785f, UnderPointer = InList * 1.06f;
    static readonly Vector2 Cell = new(110, 154);

    public static qvPanelTweener AddGlossary(this IElement parent)
    {
        var tween = parent.AddPopup("Glossary");
        var desk = tween.AddDesk();

        desk.AddHeadline("Title", Term("Glossary/Title")).CentredAt(162, 48, 300, 44);
        // The width carries the scale: SelectCard divides it by Sizes.Card.X, gets 1.86 back and
        // gives that to the card it puts here.
        var large = desk.AddShape("Card", Color.Clear).CentredAt(162, 276, Sizes.Card.X * DetailScale, Sizes.Card.Y * DetailScale);
        large.Object.Add(new FocusRing { Radius = Radius.Card * DetailScale });
        var pill = desk.AddShape("Copies", Palette.Prompt).CentredAt(162, 485, 150, 24);
        pill.Radius = Radius.Pill;
        var copies = pill.AddText("Label", default, Lettering.Button, Palette.TextOnDark).Fill();

        // The order matters: the index of the choice goes straight to Filter, where 0 means all
        // and any other number n means CardOrder.Kinds[n - 1]. A new or moved entry must match
        // that array.
        var kinds = desk.AddChoice("Kinds", [Term("Glossary/All"), Term("Glossary/Vines"), Term("Glossary/SummerVisitors"),
                Term("Glossary/Orders"), Term("Glossary/WinterVisitors"), Term("Glossary/Structures")])
            .At(ListLeft, 22, Sizes.Canvas.X - ListLeft - 46, Sizes.Button);
        var sheet = desk.AddSheet("Sheet").Fill(ListLeft, 58, 16, 14);      // a high window shows more cards
        var view = sheet.AddScrollArea("Cards").Fill(6);
        var list = view.Content.Add("List");
        list.Add(new Grid { CellSize = Cell, Spacings = new(12.5f, 11), MarginLeft = 2, MarginTop = 6, FitsHeight = true });

        tween.AddCloseButton();
        // Starts hidden; Filter shows it when a kind is chosen of which the list has no card.
        var none = sheet.AddText("None", Term("Glossary/NotInGame"), Lettering.Body, Palette.TextSoft).Fill(20).Hidden().Object;
        var controller = tween.Object.Add(new CardGlossaryController
        {
            Tweener = tween, View = view, List = list, None = none, Detail = (large.Object, copies),
        });
        var look = large.OnClick(controller.LookAtCard);
        look.Colors = StateColors.None;
        look.StateChanged += state => large.Stage.Tween(Times.Hover).Scale(large.Object, state == WidgetState.Highlighted ? 1.02f : 1);
        kinds.Changed += controller.Filter;
        return tween;
    }

    /// <summary>A column of cards at the right edge of the window.</summary>
    public static SideGlossary AddSideGlossary(this IElement parent)
    {
        // Measured from the right edge: it starts 144 to the left of it and is 138 wide, which
        // leaves a gap of 6. The column stays empty until the first NextFilter.
        var sheet = parent.AddSheet("Side glossary").At(-Cell.X - 34, Space.S, Cell.X + 28, Sizes.Canvas.Y - 2 * Space.S, from: 1);
        var list = sheet.AddScrollArea("Cards").Fill(6).Content.Add("List");
        list.Add(new Grid { CellSize = Cell, Spacings = new(0, 11), MarginLeft = 2, MarginTop = 6, FitsHeight = true });
        return sheet.Object.Add(new SideGlossary(list, InList));
    }

    /// <summary>A place in the list, with a card that grows under the pointer and is selected by a click or by the keys.</summary>
    public static SceneObject AddCardPlace(this SceneObject list, Card card, Action select) => list.Add(card.SpecificType.ToString(), place =>
    {
        card.Centred(Sizes.Card.X, Sizes.Card.Y).Object.SetParent(place);
        card.Object.Scale = InList;
        place.Add(new FocusRing { Radius = Radius.Card, Distance = 5.5f });
        // The button must sit on the place itself, since the controller gets it from there to
        // raise Pressed.
        var button = place.Add(new Button(select) { Colors = StateColors.None });
        button.StateChanged += state =>
        {
            // Reaching the place by keys selects the card without a click. A click may follow for
            // the same card, as SelectCard returns at once when it is already selected.
            if (state == WidgetState.Selected)
                select();
            card.Stage.Tween(Times.Hover).Scale(card.Object, state == WidgetState.Highlighted ? UnderPointer : InList);
        };
    });
}
