namespace Vineyard.Client.Toolkit;

/// <summary>What brings an element to its named states, alone or as a member of a transition queue.</summary>
public interface ITweener : IElement
{
    /// <summary>The state last asked for. It changes when a transition starts, not when it ends.</summary>
    string CurrentTransition { get; }

    bool HasTransition(string transitionname);

    /// <summary>
    /// Moves to a state. A state that the element lacks is logged and never calls back; one that it has or is on the way to
    /// calls back at once. A running transition is cancelled first, with <paramref name="completeOnCancel"/> as if it had arrived.
    /// </summary>
    void StartTransition(string transitionname, Action? onComplete = null, Action? onCancel = null, bool completeOnCancel = false);

    /// <summary>Jumps to a state. A running transition to that state completes, any other is cancelled.</summary>
    void GoToTransition(string transitionname);

    /// <summary>Takes the current state again, after the screen has changed.</summary>
    void UpdateAllTransitions();
}
