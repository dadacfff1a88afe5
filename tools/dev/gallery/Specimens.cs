using Vineyard.Client.Look;
using Vineyard.Scene;

namespace Vineyard.Dev;

/// <summary>Short words for the pages of the gallery.</summary>
static class Specimens
{
    static readonly Letters Head = new(11.5f, FontWeight.Bold), Small = new(8.6f, FontWeight.SemiBold, FontWidth.SemiCondensed);

    public static readonly (WidgetState State, string Caption)[] States =
    [
        (WidgetState.Normal, "at rest"),
        (WidgetState.Highlighted, "pointer over it"),
        (WidgetState.Pressed, "pressed"),
        (WidgetState.Disabled, "not now"),
        (WidgetState.Selected, "keyboard focus"),
    ];

    public static void Heading(this IElement page, float x, float y, string text) =>
        page.AddText("Heading", Literal(text), Head, Palette.WineRed).At(x, y, 300, 18).Align = Align.Start;

    public static void Caption(this IElement page, float x, float y, string text) =>
        page.AddText("Caption", Literal(text), Small, Palette.TextSoft).CentredAt(x, y, 160, 12);

    /// <summary>A row of one widget in all its states.</summary>
    public static void Row<T>(this IElement page, float x, float y, float pitch, Func<T> add, string? name = null) where T : Selectable
    {
        for (var i = 0; i < States.Length; i++)
            add().Posed(States[i].State).Middle(x + i * pitch, y);
        if (name != null)
            page.AddText("Name", Literal(name), Small, Palette.TextSoft).At(16, y - 12, 74, 24)
                .With(text => (text.Align, text.LineHeight) = (Align.Start, 1.2f));
    }

    /// <summary>The names of the states above such rows.</summary>
    public static void StateNames(this IElement page, float x, float y, float pitch)
    {
        for (var i = 0; i < States.Length; i++)
            page.Caption(x + i * pitch, y, States[i].Caption);
    }

    /// <summary>A window on the valley, for what stands on the scene.</summary>
    public static SceneObject AddValley(this IElement page, string name, float x, float y, float width, float height)
    {
        page.AddShape(name + " frame", Palette.Paper).At(x, y, width, height).With(frame => (frame.Radius, frame.Shadows) = (Radius.Sheet, Shadows.Panel));
        var valley = page.Object.Add(name).At(x + 1.5f, y + 1.5f, width - 3, height - 3);
        valley.Add(new Clip { Radius = Radius.Sheet - 1.5f });
        valley.AddImage("Sky", "scenes/menu-sky").Fill().Fit = PictureFit.Cover;
        valley.AddImage("Land", "scenes/menu-land").Fill().Fit = PictureFit.Cover;
        return valley;
    }

    /// <summary>Puts an element's middle at a place and keeps its size.</summary>
    public static T Middle<T>(this T element, float x, float y) where T : IElement =>
        element.CentredAt(x, y, element.Object.Width, element.Object.Height);

    /// <summary>Holds a widget in a state, as if the pointer or the keyboard had brought it there.</summary>
    public static T Posed<T>(this T widget, WidgetState state) where T : Selectable
    {
        widget.Interactable = state != WidgetState.Disabled;
        if (state is WidgetState.Highlighted or WidgetState.Pressed)
            EventSystem.Send<IPointerEnter>(widget.Object, handler => handler.PointerEnter(new()));
        if (state == WidgetState.Pressed && widget is not Slider)
            EventSystem.Send<IPointerDown>(widget.Object, handler => handler.PointerDown(new()));
        if (state == WidgetState.Selected)
            EventSystem.Send<ISelect>(widget.Object, handler => handler.Select());
        return widget;
    }
}
