using korvo.Logic.QLN;
using Vineyard.Client.Decisions;
using Vineyard.Client.Session;
using Vineyard.Client.Table;

namespace Vineyard.Client.Play;

/// <summary>Shows cards that change hands. Those of the player at the screen come into their hand and leave it; those of others are counted.</summary>
public static class CardDisplays
{
    /// <summary>For so many movement times a card that others give up is shown: alone, in a pair, and as one of many.</summary>
    const float Look = 4, ShortLook = 2, Glance = 1;
    /// <summary>So long a panel rises before its first card.</summary>
    const float Rising = 0.5f;

    /// <summary>The visitor that was shown being played. That it leaves the hand is no news.</summary>
    static readonly PerClient<SpecificCardType> played = new(() => SpecificCardType.NONE);

    public static async Promise Draw(Guid playerId, IReadOnlyList<SpecificCardType> cards)
    {
        if (Displays.BringsParents(playerId))
        {
            foreach (var card in cards)
                Give(playerId, card);
            return;
        }
        var panel = Begin(playerId);
        await Wait(Rising);
        foreach (var card in cards)
        {
            Give(playerId, card);
            await Wait(1);
        }
        End(panel);
    }

    public static Promise Play(Guid playerId, SpecificCardType visitor)
    {
        played.Value = visitor;
        return SelectCardController.Instance.ShowCard(playerId, visitor);
    }

    /// <summary>A structure goes from the hand to its place, and nobody has to wait for it.</summary>
    /// <param name="pressed">It flies there from the sun that the player has pressed.</param>
    public static Promise Build(Guid playerId, bool pressed)
    {
        var (panel, stored) = (PanelOf(playerId), MainGameScreenManager.Instance.storedData);
        var shown = stored.Players[playerId];
        shown.StructureCards = [.. Answering.Game.Players[playerId].StructureCards];
        panel.ShowEstate(shown, stored);
        panel.ShowStructures(shown, pressed ? EndTurnButton.Instance.Button.Object : null);
        return Settle(playerId);
    }

    /// <param name="indexes">The cards' places in the hand. Cards with a negative one aren't shown.</param>
    public static async Promise Discard(Guid playerId, IReadOnlyList<SpecificCardType> cards, IReadOnlyList<int> indexes)
    {
        var panel = Begin(playerId);
        // A card that is only turned up passes through the hand unseen: its place lies behind those that were counted.
        var turnedUp = indexes.Count > 0 && indexes[0] >= panel.Shown.Hand.All;
        var caption = Term(turnedUp ? "CardScreen/TurnsUp" : "CardScreen/GivesUp", NameOf(playerId));
        var look = indexes.Count(index => index >= 0) switch { < 2 => Look, 2 => ShortLook, _ => Glance };
        if (!IsOwn(playerId))       // the player at the screen has just chosen them
            await Wait(Rising);
        foreach (var (i, card) in cards.Index())
        {
            if (indexes[i] < 0)
                continue;
            if (!turnedUp)
                Take(playerId, card, indexes[i]);
            var known = IsOwn(playerId) || played.Value == card;
            if (!known)
                SelectCardController.Instance.ShowCard(playerId, card, look * Times.D, caption, followed: indexes.Skip(i + 1).Any(index => index >= 0));
            await Wait(IsOwn(playerId) ? 1 : known ? 0 : look + 2);
        }
        played.Value = SpecificCardType.NONE;
        foreach (var other in Answering.Game.PlayerGuidsSorted.Where(other => other != playerId))       // they may have been a gift
            _ = Settle(other);
        if (cards.Any(card => ShownGame.Find<OrderRecord>(card) != null))
            Deliver(playerId);
        End(panel);
    }

    /// <summary>
    /// Shows a hand after cards have come or gone in another way: planted, built, uprooted, given. The game is ahead, so what later displays will
    /// show is counted back.
    /// </summary>
    public static Promise Settle(Guid playerId)
    {
        List<SpecificCardType> held = [.. Answering.Game.Players[playerId].CardHand];
        foreach (var next in MessageManager.Instance.GetQueuedDisplays())
            switch (next)
            {
                case DisplayDrawCardsCommand c when c.PlayerId == playerId:         c.Newcards.ForEach(card => held.Remove(card)); break;
                case DisplayDiscardCardsCommand c when c.PlayerId == playerId:      held.AddRange(c.CardTypes); break;
                case DisplayStealCardCommand c when c.StealingPlayerId == playerId: held.Remove(c.SpecificCardType); break;
                case DisplayStealCardCommand c when c.VictimPlayerId == playerId:   held.Add(c.SpecificCardType); break;
            }
        if (IsOwn(playerId))
        {
            List<SpecificCardType> fan = [.. HandCardController.Instance.Cards.Select(card => card.SpecificType)];
            foreach (var card in Beyond(fan, held))
                Take(playerId, card, fan.Count);
            foreach (var card in Beyond(held, fan))
                Give(playerId, card);
        }
        PanelOf(playerId).ShowHand(held);       // the hand may have been out of step with it
        return Deferred.Resolved;

        static List<SpecificCardType> Beyond(List<SpecificCardType> cards, List<SpecificCardType> others)
        {
            var left = others.ToList();
            return cards.FindAll(card => !left.Remove(card));
        }
    }

    /// <summary>With an order its wines go, and its income comes.</summary>
    static void Deliver(Guid playerId)
    {
        var (panel, now, stored) = (PanelOf(playerId), Answering.Game.Players[playerId], MainGameScreenManager.Instance.storedData);
        var shown = stored.Players[playerId];
        (shown.RedWines, shown.WhiteWines, shown.BlushWines, shown.SparklingWines) =
            ([.. now.RedWines], [.. now.WhiteWines], [.. now.BlushWines], [.. now.SparklingWines]);
        panel.ShowEstate(shown, stored);
        if (now.ResidualPayment - panel.Shown.Income is var more and not 0)
            panel.EarnResidual(more);
    }

    public static async Promise Steal(Guid thief, Guid victim, SpecificCardType card, int index)
    {
        var panel = Begin(thief);
        VisitorChoiceController.Instance.Setup(WorkerType.Innkeeper, rival: IsOwn(thief) ? null : thief);
        if (!IsOwn(victim))
            Take(victim, card, index);
        await Wait(1);
        if (IsOwn(victim))
        {
            Take(victim, card, index);
            SelectCardController.Instance.ShowCard(victim, card, Look * Times.D, Term("CardScreen/Takes", NameOf(thief)));
            await Wait(Look);
        }
        Give(thief, card);
        await Wait(2);
        End(panel);
        VisitorChoiceController.Instance.Setup(WorkerType.Normal);
    }

    static PlayerInfo Begin(Guid playerId)
    {
        var panel = PanelOf(playerId);
        MainGameScreenManager.Instance.BlockInput(true);
        panel.HighlightPlayerInfo();
        return panel;
    }

    static void End(PlayerInfo panel)
    {
        _ = panel.StopHighlight();
        MainGameScreenManager.Instance.BlockInput(false);
    }

    static void Give(Guid playerId, SpecificCardType card)
    {
        if (IsOwn(playerId))
            _ = HandCardController.Instance.DrawCard(card);
        else
            PanelOf(playerId).DrawCard(card);
    }

    static void Take(Guid playerId, SpecificCardType card, int index)
    {
        if (IsOwn(playerId))
            _ = HandCardController.Instance.DiscardCard(card, index);
        else
            PanelOf(playerId).DiscardCard(card);
    }

    static Promise Wait(float movements) => GameScope.Pause(movements * Times.D);
    static bool IsOwn(Guid playerId) => playerId == Answering.Player.Id;
    static string NameOf(Guid playerId) => Answering.Game.Players[playerId].Name;
    static PlayerInfo PanelOf(Guid playerId) => PlayerInfoController.Instance.GetPlayerInfo(playerId);
}
