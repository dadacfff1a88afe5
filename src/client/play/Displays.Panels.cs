/*
 * Plays the displays that change a player's panel or put a worker in its place. Amounts go through
 * Count, which blocks input, lifts the panel, spreads the steps over time and releases both at the
 * end. The promises let the caller wait until a display has been seen; null means there is nothing
 * to wait for.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Session;
using Vineyard.Client.Table;

namespace Vineyard.Client.Play;

// Changes on a player's panel, and workers that leave it.
static partial class Displays
{
    /// <summary>Lifts the panel and changes it step by step. Many steps take no longer than three, and what is paid no longer than two.</summary>
    static async Promise Count(Guid playerId, int amount, Action<PlayerInfo, int> step, string? soundOfGain = null)
    {
        var panel = PlayerInfoController.Instance.GetPlayerInfo(playerId);
        if (BringsParents(playerId))
        {
            // The whole amount comes in one call here, so a step must cope with any number, not
            // just 1 or -1.
            step(panel, amount);
            return;
        }
        Screen.BlockInput(true);
        panel.HighlightPlayerInfo();
        if (amount > 0 && soundOfGain != null)
            Audio.PlaySound(soundOfGain);
        var (rising, further) = (D / 2, Math.Max(0, Math.Abs(amount) - 1));
        // The steps after the first share at most 2 D for a gain and 1 D for a payment. A gain of
        // 5 has 4 further steps at D / 2 each, a payment of 5 has them at D / 4. The inner Max
        // avoids dividing by zero for a single step.
        var pace = D * Math.Min(1, (amount > 0 ? 2f : 1) / Math.Max(1, further));
        for (var i = 0; i < Math.Abs(amount); i++)
            GameScope.After(rising + i * pace, () => step(panel, Math.Sign(amount)));
        await GameScope.Pause(rising + further * pace + D);
        _ = panel.StopHighlight();
        Screen.BlockInput(false);
    }

    static Promise ReceiveIncome(Guid playerId, int amount)
    {
        if (GameHolder.Current.LocalPlayers.Contains(playerId))
            CallToActionController.Instance.SetCAllToAction("C2AIncome");
        else
            CallToActionController.Instance.WaitFor(playerId);
        return Count(playerId, amount, (panel, step) => panel.EarnLira(step));
    }

    static async Promise PaySoldato(Guid payerId, Guid ownerId)
    {
        var payer = PlayerInfoController.Instance.GetPlayerInfo(payerId);
        Screen.BlockInput(true);
        payer.HighlightPlayerInfo();
        GameScope.After(D / 2, () => payer.EarnLira(-1));
        // As long as Count takes for one coin, so the owner's gain starts only after the payment
        // has been seen.
        await GameScope.Pause(1.5f * D);
        _ = payer.StopHighlight();
        await Count(ownerId, 1, (owner, step) => owner.EarnLira(step));
    }

    static Promise? PassUnasked(Guid playerId)
    {
        PlayerInfoController.Instance.GetPlayerInfo(playerId).Pass();
        return null;
    }

    /// <summary>Vines that are uprooted are simply gone from the field.</summary>
    static Promise Uproot(Guid playerId)
    {
        var (panel, now, shown) = (PlayerInfoController.Instance.GetPlayerInfo(playerId), Game.Players[playerId], Screen.storedData.Players[playerId]);
        // Only the vines are taken over, as copies, so that later moves in the game don't show
        // early through these lists.
        shown.FieldsVine = [.. now.FieldsVine.Select(vines => vines.ToList())];
        panel.ShowEstate(shown, Screen.storedData);
        return CardDisplays.Settle(playerId);
    }

    static async Promise PlaceWorker(DisplayPlacedWorkerCommand move)
    {
        if (Chronicle.StructureOf(move) is not { } card)
        {
            var space = BoardActionController.Instance.GetAction(move.Actiontype)
                ?? throw new InvalidOperationException($"The board has no place for {move.Actiontype}");
            await space.PlaceWorker(move.PlayerId, move.Fromindex, move.Toindex).InGame();
            return;
        }

        var (player, plan) = (Game.Players[move.PlayerId], PlantController.Instance);
        // With the plan closed, a shown player's worker goes to the card on the panel. Otherwise
        // the plan has to show this player before the worker is placed on it.
        if (!plan.ShowPlan && IsShown(player.Id))
        {
            await PlayerInfoController.Instance.PlaceWorker(player.Id, card, move.Fromindex).InGame();
            return;
        }
        if (plan.ShowPlan)
            plan.SetCurrentPlayer(player);
        else
            await plan.TogglePersonalPlanWithPromise(player).InGame();
        await plan.PlaceWorker(player.Id, card, move.Fromindex).InGame();
    }
}
