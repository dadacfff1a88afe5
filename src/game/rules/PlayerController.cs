/*
 * Builds the whole starting state of a player in one expression, with every list and array already
 * in place, so that the rules can index them without checking for null. The array sizes are part
 * of the rules' contract: Offers.IsOpen, for example, looks up a structure worker for
 * DestroyStructure too, which has no structure card.
 */
namespace korvo.Logic.QLN;

/// <summary>New players, as they sit down: no money, no cards, three empty fields.</summary>
public static class PlayerController
{
    /// <summary>
    /// A value is used directly as the index, so entry 0 stands for no value and 9 is the last.
    /// </summary>
    const int TrackLength = 10;     // values 1 to 9

    /// <summary>
    /// An empty id is replaced by a new one. The game's ActionSpaces must exist before this call,
    /// since their number sizes an array here.
    /// </summary>
    public static Player CreatePlayer(string? PlayerName, Guid playerID, Game game) => new()
    {
        Id = playerID == Guid.Empty ? Guid.NewGuid() : playerID,
        Name = PlayerName!,
        Stats = new Statistics(),
        Stars = 6,
        WorkersPerTurn = 2,
        AvailableWorkers = [],
        Buildings = new bool[(int)StructureType.COUNT],
        FieldsAvailable = [true, true, true],
        FieldsHarvestedThisYear = new bool[3],
        FieldsVine = [[], [], []],
        RedGrapes = new bool[TrackLength],
        WhiteGrapes = new bool[TrackLength],
        RedWines = new bool[TrackLength],
        WhiteWines = new bool[TrackLength],
        BlushWines = new bool[TrackLength],
        SparklingWines = new bool[TrackLength],
        BottlerMadeTypes = new bool[(int)WineType.COUNT],
        CardHand = [],
        NewCards = [],
        CardsToDraft = [],
        MamaCard = ParentCardType.NONE,
        PapaCard = ParentCardType.NONE,
        MamasToSelect = [],
        PapasToSelect = [],
        SpecialWorkers = new bool[2],
        StructureWorkers = new Worker?[6],
        StructureCards = new StructureCard?[5],
        TriggerActions = [],
        ArchivedWorkersOnActionSpaces = new List<Worker>?[game.ActionSpaces.Length],
        ArchivedWorkersOnStructureSpaces = new Worker?[6],
    };
}
