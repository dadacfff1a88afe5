using korvo.BaseLogic.korvoMessaging.Signals;

namespace Vineyard.Client.Network;

/// <summary>
/// The one connection to the server. The first call opens it; a lost one is tried three times more and then given up, until the next
/// call. All of it belongs to the main thread.
/// </summary>
public sealed partial class CoreHub : IDisposable
{
    internal const string Unauthorized = "Status Code: 401";

    HubLine? line;
    TaskCompletionSource<SuccessOrError>? attempt;
    TaskCompletionSource? mending;

    /// <summary>The connection stands, for the first time or again. What was pushed meanwhile is lost.</summary>
    public event Action? Connected;

    /// <summary>The clock of the calls' time limit and of the presence reports.</summary>
    public TimeProvider Time { get; set; } = TimeProvider.System;

    /// <summary>Drawn for each connection, so that the clients of a server that comes back don't all knock at once.</summary>
    public Func<TimeSpan[]> DrawDelays { get; set; } = () => [Seconds(2, 4), Seconds(5, 9), Seconds(10, 19)];

    /// <summary>The device's id at a push service, where there is one.</summary>
    public Func<string?>? PushUserId { get; set; }

    public static string HubUrl => Net.Options.Value.ApiSettings.CoreHub;
    public bool IsConnected => line is { IsConnected: true };
    public bool IsConnecting => attempt != null || line is { IsMending: true };

    /// <summary>An attempt to connect waits for its token, and so perhaps for the player.</summary>
    public bool LacksToken { get; private set; }

    /// <summary>The last attempt came to nothing because the player put the sign-in panel away.</summary>
    public bool Declined { get; private set; }

    /// <summary>Callers that come while an attempt is under way share its outcome.</summary>
    public async Task<SuccessOrError> Connect()
    {
        if (attempt == null && line is { IsMending: true } lost)
        {
            while (line == lost && lost.IsMending)
                await (mending ??= new()).Task;
            return lost.IsConnected ? SuccessOrError.Success : ClosedError;
        }
        if (attempt != null)
            return await attempt.Task;
        if (IsConnected)
            return SuccessOrError.Success;

        var mine = attempt = new();
        _ = Attempt(mine);
        return await mine.Task;
    }

    /// <summary>Closes the connection. Whoever waits for it fails.</summary>
    public Task Logout()
    {
        var (closing, given) = (line?.Close() ?? Task.CompletedTask, attempt);
        (line, attempt, LacksToken) = (null, null, false);
        given?.SetResult(ClosedError);
        EndMending();
        return closing;
    }

    public void Dispose()
    {
        line?.Close().ContinueWith(closing => closing.Exception, TaskScheduler.Default);
        (line, attempt) = (null, null);
    }

    static SuccessOrError ClosedError => SuccessOrError.Fail(HubUrl + " closed");

    static TimeSpan Seconds(int least, int most) => TimeSpan.FromSeconds(Random.Shared.Next(least, most + 1));

    async Task Attempt(TaskCompletionSource<SuccessOrError> mine)
    {
        var (outcome, made) = (SuccessOrError.Success, default(HubLine));
        try
        {
            LacksToken = true;
            var token = await SRManager.ConnectAsync();
            if (attempt != mine)
                return;
            (LacksToken, Declined) = (false, token.Error == ITokens.Cancel);
            _ = line?.Close();
            line = made = NewLine(token.Value);
            await made.Open();
        }
        catch (Exception e)
        {
            outcome = SuccessOrError.Fail(made?.Explain(e) ?? e.Message);
            Db.LogFailure($"No connection: {outcome.Error}");
        }
        if (attempt != mine)
            return;        // signed out meanwhile

        attempt = null;
        if (outcome.Error?.Contains(Unauthorized, StringComparison.Ordinal) == true)
            SRManager.Instance.Tokens.ClearToken();
        if (!outcome.IsError)
            OnConnected();
        mine.SetResult(outcome);
    }

    HubLine NewLine(string token)
    {
        var (main, url) = (Stage.Current.MainThread, HubUrl);
        var made = new HubLine(url, token, DrawDelays(), NewMessageReceiver.Instance.Receive);
        made.Lost += why => OnMainThread($"{url} OnReconnecting: {why}", () => { });
        made.Closed += () => OnMainThread($"{url} closed", EndMending);
        made.Mended += () => OnMainThread($"{url} OnReconnected.", () =>
        {
            EndMending();
            Connected?.Invoke();
        });
        return made;

        void OnMainThread(string news, Action then) => main.Post(_ =>
        {
            if (line != made)
                return;
            Db.LogAlways(news);
            then();
        }, null);
    }

    void OnConnected()
    {
        Db.LogAlways(HubUrl + " OnConnected.");
        try
        {
            if (PushUserId?.Invoke() is { } id && !string.IsNullOrWhiteSpace(id))
                Net.Social.ReportPushClientId(new DoubleStringSignal(ParameterHolder.Instance.Prefix, id));
            else if (PushUserId != null)
                Db.LogWarning("The push service has no id for this device");
            Connected?.Invoke();
        }
        catch (Exception e)
        {
            Db.LogException("After connecting", e, this);
        }
    }

    void EndMending()
    {
        var waiting = mending;
        mending = null;
        waiting?.SetResult();
    }
}
