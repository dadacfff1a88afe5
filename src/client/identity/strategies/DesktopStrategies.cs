using korvo.BaseLogic;
using Vineyard.Client.Network;

namespace Vineyard.Client.Identity;

/// <summary>Chooses by the options as they are at the first login, and again after each logout.</summary>
public sealed class SteamOrEmailLoginStrategy(Options<LoginOptions> options, ILoginStrategy throwAway, ILoginStrategy email) : ILoginStrategy
{
    ILoginStrategy? chosen;

    ILoginStrategy Chosen => chosen ??= options.Value.AlwaysNewUser ? throwAway : options.Value.DisableSteam ? email : new SteamLoginStrategy();

    public Task<ValueOrError<string>> Login(CancellationToken cancellation) => Chosen.Login(cancellation);
    public Task<SuccessOrError> SilentPlatformLogin(CancellationToken cancellation) => Chosen.SilentPlatformLogin(cancellation);

    public Task Logout()
    {
        var leaving = chosen;
        chosen = null;
        return leaving?.Logout() ?? Task.CompletedTask;
    }
}

/// <summary>A sign-in by user name and password, wherever they come from.</summary>
public abstract class PasswordLoginStrategy(UserNameAndPasswordStore store) : ILoginStrategy
{
    protected UserNameAndPasswordStore Store => store;

    public abstract Task<ValueOrError<string>> Login(CancellationToken cancellation);

    protected static ValueOrError<string> Worded(ValueOrError<string> token) =>
        token.IsError ? ValueOrError<string>.Fail(LoginErrors.Readable(token.Error)) : token;

    public Task<SuccessOrError> SilentPlatformLogin(CancellationToken cancellation) => Task.FromResult(SuccessOrError.Success);

    public Task Logout()
    {
        store.ClearCredentials();
        return Task.CompletedTask;
    }
}

/// <summary>Asks the player, but only when there is a server to answer.</summary>
public sealed class EmailLoginStrategy(UserNameAndPasswordStore store, ByUserNameAndPasswordTokenProvider provider, Options<ConnectionOptions> options)
    : PasswordLoginStrategy(store)
{
    public override async Task<ValueOrError<string>> Login(CancellationToken cancellation)
    {
        if (!await Web.Answers(options.Value.IdentitySettings.TokenEndpoint, cancellation))
            return ValueOrError<string>.Fail(LoginErrors.NoServer);
        var typed = await CredentialsPanel.Get().RetrieveCredentials(cancellation);
        if (typed.IsError)
            return ValueOrError<string>.Fail(typed.Error);

        Store.UpsertCredentials(typed.Value.UserName, typed.Value.Password);
        var token = await CredentialsPanel.Instance.WaitFor(provider, cancellation);
        Store.ClearCredentials();
        return Worded(token);
    }
}

/// <summary>Has the server make up an account, which lasts for this run.</summary>
public sealed class AlwaysNewUserEmailLoginStrategy(UserNameAndPasswordStore store, ByUserNameAndPasswordTokenProvider provider, ApiClient api)
    : PasswordLoginStrategy(store)
{
    public override async Task<ValueOrError<string>> Login(CancellationToken cancellation)
    {
        if (string.IsNullOrWhiteSpace(Store.GetCredentials().UserName))
        {
            var (reply, problem) = await api.Call<RegisterAccountReply>(new RegisterAccountCommand { AlwaysNewUser = true }, CancellationToken.None);
            if (reply?.Account is not { Email.Length: > 0 } made)
                return ValueOrError<string>.Fail(problem?.Title ?? LoginErrors.NoServer);
            if (cancellation.IsCancellationRequested)
                return ValueOrError<string>.Fail(LoginErrors.Cancel);
            Store.UpsertCredentials(made.Email, made.Password);
        }
        return Worded(await provider.Retrieve(cancellation));
    }
}
