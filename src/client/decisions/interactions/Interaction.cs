using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Session;
using Vineyard.Client.Table;

namespace Vineyard.Client.Decisions;

/// <summary>A view that every refresh clears.</summary>
public interface IClearedView
{
    void Clear();
}

/// <summary>
/// A decision about a player's own vineyard. It is posed on its stage, chosen there, confirmed with the sun and cleared by the next refresh.
/// The same stage shows such a move of any player, starting from the copy of the game that the last refresh has stored.
/// </summary>
public abstract partial class Interaction<T> : qvSceneSingleton<T>, IClearedView where T : Interaction<T>
{
    public required DecisionStage View { get; init; }

    /// <summary>The one who decides, or the stored copy of the one whose move is shown.</summary>
    protected Player Player { get; private set; } = null!;

    /// <summary>The player at the screen has just chosen, on a stage, what this view would show next. They don't see it a second time.</summary>
    internal bool Known { get; set; }

    protected static MessageManager Messages => MessageManager.Instance;

    public virtual void Clear()
    {
        Known = false;
        _ = View.Exit();
    }

    /// <summary>Ties the view to the presses on its scene, once.</summary>
    protected virtual void Listen() { }

    protected sealed override void SetUp() => Listen();

    /// <summary>Brings the stage up for the player at the screen.</summary>
    protected void Pose(string icon, string title)
    {
        Player = Answering.Player;
        View.Head(icon, OpenOffer.Instance.TitleOr(title));
        View.Enter();
    }

    /// <summary>Lets the board step back for a decision that is about no card.</summary>
    protected static Promise DimBoard() => SelectCardController.Instance.Setup(SpecificCardType.NONE, CardType.Any);

    /// <summary>Lets the sun shine while the choice is complete. A press ends the choosing, and then answers.</summary>
    protected void Arm(bool complete, string verb, Action answer)
    {
        if (!complete)
        {
            Disarm();
            return;
        }
        Answering.Arm(verb, () =>
        {
            View.Lock();
            CallToActionController.Instance.Clear();
            HandCardController.Instance.ForgetSelection();
            HandCardController.Instance.ArrangeCards(instant: false);
            SelectCardController.Instance.CompleteSelection();
            answer();
        });
    }

    protected static void Disarm() => EndTurnButton.Instance.Deactivate();

    protected void Answer(int number)
    {
        Leave();
        Answering.Send(number);
    }

    protected void Answer(List<int> numbers)
    {
        Leave();
        Answering.Send(numbers);
    }

    protected void Leave()
    {
        Clear();
        SelectCardController.Instance.Clear(instant: false);
        Known = true;
    }

    /// <summary>What an answer will bring in coins, points and income. The rules tell it, so it holds every bonus.</summary>
    protected Purse Foresee(QLNActionBase step, params List<int> answer) => ActionController.Foresee(step, Answering.Game, Player.Id, list: answer);

    /// <inheritdoc cref="Foresee(QLNActionBase, List{int})"/>
    protected Purse ForeseeNumber(QLNActionBase step, int answer) => ActionController.Foresee(step, Answering.Game, Player.Id, answer);

    /// <summary>Says what the player parts with, and what they gain by that, if anything.</summary>
    protected void ShowPrice(IEnumerable<Piece?> give, Purse gain)
    {
        var gains = Pieces.Gains(gain).ToList();
        if (gains.Count > 0)
            View.Deal(give, gains);
        else
            View.Note([Pieces.Label(Term("Decision/YouGive")), .. give]);
    }

    /// <summary>Picks a thing, or lets it go when it is picked.</summary>
    protected static void Toggle<TPick>(List<TPick> picks, TPick pick)
    {
        if (!picks.Remove(pick))
            picks.Add(pick);
    }

    /// <summary>The tag for picks that are too few or too many.</summary>
    protected static Piece WrongCount(int picked, int wanted) =>
        picked > wanted ? Pieces.Tag(Term("Decision/TooMany"), Tone.Bad)
            : Pieces.Tag(Term(picked == 0 ? "Decision/ToChoose" : "Decision/MoreToChoose", wanted - picked), Tone.Note);
}
