/*
 * Changes the player's fields after checking the answer to a question. The Execute halves only
 * call Await and Ask; the Complete halves read field numbers and positions from
 * game.RoundDescription, check them, change the fields and call DoFollowupAction. Lira, points and
 * crushed grapes aren't added directly but queued as steps with RunNext. A field number is the
 * index into FieldsVine, FieldsAvailable and FieldsHarvestedThisYear, and its structure stands at
 * field + 2 in StructureCards.
 */
namespace korvo.Logic.QLN;

/// <summary>Planting, uprooting, switching and harvesting vines, and trading fields.</summary>
static partial class ActionController
{
    /// <summary>At once what a field holds in grape values and what it costs: 5, 6 and 7.</summary>
    public static int FieldValue(int field) => field + 5;

    /// <summary>
    /// An aqueduct works like the flag on the action: it waives both the trellis and the
    /// irrigation.
    /// </summary>
    static bool IgnoresPrerequisites(PlantAction plant, Player player) =>
        plant.IgnorePrerequisites || player.HasStructureCard(SpecificCardType.T_Aqueduct);

    static void ExecutePlantAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        var plant = (PlantAction)action;
        Await(plant, ReplyType.IntegerList, game);
        Ask(game, port);
    }

    /// <summary>
    /// The answer is a position in the hand, followed by a field. The checks throw before anything
    /// is changed.
    /// </summary>
    static void CompletePlantAction(Game game, Player player, IQLNMessageManager port)
    {
        var plant = (PlantAction)game.RoundDescription.ActionToComplete!;
        var index = game.RoundDescription.IntegerListReply[0];
        var field = game.RoundDescription.IntegerListReply[1];
        var id = player.CardHand[index];
        // A placeholder has no known value, so the field limit and the bonus for a value of 4 are
        // left out for it.
        var hidden = id == SpecificCardType.V_Unknown;
        var ignorePrerequisites = IgnoresPrerequisites(plant, player);

        if (!player.FieldsAvailable[field])
            throw new RuleException("Can't plant in sold field");
        if (game.AllCards[(int)id] is not VineCard vine)
            throw new RuleException("Card is not a vine");
        // With 3 already in field 0, a vine of 2 just fits its limit of 5 and a vine of 3 is
        // refused. The 999 takes the place of the limit when the action ignores it.
        if (!hidden && player.TotalFieldValue(game, field, false) + vine.GetTotalValue() > (plant.IgnoreFieldValue ? 999 : FieldValue(field)))
            throw new RuleException("Exceeds total field value");
        if (vine.Trellis && !ignorePrerequisites && !player.Buildings[(int)StructureType.Trellis])
            throw new RuleException("Needs trellis");
        if (vine.Irrigation && !ignorePrerequisites && !player.Buildings[(int)StructureType.Irrigation])
            throw new RuleException("Needs irrigation");
        if (hidden)
            OnlyInSimulations(game);
        if (player.StructureCards[field + 2] != null)
            throw new RuleException("Can't plant on field with structure");

        // Must come before the agriculturist's test below, which counts the new vine as well.
        player.FieldsVine[field].Add(id);
        player.CardHand.RemoveAt(index);
        player.Stats.PlantedWineCards++;

        // Pays for the first planting only, until WindmillUsed is cleared again.
        if (player.Buildings[(int)StructureType.Windmill] && !player.WindmillUsed)
        {
            player.WindmillUsed = true;
            RunNext(new EarnScoreAction { Amount = 1 }, game);
        }
        // The value must be exactly 4; a higher one brings nothing here.
        if (plant.Scorefor4Value && !hidden && vine.GetTotalValue() == 4)
            RunNext(new EarnScoreAction { Amount = 1 }, game);
        // More than 2 means at least three different types in this field.
        if (plant.Agriculturist && player.DifferentVineTypesInField(field) > 2)
            RunNext(new EarnScoreAction { Amount = 2 }, game);

        RecordForHistory(game, ActionSpaceType.S_PlantVines, id, player);
        port.DisplayPlant(
            player.Id, id, field, plant.IgnoreFieldValue, ignorePrerequisites, plant.Agriculturist, plant.Scorefor4Value);
        DoFollowupAction(plant, game, player, port);
    }

    static void ExecuteUprootAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        Await(action, ReplyType.IntegerList, game);
        Ask(game, port);
    }

    /// <summary>
    /// The answer holds a pair for each vine, field and then position, so an Amount of 2 needs four
    /// numbers.
    /// </summary>
    static void CompleteUprootAction(Game game, Player player, IQLNMessageManager port)
    {
        var uproot = (UprootAction)game.RoundDescription.ActionToComplete!;
        var answer = game.RoundDescription.IntegerListReply;
        if (answer.Count != 2 * uproot.Amount)
            throw new RuleException("Wrong number of vines");

        for (var i = 0; i < answer.Count; i += 2)
        {
            // Read only to make a position that doesn't exist throw now, before the first vine has
            // been taken out.
            _ = player.FieldsVine[answer[i]][answer[i + 1]];
            if (IsNamedBefore(answer, i))
                throw new RuleException("Can't uproot the same vine twice");
        }

        for (var i = 0; i < answer.Count; i += 2)
        {
            // The answer names places as they were; vines removed before this one have moved it down.
            var field = player.FieldsVine[answer[i]];
            // For the pairs 0, 0 and 0, 2 the second vine has moved from 2 to 1 when its turn
            // comes. In the reverse order nothing shifts. The comparison uses the numbers of the
            // answer, not the corrected ones.
            var index = answer[i + 1];
            for (var earlier = 0; earlier < i; earlier += 2)
                if (answer[earlier] == answer[i] && answer[earlier + 1] < answer[i + 1])
                    index--;

            (uproot.Discard ? game.VineDiscard : player.CardHand).Add(field[index]);
            field.RemoveAt(index);
        }
        port.DisplayUproot(player.Id, uproot.Amount);
        DoFollowupAction(uproot, game, player, port);
    }

    static void ExecuteSwitchVinesAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        Await(action, ReplyType.IntegerList, game);
        Ask(game, port);
    }

    /// <summary>
    /// The answer must have exactly four numbers: field and position of one vine, then of the
    /// other.
    /// </summary>
    static void CompleteSwitchVinesAction(Game game, Player player, IQLNMessageManager port)
    {
        if (game.RoundDescription.IntegerListReply is not [var field1, var index1, var field2, var index2])
            throw new RuleException("Don't recognize return format");
        if (field1 == field2)
            throw new RuleException("Can't switch two vines in same field");

        var vines1 = player.FieldsVine[field1];
        var vines2 = player.FieldsVine[field2];
        var vine1 = (VineCard)game.AllCards[(int)vines1[index1]];
        var vine2 = (VineCard)game.AllCards[(int)vines2[index2]];
        // What the first field gains, the second loses, so one number serves both checks. If field
        // 0 holds 4 and gives a vine of 1 for one of 3, the gain is 2, and 6 exceeds its limit of
        // 5.
        var gain1 = vine2.Red + vine2.White - vine1.Red - vine1.White;
        if (player.TotalFieldValue(game, field1, false) + gain1 > FieldValue(field1)
            || player.TotalFieldValue(game, field2, false) - gain1 > FieldValue(field2))
            throw new RuleException("Moving card exceeds field value");

        (vines1[index1], vines2[index2]) = (vines2[index2], vines1[index1]);
        port.DisplaySwitchVines(player.Id, field1, index1, field2, index2);
        DoFollowupAction(game.RoundDescription.ActionToComplete, game, player, port);
    }

    static void ExecuteHarvestAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        Await(action, ReplyType.Integer, game);
        Ask(game, port);
    }

    /// <summary>
    /// The field keeps its vines; only the mark for this year is set, and it blocks a second
    /// harvest.
    /// </summary>
    static void CompleteHarvestAction(Game game, Player player, IQLNMessageManager port)
    {
        var field = game.RoundDescription.IntegerReply;
        if (!player.FieldsAvailable[field])
            throw new RuleException("Field has been sold");
        if (player.FieldsHarvestedThisYear[field])
            throw new RuleException("Field already harvested");

        player.FieldsHarvestedThisYear[field] = true;
        // The values are read now and travel inside the queued steps, so later changes to the
        // field don't alter this harvest.
        var red = player.TotalFieldColorValue(game, field, CrushedType.Red);
        var white = player.TotalFieldColorValue(game, field, CrushedType.White);
        port.DisplayFieldHarvested(player.Id, field);

        // A colour that is missing queues nothing. If both are there, white is queued last and
        // therefore runs first.
        if (red > 0)
            RunNext(new EarnCrushedAction { Value = red, CrushedType = CrushedType.Red }, game);
        if (white > 0)
            RunNext(new EarnCrushedAction { Value = white, CrushedType = CrushedType.White }, game);
        DoFollowupAction(game.RoundDescription.ActionToComplete, game, player, port);
    }

    static void ExecuteBuySellFieldsAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        Await(action, ReplyType.Integer, game);
        Ask(game, port);
    }

    /// <summary>
    /// The same answer buys or sells, depending on whether the player owns the field now.
    /// </summary>
    static void CompleteBuySellFieldsAction(Game game, Player player, IQLNMessageManager port)
    {
        var field = game.RoundDescription.IntegerReply;
        var selling = player.FieldsAvailable[field];
        if (selling && player.FieldsVine[field].Count > 0)
            throw new RuleException("Can't sell field with vines");
        // The price must be checked here, because it is paid by a later step with a negative
        // amount.
        if (!selling && player.Lira < FieldValue(field))
            throw new RuleException("Can't afford field");
        if (player.StructureCards[field + 2] != null)
            throw new RuleException("Can't sell field with structure");

        // Buying and selling use the same price: field 1 brings 6 lira when sold and costs 6 when
        // bought.
        RunNext(new EarnLiraAction { Amount = selling ? FieldValue(field) : -FieldValue(field) }, game);
        player.FieldsAvailable[field] = !selling;
        port.DisplayBuySellField(player.Id, field, !selling);
        DoFollowupAction(game.RoundDescription.ActionToComplete, game, player, port);
    }
}
