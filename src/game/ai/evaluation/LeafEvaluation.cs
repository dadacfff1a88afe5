using korvo.BaseLogic;
using korvo.BaseLogic.AI;

namespace korvo.Logic.QLN.AI;

/// <summary>
/// What a computer player thinks of a position: a value for each seat, in seat order, higher when the seat stands better.
/// The value net gives it, and a few rules of thumb correct it. One of them serves one search at a time.
/// </summary>
public sealed partial class LeafEvaluation
{
    readonly DifficultyLevel difficultyLevel;
    readonly SubtractiveRandom random;
    readonly ComboNet comboNet;
    readonly float[][] playerInputs;
    readonly float[] otherInputs;

    /// <param name="game">Tells the seats and the rules options, which never change.</param>
    /// <param name="diff">Weaker players see less clearly.</param>
    /// <param name="random">The computer player's own generator.</param>
    /// <param name="weights">The shipped ones, unless others are on trial.</param>
    public LeafEvaluation(Game game, DifficultyLevel diff, SubtractiveRandom random, Func<ValueNetShape, ComboNet>? weights = null)
    {
        var shape = new ValueNetShape(game.PlayerGuidsSorted.Count, game.LorvaneOptions);
        difficultyLevel = diff;
        this.random = random;
        comboNet = new((weights ?? WeightFiles.Shipped.Read)(shape));
        playerInputs = [.. Enumerable.Range(0, shape.Seats).Select(_ => new float[shape.PlayerInputs])];
        otherInputs = new float[shape.OtherInputs];
    }

    /// <summary>Scores a position in which a player is about to place a worker or to choose a row, or a finished game.</summary>
    public float[] EvaluationFunction(Game game, Guid currentPlayer)
    {
        if (game.MetaGameInfos.GameEnded)
        {
            var resigned = false;
            return [.. GameComponentController.GetNormalizedFinish(game, ref resigned)];
        }

        RunNet(game, currentPlayer);
        var scores = comboNet.gameNet.outputs.output.ToArray();
        AddNoise(scores);
        Correct(game, difficultyLevel, scores);
        return scores;
    }

    /// <summary>Adds the rules of thumb to what the net has said.</summary>
    internal static void Correct(Game game, DifficultyLevel level, float[] scores)
    {
        CorrectFields(game, level, scores);
        Centre(scores);
        CorrectHoldings(game, scores);
    }

    void RunNet(Game game, Guid currentPlayer)
    {
        Slots.getPlayerInputs(game, currentPlayer, playerInputs);
        Slots.getOtherInputs(game, otherInputs);
        comboNet.runNet(playerInputs, otherInputs);
    }

    void AddNoise(float[] scores)
    {
        var noise = difficultyLevel switch { DifficultyLevel.Easy => 1.2f, DifficultyLevel.Medium => 0.3f, _ => 0 };
        if (noise == 0)
            return;
        for (var i = 0; i < scores.Length; i++)
            scores[i] += noise * (float)(random.NextDouble() - 0.5);
    }

    /// <summary>Vines are worth most in the first years, and selling fields seldom pays.</summary>
    static void CorrectFields(Game game, DifficultyLevel difficultyLevel, float[] scores)
    {
        var year = game.CurrentRoundIndex;
        var vineValue = (difficultyLevel == DifficultyLevel.Easy ? 0.15f : 0.06f) * Math.Max(0.2f, 2 - 0.2f * year);
        var vineCardValue = 0.06f * Math.Max(0, 2 - 0.7f * year);
        for (var i = 0; i < scores.Length; i++)
        {
            var player = game.Players[game.PlayerGuidsSorted[i]];
            var fields = 0;
            for (var field = 0; field < 3; field++)
            {
                scores[i] += vineValue * player.TotalFieldValue(game, field, ignoreUnkown: false);
                if (player.FieldsAvailable[field])
                    fields++;
            }
            if (fields <= 1 && year >= 3)
                scores[i] -= 0.3f;
            if (fields <= 2 && year >= 4 && difficultyLevel != DifficultyLevel.Hard)
                scores[i] -= 0.4f;
            if (difficultyLevel == DifficultyLevel.Easy)
                scores[i] -= 0.05f * player.WorkersPerTurn;

            foreach (var card in player.CardHand)
                if (game.AllCards[(int)card].CardType == CardType.VineCard)
                    scores[i] += vineCardValue;
        }
    }

    internal static void Centre(float[] scores)
    {
        var total = 0.0;
        foreach (var score in scores)
            total += score;
        var mean = (float)total / scores.Length;
        for (var i = 0; i < scores.Length; i++)
            scores[i] -= mean;
    }

    static void CorrectHoldings(Game game, float[] scores)
    {
        var year = game.CurrentRoundIndex;
        var handLimit = game.GamePhase >= GamePhase.WinterPhase ? 7 : 8;
        for (var i = 0; i < scores.Length; i++)
        {
            var player = game.Players[game.PlayerGuidsSorted[i]];
            if (player.Buildings[(int)StructureType.LargeCellar] && year > (scores.Length == 2 ? 3 : 2))
                scores[i] += 0.1f;
            else if (CellarLimited(player))
                scores[i] -= 0.1f;
            if (player.AiOracleUsed)
                scores[i] += 0.1f;
            if (year <= 2 && game.HasOption(LorvaneOptions.ExtendedBoard) && !game.HasOption(LorvaneOptions.ExcludeRegionScoring))
                scores[i] -= 0.1f * StarsTooMany(game, player);
            foreach (var taken in player.SpecialWorkers)
                if (taken)
                    scores[i] += 0.1f;
            scores[i] -= 0.05f * Math.Max(0, player.CardHand.Count - handLimit);
        }
    }

    /// <summary>Early stars belong in many regions: two in one are enough.</summary>
    static int StarsTooMany(Game game, Player player)
    {
        var tooMany = 0;
        foreach (var stars in game.StarsInRegions)
            tooMany += Math.Max(0, stars[player.Id] - 2);
        return tooMany;
    }

    /// <summary>Whether the player's grapes or wines ask for a larger cellar.</summary>
    public static bool CellarLimited(Player player)
    {
        if (player.Buildings[(int)StructureType.LargeCellar])
            return false;
        if (player.Buildings[(int)StructureType.MediumCellar])
            return player.RedWines[6] || player.WhiteWines[6] || player.BlushWines[6] || HasGrapeFrom(7, player);
        return player.RedWines[3] || player.WhiteWines[3] || HasGrapeFrom(4, player);
    }

    static bool HasGrapeFrom(int value, Player player) =>
        player.RedGrapes.AsSpan(value).Contains(true) || player.WhiteGrapes.AsSpan(value).Contains(true);
}
