using korvo.Logic.QLN;

namespace Vineyard.Client.Table;

// SKELETON
#pragma warning disable CA1822
public sealed class PlayerSwitchController : qvSceneSingleton<PlayerSwitchController>
{
    public void Setup(Game game) { }
    public void ShowPlayerInfo(Game game, Guid player) { }
    public void SetNextButton(Deferred deferred) => deferred.Resolve();
    public void PressNextButton() { }
    public void ResolvePromise() { }
}

public static class HandOverLayout
{
    public static PlayerSwitchController AddHandOver(this IElement curtain) => curtain.Object.Add("HandOver").Fill().Add<PlayerSwitchController>();
}
