/*
 * Shows a set of cards on a stage above a veil, until the player closes it. AddCardList builds the
 * lasting parts once, and each Show replaces the stage, fills it and opens the list. The close
 * button, the veil and the modal's cancel all end in Hide, and the modal follows Open.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Session;

namespace Vineyard.Client.Table;

/// <summary>Cards to look at: the vines of a field, a discard pile, the visitors of a year. Its stage is made for each look, as wide as that needs.</summary>
sealed class CardList : Component
{
    const int MostOnNarrowStage = 4;

    DecisionStage? sheet;

    public required qvPanelTweener Tweener { private get; init; }
    public required KeyboardPanel Keys { private get; init; }

    public bool Open { get; private set; }

    public void Show(Words title, IReadOnlyList<SpecificCardType> cards, IReadOnlyList<Guid>? owners)
    {
        // Hide leaves the old stage in place while the list fades, so it is removed only here.
        sheet?.Object.Destroy();
        sheet = Object.AddDecisionStage("Sheet", Ground.Land, wide: cards.Count > MostOnNarrowStage);
        sheet.Head("any-card", title);
        var row = sheet.Scene.AddCardRow();
        row.Show(cards.Index());
        // Owners run parallel to the cards, one for each index. With null or none, no card is
        // framed and the note below gives the number of cards instead.
        foreach (var (i, owner) in owners?.Index() ?? [])
            row.Frame(i, ShownGame.ColourOf(owner));
        sheet.Note(owners?.Count > 0
            ? owners.Distinct().Select(owner => Pieces.PlayerThing(ShownGame.Current.Players[owner]))
            : [Pieces.Said(Term(cards.Count switch { 0 => "Mat/EmptyPile", 1 => "Mat/OneCard", _ => "Mat/Cards" }, cards.Count), Lettering.Option)]);
        var close = sheet.AddClose(Hide);
        Open = true;
        Object.BringToFront();
        Tweener.Enter();
        sheet.Enter();
        Keys.MoveFocus(close.Object);
    }

    public void Hide()
    {
        Open = false;
        Tweener.Exit();
    }
}

static class CardListLayout
{
    public static CardList AddCardList(this IElement parent)
    {
        var root = parent.Object.Add("CardList").Fill();
        var list = root.Add(new CardList { Keys = root.Add<KeyboardPanel>(), Tweener = root.AddFade(Times.Fast) });
        root.AddShape("Veil", Palette.Veil.Faded(0.6f)).Fill().Object.Add(new ClickArea(list.Hide));
        root.Add(new Modal { Cancel = list.Hide, IsOpen = () => list.Open });
        return list;
    }
}
