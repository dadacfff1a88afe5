using korvo.BaseLogic;
using korvo.Logic.QLN;
using korvo.Logic.QLN.AI;

namespace Vineyard.Client.Session;

/// <summary>The computer players of the game on the screen. They think on the thread pool, each on a copy of the game.</summary>
public sealed class AIHolder : qvSceneSingleton<AIHolder>
{
    readonly Dictionary<int, IQLNAI> AIInstances = [];
    IQLNAI? baseAI;
    int thoughts;

    /// <summary>Not even a random move was found: the game can't go on.</summary>
    public event Action? GaveUp;

    /// <summary>What makes a computer player: first one that moves at random, then one for each configured name.</summary>
    public List<Func<Game, IQLNAI>> AITemplates { get; } =
    [
        game => new RandomAI(game),
        .. ParameterHolder.Instance.AIDifficulties.Select(level => (Func<Game, IQLNAI>)(game => new UctAI(game, Enum.Parse<DifficultyLevel>(level)))),
    ];

    /// <summary>The template of each seat.</summary>
    public int[] SelectedAIIndex { get; } = [.. Enumerable.Repeat(1, GameParameterHolder.Instance.MaxPlayerCount)];

    /// <summary>For developers: the computer also decides for the people at this device.</summary>
    public bool AlwaysAI { get; set => AlwaysAIBridge.AlwaysAI = field = value; }

    /// <summary>Thinking holds up the frame. For hosts that step their own clock and must not depend on the machine's.</summary>
    public bool ThinksInFrame { get; set; }

    /// <summary>A computer player has been asked and hasn't answered yet.</summary>
    public bool Thinking => thoughts > 0;

    /// <summary>The template that a computer's name stands for; the first configured one for any other name.</summary>
    public static int TemplateOf(string name) => Math.Max(NameIndex(name), 0) + 1;

    /// <summary>The place of "Pino (easy)" or "Pino 2 (easy)" among the configured names, or -1.</summary>
    public static int NameIndex(string name) => ParameterHolder.Instance.AINames.ToList().IndexOf(KindOf(name));

    /// <summary>"Pino", for all who are made alike.</summary>
    public static string KindOf(string name) => ParameterHolder.TrimAIName(name).TrimEnd([.. " 23456"]);

    /// <summary>Makes a new computer player for a seat.</summary>
    public IQLNAI InitAI(int playernumber, Game game) => AIInstances[playernumber] = AITemplates[SelectedAIIndex[playernumber]](game);

    /// <summary>The computer player of a seat, made at its first decision if there is none.</summary>
    public IQLNAI SelectedAI(int playernumber, Game game) => AIInstances.GetValueOrDefault(playernumber) ?? InitAI(playernumber, game);

    /// <summary>A computer player of the first level that belongs to no seat.</summary>
    public IQLNAI BaseAI(Game game) => baseAI ??= AITemplates[1](game);

    public List<IQLNAI> AllAis() => [.. AIInstances.Values];

    public void InitAIs(Game game)
    {
        for (var seat = 0; seat < game.PlayerGuidsSorted.Count; seat++)
            InitAI(seat, game);
    }

    public void ClearAIInstances()
    {
        AIInstances.Clear();
        baseAI = null;
    }

    /// <summary>Has a seat's computer player answer the open decision. The answer is dropped if the game has moved on meanwhile.</summary>
    public void Execute(Guid playerId, Action<IQLNAI, Game, IQLNMessageManager> ask)
    {
        var (messages, mainThread, scope) = (MessageManager.Instance, Stage.MainThread, Stage.Scope);
        var (game, decision) = (GameHolder.Game.PrivateCopy(), messages.DecisionNumber);
        game.Copy = false;
        var ai = SelectedAI(game.PlayerGuidsSorted.IndexOf(playerId), GameHolder.Game);

        thoughts++;
        if (ThinksInFrame)
            Think();
        else
            ThreadPool.QueueUserWorkItem(_ => Think());

        void Think()
        {
            AnswerDisplay? answer;
            lock (ai)
                answer = LegalAnswer(ai, game, ask);      // it may still be at a question of before an undo
            answer ??= LegalAnswer(new RandomAI(game), game, ask);
            mainThread.Post(() => Deliver(answer));
        }

        void Deliver(AnswerDisplay? answer)
        {
            thoughts--;
            if (scope.Ended || decision != messages.DecisionNumber)
                return;
            if (answer != null)
                AnswerRecorder.Repeat(answer, messages);
            else
                GaveUp?.Invoke();
        }
    }

    protected override void OnDestroy() => AlwaysAI = false;

    static AnswerDisplay? LegalAnswer(IQLNAI ai, Game game, Action<IQLNAI, Game, IQLNMessageManager> ask)
    {
        try
        {
            var recorder = new AnswerRecorder();
            ask(ai, game, recorder);
            var answer = recorder.Answer ?? throw new InvalidOperationException($"{ai.GetType().Name} gave no answer");
            answer.ApplyTo(game.PrivateCopy(), new QLNDummyMessageManager());
            return answer;
        }
        catch (Exception e)
        {
            Db.LogException(e.Message, e);
            return null;
        }
    }
}
