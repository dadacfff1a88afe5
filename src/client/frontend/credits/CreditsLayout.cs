/*
 * Builds the credits page once: the desk, the roll with its scrolling text, and the keepers around
 * it. The text is stacked from top to bottom by Heading and Line. The licence goes into a column
 * of its own, which is handed with the view to CreditsManager, so that it can be shown or left out
 * at each restart.
 */
namespace Vineyard.Client.Frontend;

/// <summary>A roll of paper between two rods, and all the keepers have come.</summary>
public static class CreditsLayout
{
    const float Width = 360, TextWidth = 290;

    public static CreditsManager AddCredits(this SceneObject page)
    {
        // Eight pieces of 252 side by side, from -1008 to 1008 around the middle.
        for (var i = -4; i < 4; i++)
            page.AddImage("Bunting", "menus/bunting").At(i * 252, 0, 252, 34, from: 0.5f);
        var desk = page.AddDesk();
        // The same margin left and right leaves exactly Width for the roll.
        var side = (Sizes.Canvas.X - Width) / 2;
        var roll = desk.AddSheet("Roll").Fill(side, 56, side, 74).With(paper => paper.Radius = 0);
        var view = roll.AddScrollArea("Text", Space.Xs).Fill(12, 8, 2, 6);
        // The value of end is both the anchor and the index: 0 puts a rod at the upper edge, 1 at
        // the lower.
        foreach (var end in (int[])[0, 1])
            roll.AddPlaque("Rod").CentredAt(0, -1 - 4 * end, Width + 24, 18, 0.5f, end).With(rod => (rod.Radius, rod.Shadows) = (Radius.Pill, Shadows.Panel));
        foreach (var (keeper, x) in ((string, float)[])[("running", -14), ("lobbies", 122), ("learn", 670), ("messages", 798)])
            desk.AddKeeper(keeper, x);

        var text = view.Content;
        var license = text.AddColumn("License").With(column => (column.Stretches, column.FitsHeight) = (true, true)).Object;
        Heading(license, "Options/License");
        Line(license, Literal(ParameterHolder.Instance.LicenseAddress), Lettering.Paragraph);

        text.AddHeadline("Title", Term("App/Title"), 46).Sized(Width, 66);
        Line(text, Term("App/Motto"), Lettering.Paragraph, Palette.TextSoft);
        Heading(text, "Credits/Team");
        foreach (var (role, name) in ((string, string)[])[("Intro/MakerLine", "Intro/Maker"), ("Intro/PublisherLine", "Intro/Publisher")])
        {
            Line(text, Term(role), Lettering.Remark, Palette.TextSoft);
            Line(text, Term(name), Lettering.Heading, below: Space.S);
        }
        text.AddIcon("Grapes", "grape-red").Sized(Width, 22).Fit = PictureFit.Inside;
        Heading(text, "Credits/ThanksTitle");
        Line(text, Term("Credits/Thanks"), Lettering.Reading);
        Heading(text, "Credits/BuiltWith");
        Line(text, Term("Credits/BuiltWithList"), Lettering.Reading);
        Line(text, Term("Credits/LicensesInfo"), Lettering.Remark, Palette.TextSoft);
        // Without an address there is no licence to show, so the pill is hidden.
        text.AddFlatPill("Show license", Term("Options/License")).Sized(Width, Sizes.Button).Hidden(ParameterHolder.Instance.LicenseAddress == "").Clicked +=
            CreditsManager.ShowEula;
        return page.Add(new CreditsManager { View = view, EULAContent = license });
    }

    static void Heading(SceneObject text, string term) =>
        text.AddText("Heading", Term(term), Lettering.Subheading, Palette.WineRed).Sized(Width, 32).AlignDown = Align.End;

    /// <summary>
    /// The height is measured for a wrap at TextWidth, narrower than the box itself. What is passed
    /// as below is added to the box, as air before the next line.
    /// </summary>
    static void Line(SceneObject text, Words words, Letters letters, Color? colour = null, float below = 0) =>
        text.AddText("Line", words, letters, colour).With(line => line.Sized(Width, line.Measure(TextWidth).Y + below)).Balanced = true;
}
