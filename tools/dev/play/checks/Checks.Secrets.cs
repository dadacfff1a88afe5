using korvo.Logic.QLN;
using Vineyard.Client.Session;
using Vineyard.Client.Table;
using Vineyard.Scene;

namespace Vineyard.Dev;

static partial class Checks
{
    /// <summary>The cards in the fan are those of the player, each with its place in their hand. Whoever looks on chooses none.</summary>
    public static IEnumerable<string> Hand(Game game)
    {
        if (GameHolder.Current.LocalPlayers.Count == 0 || game.GamePhase == GamePhase.StartPhase
            || MessageManager.Instance.OpenDecision?.PlayerId != Person.Self.Id)
            yield break;
        var shown = HandCardController.Instance.Cards.Where(card => !card.Hidden).Select(card => (card.HandIndex, card.SpecificType)).Order().ToList();
        if (!shown.SequenceEqual(Person.Self.CardHand.Index()))
            yield return $"The hand shows {string.Join(", ", shown)} for {string.Join(", ", Person.Self.CardHand)}";
    }

    /// <summary>Must hold in every frame: at one screen for several people, nobody's hand is seen while another has the turn, person or computer.</summary>
    internal static IEnumerable<string> CardsOfOthers(Game game)
    {
        if (MainGameScreenManager.InstanceOrNull is not { } screen)
            yield break;
        var (messages, people) = (MessageManager.Instance, GameHolder.Current.LocalPlayers);
        var covered = screen.FullCurtain.Object is { ActiveInTree: true } curtain && CanvasGroup.OpacityOf(curtain) >= 1;
        if (people.Count < 2 || covered)
            yield break;
        var faces = HandCardController.Instance.Cards.Where(card => card is { Hidden: false, Object.ActiveInTree: true })
            .Select(card => card.SpecificType).ToList();
        if (faces.Count == 0)
            yield break;

        // Quick panels leave the button of the last hand-over active, unseen: who holds the screen tells whether this one has begun.
        if (messages.Running is DisplayChangeCurrentPlayerCommand { NewPlayerId: var next } && next == screen.ActiveLocalPlayer.Id
            && PlayerSwitchController.Instance.NextButton.Live)
            yield return $"{faces[0]} is seen while the screen is handed on";
        if (messages.OpenDecision?.PlayerId is { } mover && !people.Contains(mover))
            yield return $"{faces[0]} is seen while {game.Players[mover].Name} moves";
        if (messages is not { Idle: true, OpenDecision.PlayerId: var asked } || !people.Contains(asked))
            yield break;
        foreach (var card in faces.Except(game.Players[asked].CardHand))
            yield return $"{card} is seen while {game.Players[asked].Name} is asked, who doesn't hold it";
    }
}
