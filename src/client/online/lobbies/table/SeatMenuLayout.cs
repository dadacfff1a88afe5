/*
 * Builds the menu that hangs below a seat, in two steps. AddSeatMenu makes the hidden frame once:
 * an invisible area that closes it on a click, a desk for the sheet, and the handling of keys and
 * cancelling. AddSeatActions fills the desk each time SeatMenu.Show has emptied it, and sizes the
 * sheet by its number of entries and its widest label.
 */
using static Vineyard.Client.Look.Signposts;

namespace Vineyard.Client.Online;

static class SeatMenuLayout
{
    const float RowHeight = 30, Edge = 4, WordsLeft = 32;

    public static SeatMenu AddSeatMenu(this IElement layer)
    {
        var root = layer.Object.Add("SeatMenu").Fill().Hidden();
        // Added before the desk, so that the sheet lies over it and keeps its own clicks.
        var beside = root.AddShape("Beside", Color.Clear).Fill();
        var menu = root.Add(new SeatMenu(root.AddDesk()));
        beside.Object.Add(new ClickBeside(menu.Hide));
        root.Add(new Modal { Cancel = menu.Hide });
        root.Add<KeyboardPanel>();
        return menu;
    }

    /// <summary>A sheet that hangs below a seat's card, and stays inside the main column.</summary>
    /// <param name="middle">Of the seat, from the left edge of the column.</param>
    public static void AddSeatActions(this SceneObject desk, float middle, IReadOnlyList<SeatAction> actions, Action<SeatAction> chosen)
    {
        var sheet = desk.AddShape("Sheet", Palette.Paper);
        (sheet.Radius, sheet.Line, sheet.LineWidth, sheet.Shadows) = (Radius.Card, Palette.PanelLine, 1.2f, Shadows.SheetRaised);
        // Three entries give 3 * 30 + 2 * 4 = 98.
        var height = actions.Count * RowHeight + 2 * Edge;
        var width = 0f;
        foreach (var (index, action) in actions.Index())
        {
            // Fill takes distances from the four edges. The second of three rows has 34 above and
            // 98 - 4 - 60 = 34 below, which leaves its height of 30.
            var row = sheet.AddShape(action.Name, Color.Clear).Fill(Edge, Edge + index * RowHeight, Edge, height - Edge - (index + 1) * RowHeight);
            row.Radius = Radius.Place;
            row.AddIcon("Icon", action.Icon, Palette.ClayDeep).CentredAt(16, 0, 16, 16, fromDown: 0.5f);
            var label = row.AddText("Label", action.Words, Lettering.Typed).Fill(WordsLeft, 0, 0, 0).OneLine(Align.Start);
            // The widest label so far decides, with its left margin and 20 more on the right.
            width = Math.Max(width, label.PreferredSize.X + WordsLeft + 20);
            row.Object.Add(new FocusRing { Radius = Radius.Place, Distance = -1 });
            row.Object.Add(new Button(() => chosen(action)) { Colors = StateColors.None })
                .StateChanged += state => row.Fill = state == WidgetState.Normal ? Color.Clear : Palette.Plate;
        }

        // A sheet wider than the column would make Clamp throw, so labels must stay shorter than
        // that.
        var left = Math.Clamp(middle - width / 2, 0, Main - width);
        sheet.At(Left + left, LobbyPanelLayout.TableTop + ChairLayout.Height + 10, width, height);
        // Measured from the sheet's final left edge, so the tip still points at the seat when the
        // sheet was pushed inwards. For a middle of 40 and a width of 160, left is 0 instead of
        // -40, and the tip spans 30 to 50.
        sheet.AddShape("Tip", Palette.Paper).At(middle - left - 10, -10, 20, 11).Path = "M0 11L10 0L20 11Z";
    }

    // No button: the keys must not walk to it.
    sealed class ClickBeside(Action clicked) : Component, IPointerClick
    {
        public void PointerClick(PointerEvent e) => clicked();
    }
}
