using Vineyard.Client.Session;

namespace Vineyard.Client.Table;

/// <summary>
/// An offer whose sheet already shows what there is to choose. Who chooses accepts it, and has answered the question that follows. "No"
/// stands in the place of the sun's word.
/// </summary>
public sealed class OpenOffer : qvSceneSingleton<OpenOffer>
{
    (Scope Scope, Type Question, Action Answer)? ahead;
    Action? refuse;
    Words refused;
    double refusedAt = double.NegativeInfinity;

    public required Button No { private get; init; }

    /// <summary>The decision that follows when the offer is accepted, and whose sheet is shown; none while nothing is offered.</summary>
    public IInteraction? Question { get; private set; }

    public Words Title { get; private set; }

    /// <summary>What the head of a sheet asks: the offer, or its own question where nothing is offered.</summary>
    public Words TitleOr(string question) => Title.IsEmpty ? Term(question) : Title;

    /// <summary>It is accepted, and the question that follows hasn't come yet.</summary>
    public bool IsAccepted => ahead is { Scope.Ended: false };

    /// <summary>"No" is there to be pressed.</summary>
    public bool MayRefuse => refuse != null;

    public event Action? Refused;

    public void Begin(Words title, IInteraction question)
    {
        // The same words again would look as if the "No" had been lost.
        (Title, Question) = (title == refused ? Term("Choice/OneMoreOffer", title) : title, question);
        ForgetRefusal();
        LetRefuse(() =>
        {
            refused = title;
            Refused?.Invoke();
            Answering.Send(false);
        });
    }

    /// <summary>Something else has been asked since the last "No".</summary>
    public void ForgetRefusal() => refused = default;

    /// <summary>Lets the player say "No" to a question that comes without an offer, but has an answer that changes nothing.</summary>
    public void LetRefuse(Action answer) => refuse = answer;

    public void Clear() => (Title, Question, refuse) = (default, null, null);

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
        var question = Question;
        Clear();
        if (question == null)
            return false;
        ahead = (GameScope.Current, question.GetType(), answer);
        Answering.Send(true);
        return true;
    }

    protected override void SetUp() => No.Clicked += () =>
    {
        if (Stage.Clock.Time < refusedAt + Times.D)
            return;         // the second half of a double press: nobody has read the next offer yet
        refusedAt = Stage.Clock.Time;
        var answer = refuse;
        Clear();
        EndTurnButton.Instance.Deactivate();       // it would still confirm what had been chosen
        CallToActionController.Instance.Clear();
        answer?.Invoke();
    };

    protected override void Tick() => No.Hidden(!MayRefuse);
}
