using System.Buffers.Binary;
using System.Text;
using K4os.Compression.LZ4;

namespace korvo.BaseLogic.korvoMessaging.Signals;

/// <summary>
/// Wraps a text for the wire: its length in UTF-8 bytes, the length of what is stored, and one LZ4 block,
/// or the bytes themselves where a block wouldn't be shorter.
/// </summary>
public static class ZipHelper
{
    public const int DefaultLimit = 64 << 20;

    public const int HeaderSize = 8;

    // One byte of a block never stands for more than this many.
    const long BestRatio = 255;

    public static byte[] ZipText(string text)
    {
        var bytes = Encoding.UTF8.GetBytes(text);
        var wrap = new byte[HeaderSize + bytes.Length];
        var stored = LZ4Codec.Encode(bytes, wrap.AsSpan(HeaderSize));
        if (stored <= 0 || stored >= bytes.Length)
        {
            stored = bytes.Length;
            bytes.CopyTo(wrap, HeaderSize);
        }
        BinaryPrimitives.WriteInt32LittleEndian(wrap, bytes.Length);
        BinaryPrimitives.WriteInt32LittleEndian(wrap.AsSpan(4), stored);
        return wrap[..(HeaderSize + stored)];
    }

    public static string UnzipText(byte[] bytes, int limit = DefaultLimit)
    {
        var (length, stored) = CheckLengths(bytes, bytes?.Length ?? 0, limit);
        var payload = bytes.AsSpan(HeaderSize, stored);
        if (stored >= length)
            return Encoding.UTF8.GetString(payload);

        var text = new byte[length];
        return LZ4Codec.Decode(payload, text) == length ? Encoding.UTF8.GetString(text) : throw new InvalidDataException("The wrap is damaged");
    }

    /// <summary>The lengths come from outside, so they are checked before any memory is reserved for them.</summary>
    /// <param name="start">The first bytes of the wrap.</param>
    /// <param name="size">How many it has in all.</param>
    public static (int Length, int Stored) CheckLengths(ReadOnlySpan<byte> start, long size, int limit)
    {
        if (start.Length < HeaderSize)
            throw new InvalidDataException("The wrap has no header");

        var length = BinaryPrimitives.ReadInt32LittleEndian(start);
        var stored = BinaryPrimitives.ReadInt32LittleEndian(start[4..]);
        if (length < 0 || stored < 0 || stored > size - HeaderSize || length > stored * BestRatio)
            throw new InvalidDataException("The lengths of the wrap are impossible");
        if (Math.Max(length, stored) > limit)
            throw new InvalidDataException("The wrapped text is too long");
        return (length, stored);
    }
}
