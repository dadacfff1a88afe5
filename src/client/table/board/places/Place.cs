using korvo.Logic.QLN;
using static korvo.Logic.QLN.ActionSpaceType;
using static korvo.Logic.QLN.Season;

namespace Vineyard.Client.Table;

/// <summary>A place where workers go: how it looks and sounds. What it does is the rules' business.</summary>
/// <param name="Info">Ends the term of its short rule.</param>
/// <param name="Bonuses">The icons for the first two spots, where the game gives a bonus there.</param>
public sealed record Place(ActionSpaceType Type, Season Season, string Icon, string Sound, string Info, params string?[] Bonuses)
{
    static readonly Dictionary<ActionSpaceType, Place> All = new Place[]
    {
        new(G_DrawVineCard,             Spring, "vine",           "DrawVine",    "DrawVC",       "vine"),
        new(G_GiveATour,                Spring, "tour",           "Tour",        "GiveTour",     null,            "coin"),
        new(G_BuildStructure,           Spring, "build",          "Build",       "Build",        null,            "coin"),
        new(G_PlaceMoveStar,            Spring, "star",           "Star",        "Influence",    null,            "star"),
        new(S_PlayVisitorCard,          Summer, "summer-visitor", "PlayVisitor", "PlaySVC",      "coin",          "summer-visitor"),
        new(S_DrawVineCard,             Summer, "vine",           "DrawVine",    "DrawVC",       null,            "vine"),
        new(S_GiveATour,                Summer, "tour",           "Tour",        "GiveTour",     null,            "coin"),
        new(S_BuildStructure,           Summer, "build",          "Build",       "Build",        null,            "coin"),
        new(S_SellGrapes,               Summer, "sell",           "Sell",        "Sell",         null,            "victory-point"),
        new(S_PlantVines,               Summer, "plant",          "Plant",       "PlantVC",      "plant",         "plant"),
        new(S_TradeOneForOne,           Summer, "trade",          "Trade",       "Trade",        null,            "trade"),
        new(S_SellFieldOnly,            Summer, "field",          "Sell",        "SellField",    "victory-point", "structure"),
        new(F_DrawWineOrderCard,        Fall,   "order",          "DrawOrder",   "DrawOC",       "order"),
        new(F_HarvestField,             Fall,   "harvest",        "Harvest",     "HarvestField", "harvest",       "coin"),
        new(F_MakeWineTokens,           Fall,   "make-wine",      "MakeWine",    "MakeWine",     "make-wine"),
        new(F_BuildStructureOrGiveTour, Fall,   "cottage",        "Build",       "BuildOrTour",  "coin"),
        new(W_DrawWineOrderCard,        Winter, "order",          "DrawOrder",   "DrawOC",       null,            "order"),
        new(W_PlayVisitorCard,          Winter, "winter-visitor", "PlayVisitor", "PlayWVC",      "coin",          "winter-visitor"),
        new(W_HarvestField,             Winter, "harvest",        "Harvest",     "HarvestField", null,            "harvest"),
        new(W_MakeWineTokens,           Winter, "make-wine",      "MakeWine",    "MakeWine",     null,            "make-wine"),
        new(W_TrainAWorker,             Winter, "train",          "Train",       "TrainWorker",  "coin",          "coin"),
        new(W_SellWineToken,            Winter, "wine-any",       "Sell",        "SellWine",     "structure",     "star"),
        new(W_WineOrder,                Winter, "fill-order",     "FillOrder",   "FillWO",       null,            "victory-point"),
        new(Gain1Coin,                  ANY,    "coin",           "Coin",        "GainLira"),
        new(Gain1CoinOrStructureCard,   ANY,    "coin",           "Coin",        "GainLiraOrSC"),
        new(Yoke,                       ANY,    "yoke",           "Yoke",        "Yoke"),
        new(DestroyStructure,           ANY,    "demolish",       "Build",       "DestroyStructure"),
    }.ToDictionary(place => place.Type);

    static readonly ActionSpaceType[][] BaseColumns =
    [
        [S_PlayVisitorCard,   S_GiveATour,      S_SellGrapes],
        [S_DrawVineCard,      S_BuildStructure, S_PlantVines],
        [W_DrawWineOrderCard, W_HarvestField,   W_TrainAWorker],
        [W_PlayVisitorCard,   W_MakeWineTokens, W_WineOrder],
    ];

    static readonly ActionSpaceType[][] ExtendedColumns =
    [
        [G_DrawVineCard,      G_GiveATour,    G_BuildStructure, G_PlaceMoveStar],
        [S_PlayVisitorCard,   S_PlantVines,   S_TradeOneForOne, S_SellFieldOnly],
        [F_DrawWineOrderCard, F_HarvestField, F_MakeWineTokens, F_BuildStructureOrGiveTour],
        [W_PlayVisitorCard,   W_TrainAWorker, W_SellWineToken,  W_WineOrder],
    ];

    public string Name => ActionSpace.GetActionSpaceTypeString(Type);
    public Words Title => Term("Actions/" + Name);
    public Words Description => Term($"Actions/{Name}Description");
    public Words ShortRule => Term("InfoOverlay_" + Info);
    /// <summary>It lies in the player's own yard, and serves in every season.</summary>
    public bool InYard => Season == ANY;

    public static Place Of(ActionSpaceType type) => All[type];

    /// <summary>The places of a board from left to right, each column from its top.</summary>
    public static IEnumerable<(Place Place, int Column, int Row)> OnBoard(bool extended) =>
        (extended ? ExtendedColumns : BaseColumns).SelectMany((types, column) => types.Select((type, row) => (Of(type), column, row)));

    /// <summary>On the base board structure cards come from the draft, and the odd job gives none.</summary>
    public static Place[] OfYard(bool extended, bool structureCards) => structureCards
        ? [Of(extended ? Gain1CoinOrStructureCard : Gain1Coin), Of(Yoke), Of(DestroyStructure)]
        : [Of(Gain1Coin), Of(Yoke)];

    /// <summary>The place in a game. The yoke and tearing down belong to the players, and have none.</summary>
    public ActionSpace? In(Game game) => Array.Find(game.ActionSpaces, space => space.ActionSpaceType == Type);

    /// <summary>The icon of a spot's bonus in a game, if it has one.</summary>
    public string? BonusIn(Game game, int slot) => In(game)?.BonusOnlyActions?[slot] != null ? Bonuses[slot] : null;

    public Words BonusRule(int slot) => Term($"Actions/{Name}Bonus{slot}");

    /// <summary>A player's workers at a place of the yard.</summary>
    public IEnumerable<Worker> WorkersOf(Player player, Game game) => Type switch
    {
        Yoke             => new[] { player.YokeWorker }.OfType<Worker>(),
        DestroyStructure => new[] { player.StructureWorkers[DestroyStructure - StructureSpace1] }.OfType<Worker>(),
        _                => In(game)!.ExtraWorkers.Where(worker => worker.Owner == player.Id),
    };
}
