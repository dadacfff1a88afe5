/*
 * Overwrites a player, new or already filled, with the state of another. Plain values are
 * assigned; for most collections a helper gets the old one and the source, and its result is
 * assigned back because a new player's collections are still null. The source must be a different
 * player, since some collections are cleared before the source is read.
 */
namespace korvo.Logic.QLN;

partial class Player
{
    /// <summary>Takes over another player. With <paramref name="makeai"/> the computer plays on, and the history's archives stay behind.</summary>
    public void ValueCopyBase(Player copyFrom, bool makeai)
    {
        Id = copyFrom.Id;
        Name = copyFrom.Name;
        Score = copyFrom.Score;
        ImageUrl = copyFrom.ImageUrl;
        // Without makeai a computer player still stays one.
        IsAI = makeai || copyFrom.IsAI;
        DroppedOut = copyFrom.DroppedOut;
        Stats = new Statistics(copyFrom.Stats);
        ResidualPayment = copyFrom.ResidualPayment;
        Buildings = Copies.Refill(Buildings, copyFrom.Buildings, 8);
        YokeWorker = copyFrom.YokeWorker;
        FieldsAvailable = Copies.Refill(FieldsAvailable, copyFrom.FieldsAvailable, 3);
        FieldsHarvestedThisYear = Copies.Refill(FieldsHarvestedThisYear, copyFrom.FieldsHarvestedThisYear, 3);
        FieldsVine = Copies.Of(FieldsVine, copyFrom.FieldsVine, 3)!;
        WindmillUsed = copyFrom.WindmillUsed;
        TastingRoomUsed = copyFrom.TastingRoomUsed;
        // The value is the index, so a token of 9 needs a tenth entry; entry 0 holds no token.
        RedGrapes = Copies.Refill(RedGrapes, copyFrom.RedGrapes, 10);
        WhiteGrapes = Copies.Refill(WhiteGrapes, copyFrom.WhiteGrapes, 10);
        RedWines = Copies.Refill(RedWines, copyFrom.RedWines, 10);
        WhiteWines = Copies.Refill(WhiteWines, copyFrom.WhiteWines, 10);
        BlushWines = Copies.Refill(BlushWines, copyFrom.BlushWines, 10);
        SparklingWines = Copies.Refill(SparklingWines, copyFrom.SparklingWines, 10);
        CopyWorkersAndCards(copyFrom);
        WorkersPerTurn = copyFrom.WorkersPerTurn;
        Lira = copyFrom.Lira;
        HasPassed = copyFrom.HasPassed;
        MamaCard = copyFrom.MamaCard;
        PapaCard = copyFrom.PapaCard;
        MamasToSelect = Copies.Refill(MamasToSelect, copyFrom.MamasToSelect);
        PapasToSelect = Copies.Refill(PapasToSelect, copyFrom.PapasToSelect);
        TookLiraOnPapa = copyFrom.TookLiraOnPapa;
        MadePapaChoice = copyFrom.MadePapaChoice;
        Stars = copyFrom.Stars;
        SpecialWorkers = Copies.Refill(SpecialWorkers, copyFrom.SpecialWorkers, 2);
        OracleDraw = copyFrom.OracleDraw;
        OracleAsked = copyFrom.OracleAsked;
        OracleAccepted = copyFrom.OracleAccepted;
        AiOracleUsed = copyFrom.AiOracleUsed;
        BottlerMadeTypes = Copies.Refill(BottlerMadeTypes, copyFrom.BottlerMadeTypes, 4);
        // With makeai the archive fields aren't touched and stay null in a new player, while a
        // History of the extended board needs them.
        if (!makeai)
            CopyArchives(copyFrom);
    }

    void CopyWorkersAndCards(Player copyFrom)
    {
        AvailableWorkers = Copies.Refill(AvailableWorkers, copyFrom.AvailableWorkers);
        // Gives the copy its own worker objects, so that changing one leaves the source's worker
        // alone.
        for (var i = 0; i < AvailableWorkers.Count; i++)
            AvailableWorkers[i] = new Worker(AvailableWorkers[i]);
        StructureWorkers = Copies.Of(StructureWorkers, copyFrom.StructureWorkers, 6);

        CardHand = Copies.Refill(CardHand, copyFrom.CardHand);
        StructureCards = Copies.Refill(StructureCards, copyFrom.StructureCards, 5);
        CardsToDraft = copyFrom.CardsToDraft is { } draft ? Copies.Refill(CardsToDraft, draft) : null;

        NewCards ??= [];
        // Add throws on a key that is already there, so old entries must go first. Adding in the
        // source's order keeps the order of the first draws.
        NewCards.Clear();
        foreach (var (type, cards) in copyFrom.NewCards)
            NewCards.Add(type, [.. cards]);
        TriggerActions ??= [];
        TriggerActions.Clear();
        // The lists are new but the steps in them are shared, so changing a step would reach both
        // players.
        foreach (var (type, actions) in copyFrom.TriggerActions)
            TriggerActions.Add(type, [.. actions]);
    }

    void CopyArchives(Player copyFrom)
    {
        // History empties these lists in place; a list shared by two players would lose its
        // workers in both.
        ArchivedWorkersOnActionSpaces = Copies.Of(ArchivedWorkersOnActionSpaces, copyFrom.ArchivedWorkersOnActionSpaces, 17);
        ArchivedYokeWorker = Copies.Of(copyFrom.ArchivedYokeWorker);
        ArchivedWorkersOnStructureSpaces = Copies.Of(ArchivedWorkersOnStructureSpaces, copyFrom.ArchivedWorkersOnStructureSpaces, 6);
        ArchivedTrainedWorkers = copyFrom.ArchivedTrainedWorkers is { } trained ? [.. trained] : null;
    }
}
