/*
 * Sorts nine names with Alphabet.Order and checks that accents, ligatures and capitals don't
 * decide: Œnologue counts as "oe", before Olga.
 */
namespace Vineyard.Client.Tests.Basics;

public class AlphabetTests
{
    [Fact]
    public void AccentsAndCapitalsDontCount()
    {
        List<string> names = ["zoe", "Strauß", "Olga", "Éleveur", "Straße", "Bauer", "elfe", "Œnologue", "Äbtissin"];
        Assert.Equal(["Äbtissin", "Bauer", "Éleveur", "elfe", "Œnologue", "Olga", "Straße", "Strauß", "zoe"], names.Order(Alphabet.Order));
    }
}
