/*
 * Moves grapes and wines up a player's tracks, where the index is the value and each entry holds
 * one at most. Ageing everything runs at once, while ageing chosen wines goes through a question
 * and a Complete method that reads IntegerListReply. Several chosen wines become single
 * AgeOneWineActions at the head of the queue, so they share the checks and the display of that
 * path. The port hears of a change only after the tracks hold it.
 */
namespace korvo.Logic.QLN;

/// <summary>Ageing grapes and wines.</summary>
static partial class ActionController
{
    /// <summary>
    /// Counting upwards would also meet a wine again right after moving it and age it several
    /// times. A wine that is stuck blocks those below: without a medium cellar, wines at 1, 2 and 3
    /// all stay.
    /// </summary>
    static void ExecuteAgeWinesAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        // From the top, so that neighbours move up together.
        for (var type = WineType.Red; type <= WineType.Sparkling; type++)
            for (var value = 8; value >= 1; value--)
                if (player.HasWine(type, value) && WineCanAge(player, type, value))
                    DoAgeWine(player, type, value);

        port.DisplayAgeWines(
            player.Id, [.. player.RedWines], [.. player.WhiteWines], [.. player.BlushWines], [.. player.SparklingWines]);
        DoFollowupAction(action, game, player, port);
    }

    static void ExecuteAgeCrushedAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        // Downwards for the same reasons as with wines, but no cellar limits grapes: only 9 or a
        // grape one higher stops them.
        for (var type = CrushedType.Red; type <= CrushedType.White; type++)
            for (var value = 8; value >= 1; value--)
                if (player.HasCrushed(type, value) && CrushedCanAge(player, type, value))
                    DoAgeCrushed(player, type, value);

        port.DisplayAgeCrushed(player.Id, [.. player.RedGrapes], [.. player.WhiteGrapes]);
        DoFollowupAction(action, game, player, port);
    }

    static void ExecuteAgeOneWineAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        var age = (AgeOneWineAction)action;
        // Comes before both ways on, since the port may answer from inside Ask.
        Await(age, ReplyType.IntegerList, game);

        var hasWine = player.HasAnyWine();
        if (hasWine && (age.wineType == WineType.Any || age.wineValue <= 0))
        {
            // Nothing may follow the question, as the answer may already have been carried out
            // when Ask returns.
            Ask(game, port);
            return;
        }
        // A wine fixed by the action, or -1 for no wine at all, takes the same path as a player's
        // answer. So a named wine that the player lacks raises a RuleException if they have any
        // other.
        game.RoundDescription.IntegerListReply = hasWine ? [(int)age.wineType, age.wineValue] : [-1, -1];
        CompleteAction(game, player, port);
    }

    static void CompleteAgeOneWineAction(Game game, Player player, IQLNMessageManager port)
    {
        var age = (AgeOneWineAction)game.RoundDescription.ActionToComplete!;
        var answer = game.RoundDescription.IntegerListReply;
        if (answer[0] >= 0)
        {
            var type = (WineType)answer[0];
            var value = answer[1];
            if (!player.HasWine(type, value))
                throw new RuleException("Doesn't have wine");

            // A count of 0 still ages once, and ageing ends quietly when the way is blocked: from
            // 2, with two steps and no medium cellar, the wine stops at 3.
            for (var i = Math.Max(1, age.times); i > 0 && WineCanAge(player, type, value); i--)
            {
                DoAgeWine(player, type, value);
                port.DisplayAgeSingleWine(player.Id, type, value);
                value++;
            }
        }
        DoFollowupAction(age, game, player, port);
    }

    static void ExecuteAgeSpecificWinesAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        Await(action, ReplyType.IntegerList, game);
        Ask(game, port);
    }

    static void CompleteAgeSpecificWinesAction(Game game, Player player, IQLNMessageManager port)
    {
        var age = (AgeSpecificWinesAction)game.RoundDescription.ActionToComplete!;
        var answer = game.RoundDescription.IntegerListReply;
        if (answer.Count == 0 || answer.Count % 2 == 1)
            throw new RuleException("wrong format for list reply");
        if (answer.Count / 2 > age.MaxCount)
            throw new RuleException($"only allowed to age {age.MaxCount} wines");
        // A wine named twice must be refused here, because its first ageing would leave nothing at
        // that value for the second.
        for (var i = 0; i < answer.Count; i += 2)
            if (!player.HasWine((WineType)answer[i], answer[i + 1]) || IsNamedBefore(answer, i))
                throw new RuleException("Doesn't have wine");

        var wines = answer.Chunk(2).Select(wine => new AgeOneWineAction { wineType = (WineType)wine[0], wineValue = wine[1] });
        if (RulesChange.HighestWineAgesFirst.In(game))
            wines = wines.OrderByDescending(wine => wine.wineValue);        // so that neighbours move up together
        // Ahead of all that is already queued. If 4 and 5 of one type are chosen, sorting makes 5
        // move to 6 before 4 takes its place; in the order 4, 5 the first would be blocked and
        // stay.
        game.RoundDescription.EnqueuedActions.InsertRange(0, wines);
        DoFollowupAction(age, game, player, port);
    }

    /// <summary>Whether the cellar has room for the wine one value higher.</summary>
    public static bool WineCanAge(Player player, WineType type, int value) => value switch
    {
        9 => false,
        3 when !player.Buildings[(int)StructureType.MediumCellar] => false,
        6 when !player.Buildings[(int)StructureType.LargeCellar] => false,
        _ => !player.HasWine(type, value + 1),
    };

    /// <summary>
    /// Callers must ask WineCanAge first: from 9 the index would leave the track, and on a taken
    /// entry two wines would become one.
    /// </summary>
    static void DoAgeWine(Player player, WineType type, int value)
    {
        var track = player.Wines(type);
        track[value] = false;
        track[value + 1] = true;
    }

    static bool CrushedCanAge(Player player, CrushedType type, int value) =>
        value != 9 && !player.HasCrushed(type, value + 1);

    static void DoAgeCrushed(Player player, CrushedType type, int value)
    {
        var track = Grapes(player, type);
        track[value] = false;
        track[value + 1] = true;
    }
}
