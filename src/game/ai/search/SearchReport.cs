namespace korvo.Logic.QLN.AI;

/// <summary>What a search has done: how many lines it played, and the error that ended it, if any.</summary>
/// <param name="Outlook">What each seat can expect after the chosen move.</param>
public sealed record SearchReport(GameState Decision, int Visits, Exception? Error, float[]? Outlook = null);
