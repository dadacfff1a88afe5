using korvo.BaseLogic.AI;
using korvo.Logic.Base.korvoMessaging;

namespace korvo.BaseLogic;

/// <summary>Records a game's messages on the server: stamps them, numbers them and queues them for the players.</summary>
public abstract class ServerMessageManagerBase : IMessageManagerBase
{
    // Only these games open a turn step after each end of turn.
    static readonly string[] TurnStepPrefixes = ["tek", "hoj", "rum"];

    /// <summary>The queued messages of each receiver, for the host to send.</summary>
    public Dictionary<Guid, List<korvoMessageBase>> MessagesToSend { get; } = [];

    public Dictionary<Guid, string> SteamUserStatus { get; } = [];
    public Guid[] ReceiverIds { get; set; } = [];
    public IBaseGameBase Game { get; set; } = null!;
    public string? GamePrefix { get; set; }

    /// <summary>The messages recorded now come from a computer player.</summary>
    public bool ServerAIRunning { get; set; }

    public Guid TransactionId { get; set; }

    /// <summary>The account whose request is carried out.</summary>
    public Guid CurrentkorvoUser { get; set; }

    public string? CurrentEtagOfGameState { get; set; }
    public IBaseAi? AI { get; set; }

    /// <summary>Computer players are neither asked nor heard.</summary>
    public bool BlockAi { get; set; }

    public Func<IBaseGameBase, IBaseGameBase>? DeepCopy { get; set; }

    public void Initialize(int ailevel)
    {
        foreach (var player in Game.BasePlayersDict().Values)
        {
            if (!player.IsAI)
                continue;
            InitializeAI(ailevel);
            return;
        }
    }

    protected abstract void InitializeAI(int level);

    public void InitializeNewAiMode(string prefix, Guid transactionId, IBaseGameBase game, Guid[] receivers)
    {
        BlockAi = false;
        ReceiverIds = receivers;
        Game = game;
        GamePrefix = prefix;
        TransactionId = transactionId;
        ServerAIRunning = true;
    }

    public void SetReceivers(Guid[] receivers) => ReceiverIds = receivers;

    public void SetSteamNotificationStatus(Guid user, string userStatus)
    {
        if (!string.IsNullOrEmpty(Game.NetworkGameInfos.SteamSessionId))
            SteamUserStatus[user] = userStatus;
    }

    public void RequestEndTurn(Guid playerId) => ProcessReceivers(new NotifyEndTurnMessage(playerId), true);
    public void DisplayAITakeover(Guid playerId) => ProcessReceivers(new NotifyAiTakeOverMessage(playerId), false);

    public void ProcessAIActions(List<korvoMessageBase> actions)
    {
        foreach (var message in actions)
            ProcessReceivers(message, false);
    }

    /// <summary>Records one message in the current turn step and queues it for every human receiver.</summary>
    public void ProcessReceivers(korvoMessageBase msg, bool endturn)
    {
        msg.GamePrefix = GamePrefix;
        msg.Time = DateTime.UtcNow;
        msg.ByServerAi = ServerAIRunning;
        msg.TransactionId = TransactionId;
        msg.SentFromkorvoId = CurrentkorvoUser;

        Game.TurnSteps[^1].Actions.Add(msg);
        if (endturn && TurnStepPrefixes.Contains(GamePrefix))
            Game.TurnSteps.Add(new());

        // Counted from the steps, so that any later manager of the game goes on with the sequence.
        var number = Game.TurnSteps.Sum(step => step.Actions.Count);
        msg.GameMessageNumber = number;
        Game.MetaGameInfos.CurrentMessageSequence = number;

        var players = Game.BasePlayersDict();
        foreach (var receiver in ReceiverIds)
        {
            if (!players[receiver].IsAI)
                PutMsg(receiver, Game.Id, msg);
        }
    }

    public void PutMsg(Guid rec, Guid gameid, korvoMessageBase msg)
    {
        msg.MessageID = Guid.NewGuid();
        msg.GameId = gameid;

        if (!MessagesToSend.TryGetValue(rec, out var queue))
            MessagesToSend[rec] = queue = [];
        queue.Add(msg);
    }
}
