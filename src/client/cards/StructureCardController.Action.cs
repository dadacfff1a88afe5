using korvo.Logic.QLN;
using Vineyard.Client.Table;

namespace Vineyard.Client.Cards;

// Placing a worker on the card.
public sealed partial class StructureCardController
{
    const float WorkerScale = 0.32f;
    static readonly Vector2 WorkerPlace = new(17, 10);

    DualButton? button;

    /// <summary>The card's action may be used now.</summary>
    public bool Interactable { get; private set; }

    bool Usable => Interactable && owner?.Id == Answering.Player.Id && StructureSpaceIndex >= 0 && Worker == null
        && owner.StructureCards[StructureSpaceIndex]!.ActionWithWorker is { } action && Obstacles.Of(action).IsEmpty;

    SceneObject Slot => Object.Find("Slot") ?? Object;

    public void SetInteractable(bool interactable)
    {
        Interactable = interactable;
        if (!interactable || button != null) return;
        button = Object.Add(new DualButton());
        button.OnClick += () => OnActionClicked();
        button.OnAltClick += OnActionAltClicked;
    }

    /// <summary>Places a worker of a kind, or the one that suggests itself. It answers at once, without the sun.</summary>
    public void OnActionClicked(WorkerType? worker = null)
    {
        Release();
        if (!Usable) return;
        var index = worker is { } kind ? owner!.AvailableWorkers.FindIndex(one => one.WorkerType == kind) : owner!.GetSuggestedWorkerIndex();
        if (index < 0) return;      // the rules would read that as a pass
        Answering.Send([index, (int)ActionSpaceType.StructureSpace1 + StructureSpaceIndex, 0]);
        Audio.PlaySound("Click");
    }

    /// <summary>Asks first which worker is to go.</summary>
    public void OnActionAltClicked()
    {
        Release();
        if (Usable) WorkerSelectorController.Instance.Init(kind => OnActionClicked(kind), _ => true, owner!, Slot.Centre, Answering.Game);
    }

    /// <summary>A worker comes from his player's panel onto the card.</summary>
    /// <param name="fromId">His place among the player's workers at the last refresh.</param>
    public async Promise PlaceWorker(Guid playerId, int fromId, bool tutorial = false)
    {
        var screen = MainGameScreenManager.Instance;
        var before = screen.storedData.Players[playerId];
        if (before.AvailableWorkers.ElementAtOrDefault(fromId) is not { } worker) return;

        var panel = PlayerInfoController.Instance.GetPlayerInfo(playerId);
        screen.BlockInput(true, showPersonalPlan: true);
        panel.HighlightPlayerInfo();
        if (playerId != Answering.Player.Id) Audio.PlaySound("Click");
        panel.PlaceWorker(worker.WorkerType);

        foreach (var standing in Slot.AllBelow<WorkerController>()) standing.Object.Destroy();
        var figure = TemplateHolder.GetWorker(worker).StandOn(Slot, WorkerPlace.X, WorkerPlace.Y, WorkerScale).Object;
        var place = figure.AnchoredPosition;
        (figure.Position, figure.Scale) = (new(panel.AnimationSource.Centre, 0), 2 * WorkerScale);
        await GameScope.Tween(Times.D).AnchoredPosition(figure, place).Scale(figure, WorkerScale).Finished();
        await panel.StopHighlight().InGame();

        screen.BlockInput(false, showPersonalPlan: true);
        if (!tutorial && StructureSpaceIndex >= 0)
        {
            before.AvailableWorkers.RemoveAt(fromId);
            before.StructureWorkers[StructureSpaceIndex] = worker;
        }
        await GameScope.Pause(Times.D);
    }
}
