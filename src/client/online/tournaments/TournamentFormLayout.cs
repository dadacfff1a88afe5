/*
 * Builds the view for a new tournament, hidden at first, and returns the TournamentForm that holds
 * its controls. The rows come from local functions that all start with Row: Count adds a counter,
 * Only a list with one fixed entry, and Never a switch that is shut. Among these controls, just
 * the two counters and the switch for the public can be changed.
 */
using korvo.BaseLogic.PlayEvents;

namespace Vineyard.Client.Online;

/// <summary>What is the same in every tournament is "not now", and says below its name how it is.</summary>
static class TournamentFormLayout
{
    const float RowHeight = 50, ListWidth = 170;

    public static TournamentForm AddTournamentForm(this IElement desk)
    {
        var view = desk.Object.Add("NewTournament").Fill().Hidden();
        var rows = view.AddSheet("Sheet").InMainColumn().AddColumn("Rows").Fill(18, 5, 18, 5);
        rows.Stretches = true;
        Only("Type", "trophy", Term("Matchmaking/KnockoutTournament"));
        // Kept, unlike the other fixed lists, because the form reckons with its index: the one
        // entry has index 0, which makes 0 + 2 = 2 players in a game.
        var playersPerGame = Only("PlayersPerGame", "worker", KoTournament.PlayersPerGame);
        // No bounds or values are given here. TournamentForm.Clear sets them: from 2 to 128,
        // starting at 4 and 64.
        var (fewest, most) = (Count("MinPlayers", "person"), Count("MaxPlayers", "friend"));
        Only("OpenTime", "clock", Term("Tournament/OpenUntilStart"));
        Never("StartByItself", "play");
        Never("PlayersCanInvite", "mail");
        var openForPublic = Row("Public", "view").AddSwitch("Switch").AtRightEnd();
        var rules = Row("Rules", "settings");
        rules.AddRowNote(Term("Tournament/RulesNote"), ListWidth);
        rules.AddFlatPill("Change", Term("Tournament/OtherRules")).Sized(ListWidth, 28).AtRightEnd().OnClick(TournamentManager.OnSettingsClicked);

        var card = view.AddSheet("Card").InSideColumn(below: 104);
        card.AddPicture("Picture", Pictures.Get("menus/new-tournament")).Fill(6, 6, 6, 78);
        card.AddText("Info", Term("Tournament/Info"), Lettering.Paragraph, Palette.TextSoft).At(16, -74, Signposts.Side - 32, 66, fromDown: 1).Balanced = true;
        // The manager is looked up on the click, since TournamentLayout creates it only after this
        // form is built.
        view.AddLargePill("Create", Term("Tournament/Create"), null, Signposts.Side, 40).AboveFoot(2)
            .OnClick(() => TournamentManager.Instance.OnCreateTournamentClicked());
        return view.Add(new TournamentForm
        {
            PlayersPerGameDropdown = playersPerGame, MinPlayersCounter = fewest, MaxPlayersCounter = most, OpenForPublicToggle = openForPublic,
        });

        Counter Count(string name, string icon) => Row(name, icon).AddCounter("Counter").Sized(98, Sizes.RoundButton).AtRightEnd();

        // There is nothing to unfold, but the one entry is to be read.
        Dropdown Only(string name, string icon, Words entry)
        {
            var list = Row(name, icon).AddDropdown("List", [entry]).Sized(ListWidth, 28).AtRightEnd();
            // Hooked up before the list is shut below, so that a change of state which this brings
            // is answered too.
            list.StateChanged += _ => list.Faded(0.8f);
            (list.Interactable, list.Object.Find("Arrow")!.Active) = (false, false);
            return list;
        }

        // The name is also the key of two terms: "StartByItself" needs "Tournament/StartByItself"
        // for the row and "Tournament/StartByItselfNote" for its note.
        void Never(string name, string icon)
        {
            var row = Row(name, icon);
            row.AddRowNote(Term($"Tournament/{name}Note"));
            row.AddSwitch("Switch").AtRightEnd().Interactable = false;
            // The note is left out, and so keeps its full strength.
            foreach (var part in (string[])["Icon", "Name"])
                row.Find(part)!.Faded(0.5f);
        }

        // The count is taken before the new row is added, so first is true only for the row that
        // is made first. If the calls above change places, it moves along.
        SceneObject Row(string name, string icon) =>
            rows.AddFormRow(name, icon, Term("Tournament/" + name), RowHeight, first: rows.Object.Children.Count == 0);
    }
}
