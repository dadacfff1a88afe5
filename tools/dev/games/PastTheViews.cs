using korvo.BaseLogic;
using korvo.Logic.QLN;
using korvo.Logic.QLN.AI;
using Vineyard.Client.Session;
using Vineyard.Client.Table;

namespace Vineyard.Dev;

/// <summary>A local game in a client without the way through its menus and buttons: for tools and tests that need a table quickly.</summary>
static class PastTheViews
{
    public static void LetComputersPlayAtRandom()
    {
        var computers = AIHolder.Instance;
        computers.ThinksInFrame = true;
        for (var i = 0; i < computers.AITemplates.Count; i++)
            computers.AITemplates[i] = game => new RandomAI(game);
    }

    /// <param name="people">All other players are computers.</param>
    public static void Start(Guid game, List<PlayerIdNamePic> players, Guid[] people, int seed, bool extended, bool structureCards)
    {
        var options = new QLNAdditionalData { RandomSeed = seed, Brambling = extended, LorvaneOptions = [extended, structureCards, structureCards, false] };
        Guid[] computers = [.. players.Select(player => player.Id).Except(people)];
        MessageManager.Instance.DisplayStartGame(true, GameType.Local, computers, players, people, game, 3600, options);
    }

    /// <summary>Presses what only waits for a press.</summary>
    public static void PressOn()
    {
        if (MessageManager.Instance.Running is DisplayCardDrawWarningCommand)
            EndTurnButton.Instance.EndTurn();
        else if (PlayerSwitchController.InstanceOrNull is { NextButton: { Live: true, Interactable: true } } handOver)
            handOver.PressNextButton();
        else if (Vineyard.Client.Toolkit.YesNoActionPanelManager.InstanceOrNull is { Active: true } notice)
            notice.DoAction1();
    }
}
