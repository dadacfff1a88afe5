using korvo.Logic.QLN;
using Vineyard.Client.Session;

namespace Vineyard.Client.Cards;

/// <summary>What the steps of a turn are called, as answers and as questions.</summary>
public static class StepWords
{
    public static Words Title(SpecificCardType card) =>
        Term(ShownGame.Find<OrderRecord>(card) != null ? "Cards/WineOrder" : card + "_Title");

    public static Words GetActionText(QLNActionBase step) => step switch
    {
        DrawAction draw                       => Term("Choice/DrawCard", Term("CardTypes/" + draw.CardType)),
        EarnLiraAction { Amount: 1 }          => Term("Choice/GainCoin"),
        EarnLiraAction { Amount: > 1 } coins  => Term("Choice/GainCoins", coins.Amount),
        EarnLiraAction { Amount: < 0 } coins  => Term("Choice/Pay", Term($"Icons/{-coins.Amount}L")),
        EarnScoreAction { Amount: 1 }         => Term("Choice/GainPoint"),
        EarnScoreAction { Amount: > 1 } score => Term("Choice/GainPoints", score.Amount),
        EarnScoreAction { Amount: < 0 } score => Term("Choice/Lose", Term($"Icons/{-score.Amount}VP")),
        BuildSpecificStructureAction build    => Term("Choice/BuildThis", Term(build.StructureType + "_Title")),
        _                                     => Term("ActionTypes/" + step.Type),
    };

    /// <summary>The question with which a step that may be left out is offered.</summary>
    public static Words Offer(QLNActionBase step, SpecificCardType card, WorkerType worker) =>
        Localization.Has($"WorkerTypes/{worker}Offer") ? Term($"WorkerTypes/{worker}Offer")
        : worker == WorkerType.Mafioso && step is MakeWineAction ? Term("BonusActionMafiosoWine")      // the second wine may just have been declined
        : Localization.Has(card + "_Offer") ? Term(card + "_Offer")
        : Again(step) is { } term ? Term(term)
        : Term("Choice/DoYouWant", GetActionText(step));

    /// <summary>The options of a card that the player is asked about now: its own, or those that are left after a first choice.</summary>
    public static IReadOnlyList<CardOption> Options(SpecificCardType card, IReadOnlyList<QLNActionBase> steps)
    {
        var own = CardOption.Of(card);
        return own.Count == steps.Count ? own : [.. steps.Select((step, i) => new CardOption(TextOf(step, i), step))];

        Words TextOf(QLNActionBase step, int i) =>
            own.Count == 0 ? Localization.Has($"{card}_Option{i}") ? Term($"{card}_Option{i}") : GetActionText(step)
            : CardOption.AllowsTwo(card) ? own.First(option => option.Steps[0].Type == step.Type).Text
            : First(step);
    }

    /// <summary>A step and those that follow it, each in a line.</summary>
    public static Words Sequence(QLNActionBase step) => Words.Join("\n+ ", [GetActionText(step), .. step.FollowUpActions.Select(Sequence)]);

    /// <summary>Names one of two steps that are both taken.</summary>
    public static Words First(QLNActionBase step) => Term(step switch
    {
        DrawAction            => "Choice/FirstDrawOrder",
        PlaceOrMoveStarAction => "Choice/FirstStar",
        TradeOneForOneAction  => "Choice/FirstTrade",
        FillOrderAction       => "Choice/OnlyFillOrder",
        MakeWineAction        => "Choice/FirstMakeWine",
        HarvestAction         => "Choice/FirstHarvest",
        _                     => "Choice/FirstAgeWine",
    });

    /// <summary>The term that offers a step once more, for those that have one.</summary>
    public static string? Again(QLNActionBase step) => step switch
    {
        DrawAction { CardType: CardType.OrderCard }                => "BonusActionDrawOrderCard",
        DrawAction { CardType: CardType.VineCard }                 => "BonusActionDrawVineCard",
        PlayVisitorAction { CardType: CardType.SummerVisitorCard } => "BonusActionSummerVisitor",
        PlayVisitorAction      => "BonusActionWinterVisitor",
        BuildStructureAction   => "BonusActionBuild",
        PlantAction            => "BonusActionPlant",
        HarvestAction          => "BonusActionHarvest",
        MakeWineAction         => "BonusActionMakeWine",
        TrainWorkerAction      => "BonusActionTrainWorker",
        FillOrderAction        => "BonusActionFillOrder",
        SelectActionAction     => "BonusActionTourOrBuild",
        EarnLiraAction         => "BonusActionTour",
        BuySellFieldsAction    => "BonusActionBuySellField",
        PlaceOrMoveStarAction  => "BonusActionInfluence",
        TradeOneForOneAction   => "BonusActionTrade",
        SellWineTokenAction    => "BonusActionSellWine",
        AgeSpecificWinesAction => "BonusActionAgeSpecificWines",
        _ => null,
    };
}
