/*
 * Builds a screen from nested calls: each Add method has Build make a child under the given
 * element and returns the new component, which can be the parent of the next call. OnClick makes
 * no child but turns an existing element into a button.
 */
namespace Vineyard.Scene;

/// <summary>Short words for building screens. Each adds a named child with one component and returns that component.</summary>
public static class Building
{
    public static Shape AddShape(this IElement parent, string name, Fill? fill = null) =>
        Build(parent, name, new Shape(fill ?? Color.White));

    /// <summary>
    /// The pointer goes through to what lies behind, until OnClick or the caller sets
    /// CatchesPointer.
    /// </summary>
    public static Image AddImage(this IElement parent, string name, Picture? picture = null) =>
        Build(parent, name, new Image(picture) { CatchesPointer = false });

    public static Image AddImage(this IElement parent, string name, string picture, params (string Slot, string Value)[] slots) =>
        parent.AddImage(name, Pictures.Get(picture, slots));

    public static Text AddText(
        this IElement parent, string name, string content = "", float size = 12, FontWeight weight = FontWeight.Medium, Color? color = null) =>
        Build(parent, name, new Text(content, size, weight) { Color = color ?? Color.Black });

    public static Stack AddRow(this IElement parent, string name, float spacing = 0) =>
        Build(parent, name, new Stack { Spacing = spacing, AlignDown = Align.Middle });

    public static Stack AddColumn(this IElement parent, string name, float spacing = 0) =>
        Build(parent, name, new Stack(down: true) { Spacing = spacing, Align = Align.Middle });

    /// <summary>Makes an element a button: its first graphic shows the state.</summary>
    public static Button OnClick(this IElement element, Action clicked)
    {
        if (element is Graphic graphic)
            graphic.CatchesPointer = true;
        // A second call on the same element finds the same button and adds its action to the
        // first.
        var button = element.Object.GetOrAdd<Button>();
        button.Clicked += clicked;
        return button;
    }

    static T Build<T>(IElement parent, string name, T component) where T : Component
    {
        // The component is attached before the child joins the parent, so the tree never holds the
        // child without it.
        var child = new SceneObject(name);
        child.Add(component);
        child.SetParent(parent.Object);
        return component;
    }
}
