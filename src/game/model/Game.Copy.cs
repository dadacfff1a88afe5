using korvo.BaseLogic;

namespace korvo.Logic.QLN;

partial class Game
{
    /// <summary>Takes over another game. Steps, cards, history and the random generator stay shared with it.</summary>
    public void ValueCopyBase(Game copyFrom, bool deleteAllCards, bool allplayerai)
    {
        Copy = true;
        WorkerplacementPlayer = copyFrom.WorkerplacementPlayer;
        HistoryList = [.. copyFrom.HistoryList];
        MetaGameInfos = new MetaGameInfos(copyFrom.MetaGameInfos);
        NetworkGameInfos = new NetworkGameInfos(copyFrom.NetworkGameInfos) { Version = copyFrom.NetworkGameInfos.Version };
        Id = copyFrom.Id;
        TurnSteps = copyFrom.TurnSteps.ConvertAll(step => new TurnStep(step));
        if (copyFrom.GameSteps is not null)
            GameSteps = [.. copyFrom.GameSteps];
        CurrentPlayer = copyFrom.CurrentPlayer;
        AwaitingInputFromPlayers = Copies.Refill(AwaitingInputFromPlayers, copyFrom.AwaitingInputFromPlayers);
        AwaitingEndTurnFromPlayers = Copies.Refill(AwaitingEndTurnFromPlayers, copyFrom.AwaitingEndTurnFromPlayers);
        PlayerGuidsSorted = Copies.Refill(PlayerGuidsSorted, copyFrom.PlayerGuidsSorted);
        Players = new(copyFrom.Players.Count);
        foreach (var (id, player) in copyFrom.Players)
            Players.Add(id, new Player(player, allplayerai));

        TIdPre = copyFrom.TIdPre;
        TIdPost = copyFrom.TIdPost;
        RoundDescription = new ActiveRoundDescription(copyFrom.RoundDescription);
        GamePhase = copyFrom.GamePhase;
        RandGenerator = copyFrom.RandGenerator;
        UndoActionsBase = [.. copyFrom.UndoActionsBase];
        AllCards = deleteAllCards ? null! : AllCards ?? copyFrom.AllCards;

        VineDeck = Copies.Refill(VineDeck, copyFrom.VineDeck);
        VineDiscard = Copies.Refill(VineDiscard, copyFrom.VineDiscard);
        SummerVisitorDeck = Copies.Refill(SummerVisitorDeck, copyFrom.SummerVisitorDeck);
        SummerVisitorDiscard = Copies.Refill(SummerVisitorDiscard, copyFrom.SummerVisitorDiscard);
        OrderDeck = Copies.Refill(OrderDeck, copyFrom.OrderDeck);
        OrderDiscard = Copies.Refill(OrderDiscard, copyFrom.OrderDiscard);
        WinterVisitorDeck = Copies.Refill(WinterVisitorDeck, copyFrom.WinterVisitorDeck);
        WinterVisitorDiscard = Copies.Refill(WinterVisitorDiscard, copyFrom.WinterVisitorDiscard);

        ActionSpaces ??= new ActionSpace[copyFrom.ActionSpaces.Length];
        for (var i = 0; i < ActionSpaces.Length; i++)
            ActionSpaces[i] = new ActionSpace(copyFrom.ActionSpaces[i]);

        NewlyTrainedWorkers = Copies.Refill(NewlyTrainedWorkers, copyFrom.NewlyTrainedWorkers);
        HaveGivenDrawWarning = copyFrom.HaveGivenDrawWarning;
        WakeUpChart = Copies.Refill(WakeUpChart, copyFrom.WakeUpChart);
        MinimumScore = copyFrom.MinimumScore;
        GameEndingScore = copyFrom.GameEndingScore;
        MaxWorkersPerAction = copyFrom.MaxWorkersPerAction;
        StartPlayer = copyFrom.StartPlayer;
        MamaDeck = Copies.Refill(MamaDeck, copyFrom.MamaDeck);
        PapaDeck = Copies.Refill(PapaDeck, copyFrom.PapaDeck);
        AdvancedMamasPapas = copyFrom.AdvancedMamasPapas;
        CurrentRoundIndex = copyFrom.CurrentRoundIndex;
        DoingPlannerAction = copyFrom.DoingPlannerAction;
        CurrentWorkerPlacementOrderForHistory = copyFrom.CurrentWorkerPlacementOrderForHistory;
        LastActionSpaceVisited = copyFrom.LastActionSpaceVisited;
        LastActionSpaceIndex = copyFrom.LastActionSpaceIndex;
        OpponentActionCount = copyFrom.OpponentActionCount;
        OpponentRefuseCount = copyFrom.OpponentRefuseCount;
        InOpponentAction = copyFrom.InOpponentAction;
        GiftingPlayer = copyFrom.GiftingPlayer;

        // Games saved before the expansion have none of these.
        LorvaneOptions = copyFrom.LorvaneOptions is null ? LorvaneOptions ?? new bool[4] : Copies.Refill(LorvaneOptions, copyFrom.LorvaneOptions);
        StarsInRegions = copyFrom.StarsInRegions is null ? [] : Array.ConvertAll(copyFrom.StarsInRegions, stars => new Dictionary<Guid, int>(stars));
        SpecialWorkerTypes = copyFrom.SpecialWorkerTypes is null ? SpecialWorkerTypes ?? new WorkerType[2] : Copies.Refill(SpecialWorkerTypes, copyFrom.SpecialWorkerTypes);
        if (copyFrom.StructureDeck is not null)
        {
            StructureDeck = Copies.Refill(StructureDeck, copyFrom.StructureDeck);
            StructureDiscard = Copies.Refill(StructureDiscard, copyFrom.StructureDiscard!);
        }
        PassedPlayersWakeUpChart = copyFrom.PassedPlayersWakeUpChart is null
            ? PassedPlayersWakeUpChart ?? new Guid[7]
            : Copies.Refill(PassedPlayersWakeUpChart, copyFrom.PassedPlayersWakeUpChart);
        OldWakeupPosition = copyFrom.OldWakeupPosition;
        InnkeeperOverride = copyFrom.InnkeeperOverride;
    }
}
