/*
 * Turns a list of answers into plates that can be chosen, and hands them back by the value the
 * rules are told. AddAnswers sets refusals aside, and the number of offers left decides between
 * FillPlate and FillTile; AddRefusal then draws in the foot. Both fillers place the plate first
 * and give the answer's Art an area with a size, because the Art methods here scale their picture
 * to that area's width and height.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Session;
using Vineyard.Client.Table;
using static Vineyard.Client.Cards.DecisionStage;

namespace Vineyard.Client.Decisions;

/// <summary>Lays answers out on a stage: up to three on large plates, four or five on narrow ones, more as tiles.</summary>
static class AnswerPlates
{
    const int MostLarge = 3, MostNarrow = 5;

    /// <summary>The plates are named "Answer" and their value.</summary>
    public static Dictionary<int, Choosable> AddAnswers(this SceneObject scene, IReadOnlyList<Answer> answers)
    {
        // Under a name of their own: a double click reaches what is drawn anew, and would answer the next question too.
        scene = scene.Add($"Question {MessageManager.Instance.DecisionNumber}").Fill();
        // Values should differ within a list: a later answer with the same value takes over the
        // entry of the earlier one.
        var plates = new Dictionary<int, Choosable>();
        var refusals = answers.Where(answer => answer.Refuses).ToList();
        // Only offers count for the layout: five offers and a refusal still get narrow plates, not
        // tiles.
        answers = [.. answers.Except(refusals)];
        foreach (var (i, answer) in answers.Index())
        {
            var plate = plates[answer.Value] = scene.AddChoicePlate($"Answer {answer.Value}");
            // A loss alone leaves the plate open to choice; only an obstacle shuts it.
            plate.Mark = answer.Obstacle.IsEmpty ? Mark.May : Mark.Shut;
            if (answer.Landmark != null)
                plate.Object.Add(answer.Landmark).Fill();
            if (answers.Count > MostNarrow)
                FillTile(plate, answer, i, answers.Count);
            else
                FillPlate(plate, answer, i, answers);
        }
        // They come last: the keys begin with what is offered.
        foreach (var refusal in refusals)
            plates[refusal.Value] = scene.AddRefusal(refusal);
        return plates;
    }

    /// <summary>The left edge of one of several things in a row in the middle of the stage.</summary>
    public static float LeftOf(int index, int count, float width, float pitch) => (Width - width - (count - 1) * pitch) / 2 + index * pitch;

    public static void AddStepArt(this SceneObject area, QLNActionBase step)
    {
        // The signs stop growing at 76, which an area about 106 high reaches; one 96 high gives
        // 69.
        var (size, ground, signs) = (Math.Min(76, area.Height * 0.72f), area.AddDisc(), new OptionSigns(new(default, step)));
        var edge = (area.Width - ground.Object.Width * 0.86f) / 2;
        if (signs.IsDeal)
        {
            // A deal with its arrow would grow too small on a disc.
            ground.Centred(area.Width + 8, size * 1.3f);
            edge = 2;
        }
        area.AddOptionSigns(signs, area.Width, area.Height / 2, size, edge);
    }

    public static void AddIconArt(this SceneObject area, string icon) =>
        area.AddDisc().With(disc => disc.AddIcon("Icon", icon).Fill(disc.Object.Width * 0.16f));

    public static void AddNumberArt(this SceneObject area, int number) =>
        area.AddDisc().AddText("Number", number, Lettering.AnswerNumber).Fill();

    public static void AddWorkerArt(this SceneObject area, WorkerType type, Guid? owner = null) => area.AddDisc().With(disc =>
        TemplateHolder.GetWorker(new() { Owner = owner ?? Answering.Player.Id, WorkerType = type })
            .StandOn(disc, disc.Object.Width / 2, disc.Object.Height - 6, scale: 1.45f));

    public static void AddBackArt(this SceneObject area, CardType deck, int cards = 1)
    {
        // The smaller ratio keeps the card's proportions and fits one card into the area. Further
        // cards shift by 0.6 of a width, so two are 1.6 card widths across.
        var size = Sizes.Card * Math.Min(area.Height / Sizes.Card.Y, area.Width / Sizes.Card.X);
        for (var i = 0; i < cards; i++)
            area.AddImage("Back", "backs/" + deck).CentredAt((i - (cards - 1) / 2f) * size.X * 0.6f, 0, size.X, size.Y, 0.5f, 0.5f);
    }

    static Choosable AddRefusal(this SceneObject scene, Answer refusal)
    {
        const float width = 132, height = 36;
        // Below the scene, halfway down the deal's strip and 16 from the right edge. The place is
        // fixed, so it has room for one refusal.
        var plate = scene.AddChoicePlate($"Answer {refusal.Value}").At(Width - width - 16, SceneHeight + (DealHeight - height) / 2, width, height);
        plate.Mark = Mark.May;
        plate.Content.AddPieces("Label", width / 2, height / 2, Align.Middle, 6,
            Pieces.Icon("close", 18), Pieces.Said(refusal.Label, Lettering.PanelName));
        return plate;
    }

    static Shape AddDisc(this SceneObject area)
    {
        var size = Math.Min(140, Math.Min(area.Width, area.Height));
        return area.AddBox("Disc", Palette.CellarOpen).Centred(size, size);
    }

    static void FillPlate(Choosable plate, Answer answer, int index, IReadOnlyList<Answer> all)
    {
        // Asked of all answers, not just this one, so that art and labels line up across the row
        // even where a plate has no detail or price.
        var (count, detailed, priced) = (all.Count, all.Any(other => !other.Detail.IsEmpty), all.Any(other => other.Price != null));
        // Three, four and five plates fill nearly the same width: 186 + 2 × 198.6 = 583.2, 138 + 3
        // × 149 = 585, 108 + 4 × 118.8 = 583.2.
        var (width, height, pitch) = count switch { <= 2 => (186, 244, 206f), MostLarge => (186, 244, 198.6f), 4 => (138, 200, 149), _ => (108, 184, 118.8f) };
        plate.At(LeftOf(index, count, width, pitch), (SceneHeight - height) / 2, width, height);
        // A large plate with a label only has art 172 high, which leaves 52 for the label from 188
        // down.
        var art = priced ? 96 : detailed ? 146 : height - (count <= MostLarge ? 72 : 58);
        answer.Art(plate.Content.Add("Art").At(10, 14, width - 20, art));

        var label = plate.Content.AddText("Label", answer.Label, count <= MostLarge ? Lettering.Answer : Lettering.PanelName);
        label.At(6, 16 + art, width - 12, detailed ? 28 : height - art - 20).Fitted().Balanced = true;
        if (!answer.Detail.IsEmpty)
        {
            var text = plate.Content.AddText("Detail", answer.Detail, Lettering.AnswerDetail).At(10, art + 42, width - 20, priced ? 66 : 50).Fitted();
            (text.AlignDown, text.Balanced) = (Align.Start, true);
        }
        if (answer.Price != null)
            plate.Content.AddPieces("Price", width / 2f, height - 19, Align.Middle, 4, answer.Price);
        // One chip at most, over the lower edge of the art; an obstacle goes before a loss.
        if (!answer.Obstacle.IsEmpty)
            plate.Over.AddChip(answer.Obstacle, Tone.Shut, width / 2f, 8 + art);
        else if (!answer.Loss.IsEmpty)
            plate.Over.AddChip(answer.Loss, Tone.Say, width / 2f, 8 + art);
    }

    // Tiles run down their columns.
    static void FillTile(Choosable plate, Answer answer, int index, int count)
    {
        const float width = 188, pitch = 200, gap = 10;
        // Seven answers make four rows and two columns: index 5 stands in the second column,
        // second row. The height leaves about 12 free above and below a full column.
        var rows = count <= 6 ? 3 : 4;
        var height = (SceneHeight - 14) / rows - gap;
        plate.At(LeftOf(index / rows, (count + rows - 1) / rows, width, pitch), 12 + index % rows * (height + gap), width, height);
        answer.Art(plate.Content.Add("Art").At(5, 5, 56, height - 10));
        var blocked = !answer.Obstacle.IsEmpty;
        // A shut tile keeps 22 free under its label for the tag with the reason.
        plate.Content.AddText("Label", answer.Label, Lettering.PanelName).Fill(68, 2, 4, blocked ? 22 : 2).Fitted().Align = Align.Start;
        if (blocked)
            plate.Over.AddPieces("Why", width - 5, height - 14, Align.End, 0, Pieces.Tag(answer.Obstacle, Tone.Shut, widest: width - 10));
    }
}
