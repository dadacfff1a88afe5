using korvo.BaseLogic;
using korvo.Logic.Base.korvoMessaging;
using korvo.Logic.QLN;

namespace Vineyard.Client.Session;

/// <summary>Plays a finished game again, move by move.</summary>
public sealed class ReplayPlayer : qvSceneSingleton<ReplayPlayer>
{
    Queue<korvoMessageBase> moves = [];
    int seats;
    Deferred? paused;

    /// <summary>A replay is on the screen.</summary>
    public bool ReplayActive { get; private set; }
    /// <summary>It has come to the end of its record, but not of the game.</summary>
    public bool StopsShort { get; private set; }
    /// <summary>The player is shown what happened in an online game while they were away.</summary>
    public bool CatchingUp { get; private set; }
    /// <summary>It goes on by itself.</summary>
    public bool Playing { get; private set; }

    public void Pause() => Playing = false;

    public void Play()
    {
        Playing = true;
        Step();
    }

    public void Step()
    {
        if (!CatchingUp)
            MessageManager.Instance.InteractionAdvanceReplay();
        else if (paused is { IsResolved: false })
            paused.Resolve();
    }

    internal void BeginCatchingUp() => (CatchingUp, Playing) = (true, true);

    /// <summary>Resolves when the player lets the next of the missed moves be shown.</summary>
    internal Promise Released() => Playing ? Deferred.Resolved : (paused = new()).InGame();

    /// <summary>At the end the seats are emptied, which ends a game that the record leaves open.</summary>
    internal void Begin(IEnumerable<korvoMessageBase> recorded, List<Guid> players)
    {
        (moves, seats) = (new([.. recorded, .. players.Select(id => new NotifyAiTakeOverMessage(id))]), players.Count);
        ReplayActive = true;
        Play();
    }

    internal void Stop()
    {
        (moves, paused) = ([], null);
        ReplayActive = StopsShort = CatchingUp = Playing = false;
    }

    /// <summary>The next advance waits behind all that this move shows.</summary>
    internal void Advance()
    {
        if (moves.Count == seats)
            StopsShort = !GameHolder.Game.MetaGameInfos.GameEnded;
        if (!moves.TryDequeue(out var move))
            return;
        MessageManager.Instance.Play(move, priority: true);
        if (Playing)
            Step();
    }
}

public sealed record DisplayReplayGameCommand(GameReplayData Data) : ICommand
{
    const int TurnMinutes = 30;

    public Promise DoExecute() => GameRoads.Instance.OrBackToMenu(() =>
    {
        GameLogicController.RequireKnownRules(Data.Version);
        return Show();
    });

    async Promise Show()
    {
        var setUp = (QLNAdditionalData)Data.AdditionalGameData!;
        var seats = Data.PlayerOrder.ConvertAll(
            id => new PlayerIdNamePic { Id = id, Name = Data.PlayerDict[id].Name, ImageUrl = Data.PlayerDict[id].ProfilePic });
        var game = GameLogicController.CreateNewGame(GameType.Replay, Data.GameId, TurnMinutes, seats, setUp);
        foreach (var seat in setUp.SortedPlayerNamePairs ?? [])
            game.Players[seat.Id].IsAI = seat.isAI;      // computers draw cards by other rules
        game.NetworkGameInfos.AdditionalGameData = setUp;
        GameRoads.Begin(new() { Data = game, IsLocal = true });
        await GameRoads.Instance.Enter(reloading: false);
        new GameLogicController().StartGame(game, MessageManager.Instance);
        ReplayPlayer.Instance.Begin(Data.TurnSteps!.SelectMany(step => step.Actions), Data.PlayerOrder);
    }
}

public sealed record InteractionAdvanceReplayCommand : ICommand
{
    public Promise DoExecute()
    {
        ReplayPlayer.Instance.Advance();
        return Deferred.Resolved;
    }
}
