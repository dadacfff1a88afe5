/*
 * Puts scripted input into a headless host and draws on the stage what a viewer should see of it:
 * a pointer, rings at clicks, a mouse for the right button, or lit keys. The public methods return
 * the actor, so that a script can be chained, and time passes only as they step the host. PointAt
 * leads to an element and Click adds the press. With keys, PressByKeys moves the selection to its
 * target and then presses Return; TakeKeys must have been called before.
 */
using System.Numerics;
using Vineyard.Client.Look;
using Vineyard.Client.Table;
using Vineyard.Scene;

namespace Vineyard.Dev;

/// <summary>Plays for the camera: calmly, with a pointer that one can see, or with keys and buttons that are shown while they are pressed.</summary>
sealed class Actor
{
    /// <summary>Canvas units a second.</summary>
    const float Pace = 420;
    /// <summary>
    /// Seconds by the stage's clock, not the wall's, so a slow machine doesn't run out of it
    /// sooner.
    /// </summary>
    const double Patience = 15;
    const string Outline = "M0 0V27L6.4 21.4L10.6 31L15.4 28.9L11.2 19.6H19.6Z";

    readonly Headless host;
    readonly Shape pointer;
    Signs? signs;
    bool pad;

    public Actor(Headless host)
    {
        this.host = host;
        pointer = host.Stage.Root.AddBox("Filmed pointer", Palette.Paper, line: Palette.Ink, lineWidth: 1.8f).Sized(20, 31).Hidden();
        (pointer.Path, pointer.Shadows) = (Outline, Shadows.Token);
    }

    public Actor Wait(double seconds)
    {
        host.Run(seconds);
        return this;
    }

    /// <summary>Begins somewhere, without a way there.</summary>
    public Actor Appear(float right, float down)
    {
        // Scripts count down from the top, the stage up from the bottom: on a stage 550 high, 100
        // down is 450. Place turns it round again for the drawn pointer.
        Place(new(right, host.Stage.Screen.Height - down));
        pointer.Object.Active = true;
        return Wait(0.1);
    }

    /// <summary>
    /// The name is looked up anew at each question, as the element may not exist yet when the
    /// script gets here.
    /// </summary>
    public Actor PointAt(string name) => PointAt(() => host.FindAll(name).FirstOrDefault(), name);

    /// <summary>Leads the pointer to where a click would reach the element.</summary>
    public Actor PointAt(Func<SceneObject?> find, string name)
    {
        var target = default(Vector2?);
        // The condition also stores the place, so after Await the target is set: the element is
        // there, offered and can be reached.
        Await(() => (target = find() is { } o && IsOffered(o) ? host.Reach(o) : null) != null, name + " isn't offered");
        var from = host.Stage.Input.Pointer;
        // At 420 units a second, 252 units take 0.6 s. A way of 84 would take 0.2 s and is drawn
        // out to 0.4, and one of 840 is cut from 2 s to 1.2.
        var time = Math.Clamp(Vector2.Distance(from, target!.Value) / Pace, 0.4f, 1.2f);
        for (var passed = 0f; passed < time; host.Step())
        {
            passed += host.FrameTime;
            Place(Vector2.Lerp(from, target.Value, Ease.Smooth.At(Math.Min(1, passed / time))));
        }
        // The goal was fixed before the way began. If the element has moved meanwhile, a press
        // here would hit something else, so the way is given up.
        if (find() is not { } reached || !host.Reaches(target.Value, reached))
            throw new InvalidOperationException($"{name} has moved away from the pointer");
        return Wait(0.25);
    }

    public Actor Click(string name, PointerButton button = PointerButton.Left) => PointAt(name).Press(button);
    public Actor Click(IElement element, PointerButton button = PointerButton.Left) => PointAt(() => element.Object, element.Object.Path).Press(button);

    /// <summary>Presses the sun, as soon as it shines.</summary>
    public Actor Confirm()
    {
        Await(() => EndTurnButton.Instance.Active, "The sun doesn't shine");
        return Click(EndTurnButton.Instance.Button);
    }

    /// <summary>From now on the keys are shown, or the gamepad.</summary>
    public Actor TakeKeys(float right, float down, bool pad = false)
    {
        this.pad = pad;
        signs = pad ? Signs.OfGamepad(host.Stage.Root, right, down) : Signs.OfKeys(host.Stage.Root, right, down);
        return this;
    }

    /// <summary>Leads the frame to an element and presses it.</summary>
    public Actor PressByKeys(Selectable target)
    {
        // One arrow a round, worked out anew from what is selected now. While nothing is selected,
        // Down is pressed to get a selection to start from.
        while (host.Stage.Events.Selected != target.Object)
            Type(host.Stage.Events.Selected?.Get<Selectable>() is { } from
                ? Person.FirstArrow(from, target) ?? throw new Fault(FaultKind.Stuck, $"The keys don't lead to {target.Object.Path}") : Key.Down);
        return Wait(0.3).Type(Key.Return);
    }

    /// <summary>Presses the sun, which has the frame as soon as it shines.</summary>
    public Actor ConfirmByKeys()
    {
        Await(() => EndTurnButton.Instance.Active, "The sun doesn't shine");
        return Wait(0.6).PressByKeys(EndTurnButton.Instance.Button);
    }

    /// <summary>
    /// Needs the signs from TakeKeys. The sign lights up four frames before the key is sent and
    /// stays lit five after, so that the film shows which one did it; with a gamepad the key is
    /// sent as its button.
    /// </summary>
    Actor Type(Key key)
    {
        signs!.Light(key, true);
        host.Step(4);
        if (pad)
            host.Type(Person.PadButtons[key]);
        else
            host.Type(key);
        host.Step(5);
        signs.Light(key, false);
        return Wait(0.25);
    }

    Actor Press(PointerButton button)
    {
        // The ring grows from 0.3 to its full size, fades and then destroys itself. As it is added
        // after the pointer it would cover it, so the pointer is brought to the front.
        var ring = host.Stage.Root.AddDisc("Click", Color.Clear, Palette.WineRed, 3).CentredAt(host.Stage.Input.Pointer.X, host.Stage.Screen.Height - host.Stage.Input.Pointer.Y, 44, 44);
        ring.Object.Scale = 0.3f;
        pointer.Object.BringToFront();
        var group = ring.Object.Add<CanvasGroup>();
        host.Stage.Tween(0.45f, Ease.QuadOut).Scale(ring.Object, 1).Opacity(group, 0).OnComplete(ring.Object.Destroy);
        if (button == PointerButton.Right)
            ShowMouse();
        pointer.Object.Scale = 0.85f;
        // Down and up lie three frames apart, so that the stage sees both and the film shows the
        // pointer pressed.
        host.Stage.Input.PressPointer(button, true);
        host.Step(3);
        host.Stage.Input.PressPointer(button, false);
        host.Step(2);
        pointer.Object.Scale = 1;
        return this;
    }

    /// <summary>A mouse beside the pointer, with its right button lit.</summary>
    void ShowMouse()
    {
        var (x, y) = (host.Stage.Input.Pointer.X + 24, host.Stage.Screen.Height - host.Stage.Input.Pointer.Y - 6);
        var mouse = host.Stage.Root.AddBox("Filmed mouse", Palette.Paper, 15, Palette.Ink, 2).At(x, y, 30, 44);
        mouse.Shadows = Shadows.Token;
        mouse.AddStroke("Button", $"M15 0A15 15 0 0 1 30 15V19H15Z", Palette.Ink, 2).Fill = Palette.Gold;
        mouse.AddStroke("Line", $"M0 19H30", Palette.Ink, 2);
        host.Stage.After(1.4, mouse.Object.Destroy);
    }

    void Await(Func<bool> holds, string otherwise)
    {
        // The condition is asked before the clock, so one that holds already costs no frame, and
        // one that comes true in the last step still counts.
        for (var end = host.Stage.Clock.Time + Patience; !holds(); host.Step())
            if (host.Stage.Clock.Time > end)
                throw new Fault(FaultKind.Stuck, otherwise);
    }

    /// <summary>
    /// Moves the real pointer and its picture together; moving one alone would show clicks where
    /// none happen.
    /// </summary>
    void Place(Vector2 place)
    {
        host.Stage.Input.MovePointer(place);
        pointer.At(place.X, host.Stage.Screen.Height - place.Y, pointer.Object.Width, pointer.Object.Height);
    }

    /// <summary>
    /// An element with no Selectable above it passes, since null isn't false. The opacity keeps the
    /// pointer from what is still fading in.
    /// </summary>
    static bool IsOffered(SceneObject o) => o.ActiveInTree && o.GetAbove<Selectable>()?.IsInteractable != false && CanvasGroup.OpacityOf(o) > 0.9f;
}
