namespace korvo.Logic.QLN;

/// <summary>How good a finished game is for each player, as computer players see it.</summary>
public static partial class GameComponentController
{
    /// <summary>What a point more than the others adds to a finish, beside the rank.</summary>
    public const float LeadInFinish = 0.04f;

    /// <summary>
    /// One value a player, in the order of the players: first the rank, then a little for the lead. They sum to zero.
    /// <paramref name="resigned"/> is cleared when somebody reached the score that ends the game.
    /// </summary>
    public static List<float> GetNormalizedFinish(Game game, ref bool resigned)
    {
        var finish = new List<float>(game.Players.Count);
        var sum = 0f;
        foreach (var player in game.Players.Values)
        {
            var value = player.Score + player.Lira * 0.01f;
            finish.Add(value);
            sum += value;
            if (player.Score >= game.GameEndingScore)
                resigned = false;
        }

        var players = finish.Count;
        var mean = sum / players;
        for (var i = 0; i < players; i++)
            finish[i] -= mean;

        var rankWeight = players switch { 2 => 1.76f, 3 => 1.05f, 4 => 0.76f, 5 => 0.59f, 6 => 0.49f, _ => 0f };
        if (rankWeight == 0f)
            return finish;

        Span<float> leads = stackalloc float[players];
        finish.CopyTo(leads);
        for (var i = 0; i < players; i++)
            finish[i] = rankWeight * ((players - 1) / 2f - PlayersAhead(leads, i)) + LeadInFinish * leads[i];
        return finish;
    }

    static float PlayersAhead(ReadOnlySpan<float> leads, int player)
    {
        var ahead = 0f;
        for (var other = 0; other < leads.Length; other++)
            if (leads[other] > leads[player])
                ahead += 1f;
            else if (other != player && leads[other] == leads[player])
                ahead += 0.5f;
        return ahead;
    }
}
