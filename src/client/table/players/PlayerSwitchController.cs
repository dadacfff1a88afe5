using korvo.Logic.QLN;
using Vineyard.Client.Session;

namespace Vineyard.Client.Table;

/// <summary>Says whose turn it is. Between two people at one screen it hides the table until the second has taken over.</summary>
public sealed class PlayerSwitchController : qvSceneSingleton<PlayerSwitchController>
{
    Deferred? waitDef;
    double offered;

    public required SceneObject Wall { private get; init; }
    public required SceneObject Card { private get; init; }
    public required Button NextButton { get; init; }

    public void Setup(Game game)
    {
        waitDef = null;
        Card.DestroyAllChildren();
        NextButton.Hidden();
        Wall.Active = true;
    }

    public void ShowPlayerInfo(Game game, Guid player) => Show(game, player, onWall: player != MainGameScreenManager.Instance.ActiveLocalPlayer.Id);

    /// <summary>Calls the person whose view is about to be shown, when anybody may be sitting at the screen, and waits for them.</summary>
    public async Promise CallToTheScreen(Game game)
    {
        var (screen, takenOver) = (MainGameScreenManager.Instance, new Deferred());
        Show(game, screen.ActiveLocalPlayer.Id, onWall: true);
        await screen.SetFullCurtain(enter: true, instant: false).InGame();
        SetNextButton(takenOver);
        await ((Promise)takenOver).InGame();
        await screen.SetFullCurtain(enter: false, instant: false).InGame();
    }

    /// <summary>The button comes a moment later: by keys, a second press on the sun would take over unseen, and show the other one's cards.</summary>
    public void SetNextButton(Deferred deferred) => (waitDef, offered) = (deferred, Stage.Clock.Time + Times.Glance);

    public void PressNextButton() => ResolvePromise();

    public void ResolvePromise()
    {
        var waiting = waitDef;
        (waitDef, NextButton.Interactable) = (null, false);
        waiting?.Resolve();
    }

    protected override void Tick()
    {
        if (waitDef != null && MainGameScreenManager.Instance.SkipAnimations)
            ResolvePromise();
        if (waitDef != null && !NextButton.Live && Stage.Clock.Time >= offered)
            NextButton.Hidden(false).Interactable = true;
        Card.Faded(!Wall.Active && InGameMenuManager.Instance.Shown ? 0 : 1);       // a sign over the board doesn't lie over the menu
    }

    void Show(Game game, Guid player, bool onWall)
    {
        MainGameScreenManager.Instance.BlockInput(true);
        Setup(game);
        Wall.Active = onWall;
        Card.DrawHandOver(game.Players[player], ShownGame.ColourOf(player), onWall);
        NextButton.Object.Find<Text>("Label").Words = Term("HandOver/Ready", game.Players[player].Name);
    }
}
