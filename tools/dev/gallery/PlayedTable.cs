using korvo.BaseLogic;
using korvo.Logic.QLN;
using korvo.Logic.QLN.AI;
using Vineyard.Client;
using Vineyard.Client.Session;

namespace Vineyard.Dev;

/// <summary>A client in which one person and some computers play at random, past the views: the quick way to a full table.</summary>
sealed class PlayedTable : IDisposable
{
    static readonly string[] Names = ["Marta", "Bruno", "Cosima", "Teodoro", "Nilde", "Pinuccio della Valle Lunga"];

    readonly PlayersFolder folder = new();
    RandomAI person = NewPerson();
    short games;

    public PlayedTable(int width, int height, bool compact = false)
    {
        Host = new(width, height) { DrawsAtTheEnd = false };
        Preferences.DesktopViewEnabled.On = !compact;
        Screens.Build(Host.Stage);
        GameRoads.Instance.DrawsAhead = false;
        Host.Step();
    }

    public Scene.Headless Host { get; }

    public static MessageManager Messages => MessageManager.Instance;
    public static bool Asked => Messages is { Idle: true, OpenDecision: { } open } && GameHolder.Current.LocalPlayers.Contains(open.PlayerId);

    /// <param name="atRandom">Else the computers are the easy ones, and think on the pool.</param>
    public void Start(int seats, bool extended, bool structureCards, int seed = 1, bool atRandom = true)
    {
        person = NewPerson();
        if (atRandom)
            PastTheViews.LetComputersPlayAtRandom();
        var players = Names[..seats].Select((name, seat) =>
            new PlayerIdNamePic { Id = new(seat + 1, 0, 0, new byte[8]), Name = name, ImageUrl = $"qln_{seat}" }).ToList();
        PastTheViews.Start(new(seed, ++games, 0, new byte[8]), players, [players[0].Id], seed, extended, structureCards);
        Host.Step();
    }

    /// <summary>Plays on, and presses what only waits for a press, until something holds.</summary>
    /// <param name="looks">The seconds that the person takes for a decision.</param>
    public void PlayUntil(Func<bool> holds, double looks = 0)
    {
        for (var end = Host.Stage.Clock.Time + 20_000; !holds(); Host.Step())
        {
            if (Host.Stage.Clock.Time > end)
                throw new TimeoutException($"Stuck in {Messages.Running}\n{Client.Toolkit.OpenPromises.Describe()}");
            if (AIHolder.Instance.Thinking)
                Thread.Sleep(10);
            if (Asked)
                Host.Run(looks);
            if (Asked)
                PendingQuestion.Ask(person, GameHolder.Game, Messages);
            else
                PastTheViews.PressOn();
        }
    }

    public void PlayUntilAsked<T>(int year = 1, Season season = Season.Spring) where T : IInteraction => PlayUntil(() =>
        Asked && Messages.OpenDecision is T && GameHolder.Game.CurrentRoundIndex + 1 >= year && GameHolder.Game.CurrentSeason() >= season);

    static RandomAI NewPerson() => new(new SubtractiveRandom(5));

    public void Dispose()
    {
        Host.Dispose();
        folder.Dispose();
    }
}
