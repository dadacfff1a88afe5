using Vineyard.Client.Network;

namespace Vineyard.Client.Identity;

/// <summary>The platform's half of a sign-in: it has the player prove who they are, and turns the proof into a token.</summary>
public interface ILoginStrategy
{
    Task Logout();
    Task<ValueOrError<string>> Login(CancellationToken cancellation);
    /// <summary>Must succeed before a stored token is handed out.</summary>
    Task<SuccessOrError> SilentPlatformLogin(CancellationToken cancellation);
}

/// <summary>A platform whose sign-in this build doesn't have.</summary>
public abstract class MissingLoginStrategy(string why) : ILoginStrategy
{
    public Task Logout() => Task.CompletedTask;
    public Task<ValueOrError<string>> Login(CancellationToken cancellation) => Task.FromResult(ValueOrError<string>.Fail(why));
    public Task<SuccessOrError> SilentPlatformLogin(CancellationToken cancellation) => Task.FromResult(SuccessOrError.Fail(why));
}

public sealed class SteamLoginStrategy() : MissingLoginStrategy("Steam is disabled by DISABLESTEAMWORKS.");

public sealed class IosLoginStrategy() : MissingLoginStrategy("Warning, IosLoginStrategy called outside apple device");
