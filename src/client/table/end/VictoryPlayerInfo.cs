using korvo.Logic.QLN;

namespace Vineyard.Client.Table;

/// <summary>One player's row among the scores.</summary>
public sealed class VictoryPlayerInfo : Component
{
    const float Rise = 18;

    internal SceneObject Face { private get; init; } = null!;
    internal Text Points { private get; init; } = null!;
    internal float Score { private get; init; }

    /// <summary>The values of the grapes or wines on some tracks, added up.</summary>
    public static int ValueOf(params bool[][] tracks) => tracks.Sum(track => track.Select((there, value) => there ? value : 0).Sum());

    /// <summary>What the majorities on the map give, or would give if the game ended now.</summary>
    public static int RegionPoints(Player player, Game game) => CountsRegions(game) ? GameLogicController.RegionPoints(game, player.Id) : 0;

    public static bool CountsRegions(Game game) => game.HasOption(LorvaneOptions.ExtendedBoard) && !game.HasOption(LorvaneOptions.ExcludeRegionScoring);

    /// <param name="arrived">How far the row has come in, from 0 to 1.</param>
    /// <param name="counted">How far its points have been counted.</param>
    internal void Appear(float arrived, float counted)
    {
        Face.Faded(arrived).AnchoredPosition = new(0, -Rise * (1 - Ease.QuadOut.At(arrived)));
        Points.Words = (int)MathF.Round(Score * counted);
    }
}
