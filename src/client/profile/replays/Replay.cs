using Vineyard.Client.Network;
using Vineyard.Client.Session;

namespace Vineyard.Client.Profile;

/// <summary>One kept game in the list. It can be watched, and by its owner deleted.</summary>
public sealed class Replay(Guid replayId) : Component
{
    public Guid ReplayId => replayId;

    public void Clicked() => Ask(Net.Social.ConcreteReplay(new(replayId)), reply =>
    {
        if (!Live || GameHolder.Instance.CurrentGameGuid != Guid.Empty)
            return;        // the player has gone elsewhere
        if (reply.Replay is { TurnSteps: not null } replay)
            MessageManager.Instance.DisplayReplayGame(replay);
        else
            LoadingBlockerManager.Tell(Term("Errors/General"));
    });

    public void DeleteClicked() => YesNoActionPanelManager.Instance.Init(Term("Replay/Delete"), yes: DeleteReplay, careful: true);

    public void DeleteReplay() =>
        Ask(Net.Social.RemoveReplayFromAccount(new(ParameterHolder.Instance.Prefix, replayId)), _ => ProfileManagerBase.Instance.RemoveReplay(replayId));

    // The list takes no other click meanwhile.
    void Ask<T>(Promise<T> call, Action<T> answered)
    {
        var list = Object.Parent!.Faded(0.6f).Get<CanvasGroup>()!;
        list.Interactable = false;
        call.Always(() => (list.Opacity, list.Interactable) = (1, true)).Done(answered).Fail(() => Refusals.Tell(call.Error));
    }
}
