namespace korvo.BaseLogic;

/// <summary>
/// Marks an assembly whose records travel as JSON with their class in "$type".
/// These are the concrete classes below the given bases, or below those that the framework names.
/// </summary>
[AttributeUsage(AttributeTargets.Assembly)]
public sealed class JsonRecordsAttribute(params Type[] bases) : Attribute
{
    public Type[] Bases { get; } = bases;
}
