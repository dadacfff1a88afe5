using System.Reflection;
using korvo.Logic.Base.korvoMessaging;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

[assembly: korvo.BaseLogic.JsonRecords(
    typeof(korvoMessageBase),
    typeof(korvo.BaseLogic.IAdditionalGameData),
    typeof(korvo.BaseLogic.IAdditionalGameDataFilter),
    typeof(korvo.BaseLogic.IBaseGameBase),
    typeof(korvo.BaseLogic.IGameStatistics),
    typeof(korvo.BaseLogic.ICompactGameState))]

namespace korvo.BaseLogic;

/// <summary>The classes that "$type" may name: the records of marked assemblies and the integer lists of computer moves.</summary>
sealed class JsonRecordBinder : ISerializationBinder
{
    // As peers on any runtime write it.
    const string CoreLibrary = "mscorlib";
    const string IntegerListPrefix = "System.Collections.Generic.List`1[[System.Int32, ";
    const string IntegerList = IntegerListPrefix + CoreLibrary + "]]";

    volatile Dictionary<string, Type> records = [];

    public Type BindToType(string? assemblyName, string typeName)
    {
        if (typeName.StartsWith(IntegerListPrefix, StringComparison.Ordinal))
            return typeof(List<int>);

        return Find(Tag(assemblyName, typeName)) ?? throw new JsonSerializationException($"Unknown record class {typeName}");
    }

    public void BindToName(Type serializedType, out string? assemblyName, out string? typeName)
    {
        if (serializedType == typeof(List<int>))
        {
            (assemblyName, typeName) = (CoreLibrary, IntegerList);
            return;
        }

        (assemblyName, typeName) = (serializedType.Assembly.GetName().Name, serializedType.FullName);
        if (Find(Tag(assemblyName, typeName!)) is null)
            throw new JsonSerializationException($"{typeName} is no record class, so it could not be read back");
    }

    internal static SortedDictionary<string, Type> KnownRecords()
    {
        var marked = AppDomain.CurrentDomain.GetAssemblies()
            .Select(assembly => (assembly, assembly.GetCustomAttribute<JsonRecordsAttribute>()?.Bases))
            .Where(entry => entry.Bases is not null)
            .ToList();
        var frameworkBases = typeof(JsonRecordBinder).Assembly.GetCustomAttribute<JsonRecordsAttribute>()!.Bases;

        var records = new SortedDictionary<string, Type>(StringComparer.Ordinal);
        foreach (var (assembly, ownBases) in marked)
        {
            Type[] bases = [.. frameworkBases, .. ownBases!];
            foreach (var type in assembly.GetTypes())
            {
                if (!type.IsAbstract && !type.ContainsGenericParameters && bases.Any(known => known.IsAssignableFrom(type)))
                    records.Add(Tag(assembly.GetName().Name, type.FullName!), type);
            }
        }

        return records;
    }

    // A miss may only mean that the record's assembly was loaded since.
    Type? Find(string tag)
    {
        if (!records.ContainsKey(tag))
            records = new(KnownRecords());
        return records.GetValueOrDefault(tag);
    }

    static string Tag(string? assemblyName, string typeName) => $"{typeName}, {assemblyName}";
}
