using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Session;
using Vineyard.Client.Table;

namespace Vineyard.Client.Play;

/// <summary>The table as the session knows it.</summary>
sealed class GameScreen(MainGameScreenManager screen) : IGameScreen
{
    public Promise? Show(IDisplay display) => Displays.Start(display);
    public Promise Pose(IInteraction decision, SeatKind seat, SpecificCardType card) => Posing.Pose(decision, seat, card, screen);

    public void Prompt(string? term)
    {
        if (term == null)
            CallToActionController.InstanceOrNull?.Clear();
        else
            CallToActionController.InstanceOrNull?.SetCAllToAction(term);
    }

    public Promise CallToTheScreen(Game game) => PlayerSwitchController.Instance.CallToTheScreen(game);

    public void ClearTable()
    {
        screen.ClearTable();
        screen.UpdateHUDInfos();        // brings the hand: the next question may be a rival's
    }

    public void TakeUp() => screen.TakeUp();
    public Promise Refresh() => screen.UpdateHUDInfos();
    public void DisplayEndGame() => screen.DisplayEndGame();
    public void EndGame(bool toRunning) => screen.EndGame(toRunning);
    public void ExitMenu() => screen.ExitMenu();

    public void Hide()
    {
        screen.Screen.GoToTransition("Exit");
        screen.Object.Active = false;       // a quick panel stays active when it is hidden, and the table would keep pointer and keys from the menu
    }

    public async Promise Enter(bool reloading, Action? lesson, Task parlour)
    {
        var (game, drawsAhead) = (GameHolder.Game, GameRoads.Instance.DrawsAhead);
        screen.Screen.GoToTransition("Enter");
        TopPanelManager.Instance.ChangeState(TopPanelManager.GameState.InGame);
        await screen.InitGameScreen(reloading, tutorial: lesson != null).InGame();
        lesson?.Invoke();
        // The parlour hides the table, whose pictures can wait.
        var seen = screen.Curtain.CurrentTransition == "Enter" ? screen.Curtain.Object : screen.Stage.Content;
        await parlour.AsPromise().InGame();
        if (drawsAhead)
            await seen.DrawAhead().AsPromise().InGame();
        if (drawsAhead)
            _ = DrawTheRest().AsPromise();
        if (lesson == null)
            _ = screen.SetFullCurtain(enter: false, instant: true);      // or the banner would keep a picture of it
        var uncovered = GameRoads.Play("PlayStart").InGame();
        var banner = lesson == null ? GameOverlaysManager.Instance.DoStartAnimation([.. game.PlayerGuidsSorted.Select(id => game.Players[id])]) : null;
        await uncovered;
        if (reloading && banner != null)
            await banner;
    }

    /// <summary>What will be seen later is drawn during the banner, in the order in which it is needed.</summary>
    async Task DrawTheRest()
    {
        var (table, wakeUp, decisions) = (screen.Stage.Content, WakeUpController.Instance, screen.In(Layer.Decisions));
        await table.DrawAhead();
        await screen.MakeAhead();
        await wakeUp.DrawAhead(hiddenToo: true);
        await Task.WhenAll(TemplateHolder.Prepare(), decisions.ReadAhead());
    }
}
