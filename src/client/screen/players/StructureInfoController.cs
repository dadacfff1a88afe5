/*
 * Runs one structure place on a player's panel: its card, the worker on it, and what a press or a
 * long look does. UpdateView takes over the owner's state, and SetInteractable says whether
 * workers may be placed; Open combines both with the rules. A press goes to OnActionClicked, which
 * either selects the action on the board or unfolds the text. Only one structure is unfolded at a
 * time, as the shared Unfolded of PlayerInfoController holds the entry. PlaceWorker plays the move
 * and then writes it into the stored game.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Session;

namespace Vineyard.Client.Table;

/// <summary>A place for a structure on the own panel. A press sends a worker there if one may go, and else unfolds the structure's text.</summary>
public sealed class StructureInfoController(int place, WorkerButton button) : Component
{
    /// <summary>
    /// NewFor and PeekDelay are in seconds: how long a new card stays unfolded, and how long the
    /// pointer must rest before the text appears.
    /// </summary>
    const float FigureScale = 0.4f, NewFor = 3, PeekDelay = 0.6f;

    Player? player;
    /// <summary>
    /// The worker whose figure is in the slot now, which may differ from the one in the player's
    /// data until UpdateView compares them.
    /// </summary>
    Worker? standing;
    bool placing, peeked;
    float rested;

    public StructureCard? Card { get; private set; }
    public bool Expanded => PlayerInfoController.Instance.Unfolded.Entry == this;
    /// <summary>
    /// Null before the first UpdateView as well as when the place is free.
    /// </summary>
    public Worker? Worker => player?.StructureWorkers[place];

    /// <summary>A press now places a worker.</summary>
    public bool Open => placing && Worker == null && Card?.ActionWithWorker is { } action
        && player!.Id == MainGameScreenManager.Instance.ActiveLocalPlayer.Id && player.AvailableWorkers.Count > 0
        && PreconditionController.CheckAllPreconditions(action, GameHolder.Game, player, justchecking: true, SoldatoAlreadyPaid: false, messageManager: null);

    internal Redrawn<(SpecificCardType? Card, bool Open)> Face { private get; init; } = null!;
    internal SceneObject Slot { private get; init; } = null!;

    public void UpdateView(Player owner)
    {
        var card = owner.StructureCards[place];
        // Compared before the fields are overwritten. On the first call player is null, so cards
        // that are there from the start don't unfold.
        var changed = player != null && card?.SpecificCardType != Card?.SpecificCardType;
        (player, Card, button.Interactable) = (owner, card, card != null);
        // A new card unfolds for three seconds; a card that has gone folds its text.
        if (changed) SetExpanded(card != null, NewFor);
        Face.Show((card?.SpecificCardType, Open));
        if (standing != Worker) Stand(Worker);
    }

    public void SetInteractable(bool interactable)
    {
        placing = interactable;
        Face.Show((Card?.SpecificCardType, Open));
    }

    /// <param name="seconds">It folds again by itself after that time.</param>
    public void SetExpanded(bool expanded, float seconds = float.PositiveInfinity)
    {
        // Hides only if this place is the unfolded one, so folding here doesn't close another
        // structure's text.
        if (expanded && Card != null) PlayerInfoController.Instance.Unfolded.Show(this, seconds);
        else if (Expanded) PlayerInfoController.Instance.Unfolded.Hide();
    }

    /// <param name="type">The kind of worker; without one, the one that is most likely meant.</param>
    public void OnActionClicked(WorkerType? type = null)
    {
        Audio.PlaySound("Click");
        if (!Open)
        {
            SetExpanded(!Expanded);
            return;
        }
        var worker = type == null ? player!.GetSuggestedWorkerIndex() : player!.AvailableWorkers.FindIndex(free => free.WorkerType == type);
        // FindIndex gives -1 when no free worker is of the wanted kind, and the press then does
        // nothing.
        if (worker < 0) return;
        // The structure spaces follow one another in the enum, so place 2 is StructureSpace1 + 2.
        var space = ActionSpaceType.StructureSpace1 + place;
        Db.Log($"Structure Action: {Card!.SpecificCardType} Worker: {worker}, Index: {(int)space}", this);
        BoardActionController.Instance.SelectAction(worker, space, slot: 0);
    }

    public void OnActionAltClicked()
    {
        // The chosen kind comes back through OnActionClicked, which checks Open again, as things
        // may have changed while the selector was up.
        if (Open) WorkerSelectorController.Instance.Init(type => OnActionClicked(type), _ => true, player!, Slot.Centre, GameHolder.Game);
    }

    public async Promise PlaceWorker(Guid playerId, int fromId)
    {
        var screen = MainGameScreenManager.Instance;
        var (before, panel) = (screen.storedData.Players[playerId], PlayerInfoController.Instance.GetPlayerInfo(playerId));
        // An index out of range gives null and leaves here, before input is blocked.
        if (before.AvailableWorkers.ElementAtOrDefault(fromId) is not { } worker) return;
        screen.BlockInput(true);
        panel.HighlightPlayerInfo();
        if (playerId != screen.ActiveLocalPlayer.Id) Audio.PlaySound("Click");
        panel.PlaceWorker(worker.WorkerType);

        // The figure is made in its slot, then moved to the panel at double size, 0.8, and travels
        // back to 0.4.
        var figure = Stand(worker)!;
        (figure.Position, figure.Scale) = (panel.AnimationSource.Position, 2 * FigureScale);
        await GameScope.Tween(Times.D).Scale(figure, FigureScale).AnchoredPosition(figure, Vector2.Zero).Finished().InGame();
        await panel.StopHighlight();
        screen.BlockInput(false);
        // The stored game follows after the flight. fromId is used a second time, so the home list
        // mustn't change in between.
        before.AvailableWorkers.RemoveAt(fromId);
        before.StructureWorkers[place] = worker;
        await GameScope.Pause(Times.D);
    }

    protected override void Wake()
    {
        button.Sent += () => OnActionClicked();
        button.Asked += OnActionAltClicked;
    }

    // While a press would place a worker, resting on it is the only way to its text.
    protected override void Tick()
    {
        rested = button.IsLookedAt() ? rested + Stage.Clock.Delta : 0;
        // A peek can begin only while placing, but once begun it lasts until the pointer leaves,
        // even if placing ends.
        var peeks = rested >= PeekDelay && (peeked || placing);
        // Acts only on a change; otherwise it would fold, at the next tick, a text that a press
        // has opened.
        if (peeks != peeked) SetExpanded(peeked = peeks);
    }

    SceneObject? Stand(Worker? worker)
    {
        // Emptied first, so that the slot holds one figure at most; null just clears it.
        Slot.DestroyAllChildren();
        standing = worker;
        return worker == null ? null : TemplateHolder.GetWorker(worker).StandOn(Slot, 0, 0, FigureScale).Object;
    }
}
