using System.Security.Cryptography;
using System.Text;

namespace Vineyard.Client.Session;

/// <summary>The ids by which all clients know the computer seats of a lobby.</summary>
public static class GuidHelper
{
#pragma warning disable CA5351 // The digest only makes names; it guards nothing.
    public static IReadOnlyList<Guid> AIGuids { get; } =
        [.. Enumerable.Range(0, 6).Select(slot => new Guid(MD5.HashData(Encoding.ASCII.GetBytes($"AI{slot}"))))];
#pragma warning restore CA5351
}
