using korvo.BaseLogic.PlayEvents;
using Vineyard.Client.Frontend;

namespace Vineyard.Client.Online;

static class TournamentFormLayout
{
    const float RowHeight = 50, ListWidth = 170;

    public static TournamentForm AddTournamentForm(this IElement desk)
    {
        var view = desk.Object.Add("NewTournament").Fill().Hidden();
        var rows = view.AddColumnSheet("Sheet", side: false).AddColumn("Rows").Fill(18, 5, 18, 5);
        rows.Stretches = true;

        List("Type", "trophy", Term("Matchmaking/KnockoutTournament"));
        var form = view.Add(new TournamentForm
        {
            PlayersPerGameDropdown = List("PlayersPerGame", "worker", KoTournament.PlayersPerGame),
            MinPlayersCounter = Row("MinPlayers", "person").AddCounter("Counter").Sized(98, Sizes.RoundButton).AtRightEnd(),
            MaxPlayersCounter = Row("MaxPlayers", "friend").AddCounter("Counter").Sized(98, Sizes.RoundButton).AtRightEnd(),
            OpenForPublicToggle = AddOpenness(),
        });
        var rules = Row("Rules", "settings");
        rules.Find<Text>("Name").Fill(32, 0, 0, 13);
        rules.AddText("Note", Term("NewGame/RulesBase"), Lettering.Note, Palette.TextSoft).Fill(32, 15, 100, 0).OneLine(Align.Start);
        rules.AddFlatPill("Change", Term("NewGame/RulesChange")).Sized(92, 28).AtRightEnd().OnClick(GameSettingsManager.Open);

        var card = view.AddColumnSheet("Card", side: true, foot: Signposts.Foot + 104);
        card.AddPicture("Picture", Pictures.Get("menus/new-tournament")).Fill(6, 6, 6, 78);
        card.AddText("Info", Term("Tournament/Info"), Lettering.Paragraph, Palette.TextSoft).At(16, -74, Signposts.Side - 32, 66, fromDown: 1).Balanced = true;
        view.AddLargePill("Create", Term("Tournament/Create"), null, Signposts.Side, 40).InSideColumn(2)
            .OnClick(() => TournamentManager.Instance.OnCreateTournamentClicked());
        return form;

        Switch AddOpenness()
        {
            List("OpenTime", "clock", Term("Tournament/OpenOneDay"), Term("Tournament/OpenDays", 3), Term("Tournament/OpenDays", 7));
            Row("StartByItself", "play").AddSwitch("Switch").AtRightEnd();
            Row("PlayersCanInvite", "mail").AddSwitch("Switch").AtRightEnd();
            return Row("Public", "view").AddSwitch("Switch").AtRightEnd();
        }

        Dropdown List(string name, string icon, params Words[] entries) => Row(name, icon).AddDropdown("List", entries).Sized(ListWidth, 28).AtRightEnd();
        SceneObject Row(string name, string icon) =>
            rows.AddFormRow(name, icon, Term("Tournament/" + name), RowHeight, first: rows.Object.Children.Count == 0);
    }
}
