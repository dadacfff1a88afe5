/*
 * Turns crushed grapes into wine, and earns and discards grapes and wines, which are kept as true
 * entries at indexes 1 to 9 of bool arrays on the player. An action that needs a choice runs in
 * two halves: its Execute method sets it as pending through Await and asks, and its Complete
 * method reads action and reply back from game.RoundDescription. When nothing is left to choose,
 * the Execute method fills in the reply itself and goes on to CompleteAction. Making wine moves no
 * token directly: it queues an EarnWineAction and a DiscardCrushedAction, which are carried out by
 * the methods further down.
 */
namespace korvo.Logic.QLN;

/// <summary>Grapes and wines: making, earning and discarding tokens.</summary>
static partial class ActionController
{
    static void ExecuteMakeWineAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        var make = (MakeWineAction)action;
        Await(make, ReplyType.IntegerList, game);
        Ask(game, port);
    }

    /// <summary>
    /// The checks that can refuse the answer stand before the first RunNext, so a refused answer
    /// leaves nothing queued.
    /// </summary>
    static void CompleteMakeWineAction(Game game, Player player, IQLNMessageManager port)
    {
        var make = (MakeWineAction)game.RoundDescription.ActionToComplete!;
        var answer = game.RoundDescription.IntegerListReply;

        // One number more than the grapes need: the charmat's word on whether two of them make sparkling wine.
        if (answer.Count % 2 == 1 && !player.HasStructureCard(SpecificCardType.T_Charmat))
            throw new RuleException("Wrong format");
        // Five numbers are two grapes and the charmat's word, four are two grapes without it. An
        // even count stops before answer[^1] is read, so an empty answer gets as far as WhyNoWine
        // and is refused there for having 0 grapes.
        var charmat = answer.Count % 2 == 1 && answer[^1] > 0;

        var grapes = answer.Count / 2;
        var colors = new List<CrushedType>(grapes);
        var values = new List<int>(grapes);
        ReadGrapes(answer, grapes, player, colors, values);

        var whites = 0;
        var sum = 0;
        for (var i = 0; i < grapes; i++)
        {
            whites += colors[i] == CrushedType.White ? 1 : 0;
            sum += values[i];
        }
        // The limit cuts the sum before the kind of wine is judged. Grapes of 4 and 5 make 9, but
        // with a limit of 6 they count as 6, which is enough for a blush and too little for a
        // sparkling wine.
        var value = CellarValue(sum, make.IgnoreCellar, player);
        if (WhyNoWine(grapes, whites, value, charmat) is { } reason)
            throw new RuleException(reason);
        var type = WineFrom(grapes, whites, value, charmat);
        if (make.MustBeType != WineType.Any && make.MustBeType != type)
            throw new RuleException($"Must make type {make.MustBeType}");
        // MinValue is held against the place where the wine will land, not against its value: a
        // wine of 6 whose places 6 and 5 are taken lands on 4 and fails a minimum of 5.
        var landing = player.HighestRoomForWineUpToValue(type, value);
        if (landing < make.MinValue)
            throw new RuleException($"Can't make wine less than {make.MinValue}");

        // Each step goes in front of the one before: the wine is there before the grapes go.
        RunNext(new DiscardCrushedAction { Amount = grapes, CrushedTypes = colors, Values = values }, game);
        RunNext(new EarnWineAction { Value = value, WineType = type }, game);
        if (make.Supervisor && type == WineType.Sparkling)
            RunNext(new EarnScoreAction { Amount = 1 }, game);
        if (make.Bottler)
            RewardBottler(make, type, game, player);

        // The EarnWineAction is already queued with the value before landing, so this changes only
        // the Penthouse test and the message below. A wine of 8 that lands on 6 earns no Penthouse
        // point under this rule, but does without it.
        if (RulesChange.WineEarnsWhereItLands.In(game))
            value = landing;
        if (type is WineType.Blush or WineType.Sparkling && player.HasStructureCard(SpecificCardType.T_Patio))
            RunNext(new EarnLiraAction { Amount = 2, FromCard = SpecificCardType.T_Patio }, game);
        if (value >= 7 && player.HasStructureCard(SpecificCardType.T_Penthouse))
            RunNext(new EarnScoreAction { Amount = 1, FromCard = SpecificCardType.T_Penthouse }, game);

        port.DisplayMakeWine(player.Id, colors, values, value, type, make.IgnoreCellar, make.Supervisor);
        DoFollowupAction(make, game, player, port);
    }

    /// <summary>Reads (color, value) pairs, each of which must be a grape of its own.</summary>
    static void ReadGrapes(List<int> answer, int count, Player player, List<CrushedType> colors, List<int> values)
    {
        for (var i = 0; i < count; i++)
        {
            var color = (CrushedType)answer[2 * i];
            var value = answer[2 * i + 1];
            if (color is not (CrushedType.Red or CrushedType.White))
                throw new RuleException("Unknown grape type");
            // The player has at most one grape of each color and value, and HasCrushed would say
            // yes to the same one twice. Without the second test, a red 4 named twice would count
            // as 8.
            if (!player.HasCrushed(color, value) || IsNamedBefore(answer, 2 * i))
                throw new RuleException("Don't have grape");
            colors.Add(color);
            values.Add(value);
        }
    }

    /// <summary>Whether the pair at an index of an answer stands in it before.</summary>
    static bool IsNamedBefore(List<int> answer, int index)
    {
        // Pairs start at even indexes, so the search goes back two at a time; for the first pair,
        // at index 0, the loop doesn't run.
        for (var earlier = index - 2; earlier >= 0; earlier -= 2)
            if (answer[earlier] == answer[index] && answer[earlier + 1] == answer[index + 1])
                return true;
        return false;
    }

    /// <summary>No wine is worth more than 9, more than 6 without a large cellar, more than 3 without a medium one.</summary>
    public static int CellarValue(int value, bool ignoreCellar, Player player) =>
        Math.Min(value, ignoreCellar ? 9 : PreconditionController.CellarLimit(player));

    /// <summary>The kind of wine that grapes make, or Any when they make none.</summary>
    public static WineType WineFrom(int grapes, int whites, int value, bool charmat) =>
        WhyNoWine(grapes, whites, value, charmat) != null ? WineType.Any
        : grapes == 1 ? whites == 1 ? WineType.White : WineType.Red
        : grapes == 2 && !charmat ? WineType.Blush : WineType.Sparkling;

    /// <summary>
    /// Gives the reason for a refusal, or null when the grapes do make wine. The order of the cases
    /// matters: from the third on there are 2 or 3 grapes, and the last one takes three grapes as
    /// well as two with the charmat. One white and two reds worth 6 fail there, and worth 7 they
    /// pass.
    /// </summary>
    static string? WhyNoWine(int grapes, int whites, int value, bool charmat) => grapes switch
    {
        1                  => null,
        not (2 or 3)       => $"Can't make wine with {grapes} grapes",
        _ when whites != 1 => "Can't make wine with this combination of grapes",
        2 when value < 4   => "Can't make blush less than 4",
        2 when !charmat    => null,
        _                  => value < 7 ? "Can't make sparkling less than 7" : null,
    };

    /// <summary>The highest free place of the crush pad up to a grape's value; 0 when there is none.</summary>
    public static int HighestRoomForGrape(Player player, CrushedType color, int value)
    {
        // With places 5 and 4 taken, a grape of 5 goes to 3, and a grape of 12 starts its search
        // at 9. Index 0 is never read; the loop ends there when every place is taken.
        var track = Grapes(player, color);
        value = Math.Min(value, 9);
        while (value >= 1 && track[value])
            value--;
        return value;
    }

    /// <summary>The bottler pays each kind of wine once.</summary>
    static void RewardBottler(MakeWineAction make, WineType type, Game game, Player player)
    {
        // From version 8 on the player keeps the record of paid kinds. A game without
        // NetworkGameInfos doesn't match and takes the older way below, where the record travels
        // with the queued MakeWineActions.
        if (game.NetworkGameInfos is { Version: >= 8 })
        {
            if (player.BottlerMadeTypes[(int)type])
                return;
            player.BottlerMadeTypes[(int)type] = true;
            RunNext(new EarnScoreAction { Amount = 1, FromCard = SpecificCardType.W_Bottler }, game);
            return;
        }

        if (make.BottlerMade![(int)type])
            return;
        RunNext(new EarnScoreAction { Amount = 1 }, game);

        // The queued steps belong to the card, which every copy of the game shares: mark the kind in steps of our own.
        var queue = game.RoundDescription.EnqueuedActions;
        for (var i = 0; i < queue.Count; i++)
        {
            if (queue[i] is not MakeWineAction { Bottler: true } later)
                continue;
            var own = (MakeWineAction)later.Clone();
            // The array is built anew before the mark is set, so the flags of the step being
            // replaced stay as they were.
            own.BottlerMade = [.. later.BottlerMade!];
            own.BottlerMade[(int)type] = true;
            queue[i] = own;
        }
    }

    static void ExecuteEarnWineAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        var earn = (EarnWineAction)action;
        if (earn.Value >= 1)
        {
            var track = player.Wines(earn.WineType);
            // Value 9 is the last place of a track, so more is cut to 9. The wine takes the place
            // that is found, and the message gets both the value earned and that place; without a
            // place nothing is marked, and the follow-up still runs.
            var value = player.HighestRoomForWineUpToValue(earn.WineType, Math.Min(earn.Value, 9));
            if (value > 0)
            {
                track[value] = true;
                port.DisplayEarnWine(player.Id, earn.WineType, earn.Value, value);
            }
        }
        DoFollowupAction(action, game, player, port);
    }

    static void ExecuteEarnCrushedAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        var earn = (EarnCrushedAction)action;
        Await(earn, ReplyType.Bool, game);
        var white = earn.CrushedType == CrushedType.White;
        if (earn.CrushedType == CrushedType.Any)
        {
            // With room for one color only there is nothing to choose. Older rules ask all the same.
            white = HighestRoomForGrape(player, CrushedType.White, earn.Value) > 0;
            // When neither color has room, white is false and the reply becomes red;
            // CompleteEarnCrushedAction then finds no place and marks nothing.
            if (white && HighestRoomForGrape(player, CrushedType.Red, earn.Value) > 0 || !RulesChange.OneColorNeedsNoChoice.In(game))
            {
                Ask(game, port);
                return;
            }
        }
        game.RoundDescription.BooleanReply = white;
        CompleteAction(game, player, port);
    }

    static void CompleteEarnCrushedAction(Game game, Player player, IQLNMessageManager port)
    {
        var earn = (EarnCrushedAction)game.RoundDescription.ActionToComplete!;
        var color = game.RoundDescription.BooleanReply ? CrushedType.White : CrushedType.Red;
        var value = HighestRoomForGrape(player, color, earn.Value);
        // A full track gives 0 and the grape is lost without an error.
        if (value >= 1)
        {
            Grapes(player, color)[value] = true;
            port.DisplayEarnCrushed(player.Id, color, earn.Value, value);
        }
        DoFollowupAction(earn, game, player, port);
    }

    static void ExecuteDiscardWineAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        var discard = (DiscardWineAction)action;
        Await(discard, ReplyType.IntegerList, game);
        Ask(game, port);
    }

    static void CompleteDiscardWineAction(Game game, Player player, IQLNMessageManager port)
    {
        var discard = (DiscardWineAction)game.RoundDescription.ActionToComplete!;
        var type = (WineType)game.RoundDescription.IntegerListReply[0];
        var value = game.RoundDescription.IntegerListReply[1];
        var track = player.Wines(type);
        if (!track[value])
            throw new RuleException("Don't have wine");
        if (discard.WineType != WineType.Any && discard.WineType != type)
            throw new RuleException("Wrong wine type");
        if (value < discard.MinValue)
            throw new RuleException("Wine quality is not high enough");

        // The wine has to be off the track before IsFinestWine looks, since from version 8 on that
        // also searches the player's own wines and would find this very one.
        track[value] = false;
        if (discard.Taster && IsFinestWine(value, game, player))
            RunNext(new EarnScoreAction { Amount = 2 }, game);
        port.DisplayDiscardWine(player.Id, type, value);
        DoFollowupAction(discard, game, player, port);
    }

    /// <summary>Whether nobody holds a wine as good as the one just given away. Before version 8 one's own didn't count.</summary>
    static bool IsFinestWine(int value, Game game, Player player)
    {
        // A game without NetworkGameInfos doesn't match either, so there the player's own wines
        // count.
        var onlyOpponents = game.NetworkGameInfos is { Version: < 8 };
        foreach (var id in game.PlayerGuidsSorted)
        {
            var holder = game.Players[id];
            if (onlyOpponents && holder == player)
                continue;
            // The search starts at the value itself, so an equal wine is enough to say no: a 7
            // given away isn't the finest while somebody holds another 7.
            for (var v = value; v <= 9; v++)
                if (holder.RedWines[v] || holder.WhiteWines[v] || holder.BlushWines[v] || holder.SparklingWines[v])
                    return false;
        }
        return true;
    }

    static void ExecuteDiscardCrushedAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        var discard = (DiscardCrushedAction)action;
        if (discard.Amount == 0)                                    // the record belongs to the card: ask for one grape with our own
            discard = new DiscardCrushedAction
            {
                Amount = 1, MinValue = discard.MinValue, FromCard = discard.FromCard,
                CrushedTypes = discard.CrushedTypes, Values = discard.Values,
            };
        // Await has to get the replaced action, because CompleteDiscardCrushedAction checks the
        // reply against the Amount of the pending one.
        Await(discard, ReplyType.IntegerList, game);

        // Grapes named beforehand, as CompleteMakeWineAction does, are written as color and value
        // pairs like a player's reply and pass through the same checks. Only without them is the
        // player asked.
        if (discard.CrushedTypes is not { Count: > 0 } colors)
        {
            Ask(game, port);
            return;
        }
        // Missing Values give a null count, which differs from any Amount and is refused here too.
        if (colors.Count != discard.Amount || discard.Values?.Count != discard.Amount)
            throw new RuleException("Not correct number");

        var answer = new List<int>(2 * discard.Amount);
        for (var i = 0; i < discard.Amount; i++)
        {
            answer.Add((int)colors[i]);
            answer.Add(discard.Values[i]);
        }
        game.RoundDescription.IntegerListReply = answer;
        CompleteAction(game, player, port);
    }

    static void CompleteDiscardCrushedAction(Game game, Player player, IQLNMessageManager port)
    {
        var discard = (DiscardCrushedAction)game.RoundDescription.ActionToComplete!;
        var answer = game.RoundDescription.IntegerListReply;
        if (answer.Count != 2 * discard.Amount)
            throw new RuleException("Wrong return format");
        var colors = new List<CrushedType>(discard.Amount);
        var values = new List<int>(discard.Amount);
        // ReadGrapes checks every pair before the loop below clears the first token, so a bad pair
        // leaves all grapes in place.
        ReadGrapes(answer, discard.Amount, player, colors, values);

        for (var i = 0; i < discard.Amount; i++)
            Grapes(player, colors[i])[values[i]] = false;
        port.DisplayDiscardCrushed(player.Id, colors, values);
        DoFollowupAction(discard, game, player, port);
    }

    /// <summary>
    /// Callers write through the returned array to add and remove grapes. Any color but White gives
    /// the red track, so Any has to be settled before the call.
    /// </summary>
    public static bool[] Grapes(Player player, CrushedType color) => color == CrushedType.White ? player.WhiteGrapes : player.RedGrapes;
}
