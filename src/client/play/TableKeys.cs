/*
 * Carries out the shortcuts of the game screen by passing each one to the singleton that owns the
 * matter. It keeps no state, so every property is worked out from the live screen and game when it
 * is read.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Session;
using Vineyard.Client.Table;

namespace Vineyard.Client.Play;

/// <summary>What the keys of the game screen and the buttons along its top do.</summary>
sealed class TableKeys : IShortcutTarget
{
    static MainGameScreenManager Screen => MainGameScreenManager.Instance;

    /// <summary>
    /// Null outside the tutorial, so a caller can tell "no lesson" from a lesson numbered 0.
    /// </summary>
    public int? Tutorial => Screen.InTutorial ? Screen.Tutorial : null;
    /// <summary>
    /// Needs both a loaded game and an uncovered screen; the game is tested first.
    /// </summary>
    public bool GameShown => GameHolder.Instance.GetCurrentGameData() != null && !Screen.Covered;
    /// <summary>
    /// Reads the current game, so it is meant to be asked only while there is one.
    /// </summary>
    public bool HasExpansion => GameHolder.Game.HasOption(LorvaneOptions.ExtendedBoard);
    public Guid LocalPlayer => Screen.ActiveLocalPlayer.Id;
    public IReadOnlyList<Guid> Players => [.. PlayerInfoController.Instance.Panels.Select(panel => panel.PlayerId)];

    public void AdvanceTutorial() => Screen.GoOnWithLesson();
    public void ShowPlan(Guid player) => PlayerInfoController.Instance.GetPlayerInfo(player).ShowPersonalPlan();
    public void ShowSeason(Season season) => BoardActionController.Instance.SetSeason(season, instant: false);
    public void ToggleMap() => InfluenceMapManager.Instance.OnMapClicked();
    public void ShowParentCards() => ParentController.Instance.ShowOwnParents();
    public void EndTurn() => EndTurnButton.Instance.EndTurn();
    public void ShowScores() => EndGameScreenManager.Instance.ShowScoreDuringGame();
    public void ShowChat() => Screen.ChatClicked();
    public void ToggleHistory() => HistoryController.Instance.ToggleHistory();
    public void ToggleGlossary() => CardGlossaryController.Instance.ToggleGlossary();
    public void Undo() => Screen.RevertToLastStadium();
}
