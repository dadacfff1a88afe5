/*
 * Gives the tests of this folder a started game whose questions they pose themselves. The
 * constructor plays to the wanted moment, switches the message queue off and from then on turns
 * each queued command into text in Answers. A test then sets the hand with Hold, clicks with Press
 * and compares Answers; both return the table, so calls can be chained.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Session;
using Vineyard.Client.Settings;
using Vineyard.Client.Table;
using Vineyard.Client.Tests.Session;

namespace Vineyard.Client.Tests.Table;

/// <summary>A real game screen at the person's first placement. The queues stand still, so that a test poses what it likes and reads the answers.</summary>
sealed class OpenTable : IDisposable
{
    readonly Sitting sitting = new();

    public OpenTable(string seats = "pcc", bool expansion = false, Func<bool>? until = null)
    {
        sitting.Start(seats, expansion: expansion);
        // Without a condition of its own, a test begins at the first request to place a worker.
        if (until == null)
            sitting.PlayUntilAsked<InteractionPlaceWorkerCommand>();
        else
            sitting.PlayUntil(until);
        Sitting.Messages.Enabled = false;
        // Subscribed after the play-in, so Answers starts empty. A list of 1 and 0 reads "[1, 0]",
        // and a command without a case of its own leaves its type name.
        Sitting.Messages.Queued += (command, _) => Answers.Add(command switch
        {
            RequestCompleteBooleanCommand answer => answer.Boolean ? "yes" : "no",
            RequestCompleteIntegerCommand answer => $"{answer.Integer}",
            RequestCompleteIntegerListCommand answer => $"[{string.Join(", ", answer.List)}]",
            _ => command.GetType().Name,
        });
        OptionsManager.Instance.ChooseSpeed(1);
        Host.FrameTime = 1 / 60f;
        Host.Run(1);
    }

    public Headless Host => sitting.Host;
    public List<string> Answers { get; } = [];

    public static Game Game => Sitting.Live;
    public static Player Me => Sitting.Root.ActiveLocalPlayer;
    public static bool Armed => EndTurnButton.Instance.Active;

    /// <summary>
    /// The casts throw for a card that is not a visitor, and OptionsOf also for a visitor whose
    /// action is not a choice.
    /// </summary>
    public static QLNActionBase ActionOf(SpecificCardType visitor) => ((VisitorCard)Game.AllCards[(int)visitor]).Action;
    public static List<QLNActionBase> OptionsOf(SpecificCardType visitor) => ((SelectActionAction)ActionOf(visitor)).ActionsToSelectFrom;

    /// <summary>
    /// Replaces the hand in the game itself and then refreshes the display; without arguments it
    /// empties the hand.
    /// </summary>
    public OpenTable Hold(params SpecificCardType[] cards)
    {
        Me.CardHand.Clear();
        Me.CardHand.AddRange(cards);
        _ = Sitting.Root.UpdateHUDInfos();
        return this;
    }

    /// <summary>Waits until a question is there, and presses some things.</summary>
    public OpenTable Press(params string[] names)
    {
        // The wait comes once, before the first click, and there is none between clicks. Without
        // names the call merely waits.
        Host.Run(1.2);
        foreach (var name in names)
            Host.Click(name);
        return this;
    }

    public bool Offers(string name) => Host.FindAll(name).Any(o => o.ActiveInTree && o.Get<Selectable>()!.IsInteractable);

    /// <summary>
    /// Throws if no object of that name is active, so a missing button fails the test instead of
    /// reading as empty.
    /// </summary>
    public string Said(string name) => string.Join(" ", Host.FindAll(name).First(o => o.ActiveInTree).AllBelow<Text>().Select(text => text.Words.ToString()));

    public void Dispose() => sitting.Dispose();
}
