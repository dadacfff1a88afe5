using Vineyard.Client.Network;

namespace Vineyard.Client.Identity;

/// <summary>Runs one login at a time. Whoever asks meanwhile shares its result.</summary>
public sealed class LoginManager(AccessTokenCoordinator coordinator, ILoginStrategy strategy, TokenStore store, Options<LoginOptions> options)
{
    TaskCompletionSource<SuccessOrError>? pending;

    public async Task<SuccessOrError> Login(CancellationToken cancellation)
    {
        if (pending != null)
            return await pending.Task;
        var login = pending = new();
        var result = await RunChain(cancellation);
        if (pending == login)
            pending = null;
        login.SetResult(result);
        return result;
    }

    /// <summary>The token is gone when this returns its task, and no login begun before can bring it back.</summary>
    public async Task Logout()
    {
        pending = null;
        store.Clear();
        coordinator.Abandon();
        await strategy.Logout();
    }

    async Task<SuccessOrError> RunChain(CancellationToken cancellation)
    {
        try
        {
            var token = await coordinator.GetToken(cancellation);
            if (options.Value.DebugMode)
                await InfoPanel.Get().Show(token.IsError ? Literal(token.Error) : Term("Account/LoggedIn"));
            return token.IsError ? SuccessOrError.Fail(token.Error) : SuccessOrError.Success;
        }
        catch (Exception e)
        {
            Db.LogException("The login has failed", e, this);
            return SuccessOrError.Fail(e.Message);
        }
    }
}
