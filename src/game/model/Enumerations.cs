namespace korvo.Logic.QLN;

/// <summary>The kinds of cards, and the names of their decks.</summary>
public enum CardType { Any = 0, VineCard, SummerVisitorCard, OrderCard, WinterVisitorCard, AnyVisitor, StructureCard }

/// <summary>The kinds of wine tokens.</summary>
public enum WineType { Red = 0, White, Blush, Sparkling, COUNT, Any }

/// <summary>The colours of grape tokens.</summary>
public enum CrushedType { Red = 0, White, COUNT, Any }

/// <summary>The kinds of workers. All but the first two are special workers of the expansion, of which a game uses two.</summary>
public enum WorkerType
{
    Normal = 0, Grande, Farmer, Mafioso, Chef, Innkeeper, Professore, Soldato, Politico, Oracle, Merchant, Traveler, Messenger,
}

/// <summary>Where a game stands in its year.</summary>
public enum GamePhase { StartPhase = 0, SpringPhase, SummerPhase, FallPhase, WinterPhase, EndPhase }

/// <summary>The season of a space or a condition. FIRST is the first season of the year in which workers are placed.</summary>
public enum Season { Spring = 0, Summer, Fall, Winter, ANY, FIRST }

/// <summary>A player's basic buildings.</summary>
public enum StructureType { Trellis = 0, Yoke, TastingRoom, Irrigation, Cottage, Windmill, MediumCellar, LargeCellar, COUNT }

/// <summary>The regions of the map. The last one is in play with structure cards only.</summary>
public enum Regions
{
    Firenze = 0, Arezzo, Pisa, Siena, Livorno, Grosseto,
    WITHOUT_STRUCTURES_COUNT = 6, Lucca = 6, WITH_STRUCTURES_COUNT = 7,
}

/// <summary>The shape of the answer that a pending step waits for.</summary>
public enum ReplyType { Integer = 0, Bool, IntegerList, IntegerList2 }

/// <summary>The rules options of the expansion: places in every array of options.</summary>
public enum LorvaneOptions { ExtendedBoard = 0, SpecialWorkers, StructureCards, ExcludeRegionScoring, COUNT }
