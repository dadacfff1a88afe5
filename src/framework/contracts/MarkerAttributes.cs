namespace korvo.BaseLogic;

/// <summary>Marks an action that needs no completion by a player.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class NoCompleteAttribute : Attribute;
