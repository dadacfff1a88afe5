namespace Vineyard.Client.Session;

/// <summary>One step of a game on the screen: it shows a change, poses a decision, carries an answer, or begins or ends the game.</summary>
public interface ICommand
{
    /// <summary>Starts the work. The promise settles once, when all of it is done or with the exception that stopped it.</summary>
    Promise<Exception> Execute()
    {
        var done = new Deferred<Exception>(GetType().Name, "", 0);
        try
        {
            var work = DoExecute();
            work.Always(() => _ = work.IsResolved ? done.Resolve() : done.RejectWith(work.Error));
        }
        catch (Exception e)
        {
            done.Reject(e);
        }
        return done;
    }

    /// <summary>The command's line in the console, if it has one.</summary>
    string MessageAsString() => "";

    /// <summary>The work itself. It may throw.</summary>
    Promise DoExecute();
}
