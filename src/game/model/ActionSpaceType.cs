namespace korvo.Logic.QLN;

/// <summary>The spaces a worker can stand on. The initial tells the season: G spring, S summer, F fall, W winter.</summary>
public enum ActionSpaceType
{
    // Base board; some spaces serve on the extended board too
    S_PlayVisitorCard = 0, S_DrawVineCard, S_GiveATour, S_BuildStructure, S_SellGrapes, S_PlantVines,
    W_DrawWineOrderCard = 6, W_PlayVisitorCard, W_HarvestField, W_MakeWineTokens, W_TrainAWorker, W_WineOrder,
    Gain1Coin = 12,

    // Extended board
    G_DrawVineCard = 13, G_GiveATour, G_BuildStructure, G_PlaceMoveStar,
    S_TradeOneForOne = 17, S_SellFieldOnly,
    F_DrawWineOrderCard = 19, F_HarvestField, F_MakeWineTokens, F_BuildStructureOrGiveTour,
    W_SellWineToken = 23,
    Gain1CoinOrStructureCard = 24,

    // A player's own board: the yoke, structure cards on their two places and on the fields
    Yoke = 25, StructureSpace1, StructureSpace2, FieldSpace5, FieldSpace6, FieldSpace7, DestroyStructure,

    NONE = 32,

    // Number of spaces of each board
    STANDARD_COUNT = 13,
    LORVANE_COUNT = 17,
}
