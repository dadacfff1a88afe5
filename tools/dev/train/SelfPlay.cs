/*
 * Plays one seeded game in which the same search decides for all seats, and records it for two of
 * them. The message manager asks this AI for each decision; Decide first records the position if a
 * worker is to be placed or a wake-up row chosen, then lets the search or chance move. The search
 * reports through an event, which writes its outlook into the step held in searchedStep. Play adds
 * the end value to both courses and is meant to be called once per instance.
 */
using korvo.BaseLogic;
using korvo.BaseLogic.AI;
using korvo.Logic.QLN;
using korvo.Logic.QLN.AI;

namespace Vineyard.Dev;

/// <summary>A quick game of Hard against itself, with some moves left to chance, as two of its seats saw it.</summary>
sealed class SelfPlay : RandomAI
{
    public const int Viewers = 2;

    /// <summary>
    /// Compared with an index that starts at 0, so year 15 is the last one played.
    /// </summary>
    const int LastYear = 15;
    const double BookShare = 0.7, RandomMoves = 0.03, RandomMovesOfTheWeak = 0.4;

    /// <summary>
    /// The order of draws from it is part of what a seed means: a draw added or moved changes the
    /// games that follow.
    /// </summary>
    readonly Random chance;
    readonly Game game;
    readonly Game masked = new();
    readonly UctAI search;
    readonly Position.Reader reader;
    readonly Course[] courses;
    readonly Guid strongSeat;
    readonly int weakYears;

    // The hand of each seat at its last decision. A search knows no card that is drawn later.
    readonly Dictionary<Guid, SpecificCardType[]> knownCards = [];
    /// <summary>
    /// The step that waits for the search's report; null when the current decision has none, and
    /// the report is then dropped.
    /// </summary>
    Course.Step? searchedStep;

    /// <param name="lopsidedShare">Of games in which all seats but one play badly for their first years, so that the net gets to see large leads.</param>
    public SelfPlay(NetKind kind, ComboNet net, int seed, int visits, double lopsidedShare) : base(new SubtractiveRandom(seed))
    {
        chance = new(seed);
        game = MatchGame.Deal(seed, Enumerable.Repeat("self", kind.Seats), DrawOptions(kind));
        search = new(game, DifficultyLevel.Hard, new(_ => net, visits, UsesOpeningBook: chance.NextDouble() < BookShare));
        search.Searched += report => searchedStep?.Outlook = report.Outlook;
        reader = new(kind.Shape);

        // From 1 to 7 weak years. With 3, the weak seats play badly while the round index is 0, 1
        // or 2.
        weakYears = chance.NextDouble() < lopsidedShare ? chance.Next(1, 8) : 0;
        strongSeat = game.PlayerGuidsSorted[chance.Next(kind.Seats)];
        courses = [.. Enumerable.Range(0, kind.Seats).OrderBy(_ => chance.Next()).Take(Viewers).Select(seat => new Course(seat, weakYears > 0))];
    }

    public Course[] Play()
    {
        var port = new AIMessageManager { game = game, Ai = this };
        new GameLogicController().StartGame(game, port);
        while (!game.MetaGameInfos.GameEnded && game.CurrentRoundIndex < LastYear)
            port.DoNextAction();

        // A game cut off by the year limit is valued as it stands.
        foreach (var course in courses)
            course.End = Targets.EndValue(game);
        return courses;
    }

    public override void DoOptional(Game game, IQLNMessageManager messageManager, Guid playerId, QLNActionBase? action)
    {
        // Otherwise this search would overwrite the outlook of an earlier step.
        searchedStep = null;
        knownCards[playerId] = [.. game.Players[playerId].CardHand];
        search.DoOptional(game, messageManager, playerId, action);
    }

    public override void Decide(Game game, IQLNMessageManager port, Guid playerId, GameState state, Func<List<AIActionHolder>> moves)
    {
        if (state == GameState.EndTurn)
        {
            port.RequestEndTurn(playerId);
            return;
        }

        searchedStep = null;
        if (state is GameState.PlaceWorker or GameState.WakeUpChart)
            Record(playerId);
        // Only after Record, which needs the hand of the decision before: updated earlier, no card
        // would count as new.
        knownCards[playerId] = [.. game.Players[playerId].CardHand];

        if (chance.NextDouble() >= (playerId != strongSeat && game.CurrentRoundIndex < weakYears ? RandomMovesOfTheWeak : RandomMoves))
        {
            search.Decide(game, port, playerId, state, moves);
            return;
        }
        // This includes the step just recorded for this very decision. Before the first step there
        // is nothing to mark.
        foreach (var course in courses)
            course.Steps.LastOrDefault()?.EndsByChance = true;
        base.Decide(game, port, playerId, state, moves);
    }

    /// <summary>The net of the extended board serves every mixture of the other options.</summary>
    bool[] DrawOptions(NetKind kind)
    {
        var options = kind.Options;
        if (!kind.IsExtended)
            return options;
        // The draws are independent, so about 0.7 * 0.7 = 49% of extended games have both special
        // workers and structure cards.
        options[(int)LorvaneOptions.SpecialWorkers] = chance.NextDouble() < 0.7;
        options[(int)LorvaneOptions.StructureCards] = chance.NextDouble() < 0.7;
        options[(int)LorvaneOptions.ExcludeRegionScoring] = chance.NextDouble() < 0.2;
        return options;
    }

    void Record(Guid mover)
    {
        foreach (var course in courses)
        {
            var viewer = game.PlayerGuidsSorted[course.Viewer];
            masked.TakePrivateCopy(game, allplayerai: true);
            UctAI.HideUnknownCards(masked, viewer);
            // Gets a list of its own, since matching uses it up. A viewer that hasn't decided yet
            // knows none of its cards.
            HideNewCards(masked.Players[viewer].CardHand, [.. knownCards.GetValueOrDefault(viewer, [])]);

            course.Steps.Add(new(reader.Read(masked, mover)));
            // The search sees only what the mover knows, so its outlook belongs to the mover's own
            // course.
            if (viewer == mover)
                searchedStep = course.Steps[^1];
        }
    }

    /// <summary>
    /// Each known card accounts for one in the hand: with A known, a hand of A, A, B keeps the
    /// first A, and the others show only their type.
    /// </summary>
    void HideNewCards(List<SpecificCardType> hand, List<SpecificCardType> known)
    {
        for (var i = 0; i < hand.Count; i++)
            if (!known.Remove(hand[i]))
                hand[i] = Game.HiddenCard(game.AllCards[(int)hand[i]].CardType);
    }
}
