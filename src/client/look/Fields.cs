/*
 * Builds text fields and a dropdown on one kind of framed box, which AddFieldBox makes and
 * ShowState repaints. The widgets' own state colours are switched off, so the box changes its look
 * only because each builder passes the widget's events on to ShowState. ShowState looks for the
 * InputField and the CanvasGroup on the box's own object, so both have to sit there and not on a
 * child. The dropdown receives MakeSheet and MakeEntry as delegates for its list.
 */
using Vineyard.Client.Toolkit;

namespace Vineyard.Client.Look;

/// <summary>Fields set into the paper: one line to type in, and one of several entries.</summary>
public static class Fields
{
    const float Height = 28, Corner = 9, Inset = 14;

    public static InputField AddField(this IElement parent, string name, Words hint = default) => parent.AddTextArea(name, hint, lines: 1);

    /// <summary>A field for a longer text. Each line asks for 15 in height, the edges for 12.</summary>
    public static InputField AddTextArea(this IElement parent, string name, Words hint, int lines)
    {
        var box = parent.AddFieldBox(name);
        // The clipping room begins 10 units from the sides and the texts 4 further in, which
        // together gives the inset of 14.
        var room = box.Object.Add("Room").Fill(Inset - 4, 0, Inset - 4, 0);
        room.Add<Clip>();
        var field = new InputField
        {
            Label = room.AddText("Text", default, Lettering.Typed).Fill(4, 0, 4, 0),
            Hint = room.AddText("Hint", hint, Lettering.Typed, Palette.TextFaint).Fill(4, 0, 4, 0)
                .With(text => (text.Align, text.Wraps) = (Align.Start, false)),
            Colors = StateColors.None,
            Lines = lines,
        };
        // Several lines start at the top, with 6 units free above and below. Letters of 11.6 at
        // 1.3 make lines of about 15. The box itself stays 28 high here, so the caller has to size
        // it for its lines.
        if (lines > 1)
            foreach (var text in new[] { field.Label, field.Hint })
                (text.Fill(4, 6, 4, 6).AlignDown, text.LineHeight) = (Align.Start, 1.3f);
        field.StateChanged += state => box.ShowState(state);
        // ShowState also asks whether the field is typing, so the start and the end of typing must
        // repaint the box even when the state stays the same.
        field.Began += () => box.ShowState(field.State);
        field.Ended += _ => box.ShowState(field.State);
        box.Object.Add(field);
        return field;
    }

    /// <summary>A field with a magnifying glass.</summary>
    public static InputField AddSearchField(this IElement parent, string name, Words hint)
    {
        var field = parent.AddField(name, hint);
        field.AddIcon("Icon", "search", Palette.TextSoft).CentredAt(16, 0, 13, 13, fromDown: 0.5f);
        // Finds the room by the name AddTextArea gave it, so the two must change together. The
        // text now starts at 27 + 4 = 31, clear of the icon, which ends at 16 + 6.5 = 22.5.
        field.Object.Find("Room")!.Fill(27, 0, Inset - 4, 0);
        return field;
    }

    public static Dropdown AddDropdown(this IElement parent, string name, IReadOnlyList<Words> options, int value = 0)
    {
        var box = parent.AddFieldBox(name);
        var caption = box.AddText("Caption", default, Lettering.Typed).Fill(Inset, 0, 30, 0);
        caption.OneLine(Align.Start);
        box.AddShape("Arrow").CentredAt(-17.5f, 0, 11, 5.5f, from: 1, fromDown: 0.5f).With(arrow =>
        {
            arrow.Path = "M0 0L5.5 5.5L11 0";
            arrow.Fill = Color.Clear;
            arrow.Line = Palette.Ink2;
            arrow.LineWidth = 2.4f;
            arrow.CatchesPointer = false;
        });
        var list = new ControllerDropdown
        {
            Caption = caption, MakeEntry = MakeEntry, MakeSheet = MakeSheet, EntryHeight = Height, Colors = StateColors.None, Options = options,
        };
        // The options and the two makers are already in place when the first value is set, and no
        // event is raised for it.
        list.SetWithoutEvent(value);
        list.StateChanged += state => box.ShowState(state);
        box.Object.Add(list);
        box.Object.Add(new FocusRing { Radius = Corner });
        return list;
    }

    static Shape AddFieldBox(this IElement parent, string name)
    {
        var box = parent.AddShape(name, Palette.Field).Sized(166, Height);
        box.Radius = Corner;
        box.Line = Palette.PanelLine;
        box.LineWidth = 1.2f;
        box.LineInside = true;
        box.Object.Add<CanvasGroup>();
        return box;
    }

    static void ShowState(this Shape box, WidgetState state)
    {
        box.Fill = state == WidgetState.Highlighted ? Palette.Field.Mix(Color.White, 0.4f) : Palette.Field;
        // A dropdown's box holds no InputField, so this is false for it; its selection is shown by
        // the focus ring added in AddDropdown.
        var chosen = box.Object.Get<InputField>() is { } field && (field.Typing || state == WidgetState.Selected);
        (box.Line, box.LineWidth) = chosen ? (Palette.Ink2, Stroke.Usable) : (Palette.PanelLine, 1.2f);
        box.Object.Get<CanvasGroup>()!.Opacity = state == WidgetState.Disabled ? 0.4f : 1;
    }

    static SceneObject MakeSheet()
    {
        var sheet = new SceneObject("Sheet");
        sheet.Add(new Shape(Palette.Panel) { Radius = Corner, Shadows = Shadows.Sheet, Line = Palette.PanelLine, LineInside = true }.Grained());
        sheet.Add(new Clip { Radius = Corner });
        return sheet;
    }

    static SceneObject MakeEntry(int index, Words option)
    {
        var entry = new SceneObject("Entry " + index);
        var back = entry.Add(new Shape(Palette.Plate) { Color = Color.Clear });
        var chosen = entry.AddShape("Chosen", Palette.ChosenPlate).Fill();
        chosen.CatchesPointer = false;
        entry.AddText("Label", option, Lettering.Typed).Fill(Inset, 0, Inset, 0).OneLine(Align.Start);
        // Only the tint changes: clear hides the plate in the normal state, white shows its fill
        // in the others. The toggle's mark is a shape of its own above it.
        entry.Add(new Toggle { Colors = StateColors.None, Mark = chosen })
            .StateChanged += state => back.Color = state == WidgetState.Normal ? Color.Clear : Color.White;
        // The negative distance draws the ring 1 unit inside the entry, where the clip of the
        // sheet doesn't cut it off.
        entry.Add(new FocusRing { Radius = 0, Distance = -1 });
        entry.Add<ControllerSelectable>();
        return entry;
    }
}
