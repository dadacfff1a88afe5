/*
 * Brings one kind of net from its first parameters to finished ones, keeping its progress in a
 * checkpoint in the folder. A base net starts by imitating the valuation by hand, an extended one
 * from the trained base net. Then come rounds in which Learn draws on the remembered games while
 * Play produces new ones, and a last fit on lopsided games. Learn reads the memory, the targets
 * and the game count during a round, so these may change only between rounds, once Play has
 * returned.
 */
using System.Collections.Concurrent;
using korvo.BaseLogic.AI;

namespace Vineyard.Dev;

/// <summary>
/// Trains one net by self-play. In each round one thread learns from the games so far while the others play the next ones,
/// so the result doesn't depend on the number of threads.
/// </summary>
/// <param name="tell">Gets a line whenever there is progress.</param>
sealed class Training(Recipe recipe, string folder, ParallelOptions threads, Action<string> tell)
{
    const int CoursesShuffledTogether = 64, RoundsBetweenSaves = 5, YearsToldApart = 12;
    const double UsualLopsided = 0.2, LastLopsided = 0.5;
    const float FirstRate = 2e-3f, LastRate = 6e-4f;

    // Games that aren't counted take their seeds far from the others, and all of them far from those of matches.
    const int Seeds = 1_000_000, FirstSeeds = 100_000_000, MemorySeeds = 200_000_000, LastSeeds = 300_000_000;

    readonly NetKind kind = recipe.Kind;
    readonly TiedNet net = new(recipe.Kind);
    readonly List<Course> memory = [];

    /// <summary>Goes on from where the folder's checkpoint stands.</summary>
    public Checkpoint Run()
    {
        var checkpoint = Checkpoint.Load(folder, kind) ?? new(Learner.State.From(FirstParameters()), new float[YearsToldApart]);
        // Asking for more games than the checkpoint holds resumes play and clears Finished, so the
        // last fit is done anew. A finished checkpoint with enough games skips both steps.
        if (checkpoint.Games < recipe.Games)
            PlayAndLearn(checkpoint);
        checkpoint.Finished ??= LearnHaste(checkpoint.Learning.Mean);
        checkpoint.Save(folder, kind);
        return checkpoint;
    }

    // From drawn parameters self-play gets nowhere.
    float[] FirstParameters()
    {
        if (kind.IsExtended)
        {
            var basic = kind with { Option = null };
            // A base net that is missing or unfinished is trained to its end first, with the same
            // recipe and folder, so it leaves a checkpoint of its own.
            var trained = Checkpoint.Load(folder, basic) is { Finished: not null } done
                ? done
                : new Training(recipe with { Kind = basic }, folder, threads, tell).Run();
            // Takes over Learning.Mean and not Finished, because this kind goes on to self-play
            // and gets its own last fit in Run.
            return net.TakeOver(new(basic), trained.Learning.Mean);
        }

        tell($"{kind}: learning the valuation by hand");
        var byHand = ValuationNet.Write(kind.Shape, Valuation.Table);
        var teacher = new PlainNet(kind.Shape, byHand);
        var random = new Random(FirstSeeds);
        var courses = Play(byHand, FirstSeeds, 0, recipe.FirstGames, UsualLopsided);
        // The valuation by hand both plays the games and labels their positions, so the fit copies
        // its judgement and not the results of the games.
        Lesson[] lessons = [.. Positions(courses).Select(position => new Lesson(position, teacher.Run(position)))];
        return Learner.Fit(net, net.DrawParameters(random), lessons, recipe.FirstSteps, FirstRate, random);
    }

    void PlayAndLearn(Checkpoint checkpoint)
    {
        // Nothing below copies results back, so the checkpoint holds progress only as far as these
        // two write into the objects they are given.
        var learner = new Learner(net, checkpoint.Learning);
        var targets = new Targets(recipe.FirstLateYear, checkpoint.Optimism);
        // Cleared and saved before any play, so that an interrupted run can't leave parameters
        // from a shorter one marked as finished. The save also spares a restart the first
        // parameters.
        checkpoint.Finished = null;
        checkpoint.Save(folder, kind);
        tell($"{kind}: going on from game {checkpoint.Games}");
        // The memory starts empty in each run, so it is filled with games by the current net. They
        // don't count towards checkpoint.Games.
        memory.AddRange(Play(net.ToComboNet(checkpoint.Learning.Mean), MemorySeeds, checkpoint.Games, recipe.FirstGames, UsualLopsided));

        // Estimates the positions in one round from the games just played: 3000 positions from 300
        // games make 1000 for a round of 100. Later rounds use the count of the round before,
        // since their own isn't known while Learn runs.
        var newPositions = Positions(memory).Count() * recipe.GamesInARound / recipe.FirstGames;
        for (var round = 1; checkpoint.Games < recipe.Games; round++)
        {
            var games = Math.Min(recipe.GamesInARound, recipe.Games - checkpoint.Games);
            var courses = Play(
                net.ToComboNet(checkpoint.Learning.Mean), Seeds, checkpoint.Games, games, UsualLopsided,
                meanwhile: () => Learn(newPositions * recipe.UsesOfAPosition, learner, targets, checkpoint));

            courses.ForEach(targets.NoteOutlooks);
            memory.AddRange(courses);
            // The limit is in courses, several to a game, and the oldest go first. With 2 viewers
            // and 500 games remembered, 1100 courses lose the first 100. Max keeps the count from
            // going negative, which RemoveRange rejects.
            memory.RemoveRange(0, Math.Max(0, memory.Count - SelfPlay.Viewers * recipe.GamesRemembered));
            newPositions = Positions(courses).Count();
            checkpoint.Games += games;
            if (round % RoundsBetweenSaves == 0 || checkpoint.Games == recipe.Games)
                checkpoint.Save(folder, kind);
            tell($"{kind}: {checkpoint.Games} of {recipe.Games} games, "
                + $"{memory.Average(course => course.Years):0.0} years a game, error {learner.Error:0.0000}");
        }
    }

    // Targets lean on the net, so they are found again each time a game is used.
    void Learn(int positions, Learner learner, Targets targets, Checkpoint checkpoint)
    {
        var random = new Random(checkpoint.Games);
        while (positions > 0)
        {
            // Folded again for each draw, so the targets follow the parameters as they change
            // within the round.
            var plain = net.Fold(checkpoint.Learning.Parameters);
            // GetItems draws with replacement, so a course can occur twice, and it throws if the
            // memory is empty.
            Lesson[] lessons = [.. random.GetItems(memory.ToArray(), CoursesShuffledTogether).SelectMany(course => targets.Lessons(course, plain.Run))];
            random.Shuffle(lessons);
            // Only full batches are learnt and the rest is dropped. The count is checked before
            // each batch, so 1000 positions in batches of 256 take four batches, 1024 in all. The
            // draw must yield at least one full batch, as nothing else lowers the count.
            foreach (var batch in lessons.Chunk(Learner.BatchSize).TakeWhile(batch => batch.Length == Learner.BatchSize && positions > 0))
            {
                learner.Learn(batch, recipe.Rate(checkpoint.Games));
                positions -= batch.Length;
            }
        }
    }

    float[] LearnHaste(float[] parameters)
    {
        tell($"{kind}: learning to end a game that is won");
        memory.Clear();
        var courses = Play(net.ToComboNet(parameters), LastSeeds, 0, recipe.LastGames, LastLopsided);
        var plain = net.Fold(parameters);
        Lesson[] lessons = [.. Positions(courses).Select(position => Targets.WithHaste(position, plain.Run(position)))];
        return Learner.Fit(net, parameters, lessons, recipe.LastSteps, LastRate, new Random(LastSeeds));
    }

    List<Course> Play(ComboNet weights, int seeds, int first, int games, double lopsidedShare, Action? meanwhile = null)
    {
        // Each game writes to its own slot, so no lock is needed and the order doesn't depend on
        // which thread ends first. With first at 500, game 503 fills slot 3.
        var played = new Course[games][];
        var jobs = Enumerable.Range(first, games)
            .Select<int, Action>(game => () => played[game - first] = new SelfPlay(kind, weights, seeds + game, recipe.Visits(game), lopsidedShare).Play());
        // Learning is put first so that it starts at once. Without buffering a thread takes one
        // job at a time, so no games wait behind the long learning job. The call returns when all
        // jobs are done; a null job is skipped.
        Parallel.ForEach(Partitioner.Create(jobs.Prepend(meanwhile), EnumerablePartitionerOptions.NoBuffering), threads, job => job?.Invoke());
        return [.. played.SelectMany(courses => courses)];
    }

    static IEnumerable<Position> Positions(List<Course> courses) => courses.SelectMany(course => course.Steps).Select(step => step.Position);
}
