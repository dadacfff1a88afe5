/*
 * Grants a player goods, cards or buildings named by two numbers in a placement answer.
 * DoCheatCodes either adds a card to the hand itself or queues the step that brings the gift, and
 * puts a new PlaceWorkerAction behind it, since the answer was used up without a placement.
 * AllowCheatCodes is kept per thread, so it must be set on the thread that reads it.
 */
namespace korvo.Logic.QLN;

/// <summary>A hook for developers: a placement answer that starts with the cheat flag grants something instead.</summary>
static partial class ActionController
{
    /// <summary>Off unless the host switches it on.</summary>
    [field: ThreadStatic]
    public static bool AllowCheatCodes { get; set; }

    static void DoCheatCodes(Game game, Player player, IQLNMessageManager port)
    {
        var queue = game.RoundDescription.EnqueuedActions;
        // The answer is flag, code, value: code 0 with value 5 brings 5 lira.
        var (code, value) = (game.RoundDescription.IntegerListReply[1], game.RoundDescription.IntegerListReply[2]);
        if (code == 7)
        {
            // The value is an index into AllCards. Placeholders have entries there too and are
            // refused.
            if (value < 0 || value >= game.AllCards.Count || IsPlaceholder((SpecificCardType)value))
                throw new RuleException("Invalid card");
            var card = (SpecificCardType)value;
            player.CardHand.Add(card);
            port.DisplayDrawCards(player.Id, game.AllCards[value].CardType, 1, [card]);
            queue.Insert(0, new PlaceWorkerAction());
            return;
        }

        // Code 7 has returned already. Code 9 reads the value as a StructureType, and code 10
        // ignores it.
        QLNActionBase gift = code switch
        {
            0 => new EarnLiraAction { Amount = value },
            1 => new EarnCrushedAction { Value = value, CrushedType = CrushedType.Red },
            2 => new EarnCrushedAction { Value = value, CrushedType = CrushedType.White },
            3 => new EarnWineAction { Value = value, WineType = WineType.Red },
            4 => new EarnWineAction { Value = value, WineType = WineType.White },
            5 => new EarnWineAction { Value = value, WineType = WineType.Blush },
            6 => new EarnWineAction { Value = value, WineType = WineType.Sparkling },
            8 => new EarnScoreAction { Amount = value },
            9 => new BuildSpecificStructureAction { StructureType = (StructureType)value, Free = true },
            10 => new TrainWorkerAction { Discount = 5, UsableNow = true },
            _ => throw new RuleException("Second number in list must be 0 to 7"),
        };
        queue.Insert(0, gift);
        queue.Insert(1, new PlaceWorkerAction());
    }

    /// <summary>
    /// Relies on the enum keeping its placeholders in one block from V_Unknown to T_Unknown; a real
    /// card put between them would count as one.
    /// </summary>
    static bool IsPlaceholder(SpecificCardType card) => card is >= SpecificCardType.V_Unknown and <= SpecificCardType.T_Unknown;
}
