using korvo.Logic.QLN;
using Vineyard.Client.Session;
using Vineyard.Client.Table;

namespace Vineyard.Client.Cards;

/// <summary>A view that every refresh clears.</summary>
public interface IClearedView
{
    void Clear();
}

/// <summary>
/// A decision about a player's own vineyard. It is posed on its stage, chosen there, confirmed with the sun and cleared by the next refresh.
/// The same stage shows such a move of any player, starting from the copy of the game that the last refresh has stored.
/// </summary>
public abstract class Interaction<T> : qvSceneSingleton<T>, IClearedView where T : Interaction<T>
{
    public required DecisionStage View { get; init; }

    /// <summary>The one who decides, or the stored copy of the one whose move is shown.</summary>
    protected Player Player { get; private set; } = null!;

    /// <summary>How long one step of a shown move takes.</summary>
    protected static float Step => 1.5f * Times.D;

    protected static MessageManager Messages => MessageManager.Instance;

    public virtual void Clear() => View.Exit();

    /// <summary>Ties the view to the presses on its scene, once.</summary>
    protected abstract void Listen();

    protected sealed override void SetUp() => Listen();

    /// <summary>Brings the stage up for the player at the screen.</summary>
    protected void Pose(string icon, string title)
    {
        Player = Answering.Player;
        View.Head(icon, Term(title));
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

    protected void Answer(int number, bool keepsVeil = false)
    {
        Leave(keepsVeil);
        Answering.Send(number);
    }

    protected void Answer(List<int> numbers, bool keepsVeil = false)
    {
        Leave(keepsVeil);
        Answering.Send(numbers);
    }

    /// <param name="keepsVeil">The move is shown next, so the board doesn't come back in between.</param>
    protected void Leave(bool keepsVeil)
    {
        Clear();
        if (!keepsVeil) SelectCardController.Instance.Clear(instant: false);
    }

    /// <summary>Picks a thing, or lets it go when it is picked.</summary>
    protected static void Toggle<TPick>(List<TPick> picks, TPick pick)
    {
        if (!picks.Remove(pick)) picks.Add(pick);
    }

    /// <summary>The tag for picks that are too few or too many.</summary>
    protected static Piece WrongCount(int picked, int wanted) =>
        picked > wanted ? Pieces.Tag(Term("Decision/TooMany"), Tone.Bad) : Pieces.Tag(Term("Decision/MoreToChoose", wanted - picked), Tone.Note);

    protected static Player Stored(Guid playerId) => MainGameScreenManager.Instance.storedData.Players[playerId];

    /// <summary>Shows a move: the stage comes as things were, they change, the stage goes, and the stored player has the move written into him.</summary>
    protected async Promise Animate(Guid playerId, ShownMove move)
    {
        var (screen, panel) = (MainGameScreenManager.Instance, PlayerInfoController.Instance.GetPlayerInfo(playerId));
        screen.BlockInput(true);
        panel.HighlightPlayerInfo();
        try
        {
            Player = Stored(playerId);
            View.Head(move.Icon, Term(move.Title));
            View.ShowMover(Player);
            View.Note();
            move.Draw();
            _ = SelectCardController.Instance.Setup(move.Vine, move.Vine == SpecificCardType.NONE ? CardType.Any : CardType.VineCard, playerId: playerId);
            await View.Enter().InGame();
            await GameScope.Pause(Step / 2);
            foreach (var change in move.Changes)
            {
                change();
                await GameScope.Pause(1.5f * Step);
            }
            move.Store();
            if (move.GoesOn?.Invoke() == true) return;
            _ = View.Exit();
            _ = SelectCardController.Instance.Clear(instant: false);
            await GameScope.Pause(Step);
            await panel.StopHighlight().InGame();
        }
        finally
        {
            if (screen.Object.Exists()) screen.BlockInput(false);
        }
    }

    /// <summary>Shows tokens moving one place up their rows.</summary>
    protected Promise AnimateAgeing(Guid playerId, TokenRack rack, List<Token> moving, string title, string sound, Action store) => Animate(playerId, new("age", title)
    {
        Draw = () =>
        {
            rack.Show(Player);
            View.Note(Pieces.Thing(Pieces.Icon("age", 28), Term("Cellar/Older")));
        },
        Changes =
        [
            () =>
            {
                Hear(moving.Count > 0, sound);
                rack.Age(moving, Step).OnComplete(() =>
                {
                    store();
                    rack.Show(Player);
                });
            },
        ],
        Store = store,
    });

    protected Promise AnimateRemoval(Guid playerId, TokenRack rack, List<Token> tokens, string icon, string title, string sound) => Animate(playerId, new(icon, title)
    {
        Draw = () =>
        {
            rack.Show(Player);
            Tell("Decision/Gives", Token.Things(tokens));
        },
        Changes = [() => Hear(rack.FadeOut(tokens, Step), sound)],
        Store = () => tokens.ForEach(token => token.Put(Player, false)),
    });

    protected static void Hear(bool happens, string sound)
    {
        if (happens) Audio.PlaySound(sound);
    }

    /// <summary>Says at the foot what the mover gains or gives.</summary>
    protected void Tell(string what, params IEnumerable<Piece?> things) => View.Note([Pieces.Label(Term(what, Player.Name)), .. things]);
}

/// <summary>A move as its stage shows it.</summary>
public sealed record ShownMove(string Icon, string Title)
{
    /// <summary>Draws the scene as it was before.</summary>
    public required Action Draw { get; init; }
    /// <summary>Each starts a change that takes one step.</summary>
    public required Action[] Changes { get; init; }
    /// <summary>Writes the move into the stored player, from whom the next one starts.</summary>
    public required Action Store { get; init; }
    /// <summary>Stands beside the stage.</summary>
    public SpecificCardType Vine { get; init; } = SpecificCardType.NONE;
    /// <summary>Whether the stage stays for the next display.</summary>
    public Func<bool>? GoesOn { get; init; }
}
