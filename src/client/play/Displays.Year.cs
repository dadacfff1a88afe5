using korvo.Logic.QLN;
using Vineyard.Client.Session;
using Vineyard.Client.Table;

namespace Vineyard.Client.Play;

// The rhythm of a game: parents, seasons, turns, and its end.
static partial class Displays
{
    static BoardActionController Board => BoardActionController.Instance;
    static bool Extended => Game.HasOption(LorvaneOptions.ExtendedBoard);
    /// <summary>Neither the developers' panel nor its switch for computers answers in their place.</summary>
    static bool PersonsPlay => MessageManager.Instance.PlaysSeason(Game) && !AIHolder.Instance.AlwaysAI;
    static Season OpeningSeason => Extended ? Season.Spring : Season.Summer;

    static Promise ShowParents(ParentCardType mama, ParentCardType papa)
    {
        Board.SetSeason(OpeningSeason, instant: true);
        return ParentController.Instance.ShowParents(mama, papa);
    }

    /// <summary>
    /// While the game opens, the parents of each rival hang on the wall with all that they bring. On the rival's panel it is there at once.
    /// </summary>
    internal static bool BringsParents(Guid playerId) => Game.GamePhase == GamePhase.StartPhase && !IsShown(playerId);

    /// <summary>What a rival has chosen stays marked for a while.</summary>
    static Promise? ShowPapasGift(int gift)
    {
        ParentController.Instance.ShowTaken(gift);
        return null;
    }

    /// <summary>The parents of a rival stay on the wall until they have been seen.</summary>
    static Promise? AfterTheParents(Func<Promise?> next)
    {
        return ParentController.Instance.Seen is { } seen ? Wait() : next();

        async Promise Wait()
        {
            await seen;
            ParentController.Instance.Clear();
            await (next() ?? Deferred.Resolved);
        }
    }

    static Promise? PutParentsAway()
    {
        ParentController.Instance.Clear();
        // The gifts of the others are counted on their panels, one after another.
        if (Game.GamePhase == GamePhase.StartPhase)
            foreach (var panel in PlayerInfoController.Instance.Panels.Where(panel => IsShown(panel.PlayerId)))
                panel.UpdateData(Game.Players[panel.PlayerId], Game);
        return null;
    }

    static Promise? TurnTo(GamePhase phase)
    {
        foreach (var panel in PlayerInfoController.Instance.Panels)
            panel.Pass(false);
        if (phase is GamePhase.SpringPhase or GamePhase.SummerPhase)
            WakeUpController.Instance.UpdateInfo(Game, Screen.ActiveLocalPlayer.Id);
        switch (phase)
        {
            case GamePhase.SpringPhase:
                if (Screen.InParlour)
                    Screen.UpdateHUDInfos();      // with what the parents gave
                Board.SetSeason(OpeningSeason, instant: true);
                Screen.SetCurtain(enter: false, instant: false);
                return Game.CurrentRoundIndex > 0 ? BeginYear(Game.CurrentRoundIndex + 1) : GameScope.Pause(D);
            case GamePhase.SummerPhase when Extended: return Board.SetSeason(Season.Summer, instant: false);
            case GamePhase.FallPhase when Extended:   return Board.SetSeason(Season.Fall, instant: false);
            case GamePhase.WinterPhase:               return Board.SetSeason(Season.Winter, instant: false);
            default:                                  return null;
        }
    }

    /// <summary>The workers go home, and when all do, the year is over.</summary>
    static async Promise RemoveWorkers(Guid onlyThisPlayer)
    {
        Screen.BlockInput(true);
        if (onlyThisPlayer == Guid.Empty)
        {
            PlayerInfoController.Instance.ClearPlayerIcon();
            SeasonsManager.Instance.LetEveningCome();
            CallToActionController.Instance.SetCAllToAction("C2AEvening");
        }
        await Board.AnimateRemoveAllWorkers(onlyThisPlayer).InGame();
        // The game has gone on: a refresh would show grapes, wines and coins as they are after what comes next.
        ActionController.SendWorkersHome(Screen.storedData, onlyThisPlayer);
        foreach (var place in Board.Actions.Where(place => place.Place.InYard))
            place.ShowYard(Screen.storedData);
        foreach (var panel in PlayerInfoController.Instance.Panels)
            panel.ShowStructures(Screen.storedData.Players[panel.PlayerId]);
        Screen.BlockInput(false);
    }

    static async Promise BeginYear(int year)
    {
        Screen.BlockInput(true);
        SeasonsManager.Instance.LetEveningCome();
        await GameOverlaysManager.Instance.DoRoundAnimation(Literal($"{year}"), seconds: 2 * D).InGame();
        SeasonsManager.Instance.LetMorningCome();
        Screen.BlockInput(false);
    }

    /// <summary>
    /// Nobody is called to the screen to be asked nothing, as when only their wines age at the end of a year, or when their turn ends by itself
    /// after the others' answers.
    /// </summary>
    static Promise? ChangePlayer(Guid playerId)
    {
        if (!GameHolder.Current.LocalPlayers.Contains(playerId))
            return WatchRival(playerId);
        // The rules have already run on to their next question. It may be for this player, and still come only with a later change of players.
        var acts = Game.CurrentPlayer == playerId && Game.GamePhase != GamePhase.EndPhase
            && !MessageManager.Instance.GetQueuedDisplays().Exists(later => later is DisplayChangeCurrentPlayerCommand);
        if (acts && (IsShown(playerId) || !PersonQuestions.OnlyEndsByItself(Game)))
            return HandOver(playerId);
        PlayerInfoController.Instance.UpdateCurrentPlayer(Game, playerId);
        return null;
    }

    /// <summary>Input stays blocked afterwards, until the decision that follows refreshes the screen.</summary>
    static async Promise HandOver(Guid playerId)
    {
        HandCardController.Instance.ClearHidden();
        CallToActionController.Instance.Clear();
        // The player's first turn in a new game: so far anybody may be sitting at the screen.
        if (Game.GamePhase == GamePhase.StartPhase && IsShown(playerId) && GameHolder.Current.LocalPlayers.Count > 1 && PersonsPlay)
        {
            await PlayerSwitchController.Instance.CallToTheScreen(Game);
            return;
        }
        if (Times.Hurried && IsShown(playerId) && GameHolder.Current.LocalPlayers.Count == 1)
        {
            Screen.BlockInput(true);
            return;
        }
        PlayerSwitchController.Instance.ShowPlayerInfo(Game, playerId);
        await Screen.SetFullCurtain(enter: true, instant: false).InGame();
        var taken = Screen.SetActiveLocalPlayer(playerId);
        if (!PersonsPlay)
            PlayerSwitchController.Instance.PressNextButton();
        await taken.InGame();
        var gone = Screen.SetFullCurtain(enter: false, instant: false).InGame();
        if (GameHolder.Current.LocalPlayers.Count > 1)       // who plays alone sees the board through their sign as it fades
            await gone;
    }

    static Promise? WatchRival(Guid playerId)
    {
        HandCardController.Instance.ClearHidden();
        Screen.SetActiveLocalPlayer(playerId);
        CallToActionController.Instance.WaitFor(playerId);
        PlayerInfoController.Instance.UpdateCurrentPlayer(Game, playerId);
        if (Game.GamePhase != GamePhase.StartPhase)
            return CardDisplays.Settle(playerId);       // whoever looks on sees this player's hand, without the cards that are still to be drawn
        ParentController.Instance.Clear();
        return GameScope.Pause(D / 2);
    }

    static async Promise Victory(List<Guid> order)
    {
        Screen.SaveLocalGame();
        Screen.ResetSpeed();
        await Screen.UpdateHUDInfos();
        CallToActionController.Instance.SetCAllToAction("Game/Ended");
        var shown = EndGameScreenManager.Instance.GameOver(order);
        Screen.BlockInput(false);
        await shown;
    }
}
