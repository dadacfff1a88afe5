using System.Globalization;
using Newtonsoft.Json;

namespace korvo.BaseLogic;

/// <summary>Writes unsigned 64-bit numbers as text, which every peer reads exactly. What is no such number reads as 0.</summary>
public sealed class UInt64Converter : JsonConverter<ulong>
{
    public override void WriteJson(JsonWriter writer, ulong value, JsonSerializer serializer) =>
        writer.WriteValue(value.ToString(CultureInfo.InvariantCulture));

    public override ulong ReadJson(JsonReader reader, Type objectType, ulong existingValue, bool hasExistingValue, JsonSerializer serializer)
    {
        if (reader.TokenType is JsonToken.StartObject or JsonToken.StartArray)
            throw new JsonSerializationException($"Expected a number at {reader.Path}");

        var text = Convert.ToString(reader.Value, CultureInfo.InvariantCulture);
        return ulong.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : 0;
    }
}
