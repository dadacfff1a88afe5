/*
 * Takes the calls to uproot vines and to clear, and keeps no state.
 */
namespace Vineyard.Client.Cards;

// SKELETON
#pragma warning disable
public sealed class UprootInteraction : qvSceneSingleton<UprootInteraction>
{
    public void Setup(int amount, bool switchVines) { }
    public void Clear() { }
}
