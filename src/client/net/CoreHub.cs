using korvo.BaseLogic.korvoMessaging.Signals;

namespace Vineyard.Client.Network;

/// <summary>
/// The one connection to the server. The first call opens it. A lost one is mended: calls wait for three tries, and are told then that
/// it is gone; the tries go on until it stands again or the player signs out. All of it belongs to the main thread.
/// </summary>
public sealed partial class CoreHub : IDisposable
{
    internal const string Unauthorized = "Status Code: 401";

    /// <summary>The outcome of a try for which the player would have to sign in.</summary>
    static readonly SuccessOrError NeedsPlayer = SuccessOrError.Fail("Nobody is signed in");

    HubLine? line;
    TaskCompletionSource<SuccessOrError>? attempt;
    /// <summary>The first tries after a loss, for which calls wait; and whatever tries on behind the player's back.</summary>
    TaskCompletionSource<SuccessOrError>? mending, keeping;
    bool hasStood;
    int signOuts;

    /// <summary>The connection stands, for the first time or again. What was pushed meanwhile is lost.</summary>
    public event Action? Connected;

    /// <summary>After <see cref="Connected"/>, when it had been lost. Calls may have been obeyed whose replies never came, so ask how things stand.</summary>
    public event Action? Returned;

    /// <summary>The clock of all time limits and pauses, and of the presence reports.</summary>
    public TimeProvider Time { get; set; } = TimeProvider.System;

    /// <summary>Within it a server has to open a connection. What the player needs to sign in isn't counted.</summary>
    public TimeSpan OpeningLimit { get; set; } = TimeSpan.FromSeconds(10);

    /// <summary>The pauses before the first tries. Drawn for each loss, so that the clients of a server that comes back don't all knock at once.</summary>
    public Func<TimeSpan[]> DrawDelays { get; set; } = () => [Seconds(2, 4), Seconds(5, 9), Seconds(10, 19)];
    /// <summary>The pause before each later one.</summary>
    public Func<TimeSpan> DrawPause { get; set; } = () => Seconds(10, 19);

    /// <summary>The device's id at a push service, where there is one.</summary>
    public Func<string?>? PushUserId { get; set; }

    public static string HubUrl => Net.Options.Value.ApiSettings.CoreHub;
    public bool IsConnected => line is { IsConnected: true };
    public bool IsConnecting => attempt != null || mending != null;

    /// <summary>An attempt to connect waits for its token, and so perhaps for the player.</summary>
    public bool LacksToken { get; private set; }

    /// <summary>The last attempt came to nothing because the player put the sign-in panel away.</summary>
    public bool Declined { get; private set; }

    /// <summary>Callers that come while an attempt is under way share its outcome.</summary>
    public async Task<SuccessOrError> Connect()
    {
        NoticeLoss();
        if ((mending ?? attempt) is { } underWay && await underWay.Task is var shared && shared != NeedsPlayer)
            return shared;
        return IsConnected ? SuccessOrError.Success : await (attempt ?? Begin(mayAsk: true)).Task;
    }

    /// <summary>Closes the connection. Whoever waits for it fails.</summary>
    public Task Logout()
    {
        var closing = line?.Close() ?? Task.CompletedTask;
        Stop()?.ForEach(waiting => waiting.TrySetResult(ClosedError));
        return closing;
    }

    public void Dispose()
    {
        line?.Close().ContinueWith(closing => closing.Exception, TaskScheduler.Default);
        Stop();
    }

    static SuccessOrError ClosedError => SuccessOrError.Fail(HubUrl + " closed");

    static TimeSpan Seconds(int least, int most) => TimeSpan.FromSeconds(Random.Shared.Next(least, most + 1));

    List<TaskCompletionSource<SuccessOrError>> Stop()
    {
        List<TaskCompletionSource<SuccessOrError>> waiting = [.. new[] { attempt, mending }.OfType<TaskCompletionSource<SuccessOrError>>()];
        (line, attempt, mending, keeping, LacksToken, hasStood) = (null, null, null, null, false, false);
        signOuts++;
        return waiting;
    }

    TaskCompletionSource<SuccessOrError> Begin(bool mayAsk)
    {
        var mine = attempt = new();
        _ = Attempt(mine, mayAsk);
        return mine;
    }

    async Task Attempt(TaskCompletionSource<SuccessOrError> mine, bool mayAsk)
    {
        var outcome = await Open(mine, mayAsk);
        if (attempt == mine && IsRefusal(outcome))
        {
            // The device's clock may be wrong, or the server's key be new. The refresh token may still be good.
            SRManager.Instance.Tokens.ExpireToken();
            if (await Open(mine, mayAsk: false) is var second && second != NeedsPlayer)
                outcome = second;
        }
        if (attempt != mine)
            return;        // signed out meanwhile

        attempt = null;
        if (!outcome.IsError)
            OnConnected();
        mine.SetResult(outcome);
        NoticeLoss();

        static bool IsRefusal(SuccessOrError outcome) => outcome.Error?.Contains(Unauthorized, StringComparison.Ordinal) == true;
    }

    /// <summary>One try with the token that is good now. Without the player's help it is a stored or a refreshed one.</summary>
    async Task<SuccessOrError> Open(TaskCompletionSource<SuccessOrError> mine, bool mayAsk)
    {
        var made = default(HubLine);
        using var limit = new CancellationTokenSource(Timeout.InfiniteTimeSpan, Time);
        try
        {
            LacksToken = mayAsk;
            var token = await SRManager.ConnectAsync(mayAsk);
            if (attempt != mine)
                return ClosedError;
            LacksToken = false;
            if (!mayAsk && token is { IsError: true, Fate: CallFate.Refused })
                return NeedsPlayer;
            Declined = token.Error == ITokens.Cancel;
            made = NewLine(token.Value);
            limit.CancelAfter(OpeningLimit);
            await made.Open(limit.Token);
            if (attempt == mine)
            {
                line = made;
                return SuccessOrError.Success;
            }
            _ = made.Close();
            return ClosedError;
        }
        catch (Exception e)
        {
            _ = made?.Close();
            var why = limit.IsCancellationRequested ? TimedOut : made?.Explain(e) ?? e.Message;
            Db.LogFailure($"No connection: {why}");
            return SuccessOrError.Fail(why);
        }
    }

    HubLine NewLine(string token)
    {
        var (main, url) = (Stage.Current.MainThread, HubUrl);
        var made = new HubLine(url, token, NewMessageReceiver.Instance.Receive);
        made.Closed += why => main.Post(_ =>
        {
            if (line == made)
                NoticeLoss(why);
        }, null);
        return made;
    }

    void NoticeLoss(string why = "")
    {
        if (line is not { IsConnected: false } lost || attempt != null)
            return;
        Db.LogAlways($"{HubUrl} closed: {why}");
        line = null;
        _ = lost.Close();
        _ = Mend(mending = keeping = new());
    }

    async Promise Mend(TaskCompletionSource<SuccessOrError> mine)
    {
        var delays = DrawDelays();
        for (var tries = 0; ; tries++)
        {
            if (tries == delays.Length)
                End(ClosedError);
            await Task.Delay(tries < delays.Length ? delays[tries] : DrawPause(), Time);
            if (keeping != mine)
                return;
            var outcome = IsConnected ? SuccessOrError.Success : await (attempt ?? Begin(mayAsk: false)).Task;
            if (keeping != mine)
                return;
            if (outcome.IsError && outcome != NeedsPlayer)
                continue;
            keeping = null;
            End(outcome);
            return;
        }

        void End(SuccessOrError outcome)
        {
            if (mending == mine)
                mending = null;
            mine.TrySetResult(outcome);
        }
    }

    void OnConnected()
    {
        Db.LogAlways(HubUrl + " OnConnected.");
        var returns = hasStood;
        hasStood = true;
        try
        {
            if (PushUserId?.Invoke() is { } id && !string.IsNullOrWhiteSpace(id))
                Net.Social.ReportPushClientId(new DoubleStringSignal(ParameterHolder.Instance.Prefix, id));
            else if (PushUserId != null)
                Db.LogWarning("The push service has no id for this device");
            Connected?.Invoke();
            if (returns)
                Returned?.Invoke();
        }
        catch (Exception e)
        {
            Db.LogException("After connecting", e, this);
        }
    }
}
