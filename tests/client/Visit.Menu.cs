using korvo.BaseLogic;
using korvo.Logic.QLN;
using Vineyard.Client.Frontend;
using Vineyard.Client.Look;
using Vineyard.Client.Menus;
using Vineyard.Client.Online;
using Vineyard.Client.Session;
using Vineyard.Client.Table;

namespace Vineyard.Client.Tests;

/// <summary>The player's ways through the menu.</summary>
sealed partial class Visit
{
    public static MenuManager Menu => MenuManager.Instance;
    public static NewGameSetupManager Setup => NewGameSetupManager.Instance;
    public static string Games => Directory.CreateDirectory(Path.Combine(UserData.Folder, "games")).FullName;

    /// <summary>What the message box says, or null while it is away.</summary>
    public static string? Message => LoadingBlockerManager.Instance is { Active: true } box ? box.Message.Content : null;

    public Visit OpenSeats() => Click("Bar/New game", "Ways/Local");

    /// <summary>Clicks its way to a place of the menu. The saved games take a moment to be read.</summary>
    public Visit OpenPlace(params string[] way)
    {
        Click(way);
        return Menu.Tab == MenuTab.RunningGames ? AwaitList() : this;
    }

    /// <summary>Opens the running games and waits until they are read.</summary>
    public Visit OpenRunning()
    {
        Menu.RunningClicked();
        return AwaitList();
    }

    public Visit AwaitList()
    {
        Host.Until(() => Menu.IsOpen(MenuTab.RunningGames) && Host.FindAll("Running/Notice/Waiting").Count == 0, seconds: 1000).Run(0.6);
        return this;
    }

    /// <summary>Waits until a game has opened. Where several people play, the first one takes over the screen.</summary>
    public Game AwaitGame()
    {
        Host.Until(() =>
        {
            if (Offered("HandOver/Next") is { } next)
                Host.Click(next);
            return GameHolder.Instance.GetCurrentGameData() != null && MessageManager.Instance.Idle;
        }, seconds: 120);
        return GameHolder.Game;
    }

    public Visit LeaveGame()
    {
        MainGameScreenManager.Instance.ToMainMenuClicked();
        Host.Until(() => Menu.Live && Menu.IsOpen(MenuTab.NewGame1), seconds: 120).Run(1);
        return this;
    }

    /// <summary>The ids of the games that the list has.</summary>
    public static IEnumerable<Guid> Listed => OnlinePlayManager.Instance.Entries.Select(entry => entry.Id);

    /// <summary>Writes a game that has just begun, without a summary.</summary>
    public static Guid Save(string? file = null, Action<Game>? change = null)
    {
        var game = NewGame(Guid.NewGuid());
        change?.Invoke(game);
        File.WriteAllText(Path.Combine(Games, file ?? game.Id + ".gam"), JsonHelper.Serialize(game));
        return game.Id;
    }

    static Game NewGame(Guid id)
    {
        List<PlayerIdNamePic> seats = [new() { Id = Guid.NewGuid(), Name = "Marta" }, new() { Id = Guid.NewGuid(), Name = "Olga (Medium)", isAI = true }];
        var game = GameLogicController.CreateNewGame(GameType.Local, id, 3600, false, seats, 1, [false, false, false, false], [], 0);
        game.Players[seats[1].Id].IsAI = true;
        new GameLogicController().StartGame(game, new QLNDummyMessageManager());
        return game;
    }
}
