using korvo.Logic.QLN;
using korvo.Logic.QLN.AI;

namespace Vineyard.Dev;

partial class RandomGame
{
    /// <summary>
    /// Watches what the table is told: each bonus of the wake-up chart must reach the player whose row it is, once, and nobody may see
    /// what a pile hides while the turn can still be taken back. Older rules fail at both. Orders that are only turned up can't be filled.
    /// </summary>
    class WatchingPort(List<string> faults) : AIMessageManager
    {
        readonly Dictionary<Guid, List<string>> paid = [];
        int[] hidden = [];      // at the start of the turn
        (Guid Player, string Bonus)? due;
        bool isBetweenTurns, isTurnStart = true;
        GamePhase phase;

        bool IsExtended => game.HasOption(LorvaneOptions.ExtendedBoard);

        // The bonuses

        public override void DisplayGamePhase(GamePhase gamePhase)
        {
            base.DisplayGamePhase(gamePhase);
            if (IsExtended && phase is GamePhase.SpringPhase or GamePhase.SummerPhase or GamePhase.FallPhase)
                foreach (var player in game.Players.Values)
                {
                    var bonus = BonusOf(player.Id, (int)phase + 1);
                    var seen = paid.GetValueOrDefault(player.Id, []);
                    if (bonus == null ? seen.Count > 0 : seen is not [var only] || only != bonus)
                        faults.Add($"bonus: {bonus ?? "nothing"} was due to {player.Name} after {phase} in year {game.CurrentRoundIndex + 1}, "
                            + $"who received {(seen.Count == 0 ? "nothing" : string.Join(" and ", seen))}");
                }
            paid.Clear();
            phase = gamePhase;
        }

        public override void DisplayPassed(Guid playerId)
        {
            base.DisplayPassed(playerId);
            isBetweenTurns = false;
            if (IsExtended && game.GamePhase != GamePhase.WinterPhase && BonusOf(playerId, (int)game.GamePhase + 1) is { } bonus)
                due = (playerId, bonus);
            if (due is var (_, cards) && Enum.TryParse<CardType>(cards, out var type) && game.Deck(type).Count + game.DiscardPile(type).Count == 0)
                Note(playerId, cards);      // nobody shows a person that there is none
        }

        public override void DisplayPlayerTurnEnded(Guid playerId)
        {
            base.DisplayPlayerTurnEnded(playerId);
            isBetweenTurns = true;
        }

        public override void InteractionPlayerTurn(Guid playerId, SpecificCardType fromcard, bool keepplayer)
        {
            (isBetweenTurns, isTurnStart) = (isBetweenTurns && keepplayer, true);
            base.InteractionPlayerTurn(playerId, fromcard, keepplayer);
        }

        public override void DisplayEarnLira(Guid playerId, int amount)
        {
            base.DisplayEarnLira(playerId, amount);
            Note(playerId, "coin");
        }

        public override void DisplayEarnScore(Guid playerId, int amount)
        {
            base.DisplayEarnScore(playerId, amount);
            Note(playerId, "point");
        }

        public override void DisplayAgeCrushed(Guid playerId, bool[] newReds, bool[] newWhites)
        {
            base.DisplayAgeCrushed(playerId, newReds, newWhites);
            Note(playerId, "older grapes");
        }

        public override void DisplayGetTemporaryWorker(Guid playerId)
        {
            base.DisplayGetTemporaryWorker(playerId);
            Note(playerId, "worker");
        }

        public override void DisplayDrawCards(Guid playerId, CardType cardType, int amount, List<SpecificCardType> newcards)
        {
            base.DisplayDrawCards(playerId, cardType, amount, newcards);
            var fromTheTurn = game.Players[playerId].NewCards.Count > 0 && due?.Player != playerId;
            if (!fromTheTurn && (amount > 0 || game.DiscardPile(cardType).Count == 0))      // else the pile is shuffled first
                Note(playerId, $"{cardType}");
        }

        void Note(Guid player, string gain)
        {
            // Between turns nobody is paid but those who are passed, and nobody else is not awaited.
            if (due != (player, gain) && (!isBetweenTurns || game.AwaitingInputFromPlayers.Contains(player)))
                return;
            if (due == (player, gain))
                due = null;
            if (!paid.TryGetValue(player, out var gains))
                paid[player] = gains = [];
            gains.Add(gain);
        }

        /// <summary>What the row earns in a season, 2 for summer to 4 for winter.</summary>
        string? BonusOf(Guid player, int season) => (season, Array.IndexOf(game.WakeUpChart, player)) switch
        {
            (2, 1)      => "coin",
            (2, 2)      => $"{CardType.VineCard}",
            (2, 3)      => $"{CardType.OrderCard}",
            (2, 5)      => "point",
            (2, 6)      => "worker",
            (3, 2 or 3) => $"{CardType.SummerVisitorCard}",
            (3, 4 or 5) => $"{CardType.WinterVisitorCard}",
            (2, 4) or (3, 6) => "choice",
            (4, 3) when game.HasOption(LorvaneOptions.StructureCards) => $"{CardType.StructureCard}",
            (4, 4)      => "star",
            (4, 5)      => "older grapes",
            _           => null,
        };

        // The answers, and the piles

        /// <summary>The game rests, and this player answers. Undo leads back to the first answer of a turn.</summary>
        protected void BeforeAnswer(Guid playerId, bool endsTurn)
        {
            if (game.RoundDescription.ActionToComplete is PlaceOrMoveStarAction)
                Note(playerId, "star");
            else if (game.RoundDescription.ActionToComplete is SelectActionAction)
                Note(playerId, "choice");
            else if (game.RoundDescription.ActionToComplete is OptionalAction offer)
                CheckOrder(playerId, offer.Action);

            var now = CountHidden();
            if (isTurnStart)
                hidden = now;
            else if (!game.Players[playerId].IsAI && Enumerable.Range(0, now.Length).FirstOrDefault(card => hidden[card] > now[card], -1) is >= 0 and var known)
            {
                faults.Add($"pile: {game.Players[playerId].Name} knows {(SpecificCardType)known}, and can still take the turn back");
                hidden = now;
            }
            isTurnStart = endsTurn;
            isBetweenTurns &= endsTurn;
        }

        public override void DisplayOptionalActionUnavailable(Guid playerId, QLNActionBase impossibleAction)
        {
            base.DisplayOptionalActionUnavailable(playerId, impossibleAction);
            CheckOrder(playerId, impossibleAction);
        }

        /// <summary>An order that was only turned up goes to the discard pile by itself, or has done so.</summary>
        void CheckOrder(Guid playerId, QLNActionBase offered)
        {
            if (offered is not FillOrderAction { SpecificOrder.SpecificCardType: var order })
                return;
            var (name, hand) = (game.Players[playerId].Name, game.Players[playerId].CardHand);
            var isLeaving = game.RoundDescription.EnqueuedActions is [DiscardAction { handIndexes: [var index] }, ..] && hand[index] == order;
            if (isLeaving || !hand.Contains(order))
                faults.Add($"order: {name} hears of filling {order}, which was only turned up");
        }

        /// <summary>How many cards of each kind nobody can see.</summary>
        int[] CountHidden()
        {
            var counts = new int[game.AllCards.Count];
            foreach (var pile in new[] { game.VineDeck, game.SummerVisitorDeck, game.OrderDeck, game.WinterVisitorDeck, game.StructureDeck ?? [] })
                Count(pile);
            foreach (var player in game.Players.Values)
                foreach (var held in player.NewCards.Values)
                    Count(held);
            return counts;

            void Count(List<SpecificCardType> cards)
            {
                foreach (var card in cards)
                    counts[(int)card]++;
            }
        }
    }
}
