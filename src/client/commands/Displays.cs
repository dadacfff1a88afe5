/*
 * Hands back an already resolved promise, so a display holds nothing up.
 */
namespace Vineyard.Client.Commands;

static partial class Displays
{
    public static Promise Show(IDisplay display) => Deferred.Resolved; // SKELETON
}
