using korvo.Logic.QLN;
using Vineyard.Client.Decisions;
using Vineyard.Client.Session;
using Vineyard.Client.Table;

namespace Vineyard.Client.Tutorial;

/// <summary>What the scripts of all lessons do to the table. They write into the game and call the views, past the rules.</summary>
static class Show
{
    public static MainGameScreenManager GameScreen => MainGameScreenManager.Instance;
    public static Game Played => GameHolder.Game;
    public static Player Learner => Played.Players[Played.PlayerGuidsSorted[0]];
    public static Player Rival => Played.Players[Played.PlayerGuidsSorted[1]];
    public static BoardActionController Board => BoardActionController.Instance;
    public static WakeUpController WakeUp => WakeUpController.Instance;
    public static ChoiceController Questions => ChoiceController.Instance;
    public static HandCardController Hand => HandCardController.Instance;
    public static bool Wide => DesktopViewManagerX.DesktopViewEnabled;

    public static Promise OpenPlan() =>
        PlantController.Instance.ShowPlan ? Deferred.Resolved : PlantController.Instance.TogglePersonalPlanWithPromise(Learner);

    public static void ClosePlan() => PlantController.Instance.Close();

    /// <summary>Changes the learner's vineyard, and shows it in their panel and on the plan.</summary>
    public static void Change(Action<Player> change, string? sound = null)
    {
        if (sound != null)
            Audio.PlaySound(sound);
        change(Learner);
        PlayerInfoController.Instance.UpdateData(Played, init: false);
    }

    /// <summary>The board looks like a season, though the game stays in its spring.</summary>
    public static Promise TurnTo(Season season, bool instant = false)
    {
        SeasonsManager.Instance.Pretend(season, instant);
        return Board.SetSeason(season, instant);
    }
}
