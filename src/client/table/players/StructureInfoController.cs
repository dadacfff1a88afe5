using korvo.Logic.QLN;
using Vineyard.Client.Cards;

namespace Vineyard.Client.Table;

/// <summary>A place for a structure on the own panel. A press sends a worker there if one may go, and otherwise unfolds the structure's text.</summary>
public sealed class StructureInfoController(int place, WorkerButton button) : Component
{
    const float NewFor = 3, PeekDelay = 0.6f;

    StructureSpace? space;
    bool peeked;
    float rested;

    public StructureCard? Card { get; private set; }
    public bool Expanded => PlayerInfoController.Instance.Unfolded.Entry == this;
    /// <summary>The player is asked to place a worker.</summary>
    public bool Interactable { get; private set; }
    /// <summary>A press now places a worker.</summary>
    public bool Open => Interactable && space is { TakesWorker: true };

    /// <summary>Why the player who is to place a worker can't send one here.</summary>
    internal Words WhyShut => !Interactable || Open || Card?.ActionWithWorker is not { } work ? default
        : space!.Worker != null ? Term("Board/PlaceTaken") : Obstacles.Of(work);

    internal Redrawn<(SpecificCardType? Card, bool Open)> Face { private get; init; } = null!;
    internal Standing Slot { private get; init; } = null!;

    /// <param name="from">A new structure comes flying from there, and tells its text when it has landed.</param>
    public void UpdateView(Player owner, SceneObject? from = null)
    {
        var now = new StructureSpace(owner, place);
        var changed = space != null && now.Card?.SpecificCardType != Card?.SpecificCardType;
        (space, Card, button.Interactable) = (now, now.Card, now.Card != null);
        Face.Show((Card?.SpecificCardType, Open));
        Slot.Show(now.Worker);
        if (!changed)
            return;
        if (Card == null || from == null)
            SetExpanded(Card != null, NewFor);
        else
            BringHome(from);
    }

    public void SetInteractable(bool interactable)
    {
        Interactable = interactable;
        Face.Show((Card?.SpecificCardType, Open));
    }

    /// <param name="seconds">It folds again by itself after that time.</param>
    public void SetExpanded(bool expanded, float seconds = float.PositiveInfinity)
    {
        if (expanded && Card != null)
            PlayerInfoController.Instance.Unfolded.Show(this, seconds);
        else if (Expanded)
            PlayerInfoController.Instance.Unfolded.Hide();
    }

    public void ToggleExpanded()
    {
        Audio.PlaySound("Click");
        SetExpanded(!Expanded);
    }

    public void OnActionClicked(WorkerType? type = null)
    {
        if (Open)
            space!.Send(type);
        else
            ToggleExpanded();
    }

    public void OnActionAltClicked()
    {
        if (Open)
            space!.AskWhichWorker(Slot, type => OnActionClicked(type));
    }

    public Promise PlaceWorker(Guid playerId, int fromId) => space!.ShowArrival(playerId, fromId, Slot, Slot.Show, onPlan: false);

    void BringHome(SceneObject from)
    {
        Face.Object.Active = false;
        AnimationManager.Move(from, Face.Object, PlayerInfo.Arrives, scale: 1 / PlayerInfo.SetsOutLarger, fade: AnimationManager.Fade.Target).Always(() =>
        {
            if (Destroyed)
                return;
            Face.Object.Active = true;
            SetExpanded(true, NewFor);
        });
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
        var peeks = rested >= PeekDelay && (peeked || Interactable);
        if (peeks != peeked)
            SetExpanded(peeked = peeks);
    }
}
