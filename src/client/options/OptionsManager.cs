using Vineyard.Client.Look;
using Vineyard.Client.Toolkit;

namespace Vineyard.Client.Settings;

/// <summary>
/// Puts into effect what the player has chosen in the options, from the first frame on, and remembers it. Every screen that shows an
/// option follows <see cref="Changed"/>.
/// </summary>
public sealed class OptionsManager : qvSceneSingleton<OptionsManager>
{
    public const int VolumeSteps = 20;
    public const int StoredSpeed = -1, WithoutWaiting = 99;

    /// <summary>The first value multiplies the time of flights, the second divides that of named transitions; the third is the movement time D.</summary>
    static readonly Dictionary<int, (float Flights, float Transitions, float Movement)> Speeds = new()
    {
        [0]              = (1.5f,   0.7f, Times.Slow),
        [1]              = (1,      1,    Times.Medium),
        [2]              = (1/1.5f, 1.6f, Times.Fast),
        [3]              = (0.5f,   3.2f, Times.Fast / 2),
        [4]              = (0.01f,  160,  Times.Fast / 100),
        [WithoutWaiting] = (0.01f,  50,   0.0001f),
    };

    /// <summary>The step of speed that the player has chosen.</summary>
    public Preference<int> ChosenSpeed { get; set; } = Preferences.Speed;

    /// <summary>Opens "Report a problem".</summary>
    public Action? ReportProblem { private get; set; }

    /// <summary>Raised after each change that another screen may show too.</summary>
    public event Action? Changed;

    public void ToggleSoundFX(bool value) => Change(() => SoundManager.InstanceOrNull?.TogglePlaySoundFX(value));
    public void ToggleMusic(bool value) => Change(() => SoundManager.InstanceOrNull?.TogglePlayMusic(value));
    public void ToggleAutoConfirm(bool value) => Change(() =>
    {
        Preferences.AutoConfirm.On = value;
        Db.Log("Auto Confirm Set to: " + value);
    });
    public void ToggleQuality(bool value) => Change(() => SetFastPanels(Preferences.FastPanelSwitching.On = value));
    public void ToggleHD(bool value) => Change(() => QualityManager.Instance.QualitySetting = value);
    public void ToggleDesktop(bool value) => Change(() =>
    {
        if (GameParameterHolder.Instance.AllowToggleDeviceView)
            DesktopViewManagerX.InstanceOrNull?.ToggleDesktopView(value);
    });
    public void ToggleFullscreen(bool value) => Change(() => Stage.Window.FullScreen = Preferences.FullScreen.On = value);

    public void ChangeResolution((int Width, int Height) size) => Change(() =>
    {
        Stage.Window.Size = size;
        (Preferences.WindowWidth.Value, Preferences.WindowHeight.Value) = size;
    });

    public void ToggleLanguage(string code) => Change(() => Localization.Language = code);

    /// <param name="step">Of the slider, 0 to <see cref="VolumeSteps"/>.</param>
    public void SetVolume(float step) => Stage.Sound.Volume = Preferences.Volume.Value = step / VolumeSteps;

    /// <summary>Sets the speed and remembers it.</summary>
    public void ChooseSpeed(int step) => Change(() => SetSpeed(ChosenSpeed.Value = step));

    /// <summary>Sets the speed until the next change. A step that there isn't changes nothing.</summary>
    public static void SetSpeed(int step)
    {
        if (step == StoredSpeed)
            step = (InstanceOrNull?.ChosenSpeed ?? Preferences.Speed).Value;
        if (Speeds.TryGetValue(step, out var speed))
            (AnimationManager.TimeScale, qvTransitionQueueManager.Speed, ParameterHolder.GUIMovementDuration) = speed;
    }

    /// <summary>Sets everything back but the language.</summary>
    public void Reset() => Change(() =>
    {
        foreach (var key in Preferences.OfOptions)
            PPrefs.DeleteKey(key);
        Apply();
        SoundManager.InstanceOrNull?.TogglePlaySoundFX(Preferences.PlaySoundFX.On);
        SoundManager.InstanceOrNull?.TogglePlayMusic(Preferences.PlayMusic.On);
        DesktopViewManagerX.InstanceOrNull?.ToggleDesktopView(Preferences.DesktopViewEnabled.On);
        ResetResolution();
    });

    public static void EulaButtonClicked() => Browser.Open(ParameterHolder.Instance.LicenseAddress);
    public static void PrivacyButtonClicked() => Browser.Open(ParameterHolder.Instance.PrivacyAddress);
    public static void TermsOfUseButtonClicked() => Browser.Open(ParameterHolder.Instance.TermsAddress);
    public static void SendBugReport() => InstanceOrNull?.ReportProblem?.Invoke();

    protected override void SetUp() => Apply();
    protected override void OnAppQuit() => PPrefs.Save();

    void Apply()
    {
        SetSpeed(StoredSpeed);
        Stage.Sound.Volume = Preferences.Volume.Value;
        SetFastPanels(Preferences.FastPanelSwitching.On);
        QualityManager.Instance.Apply();
    }

    void ResetResolution() => (Stage.Window.FullScreen, Stage.Window.Size) = (false, Stage.Window.FittingSize);

    void Change(Action change)
    {
        change();
        Changed?.Invoke();
    }

    static void SetFastPanels(bool value)
    {
        qvPanelTweener.FastPanelSwitching = value;
        qvTransitionQueueManager.InstanceOrNull?.DoQualityChange();
    }
}
