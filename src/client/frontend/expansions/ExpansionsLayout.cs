/*
 * Lays out the catalogue of expansions. AddExpansions builds the page with an empty scrolling list
 * and gives that list to DLCManagerX, whose Init then calls AddExpansion for each expansion. The
 * sheets returned are kept there to be recoloured and relabelled when the choice changes.
 */
using Vineyard.Client.Identity;

namespace Vineyard.Client.Frontend;

public static class ExpansionsLayout
{
    const float Width = 800, Height = 326, WordsLeft = 478, WordsWidth = 296, Air = 10;

    public static DLCManagerX AddExpansions(this SceneObject page)
    {
        var desk = page.Add("Desk").Centred(Sizes.Canvas.X, Sizes.Canvas.Y);
        desk.AddHeadline("Title", Term("Expansions/Title")).CentredAt(0, 44, 500, 56, from: 0.5f);
        // The view reaches Air beyond the sheets and the margin below takes it back, so the sheets
        // still start at -400 from the middle and 90 from the top.
        var view = desk.AddScrollArea("Catalogue", Space.Xl).At(-Width / 2 - Air, 90 - Air, Width + 2 * Air + 10, Height + 2 * Air, from: 0.5f);
        view.Content.Get<Stack>()!.Margin = Air;
        var info = desk.AddPrompt("Info").CentredAt(0, 450, 440, Sizes.Prompt.Y, from: 0.5f);
        info.Object.Find<Text>("Label").Words = Term("Expansions/Info");
        return page.Add(new DLCManagerX { Content = view.Content });
    }

    public static DLCX AddExpansion(this SceneObject list, DlcParameterHolder expansion)
    {
        var sheet = list.AddSheet(expansion.Id).Sized(Width, Height);
        var picture = "menus/dlc-" + expansion.Package;
        var image = sheet.AddPicture("Picture", Pictures.Get(Pictures.Has(picture) ? picture : "menus/tile")).At(6, 6, 448, Height - 12).Find<Image>("Image");
        // Without a picture of its own the sheet shows the tile until the preview has been loaded.
        if (!Pictures.Has(picture))
            CloudAssetRepository.GetTexture2D($"dlcs/{expansion.Package}.preview").Done(preview => image.Picture = preview);
        sheet.AddText("Title", Term($"DLCs/{expansion.Id}Title"), Lettering.Product, Palette.WineRed).At(WordsLeft, 28, WordsWidth, 36).OneLine(Align.Start);
        sheet.AddText("Description", Term($"DLCs/{expansion.Id}Description"), Lettering.Reading).At(WordsLeft, 76, WordsWidth, 80).Fitted()
            .With(text => (text.Align, text.AlignDown) = (Align.Start, Align.Start));
        for (var option = 0; option < 3; option++)
        {
            // Three columns 102 apart, at 524, 626 and 728; the middle one is centred in the space
            // for words, 478 to 774.
            sheet.AddIcon($"Option {option}", CustomGameSettingsManager.OptionIcons[option]).CentredAt(WordsLeft + 46 + option * 102, 182, 44, 44);
            sheet.AddText($"Name {option}", CustomGameSettingsManager.OptionName(option), Lettering.RivalName)
                .CentredAt(WordsLeft + 46 + option * 102, 219, 100, 18).OneLine();
        }
        // The manager finds the child "Label" of this button to change its words.
        var button = sheet.AddLargePill("Activate", Term("Menu/Activate"), null, WordsWidth, 40).At(WordsLeft, 262, WordsWidth, 40);
        return new(expansion, sheet, button.OnClick(() => DLCManagerX.Instance.ActivateDLC(expansion.Id)));
    }
}
