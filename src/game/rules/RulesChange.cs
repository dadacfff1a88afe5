namespace korvo.Logic.QLN;

/// <summary>
/// What has changed in the rules. The number before the underscore is the version since which a change holds; older games go on without it.
/// </summary>
/// <remarks>Versions 8, 20 and 21 brought four changes more. They ask for the number themselves, since games without one play them in other ways.</remarks>
public enum RulesChange
{
    FirstTurnAfterPlannedWorkers = 20_01,   // A season's first ordinary turn isn't queued while workers placed ahead are due.

    DocksOrderIsWaitedFor        = 24_01,   // A player is waited for at the year's end if the dock brings an order that the mercado could fill.
    DecisionsEndTheYearsTurn     = 24_02,   // Whoever decides something at the year's end also ends that turn.

    FirstTurnIsQueuedAtOnce      = 25_01,   // The first turn is queued behind the workers placed ahead, as before version 20.
    SharecropperReturnsTheVine   = 25_02,   // The uprooted vine comes back to the hand, and any vine card is discarded for the points.
    ProducerStaysBesideTheSpace  = 25_03,   // The producer can't take back the worker that played it, not even from beside the space.
    PlacedWorkerIsGone           = 25_04,   // Cards that count the workers left to place don't count the one being placed.

    InnkeeperPaysTheHost         = 29_01,   // The coin for a visitor card goes to the player who loses it.

    UprootersReturnTheVines      = 31_01,   // The planter and the horticulturist do as the sharecropper does.
    MessengerNeedsNoPlacement    = 31_02,   // Whether a messenger finds work is asked without the placement in whose stead it acts.
    MafiosoOnPlainSpaces         = 31_03,   // The mafioso also repeats spaces that have no bonus, and of the structures only the yoke.
    WineEarnsWhereItLands        = 31_04,   // The patio, the penthouse and others go by the value at which a wine lies in the cellar.
    NobodyPassesTooEarly         = 31_05,   // Players without workers don't pass while workers placed ahead are due: they may get one back.

    StarMayStay                  = 32_01,   // A star may be left where it is, which brings nothing.
    NothingInVain                = 32_02,   // A step isn't offered if all that it brings would be lost. Only in version 32, and some of its games hold such steps.
    OldRowIsFollowed             = 32_03,   // After a player who has moved on the wake-up chart, those below the old row are next.
    FirstOldRowIsFollowed        = 32_04,   // Of several rows that were left in one turn, the first counts.
    PlannedWorkerWasPlacedLast   = 32_05,   // A worker placed ahead counts as the last one placed when its season begins, for the producer.
    MessengerWasPlacedLast       = 32_06,   // So does a messenger that acts.
    ParentsBeforeTheirCards      = 32_07,   // The choice of parents is over before the mama's cards are seen.
    SeasonWaitsForPlannedWorkers = 32_08,   // After workers placed ahead, the next season waits until the turn order has passed everybody.
    NoIdleTurnAtTheBarn          = 32_09,   // A player who lacks the cards for the barn's offer gets no turn for it.
    HighestWineAgesFirst         = 32_10,   // Chosen wines age from the highest down, so that neighbours move up together.
    OneColorNeedsNoChoice        = 32_11,   // With room for grapes of one color only, that one comes without a question.
    ShownOrdersStay              = 32_12,   // The step ends before a draw that the mercado shows, so that it can't be taken back.
    ShownOrdersStayTogether      = 32_13,   // If the pile must be shuffled during such a draw, the step doesn't end once more.
    OracleFindsACard             = 32_14,   // The oracle is offered only if there is one card more than those to draw.
    BonusFindsItsOwner           = 32_15,   // The bonus of a passed player's row reaches that player, whoever is passed next.
    LastPersonWins               = 32_16,   // If only one person is left, and so the game ends, that person has won, whatever the computers' points.
    OracleIsAskedFirst           = 32_17,   // The oracle is asked before the step ends for a draw that the mercado shows.
    OracleLeavesTheCaravan       = 32_18,   // The oracle has no part in the cards that the caravan turns up.

    GainsMayBeLost               = 33_01,   // A step can be chosen in vain, as before version 32: an inn, a tap room or a tavern pays for the visitor.
}

public static class RulesChanges
{
    /// <summary>
    /// Whether a game is played with this change. To try what a change does, a game may be given its number as its version: it then has
    /// all the newest rules but that one.
    /// </summary>
    public static bool In(this RulesChange change, Game game) =>
        GameLogicController.IsMinimumVersion(game, (int)change / 100) && game.NetworkGameInfos?.Version != (int)change;
}
