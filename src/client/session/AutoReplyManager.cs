/*
 * Keeps a list of scripted replies and runs those that match a command's class. Matching is by
 * exact type, so an entry for an interface or a base class doesn't answer a derived command.
 */
namespace Vineyard.Client.Session;

/// <summary>Lets a script answer the commands of a class by itself.</summary>
public sealed class AutoReplyManager : qvSceneSingleton<AutoReplyManager>
{
    readonly List<Entry> entries = [];

    /// <summary>An entry that isn't persistent answers once.</summary>
    public sealed record Entry(Type Type, Action<ICommand> Action, bool Persistent);

    public Entry Add(Type type, Action<ICommand> action, bool persistent)
    {
        entries.Add(new(type, action, persistent));
        return entries[^1];
    }

    /// <summary>
    /// The cast can't fail when Execute calls it, because only commands of exactly this type reach
    /// the entry.
    /// </summary>
    public Entry Add<T>(Action<T> action, bool persistent) where T : ICommand => Add(typeof(T), command => action((T)command), persistent);

    public bool Contains(ICommand command) => Contains(command.GetType());
    public bool Contains(Type type) => entries.Exists(entry => entry.Type == type);

    public void Execute(ICommand command)
    {
        // FindAll returns a new list, so an action may add entries without breaking the loop.
        foreach (var entry in entries.FindAll(entry => entry.Type == command.GetType()))
            entry.Action(command);
        entries.RemoveAll(entry => entry.Type == command.GetType() && !entry.Persistent);
    }
}
