using Vineyard.Client.Session;

namespace Vineyard.Client.Table;

/// <summary>The one line that tells the player what to do next.</summary>
public sealed class CallToActionController : qvSceneSingleton<CallToActionController>
{
    Words asked;
    string? held;

    public required Prompt Line { private get; init; }

    /// <summary>The term that is shown, if any.</summary>
    public string? Key => Line.Words.TermName;

    public void SetCAllToAction(string key) => Say(Term(key));

    /// <summary>Says whose turn it is, of a seat that isn't played at this screen.</summary>
    /// <param name="person">The term for a person, with the name in it.</param>
    public void WaitFor(Guid playerId, string person = "C2AIdleB") =>
        Say(GameHolder.Current.AiPlayers.Contains(playerId) ? Term("C2AIdleC") : Term(person, GameHolder.Game.Players[playerId].Name));

    public void Clear() => Say(default);

    /// <summary>This term stays, whatever else is said meanwhile. Without one, the line goes back to what was said last.</summary>
    public void Hold(string? key)
    {
        if (held == key)
            return;
        held = key;
        Line.Words = key == null ? asked : Term(key);
    }

    void Say(Words words)
    {
        asked = words;
        if (held == null)
            Line.Words = words;
    }
}
