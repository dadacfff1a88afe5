/*
 * Checks how the interface adapts to the desktop or mobile layout and to the shape of the screen.
 * DesktopViewManagerX holds the chosen layout and passes each switch on to registered objects,
 * tweeners, fitters and listeners during the following frames, so the tests step the host before
 * looking. The remaining helpers are tested through their calculations alone, given ratios and
 * sizes, except for FixedSizeScaler, which is placed in a real parent.
 */
namespace Vineyard.Client.Tests;

public sealed class DesktopViewTests : IDisposable
{
    readonly Headless host = new();

    public void Dispose() => host.Dispose();

    [Fact]
    public void TheLayoutSwitchesOnceAFrameAndIsRemembered()
    {
        var switches = new List<bool>();
        var content = host.Stage.Content.Add("Area").Add<AspectFitter>();
        var view = host.Stage.Content.Add(new DesktopViewManagerX { Fitter = content, FitInParentOrEnvelopeParent = 1.5f });
        var scenery = content.Object.Add("Scenery").Add<AspectFitter>();
        view.DesktopAspectRatioFitters.Add(scenery);
        view.StateChangedEvent += switches.Add;
        var (mouse, finger) = (content.Object.Add("Mouse"), content.Object.Add("Finger").Hidden());
        view.DesktopObjects.Add(mouse);
        view.MobileObjects.Add(finger);
        var hint = content.Object.Add("Hint");
        hint.Add(new DesktopViewElement(activeInDesktopView: false));
        var plan = content.Object.Add("Plan");
        // The plan has its tweener driven by a DesktopViewTweener and names its states Desktop and
        // Mobile; the bar is registered with the manager and uses DesktopView and MobileView. Both
        // ways must answer to the same switch.
        plan.Add<qvPanelTweener>().State("Desktop", p => p.At(0, 0, 300, 300)).State("Mobile", p => p.At(0, 0, 100, 100));
        plan.Add<DesktopViewTweener>();
        var bar = content.Object.Add("Bar");
        view.PanelTweeners.Add(bar.Add<qvPanelTweener>().State("MobileView", p => p.At(0, 0, 40, 20)).State("DesktopView", p => p.At(0, 0, 80, 20)));
        var told = 0;
        bar.Add(new DesktopViewListener(() => told++));

        host.Step(3);
        Assert.Equal([true], switches);
        Assert.Equal((true, false, 0f, 300), (mouse.Active, finger.Active, hint.Get<CanvasGroup>()!.Opacity, plan.Width));
        Assert.Equal((true, false), (scenery.Enabled, scenery.Covers));
        Assert.Equal(8 / 7f, content.Object.Width / content.Object.Height, 0.001f);

        // Once drawn, a settled layout must leave the stage unchanged over idle frames, so nothing
        // may write to the scene without a switch.
        host.Draw().Dispose();
        host.Step(3);
        Assert.False(host.Stage.Changed);

        // Three calls before the next frame count as one switch, and the last value wins: the
        // event reports false once.
        view.ToggleDesktopView(false);
        view.ToggleDesktopView(true);
        view.ToggleDesktopView(false);
        host.Step(3);
        Assert.Equal([true, false], switches);
        // The listener has been called three times by now, once more than the event has reported.
        Assert.Equal((40, 3), (bar.Width, told));
        Assert.Equal((false, true, 1f, 100), (mouse.Active, finger.Active, hint.Get<CanvasGroup>()!.Opacity, plan.Width));

        // The ratio drops to about 1.39, below the 1.5 set above. The event then repeats false, so
        // a subscriber can't take each call for a change of layout.
        host.Stage.Screen.Pixels = new(1000, 720);
        host.Step(3);
        Assert.Equal([true, false, false], switches);
        Assert.Equal((false, true), (scenery.Enabled, scenery.Covers));

        // The first start came up in desktop view, so the false below has to come from the stored
        // choice. It is read as the component is added, since no frame runs before the check.
        view.Object.Destroy();
        PPrefs.Reload();
        host.Stage.Root.Add("Next start").Add<DesktopViewManagerX>();
        Assert.False(DesktopViewManagerX.DesktopViewEnabled);
    }

    [Theory]
    [InlineData(1.2f, 1, 1000, 800, 0)]
    [InlineData(1.5f, 1, 1200, 700, 0.5)]
    [InlineData(2.2f, 1, 1400, 600, 1)]
    [InlineData(1.5f, 0.8f, 1500, 700, 0.5)]
    public void TheMobileCanvasFollowsTheShapeOfTheScreen(float ratio, float safeShare, float width, float height, float match)
    {
        var limiter = new CanvasScaleLimiterX
        {
            MinAspectRatio = 1.3f, MinResolution = new(1000, 800),
            MaxAspectRatio = 2, MaxResolution = new(1400, 600),
            ReferenceResolution = new(1200, 700), MatchWidthOrHeight = 0.5f,
        };
        // Ratios under 1.3 take the smallest resolution and those over 2 the largest, each matched
        // to one side only. In the last row just 0.8 of the width is usable, so 1200 grows to 1200
        // / 0.8 = 1500.
        Assert.Equal((new Vector2(width, height), match), limiter.Choose(ratio, new(1000, 500), new(1000 * safeShare, 500)));
    }

    [Theory]
    [InlineData(false, false, 0.1f, 0.05f, 1, 0.95f)]
    [InlineData(true, false, 0.1f, 0.05f, 0.9f, 0.95f)]
    [InlineData(true, true, 0.1f, 0, 0.9f, 1)]
    public void PanelsKeepClearOfNotches(bool symmetrical, bool fullHeight, float left, float bottom, float right, float top)
    {
        var area = new SafeAreaManager { Symmetrical = symmetrical, FullHeight = fullHeight };
        // Anchors are shares of the screen: 200 / 2000 = 0.1 on the left and 950 / 1000 = 0.95 at
        // the top. Symmetrical mirrors the left notch to 0.9 on the right, and FullHeight ignores
        // the vertical insets.
        Assert.Equal((new Vector2(left, bottom), new Vector2(right, top)), area.Anchors(new(2000, 1000), new(200, 50), new(2000, 950)));
    }

    /// <summary>
    /// A limit belongs to the range, and a maximum of 0 means none. Below the minimum the element
    /// is off whatever Activate says, but above the maximum Activate is reversed: at 1.6 over 1.5,
    /// false turns it on.
    /// </summary>
    [Theory]
    [InlineData(1.5f, 0, true, 1.4f, false)]
    [InlineData(1.5f, 0, true, 1.5f, true)]
    [InlineData(1.5f, 0, false, 1.4f, false)]
    [InlineData(1.5f, 0, false, 1.6f, false)]
    [InlineData(0, 1.5f, false, 1.5f, false)]
    [InlineData(0, 1.5f, false, 1.6f, true)]
    [InlineData(0, 1.5f, true, 1.6f, false)]
    public void ElementsForSomeShapesOnly(float min, float max, bool activate, float ratio, bool active) =>
        Assert.Equal(active, new AspectRatioFilter(new()) { MinAspectRatio = min, MaxAspectRatio = max, Activate = activate }.IsActiveAt(ratio));

    [Fact]
    public void PanelsOfAFixedSizeFitTheirParent()
    {
        var view = host.Stage.Root.Add("View").Add<DesktopViewManagerX>();
        var room = host.Stage.Content.Add("Room").At(0, 0, 400, 300);
        var panel = room.Add("Panel");
        panel.Add(new FixedSizeScaler
        {
            ReferenceResolution = new(200, 200), MaxWidth = true,
            DesktopReferenceResolution = new(800, 400), DesktopMenuResolution = new(700, 350),
        });
        host.Step();
        // The smaller ratio decides: 400 / 800 = 0.5 against 300 / 400 = 0.75. The size comes from
        // the menu resolution, not from the reference.
        Assert.Equal((0.5f, new Vector2(700, 350)), (panel.Scale, panel.Size));
        view.ToggleDesktopView(false);
        host.Step();
        // Height decides now, 300 / 200 = 1.5, and MaxWidth widens the panel until its scaled
        // width fills the 400 of the room.
        Assert.Equal((1.5f, 400), (panel.Scale, panel.Width * panel.Scale));
    }
}
