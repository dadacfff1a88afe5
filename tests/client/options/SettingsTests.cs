/*
 * Checks how preferences are kept in a JSON file, through damage, locks and a second program
 * writing to it, along with a few small rules on flags, game parameters and names. PPrefs holds
 * the values in memory, Save writes them and Reload reads the file again, which is how the tests
 * imitate a restart. The host is created before a test body runs and disposed after it.
 */
namespace Vineyard.Client.Tests.Settings;

public sealed class SettingsTests : IDisposable
{
    /// <summary>
    /// This name hides System.IO.File inside the class, so that type is written out in full below.
    /// </summary>
    static string File => Path.Combine(UserData.Folder, "preferences.json");

    readonly Headless host = new();

    public void Dispose() => host.Dispose();

    [Fact]
    public void ValuesSurviveARestartAndAbsentOnesAreTheDefault()
    {
        PPrefs.SetInt("Speed", 3);
        PPrefs.SetFloat("Volume", 0.35f);
        PPrefs.SetString("ProfileName", "Zoë \"Z\"");
        PPrefs.SetInt("Gone", 1);
        PPrefs.DeleteKey("Gone");
        // No Save comes before this, so changes that are not yet written must survive a Reload.
        PPrefs.Reload();
        Assert.Equal((3, 0.35f, "Zoë \"Z\""), (PPrefs.GetInt("Speed", 1), PPrefs.GetFloat("Volume", 1), PPrefs.GetString("ProfileName")));
        Assert.Equal((7, "", false), (PPrefs.GetInt("Gone", 7), PPrefs.GetString("Gone"), PPrefs.HasKey("Gone")));
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, System.IO.File.GetUnixFileMode(File));
    }

    /// <summary>
    /// Three kinds of damage: a file cut off in the middle, a key that occurs twice, and half of a
    /// surrogate pair, which is no valid text.
    /// </summary>
    [Theory]
    [InlineData("""{"Speed": 3""")]
    [InlineData("""{"Speed": 3, "Speed": 2}""")]
    [InlineData("""{"Speed": 3, "Language": "\ud800"}""")]
    public void ABrokenFileIsKeptAside(string content)
    {
        // Announces the error that the damaged file will cause. The end of the test checks that it
        // was reported once.
        host.Expect("can't be read");
        System.IO.File.WriteAllText(File, content);
        PPrefs.Reload();
        PPrefs.Save();
        Assert.Equal((1, "en"), (PPrefs.GetInt("Speed", 1), PPrefs.GetString("Language", "en")));
        // The defaults take over, but the damaged content is kept unchanged beside the file, and
        // the player is told where.
        Assert.Equal(content, System.IO.File.ReadAllText(File + ".broken"));
        Assert.Equal([Term("Errors/SettingsBroken", File + ".broken")], UserData.News);
        Assert.Single(host.Errors);
    }

    [Fact]
    public void AFileThatAnotherProgramHoldsIsNeitherForgottenNorWrittenOver()
    {
        PPrefs.SetString("ProfileName", "Marta");
        PPrefs.Save();
        using (HeldFile.Open(File))
        {
            PPrefs.Reload();
            PPrefs.SetInt("Speed", 2);
            PPrefs.Save();
            // While the file is held, the stored name can't be read and the new speed can't be
            // written. The speed stays in memory and the failure is noted.
            Assert.Equal(("", 2, true), (PPrefs.GetString("ProfileName"), PPrefs.GetInt("Speed"), UserData.WriteFailed));
        }
        // With the file free again, the waiting change is merged into what is there. Writing
        // memory out as it stands would have lost the name.
        PPrefs.Save();
        Assert.Equal(("Marta", 2), (PPrefs.GetString("ProfileName"), PPrefs.GetInt("Speed")));
        PPrefs.Reload();
        Assert.Equal(("Marta", 2), (PPrefs.GetString("ProfileName"), PPrefs.GetInt("Speed")));

        // A short hold, unlike the one above, is waited out, so the name is there after a single
        // Reload.
        HeldFile.OpenBriefly(File);
        PPrefs.Reload();
        Assert.Equal("Marta", PPrefs.GetString("ProfileName"));
    }

    [Fact]
    public void TwoRunningGamesKeepEachOthersChanges()
    {
        PPrefs.SetInt("Volume", 1);
        PPrefs.SetInt("Speed", 1);
        PPrefs.Save();
        // A second object on the same path plays the other program. It shares the file with PPrefs
        // but not its memory.
        var other = new PreferenceFile(File);
        // Both sides write at the same time, 20 keys each. A writer that replaced the file with
        // its own view would lose some of the other's.
        Parallel.For(0, 20, i =>
        {
            PPrefs.SetInt("mine" + i, i);
            other.Change(values => values["theirs" + i] = i);
        });
        other.Change(values => values["Volume"] = 0);
        PPrefs.DeleteKey("Speed");
        PPrefs.Reload();
        Assert.Equal((0, false), (PPrefs.GetInt("Volume", 7), PPrefs.HasKey("Speed")));
        Assert.All(Enumerable.Range(0, 20), i => Assert.Equal((i, i), (PPrefs.GetInt("mine" + i, -1), PPrefs.GetInt("theirs" + i, -1))));
    }

    /// <summary>
    /// The flag compares with 1, so another number such as 2 counts as off and not as true.
    /// </summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    [InlineData(2, false)]
    public void AFlagIsOnOnlyWithOne(int stored, bool on)
    {
        PPrefs.SetInt(Preferences.PlayMusic.Key, stored);
        Assert.Equal(on, Preferences.PlayMusic.On);
    }

    [Fact]
    public void DevelopersAndPhonesGetTheirOwnValuesButTheSameExpansions()
    {
        var expansion = new DlcParameterHolder("A", "a", false);
        var game = new GameParameterHolder { MaxPlayerCount = 6, Dlcs = [expansion], BetaParameters = new() { MaxPlayerCount = 3 } };
        // With the second argument true the game's own 6 applies, otherwise the beta value 3. The
        // first argument changes nothing as long as there are no developer parameters.
        Assert.Equal((6, 3, 3), (game.For(true, true).MaxPlayerCount, game.For(false, false).MaxPlayerCount, game.For(true, false).MaxPlayerCount));
        game = game with { DeveloperParameters = new() { MaxPlayerCount = 5 } };
        // Developer parameters now go before the beta ones. The expansions still come from the
        // game itself, although the inner parameters list none.
        Assert.Equal((5, expansion), (game.For(true, false).MaxPlayerCount, game.For(true, false).Dlcs.Single()));
    }

    /// <summary>
    /// The bracket at the end is cut off, but a label that is nothing but a bracket stays whole,
    /// since no name would be left.
    /// </summary>
    [Theory]
    [InlineData("Pino (easy)", "Pino")]
    [InlineData("Marta", "Marta")]
    [InlineData("(easy)", "(easy)")]
    public void AComputerPlayersNameIsCutFromItsLabel(string label, string name) => Assert.Equal(name, ParameterHolder.TrimAIName(label));
}
