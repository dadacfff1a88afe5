/*
 * Lays out the side sheet of the lobbies and returns its parts in a record, through which the
 * caller fills and watches them. AddLobbySettings places the parts at fixed offsets, but leaves
 * the insets of the list to Show. Show switches between the view with filters and the one without.
 */
namespace Vineyard.Client.Frontend;

/// <summary>The parts of the lobbies' side sheet.</summary>
public sealed record LobbySettingsSheet(
    Shape Paper, Text Title, Button ClearFilters, InputField Search, SceneObject List, SceneObject Rows, Text Status, Counter Games, Toggle AlsoCreate,
    Button Join)
{
    /// <summary>The search field and the quick join belong to the filters.</summary>
    public void Show(bool filters)
    {
        // The parent of Join is the "FastJoin" group, so the games counter and the "Create" switch
        // come and go with the button.
        Search.Object.Active = Join.Object.Parent!.Active = filters;
        // The search field ends at 42 + 28 = 70, so the list starts at 74 below it, or at 40 when
        // it is hidden. At the bottom, 124 clears the quick join, which begins 122 above the edge;
        // 30 clears only the status line at 26.
        List.Fill(12, filters ? 74 : 40, 2, filters ? 124 : 30);
    }
}

public static class LobbySettingsLayout
{
    /// <summary>Give its paper a place in the side column.</summary>
    public static LobbySettingsSheet AddLobbySettings(this IElement parent)
    {
        const float width = Signposts.Side - 32;
        var sheet = parent.AddSheet("Settings");
        var title = sheet.AddText("Title", default, Lettering.Heading).At(16, 11, 110, 24).OneLine(Align.Start);
        var clear = sheet.AddFlatPill("ClearFilters", Term("Lobby/ClearFilters")).At(-116, 11, 100, 24, from: 1);
        var search = sheet.AddField("Search", Term("Lobby/SearchName")).At(16, 42, width, 28);
        var list = sheet.AddScrollArea("Rows", 0);
        var status = sheet.AddText("Status", default, Lettering.Note, Palette.TextSoft).At(16, -26, width, 18, fromDown: 1).OneLine();

        var join = sheet.Object.Add("FastJoin").At(16, -122, width, 110, fromDown: 1);
        var games = join.AddFormRow("Games", null, Term("Lobby/FastJoinHow")).At(0, 0, width, 40).AddCounter("Counter", 1, min: 1).AtRightEnd();
        var create = join.AddFormRow("Create", null, Term("Lobby/FastJoinAlsoCreate"), first: true).At(0, 36, width, 40);
        // The inset of 52 at the right leaves room for the switch, which is added to the same row
        // below.
        create.Find<Text>("Name").In(Lettering.Remark).Fill(0, 0, 52, 0);
        return new(sheet, title, clear, search, list.Object, list.Content, status, games, create.AddSwitch("Switch").AtRightEnd(),
            join.AddGoldPill("Join", Term("Lobby/FastJoin")).At(0, 80, width, 30));
    }
}
