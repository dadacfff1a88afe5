/*
 * Lets a player build, upgrade and destroy, with the money and points moved by queued actions.
 * Where a choice is needed, an Execute method registers it with Await and asks, and the matching
 * Complete method reads the reply and checks it before anything changes. RunNext puts an action at
 * the front of the queue, so of several calls in a row the last one runs first. A structure card
 * is placed by a further action, ChooseStructureCardLocationAction, after it has left the hand.
 */
namespace korvo.Logic.QLN;

/// <summary>Building, upgrading and destroying structures and structure cards.</summary>
static partial class ActionController
{
    static int WorkshopDiscount(Player player) => player.HasStructureCard(SpecificCardType.T_Workshop) ? 1 : 0;

    static void ExecuteBuildStructureAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        var build = (BuildStructureAction)action;
        Await(build, ReplyType.Integer, game);
        Ask(game, port);
    }

    /// <summary>
    /// One integer names either kind of building: values below StructureType.COUNT are basic
    /// structures, all others are card ids. A card whose id lay below COUNT could not be built
    /// through this reply.
    /// </summary>
    static void CompleteBuildStructureAction(Game game, Player player, IQLNMessageManager port)
    {
        var build = (BuildStructureAction)game.RoundDescription.ActionToComplete!;
        var answer = game.RoundDescription.IntegerReply;
        if (build.Discount < 0)
            throw new RuleException("Negative discount should not reach this state");

        if (answer < (int)StructureType.COUNT)
            BuildBasicStructure(build, (StructureType)answer, game, player, port);
        else
            BuildStructureCard(build, (SpecificCardType)answer, game, player);
        DoFollowupAction(build, game, player, port);
    }

    static void BuildBasicStructure(BuildStructureAction build, StructureType structure, Game game, Player player, IQLNMessageManager port)
    {
        if (player.Buildings[(int)structure])
            throw new RuleException("Already has structure");
        var cost = GameComponentController.GetStructureCost(structure);
        var price = CheckPrice(build, cost, player);
        if (structure == StructureType.LargeCellar && !player.Buildings[(int)StructureType.MediumCellar])
            throw new RuleException("Needs medium cellar");

        // The extra point goes by the printed cost, not by the price paid: a structure of cost 5
        // bought for 3 still earns it.
        if (build.IsBlackSmith && cost is 5 or 6)
            RunNext(new EarnScoreAction { Amount = 1 }, game);
        // Called after the score so that it runs before it. The building is marked as owned at
        // once, while the payment is still in the queue.
        Pay(price, game);
        player.Buildings[(int)structure] = true;
        port.DisplayBuildStructure(player.Id, structure);
    }

    /// <summary>The place is chosen first, then the card is paid for, then it scores, and last it does what it does when built.</summary>
    static void BuildStructureCard(BuildStructureAction build, SpecificCardType id, Game game, Player player)
    {
        if (game.AllCards[(int)id] is not StructureCard card)
            throw new RuleException("Card is not a structure");
        var price = CheckPrice(build, card.Cost, player);
        if (!player.HasRoomForStructureCard())
            throw new RuleException("Player has no place to put card");
        var index = player.CardHand.IndexOf(id);
        if (index < 0)
            throw new RuleException("Don't have structure card");

        // From here the calls stand in the reverse of the order in which they run. A new step has
        // to be put in with that in mind: one added at the end would run even before the place is
        // chosen.
        if (card.ActionWhenPlaced != null)
            RunNext(card.ActionWhenPlaced, game);
        if (build.IsBlackSmith && card.Cost is 5 or 6)
            RunNext(new EarnScoreAction { Amount = 1 }, game);
        RunNext(new EarnScoreAction { Amount = 1 }, game);
        Pay(price, game);
        player.CardHand.RemoveAt(index);
        RunNext(new ChooseStructureCardLocationAction { StructureCard = card }, game);
    }

    static int CheckPrice(BuildStructureAction build, int cost, Player player)
    {
        // A cost of 4 with a discount of 1 and the workshop gives 2. The price may fall below
        // zero; Pay then queues nothing.
        var price = cost - build.Discount - WorkshopDiscount(player);
        if (player.Lira < price)
            throw new RuleException("Can't afford structure");
        // The limit is held against the full cost, so discounts do not help to get under it: with
        // a limit of 4, a cost of 5 is refused. A MaxValue of 0 means no limit.
        if (build.MaxValue > 0 && build.MaxValue < cost)
            throw new RuleException("Can't build structure this expensive");
        return price;
    }

    static void Pay(int price, Game game)
    {
        if (price > 0)
            RunNext(new EarnLiraAction { Amount = -price }, game);
    }

    /// <summary>
    /// The structure is fixed by the action, so there is no question and no Complete step. A free
    /// one ignores the purse and is not announced through port.
    /// </summary>
    static void ExecuteBuildSpecificStructureAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        var build = (BuildSpecificStructureAction)action;
        if (player.Buildings[(int)build.StructureType])
            throw new RuleException("Already has structure");
        var price = build.Free ? 0 : GameComponentController.GetStructureCost(build.StructureType) - WorkshopDiscount(player) - build.Discount;
        if (player.Lira < price)
            throw new RuleException("Can't afford structure");

        player.Buildings[(int)build.StructureType] = true;
        Pay(price, game);
        if (!build.Free)
            port.DisplayBuildStructure(player.Id, build.StructureType);
        DoFollowupAction(action, game, player, port);
    }

    static void ExecuteUpgradeCellarAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        if (player.Buildings[(int)StructureType.LargeCellar])
            throw new RuleException("Cellar already upgraded");

        // Has to be read before the flag is set below: owning the medium cellar is what makes the
        // large one the next step.
        var toLarge = player.Buildings[(int)StructureType.MediumCellar];
        var cellar = toLarge ? StructureType.LargeCellar : StructureType.MediumCellar;
        var discount = ((UpgradeCellarAction)action).Discount + WorkshopDiscount(player);
        player.Buildings[(int)cellar] = true;
        Pay(GameComponentController.GetStructureCost(cellar) - discount, game);
        port.DisplayUpgradeCellar(player.Id, toLarge, discount);
        DoFollowupAction(action, game, player, port);
    }

    /// <summary>
    /// The two places beside the fields are filled without a question, 0 before 1. Await still
    /// comes first, because CompleteAction works on the action and reply registered there. Only
    /// when both are taken is the player asked.
    /// </summary>
    static void ExecuteChooseStructureCardLocationAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        Await(action, ReplyType.Integer, game);
        if (player.StructureCards[0] != null && player.StructureCards[1] != null)
        {
            Ask(game, port);
            return;
        }
        game.RoundDescription.IntegerReply = player.StructureCards[0] == null ? 0 : 1;
        CompleteAction(game, player, port);
    }

    static void CompleteChooseStructureCardLocationAction(Game game, Player player, IQLNMessageManager port)
    {
        var choose = (ChooseStructureCardLocationAction)game.RoundDescription.ActionToComplete!;
        var slot = game.RoundDescription.IntegerReply;
        // Slots 0 and 1 are the places beside the fields and give a negative number, which skips
        // the field checks. Slot 4 is field 2, which must be unsold and without vines.
        var field = slot - 2;
        if (player.StructureCards[slot] != null)
            throw new RuleException("Already a structure here");
        if (field >= 0 && !player.FieldsAvailable[field])
            throw new RuleException("Can't build on sold field");
        if (field >= 0 && player.FieldsVine[field].Count > 0)
            throw new RuleException("Can't build on field with vines");

        player.StructureCards[slot] = choose.StructureCard;
        port.DisplayBuildStructureCard(player.Id, choose.StructureCard!.SpecificCardType);
        DoFollowupAction(choose, game, player, port);
    }

    static void ExecuteDestroyStructureAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        Await(action, ReplyType.Integer, game);
        Ask(game, port);
    }

    /// <summary>
    /// The slot counts as in StructureCards, and StructureWorkers uses the same index. A worker
    /// standing there has to leave before the card can go to the discard.
    /// </summary>
    static void CompleteDestroyStructureAction(Game game, Player player, IQLNMessageManager port)
    {
        var slot = game.RoundDescription.IntegerReply;
        var card = player.StructureCards[slot] ?? throw new RuleException("No structure card to destroy");
        if (player.StructureWorkers[slot] != null)
            throw new RuleException("Can't destroy a structure with a worker on it");

        if (card.ActionWhenDestroyed != null)
            RunNext(card.ActionWhenDestroyed, game);
        port.DisplayDestroyStructure(player.Id, slot, card.SpecificCardType);
        game.StructureDiscard!.Add(card.SpecificCardType);
        player.StructureCards[slot] = null;
        DoFollowupAction(game.RoundDescription.ActionToComplete, game, player, port);
    }
}
