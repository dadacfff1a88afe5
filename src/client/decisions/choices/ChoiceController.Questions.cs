/*
 * Builds the questions that a single click answers and passes each to Ask, which shows it. The
 * number on an answer is what MakeChoice gets on a click, so answers to a list of steps are
 * numbered by their position in that list. ShowChoice with an amount is the way in for such lists:
 * it sends a lone open step at once, then tries the worker question, then a question from
 * Dedicated, and falls back on a plain list. The returned promises tell that a question is there,
 * not that it has been answered.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Table;
using static korvo.Logic.QLN.ActionType;

namespace Vineyard.Client.Decisions;

// What is asked, and which question fits a list of steps.
public sealed partial class ChoiceController
{
    /// <summary>
    /// Both arrays share their positions with Goods, which Trade relies on: DiscardCrushed and
    /// EarnCrushed stand at 3, so both get "Choice/OneGrape" and "TradeGrape". Moving an entry in
    /// one array means moving it in all three.
    /// </summary>
    static readonly ActionType[] Giving = [Discard, EarnLira, EarnScore, DiscardCrushed], Gaining = [Draw, EarnLira, EarnScore, EarnCrushed];
    static readonly (string Term, string Landmark)[] Goods =
        [("Choice/TwoCards", "TradeCards"), ("Choice/ThreeCoins", "TradeLira"), ("Choice/OnePoint", "TradeVP"), ("Choice/OneGrape", "TradeGrape")];

    /// <summary>
    /// Winter is 0 and summer 1. Spring and autumn send that number as it is.
    /// </summary>
    static Answer[] Visitors => [Answer.Of(0, CardType.WinterVisitorCard), Answer.Of(1, CardType.SummerVisitorCard)];

    public Promise ShowSpringChoice() => Ask(new("Spring", "spring", Term("Choice/SpringTitle"), Visitors));
    public Promise ShowFallChoice(bool cottage = false) => Ask(new("Fall", "autumn", Term(cottage ? "Choice/CottageTitle" : "Choice/AutumnTitle"), Visitors));
    /// <summary>
    /// YesOrNo turns the click into a bool, so winter, answer 0, is sent as true and summer as
    /// false.
    /// </summary>
    public Promise ShowWinterOverSummerChoice() =>
        Ask(new("WinterOverSummer", "any-visitor", Term("Choice/WinterOverSummerTitle"), Visitors) { YesOrNo = true });

    /// <summary>
    /// Goes straight to Ask, so the question comes up even where only one step is open, unlike in
    /// ShowChoice with an amount.
    /// </summary>
    public Promise ShowFarmerChoice(List<QLNActionBase> actions) =>
        Ask(new("Farmer", "worker", Term("Choice/FarmerTitle"), AnswersOf(actions, StepWords.Sequence)));

    /// <summary>Asks for a number.</summary>
    /// <param name="label">Says what a number stands for.</param>
    public Promise ShowChoice(Words choiceText, int min, int max, Func<int, Words>? label = null) => Ask(new("Number", "help", choiceText,
        [.. Enumerable.Range(min, max - min + 1).Select(number => new Answer(number, label?.Invoke(number) ?? default, area => area.AddNumberArt(number)))]));

    /// <summary>
    /// Numbers start at 1, so a max of 3 offers 1, 2 and 3, and a max of 0 leaves no answers at
    /// all. A count of 1 has a term of its own for the singular.
    /// </summary>
    public Promise ShowNumberOfOpponentsChoice(int max) =>
        ShowChoice(Term("Choice/HowManyRivals"), 1, max, count => Term(count == 1 ? "Choice/OneRival" : "Choice/Rivals", count));

    /// <summary>Asks yes or no, in words of the caller's own.</summary>
    public Promise ShowChoice(Words choiceText, Words trueChoice, Words falseChoice) =>
        Ask(new("YesOrNo", "help", choiceText, Answer.Of(0, trueChoice, "confirm"), Answer.Of(1, falseChoice, "close")) { YesOrNo = true });

    /// <summary>Asks whether a step is to be taken.</summary>
    public Promise ShowChoice(QLNActionBase action) =>
        ShowChoice(Term("Choice/DoYouWant", StepWords.GetActionText((action as OptionalAction)?.Action ?? action)), Term("Generic/Yes"), Term("Generic/No"));

    /// <summary>Shows what can be traded, all of it open: for a lesson.</summary>
    public Promise ShowTradeChoice(bool buy) => Ask(Trade(buy,
        [new DrawAction { Amount = 2 }, new EarnLiraAction { Amount = 3 }, new EarnScoreAction { Amount = 1 }, new DiscardCrushedAction { Amount = 1 }],
            open: true));

    /// <summary>Kinds that the player has already aren't offered.</summary>
    public Promise ShowWorkerTypeChoice() => Ask(new("WorkerType", "train", Term("Choice/WorkerTypeTitle"),
    [
        .. from type in Answering.Game.SpecialWorkerTypes.Where((_, i) => !Answering.Player.SpecialWorkers[i]).Prepend(WorkerType.Normal)
           select new Answer((int)type, Term("WorkerTypes/" + type), area => area.AddWorkerArt(type))
           {
               Detail = Term($"WorkerTypes/{type}Description"),
               Price = type == WorkerType.Normal ? null : Pieces.Thing(Pieces.Coin(1, 23), Term("Choice/WorkerTypePrice")),
           },
    ]));

    /// <summary>Asks for one or two of some steps. Where only one of them can be taken, it is, without a question.</summary>
    public Promise ShowChoice(List<QLNActionBase> actions, int amount)
    {
        // Holds positions in actions, not the steps, because the position is what gets sent. If
        // only the last of three steps is open, this is [2] and 2 goes out.
        var legal = Enumerable.Range(0, actions.Count).Where(i => Obstacles.Of(actions[i]).IsEmpty).ToList();
        if (legal is [var only])
        {
            // No question opens here, so the promise is one that has resolved already. This holds
            // for an amount of 2 as well: the answer is then a single number, not a list.
            Answering.Send(only);
            return Deferred.Resolved;
        }
        // With nothing open the question is asked all the same, and only the log tells of it.
        if (legal.Count == 0)
            Db.LogWarning("None of these can be chosen: " + string.Join(", ", actions.Select(action => action.Type)), this);

        // Three such steps become one question about the kind of worker. Its answer is the number
        // of the WorkerType, not a position in actions.
        if (actions.Count == 3 && actions.TrueForAll(action => action.Type == ChooseWorkerType))
            return ChooseWorker();
        // Questions from Dedicated keep Amount at 1, so a request for two steps must use the plain
        // list. So does a list in which nothing is open.
        var title = Term(amount == 1 ? "Choice/ChooseOne" : "Choice/ChooseTwo");
        return Ask((legal.Count > 0 && amount == 1 ? Dedicated(actions) : null)
            ?? new("List", "help", title, AnswersOf(actions, StepWords.GetActionText)) { Amount = amount });
    }

    /// <summary>
    /// Asks for the kind of worker, and answers at once if a kind was chosen in advance.
    /// </summary>
    Promise ChooseWorker()
    {
        // The question has to be opened first, since MakeChoice does nothing while none is open.
        // The choice made in advance is then reset to -1, so that it answers one question only.
        var (shown, chosen) = (ShowWorkerTypeChoice(), PreSelectedWorkerTypeIndex);
        PreSelectedWorkerTypeIndex = -1;
        // 0 is a real choice, the normal worker, so only -1 leaves the question to the player.
        if (chosen >= 0)
            MakeWorkerTypeChoice(chosen);
        return shown;
    }

    /// <summary>
    /// Gives null when no special question fits, and the caller then shows the plain list.
    /// </summary>
    static Question? Dedicated(List<QLNActionBase> actions)
    {
        var types = actions.ConvertAll(action => action.Type);
        if (types.Count == 2)
            return Pair(actions);
        // Four steps that contain all four different types are exactly those four, in whatever
        // order. Trade finds the words by type, so the order doesn't matter here as it does in
        // Pair.
        if (types.Count == 4 && Giving.All(types.Contains))
            return Trade(buy: false, actions);
        if (types.Count == 4 && Gaining.All(types.Contains))
            return Trade(buy: true, actions);
        // Takes four draws or more; three still get the plain list.
        return types.Count > 3 && types.TrueForAll(type => type == Draw)
            ? new("DrawAnyCard", "any-card", Term("Choice/AnyCardTitle"), AnswersOf(actions, StepWords.GetActionText)) : null;
    }

    /// <summary>Only these pairs, and only in this order, have a question of their own.</summary>
    static Question? Pair(List<QLNActionBase> steps)
    {
        // Answer 0 stands for the first step and 1 for the second, so the words in each arm must
        // keep that order. The grape and Oracle questions send true for answer 0 instead of its
        // number. The term of the last question is put together from the type names: Draw with
        // AgeOneWine gives "DrawOrAgeOneWine", so a renamed type needs a renamed term.
        return (steps[0].Type, steps[1].Type) switch
        {
            (SellGrapes, BuySellFields) => new("SellOrBuy", "sell", Term("Choice/SellOrBuyTitle"),
                Answer.Of(0, steps[0], Term("Choice/SellGrapes")) with { Art = area => area.AddStepArt(new DiscardCrushedAction()) },
                Answer.Of(1, steps[1], Term("Choice/SellField"))),
            (Uproot, Harvest)           => Two("Yoke",             "yoke",      "Choice/YokeTitle",             "Choice/Uproot",     "Choice/Harvest"),
            (BuildStructure, EarnLira)  => Two("BuildOrTour",      "cottage",   "Choice/BuildOrTourTitle",      "Choice/Build",      "Choice/Tour"),
            (EarnLira, Draw)            => Two("LiraOrStructure",  "coin",      "Choice/CoinOrStructureTitle",  "Choice/Coin",       "Choice/Structure"),
            (MakeWine, MakeWine)        => Two("BlushOrSparkling", "make-wine", "Choice/BlushOrSparklingTitle", "Choice/Blush",      "Choice/Sparkling"),
            (EarnCrushed, EarnCrushed)  => new("TradeGrape", "grape-any", Term("Choice/GrapeTitle"), Answer.Grapes) { YesOrNo = true },
            (Draw, Oracle)              => AskOracle(((DrawAction)steps[0]).CardType),
            (Draw, AgeOneWine or AgeSpecificWines) or (PlaceOrMoveStar, TradeOneForOne or FillOrder or MakeWine)
                => new("WhatToDoFirst", "help", Term($"{steps[0].Type}Or{steps[1].Type}"), AnswersOf(steps, StepWords.First)),
            _ => null,
        };

        // The price is asked for with each pair, but TourBonus gives null unless the second step
        // earns lira, so of these pairs just the one with the tour can show it.
        Question Two(string name, string icon, string title, string first, string second) =>
            new(name, icon, Term(title), Answer.Of(0, steps[0], Term(first)), Answer.Of(1, steps[1], Term(second)) with { Price = TourBonus(steps) });
    }

    /// <summary>What the tasting room adds to a tour that may be given.</summary>
    static Piece? TourBonus(List<QLNActionBase> steps)
    {
        if (steps[1] is not EarnLiraAction)
            return null;
        // The two steps are wrapped as one selection and foreseen with pick 1, the tour. Only its
        // points count here; without any, no price is shown.
        var points = ActionController.Foresee(new SelectActionAction { ActionsToSelectFrom = steps }, Answering.Game, Answering.Player.Id, 1).Points;
        return points > 0 ? Pieces.Beside(0, Pieces.Gains(new(0, points, 0), Term("TastingRoom_Title"))) : null;
    }

    /// <summary>
    /// Yes shows two backs of the deck and no shows one. As a yes-or-no question it sends a bool.
    /// </summary>
    static Question AskOracle(CardType deck) => new("Oracle", "view", Term("Choice/OracleTitle"),
        new Answer(0, Term("Generic/Yes"), area => area.AddBackArt(deck, cards: 2)) { Detail = Term("Choice/OracleYes") },
        new Answer(1, Term("Generic/No"), area => area.AddBackArt(deck)) { Detail = Term("Choice/OracleNo") }) { YesOrNo = true };

    /// <summary>
    /// With open set, the game isn't asked whether this is a second trade, and the title is that of
    /// a first one.
    /// </summary>
    static Question Trade(bool buy, List<QLNActionBase> steps, bool open = false) => new("Trade", "trade",
        Term(buy ? "TradeBuy" : !open && ActionController.IsSecondTrade(Answering.Game) ? "TradeAgain" : "TradeSell"),
    [
        .. steps.Select((step, i) =>
        {
            // IndexOf gives -1 for a type that an array lacks, so Max keeps the position from the
            // array that has it: DiscardCrushed gives 3 and -1, hence 3. EarnLira and EarnScore
            // have the same position in both. This also lets a mixed list through, as
            // ShowTradeChoice passes. A type in neither array would give -1 and throw.
            var (term, landmark) = Goods[Math.Max(Array.IndexOf(Giving, step.Type), Array.IndexOf(Gaining, step.Type))];
            var answer = Answer.Of(i, step, Term(term));
            // The position in steps stays the answer, while the position in Goods only picks words
            // and landmark.
            return answer with { Landmark = landmark, Obstacle = open ? default : answer.Obstacle };
        }),
    ]);

    // Where nothing but a deck is asked for, its back says it best.
    static Answer[] AnswersOf(List<QLNActionBase> steps, Func<QLNActionBase, Words> label) =>
        steps.TrueForAll(step => step is DrawAction { Amount: 1, FollowUpActions: [] })
            ? [.. steps.Select((step, i) => Answer.Of(i, ((DrawAction)step).CardType) with { Obstacle = Obstacles.Of(step) })]
            : [.. steps.Select((step, i) => Answer.Of(i, step, label(step)))];
}
