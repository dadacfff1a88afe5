namespace korvo.Logic.QLN;

/// <summary>
/// One call into the engine. The outermost call on a game runs the queue in a loop; a call from inside a handler, or from
/// inside the port while it is asked a question, only notes who goes on. So whole games of computer players take no stack.
/// </summary>
readonly ref struct EngineRun
{
    readonly Game? game;    // none inside another run of the same game

    public EngineRun(Game game)
    {
        if (game.IsRunning)
            return;
        game.IsRunning = true;
        this.game = game;
    }

    public void ToNextQuestion()
    {
        if (game == null)
            return;

        while (game.TakeNextAction(out var action, out var player, out var port))
            ActionController.StartAction(action, game, player, port);
    }

    public void Dispose() => game?.StopRunning();
}

// The state of the loop belongs to the game, but is neither saved nor copied.
public partial class Game
{
    Player? nextActor;
    IQLNMessageManager? nextPort;

    internal bool IsRunning { get; set; }

    /// <summary>The last question has its answer, and the loop is about to go on.</summary>
    internal bool IsGoingOn => nextActor != null;

    /// <summary>The optional step that was just accepted. The step itself can't tell: games and their copies share it.</summary>
    internal QLNActionBase? AcceptedOffer { get; set; }

    internal void GoOnWith(Player player, IQLNMessageManager port)
    {
        nextActor = player;
        nextPort = port;
    }

    internal bool TakeNextAction(out QLNActionBase action, out Player player, out IQLNMessageManager port)
    {
        var queue = RoundDescription.EnqueuedActions;
        if (nextActor == null || queue.Count == 0)
        {
            (action, player, port) = (null!, null!, null!);
            return false;
        }

        (action, player, port) = (queue[0], nextActor, nextPort!);
        queue.RemoveAt(0);
        nextActor = null;
        return true;
    }

    internal void StopRunning()
    {
        IsRunning = false;
        nextActor = null;
        nextPort = null;
        AcceptedOffer = null;
    }
}
