using System.Globalization;
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace korvo.BaseLogic;

/// <summary>
/// The one JSON form of server traffic and local files. A value whose class differs from its member's
/// declared type carries its class in "$type"; only the classes of <see cref="JsonRecordBinder"/> are read back.
/// </summary>
public static class JsonHelper
{
    // Queued actions nest deeply, since a precondition can hold a whole board space.
    const int MaxDepth = 256;

    static readonly JsonRecordBinder Binder = new();

    static readonly JsonSerializer Serializer = JsonSerializer.Create(new()
    {
        TypeNameHandling = TypeNameHandling.Auto,
        TypeNameAssemblyFormatHandling = TypeNameAssemblyFormatHandling.Full,
        SerializationBinder = Binder,
        ContractResolver = new DeclarationOrderResolver(),
        Converters = { new UInt64Converter() },
        ObjectCreationHandling = ObjectCreationHandling.Replace,
        DateParseHandling = DateParseHandling.None,     // a chat line that looks like a date is still a text
        ReferenceResolverProvider = () => new NoReferences(),
        MaxDepth = MaxDepth,
        CheckAdditionalContent = true,
    });

    /// <summary>Every class that "$type" may name in this process, besides lists of integers.</summary>
    public static IEnumerable<Type> KnownRecords => JsonRecordBinder.FindRecords();

    /// <summary>The record class of that full name, if there is one.</summary>
    public static Type? FindRecord(string fullName) => Binder.Find(fullName);

    public static JObject ToJson(object value) => JObject.FromObject(value, Serializer);

    public static string Serialize(object? value) => Write(value, Formatting.None);

    public static string SerializePretty(object? value) => Write(value, Formatting.Indented);

    /// <summary>For reports: a failure becomes text.</summary>
    public static string SerializePrettyCatchException(object? value)
    {
        try
        {
            return SerializePretty(value);
        }
        catch (Exception exception)
        {
            return "SerializePretty exception: " + exception;
        }
    }

    public static T? Deserialize<T>(string text) => (T?)Deserialize(text, typeof(T));

    public static object? Deserialize(string text, Type type) => Read(new JsonTextReader(new StringReader(text)), type);

    public static object? Deserialize(JObject token, Type type) => Read(new JTokenReader(token), type);

    /// <summary>Whatever is wrong with the text, the caller gets a <see cref="JsonException"/>.</summary>
    static object? Read(JsonReader reader, Type type)
    {
        try
        {
            using (reader)
                return Serializer.Deserialize(reader, type);
        }
        catch (Exception exception) when (exception is not (JsonException or OutOfMemoryException))
        {
            throw new JsonSerializationException($"This is no {type.Name}: {exception.Message}", exception);
        }
    }

    static string Write(object? value, Formatting formatting)
    {
        var text = new StringBuilder(256);
        using var writer = new JsonTextWriter(new StringWriter(text, CultureInfo.InvariantCulture)) { Formatting = formatting };
        Serializer.Serialize(writer, value);
        return text.ToString();
    }
}
