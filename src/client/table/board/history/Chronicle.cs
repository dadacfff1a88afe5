using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Session;

namespace Vineyard.Client.Table;

/// <summary>One thing that a player has done, and what came and went with it.</summary>
public sealed record Deed(int Year, Guid Player, string Icon, Words Title)
{
    /// <summary>By the icon of what it was.</summary>
    public OrderedDictionary<string, int> Gains { get; } = [];
}

/// <summary>Remembers the moves of the game on the screen in their order, since it was opened.</summary>
public sealed class Chronicle : qvSceneSingleton<Chronicle>
{
    readonly List<Deed> deeds = [];
    /// <summary>What the others have answered to the last visitor.</summary>
    readonly Dictionary<Guid, Deed> answers = [];
    DisplayPlayedVisitorCommand? visitor;
    Guid told;
    int year, beforeTheTurn;
    Game? turn;

    public List<Deed> Of(int year) => deeds.FindAll(deed => deed.Year == year);

    /// <summary>The table is set up again: for another game, or because a turn was taken back.</summary>
    public void Restart()
    {
        var game = GameHolder.Game;
        var kept = told == game.Id ? beforeTheTurn : 0;
        deeds.RemoveRange(kept, deeds.Count - kept);
        EndVisit();
        (told, year, beforeTheTurn) = (game.Id, game.CurrentRoundIndex, kept);
    }

    public void Hear(ICommand command)
    {
        if (turn != TurnStart.Instance.Game)
            (turn, beforeTheTurn) = (TurnStart.Instance.Game, deeds.Count);
        switch (command)
        {
            case DisplayGamePhaseCommand c:
                EndVisit();
                if (c.GamePhase == GamePhase.SpringPhase)
                    year = GameHolder.Game.CurrentRoundIndex;
                break;
            case DisplayWakeUpChartPlacementCommand c: Add(c.PlayerId, "rooster", Term("History/GotUp", c.Selectedindex + 1)); break;
            case DisplayPlacedWorkerCommand c:         Add(c.PlayerId, IconOf(c.Actiontype), TitleOf(c)); break;
            case DisplayPassedCommand c:               Add(c.PlayerId, "pass", Term("Panel/Passed")); break;
            case DisplayPassedUnaskedCommand c:        Add(c.PlayerId, "pass", Term("Panel/Passed")); break;

            case DisplayPlayedVisitorCommand c:
                EndVisit();
                visitor = c;
                break;

            case DisplayBuySellFieldCommand { Bought: true } c: TellPurchase(c.PlayerId); break;
            case DisplayEarnLiraCommand c:              Gain(c.PlayerId, "coin", c.Amount); break;
            case DisplayEarnScoreCommand c:             Gain(c.PlayerId, "victory-point", c.Amount); break;
            case DisplayChangeResidualPaymentCommand c: Gain(c.PlayerId, "income", c.Amount); break;
            case DisplayDrawCardsCommand c:             Gain(c.PlayerId, Icons.NameOf(c.CardType), c.Amount); break;
            case DisplayDiscardCardsCommand c:          LoseCards(c); break;
            case DisplayTrainWorkerCommand c:           Gain(c.PlayerId, "train", 1); break;
            case DisplayGetTemporaryWorkerCommand c:    Gain(c.PlayerId, "worker", 1); break;
            case DisplayBuildStructureCommand c:        Gain(c.PlayerId, Icons.NameOf(c.StructureType), 1); break;
            case DisplayUpgradeCellarCommand c:
                Gain(c.PlayerId, Icons.NameOf(c.Tolarge ? StructureType.LargeCellar : StructureType.MediumCellar), 1);
                break;
            case DisplayBuildStructureCardCommand c:    Gain(c.PlayerId, "build", 1); break;
            case DisplayDestroyStructureCommand c:      Gain(c.PlayerId, "build", -1); break;
            case DisplayPlantCommand c:                 Gain(c.PlayerId, "plant", 1); break;
            case DisplayUprootCommand c:                Gain(c.PlayerId, "plant", -c.Vines); break;
            case DisplayEarnCrushedCommand { ActualValue: > 0 } c: Gain(c.PlayerId, Token.Grape(c.CrushedType, 1).Icon, 1); break;
            case DisplayMakeWineCommand c:              Gain(c.PlayerId, Token.Wine(c.Winetype, 1).Icon, 1); break;
        }
    }

    internal static Words TitleOf(DisplayPlacedWorkerCommand move) =>
        StructureOf(move) is { } structure ? StepWords.Title(structure) : Place.Of(move.Actiontype).Title;

    /// <summary>The structure to which the worker goes, or none when it goes to a place of the board.</summary>
    internal static SpecificCardType? StructureOf(DisplayPlacedWorkerCommand move) => IsStructure(move.Actiontype)
        ? Answering.Game.Players[move.PlayerId].StructureCards[move.Actiontype - ActionSpaceType.StructureSpace1]!.SpecificCardType
        : null;

    static string IconOf(ActionSpaceType type) => IsStructure(type) ? "structure" : Place.Of(type).Icon;
    static bool IsStructure(ActionSpaceType type) => type is >= ActionSpaceType.StructureSpace1 and <= ActionSpaceType.FieldSpace7;

    void Add(Guid player, string icon, Words title)
    {
        EndVisit();
        deeds.Add(new(year, player, icon, title));
    }

    void EndVisit()
    {
        visitor = null;
        answers.Clear();
    }

    // What comes with the evening belongs to no move.
    void Gain(Guid player, string icon, int amount)
    {
        if (!SeasonsManager.Instance.Evening && DeedOf(player) is { } deed && deed.Year == year)
            deed.Gains[icon] = deed.Gains.GetValueOrDefault(icon) + amount;
    }

    /// <summary>The base board has a single place for trade, and names it after selling.</summary>
    void TellPurchase(Guid player)
    {
        if (DeedOf(player) is { Icon: "sell" } deed)
            deeds[deeds.IndexOf(deed)] = deed with { Icon = "field", Title = Term("History/BoughtField") };
    }

    /// <summary>A visitor or an order that was played is no loss. An order's income comes without news of its own.</summary>
    void LoseCards(DisplayDiscardCardsCommand discards)
    {
        var (player, game) = (discards.PlayerId, GameHolder.Game);
        foreach (var type in discards.CardTypes)
        {
            var card = ShownGame.Find<CardRecord>(type);
            if (card == null)
                continue;
            // The rules may have ended the year before its last moves are shown.
            if (!game.ActionSpaces.Concat(game.HistoryList.LastOrDefault()?.ActionSpaces ?? []).Any(WasPlayedAt))
                Gain(player, Icons.NameOf(card.CardType), -1);
            else if (card is OrderRecord order)
                Gain(player, "income", order.ResidualPayment);

            bool WasPlayedAt(ActionSpace space) => space.CardsPlayedForHistory.Zip(space.WhoPlayedForHistory).Contains((type, player));
        }
    }

    /// <summary>The player's latest move, or their answer to somebody else's visitor.</summary>
    Deed? DeedOf(Guid player)
    {
        if (visitor is not { } card || card.PlayerId == player)
            return deeds.FindLast(deed => deed.Player == player);
        if (!answers.TryGetValue(player, out var answer))
            deeds.Add(answers[player] = answer = new(year, player, "any-visitor", StepWords.Title(card.SpecificCardType)));
        return answer;
    }
}
