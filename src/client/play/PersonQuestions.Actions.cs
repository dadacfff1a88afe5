/*
 * Decides which panel a person gets for picking one of several actions, and opens it. PanelOf only
 * reads the request and the game, and SelectAction turns its result into the call that shows the
 * panel and returns its promise.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Session;
using Vineyard.Client.Table;
using static korvo.Logic.QLN.SpecificCardType;

namespace Vineyard.Client.Play;

/// <summary>The panels on which one of several actions is picked.</summary>
public enum ActionPanel { Spring, Fall, Papa, Farmer, List, Visitor }

public static partial class PersonQuestions
{
    /// <summary>The first line that fits holds.</summary>
    public static ActionPanel PanelOf(InteractionSelectActionCommand pick, Game game)
    {
        // The extended board has its own order of tests, because there the season alone doesn't
        // settle the panel. In spring, a pick without a card always gets the Spring panel on the
        // plain board, but on the extended one only if it offers two draws; otherwise it gets the
        // list.
        var (card, phase) = (GameLogicController.SafeSpecificCardType(game, pick.Fromcard), game.GamePhase);
        if (!game.HasOption(LorvaneOptions.ExtendedBoard))
        {
            return phase == GamePhase.SpringPhase || card == S_Organizer ? ActionPanel.Spring
                 : phase == GamePhase.StartPhase                         ? ActionPanel.Papa
                 : phase == GamePhase.FallPhase                          ? ActionPanel.Fall
                 : card == NONE                                          ? ActionPanel.List
                 : ActionPanel.Visitor;
        }

        // The pattern fits exactly two actions, both draws; three draws or a single one fail it.
        var twoDraws = card == NONE && pick.Actions is [{ Type: ActionType.Draw }, { Type: ActionType.Draw }];
        return pick.FromWorker == WorkerType.Farmer                                       ? ActionPanel.Farmer
             : twoDraws && phase == GamePhase.SpringPhase                                 ? ActionPanel.Spring
             : twoDraws && phase == GamePhase.FallPhase                                   ? ActionPanel.Fall
             : card == S_Organizer                                                        ? ActionPanel.Spring
             : phase == GamePhase.StartPhase                                              ? ActionPanel.Papa
             : card == NONE || card.ToString().StartsWith("T_", StringComparison.Ordinal) ? ActionPanel.List
             : ActionPanel.Visitor;
    }

    static Promise SelectAction(InteractionSelectActionCommand pick, SpecificCardType card) => PanelOf(pick, GameHolder.Game) switch
    {
        ActionPanel.Spring => Choices.ShowSpringChoice(),
        ActionPanel.Fall   => Choices.ShowFallChoice(ActionController.AsksForCottage(GameHolder.Game, GameHolder.Game.Players[pick.PlayerId])),
        ActionPanel.Papa   => OfferPapasGift(GameHolder.Game.Players[pick.PlayerId]),
        ActionPanel.Farmer => Choices.ShowFarmerChoice(pick.Actions),
        ActionPanel.List   => ListActions(pick.Actions),
        _                  => Visitor.Setup(card, pick.Actions, 1),
    };

    static Promise ListActions(List<QLNActionBase> actions)
    {
        // On the extended board the card selection is closed first. Its promise isn't awaited, so
        // the list opens meanwhile.
        if (GameHolder.Game.HasOption(LorvaneOptions.ExtendedBoard))
            SelectCardController.Instance.Clear(instant: false);
        return Choices.ShowChoice(actions, 1);
    }

    static Promise OfferPapasGift(Player player)
    {
        // The curtain is started but not waited for. The buttons are enabled only once the parents
        // have been shown, so no gift can be picked before that.
        Screen.SetCurtain(enter: true, instant: false);
        return ParentController.Instance.ShowParents(player.MamaCard, player.PapaCard).InGame().Then(ParentController.Instance.EnableButtons);
    }
}
