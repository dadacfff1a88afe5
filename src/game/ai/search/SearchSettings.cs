using korvo.BaseLogic.AI;

namespace korvo.Logic.QLN.AI;

/// <summary>Where a computer player differs from its level, while weights are trained or compared.</summary>
/// <param name="Weights">The net for each shape, in place of the shipped one.</param>
/// <param name="Visits">The most lines of a search.</param>
public sealed record SearchSettings(Func<ValueNetShape, ComboNet>? Weights = null, int? Visits = null, bool UsesOpeningBook = true);
