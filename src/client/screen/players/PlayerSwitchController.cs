/*
 * Covers the table at a change of turn and holds the game until the next player is ready.
 * ShowPlayerInfo draws the card, SetNextButton then hands over the deferred that the game waits
 * on, and a press or skipped animations resolve it. ShowPlayerInfo has to come first, because
 * Setup forgets the deferred and hides the button.
 */
using korvo.Logic.QLN;

namespace Vineyard.Client.Table;

/// <summary>Says whose turn it is. Between two people at one screen it hides the table until the second has taken over.</summary>
public sealed class PlayerSwitchController : qvSceneSingleton<PlayerSwitchController>
{
    /// <summary>
    /// Null while nobody waits.
    /// </summary>
    Deferred? waitDef;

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

    public void ShowPlayerInfo(Game game, Guid player)
    {
        var screen = MainGameScreenManager.Instance;
        // Input is still blocked when this method returns.
        screen.BlockInput(true);
        Setup(game);
        // Setup has raised the wall; it stays only if the turn goes to somebody other than the
        // active local player.
        Wall.Active = player != screen.ActiveLocalPlayer.Id;
        Card.DrawHandOver(game.Players[player], Cards.ShownGame.ColourOf(player), onWall: Wall.Active);
        NextButton.Object.Find<Text>("Label").Words = Term("HandOver/Ready", game.Players[player].Name);
    }

    public void SetNextButton(Deferred deferred)
    {
        waitDef = deferred;
        NextButton.Hidden(false).Interactable = true;
    }

    public void PressNextButton() => ResolvePromise();

    public void ResolvePromise()
    {
        // Cleared before it is resolved, so a second press finds null, and a deferred set by the
        // code that continues isn't wiped out.
        var waiting = waitDef;
        (waitDef, NextButton.Interactable) = (null, false);
        waiting?.Resolve();
    }

    protected override void Tick()
    {
        if (waitDef != null && MainGameScreenManager.Instance.SkipAnimations) ResolvePromise();
    }
}
