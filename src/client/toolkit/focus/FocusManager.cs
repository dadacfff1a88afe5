namespace Vineyard.Client.Toolkit;

/// <summary>An element that wants to be selected. The higher priority wins.</summary>
sealed record FocusRequest(SceneObject SceneObject, int Priority);

/// <summary>
/// Settles which element carries the selection while the player uses keyboard or gamepad. Whatever opens asks for the focus and gives it
/// back when it closes; the request on top becomes the selection.
/// </summary>
public sealed class FocusManager : qvSceneSingleton<FocusManager>
{
    readonly List<FocusRequest> requests = [];      // the last one is on top
    /// <summary>Where the player has walked to, and where they stood when a panel opened over it.</summary>
    SceneObject? walkedTo, left;

    /// <summary>Logs every change of the requests.</summary>
    public bool LogFocus { get; init; }

    public void RequestFocus(SceneObject? o, int priority = 0)
    {
        if (!o.Exists())
            return;
        RemoveArtifacts();
        if (priority < 0 && o != left)
            left = null;
        if (walkedTo != o && priority >= 0)
            (left, walkedTo) = (walkedTo ?? left, null);
        AddFocusRequest(o, priority);
        Report();
    }

    /// <summary>The player has walked to an element with the keys. It keeps the focus until something that isn't of low priority asks for it.</summary>
    /// <param name="o">None when the player is done there.</param>
    public void Follow(SceneObject? o) => (walkedTo, left) = (o, null);

    public void RevokeFocus(SceneObject? o, int priority = 0) => Revoke(o, request => request.SceneObject == o && request.Priority == priority);

    /// <summary>Hands a request from one element to another.</summary>
    public void MoveFocus(SceneObject? from, SceneObject? to, int priority = 0)
    {
        if (!from.Exists() || !to.Exists())
            return;
        RevokeFocus(from, priority);
        RequestFocus(to, priority);
    }

    /// <summary>Withdraws what an object and all below it have asked for.</summary>
    public void RevokeAllFocus(SceneObject? o) => Revoke(o, request => request.SceneObject.IsSameOrBelow(o!));

    /// <summary>Withdraws what the object itself has asked for, whatever the priority.</summary>
    public void RevokeAllFocusSelf(SceneObject? o) => Revoke(o, request => request.SceneObject == o);

    /// <summary>Selects an element, whatever the player uses. A panel asks for its widgets itself.</summary>
    public static void Select(SceneObject o)
    {
        if (o.GetAbove<KeyboardPanel>() == null)
            InstanceOrNull?.RequestFocus(o);
        o.Stage!.Events.Selected = o;
    }

    /// <summary>
    /// The topmost one that is shown and switched on, and not behind a modal panel. A hidden or covered panel gets its focus back when that is
    /// over; among what is always there, the player is back where they stood.
    /// </summary>
    public SceneObject? GetPrioritisedSceneObject() =>
        (requests.Find(request => request.SceneObject == walkedTo && IsAtHand(request.SceneObject))
            ?? requests.FindLast(request => request.Priority >= 0 && IsAtHand(request.SceneObject))
            ?? requests.Find(request => request.SceneObject == left && IsAtHand(request.SceneObject))
            ?? requests.FindLast(request => IsAtHand(request.SceneObject)))?.SceneObject;

    protected override void Tick()
    {
        if (!InputTypeHelper.UsesKeys)
            return;
        RemoveArtifacts();
        // A panel that only rises or leaves answers to nothing, and the keys wait for it: a hasty Return must not press what lies behind.
        Stage.Events.Selected = GetPrioritisedSceneObject() is { } next && CanvasGroup.IsInteractable(next) ? next : null;
    }

    bool IsAtHand(SceneObject o) => CanvasGroup.IsReachable(o) && o.Get<Selectable>() is not { Interactable: false } && !Stage.Events.IsCovered(o);

    /// <summary>Puts a request over all lower ones, and among its equals over those that it is drawn in front of.</summary>
    void AddFocusRequest(SceneObject o, int priority)
    {
        var place = requests.Count;
        for (; place > 0 && requests[place - 1].Priority >= priority; place--)
        {
            var other = requests[place - 1];
            if (other == new FocusRequest(o, priority))
                return;
            if (other.Priority == priority && o.IsInFrontOf(other.SceneObject))
                break;
        }
        requests.Insert(place, new(o, priority));
    }

    void Revoke(SceneObject? o, Predicate<FocusRequest> which)
    {
        if (!o.Exists())
            return;
        RemoveArtifacts();
        requests.RemoveAll(which);
        Report();
    }

    void RemoveArtifacts() => requests.RemoveAll(request => request.SceneObject.Destroyed);

    void Report()
    {
        if (LogFocus)
            Db.Log("focus: " + string.Join(", ", requests.Select(request => request.SceneObject.Name)));
    }
}
