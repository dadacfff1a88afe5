using System.Reflection;
using korvo.BaseLogic;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace korvo.Logic.QLN.Tests;

public class SavedRecordsTests
{
    static readonly Type[] Replies = [typeof(CompactGame), typeof(GameReplayData), typeof(RankingInfo), typeof(GameEtagPointer)];

    static readonly IEnumerable<Type> Api = typeof(EmptyApiReply).Assembly.GetTypes()
        .Where(type => new[] { typeof(IkorvoApiCommand), typeof(IkorvoApiCommandV2), typeof(EmptyApiReply) }.Any(type.IsAssignableTo));

    // No member has these types, but their numbers are places in saved arrays.
    static readonly Type[] Indexes = [typeof(Regions), typeof(LorvaneOptions)];

    static readonly string[] Nothing = ["null", "false", "0", "0.0", "\"00:00:00\"", "\"0001-01-01T00:00:00\"", $"\"{Guid.Empty}\""];

    /// <summary>
    /// Saved games and peers know a record by its class and library, its members by name and order, and enumerations by
    /// number. SavedRecords.txt lists them all, with the defaults that aren't zero or none.
    /// </summary>
    [Fact]
    public void SavedGamesAndPeersAreStillUnderstood()
    {
        var known = File.ReadAllLines(Path.Combine(AppContext.BaseDirectory, "SavedRecords.txt"));
        var current = Records().Select(Describe).Order(StringComparer.Ordinal).ToList();

        var changes = known.Except(current).Select(line => "- " + line).Concat(current.Except(known).Select(line => "+ " + line));
        Assert.True(!changes.Any(),
            "SavedRecords.txt may gain lines, and lines may gain members. Any other change breaks saved games:\n" + string.Join('\n', changes));
    }

    /// <summary>Every class and enumeration that travels, alone or inside another.</summary>
    static IEnumerable<Type> Records()
    {
        var (known, found) = (JsonHelper.KnownRecords.ToList(), new HashSet<Type>());
        var open = new Queue<Type>(known.Concat(Replies).Concat(Api).Concat(Indexes));
        while (open.TryDequeue(out var type))
        {
            var parts = type.GenericTypeArguments.Append(type.GetElementType()).OfType<Type>();
            if (!type.IsArray && type.Namespace!.StartsWith("korvo.", StringComparison.Ordinal) && found.Add(type))
                parts = known.Where(type.IsAssignableFrom)
                    .Concat(type.GetFields().Select(field => field.FieldType))
                    .Concat(type.GetProperties().Select(property => property.PropertyType));
            foreach (var part in parts)
                open.Enqueue(part);
        }
        return found.Where(type => !type.IsAbstract);
    }

    static string Describe(Type type) => $"{type.FullName}, {type.Assembly.GetName().Name}: {string.Join(' ', type.IsEnum ? Numbers(type) : Members(type))}";

    static IEnumerable<string> Numbers(Type type) =>
        type.GetFields(BindingFlags.Public | BindingFlags.Static).Select(member => $"{member.Name}={member.GetRawConstantValue()}");

    // What a record takes over from its base unchanged isn't repeated.
    static IEnumerable<string> Members(Type type)
    {
        var inherited = type.BaseType is { IsAbstract: false } parent ? New(parent) : [];
        foreach (var (name, value) in New(type))
        {
            var text = value!.ToString(Formatting.None);
            if (!JToken.DeepEquals(value, inherited[name]))
                yield return Nothing.Contains(text) || type == typeof(SubtractiveRandom) || IsDrawn(value) ? name : $"{name}={text}";
        }
    }

    // A fresh id, or the time of day.
    static bool IsDrawn(JToken value) => value.Type == JTokenType.Date || value.Type == JTokenType.String && Guid.TryParse((string?)value, out _);

    static JObject New(Type type) => JObject.Parse(JsonHelper.Serialize(JsonHelper.Deserialize("{}", type)));
}
