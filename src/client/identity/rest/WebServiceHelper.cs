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
        foreach (var request in currentRequests.ToArray()) request.Cancel();
    }

    /// <summary>Account commands are full of secrets. Of the others, what has a secret's name is masked.</summary>
    static string Loggable(IkorvoApiCommand command, string body) =>
        command.Command.Contains("korvoAccount", StringComparison.Ordinal) ? "(not logged)" : Secret.Replace(body, "$1\"***\"");

    sealed class Call<T>(WebServiceHelper helper, IkorvoApiCommand command, bool ignoreError, TimeSpan? limit) where T : EmptyApiReply
    {
        string token = "";

        public Deferred<ApiReplyWrapper<T>> Result { get; } = new();

        bool IsPlatformLogin => command is RegisterOrLoginUserWithAppleAccountApiCommand or RegisterOrLoginUserWithGoogleAccountApiCommand;

        public async Promise Run(bool authorized)
        {
            using var abort = new CancellationTokenSource();
            helper.currentRequests.Add(abort);
            try
            {
                if (authorized && !await FetchToken()) return;
                for (var retries = 0; ; retries++)
                {
                    var (again, question, error) = await Try(retries < CommandRetries, abort.Token);
                    if (again) await helper.Pause(retries + 1);
                    else if (question != null && await Ask(question, error)) retries = -1;
                    else return;
                    abort.Token.ThrowIfCancellationRequested();
                    if (!await FetchToken()) return;
                }
            }
            finally
            {
                helper.currentRequests.Remove(abort);
            }
        }

        /// <summary>Settles the result, or says how to go on: by itself, or after a question to the player.</summary>
        async Task<(bool Again, string? Question, string Error)> Try(bool mayRetry, CancellationToken abort)
        {
            var (reply, failure) = await Post(abort);
            if (ignoreError) return Settled(() => Result.Resolve());
            if (reply == null)
            {
                var error = $"Networkerror on command: {command.Command}request.State:{(failure is TimeoutException ? "TimedOut" : "Error")}"
                    + $"Ecxeption: {failure?.Message ?? "null"}";
                Db.Log(error);
                if (IsPlatformLogin || command is TokenByCredsApiCommand or TokenByRefreshApiCommand) return Rejected("No connection could be made. ");
                return mayRetry ? (true, null, error) : Rejected(error);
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

        (bool, string?, string) Read(string body)
        {
            T reply;
            try
            {
                reply = JsonHelper.Deserialize<T>(body) ?? throw new Newtonsoft.Json.JsonException("The reply is empty.");
            }
            catch (Newtonsoft.Json.JsonException e)
            {
                Db.LogError($"Exception in WebServiceHelper on command: {command.Command}: {e.GetType().Name}");      // its message may quote the body
                return (false, "Errors/GeneralTryAgain", e.Message);
            }
            if (string.IsNullOrEmpty(reply.Error)) return Settled(() => Result.Resolve(new() { Reply = reply }));
            Db.LogError($"Server API Error: {command.Command}\n{Loggable(command, body)}");
            return Settled(() => Result.Reject(new() { Reply = reply, ClientError = reply.Error }));
        }

        (bool, string?, string) Refused(WebReply reply, bool mayRetry)
        {
            var error = $"Server error: {command.Command} {(int)reply.Status}\n";
            Db.LogError(error + Loggable(command, reply.Text));
            if (reply.Status == HttpStatusCode.Unauthorized)
            {
                if (command is TokenByCredsApiCommand) return Settled(() => Result.Reject());
                if (command is TokenByRefreshApiCommand) return Settled(() => Result.Resolve(new()));
                if (IsPlatformLogin) return Rejected(reply.Text);
                if (token != "") Identity.ClearToken();
            }
            return mayRetry && HttpCodesForRetry.Contains((int)reply.Status) ? (true, null, error) : (false, "Errors/NetworkTryAgain", error + reply.Text);
        }

        async Task<bool> Ask(string question, string error)
        {
            if (await YesNoActionPanelManager.Instance.Show(Term(question))) return true;
            Rejected(ParameterHolder.Instance.IsZUVA ? "エラーが発生しました" : error);
            helper.GivenUp?.Invoke();
            return false;
        }

        async Task<bool> FetchToken()
        {
            var fetched = await Identity.AccessTokenAsync(CancellationToken.None);
            if (fetched.IsError) Rejected(fetched.Error);
            else token = fetched.Value;
            return !fetched.IsError;
        }

        (bool, string?, string) Rejected(string error) => Settled(() => Result.Reject(new() { ClientError = error }));

        static (bool, string?, string) Settled(Action settle)
        {
            settle();
            return (false, null, "");
        }
    }
}
