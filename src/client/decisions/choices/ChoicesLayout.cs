/*
 * Lays out what the two choice controllers show. AddChoices builds their stages once and hands
 * them over; the other methods fill an area anew for each question, reading the present game
 * through Answering and ShownGame. The plates they return are listed or keyed by the number that
 * will be sent as the answer. They don't connect plates to an answer: the caller does that, and
 * keeps the marks up to date.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Session;
using Vineyard.Client.Table;
using static Vineyard.Client.Cards.Pieces;
using static Vineyard.Client.Decisions.AnswerPlates;

namespace Vineyard.Client.Decisions;

public static class ChoicesLayout
{
    /// <summary>
    /// BadgeMiddle is the distance of the badge's centre from the left edge; FillBadge uses it
    /// again to mirror the badge to the right.
    /// </summary>
    const float OptionsTop = 96, BadgeMiddle = 91, BadgeWidth = 157;

    /// <summary>Both kinds of questions, in the room of the card screen.</summary>
    public static void AddChoices(this IElement room)
    {
        var list = room.AddDecisionStage("Choice", Ground.Hills);
        room.Object.Add(new ChoiceController { Panel = list });
        var canvas = room.AddCanvas("Visitor");
        // Options and Badge hang on the canvas and not on the stage, so the controller has to move
        // them in and out separately from Panel.
        room.Object.Add(new VisitorChoiceController
        {
            Panel = room.AddDecisionStage("Offer", Ground.Hills),
            Options = canvas.Add("Card options").At(458, 0, OptionPlates.Width, 400).AddRise(Times.Message),
            Badge = canvas.Add("Column").Fill().AddSheet("Special worker").CentredAt(BadgeMiddle, 190, BadgeWidth, 220).AddRise(),
        });
    }

    /// <summary>The options of a card. Each says what it would bring now, or why it can't be chosen.</summary>
    internal static (Text Heading, List<LargePlate> Plates) FillOptions(this SceneObject area,
        SpecificCardType card, List<QLNActionBase> steps, bool alternatives)
    {
        // The same area serves one card after another, so the plates of the last one have to go
        // first.
        area.DestroyAllChildren();
        var pill = area.AddBox("Heading", Palette.Prompt).CentredAt(0, 66, 220, Sizes.Button, from: 0.5f);
        var options = StepWords.Options(card, steps);
        var column = area.AddOptions(options, alternatives).At(0, OptionsTop, OptionPlates.Width, OptionPlates.Height);
        // Children without a LargePlate, such as a word between two plates, drop out here. Plate i
        // then belongs to step i, which the loop below and the caller both count on.
        var plates = column.Children.Select(child => child.Get<LargePlate>()).OfType<LargePlate>().ToList();
        var tagMiddle = plates.Count > 2 ? 5 : 0;       // the word between three plates is close to them
        foreach (var (plate, step, option) in plates.Zip(steps, options))
        {
            var obstacle = Obstacles.Of(step);
            plate.Interactable = obstacle.IsEmpty;
            // The first that applies wins: an obstacle, then a counted gain, then a loss. A gain
            // of 0 is still shown, only in the plain tone; a null gain passes on to the loss, and
            // without one there is no tag.
            var tag = !obstacle.IsEmpty ? Tag(obstacle, Tone.Shut)
                : ActionController.CountedGain(step, Answering.Game, Answering.Player) is { } gain
                    ? Tag(Term("Choice/Now", gain), gain > 0 ? Tone.Good : Tone.Say)
                : Obstacles.LossOf(option.Steps) is { IsEmpty: false } loss ? Tag(loss, Tone.Say)
                : null;
            plate.AddPieces("Why", 8, tagMiddle, Align.Start, 0, tag);
        }
        // The heading is returned without words; the caller writes them and decides whether its
        // box is seen.
        return (pill.AddText("Label", default, Lettering.Prompt, Palette.TextOnDark).Fill(), plates);
    }

    /// <summary>
    /// Fills the badge for a special worker; a rival, if given, moves it to the right side.
    /// </summary>
    internal static void FillBadge(this SceneObject sheet, WorkerType type, Guid? rival)
    {
        // Moves the parent, not the sheet. The shift mirrors the centre: on a canvas of width W it
        // goes from 91 to W - 182 + 91, which is W - 91. Without a rival the offset must be set
        // back to 0, since the badge is used again.
        sheet.Parent!.AnchoredPosition = new(rival != null ? Sizes.Canvas.X - 2 * BadgeMiddle : 0, 0);
        sheet.DestroyAllChildren();
        sheet.Add("Art").At(10, 10, BadgeWidth - 20, 104).AddWorkerArt(type, rival);
        sheet.AddLine("Name", Term("WorkerTypes/" + type), Lettering.Heading, BadgeWidth / 2, 126, BadgeWidth - 12, Align.Middle);
        var text = sheet.AddText("Description", Term($"WorkerTypes/{type}Description"), Lettering.WorkerText)
            .Fill(9, 139, 9, 5).Fitted();
        (text.AlignDown, text.Balanced) = (Align.Start, true);
    }

    /// <summary>A plate for each rival, by seat.</summary>
    internal static Dictionary<int, Choosable> AddRivals(this SceneObject scene, Dictionary<int, Player> rivals)
    {
        // Plates are 118.8 apart from left edge to left edge, which leaves 10.8 between them.
        const float width = 108;
        var plates = new Dictionary<int, Choosable>();
        foreach (var (seat, rival) in rivals)
        {
            // The count of plates so far gives the place in the row, while the key stays the seat.
            // Rivals in seats 0 and 3 stand side by side but answer as 0 and 3.
            var plate = scene.AddChoicePlate($"Seat {seat}").At(LeftOf(plates.Count, rivals.Count, width, 118.8f), 44, width, 184);
            var (on, colour) = (plate.Content, PlayerColour.Of(seat));
            on.AddFace("Face", rival.ImageUrl, colour, 86).CentredAt(width / 2, 54, 86, 86);
            on.AddAwning("Awning", colour, scallops: 7).At(7, 96, 94, 20).AddName(Literal(rival.Name), colour, 12, align: Align.Middle);
            (string Icon, int Number)[] numbers =
                [("coin", rival.Lira), ("victory-point", (int)rival.Score),
                    ("summer-visitor", Held(CardType.SummerVisitorCard)), ("winter-visitor", Held(CardType.WinterVisitorCard))];
            // Two columns and two rows: i % 2 picks the column and i / 2 the row, so the last
            // number, i = 3, lands at 58, 165.
            foreach (var (i, (icon, number)) in numbers.Index())
                on.AddPieces(icon, 13 + i % 2 * 45, 142 + i / 2 * 23, Align.Start, 4, Icon(icon, 18), Said(number, Lettering.Count));
            plates[seat] = plate;

            // A card that ShownGame can't find has no type and isn't counted.
            int Held(CardType kind) => rival.CardHand.Count(card => ShownGame.Find<CardRecord>(card)?.CardType == kind);
        }
        return plates;
    }

    /// <summary>The small board, with a step at some of its places. The tiles of those are named as answers are.</summary>
    internal static Dictionary<int, Choosable> AddPlaces(this SceneObject scene, List<Place> places, List<QLNActionBase> steps)
    {
        var tiles = new Dictionary<int, Choosable>();
        foreach (var tile in scene.AddSmallBoard().With(board => board.Show()).Actions)
        {
            // Places and steps run in parallel, so one index serves both. A tile that isn't
            // offered gets -1: it is shut without a reason and left out of the result.
            var index = places.FindIndex(place => place.Type == tile.Type);
            var obstacle = index < 0 ? default : Obstacles.Of(steps[index]);
            tile.Clear();
            tile.Button.Clicked += tile.Object.BringToFront;        // its frame is wider than the gaps
            tile.Button.Mark = index >= 0 && obstacle.IsEmpty ? Mark.May : Mark.Shut;
            if (!obstacle.IsEmpty)
                tile.Button.Over.AddChip(obstacle, Tone.Shut, tile.Object.Width / 2, tile.Object.Height - 14);
            // An offered place with an obstacle is returned too, but marked Shut, and OnPlates
            // leaves the marks of shut plates alone.
            if (index >= 0)
                tiles[index] = tile.Button.With(button => button.Object.Name = $"Answer {index}");
        }
        return tiles;
    }

    /// <summary>Cards side by side, alone or as the tops of their piles.</summary>
    internal static Dictionary<int, Choosable> AddCardsOnOffer(this SceneObject scene, List<SpecificCardType> cards, bool piles)
    {
        // Each card gets an equal share of 600, less a gap of 8, but is never scaled above 0.96.
        // Six cards may be 92 wide each. The division is in floats, so an empty list doesn't throw
        // and simply gives no plates.
        var scale = Math.Min(0.96f, (600f / cards.Count - 8) / Sizes.Card.X);
        var size = Sizes.Card * scale;
        // Piles sit 14 higher, as the name of their kind goes below the card.
        var top = (DecisionStage.SceneHeight - size.Y) / 2 - (piles ? 14 : 0);
        return cards.Index().ToDictionary(entry => entry.Index, entry =>
        {
            var x = LeftOf(entry.Index, cards.Count, size.X, size.X + (cards.Count > 4 ? 8 : 13));
            // Each card must be known to ShownGame, or this throws.
            var kind = ShownGame.Find<CardRecord>(entry.Item)!.CardType;
            if (piles)
            {
                // The deeper back is added first, 12 down, then the one 6 down, and the card
                // itself last, so that each covers the one before.
                for (var depth = 2; depth > 0; depth--)
                    scene.AddImage("Pile", "backs/" + kind).At(x + 1, top + 6 * depth, size.X - 2, size.Y);
                scene.AddChip(Term("CardTypes/" + kind), Tone.Note, x + size.X / 2, top + size.Y + 29);
            }
            return scene.AddChoiceCard($"Card {entry.Index}", entry.Item, scale).At(x, top, size.X, size.Y);
        });
    }
}
