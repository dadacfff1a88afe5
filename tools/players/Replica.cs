using System.Diagnostics;
using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging.Signals;
using korvo.BaseLogic.korvoMessaging.Signals.Games;
using korvo.Logic.Base.korvoMessaging;
using korvo.Logic.QLN;
using Newtonsoft.Json.Linq;

namespace Vineyard.Dev;

/// <summary>One person's copy of an online game: downloaded once, then kept up by their own random turns and by what is pushed.</summary>
sealed class Replica(Caller caller, Guid id, int seed)
{
    static readonly string[] AnswerKeys = ["Boolean", "Integer", "List", "List2"];

    readonly SubtractiveRandom random = new(seed);
    readonly ReloadMessageManager reload = new();

    public Caller Caller => caller;
    public Game Game => reload.Game;

    /// <summary>Absent at first, and after a turn of which nobody knows whether it counted.</summary>
    public bool IsLoaded { get; private set; }

    /// <summary>Of the last message that the game holds.</summary>
    public int Number { get; private set; }

    public List<(int Number, EndTurnSignal Turn, TimeSpan Took)> Acknowledged { get; } = [];

    /// <summary>What was pushed outside the game's sequence.</summary>
    public List<korvoMessageBase> Notices { get; } = [];

    public bool IsOver => IsLoaded && (Game.MetaGameInfos.GameEnded || Game.Players[caller.Id].IsAI);
    public bool IsAwaited => IsLoaded && OnlineGame.Awaited(Game) is { IsAI: false } awaited && awaited.Id == caller.Id;

    public async Task<Replica> Download()
    {
        IsLoaded = false;
        reload.Game = OnlineGame.Rebuild(await caller.Download(id));
        (Number, IsLoaded) = (Game.MetaGameInfos.CurrentMessageSequence, true);
        return this;
    }

    public async Task TakeTurn()
    {
        IsLoaded = false;
        var turn = RandomTurn.Play(Game, random);
        turn.LastKnown = Number;
        var sent = Stopwatch.GetTimestamp();
        var number = (await caller.Call<GameCommandReplySignal>("EndTurn", turn)).CurrentMessageSequence;
        Acknowledged.Add((number, turn, Stopwatch.GetElapsedTime(sent)));
        if (number != Number + turn.Signals!.Count + 1)
            return;

        reload.RequestEndTurn(caller.Id);
        (Number, IsLoaded) = (number, true);
    }

    /// <summary>Waits for one pushed message and takes it in.</summary>
    public async Task Listen(CancellationToken patience)
    {
        var message = await caller.Pushes.ReadAsync(patience);
        if (message.GameMessageNumber is not { } number)
        {
            Notices.Add(message);
        }
        else if (message.GameId == id && number > Number)
        {
            if (number != Number + 1)
                throw new InvalidDataException($"Message {number} was pushed after {Number}");
            reload.HandleMessage(message);
            Number = number;
        }
    }

    /// <summary>How many acknowledged turns the server's record lacks, and whether its messages so far give another game than this.</summary>
    public async Task<(int Lost, bool Differs)> Compare()
    {
        var record = await caller.Download(id);
        var messages = record.TurnSteps![0].Actions;
        var lost = Acknowledged.Count(sent => !Holds(messages, sent.Number, sent.Turn.Signals!));
        if (!IsLoaded || messages.Count < Number)
            return (lost, IsLoaded);

        messages.RemoveRange(Number, messages.Count - Number);
        return (lost, Json(OnlineGame.Rebuild(record)) != Json(Game));
    }

    /// <summary>A game without its dates and without what only tells how it was delivered.</summary>
    public static string Json(Game game)
    {
        var copy = game.PrivateCopy();
        (copy.TurnSteps, copy.NetworkGameInfos, copy.TIdPre) = ([], new(), default);
        return RandomGame.Json(copy);
    }

    bool Holds(List<korvoMessageBase> messages, int last, List<IkorvoSignal> answers) =>
        messages.ElementAtOrDefault(last - 1) is NotifyEndTurnMessage end && end.PlayerId == caller.Id
        && answers.Zip(messages[(last - 1 - answers.Count)..], (sent, kept) => (Sent: JsonHelper.ToJson(sent), Kept: JsonHelper.ToJson(kept)))
            .All(answer => AnswerKeys.All(key => JToken.DeepEquals(answer.Sent[key], answer.Kept[key])));
}
