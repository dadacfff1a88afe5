/*
 * Builds the action bar: first the buttons, texts and clocks, then the components that work on
 * them, and last the ActionBar that is returned. Posed gives each moving part two places, named
 * after the values of BarPose, and ActionBar.Show later sends the parts to one of them by that
 * name.
 */
using Vineyard.Client.Network;

namespace Vineyard.Client.Table;

static class ActionBarLayout
{
    /// <summary>
    /// Counter is the height of the parts' middle in the parlour, as ActionBar.Line is at the
    /// table.
    /// </summary>
    const float Counter = 491, ClockWidth = 96, ClockHeight = 24;

    /// <param name="bar">As large as the canvas at 16:9, in the middle of the window.</param>
    /// <param name="cover">Lies over all that is only looked at.</param>
    public static ActionBar AddActionBar(this SceneObject bar, SceneObject cover)
    {
        var undo = bar.AddRoundButton("Undo", "undo").WithTooltip(Term("Board/UndoInfo"));
        var prompt = bar.AddPrompt("Prompt");
        var verb = bar.AddText("Verb", default, Lettering.Verb, Palette.TextOnDark).Sized(66, 16).OneLine(Align.End).Fitted();
        var sun = bar.AddSunButton("Sun");
        var faster = bar.AddRoundButton("Faster", "speed").WithTooltip(Term("Panel/FastForward"));
        var clock = bar.AddClockTag();
        var above = cover.AddClockTag();
        // Measured from the right edge: the tag begins its own width further in than Edge, so its
        // right side ends at Edge.
        above.Root.At(-TableButtonsLayout.Edge - ClockWidth, 3, ClockWidth, ClockHeight, from: 1);
        bar.Add(new CommitButton { AtTheSun = clock, InTheCorner = above });
        var replay = bar.AddReplayControls();
        var next = bar.AddNextGame();
        sun.Interactable = false;
        sun.Clicked += bar.Add(new EndTurnButton { Button = sun, Verb = verb }).EndTurn;
        var signIn = bar.AddGoldPill("SignInAgain", Term(CallToActionController.SignInFirst), "key").Sized(Sizes.Prompt.X, Sizes.Prompt.Y).Hidden();
        signIn.Clicked += () => _ = NewMessageReceiver.Instance.CatchUp();       // as does any call, it asks for the password first
        bar.Add(new CallToActionController { Line = prompt, SignIn = signIn });
        // Starting 13 above the line with a height of 26, the pill has its middle on it. It is not
        // among the Parts, so it keeps this place in both poses.
        bar.Add(new OpenOffer { No = bar.AddPill("Refuse", Term("Generic/No"), "close").At(592, ActionBar.Line - 13, 68, 26).Hidden() });
        // Must be on the same object as the ActionBar, whose Entrance looks it up there.
        bar.Add(new KeyboardPanel { Open = true, Priority = -1, First = sun, OnlyFirst = true });
        return bar.Add(new ActionBar
        {
            Undo = undo,
            Faster = faster,
            Verb = verb.Object.Add<CanvasGroup>(),
            Parts =
            [
                //            at the table, in the parlour
                Posed(undo,   347, 329),
                Posed(prompt, ActionBar.PromptAtTable, 457),
                Posed(signIn, ActionBar.PromptAtTable, 457),
                Posed(verb,   624, 698),
                Posed(sun,    696, 624, Sizes.SunButtonInFocus / Sizes.SunButton),
                Posed(faster, 783, 745),
                Posed(clock.Root, 792, 745),
                Posed(replay, 643, 642),
                Posed(next,   257, 878),     // the hand lies to the left
            ],
        });
    }

    static ClockTag AddClockTag(this SceneObject parent)
    {
        var tag = parent.AddShape("TurnClock", Palette.Prompt).Sized(ClockWidth, ClockHeight).WithTooltip(Term("Panel/Clock")).Hidden();
        (tag.Radius, tag.Shadows) = (Radius.Pill, Shadows.Token);
        // The text leaves 26 free at the left for the icon, which reaches from 9.25 to 22.75.
        return new(tag.Object, tag.AddText("Time", default, Lettering.Prompt, Palette.ClockOwn).Fill(26, 0, 8, 0).OneLine().Fitted(),
            tag.AddIcon("Signal", "connection", Color.White).CentredAt(16, 12, 13.5f, 13.5f));
    }

    /// <summary>
    /// The size is read once, here, so a part must have its final size before it is posed. The bar
    /// starts at Table, which is also the default of ActionBar.Pose: a first Show with that pose
    /// finds nothing to move.
    /// </summary>
    static qvPanelTweener Posed(IElement part, float atTable, float inParlour, float parlourScale = 1)
    {
        var size = part.Object.Size;
        return part.Object.Add<qvPanelTweener>()
            .State(nameof(BarPose.Parlour), o => o.CentredAt(inParlour, Counter, size.X, size.Y).Scaled(parlourScale), Times.Fast)
            .State(nameof(BarPose.Table), o => o.CentredAt(atTable, ActionBar.Line, size.X, size.Y).Scaled(1), Times.Fast)
            .BeginAt(nameof(BarPose.Table));
    }
}
