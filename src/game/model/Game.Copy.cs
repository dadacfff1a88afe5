/*
 * Duplicates the state of one Game into another, so that play can be tried out and taken back.
 * PrivateCopy and Restore both go through TakePrivateCopy, which runs ValueCopyBase and then
 * replaces what that leaves shared: the random generator and the step records. ValueCopyBase
 * spreads the work over five helpers, one for each group of fields. Existing objects are refilled
 * where possible, so a field of Game that is not carried over here keeps, in a reused copy, the
 * value of its previous use.
 */
using korvo.BaseLogic;

namespace korvo.Logic.QLN;

partial class Game
{
    /// <summary>
    /// A copy to play on without a trace in this game: its random generator, and the steps into which the engine writes,
    /// are its own.
    /// </summary>
    public Game PrivateCopy(bool allplayerai = false)
    {
        // RandomSeed is set here because TakePrivateCopy does not carry it over; a game that is
        // refilled keeps its own seed.
        var copy = new Game { RandomSeed = RandomSeed };
        copy.TakePrivateCopy(this, allplayerai);
        return copy;
    }

    /// <summary>The same into a game that is there already, as a search does for every line it plays.</summary>
    public void TakePrivateCopy(Game copyFrom, bool allplayerai = false)
    {
        // Must come before ValueCopyBase, because CopyPiles prefers the table already present and
        // would otherwise keep that of the previous source. A source without a table leaves this
        // one in place.
        AllCards = copyFrom.AllCards ?? AllCards;
        ValueCopyBase(copyFrom, deleteAllCards: false, allplayerai);
        // Has to follow ValueCopyBase, which has just assigned the source's own generator. Without
        // this, each draw in the copy would advance the source's random sequence.
        RandGenerator = new SubtractiveRandom(copyFrom.RandGenerator);
        // CopyRound has made a new description by now, but its steps are still the source's
        // objects; called earlier, this would work on the description that is about to be dropped.
        RoundDescription.OwnNotes();
    }

    /// <summary>
    /// Puts this game back to what a copy of it holds. What the server counts and records goes on from where it is,
    /// and the copy can be taken up again.
    /// </summary>
    public void Restore(Game copy)
    {
        // ValueCopyBase puts new info objects in place and sets Copy to true, so the three
        // references saved here stay untouched and can be put back at the end.
        var (meta, network, isCopy) = (MetaGameInfos, NetworkGameInfos, Copy);
        TakePrivateCopy(copy);
        // Brings the copy up to this game's present MetaGameInfos, so that whoever takes up the
        // copy later does not start from outdated ones.
        copy.MetaGameInfos.ValueCopy(meta);
        (MetaGameInfos, NetworkGameInfos, Copy) = (meta, network, isCopy);
    }

    /// <summary>Takes over another game. Cards, steps, history and the random generator stay shared with it.</summary>
    public void ValueCopyBase(Game copyFrom, bool deleteAllCards, bool allplayerai)
    {
        Copy = true;
        Id = copyFrom.Id;
        TIdPre = copyFrom.TIdPre;
        TIdPost = copyFrom.TIdPost;
        MetaGameInfos = new MetaGameInfos(copyFrom.MetaGameInfos);
        // Version is assigned after the constructor has run, so the copy has the source's number
        // whatever the constructor does with it.
        NetworkGameInfos = new NetworkGameInfos(copyFrom.NetworkGameInfos) { Version = copyFrom.NetworkGameInfos.Version };
        RandGenerator = copyFrom.RandGenerator;

        CopyRecords(copyFrom);
        CopyPlayers(copyFrom, allplayerai);
        CopyPiles(copyFrom, deleteAllCards);
        CopyBoard(copyFrom);
        CopyRound(copyFrom);
    }

    void CopyRecords(Game copyFrom)
    {
        // The lists become separate but their entries stay shared: an entry added to one game is
        // not seen in the other, while a change inside an entry is.
        HistoryList = Copies.Refill(HistoryList, copyFrom.HistoryList);
        UndoActionsBase = Copies.Refill(UndoActionsBase, copyFrom.UndoActionsBase);
        if (copyFrom.GameSteps != null)
            GameSteps = Copies.Refill(GameSteps, copyFrom.GameSteps);

        // Only the last step still grows.
        TurnSteps = Copies.Refill(TurnSteps, copyFrom.TurnSteps);
        // The last step gets an object of its own, or playing on in the copy would write into the
        // source's turn. An empty list has no last element, hence the check.
        if (TurnSteps.Count > 0)
            TurnSteps[^1] = new TurnStep(TurnSteps[^1]);
    }

    void CopyPlayers(Game copyFrom, bool allplayerai)
    {
        CurrentPlayer = copyFrom.CurrentPlayer;
        StartPlayer = copyFrom.StartPlayer;
        AwaitingInputFromPlayers = Copies.Refill(AwaitingInputFromPlayers, copyFrom.AwaitingInputFromPlayers);
        AwaitingEndTurnFromPlayers = Copies.Refill(AwaitingEndTurnFromPlayers, copyFrom.AwaitingEndTurnFromPlayers);
        PlayerGuidsSorted = Copies.Refill(PlayerGuidsSorted, copyFrom.PlayerGuidsSorted);

        // Player objects are reused only if the seats match; otherwise blank ones are added in the
        // source's seat order, and the loop below fills them.
        if (!HasSeatsOf(copyFrom))
        {
            Players = new(copyFrom.Players.Count);
            foreach (var id in copyFrom.Players.Keys)
                Players.Add(id, new Player());
        }
        // Copies by position, not by id, so it relies on both games having the same seat order.
        // The allplayerai flag takes effect only through this call.
        for (var seat = 0; seat < Players.Count; seat++)
            Players.GetAt(seat).Value.ValueCopyBase(copyFrom.Players.GetAt(seat).Value, allplayerai);
    }

    bool HasSeatsOf(Game other)
    {
        // A new game has no Players yet; null differs from any count, so it counts as not
        // matching.
        if (Players?.Count != other.Players.Count)
            return false;
        // Order matters as well as membership: seats A, B against B, A have equal counts and ids,
        // yet copying by position would give each player the other's state.
        for (var seat = 0; seat < Players.Count; seat++)
            if (Players.GetAt(seat).Key != other.Players.GetAt(seat).Key)
                return false;
        return true;
    }

    void CopyPiles(Game copyFrom, bool deleteAllCards)
    {
        // Piles hold card ids, so they can be copied even when deleteAllCards leaves the game
        // without a card table.
        AllCards = deleteAllCards ? null! : AllCards ?? copyFrom.AllCards;
        VineDeck = Copies.Refill(VineDeck, copyFrom.VineDeck);
        VineDiscard = Copies.Refill(VineDiscard, copyFrom.VineDiscard);
        SummerVisitorDeck = Copies.Refill(SummerVisitorDeck, copyFrom.SummerVisitorDeck);
        SummerVisitorDiscard = Copies.Refill(SummerVisitorDiscard, copyFrom.SummerVisitorDiscard);
        OrderDeck = Copies.Refill(OrderDeck, copyFrom.OrderDeck);
        OrderDiscard = Copies.Refill(OrderDiscard, copyFrom.OrderDiscard);
        WinterVisitorDeck = Copies.Refill(WinterVisitorDeck, copyFrom.WinterVisitorDeck);
        WinterVisitorDiscard = Copies.Refill(WinterVisitorDiscard, copyFrom.WinterVisitorDiscard);
        MamaDeck = Copies.Refill(MamaDeck, copyFrom.MamaDeck);
        PapaDeck = Copies.Refill(PapaDeck, copyFrom.PapaDeck);
        // Without a structure deck in the source, both structure piles of this game stay as they
        // are; with one, the discard pile is expected to exist too.
        if (copyFrom.StructureDeck != null)
        {
            StructureDeck = Copies.Refill(StructureDeck, copyFrom.StructureDeck);
            StructureDiscard = Copies.Refill(StructureDiscard, copyFrom.StructureDiscard!);
        }
    }

    void CopyBoard(Game copyFrom)
    {
        if (ActionSpaces?.Length != copyFrom.ActionSpaces.Length)
            ActionSpaces = new ActionSpace[copyFrom.ActionSpaces.Length];
        // A newly made array has empty places, which get a blank space first; existing spaces are
        // overwritten in place.
        for (var i = 0; i < ActionSpaces.Length; i++)
            (ActionSpaces[i] ??= new ActionSpace()).ValueCopy(copyFrom.ActionSpaces[i]);

        // A source without regions compares as null, which differs from any length, so this game
        // gets an empty array and the loop below does not run.
        if (StarsInRegions == null || StarsInRegions.Length != copyFrom.StarsInRegions?.Length)
            StarsInRegions = new Dictionary<Guid, int>[copyFrom.StarsInRegions?.Length ?? 0];
        for (var i = 0; i < StarsInRegions.Length; i++)
            StarsInRegions[i] = Copies.Refill(StarsInRegions[i], copyFrom.StarsInRegions![i]);

        // The lengths given here count only when both games lack the array. SpecialWorkerTypes,
        // for instance, then becomes two default entries instead of null; neither is Soldato, so
        // EnemySoldatos still returns 0.
        WakeUpChart = Copies.Refill(WakeUpChart, copyFrom.WakeUpChart, 7);
        PassedPlayersWakeUpChart = Copies.Refill(PassedPlayersWakeUpChart, copyFrom.PassedPlayersWakeUpChart, 7);
        LorvaneOptions = Copies.Refill(LorvaneOptions, copyFrom.LorvaneOptions, 4);
        SpecialWorkerTypes = Copies.Refill(SpecialWorkerTypes, copyFrom.SpecialWorkerTypes, 2);
        MaxWorkersPerAction = copyFrom.MaxWorkersPerAction;
        MinimumScore = copyFrom.MinimumScore;
        GameEndingScore = copyFrom.GameEndingScore;
        AdvancedMamasPapas = copyFrom.AdvancedMamasPapas;
        InnkeeperOverride = copyFrom.InnkeeperOverride;
    }

    void CopyRound(Game copyFrom)
    {
        // The pending step and its ReplyType come along, but the answers do not: IntegerReply
        // reads 0 and IntegerListReply is null until the next answer arrives.
        RoundDescription = new ActiveRoundDescription(copyFrom.RoundDescription);
        GamePhase = copyFrom.GamePhase;
        CurrentRoundIndex = copyFrom.CurrentRoundIndex;
        DoingPlannerAction = copyFrom.DoingPlannerAction;
        WorkerplacementPlayer = copyFrom.WorkerplacementPlayer;
        OldWakeupPosition = copyFrom.OldWakeupPosition;
        // Refilled rather than assigned, because a shared collection would let workers trained in
        // one game show up in the other.
        NewlyTrainedWorkers = Copies.Refill(NewlyTrainedWorkers, copyFrom.NewlyTrainedWorkers);
        HaveGivenDrawWarning = copyFrom.HaveGivenDrawWarning;
        LastActionSpaceVisited = copyFrom.LastActionSpaceVisited;
        LastActionSpaceIndex = copyFrom.LastActionSpaceIndex;
        CurrentWorkerPlacementOrderForHistory = copyFrom.CurrentWorkerPlacementOrderForHistory;
        OpponentActionCount = copyFrom.OpponentActionCount;
        OpponentRefuseCount = copyFrom.OpponentRefuseCount;
        InOpponentAction = copyFrom.InOpponentAction;
        GiftingPlayer = copyFrom.GiftingPlayer;
    }
}
