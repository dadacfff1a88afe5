/*
 * Builds a Game from seats, a seed and options, and fills the expansion fields of a saved game
 * that has none. The shorter CreateNewGame overloads unpack a set-up and end in the long one. That
 * one makes the object with empty collections, then adds options, board, cards, decks and seats,
 * and finally special workers and structure cards. Each step reads what earlier ones left in the
 * game, so the order matters for the data as well as for the generator.
 */
using korvo.BaseLogic;

namespace korvo.Logic.QLN;

/// <summary>
/// New games. Everything random is drawn from the game's own generator, in an order that recorded games rely on: piles,
/// special workers, structure cards.
/// </summary>
public partial class GameLogicController
{
    /// <summary>
    /// HasRealTurn reads index 6 of the wake-up chart, so fewer rows would make it fail.
    /// </summary>
    const int WakeUpRows = 7;
    static readonly int OptionCount = (int)LorvaneOptions.COUNT;

    public override Game CreateNewGame(IAdditionalGameData additionalData)
    {
        var data = (QLNAdditionalData)additionalData;
        return CreateNewGame(data.GameType, data.GameId, data.TurnTimeInMinutes, data.SortedPlayerNamePairs!, data);
    }

    /// <summary>A game by the rules of a set-up. It strikes from the list of wanted workers, so it gets a copy: the set-up must give the same game again.</summary>
    public static Game CreateNewGame(GameType type, Guid id, int turnTimeInMinutes, List<PlayerIdNamePic> seats, QLNAdditionalData rules) =>
        CreateNewGame(
            type, id, turnTimeInMinutes, rules.Brambling, seats, rules.RandomSeed, rules.LorvaneOptions, [.. rules.SpecialWorkers ?? []], rules.Version);

    /// <summary>
    /// PlayerGuidsSorted keeps the order of the seats, and StartGame hands its first action to the
    /// first of them. Anything but two to six seats throws in SlotsPerSpace, so no game is
    /// returned.
    /// </summary>
    public static Game CreateNewGame(
        GameType gameType, Guid gameId, int turnTimeInMinutes, bool advancedMamas, List<PlayerIdNamePic> sortedPlayerNamePairs,
        int randSeed, bool[]? lorvaneOpt, List<WorkerType>? requiredSpecialWorkers, int version)
    {
        // Read once, so that the start date and the due times count from the same instant: with 60
        // minutes a turn, each seat is due exactly one hour after GameStartDate.
        var now = DateTime.UtcNow;
        // Version 0 stands for a set-up that names none and becomes NewestVersion.
        // OldWakeupPosition must start at -1: RowAfter takes a value from 0 up as a saved row.
        var game = new Game
        {
            Id = gameId,
            MetaGameInfos = new MetaGameInfos { GameType = gameType, TimeForTurn = TimeSpan.FromMinutes(turnTimeInMinutes), GameStartDate = now },
            NetworkGameInfos = new NetworkGameInfos { Version = version == 0 ? NewestVersion : version },
            TurnSteps = [new TurnStep()],
            Players = [],
            PlayerGuidsSorted = [],
            RoundDescription = new ActiveRoundDescription(),
            AwaitingInputFromPlayers = [],
            AwaitingEndTurnFromPlayers = [],
            UndoActionsBase = [],
            RandGenerator = new SubtractiveRandom(randSeed),
            RandomSeed = randSeed,
            GamePhase = GamePhase.StartPhase,
            MinimumScore = -5,
            MaxWorkersPerAction = SlotsPerSpace(sortedPlayerNamePairs.Count),
            OrderDiscard = [],
            SummerVisitorDiscard = [],
            VineDiscard = [],
            WinterVisitorDiscard = [],
            StructureDiscard = [],
            WakeUpChart = new Guid[WakeUpRows],
            PassedPlayersWakeUpChart = new Guid[WakeUpRows],
            OldWakeupPosition = -1,
            HistoryList = [],
            NewlyTrainedWorkers = [],
            AdvancedMamasPapas = advancedMamas,
            LorvaneOptions = new bool[OptionCount],
        };
        // A shorter array leaves the remaining options off, a longer one is cut at OptionCount,
        // and null switches nothing on. The board and the cards depend on these flags, so they are
        // copied first.
        lorvaneOpt?.AsSpan(0, Math.Min(lorvaneOpt.Length, OptionCount)).CopyTo(game.LorvaneOptions);

        LayOutBoard(game);
        game.AllCards = GameComponentController.CreateAllCards(game.HasOption(LorvaneOptions.StructureCards));
        GameComponentController.CheckOldSharecropperLogic(game);

        game.OrderDeck = GameComponentController.CreateOrderDeck(game);
        game.VineDeck = GameComponentController.CreateVineDeck(game);
        game.SummerVisitorDeck = GameComponentController.CreateSummerVisitorDeck(game);
        game.WinterVisitorDeck = GameComponentController.CreateWinterVisitorDeck(game);
        game.MamaDeck = GameComponentController.CreateMamaDeck(game);
        game.PapaDeck = GameComponentController.CreatePapaDeck(game);

        // Seats need the region dictionaries from LayOutBoard, because TakeSeat adds an entry to
        // each.
        foreach (var seat in sortedPlayerNamePairs)
            TakeSeat(game, seat, now);

        game.SpecialWorkerTypes = GameComponentController.CreateSpecialWorkerTypes(game, requiredSpecialWorkers);
        // Without this option the method assigns only StructureDiscard, not StructureDeck.
        if (game.HasOption(LorvaneOptions.StructureCards))
            game.StructureDeck = GameComponentController.CreateStructureDeck(game);
        return game;
    }

    /// <summary>
    /// Becomes MaxWorkersPerAction, the number of slots searched for workers placed ahead. It is
    /// half the seats, rounded up: five seats give 3.
    /// </summary>
    static int SlotsPerSpace(int seats) => seats switch
    {
        2 => 1,
        3 or 4 => 2,
        5 or 6 => 3,
        _ => throw new RuleException("Invalid player count"),
    };

    static void LayOutBoard(Game game)
    {
        var hasStructureCards = game.HasOption(LorvaneOptions.StructureCards);
        var isExtended = game.HasOption(LorvaneOptions.ExtendedBoard);
        game.GameEndingScore = isExtended ? 25 : 20;
        // Structure cards without the extended board fall to the last arm and get the standard
        // spaces, though the regions below are still counted with structures.
        game.ActionSpaces = (isExtended, hasStructureCards) switch
        {
            (true, true)  => GameComponentController.CreateLorvaneActionSpacesWithStructures(),
            (true, false) => GameComponentController.CreateLorvaneActionSpacesWithoutStructures(),
            _             => GameComponentController.CreateStandardActionSpaces(),
        };
        foreach (var space in game.ActionSpaces)
            space.ExtraWorkerOrderPlayedForHistory = [];

        // A region's number indexes both this array and RegionBonus, which has seven entries; a
        // larger count would make the scoring run past its end.
        game.StarsInRegions = new Dictionary<Guid, int>[(int)(hasStructureCards ? Regions.WITH_STRUCTURES_COUNT : Regions.WITHOUT_STRUCTURES_COUNT)];
        for (var region = 0; region < game.StarsInRegions.Length; region++)
            game.StarsInRegions[region] = [];
    }

    /// <summary>
    /// Ids must differ, since Dictionary.Add throws on a repeated one. The player is registered in
    /// every per-player table here, with zero stars in each region.
    /// </summary>
    static void TakeSeat(Game game, PlayerIdNamePic seat, DateTime now)
    {
        var player = PlayerController.CreatePlayer(seat.Name, seat.Id, game);
        player.ImageUrl = seat.ImageUrl;
        game.Players.Add(seat.Id, player);
        game.PlayerGuidsSorted.Add(seat.Id);
        game.MetaGameInfos.PlayerDueTimes.Add(seat.Id, now + game.MetaGameInfos.TimeForTurn);
        foreach (var stars in game.StarsInRegions)
            stars.Add(seat.Id, 0);
    }

    /// <summary>Completes a game that was saved before the expansion existed.</summary>
    public static void InitializeLorvaneVariables(Game game)
    {
        // Missing options mark such a game; once they are set, a second call changes nothing.
        if (game.LorvaneOptions != null)
            return;

        game.LorvaneOptions = new bool[OptionCount];
        game.SpecialWorkerTypes = new WorkerType[2];
        // The dictionaries stay without players: RegionLeader reads a missing entry as zero stars,
        // so no region has a leader yet.
        game.StarsInRegions = [[], [], [], [], [], []];
        game.StructureDeck = [];
        game.StructureDiscard = [];
        game.PassedPlayersWakeUpChart = new Guid[WakeUpRows];
        game.ActionSpaces = GameComponentController.CreateStandardActionSpaces();
        foreach (var space in game.ActionSpaces)
            space.ExtraWorkerOrderPlayedForHistory = [];
        foreach (var player in game.Players.Values)
        {
            player.SpecialWorkers = new bool[2];
            player.StructureWorkers = new Worker?[6];
            player.StructureCards = new StructureCard?[5];
            player.CardsToDraft = [];
            player.TriggerActions = [];
        }
    }
}
