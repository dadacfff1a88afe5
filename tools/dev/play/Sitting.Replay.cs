using korvo.Logic.QLN.AI;
using Vineyard.Client.Session;
using Vineyard.Client.Toolkit;
using Vineyard.Scene;

namespace Vineyard.Dev;

// A game that computers have played before, as those see it who only look on.
partial class Sitting
{
    /// <summary>It ends as it did then, or is left in the middle. What is shown is compared at each question, as in any other game.</summary>
    void WatchReplay()
    {
        var played = new RandomGame(setup.Seed);
        played.Play(new UctAI(played.Game, DifficultyLevel.Easy));
        var (moves, seen) = (played.Answers.Actions.Count, given.Count);
        var enough = seen + (random.Next(2) == 0 ? moves : random.Next(moves));
        (leaving, leftEnded) = (false, false);

        Messages.DisplayReplayGame(GameDownloader.ReplayOf(played.Recorded()));
        AwaitGame();
        for (host.Step(); !(Person.Game.MetaGameInfos.GameEnded ? Messages.Idle : given.Count >= enough); host.Step())
        {
            CountErrors();
            if (GoOn() is { } button)
                Try(() => ReadAndPress(button));
            else if (random.Next(200) == 0)
                LookClosely();
            if (Now - lastCommand > LongestSilence)
                throw new Fault(FaultKind.Stuck, "The replay doesn't go on");
        }
        if (Person.Game.MetaGameInfos.GameEnded)
        {
            if (Replica.Json(Person.Game) != Replica.Json(played.Game))
                Count(FaultKind.Difference, "The replay ends otherwise than the game");
            LeaveEndedGame();
            return;
        }
        // The key first closes what is open. The game may end meanwhile.
        for (var keys = 0; keys < 8 && !YesNoActionPanelManager.Instance.Active; keys++, host.Run(0.5))
            host.Type(Key.Escape);
        person.Press("YesNoPanel/Yes");
        AwaitMenu();
    }

    void LookClosely()
    {
        // By a key of its own: while a move is shown, the frame may be on what can't be pressed.
        if (person.Pad)
            host.Type(GamepadButton.North);
        else if (person.Keys)
            host.Type(Key.Space);
        else if (person.Offered("Replay/Pause") is { } pause)
            host.Click(pause.Centre);       // at once: the game may be about to end
        if (!ReplayPlayer.Instance.Playing && person.Await(() => Messages.Idle, LongestSilence) && InGame && !Person.Game.MetaGameInfos.GameEnded)
        {
            person.Await(() => host.Stage.Tweens.Count == 0, seconds: 2);
            foreach (var difference in Checks.Differences(Person.Game).ToList())
                Count(FaultKind.Difference, $"{difference} in a replay, at {Messages.OpenDecision} after {given[^1]}");
            host.Run(0.5);      // sooner it would be a double click on the other button
            person.Press("Replay/Play");
        }
    }
}
