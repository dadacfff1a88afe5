using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Session;
using Card = Vineyard.Client.Cards.Card;
using OrderCard = Vineyard.Client.Cards.OrderCard;

namespace Vineyard.Client.Table;

/// <summary>The cards of the player at this screen, fanned along its lower edge, and beside them the card that the present step comes from.</summary>
public sealed partial class HandCardController : qvSceneSingleton<HandCardController>, IFollowsLanguage
{
    const int AllSeats = 6;
    const float ChosenRise = 8 / Sizes.CardInHand, DrawnFrom = -200, SlowestInstant = 0.1f;

    readonly List<SpecificCardType> currentHand = [];
    // Drawn cards are seen only when the turn ends, so that it can be taken back. Until then they are held face down.
    readonly List<(CardType Kind, SceneObject Back)> unseen = [];
    List<Card> cards = [];
    Card? source;
    Tween? arranging;

    /// <summary>Carries the fan. Its middle is the fan's.</summary>
    public required SceneObject Holder { private get; init; }
    public required (qvPanelTweener Tween, SceneObject Place, Text Label) FromCard { private get; init; }

    /// <summary>The cards from left to right.</summary>
    public IReadOnlyList<Card> Cards => cards;

    /// <summary>Others move, and everybody at a shared screen watches: the cards show their backs.</summary>
    public bool FaceDown
    {
        get;
        set
        {
            field = value;
            cards.ForEach(card => card.Hidden = value);
        }
    }

    /// <param name="fromCard">The card that the present step comes from, or NONE.</param>
    public void UpdateData(Game game, Player player, SpecificCardType fromCard)
    {
        // Cards that stay keep their views: a face is expensive to draw.
        var old = cards;
        ForgetSelection();
        currentHand.Clear();
        currentHand.AddRange(player.CardHand);
        cards = [.. currentHand.Select(id => TakeFrom(old, id) ?? Add(id))];
        foreach (var gone in old)
            gone.Object.Destroy();
        ShowUnseen(player.NewCards.SelectMany(drawn => drawn.Value.Select(_ => drawn.Key)));
        ClearHidden();
        _ = ArrangeCards(instant: true);
        ShowSource(fromCard);
    }

    public void Clear()
    {
        ForgetSelection();
        foreach (var card in cards)
            card.Object.Destroy();
        cards.Clear();
        currentHand.Clear();
        ShowUnseen([]);
        ShowSource(SpecificCardType.NONE);
    }

    /// <summary>Turns all cards face up, unless others watch, and tells each its place in the player's hand. Equal cards get different places.</summary>
    public void ClearHidden()
    {
        var left = currentHand.ToList();
        foreach (var card in cards)
        {
            var index = left.IndexOf(card.SpecificType);
            card.SetupData(index, pressable: true);
            card.Hidden = FaceDown;
            left[index] = SpecificCardType.NONE;
        }
    }

    /// <summary>The cards stand in the order of their titles, and leave them in sight.</summary>
    public void Relocalized()
    {
        cards.ForEach(card => card.ShowFace());
        if (cards.Count > 0)
            _ = ArrangeCards(instant: true);
    }

    /// <summary>Sorts and fans the hand.</summary>
    public Promise ArrangeCards(bool instant)
    {
        cards = [.. cards.InCardOrder(card => ShownGame.Find<CardRecord>(card.SpecificType)!)];
        arranging?.Stop();
        instant |= AnimationManager.TimeScale < SlowestInstant;
        List<SceneObject> fan = [.. cards.Select(card => card.Object), .. unseen.Select(card => card.Back)];
        var tween = arranging = GameScope.Tween(instant ? 0 : Times.D).Scale(Holder, Fan.Scale(fan.Count))
            .AnchoredPosition(Holder, new(0, Fan.Lift(fan.Count)));
        var places = Fan.Of([.. cards.Select(card => card.NameEnd), .. unseen.Select(_ => 0f)]);
        foreach (var (position, card) in fan.Index())
        {
            var (place, angle) = places[position];
            card.SiblingIndex = position;
            tween.AnchoredPosition(card, place + new Vector2(0, selected.Exists(chosen => chosen.Object == card) ? ChosenRise : 0))
                .Rotation(card, Quaternion.CreateFromAxisAngle(Vector3.UnitZ, float.DegreesToRadians(angle)));
        }
        foreach (var card in cards)
        {
            card.Highlight = selected.Contains(card) ? Palette.Chosen : null;
            if (card is OrderCard order)
                order.Covered = Fan.CoversFaces(fan.Count);
            if (!instant)
                card.SetInteraction(false);
        }
        tween.OnComplete(() => cards.ForEach(card => card.SetInteraction(true)));
        if (!instant)
            return GameScope.Pause(Times.D);
        tween.Complete();
        return Deferred.Resolved;
    }

    public Promise DrawCard(SpecificCardType card)
    {
        var view = Add(card);
        var held = unseen.Find(drawn => drawn.Kind == view.Type);
        view.Object.AnchoredPosition = held.Back?.AnchoredPosition ?? new(0, DrawnFrom);
        if (unseen.Remove(held))
            held.Back!.Destroy();
        view.SetupData(currentHand.Count, pressable: false);
        view.Hidden = FaceDown;
        cards.Add(view);
        currentHand.Add(card);
        OwnPanel.DrawCard(card);
        return ArrangeCards(instant: false);
    }

    /// <param name="index">Its place in the player's hand. Where the hand has closed up since, an equal card goes.</param>
    public Promise DiscardCard(SpecificCardType card, int index)
    {
        OwnPanel.DiscardCard(card);
        var view = cards.Find(view => view.HandIndex == index && view.SpecificType == card) ?? cards.Find(view => view.SpecificType == card);
        if (view == null)
            return Deferred.Resolved;     // it came and went between two refreshes, as an uprooted vine may
        ForgetSelection();
        var isAtIndex = index < currentHand.Count && currentHand[index] == card;
        currentHand.RemoveAt(isAtIndex ? index : currentHand.IndexOf(card));
        cards.Remove(view);
        view.Object.Destroy();
        return ArrangeCards(instant: false);
    }

    // One card isn't shown twice, and with all seats taken its place is a rival's until the board steps back.
    protected override void Tick() => FromCard.Place.Parent!.Active = source != null && SelectCardController.Instance.Card?.SpecificType != source.SpecificType
        && (ShownGame.Current.Players.Count < AllSeats || BackgroundFadeManager.Instance.Fading);

    static PlayerInfo OwnPanel => PlayerInfoController.Instance.GetPlayerInfo(Answering.Player.Id);

    static Card? TakeFrom(List<Card> views, SpecificCardType id) =>
        views.Find(view => view.SpecificType == id) is { } view && views.Remove(view) ? view : null;

    Card Add(SpecificCardType id)
    {
        var card = TemplateHolder.GetCard(id).Centred(Sizes.Card.X, Sizes.Card.Y);
        card.Object.Add(new HandCard(card));
        card.Object.SetParent(Holder);
        return card;
    }

    void ShowUnseen(IEnumerable<CardType> kinds)
    {
        foreach (var (_, back) in unseen)
            back.Destroy();
        unseen.Clear();
        foreach (var kind in kinds)
            unseen.Add((kind, Holder.AddUnseenCard(kind)));
    }

    /// <summary>Shows the card that the present step comes from beside the hand, or none.</summary>
    public void ShowSource(SpecificCardType card)
    {
        if (source?.SpecificType == card)
            return;
        source?.Object.Destroy();
        source = null;
        if (card == SpecificCardType.NONE)
        {
            FromCard.Tween.GoToTransition("Exit");
            return;
        }
        source = TemplateHolder.GetCard(card).Centred(Sizes.Card.X, Sizes.Card.Y);
        source.Object.SetParent(FromCard.Place);
        source.SetupData(-1, pressable: true);
        FromCard.Label.Words = Term("CardScreen/FromCard", StepWords.Title(card));
        FromCard.Tween.Enter();
    }
}
