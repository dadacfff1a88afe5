/*
 * Turns the tree of actions behind a card option into two rows of picture signs, costs and gains.
 * The constructor reads the steps in order and depth first: Read lets Write file the signs of a
 * step, lets Either show a choice, then goes on to the follow-up actions. All of them append to
 * the same two lists, so reading order is the order on the plate. Some decisions look at what the
 * lists already hold, so a payment has to be read before what it pays for. After construction
 * nothing here changes the lists.
 */
using korvo.Logic.QLN;

namespace Vineyard.Client.Cards;

/// <summary>A picture on the plate of an option.</summary>
/// <param name="Icon">An icon; or "coin" or "points", which carry their number.</param>
/// <param name="Times">How often it stands there.</param>
/// <param name="Amount">Stands before it.</param>
/// <param name="Value">Stands behind it.</param>
/// <param name="Sale">How many coins less it costs.</param>
/// <param name="Price">What it costs, where that isn't the price that everybody knows.</param>
public sealed record OptionSign(string Icon, int Number = 0, int Times = 1, string Amount = "", string Value = "", int Sale = 0, int? Price = null);

/// <summary>Says in pictures what an option costs and what it brings.</summary>
public sealed class OptionSigns
{
    /// <summary>
    /// A discount from this number up isn't shown as so many coins less: Cheaper treats the thing
    /// as having no price of its own.
    /// </summary>
    const int Free = 99;

    readonly List<OptionSign> costs = [], gains = [];

    public OptionSigns(CardOption option)
    {
        foreach (var step in option.Steps)
            Read(step);
    }

    public IReadOnlyList<OptionSign> Costs => costs;
    public IReadOnlyList<OptionSign> Gains => gains;
    /// <summary>
    /// An option that only gives, or only takes, is no deal.
    /// </summary>
    public bool IsDeal => costs.Count > 0 && gains.Count > 0;

    /// <summary>
    /// Recurses into the follow-ups. The walk ends at the first change of player, so later
    /// follow-ups of the same step are left out too.
    /// </summary>
    void Read(QLNActionBase step)
    {
        Write(step);
        if (step is SelectActionAction either)
            Either(either.ActionsToSelectFrom);
        // After a change of player comes what a rival gains by it.
        foreach (var next in step.FollowUpActions.TakeWhile(next => next is not ChangePlayerAction))
        {
            // Gains are those of the whole option so far, not just of this step. After a bare
            // payment the first alternative is read in full, with its own follow-ups; once
            // something has been gained, the choice adds no sign.
            if (next is not SelectActionAction choice)
                Read(next);
            // What follows a payment is the same things in another order. Else the player chooses again later, from plates of their own.
            else if (gains.Count == 0)
                Read(choice.ActionsToSelectFrom[0]);
        }
    }

    /// <summary>
    /// A kind of step without a case adds nothing to the plate, though Read still follows what
    /// comes after it.
    /// </summary>
    void Write(QLNActionBase step)
    {
        switch (step)
        {
            case EarnLiraAction lira:                Trade("coin", lira.Amount); break;
            case EarnScoreAction score:              Trade("points", score.Amount); break;
            // The sign is written out: 2 becomes "+2" among the gains, -1 becomes "-1" among the
            // costs.
            case ChangeResidualPaymentAction income: Add(income.Amount < 0 ? costs : gains, new("income", Amount: $"{income.Amount:+0;-0}")); break;

            // Has to stand before the general case, which would match it too and show an amount.
            case DiscardAction { All: true }:        Add(costs, new("discard")); break;
            case DiscardAction cards:                Add(costs, Cards(cards.CardType, cards.Amount)); break;
            // An amount of 0 still shows one grape.
            case DiscardCrushedAction grapes:        Add(costs, new("grape-any", Times: Math.Max(1, grapes.Amount))); break;
            // A least value of 4 reads "4+"; with 0 the icon stands alone.
            case DiscardWineAction wine:             Add(costs, new("wine-any", Value: wine.MinValue > 0 ? $"{wine.MinValue}+" : "")); break;
            case UprootAction vines:                 Add(costs, new("uproot", Times: vines.Amount)); break;

            case DrawAction cards:                   Add(gains, Cards(cards.CardType, cards.Amount)); break;
            case EarnCrushedAction grape:
                Add(gains, new("grape-" + grape.CrushedType.ToString().ToLowerInvariant(), Value: $"{grape.Value}"));
                break;
            case PlantAction:                        Add(gains, new("plant")); break;
            case HarvestAction:                      Add(gains, new("harvest")); break;
            case SwitchVinesAction:                  Add(gains, new("switch")); break;
            case MakeWineAction wine:                Add(gains, new(IconOf(wine.MustBeType))); break;
            case AgeWinesAction or AgeOneWineAction: Add(gains, new("age")); break;
            case AgeSpecificWinesAction:             Add(gains, new("age")); break;
            case PlayVisitorAction visitor:          Add(gains, new(Icons.NameOf(visitor.CardType))); break;
            case InnkeeperWorkerAction:              Trade("coin", -1); Add(gains, new("any-visitor")); break;
            case RetrieveWorkerAction worker:        Add(gains, new(worker.GrandeOnly ? "large-worker" : "worker")); break;
            case PlaceOrMoveStarAction:              Add(gains, new("star")); break;
            case TradeOneForOneAction:               Add(gains, new("trade")); break;
            case BuySellFieldsAction:                Add(gains, new("field")); break;
            case SellGrapesAction:                   Add(costs, new("grape-any")); Add(gains, new("sell")); break;
            case SellWineTokenAction:                Add(gains, new("wine-any")); break;
            case FillOrderAction:                    Add(gains, new("fill-order")); break;

            case BuildStructureAction build:
                // The limit is added to whatever Cheaper returns, so a reduction and a limit can
                // stand on one sign. A MaxValue of 0 shows no limit.
                Add(gains, Cheaper("build", build.Discount, Free) with { Value = build.MaxValue > 0 ? $"≤ {build.MaxValue}" : "" });
                break;
            case BuildSpecificStructureAction build: Add(gains, Cheaper(Icons.NameOf(build.StructureType), build.Discount, Free)); break;
            case UpgradeCellarAction cellar:         Add(gains, Cheaper("large-cellar", cellar.Discount, Free)); break;
            // Here the bound is the worker's whole price, so a discount that covers it counts as
            // free.
            case TrainWorkerAction training:         Add(gains, Cheaper("train", training.Discount, ActionController.WorkerPrice)); break;

            case EarnLiraPerCardInHandAction:              ForEach(new("coin", 1), new("any-card")); break;
            case EarnLiraForEmptyFieldsAction lira:        ForEach(new("coin", lira.Amount), new("field")); break;
            case EarnScoreForPlantedFieldsAction score:    ForEach(new("points", score.Amount), new("plant")); break;
            case EarnScoreForStructuresAction score:       ForEach(new("points", score.ScoreAmount), new("cottage", Price: score.ExactValue)); break;
            case EarnScoreForForeignWorkersAction score:   ForEach(new("points", score.ScoreAmount), new("worker", Value: $"{score.MinWorkerAmount}")); break;
            // The number of workers goes to the cost side, which makes this a deal for IsDeal.
            case EarnScoreForWorkerTotalAction score:
                Add(costs, new("worker", Value: $"{score.MinWorkers}+"));
                Add(gains, new("points", score.ScoreAmount));
                break;
        }
    }

    // The player chooses between these later, and learns the price there.
    void Either(List<QLNActionBase> steps)
    {
        // Each alternative is read as an option of its own and gives just its first sign, a cost
        // before a gain: one that pays 2 coins for a card is shown by its coins. An alternative
        // must yield at least one sign, since First throws on none.
        foreach (var signs in steps.Select(step => new OptionSigns(new(default, step))))
        {
            if (gains.Count > 0)
                gains.Add(new("", Value: "/"));
            gains.Add(signs.costs.Concat(signs.gains).First());
        }
    }

    /// <summary>
    /// The side tells the direction, so the sign keeps the bare number: -3 coins is a cost of 3.
    /// Zero lands among the gains.
    /// </summary>
    void Trade(string token, int amount) => Add(amount < 0 ? costs : gains, new(token, Math.Abs(amount)));

    /// <summary>
    /// Three signs that only make sense in this order: what is earned, "×", and the thing that is
    /// counted.
    /// </summary>
    void ForEach(OptionSign gain, OptionSign counted)
    {
        Add(gains, gain);
        Add(gains, new("", Value: "×"));
        Add(gains, counted);
    }

    /// <summary>
    /// Other types take their icon from their own name, so renaming or adding a WineType calls for
    /// an icon to match.
    /// </summary>
    static string IconOf(WineType wine) => wine == WineType.Any ? "make-wine" : "wine-" + wine.ToString().ToLowerInvariant();

    // The icons for cards of several kinds show more than one.
    static OptionSign Cards(CardType kind, int amount) =>
        kind is CardType.Any or CardType.AnyVisitor ? new(Icons.NameOf(kind), Amount: $"{amount}") : new(Icons.NameOf(kind), Times: amount);

    /// <summary>
    /// Below the bound the reduction is shown, even if it is 0. From the bound up, coins already
    /// among the costs are taken as the price and the icon stands alone; without them the sign says
    /// 0. This is why it reads costs and why order matters.
    /// </summary>
    OptionSign Cheaper(string icon, int discount, int free) =>
        discount < free ? new(icon, Sale: discount)
        : costs.Exists(cost => cost.Icon == "coin") ? new(icon)
        : new(icon, Price: 0);

    // The same thing done again stands behind the first.
    static void Add(List<OptionSign> signs, OptionSign sign)
    {
        // Only neighbours merge, and only if they agree in everything but Times: a sign with Times
        // 2 followed by its like with Times 1 becomes 3. Signs with a Number stay apart, so two of
        // 2 coins remain two signs.
        if (signs.Count > 0 && signs[^1] is { Number: 0 } last && last with { Times = sign.Times } == sign)
            signs[^1] = last with { Times = last.Times + sign.Times };
        else
            signs.Add(sign);
    }
}
