namespace korvo.BaseLogic;

/// <summary>Runs the handler registered for a message's exact class.</summary>
public class TypeSwitch
{
    readonly Dictionary<Type, Action<object>> matches = [];

    /// <summary>An achievements manager for the handlers' own use.</summary>
    public ServerAchievementManagerBase? ServerAchievementManagerBase { get; set; }

    public TypeSwitch Case<T>(Action<T> action)
    {
        matches.Add(typeof(T), message => action((T)message));
        return this;
    }

    public void Switch(object x)
    {
        if (!matches.TryGetValue(x.GetType(), out var handler))
            throw new KeyNotFoundException($"TypeSwitch doesn't know how to handle type {x.GetType().FullName}");

        handler(x);
    }
}
