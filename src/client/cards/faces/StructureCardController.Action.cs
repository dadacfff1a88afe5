using korvo.Logic.QLN;

namespace Vineyard.Client.Cards;

// Placing a worker on the card.
public sealed partial class StructureCardController
{
    WorkerButton? button;
    Standing? slot;

    /// <summary>The card's action may be used now.</summary>
    public bool Interactable { get; private set; }

    bool Usable => Interactable && Space is { TakesWorker: true };

    /// <summary>From the first call on, the keys reach the card too.</summary>
    public void SetInteractable(bool interactable)
    {
        Interactable = interactable;
        if (Small)
            Redraw();
        if (button != null)
            return;
        Object.Add(new FocusRing { Radius = Radius.Card });
        Object.Add(new ZoomByKeys(this));
        button = Object.Add<WorkerButton>();
        button.Sent += () => OnActionClicked();
        button.Asked += OnActionAltClicked;
    }

    public void SetWorker(Worker? worker)
    {
        Worker = worker;
        Redraw();
    }

    /// <summary>Places a worker of a kind, or the one that suggests itself. It answers at once, without the sun.</summary>
    public void OnActionClicked(WorkerType? worker = null)
    {
        if (!Usable)
            return;
        Release();
        Space!.Send(worker);
    }

    /// <summary>Asks first which worker is to go.</summary>
    public void OnActionAltClicked()
    {
        if (!Usable)
            return;
        Release();
        Space!.AskWhichWorker(slot!, type => OnActionClicked(type));
    }

    /// <summary>A worker comes from its player's panel onto the card.</summary>
    public Promise PlaceWorker(Guid playerId, int fromId, bool tutorial = false)
    {
        SetWorker(null);        // the game has it here already
        return Space!.ShowArrival(playerId, fromId, slot!, SetWorker, onPlan: true, tutorial);
    }
}
