/*
 * Checks that MarkovNameGenerator builds names from runs of letters found in its samples, keeps to
 * its length limits, and throws when the samples cannot yield a long enough name.
 */
using korvo.BaseLogic;

namespace Vineyard.Framework.Tests;

public class MarkovNameGeneratorTests
{
    [Fact]
    public void NamesAreStrungTogetherFromTheSamples()
    {
        string[] samples = ["Arabella, Isabella", "Annabel"];
        var generator = new MarkovNameGenerator(samples, order: 2, minLength: 6);

        for (var i = 0; i < 200; i++)
        {
            var name = generator.NextName;
            // The upper limit is a check of its own: Annabella also consists of sample runs, but
            // has nine letters.
            Assert.InRange(name.Length, 6, 8);
            Assert.True(char.IsUpper(name[0]));
            // With order 2, two letters choose the third, so any three neighbours must occur in a
            // sample.
            for (var start = 0; start + 3 <= name.Length; start++)
                Assert.Contains(samples, sample => sample.Contains(name.Substring(start, 3), StringComparison.OrdinalIgnoreCase));
        }
    }

    [Fact]
    public void TheBuiltInSamplesGiveNamesOfSixToElevenLetters() =>
        Assert.All(Enumerable.Range(0, 200), _ => Assert.InRange(MarkovNameGenerator.Instance.NextName.Length, 6, 11));

    [Theory]
    [InlineData("Al")]
    [InlineData("Abc")]
    public void SamplesThatLeadNowhereAreReported(string sample) =>
        Assert.Throws<InvalidOperationException>(() => new MarkovNameGenerator([sample], order: 2, minLength: 6).NextName);
}
