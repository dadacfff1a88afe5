/*
 * Builds the page for a new lobby: the table with its chairs, a sheet of five rows below it, and a
 * side sheet with two switches and the button under it. AddCreateLobbyForm makes most controls
 * first and hands them to a CreateLobbyForm, which does the reading and saving. They start with
 * the layout's own values; the remembered ones come with the form's Restore.
 */
using static Vineyard.Client.Look.Signposts;

namespace Vineyard.Client.Online;

static class CreateLobbyLayout
{
    const float SheetTop = 222, Inset = 18;
    const int LongestName = 48;

    public static CreateLobbyForm AddCreateLobbyForm(this IElement desk)
    {
        var panel = desk.Object.Add("NewLobby").Fill();
        var chairs = panel.AddLobbyTable(Top + 4);

        // Five rows of 49 take 245, which with 6.5 above and below fills the height of 258.
        // Another row needs a taller sheet.
        var rows = panel.AddSheet("Sheet").At(Left, SheetTop, Main, 258).AddColumn("Rows").Fill(Inset, 6.5f, Inset, 0);
        rows.Stretches = true;
        var name = rows.AddRow("Name", "edit", "Lobby/Name").AddField("Field").Sized(236, 28).AtRightEnd();
        name.MaxLength = LongestName;
        var (fewest, most) = (BaseLobbyGameSettingsManager.FewestSlots, BaseLobbyGameSettingsManager.MostSlots);
        var slots = rows.AddRow("Seats", "friend", "Lobby/SeatCount").AddCounter("Counter", most, fewest, most).AtRightEnd();
        var kind = rows.AddRow("Kind", "victory-point", "Lobby/GameType").AddList(BaseLobbyGameSettingsManager.Kinds);
        var rating = rows.AddRow("Rating", "trophy", "Lobby/RankingRange");
        // The index counts steps, as Setup multiplies it by RangeStep: 0 is the free entry, 1
        // reads +/-50 and 10 reads +/-500.
        var range = rating.AddList(
            [Term("Lobby/Free"), .. Enumerable.Range(1, CreateLobbyForm.RangeSteps).Select(step => Literal($"+/-{step * CreateLobbyForm.RangeStep}"))]);
        var fast = rows.AddRow("Fast", "speed", "Lobby/FastMode");
        fast.AddRowNote(Term("Lobby/FastModeInfo"));

        var side = panel.AddSheet("Side").At(SideLeft, SheetTop, Side, 204);
        return panel.Add(new CreateLobbyForm
        {
            LobbyName = name, Slots = slots, Kind = kind, Range = range, Chairs = chairs,
            Ranking = rating.AddRowNote(default),
            FastMode = fast.AddSwitch("Switch").AtRightEnd(),
            Info = side.AddText("Info", default, Lettering.Paragraph).At(Inset, 12, Side - 2 * Inset, 62).With(text => text.Align = Align.Start),
            OpenForPublic = side.AddSideRow("Public", "view", 81),
            Autostart = side.AddSideRow("Autostart", "play", 139),
            Create = panel.AddLargePill("Open", Term("Lobby/Create"), null, Side, 40).At(SideLeft, 438, Side, 40)
                .OnClick(() => LobbysManager.Instance.OnCreateLobbyClicked()),
        });
    }

    static SceneObject AddRow(this Stack rows, string name, string icon, string term) =>
        rows.AddFormRow(name, icon, Term(term), 49, first: rows.Object.Children.Count == 0);

    static Dropdown AddList(this SceneObject row, IReadOnlyList<Words> entries) => row.AddDropdown("List", entries).Sized(150, 28).AtRightEnd();

    /// <summary>
    /// The name serves twice, for the object and for its term: Public takes the words of
    /// Lobby/Public. A row is 58 high, so the one at 81 ends where the one at 139 begins.
    /// </summary>
    static Switch AddSideRow(this Shape sheet, string name, string icon, float y)
    {
        var row = sheet.AddFormRow(name, icon, Term("Lobby/" + name), 58).At(Inset, y, Side - 2 * Inset, 58);
        row.Find("Name")!.Fill(32, 0, 52, 0);
        return row.AddSwitch("Switch").AtRightEnd();
    }
}
