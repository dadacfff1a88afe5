using System.Globalization;
using System.Net;
using System.Text.RegularExpressions;
using korvo.BaseLogic;
using Vineyard.Client.Network;

namespace Vineyard.Client.Identity;

/// <summary>Posts commands of the first generation to the account API: four tries, and then the player decides.</summary>
public sealed partial class WebServiceHelper : qvSceneSingleton<WebServiceHelper>
{
    const int CommandRetries = 3;
    static readonly int[] HttpCodesForRetry = [401, 408, 423, 429, 444, 500, 502, 503, 504, 509];

    readonly List<CancellationTokenSource> currentRequests = [];

    public static string BaseUrl => Net.Options.Value.IdentitySettings.AccountApi + "/";
    /// <summary>Where pictures are downloaded from. It ends in "/".</summary>
    public static string BaseUrlContent => Net.Options.Value.ApiSettings.Content is { Length: > 0 } own ? own.TrimEnd('/') + "/" : BaseUrl;

    /// <summary>The player has given up on a command.</summary>
    public event Action? GivenUp;

    static korvoIdentityManager Identity => korvoIdentityManager.Instance;

    [GeneratedRegex("""("\w*(?:password|token|secret|ticket|key|signature)\w*"\s*:\s*)(?:"(?:[^"\\]|\\.)*"|\{[^{}]*\})""", RegexOptions.IgnoreCase)]
    private static partial Regex Secret { get; }

    /// <summary>A rejection carries the reason as its <c>ClientError</c>.</summary>
    /// <param name="ignoreError">The request is only made: whatever comes of it resolves without a value.</param>
    /// <param name="requestTimeOut">For each try. Zero is a minute.</param>
    public Promise<ApiReplyWrapper<T>> ApiCall<T>(IkorvoApiCommand command, bool authorized, bool ignoreError = false, TimeSpan requestTimeOut = default)
        where T : EmptyApiReply
    {
        var call = new Call<T>(this, command, ignoreError, requestTimeOut == default ? null : requestTimeOut);
        call.Run(authorized).Fail(() => call.Result.Reject(new() { ClientError = LoginErrors.Cancel }));
        return call.Result;
    }

    /// <summary>Ends all calls that are under way.</summary>
    public void Logout()
    {
        foreach (var request in currentRequests.ToArray())
            request.Cancel();
    }

    /// <summary>Account commands are full of secrets. Of the others, what has a secret's name is masked.</summary>
    static string Loggable(IkorvoApiCommand command, string body) =>
        command.Command.Contains("korvoAccount", StringComparison.Ordinal) ? "(not logged)" : Secret.Replace(body, "$1\"***\"");

    /// <param name="Question">What the player is asked before the next try. Without one it follows by itself.</param>
    sealed record Failure(string Error, WebReply? Reply, string? Question = null);

    sealed class Call<T>(WebServiceHelper helper, IkorvoApiCommand command, bool ignoreError, TimeSpan? limit) where T : EmptyApiReply
    {
        string token = "";

        public Deferred<ApiReplyWrapper<T>> Result { get; } = new();

        bool BringsToken => command is TokenByCredsApiCommand or TokenByRefreshApiCommand
            or RegisterOrLoginUserWithAppleAccountApiCommand or RegisterOrLoginUserWithGoogleAccountApiCommand;

        public async Promise Run(bool authorized)
        {
            using var abort = new CancellationTokenSource();
            helper.currentRequests.Add(abort);
            try
            {
                if (authorized && !await FetchToken())
                    return;
                for (var retries = 0; ; retries++)
                {
                    if (await Try(retries < CommandRetries, abort.Token) is not { } failure)
                        return;
                    if (!await (failure.Question is { } question ? Ask(question, failure.Error) : Retry(failure, retries + 1, abort.Token)))
                        return;
                    abort.Token.ThrowIfCancellationRequested();
                    if (failure.Question != null)
                        retries = -1;
                }
            }
            finally
            {
                helper.currentRequests.Remove(abort);
            }
        }

        /// <summary>Settles the result, or says what has gone wrong.</summary>
        async Task<Failure?> Try(bool mayRetry, CancellationToken abort)
        {
            var (reply, failure) = await Post(abort);
            if (ignoreError)
                return Settled(() => Result.Resolve());
            if (reply == null)
            {
                var error = $"Networkerror on command: {command.Command}request.State:{(failure is TimeoutException ? "TimedOut" : "Error")}"
                    + $"Ecxeption: {failure?.Message ?? "null"}";
                Db.Log(error);
                return mayRetry ? new(error, null) : Rejected(error);
            }
            return reply.IsSuccess ? Read(reply.Text) : Refused(reply, mayRetry);
        }

        async Task<(WebReply?, Exception?)> Post(CancellationToken abort)
        {
            var body = JsonHelper.Serialize(command);
            Db.Log($"Try to send Json for command {command.Command}: {Loggable(command, body)}");
            try
            {
                using var request = new HttpRequestMessage(HttpMethod.Post, BaseUrl + command.Command);
                request.Content = new StringContent(body, System.Text.Encoding.UTF8, "application/json");
                request.Headers.TryAddWithoutValidation("Authorization", "Bearer " + token);
                request.Headers.Add("korvo-version", LPManager.CurrentkorvoVersion.ToString(CultureInfo.InvariantCulture));
                return (await Web.Send(request, abort, limit), null);
            }
            catch (Exception e) when (e is not OperationCanceledException)
            {
                return (null, e);
            }
        }

        Failure? Read(string body)
        {
            Db.Log($"WebserviceHelperDoWork, Try to deserialize to {typeof(T).FullName}. Json: {Loggable(command, body)}");
            T reply;
            try
            {
                reply = JsonHelper.Deserialize<T>(body) ?? throw new Newtonsoft.Json.JsonException("The reply is empty.");
            }
            catch (Newtonsoft.Json.JsonException e)
            {
                Db.LogError($"Exception in WebServiceHelper on command: {command.Command}: {e.GetType().Name}");      // its message may quote the body
                return new(e.Message, null, "Errors/GeneralTryAgain");
            }
            if (string.IsNullOrEmpty(reply.Error))
                return Settled(() => Result.Resolve(new() { Reply = reply }));
            Db.LogError($"Server API Error: {command.Command}\n{Loggable(command, body)}");
            return Settled(() => Result.Reject(new() { Reply = reply, ClientError = reply.Error }));
        }

        Failure? Refused(WebReply reply, bool mayRetry)
        {
            var error = $"Server error: {command.Command} {(int)reply.Status}\n";
            Db.LogError(error + Loggable(command, reply.Text));
            if (reply.Status == HttpStatusCode.Unauthorized)
            {
                if (command is TokenByCredsApiCommand)
                    return Settled(() => Result.Reject());
                if (token != "")
                    Identity.ExpireToken();
            }
            return mayRetry && HttpCodesForRetry.Contains((int)reply.Status) ? new(error, reply) : new(error + reply.Text, reply, "Errors/NetworkTryAgain");
        }

        /// <summary>Waits, and says whether the command goes out again. One that was to bring a token doesn't.</summary>
        async Task<bool> Retry(Failure failure, int seconds, CancellationToken abort)
        {
            await helper.Pause(seconds);
            abort.ThrowIfCancellationRequested();
            var refused = failure.Reply?.Status == HttpStatusCode.Unauthorized;
            var ending = command switch
            {
                RegisterOrLoginUserWithAppleAccountApiCommand when refused  => "Error on Token by AppleId: ",
                RegisterOrLoginUserWithGoogleAccountApiCommand when refused => "Error on Token by GoogleId: ",
                _ when BringsToken && failure.Reply == null                 => "Error on getToken: ",
                _                                                           => null,
            };
            if (ending != null)
            {
                Db.Log(ending + failure.Error);
                Rejected(failure.Reply?.Text ?? "No connection could be made. ");
                return false;
            }

            if (!await FetchToken())
                return false;
            if (refused && command is TokenByRefreshApiCommand)
            {
                Db.Log($"{command.Command}: The refreshtoken is invalid. We create a fake new expired tokenobject to break the retrychain.{failure.Error}");
                _ = Result.Resolve(new());
                return false;
            }
            Db.Log($"Retry command {command.Command}. Wait for {seconds} seconds.");
            return true;
        }

        async Task<bool> Ask(string question, string error)
        {
            if (ParameterHolder.Instance.IsZUVA)
                error = "エラーが発生しました";
            if (await YesNoActionPanelManager.Instance.Show(Term(question)))
                return await FetchToken(orElse: error);
            Rejected(error);
            helper.GivenUp?.Invoke();
            return false;
        }

        async Task<bool> FetchToken(string? orElse = null)
        {
            var fetched = await Identity.AccessTokenAsync(CancellationToken.None);
            if (fetched.IsError)
                Rejected(orElse ?? fetched.Error);
            else
                token = fetched.Value;
            return !fetched.IsError;
        }

        Failure? Rejected(string error) => Settled(() => Result.Reject(new() { ClientError = error }));

        static Failure? Settled(Action settle)
        {
            settle();
            return null;
        }
    }
}
