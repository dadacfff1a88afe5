using System.Globalization;
using Vineyard.Client.Session;
using Vineyard.Client.Settings;

namespace Vineyard.Client.Menus;

// What happens at each entry into the menu: after the intro, and after every game.
public sealed partial class MenuManager
{
    /// <summary>What a report tells of the player's settings: the name in the report, and the key in the store.</summary>
    static readonly (string Name, string Key)[] Reported =
    [
        .. "Language FirstTime PrivacySigned NewGamesVersion DLCVersion PlayMusic PlaySoundFX Volume".Split(' ').Select(key => (key, key)),
        .. "DesktopViewEnabled Speed RunningGamesFilter WatchReplay Shuffle AutoConfirm Brambling".Split(' ').Select(key => (key, key)),
        ("ExtendedBoard",        "LorvaneOption0"),
        ("SpecialWorkers",       "LorvaneOption1"),
        ("StructureCards",       "LorvaneOption2"),
        ("ExcludeRegionScoring", "LorvaneOption3"),
        ("SpecialWorkerA",       "SpecialWorkerA"),
        ("SpecialWorkerB",       "SpecialWorkerB"),
    ];

    /// <summary>The player is in the menu, after the intro or a game.</summary>
    public event Action? Entered;

    public bool IsFullyLoaded { get; private set; }
    /// <summary>Nothing waits for an animation.</summary>
    public bool SuperFastPlayMode { get; set; }

    /// <summary>The valley is there again, behind the loading screen.</summary>
    public void PreLoaded()
    {
        Show();
        PermissionsUpdated();
    }

    /// <param name="gotoplay">Opens "New game"; the very first time the lessons open in its place.</param>
    public void FullyLoaded(bool gotoplay)
    {
        IsFullyLoaded = true;
        PreLoaded();
        SoundManager.InstanceOrNull?.PlayIfDone("Theme");
        SoundManager.InstanceOrNull?.StopPlayingGameMusic();
        SetNews(MenuTab.DLC, Preferences.DLCVersion.Value < ParameterHolder.Instance.DLCVersion ? 1 : 0);
        SetNews(MenuTab.MoreGames, Preferences.NewGamesVersion.Value < ParameterHolder.Instance.NewGamesVersion ? 1 : 0);
        OptionsManager.SetSpeed(SuperFastPlayMode ? OptionsManager.WithoutWaiting : AutoMatchMake ? 2 : OptionsManager.StoredSpeed);
        Bar.Enter();

        if (Preferences.FirstTime.Value != 0 && Places.Of(MenuTab.Tutorial) is { } lessons)
        {
            Preferences.FirstTime.Value = 0;
            Present(lessons);
        }
        else
        {
            Present(gotoplay ? Places.Of(MenuTab.NewGame1)! : Places.Front);
        }

        Entered?.Invoke();
        if (Server is { } server)
            After(0, () => _ = AdditionalSetup(server));
        if (AutoMatchMake)
            StartAutoMatchMaking();
        Db.Log("End FullyLoaded");
    }

    /// <summary>Reads the account's state again. A failure leaves the menu as it is offline.</summary>
    public void ServerConnectionChanged()
    {
        if (Server is { } server)
            _ = SignedIn(server, server.FetchNews);
    }

    public bool CheckNetworkConnection(bool showpopup)
    {
        if (Server is not { HasNetwork: false })
            return true;
        if (showpopup)
            LoadingBlockerManager.Tell(Term("Notifications/NotificationNoInternet"));
        return false;
    }

    /// <summary>The settings that the player has changed, for a report.</summary>
    public static OrderedDictionary<string, string> GetAllPreferences() => new(
        from entry in Reported
        where PPrefs.HasKey(entry.Key)
        select KeyValuePair.Create(entry.Name, entry.Key switch
        {
            "Language" => PPrefs.GetString(entry.Key),
            "Volume" => PPrefs.GetFloat(entry.Key, -1).ToString(CultureInfo.InvariantCulture),
            _ => PPrefs.GetInt(entry.Key, -1).ToString(CultureInfo.InvariantCulture),
        }));

    protected override void SetUp()
    {
        GameRoads.Instance.Menu = this;
        GameRoads.Instance.Run(WatchTheFolder());
    }

    // People who only play at this screen are never asked for a password.
    static async Task AdditionalSetup(IMenuServer server)
    {
        try
        {
            if (!await server.HasToken())
                return;
            await server.SignIn();
            server.FetchNews();
        }
        catch (Exception e)
        {
            Db.LogWarning("MenuManager::AdditionalSetup: " + e.Message);
        }
    }

    // It runs on another's time, as the menu itself sleeps during a game.
    IEnumerator<Wait> WatchTheFolder()
    {
        var told = false;
        while (true)
        {
            yield return Wait.Frame;
            if (!IsFullyLoaded || LoadingBlockerManager.Instance.Active)
                continue;
            if (UserData.News.TryDequeue(out var news))
            {
                LoadingBlockerManager.Tell(news);
            }
            else if (UserData.WriteFailed && !told)
            {
                told = true;
                if (GameRoads.Instance.WriteFailureTold)
                    continue;
                GameRoads.Instance.WriteFailureTold = true;
                LoadingBlockerManager.Tell(Term("Errors/FolderNotWritable"));
            }
        }
    }
}
