using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Session;
using Card = Vineyard.Client.Cards.Card;

namespace Vineyard.Client.Table;

/// <summary>Where the card of the card screen stands: alone, beside its options, or in a column beside the stage.</summary>
public enum CardPose { Middle, BesideOptions, Left, Right }

/// <summary>The card of the card screen, with its light, a line above it and the arrows that lead to other cards.</summary>
public sealed class CardStand : Component
{
    static readonly Dictionary<CardPose, (Vector2 Middle, float Scale, float Turn, float Light)> Poses = new()
    {
        [CardPose.Middle]        = (new(489, 230), 1.8f,   0, 1080),
        [CardPose.BesideOptions] = (new(310, 226), 1.75f, -2, 1080),
        [CardPose.Left]          = (new(91, 190),  1.12f,  0, 480),
        [CardPose.Right]         = (new(887, 190), 1.12f,  0, 480),
    };

    CardPose pose;
    Action? pressed;
    Tween? gliding;
    float lit;

    public required SceneObject Light { private get; init; }
    /// <summary>Carries all but the light up from below the window.</summary>
    public required SceneObject Slide { private get; init; }
    /// <summary>As large as a card: it is scaled and turned.</summary>
    public required Choosable Place { private get; init; }
    public required Text Line { private get; init; }
    public required Text Head { private get; init; }
    public required (SceneObject All, Button Previous, Button Next, Text Count) Arrows { private get; init; }

    public Card? Card { get; private set; }

    public Words Caption { set => Line.Words = value; }

    /// <summary>What is asked about a card that stands alone, as on the head of a sheet. The count of the others makes way for it.</summary>
    public Words Question
    {
        set
        {
            Head.Words = value;
            if (!value.IsEmpty)
                Arrows.Count.Object.AnchoredPosition = Arrows.Next.Object.AnchoredPosition - new Vector2(0, 30);
        }
    }

    public bool Browses
    {
        set
        {
            Arrows.All.Active = value;
            if (!value)
                return;
            var (number, count) = HandCardController.Instance.Browsing;
            Arrows.Count.Words = Term("Generic/Count", number, count);
        }
    }

    /// <param name="owner">The card is framed in this player's colour.</param>
    public void Show(SpecificCardType? id, CardPose wanted, Guid owner)
    {
        var stays = Card != null && Card.SpecificType == id;
        if (!stays)
        {
            Card?.Object.Destroy();
            Card = id is { } card ? TemplateHolder.GetCard(card).Fill() : null;
            Card?.Object.SetParent(Place.Content);
        }
        Card?.Owner = owner == Guid.Empty ? null : ShownGame.ColourOf(owner);
        Light.Active = Slide.Active = Card != null;
        Offer(null, default);
        SetMark(chosen: false, fits: true);
        Put(wanted, glides: stays && wanted != pose);
    }

    public void SetMark(bool chosen, bool fits) =>
        (Place.Mark, Place.Interactable) = (chosen ? fits ? Mark.Chosen : Mark.Bad : pressed != null ? Mark.May : Mark.Plain, pressed != null);

    public void Offer(Action? press, Words caption)
    {
        (pressed, Caption) = (press, caption);
        SetMark(Place.Mark is Mark.Chosen or Mark.Bad, Place.Mark != Mark.Bad);
    }

    /// <param name="light">How bright it is around the card.</param>
    /// <param name="sunk">How far the card is below its place.</param>
    public void SetProgress(float light, float opacity, float sunk)
    {
        Light.Faded(light);
        Slide.Faded(opacity).AnchoredPosition = new(0, -sunk);
    }

    protected override void Wake()
    {
        Place.Clicked += () => pressed?.Invoke();
        Arrows.Previous.Clicked += () => HandCardController.Instance.SelectPrev();
        Arrows.Next.Clicked += () => HandCardController.Instance.SelectNext();
    }

    protected override void Tick()
    {
        if (lit != Stage.Screen.Height)
            PutLight();
    }

    void Put(CardPose wanted, bool glides)
    {
        pose = wanted;
        gliding?.Stop();
        PutLight();
        var (middle, scale, turn, _) = Poses[pose];
        var (place, size) = (Place.Object, Sizes.Card * scale);
        var before = (place.AnchoredPosition, place.LocalScale, place.LocalRotation);
        place.CentredAt(middle.X, middle.Y, Sizes.Card.X, Sizes.Card.Y).Scaled(scale).Turned(turn);
        Line.CentredAt(middle.X, middle.Y - size.Y / 2 - 18, pose == CardPose.Middle ? 400 : 170, 20);
        Head.CentredAt(middle.X, middle.Y - size.Y / 2 - 20, 400, 26);

        var alone = pose == CardPose.Middle;
        var (apart, height, round) = alone ? (size.X / 2 + 38, middle.Y, 36f) : (52, 326, 28);
        Arrows.Previous.CentredAt(middle.X - apart, height, round, round);
        Arrows.Next.CentredAt(middle.X + apart, height, round, round);
        Arrows.Count.CentredAt(middle.X, alone ? middle.Y - size.Y / 2 - 20 : height, 70, 18);
        if (!glides)
            return;

        gliding = GameScope.Tween(Times.D).AnchoredPosition(place, place.AnchoredPosition).Scale(place, place.LocalScale).Rotation(place, place.LocalRotation);
        (place.AnchoredPosition, place.LocalScale, place.LocalRotation) = before;
    }

    // What lies outside the window isn't made. Two poses have a light of one size, and share its picture.
    void PutLight()
    {
        var (middle, _, _, light) = Poses[pose];
        lit = Stage.Screen.Height;
        var aside = Poses.Values.Where(other => other.Light == light).Max(other => Math.Abs(other.Middle.Y - Sizes.Canvas.Y / 2));
        var seen = Math.Min(1, (lit + 2 * aside) / light);
        Light.CentredAt(middle.X, middle.Y, light, light * seen).Get<Image>()!.Part = new(0, 0.5f - seen / 2, 1, 0.5f + seen / 2);
    }
}
