using korvo.Logic.QLN;
using Vineyard.Client.Session;

namespace Vineyard.Client.Table;

// Setting the screen up for a game, and putting all its views in step with it.
public sealed partial class MainGameScreenManager
{
    const float NarrowWindow = 1.35f;

    bool firstLoad = true;

    /// <summary>Raised with the game for which the screen has been set up: chat, profiles and lessons follow it.</summary>
    public event Action<GameData>? SetUpFor;

    /// <summary>Another game begins: all that a decision remembers is forgotten.</summary>
    public event Action? Restarted;
    /// <summary>A refresh takes every half-made choice away.</summary>
    public event Action? Cleared;

    /// <summary>Sets the screen up for the holder's current game: a new one, a reloaded one, or one after undo.</summary>
    public Promise InitGameScreen(bool reloading, bool tutorial)
    {
        var (record, game) = (GameHolder.Current, GameHolder.Game);
        var desktop = DesktopViewManagerX.DesktopViewEnabled;
        (InTutorial, Reloading) = (tutorial, reloading);
        ActiveLocalPlayer = game.Players[FirstToLook(record)];
        ResetSpeed();
        Db.Log($"RELOADING: {reloading}");

        BackgroundFadeManager.Instance.Clear();
        Views.SetOut(game, desktop);
        SetCurtain(enter: game.GamePhase == GamePhase.StartPhase, instant: true);
        SetFullCurtain(enter: true, instant: true);
        UpdateHUDInfos(init: true);
        SkipActionNotice.GoToTransition("Exit");
        SetUpFor?.Invoke(record);

        SetFullCurtain(enter: false, instant: false);
        if (game.CurrentPlayer != Guid.Empty && !record.LocalPlayers.Contains(game.CurrentPlayer))
            CallToActionController.Instance.WaitFor(game.CurrentPlayer);
        if (firstLoad && !desktop && GetAspectRatio() < NarrowWindow && game.Players.Count > 3)
            Views.ExpandSeats();
        firstLoad = false;
        ShowSkipAnimationsButton();
        return Deferred.Resolved;
    }

    /// <summary>The full refresh: every view shows the live game, and no half-made choice is left.</summary>
    /// <param name="fromCard">The card that the coming decision is owed to.</param>
    /// <param name="store">Keeps a copy of the game, from which the next animations start.</param>
    public Promise UpdateHUDInfos(SpecificCardType fromCard = SpecificCardType.NONE, bool store = true, bool init = false)
    {
        var game = GameHolder.Game;
        ActiveLocalPlayer = game.Players[ActiveLocalPlayer.Id];
        BlockInput(init);
        if (init)
        {
            Restarted?.Invoke();
            OverTable.Instance.MakeWay(Arrival.Restart);
        }
        Views.Refresh(game, fromCard, afresh: init);
        Cleared?.Invoke();
        CallToActionController.Instance.Clear();
        OverTable.Instance.MakeWay(Arrival.Refresh);
        if (store)
            storedData = new(game, false, false);
        UndoPrompt.GoToTransition("Exit");
        CardDrawNotice.GoToTransition("Exit");
        return Deferred.Resolved;
    }

    /// <summary>The person whose turn it is, the only person, or else the first seat.</summary>
    static Guid FirstToLook(GameData record) => record.LocalPlayers switch
    {
        var people when people.Contains(record.Data.CurrentPlayer) => record.Data.CurrentPlayer,
        [var person, ..] => person,
        _ => record.Data.PlayerGuidsSorted[0],
    };
}
