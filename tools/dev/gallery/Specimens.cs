using Vineyard.Client.Look;
using Vineyard.Scene;

namespace Vineyard.Dev;

/// <summary>Short words for the pages of the gallery.</summary>
static class Specimens
{
    public static void Heading(this SceneObject page, float x, float y, string text) =>
        page.AddText("Heading", text, new Letters(11.5f, FontWeight.Bold), Palette.WineRed).At(x, y, 300, 18).Align = Align.Start;

    /// <summary>Puts an element on the page, its middle at the place, with a caption below.</summary>
    public static T Show<T>(this T element, float x, float y, string caption, float below = 28) where T : IElement
    {
        element.CentredAt(x, y, element.Object.Width, element.Object.Height);
        element.Object.Parent!.AddText("Caption", caption, new Letters(8.6f, FontWeight.SemiBold, FontWidth.SemiCondensed), Palette.TextSoft).CentredAt(x, y + below, 120, 12);
        return element;
    }

    /// <summary>Holds a widget in a state, as if the pointer or the keyboard had brought it there.</summary>
    public static T Posed<T>(this T widget, WidgetState state) where T : Selectable
    {
        widget.Interactable = state != WidgetState.Disabled;
        if (state is WidgetState.Highlighted or WidgetState.Pressed) widget.PointerEnter(new());
        if (state == WidgetState.Pressed) widget.PointerDown(new());
        if (state == WidgetState.Selected) EventSystem.Send<ISelect>(widget.Object, handler => handler.Select());
        return widget;
    }
}
