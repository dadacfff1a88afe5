namespace korvo.BaseLogic;

/// <summary>A player's rating, how sure it is, and the rating that is shown.</summary>
public class PlayerRank
{
    public const double NEW_PLAYER_UNCERTAINTY = 350.0;
    public const double NEW_PLAYER_HIDDEN = 1050.0;
    public const int NEW_PLAYER_PUBLIC = 0;
    public const double Q_2_PLAYERS = 0.005756463;
    public const double MINIMUM_UNCERTAINTY = 30.0;

    public double Uncertainty { get; set; }
    public double HiddenRating { get; set; }
    public int PublicRating { get; set; }
    public string? RankName { get; set; }

    public void calculatePublicRating() =>
        PublicRating = (int)Math.Round(Math.Max(0, HiddenRating - 3 * Uncertainty));
}
