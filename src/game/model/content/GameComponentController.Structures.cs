/*
 * Gives the price of each building and creates the structure cards with their steps. Passive,
 * ForWorker and Triggered make the three kinds of card: one without steps, one with a step for the
 * worker placed on it, and one that adds a trigger when it is placed and removes it when it is
 * destroyed. The cards join the shared table as its last block, and their order has to follow
 * their ids.
 */
using static korvo.Logic.QLN.SpecificCardType;

namespace korvo.Logic.QLN;

/// <summary>What buildings cost, and the 36 structure cards of the expansion.</summary>
public static partial class GameComponentController
{
    /// <summary>
    /// The full price, without any discount. A kind without a row throws instead of costing
    /// nothing, so a new StructureType needs its price here.
    /// </summary>
    public static int GetStructureCost(StructureType structure) => structure switch
    {
        StructureType.Trellis      => 2,
        StructureType.Yoke         => 2,
        StructureType.TastingRoom  => 6,
        StructureType.Irrigation   => 3,
        StructureType.Cottage      => 4,
        StructureType.Windmill     => 5,
        StructureType.MediumCellar => 4,
        StructureType.LargeCellar  => 6,
        _ => throw new RuleException("Unknown structure"),
    };

    /// <summary>
    /// T_Unknown comes first, and CreateStructureDeck starts behind it, at T_WinePress. Where two
    /// steps may change places, each order is an alternative of its own; for T_WinePress,
    /// T_WineCave and T_Cask the second order also needs T_Mercado. Conditions on the first step
    /// are asked before anything is paid or gained, so they must foresee what comes later: T_School
    /// asks for a discount of 5, which is the 4 of its training plus the 1 lira it hands out first.
    /// </summary>
    public static void AddStructureCardsToAllCards(List<Card> allCards) => allCards.AddRange(
    [
        Passive(T_Unknown, 3),

        ForWorker(T_WinePress, 4, Choose(
            PlaceStar().Then(MakeWine(), Optional(MakeWine()).If(CanMakeWine())),
            MakeWine().If(HasMercado()).Then(Optional(MakeWine()).If(CanMakeWine()), PlaceStar())).If(CanMakeWine())),

        ForWorker(T_WineCave, 2, Choose(
            Draw(Order).Then(Optional(AgeTwoWines()).If(HasWine())),
            AgeTwoWines().If(HasMercado()).Then(Draw(Order))).If(HasWine())),

        ForWorker(T_Cask, 2, Choose(
            Draw(Order).Then(AgeOneWineTwice()),
            AgeOneWineTwice().If(HasMercado()).Then(Draw(Order))).If(HasWine())),

        ForWorker(T_WineBar, 4,
            DiscardWine().If(HasWine()).Then(Score(2))),

        ForWorker(T_Shop, 5, Choose(
            PlaceStar().Then(Optional(FillOrder()).If(CanFillOrder())),
            FillOrder()).If(CanFillOrder())),

        ForWorker(T_TradingPost, 2, Choose(
            PlaceStar().If(AnyOf(CanTrade(), new HasStarPrecondition())).Then(Trade()),
            Trade().If(CanTrade()).Then(Optional(PlaceStar())))),

        // The lira of the first step helps to pay for the training.
        ForWorker(T_School, 7,
            Lira(1).If(CanTrain(discount: 5)).Then(new TrainWorkerAction { Discount = 4, UsableNow = true })),

        ForWorker(T_Ristorante, 8,
            DiscardWine().If(HasWine(), HasGrapes()).Then(DiscardGrapes(1), Lira(3), Score(3))),

        ForWorker(T_GuestHouse, 3,
            Discard(AnyVisitor, 2).If(HasCards(AnyVisitor, 2)).Then(Score(2))),

        ForWorker(T_Cafe, 3,
            new DiscardCrushedAction().If(HasGrapes()).Then(Lira(3), Score(1))),

        ForWorker(T_LabelFactory, 3,
            Lira(-3).If(MinLira(3), CanFillOrder()).Then(FillOrder(), Score(2))),

        ForWorker(T_Mixer, 3,
            Score(1).If(AnyOf(CanMakeWine(WineType.Blush), CanMakeWine(WineType.Sparkling))).Then(Choose(
                MakeOneThenOther(WineType.Blush, WineType.Sparkling),
                MakeOneThenOther(WineType.Sparkling, WineType.Blush)))),

        Passive(T_Aqueduct,           3),
        Passive(T_Patio,              3),
        Passive(T_Mercado,            5),
        Triggered(T_Studio,           5, ActionType.BuildStructure, Score(1)),
        Passive(T_Barn,               5),
        Passive(T_Academy,            4),
        Triggered(T_Gazebo,           3, ActionType.TastingRoom,    PlaceStar()),
        Passive(T_Workshop,           3),
        Triggered(T_Veranda,          5, ActionType.FillOrder,      Score(1)),
        Triggered(T_WineParlor,       3, ActionType.FillOrder,      Lira(2)),
        Triggered(T_HarvestMachine,   2, ActionType.Harvest,        Optional(Harvest()).If(CanHarvest())),
        Triggered(T_FermentationTank, 4, ActionType.Harvest,        Optional(new MakeWineAction { OnlyOncePerTurn = true }).If(CanMakeWine())),
        Passive(T_Charmat,            3),
        Triggered(T_Inn,              4, ActionType.PlayVisitor,    Lira(1)),
        Triggered(T_TapRoom,          5, ActionType.PlayVisitor,    Optional(DiscardWine()).If(HasWine()).Then(Score(2))),
        Triggered(T_Tavern,           5, ActionType.PlayVisitor,    Optional(DiscardGrapes(2)).If(HasGrapes(2)).Then(Score(3))),
        Passive(T_BanquetHall,        2),
        Passive(T_Penthouse,          3),
        Passive(T_Fountain,           4),
        Passive(T_Distiller,          2),
        Passive(T_Storehouse,         2),
        Passive(T_Statue,             9),
        Passive(T_Dock,               3),
        Passive(T_Silo,               2),
    ]);

    /// <summary>The rules look for this card wherever it matters.</summary>
    static StructureCard Passive(SpecificCardType card, int cost) =>
        new() { CardType = Structure, SpecificCardType = card, Cost = cost };

    /// <summary>A worker placed on this card runs its step.</summary>
    static StructureCard ForWorker(SpecificCardType card, int cost, QLNActionBase action)
    {
        // The card is noted only on the step handed in. For a card that offers a choice this is
        // the choice, not its alternatives.
        action.FromCard = card;
        return new() { CardType = Structure, SpecificCardType = card, Cost = cost, ActionWithWorker = action };
    }

    /// <summary>While this card stands, its step follows each step of the given kind.</summary>
    static StructureCard Triggered(SpecificCardType card, int cost, ActionType trigger, QLNActionBase action)
    {
        action.FromCard = card;
        // The trigger is removed by its card, not by its step. FromCard in the first action and
        // SourceToRemove in the second must therefore name the same card, or the step would
        // outlive the building.
        return new()
        {
            CardType = Structure, SpecificCardType = card, Cost = cost,
            ActionWhenPlaced = new AddTriggerAction { FromCard = card, Trigger = trigger, ActionToAdd = action },
            ActionWhenDestroyed = new RemoveTriggerAction { FromCard = card, SourceToRemove = card },
        };
    }

    /// <summary>
    /// IsCard makes this a question about a structure card, as T_Mercado is not a StructureType.
    /// </summary>
    static HasStructurePrecondition HasMercado() => new() { IsCard = true, StructureCard = T_Mercado };
    /// <summary>
    /// A span can't be stored in an object, so the conditions are copied into a new collection.
    /// </summary>
    static LogicalOrPrecondition AnyOf(params ReadOnlySpan<PreconditionBase> preconditions) => new() { ListOfPreconditions = [.. preconditions] };
    static AgeSpecificWinesAction AgeTwoWines() => new() { MaxCount = 2 };
    static AgeOneWineAction AgeOneWineTwice() => new() { times = 2 };

    /// <summary>
    /// The second wine has its own condition, because the first may leave nothing to make it from.
    /// T_Mixer offers both orders, so a player who can make only the sparkling wine still finds a
    /// way in.
    /// </summary>
    static QLNActionBase MakeOneThenOther(WineType one, WineType other) =>
        MakeWine(one).If(CanMakeWine(one)).Then(Optional(MakeWine(other)).If(CanMakeWine(other)));
}
