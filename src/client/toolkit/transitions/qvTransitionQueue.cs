namespace Vineyard.Client.Toolkit;

/// <summary>Elements that change their states together.</summary>
public sealed class qvTransitionGroup(params IReadOnlyList<(ITweener Tweener, string TransitionName)> members)
{
    public IReadOnlyList<(ITweener Tweener, string TransitionName)> Members => members;

    /// <summary>Starts all members. The call comes when each has arrived, was cancelled or can't go there: nothing waits for ever.</summary>
    public void PlayTransitionGroup(Action onComplete)
    {
        var moving = members.Count;
        if (moving == 0)
            onComplete();
        foreach (var (tweener, name) in members)
        {
            if (tweener.Object.Exists() && tweener.HasTransition(name))
            {
                tweener.StartTransition(name, Done, onCancel: Done);
            }
            else
            {
                Db.LogError($"{tweener.Object} can't go to \"{name}\"");
                Done();
            }
        }

        void Done()
        {
            if (--moving == 0)
                onComplete();
        }
    }
}

/// <summary>A change of the screen: groups that play one after another.</summary>
public sealed record qvTransitionQueue(string Name, IReadOnlyList<qvTransitionGroup> TransitionGroups)
{
    public IEnumerable<(ITweener Tweener, string TransitionName)> Members => TransitionGroups.SelectMany(group => group.Members);

    public void Play(Action onComplete) => PlayFrom(0, onComplete);

    void PlayFrom(int index, Action onComplete)
    {
        if (index < TransitionGroups.Count)
            TransitionGroups[index].PlayTransitionGroup(() => PlayFrom(index + 1, onComplete));
        else
            onComplete();
    }
}
