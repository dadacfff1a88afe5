using SkiaSharp;
using Vineyard.Client.Cards;
using Vineyard.Client.Look;
using Vineyard.Client.Session;
using Vineyard.Client.Table;
using Vineyard.Client.Toolkit;
using Vineyard.Scene;

namespace Vineyard.Dev;

// Much lies over other things by intent: panels over the board, badges on pictures, cards over cards. But a text is seen whole or not at all,
// and it stands on a picture or beside it.
static partial class Checks
{
    /// <summary>In canvas units: things may touch. The marks around what is chosen may stand out of a sheet, as a mover's awning does.</summary>
    const float Slack = 2, Overhang = 7;

    /// <summary>Behind a message the game may go on, and what fades or flies there lies over other things for a moment.</summary>
    static IEnumerable<string> Overlaps()
    {
        var lowest = MessageManager.InstanceOrNull?.Running is not IDisplay ? Layer.Screen
            : YesNoActionPanelManager.InstanceOrNull?.Active == true ? Layer.YesNo
            : LoadingBlockerManager.InstanceOrNull?.Active == true ? Layer.LoadingBlocker
            : Layer.Screen;
        return Enum.GetValues<Layer>().Where(layer => layer >= lowest).SelectMany(layer => OverlapsIn(Layers.Of(layer)));
    }

    static IEnumerable<string> OverlapsIn(SceneObject layer)
    {
        var seen = new List<Visible>();
        foreach (var upper in Visible.In(layer))
        {
            if (upper.IsGround)
                seen.RemoveAll(lower => upper.Area.Contains(lower.Area));
            // From front to back, as far as the paper or backdrop that bears the thing.
            for (var i = seen.Count - 1; i >= 0 && !(seen[i].IsGround && seen[i].Area.Contains(upper.Area)); i--)
                if (Overlap(seen[i].Area, upper.Area) && Disturbs(upper, seen[i]))
                    yield return $"{upper} lies over {seen[i]}";
            seen.Add(upper);
        }
    }

    static bool Disturbs(Visible upper, Visible lower)
    {
        if (lower.IsText)
            return upper.IsText || !LieInARow(upper.Object, lower.Object);
        return upper.IsText && !lower.IsGround && !lower.Area.Contains(upper.Area)
            && upper.Object.Parent!.Get<Image>() == null;       // the number on a coin goes where the coin goes
    }

    /// <summary>Things of a size that lie side by side may close up: vines on a field, cards.</summary>
    static bool LieInARow(SceneObject a, SceneObject b)
    {
        var (one, other) = HierarchyHelper.GetAllParents(a).Zip(HierarchyHelper.GetAllParents(b)).FirstOrDefault(pair => pair.First != pair.Second);
        return one != null && one.Size == other.Size;
    }

    /// <summary>Whatever a decision shows stands on its sheet.</summary>
    static IEnumerable<string> OutOfTheSheet() =>
        from view in SelectCardController.InstanceOrNull?.Room.AllBelow<DecisionStage>() ?? []
        where view.Shown
        let corners = (Low: view.Object.Corner(0, 0), High: view.Object.Corner(1, 1))
        let sheet = SKRect.Inflate(new(corners.Low.X, corners.Low.Y, corners.High.X, corners.High.Y), Overhang, Overhang)
        from thing in Visible.In(view.Object)
        where !thing.IsGround && !sheet.Contains(thing.Area)
        select $"{thing} runs out of its sheet";

    static bool Overlap(SKRect a, SKRect b) =>
        Math.Min(a.Right, b.Right) - Math.Max(a.Left, b.Left) > Slack && Math.Min(a.Bottom, b.Bottom) - Math.Max(a.Top, b.Top) > Slack;
}
