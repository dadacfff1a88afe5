using Vineyard.Client.Session;

namespace Vineyard.Client.Table;

/// <summary>The one line that tells the player what to do next.</summary>
public sealed class CallToActionController : qvSceneSingleton<CallToActionController>
{
    public required Prompt Line { private get; init; }

    /// <summary>The term that is shown, if any.</summary>
    public string? Key => Line.Words.TermName;

    public void SetCAllToAction(string key) => Line.Words = Term(key);

    /// <summary>Says whose turn it is, of a seat that isn't played at this screen.</summary>
    public void WaitFor(Guid playerId) =>
        Line.Words = GameHolder.Current.AiPlayers.Contains(playerId) ? Term("C2AIdleC") : Term("C2AIdleB", GameHolder.Game.Players[playerId].Name);

    public void Clear() => Line.Words = default;
}
