/*
 * Runs the sheet on which the years of the current game are looked through. ToggleHistory opens it
 * at the newest year and Clear closes it; in between, a change of the slider or of the view leads
 * to UpdateUI, which redraws board, moves, counts and scores for the slider's year. That redraw
 * also fills the visitor and owner lists that ShowVisitors reads later, so it has to run before
 * the visitors can be shown.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Session;

namespace Vineyard.Client.Table;

/// <summary>The board as it stands or as any earlier year ended, with the scores and the visitors of that year, and the discard piles.</summary>
public sealed class HistoryController : qvSceneSingleton<HistoryController>
{
    List<SpecificCardType> visitors = [];
    List<Guid> owners = [];
    /// <summary>
    /// Survives closing, so the sheet opens again in the view that was chosen last.
    /// </summary>
    bool inOrder = true;

    public required DecisionStage Sheet { private get; init; }
    public required SmallBoard Board { get; init; }
    public required Slider HistorySlider { get; init; }
    public required Text RoundText { private get; init; }
    public required Button VisitorButton { private get; init; }
    public required SceneObject StructureDiscardPile { private get; init; }

    /// <summary>Lies over the small board.</summary>
    public required SceneObject Moves { private get; init; }
    public required Button MovesButton { private get; init; }

    public bool Shown { get; private set; }

    static Game Game => GameHolder.Game;

    public void ToggleHistory()
    {
        if (Shown)
        {
            Clear();
            return;
        }
        if (BackgroundFadeManager.Instance.Curtained)
            return;
        // Whatever else is open may have to go first, so Fading is tested after this call and not
        // before it.
        OverTable.Instance.MakeWay(Arrival.Sheet, this);
        if (BackgroundFadeManager.Instance.Fading)
            return;     // it would open unseen
        Shown = true;
        // Between two years, and after the last, there is none that runs.
        HistorySlider.Max = Math.Min(Game.HistoryList.Count, Game.CurrentRoundIndex);
        // Set without the event, so that UpdateUI runs once, by the call below, and not a second
        // time through the slider's handler.
        HistorySlider.Hidden(HistorySlider.Max == 0).SetWithoutEvent(HistorySlider.Max);
        UpdateUI();
        PlantController.Instance.CloseFieldInfo();
        BackgroundManager.Instance.Cover(this, true);
        Audio.PlaySound("Paper");
        Sheet.Enter();
    }

    public void Clear()
    {
        if (!Shown)
            return;
        Shown = false;
        PlantController.Instance.CloseFieldInfo();
        BackgroundManager.Instance.Cover(this, false);
        Sheet.Exit();
    }

    public void UpdateUI()
    {
        var year = (int)HistorySlider.Value;
        // A year equal to HistoryList.Count has no entry, so past is null and the live game is
        // shown. With three years ended and CurrentRoundIndex 3 the slider ends at 3, the running
        // year; with CurrentRoundIndex 2 it ends at 2, which is the third year as it closed.
        var past = Game.HistoryList.ElementAtOrDefault(year);
        var spaces = past?.ActionSpaces ?? Game.ActionSpaces;
        Board.Show(past == null ? -1 : year);
        visitors = [.. spaces.SelectMany(space => space.CardsPlayedForHistory ?? [])];
        owners = [.. spaces.SelectMany(space => space.WhoPlayedForHistory ?? [])];
        VisitorButton.Interactable = visitors.Count > 0;
        VisitorButton.Object.Find<Text>("Label").Words = visitors.Count;
        StructureDiscardPile.Active = Game.HasOption(LorvaneOptions.StructureCards);
        RoundText.Words = past == null ? Term("History/ThisYear") : Term("History/Year", year + 1);
        ShowMoves(Chronicle.Instance.Of(year));
        HistoryLayout.ShowYears(HistorySlider);
        HistoryLayout.ShowScores(Sheet, Game.PlayerGuidsSorted.Select(id => (Game.Players[id], (int)(past?.Scores[id] ?? Game.Players[id].Score))));
    }

    /// <summary>Changes between the moves in their order and the board as it stood.</summary>
    public void ToggleMoves()
    {
        inOrder = !inOrder;
        UpdateUI();
    }

    /// <summary>
    /// Owners are matched to visitors by position, so they are passed on only when both lists are
    /// equally long.
    /// </summary>
    public void ShowVisitors() => PlantController.Instance.ShowCards(visitors, owners.Count == visitors.Count ? owners : null, Term("History/Visitors"));

    public void ShowDiscards(int index)
    {
        // The order must match CardOrder.Kinds, because the layout passes the position of the
        // clicked pile. An index out of range and a pile that is null both open nothing.
        List<SpecificCardType>?[] piles = [Game.VineDiscard, Game.SummerVisitorDiscard, Game.OrderDiscard, Game.WinterVisitorDiscard, Game.StructureDiscard];
        if (piles.ElementAtOrDefault(index) is { } pile)
            PlantController.Instance.ShowCards(pile, title: Term("Mat/DiscardPiles"));
    }

    void ShowMoves(List<Deed> deeds)
    {
        // The tooltip names the view that a click leads to, not the one on show.
        MovesButton.Hidden(deeds.Count == 0).WithTooltip(Term(inOrder ? "History/OnTheBoard" : "History/InOrder"));
        Moves.Active = inOrder && deeds.Count > 0;
        // Exactly one of the two is in sight; a year without moves falls back to the board,
        // whatever inOrder says.
        Board.Object.Active = !Moves.Active;
        if (Moves.Active)
            HistoryLayout.ShowMoves(Moves, deeds);
    }

    protected override void SetUp() => OverTable.Instance.Enter(this, Clear);
}
