/*
 * A first-in, first-out list of commands, in which each access locks the list. Two calls in a row
 * are not one step: between Count or First and Take, another thread may change the queue.
 */
namespace Vineyard.Client.Session;

/// <summary>The three queues, by priority.</summary>
public enum QueueKind { Display, Interaction, Request }

/// <summary>Commands that wait. Any thread may add one.</summary>
sealed class CommandQueue
{
    readonly List<ICommand> commands = [];

    public int Count
    {
        get
        {
            lock (commands)
                return commands.Count;
        }
    }
    public ICommand? First
    {
        get
        {
            lock (commands)
                return commands.FirstOrDefault();
        }
    }

    public void Add(ICommand command)
    {
        lock (commands)
            commands.Add(command);
    }

    /// <summary>
    /// Throws on an empty queue, whereas First gives null.
    /// </summary>
    public ICommand Take()
    {
        lock (commands)
        {
            var first = commands[0];
            commands.RemoveAt(0);
            return first;
        }
    }

    /// <summary>Takes out all from a place on.</summary>
    public List<ICommand> CutAt(int index)
    {
        // With A, B, C and D waiting, CutAt(1) returns B, C and D and leaves A. An index equal to
        // the count gives an empty list.
        lock (commands)
        {
            var rest = commands[index..];
            commands.RemoveRange(index, rest.Count);
            return rest;
        }
    }

    public List<ICommand> ToList()
    {
        lock (commands)
            return [.. commands];
    }
}
