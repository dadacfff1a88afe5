/*
 * Builds the popup for the ranked queue on one sheet and adds the MatchmakingSelectManager that
 * runs it, handing over the controls it needs. Only places and fixed words are decided here; the
 * description, the opacity of the rosettes and the state of the button come from the manager's
 * Refresh.
 */
namespace Vineyard.Client.Online;

public static class RankedQueueLayout
{
    /// <summary>
    /// Inner is 392 - 2 * 26 = 340, the width between the two margins.
    /// </summary>
    const float Width = 392, Margin = 26, Inner = Width - 2 * Margin;

    public static MatchmakingSelectManager AddRankedQueue(this IElement parent)
    {
        var popup = parent.AddPopup("RankedQueue");
        var sheet = popup.AddSheet("Sheet").CentredAt(0, -9, Width, 376, 0.5f, 0.5f);
        sheet.AddPicture("Picture", Pictures.Get("menus/ranked-search")).At(6, 6, Width - 12, 104);
        sheet.AddText("Title", Term("Matchmaking/QueueTitle"), Lettering.Question).CentredAt(0, 132, Inner, 26, from: 0.5f).Fitted();
        // Their centres lie at 44, 88, 132, 176 and 220. The order matters, because Refresh lights
        // them by index.
        var rosettes = Enumerable.Range(0, MatchmakingSelectManager.MaxAmount)
            .Select(index => sheet.AddIcon($"Rosette {index}", "victory-point").CentredAt(44 + index * 44, 177, 38, 38).Object.Add<CanvasGroup>()).ToList();
        // Centred at 392 - 26 - 46 = 320 and 92 wide, it ends at 366, on the right margin.
        var counter = sheet.AddCounter("Games", max: MatchmakingSelectManager.MaxAmount).CentredAt(Width - Margin - 46, 177, 92, Sizes.RoundButton);

        var fast = sheet.AddFormRow("Fast", "speed", Term("Matchmaking/FastQueue"), 44).At(Margin, 248, Inner, 44).AddSwitch("Switch").AtRightEnd();
        AddRemark(sheet, "FastInfo", Term("Matchmaking/FastQueueInfo"), Lettering.Note).At(Margin + 32, 281, Width - 140, 32);
        // The manager is looked up on the click, as it doesn't exist yet when the button is made.
        // This pill ends at 158; "Search" runs from 168 to 366.
        sheet.AddFlatPill("Cancel", Term("Generic/Cancel")).At(Margin, 328, 132, 30).Clicked += () => MatchmakingSelectManager.Instance.Cancel();
        return popup.Object.Add(new MatchmakingSelectManager
        {
            Tweener = popup,
            Counter = counter,
            Rosettes = rosettes,
            FastQueueToggle = fast,
            RegularDescriptionText = AddRemark(sheet, "Description", default, Lettering.QuestionNote).At(Margin, 203, Inner, 36),
            SubmitButton = sheet.AddGoldPill("Search", Term("Matchmaking/Search")).At(Margin + 142, 328, Inner - 142, 30),
        });
    }

    static Text AddRemark(Shape sheet, string name, Words words, Letters letters) =>
        sheet.AddText(name, words, letters, Palette.TextSoft).Fitted().With(text => (text.Align, text.AlignDown) = (Align.Start, Align.Start));
}
