/*
 * Opens, swaps and closes the popups of the showcase and tells the analytics about each move. A
 * list opens through ShowList, which remembers it in previousPopup; a game's page hides that list,
 * and ShowPreviousPopup brings it back. Closing a popup comes round to EmptyPreviousPopup and
 * HideBackground, which end the visit. The backdrop behind the popups and the one behind the
 * message fade separately, each with its own running animation. The banner stands apart and is
 * loaded anew each time it is switched on.
 */
using BelmoraDigital.CrossPromo.Plugin.Domain.Data;
using BelmoraDigital.CrossPromo.Plugin.Manager;
using BelmoraDigital.CrossPromo.Plugin.UI;
using BelmoraDigital.CrossPromo.Plugin.Utils;

namespace BelmoraDigital.CrossPromo.Plugin.View;

/// <summary>The showcase of the publisher's games: its popups, the backdrop behind them, and the list to return to from a game's page.</summary>
public sealed class CrossPromoView : Component
{
    public const string ContextCrossPromoInterstitial = "crosspromo_interstitial", ContextCrossPromoMoreGames = "crosspromo_more_games";
    internal const float FadeTime = 0.25f, Dark = 0.75f;

    static readonly PerClient<CrossPromoView?> Registered = new(() => null);

    /// <summary>
    /// The list opened last. It stays set while a game's page covers it, and is null when the page
    /// was opened from the banner with no list behind it.
    /// </summary>
    CrossPromoPopup? previousPopup;
    Tween? backgroundFade;
    Routine? messageFade;

    /// <summary>
    /// The registered view may have been destroyed since; it then reads as null here.
    /// </summary>
    public static CrossPromoView? Instance => Registered.Value is { Destroyed: false } found ? found : null;

    public required MoreGamesPopup MoreGamesPopup { get; init; }
    public required InterstitialPopup InterstitialPopup { get; init; }
    public required GameDetailsPopup GameDetailsPopup { get; init; }
    public required MessagePopup MessagePopup { get; init; }
    public required Banner BannerImage { get; init; }
    public required CanvasScaler CanvasScaler { get; init; }
    /// <summary>Behind all popups. It begins hidden.</summary>
    public required CanvasGroup Background { get; init; }
    /// <summary>Behind the message. It begins clear.</summary>
    public required Graphic BackgroundContainer { get; init; }

    public CrossPromoSkin Skin { get; init; } = new();
    /// <summary>The screen under the showcase.</summary>
    public string ScreenNameForAnalytics { get; init; } = "home_screen";
    public int NbColumns { get; set; } = 3;
    public float ModalBackgroundAlpha { get; init; } = 0.6f;
    public float ModalBackgroundAnimationDuration { get; init; } = 0.2f;

    /// <summary>
    /// Null while there is no running application, so callers use "?." and the showcase works
    /// without analytics.
    /// </summary>
    internal static AnalyticsManager? Analytics => CoreApplication.Instance?.AnalyticsManager;

    public void ShowMoreGamesPopup() => ShowList(MoreGamesPopup, ContextCrossPromoMoreGames, "click_show_more_games");

    /// <summary>Nothing opens unless the web answers.</summary>
    public void ShowInterstitialPopup() =>
        Run(WebChecker.WebRequest(() => ShowList(InterstitialPopup, ContextCrossPromoInterstitial, "click_show_interstitial")));

    public void ShowGameDetailsPopup(ShowcaseProduct product, string navigationAction)
    {
        Analytics?.SetCurrentScreen(GameDetailsPopup.PopupName, navigationAction, product);
        // Hide and not Close: closing would forget the list and end its context, and the page
        // could no longer lead back.
        previousPopup?.Hide();
        GameDetailsPopup.Show(product);
    }

    public void ShowPreviousPopup(ShowcaseProduct? fromProduct)
    {
        if (previousPopup == null)
            return;
        // The context is left alone, so its screen count goes on. Opening isn't called either,
        // since this is a return and not a new visit.
        Analytics?.SetCurrentScreen(previousPopup.PopupName, "click_back", fromProduct);
        previousPopup.Show();
    }

    public bool ExistPreviousPopup() => previousPopup != null;
    public bool IsPreviousPopup(CrossPromoPopup popup) => previousPopup == popup;

    public void EmptyPreviousPopup()
    {
        // Must come before the field is cleared, as the test reads it. A second call finds null
        // and doesn't track the same advert twice.
        if (IsPreviousPopup(InterstitialPopup))
            InterstitialPopup.TrackAdDisplayTime();
        previousPopup = null;
        // A popup notes its closing before it calls this, so that last item still carries the
        // context.
        Analytics?.Context = null;
    }

    public void ShowBackground()
    {
        // A backdrop that is still fading out is active and keeps its opacity, so it brightens or
        // darkens from there instead of jumping to 0.
        if (!Background.Object.Active)
            (Background.Opacity, Background.Object.Active) = (0, true);
        FadeBackground(ModalBackgroundAlpha);
    }

    /// <summary>
    /// It stays active until the fade has ended; switching it off at once would cut the fade short.
    /// </summary>
    public void HideBackground() => FadeBackground(0).OnComplete(DeactivateBackground);
    public void DeactivateBackground() => Background.Object.Active = false;

    public void ShowMessagePopup(Words message)
    {
        MessagePopup.Show(message);
        FadeBehindMessage(0, Dark);
    }

    /// <summary>Like every close, it forgets the list to return to and takes the backdrop away.</summary>
    public void HideMessagePopup()
    {
        MessagePopup.Close("");
        FadeBehindMessage(Dark, 0);
    }

    public void RefreshSkin() => MoreGamesPopup.RefreshSkin(Skin);

    public void ToggleHorizontalBanner()
    {
        if (BannerImage.IsVisible())
            BannerImage.Hide();
        else
            CrossPromoCacheManager.LoadBanner(
                product =>
                {
                    // The reply comes later, when this view may be gone; hence the check here and
                    // in the failure branch.
                    if (Live)
                        BannerImage.Init(product, this);
                },
                () =>
                {
                    if (Live)
                        BannerImage.Hide();
                });
    }

    internal void TellThereIsNoConnection() => ShowMessagePopup(Words.Term("MoreGames/NoConnection"));

    internal static void OpenShop(string? address) => CoreApplication.Running.Host.OpenAddress(address ?? "");

    /// <summary>
    /// The first living view keeps its place when a second one wakes. Once it is destroyed, the
    /// next to wake takes over.
    /// </summary>
    protected override void Wake() => Registered.Value = Instance ?? this;

    // What was open when the screen under it went away has missed its replies.
    protected override void OnEnable()
    {
        if (MessagePopup.Object.Active)
            HideMessagePopup();
        // Closing notes a screen change, so popups that aren't open are passed over; otherwise the
        // analytics would show moves that never happened.
        foreach (var popup in (CrossPromoPopup[])[MoreGamesPopup, InterstitialPopup, GameDetailsPopup])
            if (popup.Object.Active)
                popup.Close("");
        (BackgroundContainer.Color, Background.Object.Active) = (Color.White.WithAlpha(0), false);
    }

    // The popup may fail and close at once, which must be the last word.
    void ShowList(CrossPromoPopup list, string context, string navigationAction)
    {
        list.Opening();
        previousPopup = list;
        // Set before the screen is noted, so that the list itself is counted as screen 1 of its
        // context.
        Analytics?.Context = context;
        Analytics?.SetCurrentScreen(list.PopupName, navigationAction);
        list.Show();
    }

    Tween FadeBackground(float to)
    {
        // Two fades at once would both write the opacity, so the running one is stopped first.
        backgroundFade?.Stop();
        return backgroundFade = Tween(ModalBackgroundAnimationDuration, Ease.Linear).Opacity(Background, to);
    }

    void FadeBehindMessage(float from, float to)
    {
        messageFade?.Stop();
        // Takes effect at once, not at the end of the fade: towards 0.75 it blocks clicks from the
        // start, towards 0 it lets them through while still fading.
        BackgroundContainer.CatchesPointer = to > 0;
        messageFade = Run(Easing.EaseFromTo(from, to, FadeTime, EaseType.CubeInOut, alpha => BackgroundContainer.Color = Color.White.WithAlpha(alpha)));
    }
}
