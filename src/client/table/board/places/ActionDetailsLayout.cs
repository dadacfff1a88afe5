/*
 * Builds the large view of a place in two steps. AddActionDetails makes the lasting frame once:
 * veil, sheet, close button and the manager that opens and shuts it. Fill is called by that
 * manager on each refresh, after it has emptied the content, and draws the place on the left and
 * its rules on the right.
 */
namespace Vineyard.Client.Table;

static class ActionDetailsLayout
{
    const float Width = 600, Height = 228, Margin = 14, TextLeft = 326, TextWidth = Width - TextLeft - 18;

    public static void AddActionDetails(this IElement layer)
    {
        // The manager comes before the close button, the veil and the modal, because all three end
        // in its Hide.
        var root = layer.Object.Add("ActionDetails").Fill();
        var sheet = root.Add("Sheet").Centred(Width, Height);
        sheet.AddSheet("Paper").Fill();
        var details = root.Add(new ActionDetailsManager
        {
            Tweener = root.AddFade(Times.Fast),
            Sheet = sheet,
            Content = sheet.Add("Content").Fill(),
            Keys = sheet.Add<KeyboardPanel>(),
        });
        sheet.AddClose(details.Hide);
        // Added after the sheet, the veil would lie over it if it weren't sent to the back.
        root.AddClickAway(Palette.Veil.WithAlpha(0.45f), details.Hide).SendToBack();
        root.Add(new Modal { Cancel = details.Hide, IsOpen = () => details.Shown });
    }

    /// <summary>
    /// The view comes back without workers or offer; the caller has to Copy the board's view into
    /// it.
    /// </summary>
    public static BoardAction Fill(SceneObject content, Place place, IEnumerable<(string Icon, Words Rule)> rules)
    {
        var (shape, scale) = place.InYard ? (PlaceShape.InYard(place.Icon == "coin" ? 69 : 73), 3.6f) : (PlaceShape.Base, 2);
        var view = content.AddPlace(place, shape).CentredAt(Margin + 147.3f, Height / 2, shape.Size.X, shape.Size.Y).Scaled(scale);
        view.Details.Hidden();
        view.Object.Find("Title")?.Hidden();
        view.Object.Find("DetailsSign")!.Faded(0);

        var page = content.Add("Rules").Fill();
        page.Add<DrawnOnce>();
        page.AddLine("Title", place.Title, Lettering.Question, TextLeft, 26, TextWidth - 6);
        var text = page.AddText("Rule", place.Description, Lettering.PlaceText);
        // The text's height is known only once measured at its width: 40 high puts y at 82, and
        // the remarks start Space.M below that.
        var y = 42 + text.Measure(TextWidth).Y;
        text.At(TextLeft, 42, TextWidth, y - 42).Align = Align.Start;
        y += Space.M;
        foreach (var (icon, rule) in rules)
        {
            page.AddBonus("Sign", icon, 21).At(TextLeft, y + 3, 21, 21);
            page.AddText("Remark", rule, Lettering.PlaceRule).At(TextLeft + 28, y, TextWidth - 28, 27).Align = Align.Start;
            y += 28;
        }
        return view;
    }
}
