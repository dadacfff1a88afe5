/*
 * Turns a Guid into short JSON text and back; Encode and Decode do the plain conversion, and the
 * two overrides add the special case of the empty identifier.
 */
using Newtonsoft.Json;

namespace korvo.BaseLogic;

/// <summary>Writes identifiers as 22 characters that are safe in addresses, the empty one as "_".</summary>
public sealed class SmallGuidConverter : JsonConverter<Guid>
{
    const string Empty = "_";

    /// <summary>
    /// Sixteen bytes give 24 Base64 characters that end in "==", so the first 22 carry everything
    /// and Decode puts the padding back.
    /// </summary>
    public static string Encode(Guid identifier) =>
        Convert.ToBase64String(identifier.ToByteArray())[..22].Replace('/', '_').Replace('+', '-');

    public static Guid Decode(string text) =>
        new(Convert.FromBase64String(text.Replace('_', '/').Replace('-', '+') + "=="));

    public override void WriteJson(JsonWriter writer, Guid value, JsonSerializer serializer) =>
        writer.WriteValue(value == Guid.Empty ? Empty : Encode(value));

    /// <summary>
    /// The lone "_" has to be caught before Decode, which needs 22 characters; a JSON null or
    /// number throws.
    /// </summary>
    public override Guid ReadJson(JsonReader reader, Type objectType, Guid existingValue, bool hasExistingValue, JsonSerializer serializer) =>
        reader.Value is string text
            ? text == Empty ? Guid.Empty : Decode(text)
            : throw new JsonSerializationException($"Expected an identifier at {reader.Path}");
}
