/*
 * Lists the answers for building a structure, placing a new structure card and destroying one.
 * Cards lie in five slots: 0 and 1 stand free, and 2 to 4 belong to fields 0 to 2. An empty result
 * throws through OrNoLegalMoves.
 */
using korvo.BaseLogic.AI;

namespace korvo.Logic.QLN.AI;

// Structures and structure cards.
partial class BaseQLNAI
{
    /// <summary>Structures by type, structure cards by card id, which is always higher.</summary>
    public static List<AIActionHolder> GetAllBuildStructureActions(Guid playerId, int discount, int maxValue, Game game)
    {
        var player = game.Players[playerId];
        // The question names the price with the workshop's lira off it. The precondition takes that off itself.
        if (player.HasStructureCard(SpecificCardType.T_Workshop))
            discount--;

        // A limit below 1 means no limit. It is compared with the cost before any discount: with a
        // limit of 3, a card of cost 4 stays out even at a discount of 1.
        var dearest = maxValue >= 1 ? maxValue : int.MaxValue;
        var moves = new List<AIActionHolder>();
        for (var type = StructureType.Trellis; type <= StructureType.LargeCellar; type++)
            if (GameComponentController.GetStructureCost(type) <= dearest
                && Holds(new CanBuildSpecificStructurePrecondition { Discount = discount, StructureType = type }, game, player))
                moves.Add(Integer((int)type));

        if (game.HasOption(LorvaneOptions.StructureCards) && player.HasRoomForStructureCard())
            foreach (var id in player.CardHand)
                if (game.AllCards[(int)id] is StructureCard card && card.Cost <= dearest && Holds(new CanBuildSpecificStructurePrecondition
                    { Discount = discount, IsStructureCard = true, StructureCard = card }, game, player))
                    moves.Add(Integer((int)id));
        return OrNoLegalMoves(moves);
    }

    public static List<AIActionHolder> GetAllChooseStructureCardLocationActions(Guid playerId, Game game)
    {
        var player = game.Players[playerId];
        // The free-standing slots are filled in order and leave no choice. Fields come into
        // question only once both are taken.
        if (player.StructureCards[0] == null)
            return [Integer(0)];
        if (player.StructureCards[1] == null)
            return [Integer(1)];

        var moves = new List<AIActionHolder>();
        // Only an owned field without vines or a card will do, and the answer is the slot, not the
        // field: field 0 gives 2.
        for (var field = 0; field < 3; field++)
            if (player.FieldsAvailable[field] && player.FieldsVine[field].Count == 0 && player.StructureCards[field + 2] == null)
                moves.Add(Integer(field + 2));
        return OrNoLegalMoves(moves);
    }

    public static List<AIActionHolder> GetAllDestroyStructureActions(Guid playerId, Game game)
    {
        var player = game.Players[playerId];
        var moves = new List<AIActionHolder>();
        // A card with a worker on it can't be destroyed.
        for (var slot = 0; slot < 5; slot++)
            if (player.StructureCards[slot] != null && player.StructureWorkers[slot] == null)
                moves.Add(Integer(slot));
        return OrNoLegalMoves(moves);
    }
}
