/*
 * Runs a real client headless for tests and plays a local game on it. The constructor sets the
 * global switches and steps once; Start then seats the players, and PlayUntil drives frames until
 * a condition holds. In each frame it answers for the person if one is asked, and otherwise
 * presses on. Live, Messages and Root read static holders, so they need a Sitting that has been
 * constructed.
 */
using korvo.BaseLogic;
using korvo.Logic.QLN;
using korvo.Logic.QLN.AI;
using Vineyard.Client.Menus;
using Vineyard.Client.Session;
using Vineyard.Client.Table;
using Vineyard.Dev;

namespace Vineyard.Client.Tests.Session;

/// <summary>A client with a local game, with or without its screens. People answer at random, past the views.</summary>
sealed class Sitting : IDisposable
{
    readonly RandomAI person = new(new SubtractiveRandom(5));

    public Sitting(bool screens = true)
    {
        Preferences.Speed.Value = 4;
        if (screens)
            Screens.Build(Host.Stage);
        else
            Host.Stage.Content.AddSession();
        TurnStart.Instance.Saves = screens;
        PastTheViews.LetComputersPlayAtRandom();
        GameRoads.Instance.DrawsAhead = false;
        Messages.CommandStarted += Started.Add;
        Host.Step();
    }

    public Headless Host { get; } = new() { FrameTime = 0.1f };
    public List<ICommand> Started { get; } = [];

    public static MessageManager Messages => MessageManager.Instance;
    public static MainGameScreenManager Root => MainGameScreenManager.Instance;
    public static Game Live => GameHolder.Game;

    /// <summary>A person's decision is on the table.</summary>
    public static bool Asked => Messages is { Idle: true, OpenDecision: { } open } && GameHolder.Current.KindOf(open.PlayerId) == SeatKind.Person;

    /// <summary>
    /// The + 1 keeps seat 0 from getting Guid.Empty, which the wake-up chart uses for a free row.
    /// </summary>
    public static Guid Id(int number) => new(number + 1, 0, 0, new byte[8]);

    /// <summary>The game without its dates and versions.</summary>
    public static string StateOf(Game game)
    {
        // The parts that differ between equal games are blanked on the copy, so two runs can be
        // compared as text.
        var copy = game.PrivateCopy();
        (copy.MetaGameInfos, copy.AllCards) = (new(), null!);
        return JsonHelper.Serialize(copy);
    }

    /// <param name="seats">A letter each: p for a person, c for a computer.</param>
    public Sitting Start(string seats, int seed = 1, bool expansion = false, string personName = "Ada")
    {
        // Computers are numbered by their count up to their own seat: in "cpc", seat 0 gets 1 and
        // seat 2 gets 2.
        var computer = new MenuPlayer { Name = "Pino (easy)" };
        var players = seats.Select((kind, seat) => new PlayerIdNamePic
        {
            Id = Id(seat), Name = kind == 'c' ? computer.Numbered(seats[..(seat + 1)].Count(other => other == 'c')).Name : personName,
        }).ToList();
        Guid[] people = [.. players.Where((_, seat) => seats[seat] == 'p').Select(player => player.Id)];
        PastTheViews.Start(Id(100 + seed), players, people, seed, extended: expansion, structureCards: expansion);
        Host.Step();
        return this;
    }

    /// <summary>Plays on, and presses what only waits for a press, until something holds.</summary>
    public Sitting PlayUntil(Func<bool> holds)
    {
        // The condition is tested before each frame, so one that already holds costs no step. The
        // frame limit turns a hang into a failure that names the running command.
        for (var frame = 0; !holds(); frame++)
        {
            if (frame == 200_000)
                Assert.Fail($"Stuck in {Messages.Running}\n{OpenPromises.Describe()}");
            if (Asked)
                Answer();
            else
                PastTheViews.PressOn();
            Host.Step();
        }
        return this;
    }

    public Sitting PlayUntilAsked<T>() where T : IInteraction => PlayUntil(() => Asked && Messages.OpenDecision is T);

    public void Answer() => PendingQuestion.Ask(person, Live, Messages);

    public void Dispose() => Host.Dispose();
}
