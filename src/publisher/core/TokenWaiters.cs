namespace BelmoraNet.OAuth2;

/// <summary>Those who wait for one kind of token, and the one request that serves them all.</summary>
sealed class TokenWaiters(NetworkParameters settings)
{
    static int nextCallbackID;

    readonly SortedDictionary<int, Action<OAuthError?>?> waiting = [];

    public RequestSender Sender { get; } = new(settings);

    /// <summary>Stands for the present attempt to get the token; null while there is none. What belongs to an earlier one must do nothing.</summary>
    public object? Attempt { get; private set; }

    /// <param name="start">Runs unless an attempt is under way.</param>
    /// <returns>The id to cancel with; none when the attempt has ended at once.</returns>
    public int? Join(Action<OAuthError?>? completion, Action start)
    {
        var id = nextCallbackID++;
        waiting[id] = completion;
        if (Attempt == null)
        {
            Attempt = new();
            start();
        }
        return waiting.ContainsKey(id) ? id : null;
    }

    public bool Cancel(int id)
    {
        if (!waiting.Remove(id))
            return false;
        if (waiting.Count == 0)
            End();
        return true;
    }

    /// <summary>Ends the attempt and tells all, in the order in which they came. A caller that asks again from its completion begins the next one.</summary>
    public void Flush(OAuthError? error)
    {
        End();
        foreach (var id in waiting.Keys.ToArray())
        {
            try
            {
                if (waiting.Remove(id, out var completion))
                    completion?.Invoke(error);
            }
            catch (Exception e)
            {
                BelmoLogger.LogException(e, OAuthGate.DebugModuleName, Severity.Error);
            }
        }
    }

    void End()
    {
        Attempt = null;
        Sender.Reset();
    }
}
