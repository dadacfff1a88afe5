/*
 * Lets the player choose wines to age, sell or give up, and animates wines that age, arrive or
 * leave. Setup fixes the task through ageWine, sell and the limits on value, kind and number; with
 * both flags false, wines are given up. A press goes through SelectWine to UpdateButtons, which
 * checks the number and asks WhyNot about the chosen wines, and ShowDeal then foresees the result
 * of the action in Asked. Aged and MovesUp work out where an ageing wine can go when the next
 * place is occupied.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Table;
using static Vineyard.Client.Cards.Pieces;

namespace Vineyard.Client.Decisions;

/// <summary>Picking wines to age, to give up or to sell. It also shows wines ageing, coming and leaving.</summary>
public sealed class SelectWineInteraction : Interaction<SelectWineInteraction>
{
    const string Sound = "AgingBottleWine";

    readonly List<Token> selectedWines = [];
    int minValue, minCount, maxCount;
    WineType wineType;
    bool ageWine, sell;

    public required TokenRack Cellar { private get; init; }

    public void Setup(int minValue, WineType wineType, bool ageWine, bool sell, int minCount, int maxCount)
    {
        (this.minValue, this.wineType, this.ageWine, this.sell, this.minCount, this.maxCount) = (minValue, wineType, ageWine, sell, minCount, maxCount);
        selectedWines.Clear();
        Pose(ageWine ? "age" : "wine-any", ageWine ? "Decision/TitleAgeWine" : sell ? "Actions/W_SellWineToken" : "Decision/TitleGiveUpWine");
        UpdateButtons();
        DimBoard();
    }

    public void SelectWine(Token wine)
    {
        // With a maximum of one, another wine replaces the chosen one, while pressing the chosen
        // one again still takes it back.
        if (maxCount == 1 && !selectedWines.Contains(wine))
            selectedWines.Clear();
        Toggle(selectedWines, wine);
        UpdateButtons();
        // If minCount and maxCount differ the player may want more wines, so only a fixed number
        // leads on.
        if (minCount == maxCount)
            Answering.LeadToTheSun();
    }

    public Promise AnimateAgeWines(Guid playerId, bool[] newReds, bool[] newWhites, bool[] newBlush, bool[] newSparkling)
    {
        Known = false;      // wines age unasked
        return Stored(playerId).HasAnyWine()
            ? AnimateAgeing(playerId, Cellar, Cellar.Ageing(Stored(playerId), newReds, newWhites, newBlush, newSparkling), "Decision/TitleAgeWines", Sound,
                () => (Player.RedWines, Player.WhiteWines, Player.BlushWines, Player.SparklingWines) =
                    ([.. newReds], [.. newWhites], [.. newBlush], [.. newSparkling]))
            : Deferred.Resolved;
    }

    /// <param name="value">Where a new wine arrives. For one that ages it is the value before the step, as the rules report it.</param>
    public Promise AnimateSingleWine(Guid playerId, WineType type, int value, bool doAge)
    {
        var wine = Token.Wine(type, value);
        if (doAge)
            return AnimateAgeing(playerId, Cellar, [wine], "Decision/TitleAgeWine", Sound, () =>
            {
                // With a reported value of 4, the wine leaves 4 and is stored at 5.
                wine.Put(Player, false);
                Token.Wine(type, value + 1).Put(Player, true);
            });
        return Animate(playerId, new(wine.Icon, "Mat/Cellar")
        {
            Draw = () =>
            {
                Cellar.Show(Player);
                Tell("Decision/Gains", wine.Thing);
            },
            Changes = [() => Hear(Cellar.FadeIn(wine, Step), Sound)],
            Store = () => wine.Put(Player, true),
        });
    }

    public Promise AnimateDiscardWine(Guid playerId, WineType type, int value) =>
        AnimateRemoval(playerId, Cellar, [Token.Wine(type, value)], "wine-any", "Decision/TitleGiveUpWine", Sound);

    protected override void Listen() => Cellar.Pressed += SelectWine;

    /// <summary>
    /// The action has to match the task given to Setup, since the foreseen gains come from it.
    /// Among the ageing actions, maxCount decides between one wine and several.
    /// </summary>
    QLNActionBase Asked => sell ? new SellWineTokenAction() : !ageWine ? new DiscardWineAction { WineType = wineType, MinValue = minValue }
        : maxCount > 1 ? new AgeSpecificWinesAction { MaxCount = maxCount } : new AgeOneWineAction();

    List<int> Chosen => [.. Token.Pairs(selectedWines)];

    void UpdateButtons()
    {
        // Coming holds the places that ageing wines will reach, without those where the player
        // already has a wine.
        Cellar.Show(Player, MarkOf, new()
        {
            PressesShut = true,
            Coming = ageWine ? [.. selectedWines.Select(Aged).Where(wine => !wine.IsWith(Player))] : [],
            Band = row => (minValue > 1 || wineType != WineType.Any) && IsOfKind(row) ? minValue : null,
            Worth = row => sell ? Points(ActionController.WineTokenScore((WineType)row), 28) : null,
        });
        var enough = selectedWines.Count >= minCount && selectedWines.Count <= maxCount;
        View.Aside(
            wineType == WineType.Any ? null : Tag(Token.Wine(wineType, 1).Title, Tone.Note),
            minValue > 1 ? Tag(Term("Cellar/OrMore", minValue), Tone.Note) : null,
            maxCount > 1 ? Count(selectedWines.Count, maxCount, enough, upTo: minCount < maxCount) : null);

        var why = selectedWines.Select(WhyNot).FirstOrDefault(words => !words.IsEmpty);
        // A wine that breaks a condition is reported before a wrong number. With too few chosen
        // the message gives minCount, with too many maxCount.
        ShowDeal(!why.IsEmpty ? Tag(why, Tone.Bad) : enough ? null : WrongCount(selectedWines.Count, selectedWines.Count < minCount ? minCount : maxCount));
        var verb = ageWine ? "Decision/DoAge" : sell ? "Decision/DoSell" : "Decision/DoGiveUp";
        Arm(enough && why.IsEmpty, verb, DoSelection);
    }

    void DoSelection() => Answer(Chosen);

    void ShowDeal(Piece? why)
    {
        var (give, from) = (Token.Things(selectedWines), ageWine ? Term("Decision/YouChoose") : default);
        if (why != null)
            View.NoDeal(give, why, from);
        else if (ageWine)
        {
            // Wines that can't move fall out of aged, and the shorter list brings up CannotAge.
            // The deal is still offered, because a wine may have to be named even if none can age.
            var aged = selectedWines.Where(wine => Aged(wine) != wine).Select(Aged).ToList();
            var stays = aged.Count < selectedWines.Count ? Tag(Term("Cellar/CannotAge"), Tone.Say) : null;
            View.Deal(give, [.. Token.Things(aged), stays, .. Gains(Foresee(Asked, Chosen))], from, Term("Decision/Then"));
        }
        else
            ShowPrice(give, Foresee(Asked, Chosen));
    }

    /// <summary>
    /// A stuck wine is shut when ageing. With wines at 4 and 5, and a free 6 that the cellar
    /// allows, the 4 is shut if maxCount is 1, because only the 5 can move, but may be chosen if it
    /// is 2, because both can move together.
    /// </summary>
    Mark MarkOf(Token wine) => selectedWines.Contains(wine) ? WhyNot(wine).IsEmpty ? Mark.Chosen : Mark.Bad
        : WhyNot(wine).IsEmpty && !(ageWine && IsStuck(wine)) ? Mark.May : Mark.Shut;

    /// <summary>The wine can't age, whatever is chosen with it, but another one can. If none can, one has to be named all the same.</summary>
    bool IsStuck(Token wine) => !MovesUp(wine, maxCount) && Cellar.Places.Any(other => other.IsWith(Player) && MovesUp(other, maxCount));

    /// <param name="together">How many neighbours may move up together.</param>
    bool MovesUp(Token wine, int together) => together > 0 && wine.Value < ActionController.CellarValue(9, ignoreCellar: false, Player)
        && wine with { Value = wine.Value + 1 } is var next && (!next.IsWith(Player) || MovesUp(next, together - 1));

    /// <summary>Where a chosen wine will lie.</summary>
    Token Aged(Token wine)
    {
        // Ageing one wine may count several times, which the action being completed tells;
        // otherwise there is one step. The loop stops early when the wine can go no further.
        var steps = Answering.Game.RoundDescription.ActionToComplete is AgeOneWineAction { times: > 1 and var times } ? times : 1;
        for (; steps > 0 && MovesUpNow(wine); steps--)
            wine = wine with { Value = wine.Value + 1 };
        return wine;

        // A wine may step onto an occupied place if the wine there is chosen too and can itself
        // move. With 4 and 5 chosen and 6 free, the 4 goes to 5; chosen alone, it stays. The
        // recursion ends at the first neighbour that isn't chosen.
        bool MovesUpNow(Token wine) => MovesUp(wine, 1)
            || wine with { Value = wine.Value + 1 } is var next && selectedWines.Contains(next) && MovesUpNow(next);
    }

    bool IsOfKind(int type) => wineType == WineType.Any || type == (int)wineType;

    /// <summary>
    /// Kind is tested before value, and empty words mean that the wine may be chosen.
    /// </summary>
    Words WhyNot(Token wine) =>
        !IsOfKind(wine.Type) ? Term("Cellar/WrongKind", Token.Wine(wineType, 1).Title) : wine.Value < minValue ? Term("Cellar/TooLow", minValue) : default;
}
