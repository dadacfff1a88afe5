using korvo.Logic.QLN;
using Vineyard.Client.Cards;

namespace Vineyard.Client.Decisions;

/// <summary>What the rules will make of some grapes.</summary>
/// <param name="Kind">The kind that they are the grapes for, or Any.</param>
/// <param name="Worth">What they are worth together.</param>
/// <param name="Allowed">What the cellar leaves of that.</param>
/// <param name="Value">The place that the wine takes; 0 when there is no wine.</param>
public readonly record struct WinePreview(WineType Kind, int Worth, int Allowed, int Value)
{
    public Token? Wine => Value > 0 ? Token.Wine(Kind, Value) : null;

    /// <param name="charmat">Two grapes make sparkling wine where there is room for it, and otherwise blush.</param>
    public static WinePreview Of(Player player, IReadOnlyCollection<Token> grapes, bool ignoreCellar, bool charmat)
    {
        var whites = grapes.Count(grape => grape.Type == (int)CrushedType.White);
        var worth = Math.Min(grapes.Sum(grape => grape.Value), 9);
        var allowed = ActionController.CellarValue(worth, ignoreCellar, player);
        if (charmat && With(true) is { Value: > 0 } sparkling)
            return sparkling;
        return With(false);

        WinePreview With(bool charmat)
        {
            var kind = ActionController.WineFrom(grapes.Count, whites, allowed, charmat);
            return kind == WineType.Any
                ? new(ActionController.WineFrom(grapes.Count, whites, worth, charmat), worth, allowed, 0)
                : new(kind, worth, allowed, player.HighestRoomForWineUpToValue(kind, allowed));
        }
    }

    /// <summary>Whether a third of the cellar, from 0, lowers or stops the wine.</summary>
    public bool IsLimitedBy(int third) => Kind != WineType.Any && Allowed <= 3 * third && Worth > 3 * third;
}
