using korvo.BaseLogic;
using korvo.Logic.QLN;
using Vineyard.Client.Session;

namespace Vineyard.Client.Frontend;

// The menu's side of every start of a game.
public sealed partial class MenuManager
{
    const int LocalTurnMinutes = 3600, CustomTurnMinutes = 1440, CustomGamePatience = 15;

    /// <summary>A developer's seed for all new games.</summary>
    public int? FixedSeed { get; set; }

    /// <summary>The computer queues for ranked games and plays them by itself. For developers only.</summary>
    public bool AutoMatchMake { get; private set; }

    public void StartLocalPlay(IReadOnlyList<MenuPlayer> players)
    {
        var seated = Shuffled(players);
        var seats = seated.ConvertAll(player => new PlayerIdNamePic { Id = Guid.NewGuid(), Name = player.Name, isAI = player.AI });
        for (var seat = 0; seat < seated.Count; seat++)
            if (seated[seat].AI) SetSelectedAI(seat, seated[seat].AIId);
        MessageManager.Instance.DisplayStartGame(
            true, GameType.Local, Ids(computer: true), seats, Ids(computer: false), Guid.NewGuid(), LocalTurnMinutes, CreateAdditionalGameData());

        Guid[] Ids(bool computer) => [.. seats.Where(seat => seat.isAI == computer).Select(seat => seat.Id)];
    }

    /// <summary>Has the server invite the seated friends, and shows the game among the running ones.</summary>
    public async Promise StartCustomGame(IReadOnlyList<MenuPlayer> players)
    {
        var description = new CustomGameDescription
        {
            Invitees = Shuffled(players).ConvertAll(player => player.FriendInfo!),
            SerializedAdditionalGameData = Newtonsoft.Json.JsonConvert.SerializeObject(CreateAdditionalGameData()),
            TurnTimeInMinutes = CustomTurnMinutes,
        };
        await qvTransitionQueueManager.Instance.Played("ToLoadingScreen");
        var answer = new Deferred<Guid>();
        After(CustomGamePatience, () => answer.Resolve(Guid.Empty));
        _ = Server!.CustomGame(description).Done(id => answer.Resolve(id)).Fail(() => answer.Resolve(Guid.Empty));
        var gameId = await answer.Promise();

        qvTransitionQueueManager.Instance.Play("MenuStart");
        if (gameId == Guid.Empty)
        {
            LoadingBlockerManager.Tell(Term("Menu/GameError"), MessageManager.Instance.RestartApp);
            return;
        }
        //FOCUS
    }

    /// <summary>The rules of a new game, as the player has set them.</summary>
    public QLNAdditionalData CreateAdditionalGameData() => new()
    {
        LorvaneOptions = [.. Preferences.LorvaneOptions.Select(option => option.On)],
        SpecialWorkers = [.. Preferences.FixedSpecialWorkers.Select(choice => (WorkerType)(choice.Value + 1)).Where(CustomGameSettings.SpecialWorkers.Contains)],
        RandomSeed = FixedSeed ?? unchecked((int)DateTime.Now.Ticks),
        Brambling = Preferences.Brambling.On,
    };

    public void LaunchMatchmaker(bool automatchmake)
    {
        Audio.PlaySound("Click");
        if (Server is not { } server || !CheckNetworkConnection(showpopup: true)) return;
        var signIn = server.SignIn();
        signIn.Done(() => server.OpenMatchmaking(automatchmake)).Fail(() => LoadingBlockerManager.Tell(signIn.Error));
    }

    /// <summary>The matchmaking has made a game. A fast one begins at once; a slow one waits in the list.</summary>
    public static void WaitForOtherPlayer(Guid gameId, bool fastQueue, int turnTimeInMinutes)
    {
        if (fastQueue || turnTimeInMinutes < 60 || Instance.AutoMatchMake) MessageManager.Instance.RequestChangeGame(gameId);
    }

    /// <summary>From now on the computer plays the player's ranked games, one after another.</summary>
    public void StartAutoMatchMaking()
    {
        if (!ParameterHolder.Instance.DebugBuild) return;
        AutoMatchMake = true;
        SetAutoAI();
        LaunchMatchmaker(automatchmake: true);
    }

    public static void SetSelectedAI(int playernumber, int chosenAI) => AIHolder.Instance.SelectedAIIndex[playernumber] = chosenAI;
    public static void SetAutoAI() => AIHolder.Instance.AlwaysAI = true;

    static List<MenuPlayer> Shuffled(IReadOnlyList<MenuPlayer> players) => [.. Preferences.Shuffle.On ? players.Shuffle() : players];
}
