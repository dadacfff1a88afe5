using Vineyard.Client.Menus;

namespace Vineyard.Client.Profile;

/// <summary>The sheet beside the friends: a field, and who was found.</summary>
static class PlayerSearchLayout
{
    public static PlayerSearchManager AddPlayerSearch(this SceneObject page, float x, float width)
    {
        var alwaysOpen = OlderLayout.InUse;
        var sheet = page.AddTitledSheet("Search", Term("Profile/SearchTitle"), x, width).Hidden(!alwaysOpen);
        var field = sheet.AddField("Text", Term("Profile/SearchName")).At(12, 46, width - 60, 28);
        var go = sheet.AddRaised("Go", Palette.Gold, flat: false, out var face).CentredAt(width - 26, 60, 28, 28).WithTooltip(Term("Generic/Search"));
        face.AddIcon("Icon", "search").Centred(15, 15);
        var search = sheet.Object.Add(new PlayerSearchManager
        {
            Field = field,
            Results = sheet.AddPeople(top: 84),
            Tweener = alwaysOpen ? null : sheet.Object.Add(new qvPanelTweener { Fades = true })
                .State("Enter", _ => { }, Times.Fast).State("Exit", _ => { }, Times.Fast).BeginAt("Exit"),
        });
        if (alwaysOpen)
            field.Ended += TypingEnded;
        else
            field.Submitted += _ => search.Search();
        go.Clicked += search.Search;
        sheet.AddRoundButton("Close", "close", flat: true).CentredAt(width - 25, 23, Sizes.RoundButton, Sizes.RoundButton).OnClick(search.Hide)
            .Hidden(alwaysOpen);
        return search;

        // The keys pass through the empty field on their way, and that ends a typing too.
        void TypingEnded(string text)
        {
            if (text != "")
                search.Search();
        }
    }
}
