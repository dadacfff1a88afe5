using korvo.BaseLogic;
using korvo.Logic.QLN;
using Vineyard.Client.Network;
using Vineyard.Client.Session;

namespace Vineyard.Client.Menus;

// The menu's side of every start of a game.
public sealed partial class MenuManager
{
    const int LocalTurnMinutes = 3600, CustomTurnMinutes = 1440, CustomGamePatience = 15, AutomaticWait = 4;

    /// <summary>A game whose turns take less begins at once.</summary>
    public static readonly TimeSpan LongestFastTurn = TimeSpan.FromHours(1);

    /// <summary>For the seats of a custom game, until the server has made it. If no answer comes, the same invitation can so be sent once more.</summary>
    int lots = Random.Shared.Next();

    /// <summary>The server has made a game so late that nobody waits for it any more.</summary>
    public event Action<Guid>? GameMade;

    public bool Opening { get; private set; }

    /// <summary>A developer's seed for all new games.</summary>
    public int? FixedSeed { get; set; }
    /// <summary>Where the ids of new games and their players come from.</summary>
    public Func<Guid> NewId { get; set; } = Guid.NewGuid;

    /// <summary>The computer queues for ranked games and plays them by itself. For developers only.</summary>
    public bool AutoMatchMake { get; private set; }

    public void StartLocalPlay(IReadOnlyList<MenuPlayer> players)
    {
        var seated = Shuffled(players, Random.Shared);
        var seats = seated.ConvertAll(player => new PlayerIdNamePic { Id = NewId(), Name = player.Name, ImageUrl = player.Picture, isAI = player.AI });
        for (var seat = 0; seat < seated.Count; seat++)
            if (seated[seat].AI)
                SetSelectedAI(seat, seated[seat].AIId);
        MessageManager.Instance.DisplayStartGame(
            true, GameType.Local, Ids(computer: true), seats, Ids(computer: false), NewId(), LocalTurnMinutes, CreateAdditionalGameData());

        Guid[] Ids(bool computer) => [.. seats.Where(seat => seat.isAI == computer).Select(seat => seat.Id)];
    }

    /// <summary>Has the server invite the seated friends, and shows the game among the running ones.</summary>
    public async Promise StartCustomGame(IReadOnlyList<MenuPlayer> players)
    {
        var rules = CreateAdditionalGameData();
        rules.RandomSeed = lots;        // the server draws its own
        var description = new CustomGameDescription
        {
            Invitees = Shuffled(players, new(lots)).ConvertAll(player => player.FriendInfo!),
            SerializedAdditionalGameData = Newtonsoft.Json.JsonConvert.SerializeObject(rules),
            TurnTimeInMinutes = CustomTurnMinutes,
        };
        await qvTransitionQueueManager.Instance.Played("ToLoadingScreen");
        var made = Server!.CustomGame(description);
        var inTime = await Task.WhenAny(made, this.Pause(CustomGamePatience).AsTask()) == made;
        qvTransitionQueueManager.Instance.Play("MenuStart");
        if (!inTime)
        {
            // The server may make the game all the same, and then it turns up in the list.
            await RunningClicked(Guid.Empty, GamesFilter.Casual);
            LoadingBlockerManager.Tell(Term("Menu/GameNotKnown"));
        }

        await Try(async () =>
        {
            var gameId = await made;
            lots = Random.Shared.Next();
            if (!inTime)
                GameMade?.Invoke(gameId);
            else if (gameId != Guid.Empty)
                await RunningClicked(gameId, GamesFilter.Casual);
            else if (!LoadingBlockerManager.Instance.Active)
                LoadingBlockerManager.Tell(Term("Menu/GameError"));
        }, refusal =>
        {
            if (inTime)
                LoadingBlockerManager.Tell(refusal is ServerException { Fate: CallFate.Unknown } ? Term("Menu/GameNotKnown")
                    : Words.Join("\n", Term("Menu/GameError"), Refusals.Explain(refusal)));
        });
    }

    /// <summary>Opens a saved game, or one of the server. If that fails, the player is told so, back at the running games.</summary>
    /// <param name="name">The file of a saved game.</param>
    public async Promise ReloadGame(Guid id, bool local, string name)
    {
        if (Opening)
            return;
        Opening = true;
        LoadingBlockerManager.Instance.HideBlock();
        try
        {
            await qvTransitionQueueManager.Instance.Played("ToLoadingScreen");
            await this.Pause(0);
            var download = local ? Task.FromResult(LocalGames.LoadGameFromDisk(name)) : GameByTurnstepDownloader.GetGame(id);
            if (!await LoadingScreen.Instance.WaitFor(download))
            {
                await GameRoads.Instance.Leave(toRunning: true);
                return;
            }
            var game = await download;
            if (game.Id != id)
                throw new InvalidDataException($"{name} holds another game");
            MessageManager.Instance.DisplayReloadGame(game, local);
        }
        catch (Exception e) when (!Destroyed)
        {
            Db.LogWarning($"The game {id} can't be opened: {e.Message}", this);
            var why = !local ? Refusals.Explain(e) : Term(e switch
            {
                NotSupportedException                                                       => "Errors/NewerSave",
                IOException and not FileNotFoundException or UnauthorizedAccessException    => "Errors/SaveHeld",
                _                                                                           => "Errors/BrokenSave",
            });
            await GameRoads.Instance.Leave(toRunning: true);
            LoadingBlockerManager.Tell(why);
        }
        finally
        {
            Opening = false;
        }
    }

    /// <summary>The rules of a new game, as the player has set them.</summary>
    public QLNAdditionalData CreateAdditionalGameData() => new()
    {
        LorvaneOptions = [.. Preferences.LorvaneOptions.Select(option => option.On)],
        SpecialWorkers = [.. Preferences.FixedSpecialWorkers.Select(choice => (WorkerType)(choice.Value + 1))
            .Where(MenuPlayer.SpecialWorkers.Contains)],
        RandomSeed = FixedSeed ?? unchecked((int)DateTime.Now.Ticks),
        Brambling = Preferences.Brambling.On,
    };

    public void LaunchMatchmaker(bool automatchmake)
    {
        if (Server is not { } server || !CheckNetworkConnection(showpopup: true))
            return;
        _ = SignedIn(server, () => server.OpenMatchmaking(automatchmake), Refusals.Tell);
    }

    /// <summary>The matchmaking has made a game. A fast one begins at once; a slow one waits in the list, and gives false.</summary>
    public static bool WaitForOtherPlayer(Guid gameId, bool fastQueue, int turnTimeInMinutes)
    {
        if (Instance.AutoMatchMake)
        {
            LoadingBlockerManager.Instance.ShowBlock(
                Term("Matchmaking/AutoWaiting"), Term("Generic/Cancel"), Instance.QuitClicked, delay: 15, delayPanel: 0.5f);
            Instance.Stage.After(AutomaticWait, () => MessageManager.Instance.RequestChangeGame(gameId));
            return true;
        }
        var begins = fastQueue || turnTimeInMinutes < LongestFastTurn.TotalMinutes;
        if (begins)
            MessageManager.Instance.RequestChangeGame(gameId);
        return begins;
    }

    /// <summary>From now on the computer plays the player's ranked games, one after another.</summary>
    public void StartAutoMatchMaking()
    {
        if (!ParameterHolder.IsDebugBuild && !GameParameterHolder.IsDeveloper)
            return;
        AutoMatchMake = true;
        SetAutoAI();
        LaunchMatchmaker(automatchmake: true);
    }

    public static void SetSelectedAI(int playernumber, int chosenAI) => AIHolder.Instance.SelectedAIIndex[playernumber] = chosenAI;
    public static void SetAutoAI() => AIHolder.Instance.AlwaysAI = true;

    static Task SignedIn(IMenuServer server, Action then, Action<Exception>? failed = null) => Try(async () =>
    {
        await server.SignIn();
        then();
    }, failed);

    /// <summary>That the server doesn't answer is no error of the program.</summary>
    public static async Task Try(Func<Task> call, Action<Exception>? failed = null)
    {
        try
        {
            await call();
        }
        catch (Exception e)
        {
            Db.LogWarning("The server has failed the menu: " + e.Message);
            failed?.Invoke(e);
        }
    }

    static List<MenuPlayer> Shuffled(IReadOnlyList<MenuPlayer> players, Random lots) =>
        [.. Preferences.Shuffle.On ? players.OrderBy(_ => lots.Next()) : players.AsEnumerable()];
}
