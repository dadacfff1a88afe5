using System.Globalization;

namespace Vineyard.Client.Basics;

/// <summary>A remembered value and what it is before anybody has changed it.</summary>
public sealed record Preference<T>(string Key, T Default)
{
    public T Value { get => PPrefs.Get(Key, Default); set => PPrefs.Set(Key, value); }
}

/// <summary>A remembered switch. The store has 1 for on; anything else is off.</summary>
public sealed record Flag(string Key, bool Default = false)
{
    public bool On { get => PPrefs.GetInt(Key, Default ? 1 : 0) == 1; set => PPrefs.SetInt(Key, value ? 1 : 0); }
}

/// <summary>All that the client remembers, apart from sign-in data, which has its owners.</summary>
public static class Preferences
{
    // Options
    public static readonly Flag
        AutoConfirm        = new("AutoConfirm"),                    // the turn ends without a press on the sun
        FastPanelSwitching = new("QualitySetting"),
        HDAnimations       = new("HDAnimations", true),
        PlayMusic          = new("PlayMusic", true),
        PlaySoundFX        = new("PlaySoundFX", true),
        DesktopViewEnabled = new("DesktopViewEnabled", true),
        FullScreen         = new("FullScreen");
    public static readonly Preference<int>
        Speed              = new("Speed", 1),                       // step 0 to 4
        SpeedSlider        = new("SpeedSlider", 1),                 // the same in the older menus
        WindowWidth        = new("WindowWidth", 0),                 // 0: as large as the display shows other programs
        WindowHeight       = new("WindowHeight", 0);
    public static readonly Preference<float>
        Volume             = new("Volume", 1);
    public static IEnumerable<string> OfOptions =>
    [
        .. new[] { AutoConfirm, FastPanelSwitching, HDAnimations, PlayMusic, PlaySoundFX, DesktopViewEnabled, FullScreen }.Select(flag => flag.Key),
        Speed.Key, SpeedSlider.Key, WindowWidth.Key, WindowHeight.Key, Volume.Key,
    ];

    /// <summary>Empty until the player has chosen one. "Reset" leaves it.</summary>
    public static readonly Preference<string>
        Language           = new("Language", "");

    // Menu
    public static readonly Preference<int>
        FirstTime          = new("FirstTime", 1),                   // any number but 0: the menu has never been open
        DLCVersion         = new("DLCVersion", 0),                  // the catalogues that the player has seen
        NewGamesVersion    = new("NewGamesVersion", 0),
        ShowRate           = new("ShowRate", 0),                    // 3: the player has rated the game
        RunningGamesFilter = new("RunningGamesFilter", 0);          // 0 ranked, 1 casual, 2 local, 3 tournament, 4 event
    public static readonly Flag
        PrivacySigned       = new("PrivacySigned"),
        HideMigrationNotice = new("HideMigrationNotice"),
        WatchReplay         = new("WatchReplay", true),             // shows the moves since the player's last turn
        ExpandAllDrawers    = new("ExpandAllDrawers");
    public static Flag Tutorial(int chapter) => new("Tutorial" + chapter);

    // Rules of new games
    public static readonly Flag
        Shuffle              = new("Shuffle"),
        Brambling            = new("Brambling"),                    // players pick their parents
        ExtendedBoard        = new("LorvaneOption0"),
        SpecialWorkers       = new("LorvaneOption1"),
        StructureCards       = new("LorvaneOption2"),
        ExcludeRegionScoring = new("LorvaneOption3");
    public static readonly Preference<int>
        SpecialWorkerA     = new("SpecialWorkerA", 0),              // 0 is drawn at random, k stands for the worker type k + 1
        SpecialWorkerB     = new("SpecialWorkerB", 0);
    public static readonly IReadOnlyList<Flag> LorvaneOptions = [ExtendedBoard, SpecialWorkers, StructureCards, ExcludeRegionScoring];
    public static readonly IReadOnlyList<Preference<int>> FixedSpecialWorkers = [SpecialWorkerA, SpecialWorkerB];

    // Lobbies: which ones are listed, and what a new one begins with
    public static readonly Flag
        FastMode                  = new("FastMode"),
        GameTypeFilter            = new("GameTypeFilter"),
        FastModeFilter            = new("FastModeFilter"),
        LobbiesWithFriendsFilter  = new("LobbiesWithFriendsFilter"),
        SlotsFilter               = new("SlotsFilter"),
        BramblingFilter           = new("BramblingFilter"),
        FixedSpecialWorkersFilter = new("FixedSpecialWorkersFilter"),
        LobbyHideFull             = new("LobbyHideFull"),
        LobbySetupFastMode        = new("LobbySetupFastMode"),
        LobbySetupAutostart       = new("LobbySetupAutostart", true),
        LobbySetupOpenForPublic   = new("LobbySetupOpenForPublic", true);
    public static readonly Preference<int>
        GameType                  = new("GameType", 1),             // 0 ranked, 1 casual
        LobbySorting              = new("LobbySorting", 0),
        LobbySetupGameType        = new("LobbySetupGameType", 1),
        LobbySetupRankingRange    = new("LobbySetupRankingRange", 0);
    public static Preference<int> MinSlots => new("MinSlots", Math.Max(GameParameterHolder.Instance.MinPlayerCount, 2));
    public static Preference<int> MaxSlots => new("MaxSlots", GameParameterHolder.Instance.MaxPlayerCount);
    public static Preference<int> LobbySetupSlots => new("LobbySetupSlots", GameParameterHolder.Instance.MaxPlayerCount);
    public static Preference<string> LobbySetupName =>
        new("LobbySetupName",
            string.Format(CultureInfo.InvariantCulture, Localization.Translate("Lobby/PlayersLobby"), PPrefs.GetString(ProfileName.Key, Localization.Translate("Profile/NewPlayer"))));
    public static Flag LorvaneOptionFilter(int option) => new($"LorvaneOption{option}Filter");

    // The player
    public static readonly Preference<string>
        ProfileName        = new("ProfileName", "");
    public static Preference<string> ProfileImage => new("ProfileImage", ParameterHolder.Instance.Prefix + "_STD");
}
