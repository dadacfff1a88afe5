using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;
using System.Text;

namespace BelmoraNet.RestApi;

/// <summary>
/// One request of the publisher's REST interface. A class says in its constructor what it asks; this one gets the token, sends, logs both
/// ends, and makes a <see cref="WebError"/> of whatever goes wrong. For the main thread only.
/// </summary>
public abstract class BaseEndpoint
{
    /// <summary>Whose token a request needs: the signed-in player's, or the program's own.</summary>
    protected const bool Private = true, Public = false;

    static readonly string[] Secrets = ["password", "access_token", "client_secret"], HarmlessTexts = ["game", "leaderboard"];

    readonly OAuthGate gate;
    readonly NetworkParameters settings;
    readonly bool privateScope;
    HttpMethod verb = HttpMethod.Get;
    string url = "";
    int? pendingToken;
    WebReply? response;

    protected BaseEndpoint(OAuthGate oauthGate, NetworkParameters networkParameters, bool mustUsePrivateScope)
    {
        gate = oauthGate ?? throw new ArgumentException("'oauthGate' must not be null");
        settings = networkParameters ?? throw new ArgumentException("'networkParameters' must not be null");
        privateScope = mustUsePrivateScope;
    }

    public string DebugModuleName { get; private set; } = "Endpoint";
    public int GetHTTPResponseStatus => response?.Status ?? -1;
    public int ApiResponseStatus => response?.Status ?? 0;

    internal string FullUrl => settings.GetApiBaseUrl() + url;

    /// <summary>The body. With a GET it is only logged.</summary>
    protected Table? Parameters { get; set; }

    public bool Succeeded() => response is { Succeeded: true };

    /// <summary>Stops waiting for the token: the completion never runs. A request that has been sent goes on.</summary>
    public void Abort()
    {
        if (pendingToken is { } id)
            gate.CancelAccessTokenRequest(id);
        pendingToken = null;
    }

    /// <summary>What is asked for. The values in path and query are escaped; a key whose value is null is left out.</summary>
    /// <param name="module">Added to the name under which the request is logged.</param>
    protected void Get(string module, FormattableString path, params (string Key, object? Value)[] query) =>
        (DebugModuleName, url) = (DebugModuleName + module, Address.Path(path) + Address.Query(query));

    protected void Post(string module, FormattableString path, Table? body) => Change(HttpMethod.Post, module, path, body);
    protected void Put(string module, FormattableString path, Table? body) => Change(HttpMethod.Put, module, path, body);
    protected void Patch(string module, FormattableString path, Table? body) => Change(HttpMethod.Patch, module, path, body);
    protected void Delete(string module, FormattableString path, Table? body) => Change(HttpMethod.Delete, module, path, body);

    /// <summary>Reads the body of a failed reply.</summary>
    protected virtual ApiResponseError? _ParseError(string body) => Wire.TryRead<ApiResponseError>(body);

    /// <summary>What is written as the body.</summary>
    protected virtual object? _SetRequestParameters() => Parameters?.Where(entry => entry.Value != null).ToDictionary();

    protected static void Refuse([DoesNotReturnIf(true)] bool wrong, string why)
    {
        if (wrong)
            throw new ArgumentException(why);
    }

    /// <summary>Refuses an empty text under the name that it has in the caller.</summary>
    protected static string Given(string? text, string kind = "argument", [CallerArgumentExpression(nameof(text))] string name = "") =>
        string.IsNullOrEmpty(text) ? throw new ArgumentException($"'{name}' {kind} cannot be null or empty") : text;

    protected static int? Positive(int number) => number > 0 ? number : null;

    /// <param name="ended">Gets the body of a successful reply, or the error.</param>
    private protected void SendWithToken(Action<string?, WebError?> ended)
    {
        pendingToken = privateScope ? gate.GetPrivateAccessToken(Answered) : gate.GetPublicAccessToken(Answered);

        void Answered(OAuthError? error)
        {
            pendingToken = null;
            if (error != null)
                ended(null, error);
            else
                Send(FullUrl, ended);
        }
    }

    private protected void Send(string fullUrl, Action<string?, WebError?> ended)
    {
        response = null;
        var details = new Table { ["url"] = Address.ForTheLog(fullUrl), ["method"] = verb.Method };
        if (!settings.Trusts(fullUrl))
        {
            ended(null, Failed("Address refused", -1, details));
            return;
        }
        var request = new HttpRequestMessage(verb, fullUrl);
        if (gate.AccessTokenFor(privateScope) is { Length: > 0 } token)
            request.Headers.TryAddWithoutValidation("Authorization", "bearer " + token);
        if (verb != HttpMethod.Get)
        {
            request.Content = new ByteArrayContent(_SetRequestParameters() is { } body ? Encoding.UTF8.GetBytes(Wire.Write(body)) : []);
            request.Content.Headers.TryAddWithoutValidation("Content-Type", "application/json; charset=UTF-8");
        }
        BelmoLogger.Info(DebugModuleName + ".sender", "Sending Request", WithParameters(details));
        _ = new WebCall(request, reply =>
        {
            var error = Receive(reply, details);
            ended(error == null ? reply.Text : null, error);
        });
    }

    private protected WebError Failed(string message, int status, Table details)
    {
        BelmoLogger.Error(DebugModuleName + ".receiver", message, details);
        return new(message, status);
    }

    void Change(HttpMethod method, string module, FormattableString path, Table? body)
    {
        Get(module, path);
        (verb, Parameters) = (method, body);
    }

    WebError? Receive(WebReply reply, Table details)
    {
        if (!reply.Arrived)
            return Failed("No response", -1, WithParameters(details));
        (response, details["http_status"]) = (reply, $"{reply.Status}");
        if (reply.Succeeded)
        {
            BelmoLogger.Info(DebugModuleName + ".receiver", "Request Success", new Table(details) { ["size"] = reply.Body.Length });
            return null;
        }
        var error = _ParseError(reply.Text) is { error.Length: > 0 } told ? told : new WebError("Request Failure", reply.Status);
        (details["error_status"], details["error"]) = (error.status, error.error);
        if (error is ApiResponseError api)
            (details["api_error_code"], details["api_error_description"]) = (api.error_code, api.error_description);
        BelmoLogger.Error(DebugModuleName + ".receiver", "Request Failure", details);
        return error;
    }

    // Any text may be personal; numbers and switches aren't.
    Table WithParameters(Table details) => new(details)
    {
        ["parameters"] = (Parameters ?? []).Where(entry => entry.Value != null && !Secrets.Contains(entry.Key))
            .ToDictionary(entry => entry.Key, entry => entry.Value is ValueType || HarmlessTexts.Contains(entry.Key) ? entry.Value : BelmoLogger.Masked),
    };
}
