using Vineyard.Client.Network;

namespace Vineyard.Client.Identity;

public enum SignInStatus { Success, UiSignInRequired, DeveloperError, NetworkError, InternalError, Canceled, AlreadyInProgress, Failed, NotAuthenticated }

/// <summary>What a phone's games service must do for a sign-in. The host of such a device supplies it.</summary>
public interface IPlayGames
{
    /// <returns>False when the service can't be started.</returns>
    bool Activate(bool withServerAuthCode, bool debugLog);
    /// <summary>May ask the player.</summary>
    void Authenticate(Action<SignInStatus> done);
    /// <summary>Good for one grant, and only after a sign-in that asked for it.</summary>
    string GetServerAuthCode();
    void SignOut();
}

public sealed class AndroidLoginStrategy(IPlayGames service, AndroidTokenStore store, ByAndroidTokenProvider provider) : ILoginStrategy
{
    bool isAuthenticated;

    public async Task<ValueOrError<string>> Login(CancellationToken cancellation)
    {
        if (await Authenticate(withAuthCode: true, cancellation) is { IsError: true } refused)
            return ValueOrError<string>.Fail(refused.Error);
        store.Token = service.GetServerAuthCode();
        return await provider.Retrieve(cancellation);
    }

    public async Task<SuccessOrError> SilentPlatformLogin(CancellationToken cancellation) =>
        isAuthenticated ? SuccessOrError.Success : await Authenticate(withAuthCode: false, cancellation);

    public Task Logout()
    {
        service.SignOut();
        return Task.CompletedTask;
    }

    async Task<SuccessOrError> Authenticate(bool withAuthCode, CancellationToken cancellation)
    {
        try
        {
            cancellation.ThrowIfCancellationRequested();
            if (!service.Activate(withAuthCode, ParameterHolder.IsDebugBuild))
                return SuccessOrError.Fail("PlayGamesPlatform.Activate failed and returned null.");
            var answer = new TaskCompletionSource<SignInStatus>();
            service.Authenticate(status => answer.TrySetResult(status));
            var status = await answer.Task.WaitAsync(cancellation);
            if (status != SignInStatus.Success)
                return SuccessOrError.Fail($"PlayGamesPlatform.Authenticate failed: {status}");
            isAuthenticated = true;
            return SuccessOrError.Success;
        }
        catch (Exception e)
        {
            return SuccessOrError.Fail(e is OperationCanceledException ? "Cancellation requested." : e.Message);
        }
    }
}
