/*
 * Checks that preferences outlive a reload and that an unreadable file is set aside; xUnit makes a
 * new instance for each test, so each has its own client, ended by Dispose.
 */
namespace Vineyard.Client.Tests;

public sealed class PPrefsTests : IDisposable
{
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
        // Reads the values back from the file, as a restart would.
        PPrefs.Reload();
        Assert.Equal((3, 0.35f, "Zoë \"Z\""), (PPrefs.GetInt("Speed", 1), PPrefs.GetFloat("Volume", 1), PPrefs.GetString("ProfileName")));
        Assert.Equal((7, "", false), (PPrefs.GetInt("Gone", 7), PPrefs.GetString("Gone"), PPrefs.HasKey("Gone")));
    }

    [Fact]
    public void ABrokenFileIsKeptAside()
    {
        var file = Path.Combine(UserData.Folder, "preferences.json");
        // The closing brace is missing, so Speed falls back to the default 1 instead of 3, and
        // exactly one error is reported.
        File.WriteAllText(file, "{\"Speed\": 3");
        PPrefs.Reload();
        Assert.Equal(1, PPrefs.GetInt("Speed", 1));
        Assert.Equal("{\"Speed\": 3", File.ReadAllText(file + ".broken"));
        Assert.Single(host.Errors);
    }
}
