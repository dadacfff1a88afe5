using korvo.Logic.QLN;
using Vineyard.Client.Session;

namespace Vineyard.Client.Cards;

/// <summary>All cards of the game, to leaf through and to read.</summary>
public sealed class CardGlossaryController : qvSceneSingleton<CardGlossaryController>, IFollowsLanguage
{
    readonly List<(Card Card, SceneObject Place)> cards = [];
    Card? selected, large;
    SideGlossary? side;
    int filter, turned;

    public required qvPanelTweener Tweener { private get; init; }
    public required ScrollView View { private get; init; }
    /// <summary>Where the places of the cards stand.</summary>
    public required SceneObject List { private get; init; }
    /// <summary>Says that the game has no cards of the chosen kind.</summary>
    public required SceneObject None { private get; init; }
    /// <summary>Where the selected card is shown large, and how often it is in the game.</summary>
    public required (SceneObject Place, Text Copies) Detail { private get; init; }

    /// <summary>For developers, who may take a card out of the list.</summary>
    public event Action<SpecificCardType>? Pressed;

    static bool OnWideScreen => WideScreenScaleController.InstanceOrNull is { IsWideScreen: true };
    SideGlossary Side => side.Exists() ? side : side = Object.Parent!.AddSideGlossary();

    public void ToggleGlossary()
    {
        if (OnWideScreen)
            Side.NextFilter();
        else if (Tweener.CurrentTransition == "Enter")
            CloseGlossary();
        else
            ShowGlossary();
    }

    public void ShowGlossary() => Tweener.Enter();

    public void CloseGlossary()
    {
        Tweener.Exit();
        if (OnWideScreen && !side.Exists())
            Side.NextFilter();
    }

    /// <summary>Forgets the cards: another game may have others.</summary>
    public void Clear()
    {
        foreach (var (_, place) in cards)
            place.Destroy();
        cards.Clear();
        (selected, turned) = (null, 0);
        Detail.Place.Active = Detail.Copies.Object.Active = false;
    }

    public void SelectCard(Card card)
    {
        if (card == selected)
            return;
        if (selected != null)
            selected.Highlight = null;
        selected = card;
        selected.Highlight = Palette.Chosen;

        if (large.Exists())
            large.Object.Destroy();
        large = TemplateHolder.GetCard(card.SpecificType).Centred(Sizes.Card.X, Sizes.Card.Y);
        large.Object.Scale = Detail.Place.Width / Sizes.Card.X;
        large.Object.SetParent(Detail.Place);
        Detail.Place.Active = Detail.Copies.Object.Active = true;
        var copies = GameComponentController.CopiesOf(card.SpecificType);
        Detail.Copies.Words = Term(copies == 1 ? "Glossary/OneCopy" : "Glossary/Copies", copies);
    }

    /// <summary>Shows the selected card larger still, with its options.</summary>
    public void LookAtCard()
    {
        if (selected != null)
            CardLook.Open(selected.SpecificType, Detail.Place);
    }

    /// <summary>Shows the cards of one kind, counted in the order of the list from 1, or with 0 all. One of them is selected.</summary>
    public void Filter(int kind)
    {
        filter = kind;
        None.Active = kind > 0 && !cards.Exists(entry => entry.Card.Type == CardOrder.Kinds[kind - 1]);
        foreach (var (card, place) in cards)
            place.Active = kind == 0 || card.Type == CardOrder.Kinds[kind - 1];
        View.Velocity = Vector2.Zero;
        View.VerticalPosition = 1;
        if (selected is not { Object.ActiveInTree: true } && cards.Find(entry => entry.Place.Active) is { Card: { } first })
            SelectCard(first);
    }

    /// <summary>The cards stand in another order.</summary>
    public void Relocalized()
    {
        Clear();
        if (Object.ActiveInTree)
            OnEnable();
    }

    protected override void OnEnable()
    {
        var wanted = Order(ShownGame.Current).ToList();
        if (cards.Count == wanted.Count)
            return;
        Clear();
        TemplateHolder.Prepare();
        foreach (var id in wanted)
        {
            var card = TemplateHolder.GetCard(id);
            (card.Index, card.Hidden) = (cards.Count, true);
            cards.Add((card, List.AddCardPlace(card, () => SelectCard(card))));
            cards[^1].Place.Get<Button>()!.Clicked += () => Pressed?.Invoke(card.SpecificType);
        }
        Filter(filter);
    }

    // All faces at once would hold the game up. They are turned one by one, those in sight first.
    protected override void Tick()
    {
        // The key that opens it at the table.
        if (Stage.Events.KeysReach(Object) && Stage.Input.Take(Key.G))
            CloseGlossary();
        if (turned == cards.Count)
            return;
        var next = default(Card);
        foreach (var (card, place) in cards)
        {
            if (!card.Hidden || !TemplateHolder.IsReady(card.SpecificType))
                continue;
            next ??= card;
            if (!place.Active || !IsInSight(place))
                continue;
            next = card;
            break;
        }
        if (next == null)
            return;
        next.Hidden = false;
        turned++;
    }

    bool IsInSight(SceneObject place)
    {
        var view = View.Object;
        return place.Corner(1, 1).Y > view.Corner(0, 0).Y && place.Corner(0, 0).Y < view.Corner(1, 1).Y;
    }

    /// <summary>The cards of a game, in the order of the list.</summary>
    public static IEnumerable<SpecificCardType> Order(Game game) =>
        from card in game.AllCards.InCardOrder(card => card)
        where !TemplateHolder.IsUnknown(card.SpecificCardType)
        where card.CardType != CardType.StructureCard || game.HasOption(LorvaneOptions.StructureCards)
        select card.SpecificCardType;
}
