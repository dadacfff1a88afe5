using Vineyard.Client.Session;

namespace Vineyard.Client.Table;

/// <summary>
/// An offer whose sheet already shows what there is to choose. Who chooses accepts it, and has answered the question that follows. "No"
/// stands in the place of the sun's word.
/// </summary>
public sealed class OpenOffer : qvSceneSingleton<OpenOffer>
{
    (Scope Scope, Type Question, Action Answer)? ahead;

    public required Button No { private get; init; }

    /// <summary>The decision that follows when the offer is accepted, and whose sheet is shown; none while nothing is offered.</summary>
    public IInteraction? Question { get; private set; }

    public Words Title { get; private set; }

    /// <summary>It is accepted, and the question that follows hasn't come yet.</summary>
    public bool IsAccepted => ahead is { Scope.Ended: false };

    public event Action? Refused;

    public void Begin(Words title, IInteraction question) => (Title, Question) = (title, question);

    public void Clear() => (Title, Question) = (default, null);

    /// <summary>Gives a question the answer that was chosen with the offer. False if it has none.</summary>
    public bool Answers(IInteraction decision)
    {
        var given = ahead;
        ahead = null;
        if (given is not { Scope.Ended: false } chosen || decision.GetType() != chosen.Question)
            return false;
        chosen.Answer();
        return true;
    }

    /// <summary>False while nothing is offered.</summary>
    internal bool Accept(Action answer)
    {
        if (Question == null)
            return false;
        ahead = (GameScope.Current, Question.GetType(), answer);
        Clear();
        Answering.Send(true);
        return true;
    }

    protected override void SetUp() => No.Clicked += () =>
    {
        if (Question == null)
            return;
        Clear();
        Refused?.Invoke();
        Answering.Send(false);
    };

    protected override void Tick() => No.Hidden(Question == null);
}
