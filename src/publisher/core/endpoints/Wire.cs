using System.Globalization;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace BelmoraNet.RestApi;

/// <summary>What every successful reply comes in.</summary>
public abstract class ApiReply<TData>
{
    public bool error { get; init; }
    public int status { get; init; }
    public TData? data { get; init; }
}

/// <summary>Reads and writes what travels. A wire record's members are named as its keys; what is missing or null reads as 0, false or null.</summary>
static class Wire
{
    static readonly JsonSerializerOptions Options = new()
    {
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        Converters = { new JsonStringEnumConverter(), new NullAsDefault<int>(), new NullAsDefault<bool>(), new NullAsDefault<float>() },
    };

    public static string Write(object value) => JsonSerializer.Serialize(value, Options);

    public static T Read<T>(string json) => Needed(JsonSerializer.Deserialize<T>(json, Options));

    public static T? TryRead<T>(string json) where T : class
    {
        try
        {
            return JsonSerializer.Deserialize<T>(json, Options);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    public static T Needed<T>(T? part) => part ?? throw new JsonException($"The reply holds no {typeof(T).Name}");

    /// <summary>A list that is absent stays so.</summary>
    public static TTo[]? Map<TFrom, TTo>(this TFrom[]? list, Func<TFrom, TTo> convert) => list?.Select(convert).ToArray();

    /// <summary>The member of exactly this name.</summary>
    public static T? Member<T>(string? name) where T : struct, Enum => name != null && Enum.IsDefined(typeof(T), name) ? Enum.Parse<T>(name) : null;

    public static T NeededMember<T>(string? name) where T : struct, Enum => Member<T>(name) ?? throw new JsonException($"\"{name}\" is no {typeof(T).Name}");

    /// <summary>Null for what is no date. One that names its zone comes as universal time.</summary>
    public static DateTime? Date(string? text) =>
        DateTime.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal, out var date) ? date : null;

    public static DateTime NeededDate(string? text) => Date(text) ?? throw new JsonException("The reply holds something else in place of a date");

    sealed class NullAsDefault<T> : JsonConverter<T> where T : struct
    {
        public override T Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
            JsonSerializer.Deserialize<T?>(ref reader, JsonSerializerOptions.Web) ?? default;

        public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) => JsonSerializer.Serialize(writer, value);

        public override void WriteAsPropertyName(Utf8JsonWriter writer, T value, JsonSerializerOptions options) => writer.WritePropertyName($"{value}");
    }
}
