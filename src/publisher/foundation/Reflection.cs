/*
 * Walks an object by reflection and turns it into nested Hashtables. HashtableFromObject enters at
 * ParseObject, which keeps loggable values as they are and sends the rest to ParseCollection or
 * ParseUnknownObject. Those call ParseObject again for what they hold, one level deeper and with a
 * longer path. No visited objects are remembered, so the depth limit is what ends a cycle.
 */
using System.Collections;
using System.Reflection;

namespace BelmoraNet.Foundation;

/// <summary>Makes nested tables for the log out of any object. The root has the path "root" and the depth 1; what lies too deep is null.</summary>
public static class Reflection
{
    const BindingFlags Members = BindingFlags.Public | BindingFlags.Instance;

    /// <param name="excludedFields">A member whose path contains one of these is left out.</param>
    public static Hashtable? HashtableFromObject(object? obj, IReadOnlySet<string>? excludedFields = null, uint maxDepth = 30) =>
        ParseObject(obj, "root", excludedFields, 1, maxDepth) is { } parsed ? parsed as Hashtable ?? new() { ["array"] = parsed } : null;

    /// <summary>
    /// The order of the tests matters: a List&lt;int&gt; is a collection too, but CanBeLogged
    /// catches it first and it stays a list. Null fails both tests and comes back as null from
    /// ParseUnknownObject.
    /// </summary>
    public static object? ParseObject(object? obj, string varPath, IReadOnlySet<string>? excludedFields, uint depth, uint maxDepth) =>
        depth > maxDepth ? null
        : CanBeLogged(obj) ? obj
        : IsCollection(obj) ? ParseCollection((ICollection?)obj, depth, maxDepth, varPath, excludedFields)
        : ParseUnknownObject(obj, depth, maxDepth, varPath, excludedFields);

    public static Hashtable? ParseCollection(ICollection? collection, uint depth, uint maxDepth, string varPath, IReadOnlySet<string>? excludedFields)
    {
        if (collection == null || depth > maxDepth)
            return null;
        var table = new Hashtable();
        foreach (var (position, element) in collection.Cast<object?>().Index())
            table[position] = ParseObject(element, $"{varPath}.{position}", excludedFields, depth + 1, maxDepth);
        return table;
    }

    public static Hashtable? ParseUnknownObject(object? obj, uint depth, uint maxDepth, string varPath, IReadOnlySet<string>? excludedFields)
    {
        if (obj == null || depth > maxDepth)
            return null;
        var table = new Hashtable();
        foreach (var field in obj.GetType().GetFields(Members))
            Enter(field.Name, field.GetValue);
        // Indexers are left out because reading one needs an argument, and Enter passes none.
        foreach (var property in obj.GetType().GetProperties(Members).Where(p => p.CanRead && p.GetIndexParameters() is []))
            Enter(property.Name, property.GetValue);
        return table;

        void Enter(string name, Func<object, object?> read)
        {
            var path = $"{varPath}.{name}";
            // The test comes before the read, so the getter of an excluded property doesn't run.
            if (!PathMatchesExclusion(path, excludedFields))
                table[name] = ParseObject(read(obj), path, excludedFields, depth + 1, maxDepth);
        }
    }

    public static bool CanBeLogged(object? obj) => obj != null && CanLogType(obj.GetType());

    /// <summary>
    /// Arrays go by their element type, so int[][] passes. A collection type without type
    /// arguments, such as Hashtable, passes whatever it contains, because All holds for an empty
    /// list.
    /// </summary>
    public static bool CanLogType(Type type) => type.IsPrimitive || type.IsEnum || type == typeof(string)
        || (type.IsArray ? CanLogType(type.GetElementType()!) : type.IsAssignableTo(typeof(ICollection)) && type.GenericTypeArguments.All(CanLogType));

    public static bool IsCollection(object? obj) => obj is ICollection;

    /// <summary>
    /// Matches any part of the path: "Name" also leaves out "root.UserName".
    /// </summary>
    public static bool PathMatchesExclusion(string path, IReadOnlySet<string>? excludedFields) =>
        excludedFields?.Any(excluded => path.Contains(excluded, StringComparison.Ordinal)) == true;
}
