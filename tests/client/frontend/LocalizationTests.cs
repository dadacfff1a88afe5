/*
 * Checks how terms become texts, with or without a category, and how tokens in texts become
 * pictures.
 */
using Vineyard.Client.Cards;

namespace Vineyard.Client.Tests.Frontend;

public class LocalizationTests
{
    [Fact]
    public void ATermIsFoundWithAndWithoutItsCategory()
    {
        Assert.Equal("OK", Localization.Translate("Generic/Ok"));
        Assert.Equal("OK", Localization.Translate("Ok"));
        Assert.Equal("OK", Localization.Translate("Anything/", "Ok"));
    }

    [Fact]
    public void AMissingTextShowsItsTermAndIsReportedOnce()
    {
        var reports = new List<string>();
        void Listen(LogEntry entry) => reports.Add(entry.Text);
        Log.Written += Listen;
        for (var i = 0; i < 3; i++) Assert.Equal("Nowhere/Nothing", Localization.Translate("Nowhere/Nothing"));
        // The event belongs to the whole program, so a listener left behind would go on collecting
        // after the test.
        Log.Written -= Listen;
        Assert.Single(reports, text => text.Contains("Nowhere/Nothing", StringComparison.Ordinal));
    }

    /// <summary>
    /// Only known tokens are replaced: "(picture)" stays as it is. In "a vine (WC)" the space
    /// before the picture becomes a no-break space, which keeps both on one line.
    /// </summary>
    [Theory]
    [InlineData("Gain (2L)", "Gain <sprite=0>")]
    [InlineData("(1L), not (TO1L)", "<sprite=2>, not <sprite=26>")]
    [InlineData("Draw a vine (WC) now", "Draw a vine\u00A0<sprite=19> now")]
    [InlineData("No (picture) here", "No (picture) here")]
    public void PicturesTakeThePlaceOfTheirTokens(string text, string shown) => Assert.Equal(shown, TextIcons.Replace(text));
}
