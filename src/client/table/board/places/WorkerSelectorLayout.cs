/*
 * Builds the worker selector in two stages. AddWorkerSelector sets up the lasting parts: the fade,
 * the area that closes it on a click, and the empty bubble, which Fill later finds by its name.
 * Fill replaces the bubble's content for each question and returns the plates in the order of the
 * workers, which the controller relies on when it pairs the two.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;

namespace Vineyard.Client.Table;

static class WorkerSelectorLayout
{
    const float Pitch = 60, Height = 92, Margin = 6, AboveSpot = 34, BelowSpot = 20, Tip = 11;

    public static void AddWorkerSelector(this IElement layer)
    {
        var root = layer.Object.Add("WorkerSelector").Fill();
        var selector = root.Add(new WorkerSelectorController { Tweener = root.AddFade(Times.Hover) });
        root.AddClickAway(Color.Clear, selector.Hide);
        root.Add("Bubble").Add<KeyboardPanel>();
        root.Add(new Modal { Cancel = selector.Hide, IsOpen = () => selector.Shown });
    }

    /// <summary>Builds the bubble over a spot, or under it where there is no room, with a plate for each worker.</summary>
    public static List<Choosable> Fill(SceneObject root, IReadOnlyList<Worker> workers, Vector2 spot)
    {
        // Plates are 54 wide at a pitch of 60, with 7 free at both ends: two workers give 128, and
        // the second plate runs from 67 to 121.
        var width = 8 + Pitch * workers.Count;
        // The spot's Y counts up from the bottom, while the layout counts down from the top.
        var down = root.Height - spot.Y;
        var above = down > root.Height / 2 - 65;
        var left = Math.Clamp(spot.X - width / 2, Margin, root.Width - Margin - width);
        var bubble = root.Find("Bubble")!.At(left, above ? down - AboveSpot - Height : down + BelowSpot, width, Height);
        bubble.DestroyAllChildren();
        var paper = bubble.AddShape("Paper", Palette.Paper).Fill();
        (paper.Radius, paper.Shadows) = (13, Shadows.Decision);
        // The tip points at the spot even where the margin has pushed the bubble aside, but keeps
        // 22 from the bubble's ends. It starts 1 inside the paper, so that no seam shows.
        var (x, y, reach) = (Math.Clamp(spot.X - left, 22, width - 22), above ? Height - 1 : 1, above ? Tip : -Tip);
        // A decimal comma from the player's language would break the path.
        bubble.AddBox("Tip", Palette.Paper).Fill().Path = FormattableString.Invariant($"M{x - 10} {y}l10 {reach}l10 {-reach}Z");
        return [.. workers.Select((worker, i) => AddWorker(bubble, worker).At(7 + Pitch * i, 7, 54, 78))];
    }

    static Choosable AddWorker(SceneObject bubble, Worker worker)
    {
        var type = worker.WorkerType;
        var plate = bubble.AddChoicePlate(type.ToString()).WithTooltip(Term($"WorkerTypes/{type}Description"));
        TemplateHolder.GetWorker(worker).StandOn(plate.Content, 27, 57, type == WorkerType.Grande ? 0.64f : 0.7f);
        var letters = type == WorkerType.Grande ? Lettering.PlateLabel with { Width = FontWidth.Condensed } : Lettering.PlateLabel;
        plate.Content.AddLine("Name", Term("WorkerTypes/" + type), letters, 27, 68, 52, Align.Middle);
        return plate;
    }
}
