/*
 * Works out what a step brings that pays by the number of cards, fields, buildings or rivals.
 * CountedGain chooses the count by the type of the step and multiplies it by the step's own
 * amount. Nothing is changed here, and a result holds only until the state it was read from
 * changes.
 */
namespace korvo.Logic.QLN;

/// <summary>Steps that pay for each of something.</summary>
static partial class ActionController
{
    /// <summary>The coins or points that such a step would bring now; null for any other step.</summary>
    public static int? CountedGain(QLNActionBase action, Game game, Player player) => action switch
    {
        EarnLiraPerCardInHandAction              => player.CardHand.Count,
        EarnLiraForEmptyFieldsAction reward      => reward.Amount * CountFields(player, planted: false),
        EarnScoreForPlantedFieldsAction reward   => reward.Amount * CountFields(player, planted: true),
        EarnScoreForStructuresAction reward      => reward.ScoreAmount * CountBuilt(player, reward.ExactValue),
        EarnScoreForForeignWorkersAction reward  => reward.ScoreAmount * CountEmployers(game, player, reward.MinWorkerAmount),
        _ => null,
    };

    /// <summary>
    /// A field with vines counts as planted; an empty one counts as empty only while the player
    /// owns it. One planted, one empty and one sold field give 1 for either question.
    /// </summary>
    static int CountFields(Player player, bool planted)
    {
        var count = 0;
        for (var field = 0; field < player.FieldsVine.Length; field++)
            if (player.FieldsVine[field].Count > 0 ? planted : !planted && player.FieldsAvailable[field])
                count++;
        return count;
    }

    /// <summary>
    /// The cost must match exactly; dearer buildings don't count.
    /// </summary>
    static int CountBuilt(Player player, int cost)
    {
        var count = 0;
        for (var structure = StructureType.Trellis; structure < StructureType.COUNT; structure++)
            if (player.Buildings[(int)structure] && GameComponentController.GetStructureCost(structure) == cost)
                count++;
        // An empty place holds null, and its missing cost equals no number.
        foreach (var card in player.StructureCards)
            if (card?.Cost == cost)
                count++;
        return count;
    }

    static int CountEmployers(Game game, Player player, int workers)
    {
        var count = 0;
        // One is added to WorkersPerTurn before comparing: a rival with 4 passes a minimum of 5.
        foreach (var (id, other) in game.Players)
            if (id != player.Id && other.WorkersPerTurn + 1 >= workers)
                count++;
        return count;
    }
}
