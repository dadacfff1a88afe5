namespace Vineyard.Client.Tests.Basics;

public class AlphabetTests
{
    [Fact]
    public void AccentsAndCapitalsDontCount() =>
        Assert.Equal(["Äbtissin", "Bauer", "Éleveur", "elfe", "Œnologue", "Olga", "Straße", "Strauß", "zoe"],
            new[] { "zoe", "Strauß", "Olga", "Éleveur", "Straße", "Bauer", "elfe", "Œnologue", "Äbtissin" }.Order(Alphabet.Order));
}
