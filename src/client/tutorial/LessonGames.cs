using korvo.BaseLogic;
using korvo.Logic.QLN;
using Vineyard.Client.Session;
using static korvo.Logic.QLN.SpecificCardType;

namespace Vineyard.Client.Tutorial;

/// <summary>The games on which the lessons play. The rules never run in them, and they are never saved.</summary>
public static class LessonGames
{
    const int TurnMinutes = 900_000;
    static readonly string[] Rivals = ["Ulvo", "Kestril", "Brannoc", "Zenobar"];
    static readonly PerClient<string> Place = new(() => AssetFiles.PathOf("lessons"));

    /// <summary>Where the prepared games lie. <c>dev lessons</c> writes them.</summary>
    public static string Folder { get => Place.Value; set => Place.Value = value; }

    public static string FileName(int index) => $"Tutorial_{index}.json";

    /// <summary>A game in its first spring, in which the first seat begins and everybody has their three workers at home.</summary>
    public static Game Create(Guid id, List<PlayerIdNamePic> seats, bool[]? options = null, List<WorkerType>? specialWorkers = null)
    {
        var game = GameLogicController.CreateNewGame(
            GameType.Tutorial, id, TurnMinutes, advancedMamas: false, seats, randSeed: 0, options, specialWorkers, version: 0);
        game.GamePhase = GamePhase.SpringPhase;
        game.CurrentPlayer = seats[0].Id;
        game.StartPlayer = seats[0].Id;
        WorkerType[] crew = [WorkerType.Normal, WorkerType.Normal, WorkerType.Grande];
        foreach (var player in game.Players.Values)
            player.AvailableWorkers = [.. crew.Select(type => new Worker { Owner = player.Id, WorkerType = type })];
        return game;
    }

    /// <summary>The learner and a guest on the base board.</summary>
    internal static GameData New(int index)
    {
        var name = Preferences.ProfileName.Value is { Length: > 0 } own ? own : Term("Local Player").ToString();
        var (learner, guest) = (Guid.NewGuid(), Guid.NewGuid());
        var game = Create(Guid.NewGuid(), [new() { Id = learner, Name = name }, new() { Id = guest, Name = Term("Guest").ToString() }]);
        game.Players[learner].ImageUrl = Preferences.ProfileImage.Value;
        game.Players[guest].ImageUrl = "qln_8";
        foreach (var player in game.Players.Values)
        {
            (player.Lira, player.CardHand) = (2, [V_Sangiovese, S_Planter, O_2Re_2W_5B_5S_2R]);
            player.Buildings[(int)StructureType.MediumCellar] = player.Buildings[(int)StructureType.LargeCellar] =
                index == (int)TutorialManager2.Chapter.WinterAndEndOfYear;
        }
        return new() { Data = game, IsLocal = true, LocalPlayers = [learner], AiPlayers = [guest] };
    }

    /// <summary>A game on the extended board, from its file. It throws when that can't be read.</summary>
    internal static GameData Prepared(int index)
    {
        var game = JsonHelper.Deserialize<Game>(File.ReadAllText(Path.Combine(Folder, FileName(index))))
            ?? throw new InvalidDataException(FileName(index) + " is empty");
        DisplayReloadGameV2Command.Prepare(game);
        string[] names = [Term("NewGame/You").ToString(), .. Rivals];
        foreach (var (seat, id) in game.PlayerGuidsSorted.Take(names.Length).Index())
            (game.Players[id].Name, game.Players[id].ImageUrl) = (names[seat], $"qln_{2 * seat}");
        return new() { Data = game, IsLocal = true, LocalPlayers = [game.PlayerGuidsSorted[0]] };
    }
}
