using Vineyard.Client.Network;

namespace Vineyard.Client.Identity;

/// <summary>The roads to a usable access token, in their order: the stored one, a refreshed one, a login.</summary>
public sealed class AccessTokenCoordinator(TokenStore store, ILoginStrategy strategy, ByRefreshTokenTokenProvider refresh)
{
    readonly List<CancellationTokenSource> underWay = [];
    Task<ValueOrError<string>>? refreshing;

    /// <param name="mayAsk">Otherwise the third road stays closed.</param>
    public Task<ValueOrError<string>> GetToken(CancellationToken cancellation, bool mayAsk = true) =>
        Attempt(attempt => TakeRoads(mayAsk, attempt), cancellation);

    /// <summary>The second road alone: it never asks the player. Callers that come together share one grant.</summary>
    public Task<ValueOrError<string>> Refresh() =>
        refreshing is { IsCompleted: false } ? refreshing : refreshing = Attempt(refresh.Retrieve, CancellationToken.None);

    /// <summary>Whatever is under way ends as cancelled, and stores nothing.</summary>
    public void Abandon()
    {
        refreshing = null;
        foreach (var attempt in underWay.ToArray())
            attempt.Cancel();
    }

    async Task<ValueOrError<string>> Attempt(Func<CancellationToken, Task<ValueOrError<string>>> roads, CancellationToken cancellation)
    {
        using var attempt = CancellationTokenSource.CreateLinkedTokenSource(cancellation);
        underWay.Add(attempt);
        try
        {
            var token = await roads(attempt.Token);
            return attempt.IsCancellationRequested ? ValueOrError<string>.Fail(LoginErrors.Cancel) : token;
        }
        finally
        {
            underWay.Remove(attempt);
        }
    }

    async Task<ValueOrError<string>> TakeRoads(bool mayAsk, CancellationToken cancellation)
    {
        if (store.AccessToken() is { } stored)
            return await strategy.SilentPlatformLogin(cancellation) is { IsError: true } refused ? ValueOrError<string>.Fail(refused.Error) : stored;

        // While a server is silent nobody is asked for a password that they needn't type.
        var refreshed = await Refresh();
        return !refreshed.IsError || !mayAsk || cancellation.IsCancellationRequested ? refreshed
            : refreshed.Fate == CallFate.Refused ? await strategy.Login(cancellation)
            : ValueOrError<string>.Fail(LoginErrors.NoServer, refreshed.Fate);
    }
}
