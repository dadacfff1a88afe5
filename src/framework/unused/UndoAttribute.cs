namespace korvo.BaseLogic;

/// <summary>Marks an action that can be taken back.</summary>
[AttributeUsage(AttributeTargets.All)]
public sealed class UndoAttribute : Attribute;
