using System.Reflection;
using Newtonsoft.Json.Serialization;

namespace korvo.BaseLogic;

/// <summary>Writes fields, then properties, each in declaration order and a derived class's own before its base's.</summary>
sealed class DeclarationOrderResolver : DefaultContractResolver
{
    // Reflection alone promises no order, and peers compare games by their text.
    protected override List<MemberInfo> GetSerializableMembers(Type objectType) =>
    [
        .. base.GetSerializableMembers(objectType)
            .OrderBy(member => member is FieldInfo ? 0 : 1)
            .ThenByDescending(member => Depth(member.DeclaringType))
            .ThenBy(member => member.MetadataToken),
    ];

    static int Depth(Type? type)
    {
        var depth = 0;
        for (; type != null; type = type.BaseType)
            depth++;
        return depth;
    }
}
