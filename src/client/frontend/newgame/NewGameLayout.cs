/*
 * Builds the page on which the player picks a kind of game, with one card for each way in a row.
 * AddWay makes a card and returns it as a Way, and NewGameManager keeps the four. Which cards are
 * shown, which can be pressed and what their descriptions say is decided in NewGameManager.Init,
 * so the page is not ready before that has run.
 */
namespace Vineyard.Client.Frontend;

public static class NewGameLayout
{
    const float CardWidth = 207, CardHeight = 340;

    public static NewGameManager AddNewGame(this SceneObject page)
    {
        var desk = page.Add("Desk").Centred(Sizes.Canvas.X, Sizes.Canvas.Y);
        desk.AddHeadline("Title", Term("NewGame/Title")).CentredAt(0, 40, 500, 56, from: 0.5f);
        var row = desk.AddRow("Ways", 18).At(0, 78, Sizes.Canvas.X, CardHeight);
        row.Align = Align.Middle;

        var tournament = AddWay(row, "Tournament", "Matchmaking/Tournament", NewGameManager.TournamentClicked);
        var ranked = AddWay(row, "Ranked", "Matchmaking/Ranked Game", NewGameManager.RankedGameClicked);
        // Lies on the ranked card's paper, so that card has to be made first; Init turns the disc
        // on and off with the queue.
        var searching = ranked.Paper.AddShape("Searching", Palette.Paper).At(161, 14, 32, 32).With(disc => disc.Ellipse = true);
        searching.AddWaiting().Centred(28, 28);
        page.AddContinue([], gold: true).CentredAt(0, 176, 300, 52, 0.5f, 0.5f);
        // Casual and Local are added to the row while this initializer runs, after Tournament and
        // Ranked, so moving these lines also changes the order of the cards.
        return page.Add(new NewGameManager
        {
            Tournament = tournament,
            Ranked = ranked,
            Casual = AddWay(row, "Casual", "Matchmaking/Casual Game", NewGameManager.CustomClicked),
            Local = AddWay(row, "Local", "Matchmaking/Local Game", NewGameManager.LocalClicked),
            Searching = searching.Object,
        });
    }

    static NewGameManager.Way AddWay(IElement row, string name, string term, Action clicked)
    {
        var card = row.AddSheet(name).Sized(CardWidth, CardHeight);
        card.Object.Add<DrawnOnce>();
        card.AddPicture("Picture", Pictures.Get("menus/new-" + name.ToLowerInvariant())).At(6, 6, CardWidth - 12, 221);
        card.AddText("Name", Term(term), Lettering.CardName).CentredAt(0, 254, CardWidth - 20, 30, from: 0.5f).Fitted();
        var description = card.AddText("Description", default, Lettering.Paragraph, Palette.TextSoft).At(14, 276, CardWidth - 28, 60);
        (description.AlignDown, description.Balanced) = (Align.Start, true);
        // The description stays empty here and only its key is kept, such as "Matchmaking/Local
        // Game Description", because Init may put "Errors/NoServer" in its place.
        return new(card.Pressable(growth: 0.02f).OnClick(clicked), card, description, term + " Description");
    }
}
