using korvo.BaseLogic;
using korvo.Logic.QLN;
using Vineyard.Client.Network;

namespace Vineyard.Client.Session;

/// <summary>A held game, and who plays its seats here.</summary>
public sealed class GameData
{
    /// <summary>The seats of the people at this device.</summary>
    public List<Guid> LocalPlayers { get; init; } = [];
    /// <summary>The game exists on this device alone.</summary>
    public bool IsLocal { get; set; }
    public List<Guid> AiPlayers { get; init; } = [];
    public required Game Data { get; set; }
}

/// <summary>The games that the client knows, and which of them is on the screen.</summary>
public sealed class GameHolder : qvSceneSingleton<GameHolder>
{
    readonly HashSet<Guid> removed = [];

    /// <summary>The record of the game on the screen. It throws when there is none.</summary>
    public static GameData Current => Instance.GetCurrentGameData() ?? throw new InvalidOperationException("There is no current game");
    /// <summary>The game on the screen. Undo keeps this object and its players, and changes what they hold.</summary>
    public static Game Game => Current.Data;

    public Dictionary<Guid, GameData> Games { get; } = [];

    /// <summary>Empty in the menu.</summary>
    public Guid CurrentGameGuid { get; private set; }

    /// <summary>No server has a part in what is on the screen.</summary>
    public bool CurrentGameIsLocal => CurrentGameGuid == Guid.Empty || GetCurrentGameData() is { IsLocal: true };

    public GameData? GetCurrentGameData() => CurrentGameGuid == Guid.Empty ? null : Games.GetValueOrDefault(CurrentGameGuid);

    /// <summary>Holds a game. A record that is there already keeps its seats.</summary>
    public void SetGame(IBaseGameBase game)
    {
        if (Games.TryGetValue(game.Id, out var record))
            record.Data = (Game)game;
        else
            Games[game.Id] = new() { Data = (Game)game };
        if (game.Id == CurrentGameGuid)
            ShownGame.Running = (Game)game;
    }

    /// <summary>Holds a record in place of any earlier one, and makes its game the current one.</summary>
    public GameData Show(GameData record)
    {
        Games[record.Data.Id] = record;
        ChangeTo(record.Data.Id);
        return record;
    }

    /// <summary>No game is the current one any more. They all stay held.</summary>
    public void ShowNone() => ChangeTo(Guid.Empty);

    public void Remove(Guid gameId)
    {
        if (gameId == CurrentGameGuid)
            ShowNone();
        if (Games.Remove(gameId))
            removed.Add(gameId);
    }

    /// <summary>The game has been opened or downloaded since the program began.</summary>
    public bool HasMet(Guid gameId) => Games.ContainsKey(gameId) || removed.Contains(gameId);

    protected override void OnDestroy() => ShownGame.Running = null;

    /// <summary>Cards and connection learn of the change. A local game that is left goes back to the start of its turn.</summary>
    void ChangeTo(Guid gameId)
    {
        if (gameId != CurrentGameGuid && GetCurrentGameData() is { IsLocal: true } left && TurnStart.Instance.Game is { } start
            && start.Id == CurrentGameGuid)
            left.Data = start;
        CurrentGameGuid = gameId;
        ShownGame.Running = GetCurrentGameData()?.Data;
        if (LPManager.InstanceOrNull is { } bus)
            (bus.CurrentGameID, bus.CurrentGameIsLocal) = (gameId, CurrentGameIsLocal);
    }
}
