/*
 * Builds the player search and wires it to its PlayerSearchManager. AddPlayerSearch makes a hidden
 * sheet that fades in and out, and leaves the field, button and results to AddSearch, which also
 * serves a search without a tweener.
 */
namespace Vineyard.Client.Profile;

/// <summary>The sheet beside the friends: a field, and who was found.</summary>
static class PlayerSearchLayout
{
    public static PlayerSearchManager AddPlayerSearch(this SceneObject page, float x, float width)
    {
        var sheet = page.AddTitledSheet("Search", Term("Profile/SearchTitle"), x, width).Hidden();
        var tweener = sheet.Object.Add(new qvPanelTweener { Fades = true })
            .State("Enter", _ => { }, Times.Fast).State("Exit", _ => { }, Times.Fast).BeginAt("Exit");
        var search = sheet.AddSearch(width, tweener, out var field);
        // AddSearch wires only the button, so whoever calls it has to connect the field's
        // Submitted, as here.
        field.Submitted += _ => search.Search();
        sheet.AddRoundButton("Close", "close", flat: true).CentredAt(width - 25, 23, Sizes.RoundButton, Sizes.RoundButton).OnClick(search.Hide);
        return search;
    }

    /// <param name="tweener">None for a search that always stands open.</param>
    internal static PlayerSearchManager AddSearch(this Shape sheet, float width, qvPanelTweener? tweener, out InputField field)
    {
        // The field ends 48 before the right edge and the button begins at 40, which leaves a gap
        // of 8; both span 46 to 74 in height.
        field = sheet.AddField("Text", Term("Profile/SearchName")).At(12, 46, width - 60, 28);
        var go = sheet.AddRaised("Go", Palette.Gold, flat: false, out var face).CentredAt(width - 26, 60, 28, 28).WithTooltip(Term("Generic/Search"));
        face.AddIcon("Icon", "search").Centred(15, 15);
        var search = sheet.Object.Add(new PlayerSearchManager
        {
            Field = field,
            Results = sheet.AddPeople(top: 84),
            Tweener = tweener,
        });
        go.Clicked += search.Search;
        return search;
    }
}
