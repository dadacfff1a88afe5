/*
 * Passes analytics items from the cross-promo manager on to OutsideAnalytics, each as a metric
 * name with a dictionary. Wake prepares the service, Start subscribes and names the current
 * screen, and OnDestroy ends the subscription. SampleScenes is separate from that path: it turns
 * scene names into faded transitions.
 */
using BelmoraDigital.CrossPromo.Plugin.Domain;
using BelmoraDigital.CrossPromo.Plugin.Manager;
using BelmoraDigital.CrossPromo.Plugin.View;

namespace BelmoraNet.Samples;

/// <summary>Shows how a program hands the showcase's analytics items to a service. The game doesn't.</summary>
public sealed class SampleCrossPromoView : Component
{
    /// <summary>
    /// Kept from Start, so that OnDestroy unsubscribes from the very manager that was subscribed
    /// to, whatever CoreApplication.Instance is by then.
    /// </summary>
    AnalyticsManager? analytics;

    public required CrossPromoView CrossPromoView { get; init; }
    public string AnalyticsKey { get; init; } = "";

    public static void GoBackToHub()
    {
        BelmoLogger.Trace(nameof(SampleCrossPromoView), "GoBackToHub");
        SampleScenes.Show(SampleScenes.Hub);
    }

    protected override void Wake()
    {
        OutsideAnalytics.Instance?.logging = false;
        OutsideAnalytics.Instance?.init(AnalyticsKey);
    }

    protected override void Start()
    {
        analytics = CoreApplication.Instance?.AnalyticsManager;
        // Subscribed before the screen is set, so an item raised by that call would be forwarded
        // too.
        analytics?.AnalyticsEvent += Instance_AnalyticsEvent;
        analytics?.SetCurrentScreen(CrossPromoView.ScreenNameForAnalytics, AnalyticsScreenDisplayItem.NoScreen);
    }

    protected override void OnDestroy() => analytics?.AnalyticsEvent -= Instance_AnalyticsEvent;

    void Instance_AnalyticsEvent(AnalyticsItem item) => OutsideAnalytics.Instance?.logEvent(item.MetricName, item.ToDictionary());
}

/// <summary>The scenes that the samples leave for. Whoever runs the samples builds them.</summary>
public static class SampleScenes
{
    public const string Hub = "0_ExampleHub", Lobby = "2_ExampleLobby";

    /// <summary>
    /// Without an application or a transition manager nothing happens, and the caller isn't told.
    /// </summary>
    internal static void Show(string scene) => CoreApplication.Instance?.SceneTransitionManager?.DisplayScene(scene, TransitionType.FadeOutIn, 1);
}
