using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Table;

namespace Vineyard.Client.Decisions;

// Showing a move of any player.
public abstract partial class Interaction<T>
{
    /// <summary>How long one step of a shown move takes.</summary>
    protected static float Step => 1.5f * Times.D;

    protected static Player Stored(Guid playerId) => MainGameScreenManager.Instance.storedData.Players[playerId];

    /// <summary>Shows a move: the stage comes as things were, they change, the stage goes, and the move is written into the stored player.</summary>
    protected async Promise Animate(Guid playerId, ShownMove move)
    {
        var (screen, panel) = (MainGameScreenManager.Instance, PlayerInfoController.Instance.GetPlayerInfo(playerId));
        if (Known && playerId == Answering.Player.Id)
        {
            Player = Stored(playerId);
            Store(from: EndTurnButton.Instance.Button.Object);
            Hear(move.Sound != null, move.Sound!);
            return;
        }
        if (Times.Hurried)
        {
            Player = Stored(playerId);
            Store();
            if (View.Shown)
                Close();        // "Faster" came between a harvest and its grapes
            return;
        }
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
            Store();
            if (move.GoesOn?.Invoke() == true)
                return;
            Close();
            await GameScope.Pause(Times.D);
        }
        finally
        {
            if (screen.Object.Exists())
                screen.BlockInput(false);
        }

        void Close()
        {
            _ = View.Exit();
            _ = SelectCardController.Instance.Clear(instant: false);
            _ = panel.StopHighlight();
        }

        // No question may follow, and so no refresh: as after the last move of a year.
        void Store(SceneObject? from = null)
        {
            move.Store();
            panel.ShowEstate(Player, screen.storedData, from);
            panel.ShowStructures(Player);
        }
    }

    /// <summary>Shows tokens moving one place up their rows.</summary>
    protected Promise AnimateAgeing(Guid playerId, TokenRack rack, List<Token> moving, string title, string sound, Action store) =>
        Animate(playerId, new("age", title)
    {
        Sound = sound,
        Draw = () =>
        {
            rack.Show(Player);
            View.Note(Pieces.Thing(Pieces.Icon("age", 28), Term(moving.Count > 0 ? "Cellar/Older" : "Cellar/NoneAges")));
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

    protected Promise AnimateRemoval(Guid playerId, TokenRack rack, List<Token> tokens, string icon, string title, string sound) =>
        Animate(playerId, new(icon, title)
    {
        Sound = sound,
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
        if (happens)
            Audio.PlaySound(sound);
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
    /// <summary>What is heard where the move itself isn't shown.</summary>
    public string? Sound { get; init; }
    /// <summary>Stands beside the stage.</summary>
    public SpecificCardType Vine { get; init; } = SpecificCardType.NONE;
    /// <summary>Whether the stage stays for the next display.</summary>
    public Func<bool>? GoesOn { get; init; }
}
