/*
 * AddGameOverlays creates a filling object with the manager, whose start animation counts as
 * finished the moment it is asked for.
 */
using korvo.Logic.QLN;

namespace Vineyard.Client.Table;

// SKELETON
#pragma warning disable CA1822
public sealed class GameOverlaysManager : qvSceneSingleton<GameOverlaysManager>
{
    public Promise DoStartAnimation(IReadOnlyList<Player> players) => Deferred.Resolved;
}

public static class GameOverlaysLayout
{
    public static GameOverlaysManager AddGameOverlays(this IElement parent) => parent.Object.Add("Overlays").Fill().Add<GameOverlaysManager>();
}
