namespace Vineyard.Scene;

/// <summary>What the pointer does. Handlers get the same event from press to release.</summary>
public sealed class PointerEvent
{
    public Vector2 Position { get; internal set; }
    /// <summary>Where the button went down.</summary>
    public Vector2 PressPosition { get; internal set; }
    public PointerButton Button { get; internal init; }
    /// <summary>The topmost object under the pointer.</summary>
    public SceneObject? Target { get; internal set; }
    /// <summary>The object that was pressed.</summary>
    public SceneObject? Pressed { get; internal set; }
    /// <summary>The object that gets the drag. A handler may hand the rest of the drag to another one.</summary>
    public SceneObject? Dragged { get; set; }
    public Vector2 Wheel { get; internal init; }
    /// <summary>The pointer has moved far enough from the press.</summary>
    public bool IsDragging { get; internal set; }
    internal SceneObject? Origin { get; init; }
    internal SceneObject? Clicked { get; set; }
}

// A component that implements one of these gets the event. Pointer events go to the nearest object, from the topmost hit
// upwards, that has a handler; enter and exit go to all objects on the way.
public interface IPointerEnter { void PointerEnter(PointerEvent e); }
public interface IPointerExit { void PointerExit(PointerEvent e); }
public interface IPointerDown { void PointerDown(PointerEvent e); }
public interface IPointerUp { void PointerUp(PointerEvent e); }
public interface IPointerClick { void PointerClick(PointerEvent e); }
public interface IWheel { void Wheel(PointerEvent e); }
public interface IBeginDrag { void BeginDrag(PointerEvent e); }
public interface IDrag { void Drag(PointerEvent e); }
public interface IEndDrag { void EndDrag(PointerEvent e); }
/// <summary>Gets what is released over the object, before the drag ends.</summary>
public interface IDrop { void Drop(PointerEvent e); }

// These go to the selected object only.
public interface ISelect { void Select(); }
public interface IDeselect { void Deselect(); }
public interface ISubmit { void Submit(); }
public interface ICancel
{
    /// <summary>While false, the key goes on to the modal panel in front.</summary>
    bool Cancels => true;
    void Cancel();
}
/// <summary>A step with the arrows or the stick: up is (0, 1), right is (1, 0).</summary>
public interface IMove { void Move(Vector2 direction); }
/// <summary>Keys and typed text. While <see cref="Typing"/>, keys move no selection.</summary>
public interface IKeyboard
{
    bool Typing { get; }
    void KeyPressed(KeyEvent key);
    void TextTyped(string text);
    void TextComposed(string text);
}
