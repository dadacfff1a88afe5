/*
 * Gives the active local player cards, resources, structures or workers by sending a message in
 * place of a worker placement. The tables and lists say what can be chosen, and callers hand back
 * an index or an enum value from them. Each gift first asks May, then checks its own rule, and
 * ends in Send, which closes the placement phase. So one phase gives one gift: May refuses the
 * next until the phase is set again.
 */
using System.Text.RegularExpressions;
using korvo.BaseLogic;
using korvo.Logic.QLN;
using Vineyard.Client.Decisions;
using Vineyard.Client.Session;
using Vineyard.Client.Table;
using static korvo.Logic.QLN.SpecificCardType;

namespace Vineyard.Client.Developer;

/// <summary>Gifts for a developer who is about to place a worker in a local game. Each is a placement that begins with the rules' cheat flag.</summary>
public static partial class Cheats
{
    /// <summary>
    /// These codes fill the numbers that the Code column of Resources leaves free, and they share
    /// one number space with it in Send.
    /// </summary>
    const int CardCode = 7, StructureCode = 9, WorkerCode = 10, MostWorkers = 5;

    /// <summary>
    /// GainResource takes an index into this list, not a code: index 7 is the points, whose code is
    /// 8. Least and Most are the bounds for the amount, which GainResource sends on as it gets it.
    /// </summary>
    public static readonly IReadOnlyList<(string Term, int Code, int Least, int Most)> Resources =
    [
        ("Panel/Coins",          0, 1, 9),
        ("Icons/GrapeRed",       1, 1, 9),
        ("Icons/GrapeWhite",     2, 1, 9),
        ("Cellar/RedWine",       3, 1, 9),
        ("Cellar/WhiteWine",     4, 1, 9),
        ("Cellar/BlushWine",     5, 4, 9),
        ("Cellar/SparklingWine", 6, 7, 9),
        ("Panel/Points",         8, 1, 25),
    ];

    /// <summary>
    /// Both ends belong to the range, and SortedCards compares by enum order. The winter visitors
    /// therefore end at the value just before the first vine, and a card put into the enum within a
    /// range joins that kind.
    /// </summary>
    public static readonly IReadOnlyList<(CardType Type, SpecificCardType First, SpecificCardType Last)> CardKinds =
    [
        (CardType.VineCard,          V_Sangiovese, V_Chardonnay),
        (CardType.SummerVisitorCard, S_Surveyor,   S_WeddingParty),
        (CardType.OrderCard,         O_9Sp_5S_2R,  O_4W_4B_4S_1R),
        (CardType.WinterVisitorCard, W_Merchant,   V_Sangiovese - 1),
        (CardType.StructureCard,     T_WinePress,  T_Silo),
    ];

    public static bool InLocalGame => GameHolder.Instance.GetCurrentGameData() is { IsLocal: true, Data.MetaGameInfos.GameType: GameType.Local };

    /// <summary>The kinds that can be trained in the game on the screen.</summary>
    public static IReadOnlyList<WorkerType> Workers =>
        GameHolder.Instance.GetCurrentGameData()?.Data is { } game && game.HasOption(LorvaneOptions.SpecialWorkers)
            ? [WorkerType.Normal, .. game.SpecialWorkerTypes]
            : [WorkerType.Normal];

    /// <summary>
    /// Matches an underscore, or the empty spot between a small letter and a capital, where the
    /// replacement is put in without losing a letter. After NameOf has cut the two-character
    /// prefix, "S_WeddingParty" gives "Wedding Party" and "O_9Sp_5S_2R" gives "9Sp 5S 2R".
    /// </summary>
    [GeneratedRegex("_|(?<=[a-z])(?=[A-Z])")]
    private static partial Regex Gap { get; }

    /// <summary>
    /// Needs a game on the screen, so the gifts read it only after May has agreed.
    /// </summary>
    static Player Me => GameHolder.Game.Players[MainGameScreenManager.Instance.ActiveLocalPlayer.Id];

    /// <summary>"Sauvignon Blanc". It is made from the card's key, since orders have no names of their own.</summary>
    public static string NameOf(SpecificCardType card) => Gap.Replace(card.ToString()[2..], " ");

    public static List<SpecificCardType> SortedCards(int kind) =>
        [.. Enum.GetValues<SpecificCardType>().Where(card => card >= CardKinds[kind].First && card <= CardKinds[kind].Last)
            .OrderBy(NameOf, StringComparer.Ordinal)];

    public static void GainCard(SpecificCardType card)
    {
        if (!May("gain card"))
            return;
        if (card >= T_WinePress && !GameHolder.Game.HasOption(LorvaneOptions.StructureCards))
            Db.LogAlways("Structure cards are not enabled in this game.");
        else
            Send(CardCode, (int)card);
    }

    public static void GainResource(int index, int amount)
    {
        if (May("gain resource"))
            Send(Resources[index].Code, amount);
    }

    public static void BuildStructure(StructureType structure)
    {
        if (!May("build structure"))
            return;
        if (Me.Buildings[(int)structure])
            Db.LogAlways("You already own that structure.");
        else
            Send(StructureCode, (int)structure);
    }

    /// <param name="index">Into <see cref="Workers"/>.</param>
    public static void TrainWorker(int index)
    {
        if (!May("train worker"))
            return;
        if (Me.WorkersPerTurn >= MostWorkers)
        {
            Db.LogAlways($"Can not train more than {MostWorkers} workers.");
            return;
        }
        // Index 0 is the normal worker, so special worker n stands at n - 1 in the player's own
        // list.
        var owned = index > 0 && Me.SpecialWorkers[index - 1];
        if (owned)
            Db.LogAlways("You already own that special worker. Giving you a normal worker instead.");
        // The message carries 0 for every worker. The kind goes by way of this index, which has to
        // be set before Send.
        ChoiceController.Instance.PreSelectedWorkerTypeIndex = owned ? 0 : index;
        Send(WorkerCode, 0);
    }

    static bool May(string what)
    {
        // The order matters: the board's controller is asked only once a local game and its screen
        // are known to be there.
        var may = DebugViewManager.Unlocked && InLocalGame && MainGameScreenManager.InstanceOrNull is { InTutorial: false }
            && BoardActionController.Instance.WorkerPlacementPhase;
        if (!may)
            Db.LogAlways($"Can not {what} outside of worker placement phase.");
        return may;
    }

    static void Send(int code, int value)
    {
        BoardActionController.Instance.DisableInput();
        BoardActionController.Instance.WorkerPlacementPhase = false;
        MessageManager.Instance.RequestCompleteIntegerList(Me.Id, [Game.CHEAT_FLAG, code, value]);
    }
}
