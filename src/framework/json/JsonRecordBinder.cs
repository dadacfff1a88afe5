using System.Reflection;
using korvo.Logic.Base.korvoMessaging;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

[assembly: korvo.BaseLogic.JsonRecords(
    typeof(korvoMessageBase),
    typeof(korvo.BaseLogic.korvoMessaging.Signals.IkorvoSignal),
    typeof(korvo.BaseLogic.IAdditionalGameData),
    typeof(korvo.BaseLogic.IAdditionalGameDataFilter),
    typeof(korvo.BaseLogic.IBaseGameBase),
    typeof(korvo.BaseLogic.IGameStatistics),
    typeof(korvo.BaseLogic.ICompactGameState))]

namespace korvo.BaseLogic;

/// <summary>The classes that "$type" may name: the records of marked assemblies and the integer lists of computer moves.</summary>
sealed class JsonRecordBinder : ISerializationBinder
{
    // The core library has another name on each runtime; this one is understood by all.
    const string IntegerListPrefix = "System.Collections.Generic.List`1[[System.Int32, ";
    const string IntegerList = IntegerListPrefix + "mscorlib]], mscorlib";

    volatile Records known = new([], 0);

    public Type? Find(string typeName) => known.Names.GetValueOrDefault(typeName) ?? Refresh().Names.GetValueOrDefault(typeName);

    public Type BindToType(string? assemblyName, string typeName)
    {
        if (typeName.StartsWith(IntegerListPrefix, StringComparison.Ordinal))
            return typeof(List<int>);

        // A miss may only mean that the record's assembly was loaded since.
        if (known.Types.TryGetValue((assemblyName, typeName), out var type) || Refresh().Types.TryGetValue((assemblyName, typeName), out type))
            return type;

        throw new JsonSerializationException($"Unknown record class {typeName}");
    }

    // The whole tag is given as the type's name: a game has thousands of them, so they aren't composed each time.
    public void BindToName(Type serializedType, out string? assemblyName, out string? typeName)
    {
        assemblyName = null;
        if (serializedType == typeof(List<int>))
            typeName = IntegerList;
        else if (!known.Tags.TryGetValue(serializedType, out typeName) && !Refresh().Tags.TryGetValue(serializedType, out typeName))
            throw new JsonSerializationException($"{serializedType} is no record class, so it could not be read back");
    }

    // Unknown names come from outside, and must not cost a search each.
    Records Refresh()
    {
        var assemblies = AppDomain.CurrentDomain.GetAssemblies().Length;
        return known.Assemblies == assemblies ? known : known = new(FindRecords(), assemblies);
    }

    internal static IEnumerable<Type> FindRecords()
    {
        var frameworkBases = BasesOf(typeof(JsonRecordBinder).Assembly)!;
        return from assembly in AppDomain.CurrentDomain.GetAssemblies()
               let bases = BasesOf(assembly)
               where bases != null
               from type in assembly.GetTypes()
               where !type.IsAbstract && !type.ContainsGenericParameters
               where frameworkBases.Concat(bases).Any(known => known.IsAssignableFrom(type))
               select type;
    }

    static Type[]? BasesOf(Assembly assembly) => assembly.GetCustomAttribute<JsonRecordsAttribute>()?.Bases;

    sealed class Records
    {
        public Dictionary<Type, string> Tags { get; } = [];
        public Dictionary<(string? Assembly, string Name), Type> Types { get; } = [];
        public Dictionary<string, Type> Names { get; } = [];
        public int Assemblies { get; }

        public Records(IEnumerable<Type> types, int assemblies)
        {
            Assemblies = assemblies;
            foreach (var type in types)
            {
                var assembly = type.Assembly.GetName().Name;
                Tags.Add(type, $"{type.FullName}, {assembly}");
                Types[(assembly, type.FullName!)] = Names[type.FullName!] = type;
            }
        }
    }
}
