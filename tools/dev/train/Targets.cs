using korvo.Logic.QLN;
using korvo.Logic.QLN.AI;

namespace Vineyard.Dev;

/// <summary>What the net should have said of each position of a game, found backwards from its end.</summary>
/// <param name="firstLateYear">When this year and each later one goes by, all that comes after counts for less.</param>
/// <param name="optimism">By year: how much more a search expects for its own seat than comes of it. Kept up to date here.</param>
sealed class Targets(int firstLateYear, float[] optimism)
{
    const float Lambda = 0.6f, LateDiscount = 0.8f, OutlookShare = 0.5f, OptimismRate = 0.0005f;

    /// <summary>Less for the rank than the search gives a finished game, and more for the lead.</summary>
    public static float[] EndValue(Game game)
    {
        var resigned = false;
        var finish = GameComponentController.GetNormalizedFinish(game, ref resigned);
        float[] leads = [.. game.Players.Values.Select(player => player.Score + 0.01f * player.Lira)];
        LeafEvaluation.Centre(leads);
        return [.. leads.Select((lead, seat) => 0.8f * (finish[seat] - GameComponentController.LeadInFinish * lead) + 0.08f * lead)];
    }

    /// <summary>Blends points into the whole evaluation. Without that a leader sees nothing left to gain, and sits on 19 points for years.</summary>
    public static Lesson WithHaste(Position position, float[] said) => new(position,
        [.. said.Select((value, seat) => 0.85f * (value + position.Corrections[seat]) + 0.1f * position.Leads[seat] - position.Corrections[seat])]);

    /// <summary>Holds the searches of a new game against its end. Seats that play badly on purpose would mislead.</summary>
    public void NoteOutlooks(Course course)
    {
        if (course.IsLopsided)
            return;
        foreach (var step in course.Steps)
        {
            if (step.Outlook == null)
                continue;
            var error = step.Outlook[course.Viewer] - step.Outlook.Average() - Discount(step.Position.Year, course.Years) * course.End[course.Viewer];
            OptimismIn(step.Position.Year) += OptimismRate * (error - OptimismIn(step.Position.Year));
        }
    }

    /// <param name="net">Tells what the net says of a position now, in an array of its own.</param>
    public IEnumerable<Lesson> Lessons(Course course, Func<Position, float[]> net)
    {
        var (nextValue, nextTarget, nextYear) = (course.End.ToArray(), course.End.ToArray(), course.Years);
        for (var i = course.Steps.Count - 1; i >= 0; i--)
        {
            var step = course.Steps[i];
            var lesson = new Lesson(step.Position, net(step.Position));
            var discount = Discount(step.Position.Year, nextYear);
            var outlook = SoberOutlook(step, course.Viewer);
            for (var seat = 0; seat < nextValue.Length; seat++)
            {
                var value = lesson.Target[seat] + step.Position.Corrections[seat];
                var target = (step.EndsByChance ? value : discount * nextValue[seat]) + discount * Lambda * (nextTarget[seat] - nextValue[seat]);
                if (outlook != null)
                    target += OutlookShare * (outlook[seat] - target);
                (nextValue[seat], nextTarget[seat]) = (value, target);
                lesson.Target[seat] = target - step.Position.Corrections[seat];
            }
            nextYear = step.Position.Year;
            yield return lesson;
        }
    }

    float[]? SoberOutlook(Course.Step step, int viewer)
    {
        if (step.Outlook?.ToArray() is not { } outlook)
            return null;
        // Centring gives a part of it back.
        outlook[viewer] -= OptimismIn(step.Position.Year) * outlook.Length / (outlook.Length - 1);
        LeafEvaluation.Centre(outlook);
        return outlook;
    }

    float Discount(int fromYear, int toYear) => MathF.Pow(LateDiscount, Math.Max(0, toYear - Math.Max(fromYear, firstLateYear)));

    ref float OptimismIn(int year) => ref optimism[Math.Min(year, optimism.Length) - 1];
}
