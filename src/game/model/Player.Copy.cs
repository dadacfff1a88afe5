namespace korvo.Logic.QLN;

partial class Player
{
    /// <summary>Takes over another player. With <paramref name="makeai"/> the computer plays on, without the history's archives.</summary>
    public void ValueCopyBase(Player copyFrom, bool makeai)
    {
        Id = copyFrom.Id;
        Name = copyFrom.Name;
        Score = copyFrom.Score;
        ImageUrl = copyFrom.ImageUrl;
        IsAI = makeai || copyFrom.IsAI;
        DroppedOut = copyFrom.DroppedOut;
        Stats = new Statistics(copyFrom.Stats);
        ResidualPayment = copyFrom.ResidualPayment;
        Buildings = Copies.Refill(Buildings, copyFrom.Buildings);
        YokeWorker = copyFrom.YokeWorker;
        FieldsAvailable = Copies.Refill(FieldsAvailable, copyFrom.FieldsAvailable);
        FieldsHarvestedThisYear = Copies.Refill(FieldsHarvestedThisYear, copyFrom.FieldsHarvestedThisYear);
        FieldsVine ??= new List<SpecificCardType>[3];
        for (var field = 0; field < 3; field++)
            FieldsVine[field] = Copies.Refill(FieldsVine[field], copyFrom.FieldsVine[field]);
        WindmillUsed = copyFrom.WindmillUsed;
        TastingRoomUsed = copyFrom.TastingRoomUsed;
        RedGrapes = Copies.Refill(RedGrapes, copyFrom.RedGrapes);
        WhiteGrapes = Copies.Refill(WhiteGrapes, copyFrom.WhiteGrapes);
        RedWines = Copies.Refill(RedWines, copyFrom.RedWines);
        WhiteWines = Copies.Refill(WhiteWines, copyFrom.WhiteWines);
        BlushWines = Copies.Refill(BlushWines, copyFrom.BlushWines);
        SparklingWines = Copies.Refill(SparklingWines, copyFrom.SparklingWines);
        AvailableWorkers = copyFrom.AvailableWorkers.ConvertAll(worker => new Worker(worker));
        WorkersPerTurn = copyFrom.WorkersPerTurn;
        Lira = copyFrom.Lira;
        HasPassed = copyFrom.HasPassed;
        CardHand = Copies.Refill(CardHand, copyFrom.CardHand);
        NewCards = [];
        foreach (var (type, cards) in copyFrom.NewCards)
            NewCards.Add(type, [.. cards]);
        MamaCard = copyFrom.MamaCard;
        PapaCard = copyFrom.PapaCard;
        MamasToSelect = Copies.Refill(MamasToSelect, copyFrom.MamasToSelect);
        PapasToSelect = Copies.Refill(PapasToSelect, copyFrom.PapasToSelect);
        TookLiraOnPapa = copyFrom.TookLiraOnPapa;
        MadePapaChoice = copyFrom.MadePapaChoice;
        Stars = copyFrom.Stars;
        SpecialWorkers = copyFrom.SpecialWorkers is null ? SpecialWorkers ?? new bool[2] : Copies.Refill(SpecialWorkers, copyFrom.SpecialWorkers);
        OracleDraw = copyFrom.OracleDraw;
        OracleAsked = copyFrom.OracleAsked;
        OracleAccepted = copyFrom.OracleAccepted;
        AiOracleUsed = copyFrom.AiOracleUsed;
        StructureWorkers ??= new Worker?[6];
        for (var i = 0; i < StructureWorkers.Length; i++)
            StructureWorkers[i] = Copies.Of(copyFrom.StructureWorkers?[i]);
        StructureCards = copyFrom.StructureCards is null ? StructureCards ?? new StructureCard?[5] : Copies.Refill(StructureCards, copyFrom.StructureCards);
        if (copyFrom.CardsToDraft is not null)
            CardsToDraft = [.. copyFrom.CardsToDraft];
        BottlerMadeTypes = copyFrom.BottlerMadeTypes is null ? BottlerMadeTypes ?? new bool[4] : Copies.Refill(BottlerMadeTypes, copyFrom.BottlerMadeTypes);
        TriggerActions = [];
        foreach (var (type, actions) in copyFrom.TriggerActions)
            TriggerActions.Add(type, [.. actions]);
        if (makeai)
            return;

        ArchivedWorkersOnActionSpaces = copyFrom.ArchivedWorkersOnActionSpaces is null
            ? new List<Worker>?[17]
            : Array.ConvertAll(copyFrom.ArchivedWorkersOnActionSpaces, workers => workers is null ? null : new List<Worker>(workers));
        ArchivedYokeWorker = Copies.Of(copyFrom.ArchivedYokeWorker);
        ArchivedWorkersOnStructureSpaces = copyFrom.ArchivedWorkersOnStructureSpaces is null
            ? new Worker?[6]
            : Array.ConvertAll(copyFrom.ArchivedWorkersOnStructureSpaces, Copies.Of);
    }
}
