namespace Vineyard.Client.Session;

/// <summary>Has the table show what happens, as long as somebody looks.</summary>
static class Showing
{
    public static Promise Show(IDisplay display)
    {
        CommandLog.Write(display);
        if (display is DisplayStartTutorialCommand tutorial)
            return GameRoads.Instance.StartTutorial?.Invoke(tutorial.TutorialIndex) ?? Deferred.Resolved;
        if (display is DisplayVictoryCommand)
        {
            MessageManager.Instance.Pose(null);
            _ = MessageManager.Instance.ReportToStatistics(GameHolder.Game);
        }
        var scope = GameScope.Current;      // it may end during the start: a notice first lets the last question's answer run, which may be "leave"
        return !GameRoads.Instance.SkipAnimations && GameRoads.Screen?.Show(display) is { } shown ? shown.Within(scope) : Deferred.Resolved;
    }
}
