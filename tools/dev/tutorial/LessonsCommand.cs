/*
 * Builds a four-seat game for each of three chapters and writes it as JSON for the lessons to
 * start from. Run goes through the chapters, Prepare sets up the game and deals to each seat, and
 * Draw takes the cards from the game's own decks, so a dealt card is no longer in its deck. Ids
 * and dates are fixed, so that they don't differ from one run to the next.
 */
using korvo.BaseLogic;
using korvo.Logic.QLN;
using Vineyard.Client.Tutorial;
using static korvo.Logic.QLN.SpecificCardType;
using static Vineyard.Client.Tutorial.TutorialManager2;

namespace Vineyard.Dev;

/// <summary>Writes the prepared games of the lessons on the expansion. Run it when the model has changed.</summary>
static class LessonsCommand
{
    const int Seats = 4;
    static readonly SpecificCardType[] OnTheTable = [T_Ristorante, T_FermentationTank, T_Distiller];

    public static int Run(string[] args)
    {
        // Only a single argument is taken as the folder; with none or several the default is used.
        // A folder that exists is kept, and files of the same name are overwritten.
        var folder = Directory.CreateDirectory(args is [var named] ? named : Path.Combine("assets", "lessons"));
        foreach (var chapter in (Chapter[])[Chapter.ExtendedBoard, Chapter.SpecialWorkers, Chapter.StructureCards])
        {
            var file = Path.Combine(folder.FullName, LessonGames.FileName((int)chapter));
            File.WriteAllText(file, JsonHelper.Serialize(Prepare(chapter)) + "\n");
            Console.WriteLine(file);
        }
        return 0;
    }

    static Game Prepare(Chapter chapter)
    {
        var workers = chapter == Chapter.SpecialWorkers;
        // The first option is on in all three chapters, the second and third only in the chapter
        // that teaches them.
        var game = LessonGames.Create(
            new((int)chapter, 0, 1, new byte[8]),
            [.. Enumerable.Range(1, Seats).Select(seat => new PlayerIdNamePic { Id = new(seat, 0, 0, new byte[8]), Name = $"Seat {seat}" })],
            options: [true, workers, chapter == Chapter.StructureCards, false],
            specialWorkers: workers ? [WorkerType.Farmer, WorkerType.Chef] : null);
        game.MetaGameInfos.GameStartDate = DateTime.UnixEpoch;
        // Keeps these cards from being drawn during the lesson. A game without this deck has null
        // here.
        game.StructureDeck?.RemoveAll(OnTheTable.Contains);

        foreach (var (seat, id) in game.PlayerGuidsSorted.Index())
        {
            // The inner assignment yields the id, so one line enters the seat in the chart and
            // fetches its player. The chart counts from 1: seat 0 gets place 1.
            var player = game.Players[game.WakeUpChart[seat + 1] = id];
            game.MetaGameInfos.PlayerDueTimes[id] = DateTime.UnixEpoch;
            (player.MamaCard, player.PapaCard, player.MadePapaChoice, player.TookLiraOnPapa) = (Draw(game.MamaDeck), Draw(game.PapaDeck), true, true);
            (player.Lira, player.CardHand) = (5, [Draw(game.VineDeck), Draw(game.SummerVisitorDeck), Draw(game.OrderDeck), Draw(game.WinterVisitorDeck)]);
            foreach (var region in game.StarsInRegions)
                region[id] = 0;
        }

        // One kind is trained and can be placed; the other can still be trained.
        game.Players[game.CurrentPlayer].SpecialWorkers[0] = workers;
        game.StripGameBeforeSaving();
        return game;
    }

    /// <summary>
    /// Takes the last card, so the others keep their places. The deck mustn't be empty, or the
    /// index throws.
    /// </summary>
    static T Draw<T>(List<T> deck)
    {
        var card = deck[^1];
        deck.RemoveAt(deck.Count - 1);
        return card;
    }
}
