/*
 * Runs the choice of a wake-up row and keeps both charts, the small Fence and the large Chart, in
 * step with the game. Init builds the rows for a variant of the board and has to come first. Two
 * flags then decide what the large chart does: selecting while a row is being chosen or seen to be
 * taken, Extended while it is open to be read. Methods change the flags, redraw through ShowRows,
 * and end in Move, which shows or hides the chart accordingly. A click on a row sends its index to
 * the game, and UpdateInfo later takes the chart away when no wake-up choice is pending.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Session;

namespace Vineyard.Client.Table;

/// <summary>Who gets up when: the small fence over the board, and the large one on which a row is chosen, seen to be taken, or read.</summary>
public sealed class WakeUpController : qvSceneSingleton<WakeUpController>
{
    (bool Board, bool Structures)? lorvane;
    /// <summary>
    /// Never true together with Extended: whatever sets this clears the other, and
    /// SetExtendedWithPromise refuses while it is set.
    /// </summary>
    bool selecting;

    public required Fence Fence { get; init; }
    public required DecisionStage Chart { get; init; }
    public required SceneObject Close { private get; init; }
    public required ViewBoardButton ViewBoard { private get; init; }

    public IReadOnlyList<WakeUpRow> Rows { get; private set; } = [];
    /// <summary>The large chart is open to be read.</summary>
    public bool Extended { get; private set; }

    bool LorvaneBoard => lorvane is { Board: true };
    static Game Game => GameHolder.Game;
    static Player Me => MainGameScreenManager.Instance.ActiveLocalPlayer;
    static bool IsPending(Game game) => game.RoundDescription.ActionToComplete is WakeUpChartAction;

    public void Init(bool lorvaneBoard, bool lorvaneStructures)
    {
        // Null before the first call, so that call always builds. Later the rows are rebuilt only
        // for another variant; the handlers go onto new buttons and a click is not answered twice.
        if (lorvane != (lorvaneBoard, lorvaneStructures))
        {
            lorvane = (lorvaneBoard, lorvaneStructures);
            Fence.Init(lorvaneBoard, lorvaneStructures);
            Rows = WakeUpLayout.Fill(Chart, lorvaneBoard, lorvaneStructures);
            foreach (var (index, row) in Rows.Index())
                row.Button.Clicked += () => SelectWakeUp(index);
        }
        selecting = Extended = false;
        ViewBoard.Offer(false);
        Move();
    }

    public void UpdateInfo(Game game, Guid activePlayer)
    {
        Fence.Show(game);
        ViewBoard.Offer(false);
        // Can only end a choice, not begin one. That is how the chart closes after SelectWakeUp,
        // which leaves the flag set.
        selecting &= IsPending(game);
        if (selecting)
            ShowRows(ChoosesForNextYear(game.Players[game.CurrentPlayer]));
        else if (Extended)
            ShowToRead();
        Move();
    }

    /// <summary>Resolves when the chart stands. The choice comes later, as an answer.</summary>
    public Promise ShowWakeUpChoice()
    {
        (selecting, Extended) = (true, false);
        SelectCardController.Instance.Clear(instant: false);
        // Extended is already false here, so if the SetExtended(false) registered in SetUp is
        // called, it returns at once and leaves the choice alone.
        OverTable.Instance.MakeWay(Arrival.Question, this);
        ShowRows(ChoosesForNextYear(Me), chooser: Me.Id);
        ViewBoard.Offer(true);
        return Move();
    }

    public void SelectWakeUp(int selection)
    {
        Audio.PlaySound("Drop");
        ViewBoard.Offer(false);
        // Shows the pick before the game has confirmed it. Drawn without a chooser, no row is
        // marked as free to take any longer.
        ShowRows(ChoosesForNextYear(Me), taken: (selection, Me.Id));
        MessageManager.Instance.RequestCompleteInteger(Me.Id, selection);
    }

    public async Promise AnimateWakeUpPosition(Guid playerId, int index)
    {
        // In a hurry the result is drawn at once, without opening the chart or blocking input.
        if (Times.Hurried)
        {
            UpdateInfo(Game, playerId);
            return;
        }
        var (screen, panel) = (MainGameScreenManager.Instance, PlayerInfoController.Instance.GetPlayerInfo(playerId));
        screen.BlockInput(true);
        panel.HighlightPlayerInfo();
        (selecting, Extended) = (true, false);
        // The game already holds the new position here. If next year's chart has this player in
        // the row, that chart is shown, otherwise this year's.
        ShowRows(nextYear: LorvaneBoard && Game.PassedPlayersWakeUpChart?[index] == playerId, taken: (index, playerId));
        Chart.ShowMover(Game.Players[playerId]);
        // Has to follow ShowRows, because WakeUpRow.Show sets the rooster back to full opacity. It
        // stays invisible until the chart stands, then fades in.
        var rooster = Rows[index].Rooster.Faded(0).Object;
        await Move().InGame();
        Audio.PlaySound("Drop");
        GameScope.Tween(Times.D).Opacity(rooster, 1);
        // The fade takes Times.D, so the finished picture stands for another half of that before
        // the chart is updated.
        await GameScope.Pause(1.5f * Times.D);
        _ = panel.StopHighlight();
        screen.BlockInput(false);
        UpdateInfo(Game, playerId);
    }

    /// <summary>
    /// While a choice is set aside, the small fence brings it back; otherwise it opens or closes
    /// the chart for reading, which does nothing during a choice.
    /// </summary>
    public void OnSmallBoardClicked()
    {
        if (ViewBoard.Aside)
            ViewBoard.Toggle();
        else
            SetExtended(!Extended);
    }

    public void SetExtended(bool extended) => SetExtendedWithPromise(extended);

    public Promise SetExtendedWithPromise(bool extended)
    {
        if (Extended == extended || selecting)
            return Deferred.Resolved;
        Extended = extended;
        if (extended)
        {
            OverTable.Instance.MakeWay(Arrival.Sheet, this);
            ShowToRead();
        }
        return Move();
    }

    public void ToggleVisible() => ViewBoard.Toggle();

    public void ShowInfoOverlay(bool show) => Fence.ShowNotes(show);

    protected override void SetUp()
    {
        OverTable.Instance.Enter(this, () => SetExtended(false), bears: Arrival.Refresh);
        ViewBoard.Changed += aside =>
        {
            if (!aside)
                OverTable.Instance.MakeWay(Arrival.Question, this);
            Move();
        };
    }

    // On the extended board players take their row for next year as soon as they have passed in winter.
    bool ChoosesForNextYear(Player player) =>
        LorvaneBoard && Game.PassedPlayersWakeUpChart != null && Game.GamePhase == GamePhase.WinterPhase && player.HasPassed;

    void ShowToRead() => ShowRows(nextYear: false);

    /// <param name="taken">A choice that the game may not know of yet.</param>
    void ShowRows(bool nextYear, Guid chooser = default, (int Row, Guid Player)? taken = null)
    {
        // The Organizer opens the first row and frees the own one: at a full table there is no other.
        var organizing = chooser != Guid.Empty && Game.RoundDescription.ActionToComplete is { FromCard: SpecificCardType.S_Organizer };
        // Next year's chart may be null. Callers pass nextYear only after finding it present, and
        // a new caller must do the same.
        var chart = nextYear ? Game.PassedPlayersWakeUpChart! : Game.WakeUpChart;
        foreach (var (index, row) in Rows.Index())
        {
            // With taken = (5, P) and P still in row 2 of the chart, row 5 shows P, row 2 shows
            // nobody and the rest show their holders. Without taken the chart is shown as it is.
            var holder = index == taken?.Row ? taken.Value.Player : chart[index] == taken?.Player ? Guid.Empty : chart[index];
            var next = selecting ? Guid.Empty : Game.PassedPlayersWakeUpChart?[index] ?? Guid.Empty;
            row.Show(organizing && holder == chooser ? Guid.Empty : holder, next, chooser, closed: LorvaneBoard && index == 0 && !organizing);
        }
        // Only the first row of the extended board has a text named Rule that is left empty by
        // WakeUpLayout, and it is filled here.
        if (LorvaneBoard)
            Rows[0].Button.Content.Find<Text>("Rule").Words = Term(organizing ? "InfoOverlay_WakeUp_Base_1"
                : Game.CurrentRoundIndex == 0 && !nextYear ? "WakeUp/NotInFirstYear" : "WakeUp/StartPlayerOnly");
        // CurrentRoundIndex counts from 0: in the first round the head names year 1, or year 2
        // when the choice is for next year.
        WakeUpLayout.Label(Chart, LorvaneBoard, Game.CurrentRoundIndex + (nextYear ? 2 : 1), choosing: chooser != Guid.Empty, reading: !selecting, organizing,
            moot: nextYear && Fence.IsFinalYear(Game));
    }

    Promise Move()
    {
        // Setting the board aside hides a choice, but not a chart opened for reading.
        var shown = selecting && !ViewBoard.Aside || Extended;
        Close.Active = Extended;
        BackgroundManager.Instance.Cover(this, shown);
        return shown ? Chart.Enter() : Chart.Exit();
    }
}
