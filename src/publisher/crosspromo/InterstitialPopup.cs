/*
 * Fills the base's grid from another source and keeps the skip button locked during a count-down.
 * Opening notes the start, from which Tick works out what is left and TrackAdDisplayTime the time
 * on show.
 */
using BelmoraDigital.CrossPromo.Plugin.Domain;
using BelmoraDigital.CrossPromo.Plugin.Manager;
using BelmoraDigital.CrossPromo.Plugin.View;

namespace BelmoraDigital.CrossPromo.Plugin.UI;

/// <summary>A few chosen games in the same grid. It can be closed when its count-down has run out.</summary>
public sealed class InterstitialPopup : MoreGamesPopup
{
    double startTime;

    public required Button SkipButton { get; init; }
    public required Text TextSkipButton { get; init; }
    public int DelayBeforeSkip { get; init; } = 3;

    /// <summary>
    /// Passes no apology, so a failed load closes the popup without a message.
    /// </summary>
    public override void Refresh() => Load(CrossPromoCacheManager.LoadInterstitial);

    public void OnSkipButtonClicked() => OnCloseButtonClicked();

    public void TrackAdDisplayTime()
    {
        if (CrossPromoView.Analytics is { } analytics)
            analytics.TrackAdDisplay(AdTypes.Interstitial, false, false, analytics.SecondsSince(startTime));
    }

    internal override void Opening()
    {
        startTime = Stage.Clock.Time;
        Tick();
    }

    protected override void Tick()
    {
        // The cast drops the fraction: with a delay of 3, half a second in gives 2, and the button
        // unlocks just after 2 seconds.
        var left = (int)(DelayBeforeSkip - (Stage.Clock.Time - startTime));
        SkipButton.Interactable = left < 1;
        TextSkipButton.Words = left < 1 ? Words.Term("Generic/Close") : Words.Term("MoreGames/CloseIn", left);
    }
}
