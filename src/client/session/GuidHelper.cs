using korvo.Logic.QLN;

namespace Vineyard.Client.Session;

/// <summary>The ids by which all clients know the computer seats of a lobby.</summary>
public static class GuidHelper
{
    public static IReadOnlyList<Guid> AIGuids => LobbyComputers.Ids;
}
