using Vineyard.Client.Menus;

namespace Vineyard.Client.Frontend;

/// <summary>Who made the game, who publishes it, and then the morning with its name. A click gets on faster, and the last one enters the menu.</summary>
public sealed class IntroManager : qvSceneSingleton<IntroManager>
{
    const float TransitionTime = 0.5f, WaitTime = 1.2f;

    Tween? fade, rest;
    bool skipped, skipAll, acceptcontinue, leaving;

    public required CanvasGroup Background { private get; init; }
    public required CanvasGroup QuilLogo { private get; init; }
    public required CanvasGroup FarroweLogo { private get; init; }
    public required CanvasGroup ProductLogo { private get; init; }
    /// <summary>Enters with the game's name.</summary>
    public required qvPanelTweener Fence { private get; init; }

    /// <summary>Runs in place of the menu's set-up: a notification has opened a game.</summary>
    public Action? AfterStartAction { get; set; }

    static MenuManager Menu => MenuManager.Instance;

    public void ContinueClicked()
    {
        if (acceptcontinue)
            _ = HandOver();
        else if (!leaving)
            Skip();
    }

    /// <summary>Runs through to the menu without a click.</summary>
    public void SkipAll()
    {
        skipAll = true;
        ContinueClicked();
    }

    protected override void Start() => _ = Play();

    async Promise Play()
    {
        (Menu.MainCanvasGroup.Opacity, Menu.MainCanvasGroup.BlocksPointer) = (0, false);
        await Rest();
        await Fade(TransitionTime, 0, QuilLogo);
        await Fade(TransitionTime, 1, FarroweLogo);
        await Rest();
        await Fade(TransitionTime, 0, FarroweLogo, Background);
        Fence.Enter();
        await Fade(2 * TransitionTime, 1, ProductLogo);
        acceptcontinue = true;
        if (skipAll || Menu.AutoMatchMake)
            ContinueClicked();
    }

    async Promise HandOver()
    {
        (acceptcontinue, leaving) = (false, true);
        if (Stage.Input.WentDown("Submit") || Stage.Input.WentDown("Cancel"))
            InputTypeHelper.InstanceOrNull?.ForceEnableKeys();      // who begins with a key finds the frame in the menu
        (Menu.MainCanvasGroup.Opacity, Menu.MainCanvasGroup.BlocksPointer) = (1, true);
        await Fade(TransitionTime, 0, ProductLogo);
        Object.Active = false;
        Menu.PreLoaded();
        await qvTransitionQueueManager.Instance.Played("ExitSideBars");
        if (AfterStartAction != null)
            AfterStartAction();
        else
            Menu.FullyLoaded(gotoplay: true);
    }

    // One skip ends the running step and also drops the next rest.
    void Skip()
    {
        var running = fade;
        fade = null;
        if (running is { Done: false })
            running.Complete();
        if (rest is { Done: false })
            rest.Complete();
        skipped = true;
    }

    Promise Rest()
    {
        var dropped = skipped || skipAll;
        skipped = false;
        return dropped ? Deferred.Resolved : (rest = Tween(WaitTime)).Finished();
    }

    Promise Fade(float seconds, float opacity, params CanvasGroup[] groups)
    {
        var tween = fade = Tween(seconds);
        foreach (var group in groups)
            tween.Opacity(group, opacity);
        var finished = tween.Finished();
        if (skipAll)
            tween.Complete();
        return finished;
    }
}
