namespace korvo.Logic.QLN;

/// <summary>An answer or a step that the rules don't allow, told in one English sentence.</summary>
public sealed class RuleException(string message) : Exception(message);
