/*
 * Keeps the headers that all events share and makes items from screen changes and shown adverts.
 * The setters overwrite entries in one table, which each item copies, so a change reaches later
 * items but not earlier ones. SetCurrentScreen builds its item from the remembered screen,
 * counters and time, and then moves them on; Note logs the item and queues it for the subscribers.
 * Wake fills in the starting headers, and OnEnable starts the clock for the current screen.
 */
using BelmoraDigital.CrossPromo.Plugin.Domain;

namespace BelmoraDigital.CrossPromo.Plugin.Manager;

/// <summary>Notes how the player moves through the showcase. The items go to whoever subscribes, and the game doesn't: they never leave it.</summary>
public sealed class AnalyticsManager : Component
{
    public enum FirstParties { Steam, AppStore, GooglePlay, Belmora }
    public enum Environments { dev, test, prod }
    /// <summary>
    /// The member names are themselves the keys in the table, so renaming one renames the key that
    /// subscribers see.
    /// </summary>
    public enum Headers { playfab_id, first_party, environment, time_session, time_session_gameplay, is_trial, screen_resolution }

    readonly Table headers = [];
    string screen = AnalyticsScreenDisplayItem.NoScreen;
    uint screenCount = 1, screenCountContext = 1;
    double since;

    /// <summary>Raised in the frame after an item is made.</summary>
    public event Action<AnalyticsItem>? AnalyticsEvent;

    /// <summary>Screens are also counted within it, from 1 whenever it is set.</summary>
    public string? Context { get; set => (field, screenCountContext) = (value, 1); }

    public static string GetHeaderName(Headers header) => header.ToString();

    public void SetPlayfabId(string id)               => Set(Headers.playfab_id, id);
    public void SetFirstParty(FirstParties party)     => Set(Headers.first_party, party);
    public void SetEnvironnement(Environments kind)   => Set(Headers.environment, kind);
    public void SetTimeSession(float seconds)         => Set(Headers.time_session, Rounded(seconds));
    public void SetTimeSessionGameplay(float seconds) => Set(Headers.time_session_gameplay, Rounded(seconds));
    public void SetIsTrial(bool isTrial)              => Set(Headers.is_trial, isTrial);
    public void SetScreenResolution(int w, int h)     => Set(Headers.screen_resolution, $"{w}x{h}");

    public void SetCurrentScreen(string currentScreen, string navigationAction, ShowcaseProduct? product = null)
    {
        // The item is made before screen and since change, so it names the screen being left and
        // the time spent there. Counters rise after they are read: the first item has ScreenCount
        // 1, the second 2. Without a context ScreenCountContext is 0 and its counter stands still.
        Note(new AnalyticsScreenDisplayItem(headers)
        {
            ScreenPrevious = screen,
            ScreenCurrent = currentScreen,
            ScreenPreviousNavAction = navigationAction,
            ScreenCount = screenCount++,
            Product = product,
            Context = Context,
            ScreenCountContext = Context == null ? 0 : screenCountContext++,
            TimeScreenPreviousSec = SecondsSince(since),
        });
        (screen, since) = (currentScreen, Stage.Clock.Time);
    }

    /// <summary>A step that stays on the screen. It counts as one all the same.</summary>
    public void NavigateOnScreen(string navigationAction, ShowcaseProduct? product) => SetCurrentScreen(screen, navigationAction, product);

    public void TrackAdDisplay(AdTypes adType, bool isSkippable, bool isSkipped, float duration) =>
        Note(new AnalyticsAdDisplayItem(headers) { AdType = adType, IsSkippable = isSkippable, IsSkipped = isSkipped, Time = duration });

    public void QueueEvent(AnalyticsItem item)
    {
        // Without a subscriber the item is dropped. The delegate is handed over as it is now, so
        // whoever subscribes later doesn't get this item.
        if (AnalyticsEvent != null)
            CoreApplication.Instance?.EventManager?.QueueEvent(AnalyticsEvent, item);
    }

    internal float SecondsSince(double time) => Rounded(Stage.Clock.Time - time);

    protected override void Wake()
    {
        // These are starting values and replace anything set before Wake. A system that is neither
        // Android nor iOS counts as Steam.
        SetEnvironnement(BelmoLogger.IsDebugBuild ? Environments.dev : Environments.test);
        SetFirstParty(OperatingSystem.IsAndroid() ? FirstParties.GooglePlay : OperatingSystem.IsIOS() ? FirstParties.AppStore : FirstParties.Steam);
        SetIsTrial(false);
        SetScreenResolution((int)Stage.Screen.Pixels.X, (int)Stage.Screen.Pixels.Y);
    }

    /// <summary>
    /// Starting afresh keeps the time spent disabled out of the next item's TimeScreenPreviousSec.
    /// </summary>
    protected override void OnEnable() => since = Stage.Clock.Time;

    void Note(AnalyticsItem item)
    {
        BelmoLogger.Debug(nameof(AnalyticsManager), item.MetricName + " Event", item.ToDictionary());
        QueueEvent(item);
    }

    void Set(Headers header, object value) => headers[GetHeaderName(header)] = value;

    /// <summary>
    /// Rounds to the millisecond, while still in double precision: 1.23456 becomes 1.235.
    /// </summary>
    static float Rounded(double seconds) => (float)Math.Round(seconds, 3);
}
