using korvo.BaseLogic;
using Vineyard.Client.Frontend;
using Vineyard.Client.Session;
using Vineyard.Client.Table;

namespace Vineyard.Client.Tutorial;

/// <summary>The way into a lesson, from the menu or from the lesson before it.</summary>
public static class TutorialStart
{
    /// <summary>Lets the cards of the place "Learn" start their lessons. Nothing is built before the first one.</summary>
    public static void Offer()
    {
        GameRoads.Instance.StartTutorial = StartTutorial;
        TutorialMenuManager2.Actions[0] = () => (LorvaneSetupTutorialManager.InstanceOrNull ?? Layers.Of(Layer.Tutorial).AddSetupWalk()).Init();
    }

    /// <summary>Resolves when the table is seen. The lesson goes on by itself from there.</summary>
    static Promise StartTutorial(int index) => GameRoads.Instance.OrBackToMenu(async () =>
    {
        var prepared = index >= (int)TutorialManager2.Chapter.ExtendedBoard;
        var record = prepared ? LessonGames.Prepared(index) : LessonGames.New(index);
        await qvTransitionQueueManager.Instance.Played("ToLoadingScreen");
        if (GameHolder.Instance.GetCurrentGameData()?.Data is { MetaGameInfos.GameType: GameType.Tutorial } before)
            GameHolder.Instance.Remove(before.Id);
        GameRoads.Begin(record);

        await GameRoads.Instance.Enter(reloading: prepared, lesson: () =>
        {
            var screen = MainGameScreenManager.Instance;
            if (prepared)
                (TutorialManager2.InstanceOrNull ?? screen.AddBubbleLessons()).Setup(index);
            else
                (TutorialManager.InstanceOrNull ?? screen.AddPanelLessons()).Setup(index);
        });
        _ = prepared ? TutorialManager2.Instance.Open() : TutorialManager.Instance.Open();
    }, "Errors/TutorialMissing");
}
