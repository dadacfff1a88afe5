using korvo.Logic.QLN;

namespace Vineyard.Dev;

static partial class Checks
{
    /// <summary>Must hold in every frame: at one screen for several people, nobody's hand is seen while another has the turn.</summary>
    internal static IEnumerable<string> CardsOfOthers(Game game) => []; // SKELETON
}
