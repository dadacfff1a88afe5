/*
 * Checks how Localization turns terms into texts: the lookup itself, a missing term, a change of
 * language, the server's sentences, dates and the tokens that stand for pictures. The language is
 * static state that outlives a test, so the tests of the system's language, of refusals and of
 * dates put "en" back as their last step. Tests with a Headless host also run frames or show texts
 * as the player would see them.
 */
using Vineyard.Client.Cards;
using Vineyard.Client.Look;
using Vineyard.Client.Network;

namespace Vineyard.Client.Tests.Basics;

public class LocalizationTests
{
    [Fact]
    public void ATermIsFoundWithAndWithoutItsCategory()
    {
        Assert.Equal("OK", Localization.Translate("Generic/Ok"));
        Assert.Equal("OK", Localization.Translate("Ok"));
        // A category that doesn't fit the term does no harm; the bare name decides.
        Assert.Equal("OK", Localization.Translate("Anything/", "Ok"));
    }

    [Fact]
    public void AMissingTextShowsItsTermAndIsReportedOnce()
    {
        var reports = new List<string>();
        void Listen(LogEntry entry) => reports.Add(entry.Text);
        Log.Written += Listen;
        for (var i = 0; i < 3; i++)
            Assert.Equal("Nowhere/Nothing", Localization.Translate("Nowhere/Nothing"));
        // The event is static and would keep the listener beyond this test. The check counts only
        // entries with this term, so other entries don't disturb it.
        Log.Written -= Listen;
        Assert.Single(reports, text => text.Contains("Nowhere/Nothing", StringComparison.Ordinal));
    }

    [Fact]
    public void AnotherLanguageIsAnotherFileAndAllThatIsOpenFollowsIt()
    {
        // The table has four terms only. "Generic/Cancel" is left out on purpose, so that the last
        // check shows the fallback to English.
        AddedLanguage.Write("xx", """{ "Options/ThisLanguage": "Xish", "Generic/Ok": "Xok", "Glossary/Copies": "x{0}", "V_Pinot_Title": "Xinot" }""");
        using var host = new Headless().Expect("There is no text");
        Localization.Begin(Palette.Text);
        var (word, count) = (host.Stage.Content.AddText("Word"), host.Stage.Content.AddText("Count"));
        word.Words = Term("Generic/Ok");
        count.Words = Term("Glossary/Copies", 6);
        var card = TemplateHolder.GetCard(korvo.Logic.QLN.SpecificCardType.V_Pinot);
        card.Object.SetParent(host.Stage.Content);
        Assert.Equal("6 times in the game", count.Content);
        Assert.Contains(("xx", "Xish"), Localization.Languages);

        Localization.Language = "xx";
        // Open texts are compared after a frame has run in the new language, without their Words
        // being set again.
        host.Step();
        Assert.Equal(("Xok", "x6", "Xinot"), (word.Content, count.Content, card.Object.Find<Text>("Title").Content));
        Assert.Equal("Cancel", Localization.Translate("Generic/Cancel"));
    }

    [Fact]
    public void AGameSpeaksTheLanguageOfTheSystemUntilThePlayerChooses()
    {
        using var host = new Headless();
        Localization.Follow("pl");
        Assert.Equal(("en", "Cancel"), (Localization.Language, Localization.Translate("Cancel")));
        Localization.Follow("fr");
        Assert.Equal(("fr", "Annuler"), (Localization.Language, Localization.Translate("Cancel")));
        Assert.StartsWith("# Comment jouer", Localization.Document("rules"), StringComparison.Ordinal);
        // Setting Language counts as the player's choice, so the Follow("fr") after it changes
        // nothing.
        Localization.Language = "de";
        Localization.Follow("fr");
        Assert.Equal("de", Localization.Language);
        Localization.Language = "en";
    }

    /// <summary>
    /// Numbers in a sentence are values of its term: 900 and 1100 reappear in the German text. A
    /// sentence without a term is shown as it came, braces and tags included, and a broken rule of
    /// the game gets one general sentence.
    /// </summary>
    [Theory]
    [InlineData("There is no such lobby.", "Diese Lobby gibt es nicht mehr.")]
    [InlineData("This lobby is for ratings from 900 to 1100.", "Diese Lobby ist für Wertungen von 900 bis 1100.")]
    [InlineData("Something new {0} of <b>2</b>.", "Something new {0} of <b>2</b>.")]
    [InlineData("Can't sell field with vines", "Die Regeln lassen das nicht zu.")]
    public void TheServersSentencesReachThePlayerInTheirLanguage(string sentence, string shown)
    {
        using var host = new Headless();
        Localization.Begin(Palette.Text);
        Localization.Language = "de";
        Assert.Equal(shown, Refusals.Explain(new ServerException(sentence, CallFate.Refused)).ToString());
        Localization.Language = "en";
    }

    /// <summary>
    /// "D" is the long date, "f" adds the time to it, and "g" is the short date with the time.
    /// </summary>
    [Theory]
    [InlineData("en", "D", "Sunday, 6 December 2026")]
    [InlineData("en", "g", "6 Dec 2026 14:05")]
    [InlineData("de", "f", "Sonntag, 6. Dezember 2026 14:05")]
    [InlineData("de", "g", "06.12.2026 14:05")]
    [InlineData("fr", "D", "dimanche 6 décembre 2026")]
    [InlineData("fr", "g", "06/12/2026 14:05")]
    public void EachLanguageWritesDatesInItsWay(string language, string format, string written)
    {
        Localization.Language = language;
        Assert.Equal(written, Localization.Time(new(2026, 12, 6, 14, 5, 0), format).ToString());
        Localization.Language = "en";
    }

    /// <summary>
    /// Unknown words in brackets stay as they are. In the third row the blank before the picture
    /// becomes a no-break space, which keeps the picture on the line of the word before it.
    /// </summary>
    [Theory]
    [InlineData("Gain (2L)", "Gain <sprite=0>")]
    [InlineData("(1L), not (TO1L)", "<sprite=2>, not <sprite=26>")]
    [InlineData("Draw a vine (WC) now", "Draw a vine\u00A0<sprite=19> now")]
    [InlineData("No (picture) here", "No (picture) here")]
    public void PicturesTakeThePlaceOfTheirTokens(string text, string shown) => Assert.Equal(shown, TextIcons.Replace(text));
}
