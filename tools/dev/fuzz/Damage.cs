/*
 * Turns sound inputs into damaged ones, working on copies so that the given input stays as it was.
 * Chance comes only from the Random passed in, so the same seed with the same calls in the same
 * order gives the same damage. Wrap in half of its calls, and Json in a quarter, fall back on the
 * blind Bytes.
 */
using System.Buffers.Binary;
using System.Text;
using System.Text.RegularExpressions;

namespace Vineyard.Dev;

/// <summary>Ways to spoil an input: blindly, byte by byte, and with a knowledge of what hurts readers of wraps and of JSON.</summary>
sealed partial class Damage(Random random)
{
    static readonly int[] Lengths = [0, 1, -1, 7, 8, 255, 4 << 20, (64 << 20) + 1, int.MaxValue, int.MinValue];

    /// <summary>
    /// These go into the text as they are, and not all are valid JSON. The last two nest 5000 deep:
    /// the lists are closed again, the objects are not.
    /// </summary>
    static readonly string[] Values =
    [
        "null", "true", "0", "-1", "1", "2", "7", "-999", "2147483647", "-2147483648", "99999999999999999999999", "1e999", "NaN", "0.5", "undefined",
        "\"\"", "\"x\"", "\"\\ud800\"", "\"2020-13-45T99:00:00Z\"", "\"99999999.00:00:00\"", $"\"{Guid.Empty}\"", "new Date(1)",
        "[]", "{}", "[null]", "[[]]", "[0,0,0]", "[-1,-1,-1]", "[2147483647,2147483647,2147483647]",
        "{\"$ref\":\"1\"}", "{\"$id\":\"1\",\"Action\":{\"$ref\":\"1\"}}", "{\"$values\":[1]}", "{\"$type\":null}", "{\"$type\":\"[[,\"}",
        "{\"$type\":\"System.IO.FileInfo, System.IO.FileSystem\",\"fileName\":\"x\"}",
        "{\"$type\":\"korvo.Logic.QLN.Game, korvo.Logic.QLN\"}", "\"korvo.BaseLogic.DummyGame, korvo.BaseLogic\"",
        "{\"$type\":\"System.Collections.Generic.List`1[[System.Int32, mscorlib]], mscorlib\",\"$values\":[1]}",
        new string('[', 5000) + new string(']', 5000), string.Concat(Enumerable.Repeat("{\"a\":", 5000)),
    ];

    public byte[] Bytes(byte[] sound)
    {
        var bytes = sound.ToList();
        // One to three blows; an emptied input ends the loop, as there is no byte left to index.
        for (var blows = random.Next(1, 4); blows > 0 && bytes.Count > 0; blows--)
        {
            var at = random.Next(bytes.Count);
            // The range can't pass the end: with 10 bytes and at = 7, length is 0 to 3.
            var length = random.Next(Math.Min(bytes.Count - at, 64) + 1);
            switch (random.Next(5))
            {
                case 0: bytes[at] ^= (byte)(1 << random.Next(8)); break;
                case 1: bytes[at] = byte.MaxValue; break;
                case 2: bytes.RemoveRange(at, length); break;
                case 3: bytes.InsertRange(random.Next(bytes.Count), bytes.GetRange(at, length)); break;
                default: bytes.RemoveRange(at, bytes.Count - at); break;
            }
        }
        return [.. bytes];
    }

    public byte[] Wrap(byte[] sound)
    {
        if (random.Next(2) == 0)
            return Bytes(sound);

        byte[] wrap = [.. sound];
        // Overwrites the first or the second little-endian int, so the wrap must hold at least 8
        // bytes.
        BinaryPrimitives.WriteInt32LittleEndian(wrap.AsSpan(4 * random.Next(2)), random.Next(2) == 0 ? Pick(Lengths) : random.Next(wrap.Length * 300));
        return wrap;
    }

    /// <summary>Mostly the text stays JSON and a few values change, so that the damage gets past the parser.</summary>
    public string Json(string sound)
    {
        if (random.Next(4) == 0)
            return Encoding.UTF8.GetString(Bytes(Encoding.UTF8.GetBytes(sound)));

        var text = sound;
        // The search starts anywhere, and a blow that finds no value after its start is lost. In
        // {"a":1,"b":[2,3]} a start at 0 replaces 1, one at 6 the whole list, and one at 12 only
        // the 2.
        for (var blows = random.Next(1, 4); blows > 0; blows--)
            if (Value().Match(text, random.Next(text.Length)) is { Success: true } value)
                text = text[..value.Index] + Pick(Values) + text[(value.Index + value.Length)..];
        return text;
    }

    /// <summary>
    /// The list must not be empty.
    /// </summary>
    public T Pick<T>(IReadOnlyList<T> choices) => choices[random.Next(choices.Count)];

    // A value without others inside it, or a list or object of such.
    [GeneratedRegex("""(?<=":|\d,|\[)("[^"]*"(?!:)|[-\w.]+|\[[^\[\]{}]*\]|\{[^\[\]{}]*\})""")]
    private static partial Regex Value();
}
