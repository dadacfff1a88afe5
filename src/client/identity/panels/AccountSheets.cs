namespace Vineyard.Client.Identity;

/// <summary>What the small panels of the account have in common.</summary>
public static class AccountSheets
{
    public const float Width = 296, Margin = 20, Inner = Width - 2 * Margin;
    const float Pill = 30, Gap = 10;

    /// <summary>A line or two under the title.</summary>
    public static Text AddRemark(this Shape sheet, Words words, float y, float height = 20) =>
        sheet.AddText("Remark", words, Lettering.Paragraph, Palette.TextSoft).At(14, y, Width - 28, height).With(text => text.Balanced = true);

    public static InputField AddEntry(this Shape sheet, string name, string term, float y, bool secret = false) =>
        sheet.AddField(name, Term(term)).At(Margin, y, Inner, 28).With(field => (field.Secret, field.MaxLength) = (secret, 256));

    /// <summary>The way out at the left, the gold answer at the right.</summary>
    public static (Button No, Button Yes) AddAnswers(this IElement sheet, float y, (string Name, string Term) no, (string Name, string Term) yes)
    {
        var width = (sheet.Object.Width - 2 * Margin - Gap) / 2;
        return (sheet.AddFlatPill(no.Name, Term(no.Term)).At(Margin, y, width, Pill),
            sheet.AddGoldPill(yes.Name, Term(yes.Term)).At(Margin + width + Gap, y, width, Pill));
    }

    public static void AddCorner(this Shape sheet, Action close) =>
        sheet.AddRoundButton("Close", "close", flat: true).CentredAt(-22, 22, Sizes.RoundButton, Sizes.RoundButton, from: 1).Clicked += close;

    /// <summary>Return leads from each field to the next, and from the last one to the action.</summary>
    public static void Chain(Action last, params InputField[] fields)
    {
        foreach (var (field, next) in fields.Zip(fields.Skip(1)))
            field.Submitted += _ => field.Stage.After(0, () => BeginTyping(next));
        fields[^1].Submitted += _ => last();
    }

    public static void BeginTyping(InputField field)
    {
        if (field.Live)
            FocusManager.Select(field.Object);
        if (field.Live)
            field.Submit();
    }
}
