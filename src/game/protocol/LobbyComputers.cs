using System.Security.Cryptography;
using System.Text;

namespace korvo.Logic.QLN;

/// <summary>The ids under which computers sit in a lobby, by level. Several seats may hold the same one.</summary>
public static class LobbyComputers
{
#pragma warning disable CA5351 // The digest only makes names; it guards nothing.
    public static IReadOnlyList<Guid> Ids { get; } =
        [.. Enumerable.Range(0, 6).Select(level => new Guid(MD5.HashData(Encoding.ASCII.GetBytes($"AI{level}"))))];
#pragma warning restore CA5351
}
