using Vineyard.Client.Session;

namespace Vineyard.Client.Table;

/// <summary>The one line that tells the player what to do next.</summary>
public sealed class CallToActionController : qvSceneSingleton<CallToActionController>
{
    /// <summary>In movement times. Where more has happened meanwhile, a glance must do.</summary>
    const int ReadingTime = 4, Glance = 2;

    public const string Searching = "C2AOffline", SignInFirst = "C2ASignIn";

    readonly Queue<Words> news = [];
    Words asked, told;
    bool waits;
    string? held, offline;
    double? toldAt;

    public required Prompt Line { private get; init; }
    /// <summary>Stands in the line's place when nobody looks for the server until the player signs in.</summary>
    public required Button SignIn { private get; init; }

    /// <summary>The term that is shown, if any.</summary>
    public string? Key => Line.Words.TermName;

    public void SetCAllToAction(string key) => Say(Term(key));

    /// <summary>Says whose turn it is, of a seat that isn't played at this screen.</summary>
    /// <param name="person">The term for a person, with the name in it.</param>
    public void WaitFor(Guid playerId, string person = "C2AIdleB") =>
        Say(GameHolder.Current.AiPlayers.Contains(playerId) ? Term("C2AIdleC") : Term(person, GameHolder.Game.Players[playerId].Name), waiting: true);

    /// <summary>While the connection is lost, nobody knows here whose turn it is. The term says what is done about it.</summary>
    public string? Offline
    {
        set
        {
            if (offline == value)
                return;
            offline = value;
            Show();
        }
    }

    public void Clear() => Say(default);

    /// <summary>Says what somebody else has done. That stays long enough to be read, and what the player is asked comes after it.</summary>
    public void Tell(Words what) => news.Enqueue(what);

    /// <summary>Another game begins, or the same one at another moment.</summary>
    public void Forget()
    {
        news.Clear();
        toldAt = null;
        Clear();
    }

    /// <summary>This term stays, whatever else is said meanwhile. Without one, the line goes back to what was said last.</summary>
    public void Hold(string? key)
    {
        if (held == key)
            return;
        held = key;
        Show();
    }

    protected override void Tick()
    {
        if (toldAt == null ? news.Count == 0 : Stage.Clock.Time < toldAt + (news.Count > 0 ? Glance : ReadingTime) * Times.D)
            return;
        toldAt = news.TryDequeue(out told) ? Stage.Clock.Time : null;
        Show();
    }

    void Say(Words words, bool waiting = false)
    {
        (asked, waits) = (words, waiting);
        Show();
    }

    void Show()
    {
        var words = held != null ? Term(held) : toldAt != null ? told : offline != null && waits ? Term(offline) : asked;
        SignIn.Hidden(words.TermName != SignInFirst);
        Line.Words = SignIn.Object.Active ? default : words;
    }
}
