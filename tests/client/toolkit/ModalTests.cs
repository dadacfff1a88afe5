/*
 * Checks which panel gets the keys and the focus when several lie over each other. The constructor
 * builds a screen with a Modal, whose Cancel writes "leave", and two buttons, One and Two. Tests
 * put message boxes, bars or decisions on other layers, type keys and read the heard list, in
 * which buttons and cancel actions leave their names in order. KeyboardPanel and FocusManager
 * choose the selection, while Modal decides whether keys reach what lies behind it.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Look;

namespace Vineyard.Client.Tests;

public sealed class ModalTests : IDisposable
{
    readonly Headless host = new();
    readonly List<string> heard = [];
    readonly SceneObject screen;

    public ModalTests()
    {
        host.Stage.Root.Add<FocusManager>().Object.Add<InputTypeHelper>();
        screen = Layers.Of(Layer.Screen).Add("Game").Fill();
        screen.Add(new Modal { Cancel = () => heard.Add("leave") });
        AddButtons(screen, 100, new(), "One", "Two");
    }

    public void Dispose() => host.Dispose();

    /// <summary>
    /// Steps a frame before reading, so a change made just before already shows.
    /// </summary>
    string? Selected => host.Step().Stage.Events.Selected?.Name;

    [Fact]
    public void OneKeyAnswersOnlyThePanelInFrontWhicheverOpenedFirst()
    {
        // The message opens first but lies on a higher layer than the card, so it answers first.
        // One Escape must be used up by one panel: after the first, the card look is still there.
        Layers.Of(Layer.LoadingBlocker).AddMessageBox().ShowBlock(Term("Generic/Ok"), Term("Generic/Ok"), () => heard.Add("message"));
        CardLook.Open(SpecificCardType.S_Cultivator, screen);
        host.Run(1).Type(Key.Escape).Run(1);
        Assert.Equal(["message"], heard);
        Assert.NotNull(host.Stage.Root.Find("Card look"));
        host.Type(Key.Escape).Run(1);
        Assert.Null(host.Stage.Root.Find("Card look"));
        host.Type(Key.Escape);
        Assert.Equal(["message", "leave"], heard);
    }

    [Fact]
    public void EscapeClosesAPanelTogetherWithTheFieldThatIsTypedIn()
    {
        // This field lies beside the screen's modal and not inside it, so the first Escape just
        // ends the typing and the second one leaves.
        Layers.Of(Layer.Screen).AddField("Search").At(100, 300, 200, 28);
        host.Step().Click("Search").Type("words").Type(Key.Escape);
        Assert.Empty(heard);
        host.Type(Key.Escape);
        Assert.Equal(["leave"], heard);

        // Here the field belongs to the modal panel, and a single Escape both ends the typing and
        // cancels the panel.
        var panel = Layers.Of(Layer.SignIn).Add("Panel").Fill();
        panel.Add(new Modal { Cancel = () => heard.Add("panel") });
        panel.AddField("Name").At(100, 300, 200, 28);
        host.Step().Click("Panel/Name").Type("Marta").Type(Key.Escape);
        Assert.Equal(["leave", "panel"], heard);
    }

    [Fact]
    public void OfABarOnlyTheSunTakesTheFocusByItself()
    {
        var bar = screen.Add("Bar").Fill();
        var undo = bar.AddPill("Undo", Literal("Undo")).At(100, 300, 80, 27).OnClick(() => heard.Add("undo"));
        var sun = bar.AddPill("Sun", Literal("Sun")).At(300, 300, 80, 27).With(button => button.Interactable = false);
        // With OnlyFirst, the bar's higher priority counts for nothing while Sun can't be pressed,
        // so Return clicks One. Undo can still be reached by arrow from Sun, and the focus stays
        // there.
        bar.Add(new KeyboardPanel { Priority = 1, First = sun, OnlyFirst = true });
        host.Step(2).Type(Key.Return);
        Assert.Equal(["One"], heard);
        sun.Interactable = true;
        host.Step(2);
        Assert.Equal("Sun", Selected);
        host.Type(Key.Left).Step(2).Type(Key.Return);
        Assert.Equal(["One", "undo"], heard);
    }

    [Fact]
    public void NothingBehindAMessageTakesKeysAndTheFocusComesBack()
    {
        // Two is selected before the box opens, to tell a restored selection from a fresh start at
        // One.
        host.Step(2).Type(Key.Right);
        var box = Layers.Of(Layer.LoadingBlocker).AddMessageBox();
        box.ShowBlock(Term("Generic/Ok"));
        host.Type(Key.Left).Type(Key.Return).Type(Key.Escape);
        Assert.Empty(heard);
        Assert.False(host.Stage.Events.KeysReach(screen));
        box.HideBlock();
        Assert.Equal("Two", Selected);
    }

    [Fact]
    public void DuringADecisionTheKeysWalkToTheBarButNotToTheBoard()
    {
        AddButtons(screen.In(Layer.Table), 300, new() { Open = true, Priority = -1 }, "Undo");
        var decision = AddButtons(screen.In(Layer.Decisions), 200, new() { Open = true }, "Answer");
        decision.Add(new Modal { PassesKeys = true });
        host.Step(2);
        // One and Two lie above Answer, but their panel isn't Open, so Up stays where it is.
        // Undo's panel below is open, and its priority of -1 keeps it from taking the focus by
        // itself.
        Assert.Equal(["Answer", "Undo", "Answer"], new[] { Key.Up, Key.Down, Key.Up }.Select(key => host.Type(key).Step().Stage.Events.Selected?.Name));
        Assert.True(host.Stage.Events.KeysReach(screen));
        host.Type(Key.Escape);
        Assert.Equal(["leave"], heard);

        // The decision sits on another layer but belongs to the screen through In, so it is hidden
        // and destroyed along with it.
        screen.Active = false;
        Assert.False(decision.ActiveInTree);
        screen.Destroy();
        Assert.True(decision.Destroyed);
    }

    [Fact]
    public void WhatIsHiddenOrSwitchedOffIsNeverSelectedAndAHiddenPanelRemembersItsPlace()
    {
        var board = AddButtons(screen, 200, new() { Priority = 1 }, "Left", "Right");
        host.Step(2).Type(Key.Right);
        var group = board.GetOrAdd<CanvasGroup>();
        // A group that doesn't block the pointer counts as hidden, and the focus falls to the
        // panel with the next priority. Right is remembered for when the group returns.
        group.BlocksPointer = false;
        Assert.Equal("One", Selected);
        group.BlocksPointer = true;
        Assert.Equal("Right", Selected);
        group.Interactable = false;                     // it only leaves: nothing else gets its keys
        Assert.Null(Selected);
        group.Interactable = true;
        board.Find("Right")!.Get<Button>()!.Interactable = false;
        host.Step();
        Assert.Equal("Left", Selected);
    }

    /// <summary>
    /// Adds a panel with its own KeyboardPanel and a row of buttons 100 apart. C# gives each turn
    /// of the loop its own name variable, so a click writes the name of its own button.
    /// </summary>
    SceneObject AddButtons(SceneObject parent, float y, KeyboardPanel keys, params string[] names)
    {
        var panel = parent.Add("Panel").Fill();
        panel.Add(keys);
        foreach (var (i, name) in names.Index())
            panel.AddShape(name).At(100 * i, y, 80, 30).OnClick(() => heard.Add(name));
        return panel;
    }
}
