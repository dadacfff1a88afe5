using Vineyard.Client.Network;

namespace Vineyard.Client.Identity;

/// <summary>The one door to sign-in, token, logout and account id.</summary>
public sealed class korvoIdentityManager : qvSceneSingleton<korvoIdentityManager>, ITokens
{
    Task? signingIn;

    public required IdentityInstaller Services { get; init; }

    public string GamePrefix { get; private set; } = ParameterHolder.Instance.Prefix;
    public Guid korvoId => AccountInformationHolder.Instance.Id;

    /// <summary>Whoever keeps something of the account forgets it now. The token is gone already.</summary>
    public event Action? LoggedOut;
    /// <summary>The first sign-in of the run has succeeded.</summary>
    public event Action? FirstSignedIn;

    protected override void SetUp() => SRManager.Instance.Tokens = this;

    public void SetGamePrefix(string pfx) => GamePrefix = pfx;

    public bool CheckAccessTokenValid() => Services.Store.AccessToken() != null;

    /// <summary>
    /// For a screen that the player has opened: after a wrong password the panel asks again, with the server's reason. Throws
    /// <see cref="OperationCanceledException"/> when they give up, and otherwise a <see cref="ServerException"/> that they may read.
    /// </summary>
    public Task SignIn() => signingIn is { IsCompleted: false } ? signingIn : signingIn = Insist();

    /// <summary>One try: the stored token, a refreshed one, or a login.</summary>
    public async Task<SuccessOrError> RegisterOrLogin()
    {
        var result = await Services.LoginManager.Login(CancellationToken.None);
        if (result.IsError || Services.Store.Record is not { } record)
            return result;
        AccountInformationHolder.Instance.Id = record.korvoId;
        FirstSignedIn?.Invoke();
        FirstSignedIn = null;
        return result;
    }

    public async Task<ValueOrError<string>> AccessTokenAsync(CancellationToken cancellation, bool mayAsk = true) =>
        mayAsk && await RegisterOrLogin() is { IsError: true } failed
            ? ValueOrError<string>.Fail(failed.Error) : await Services.Coordinator.GetToken(cancellation, mayAsk);

    /// <summary>Resolves with "Success", or rejects with the error.</summary>
    public Promise<string> RegisterOrLoginAsPromise() =>
        Promised(async () => await RegisterOrLogin() is { IsError: true } failed ? ValueOrError<string>.Fail(failed.Error) : "Success");

    /// <summary>Resolves with the token, or rejects with the error.</summary>
    public Promise<string> AccessToken() => Promised(() => AccessTokenAsync(CancellationToken.None));

    public void Logout() => _ = LogoutAsync();

    /// <summary>Ends when the connection is closed too.</summary>
    public Task LogoutAsync()
    {
        var done = Task.WhenAll(Services.LoginManager.Logout(), SRManager.Logout());
        LoggedOut?.Invoke();
        return done;
    }

    public void ExpireToken() => Services.Store.Expire();

    async Task Insist()
    {
        while (true)
        {
            var tries = Tries;
            if (await RegisterOrLogin() is not { IsError: true } failed)
                return;
            if (failed.Error == LoginErrors.Cancel)
                throw new OperationCanceledException(failed.Error);
            if (Tries == tries)
                throw new ServerException(failed.Error);
            CredentialsPanel.Instance.Complain(Literal(failed.Error));
        }
    }

    static int Tries => CredentialsPanel.InstanceOrNull?.Tries ?? 0;

    static Deferred<string> Promised(Func<Task<ValueOrError<string>>> work)
    {
        var text = new Deferred<string>();
        Settle().Fail(() => text.Reject(Localization.Translate("Errors/General")));
        return text;

        async Promise Settle()
        {
            await Task.Yield();
            var result = await work();
            _ = result.IsError ? text.Reject(result.Error, new ServerException(result.Error)) : text.Resolve(result.Value);
        }
    }
}
