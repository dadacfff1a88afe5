namespace Vineyard.Client.Online;

/// <summary>What the device shows while the game is closed. The entry "Id" of its data names the game that it is about.</summary>
public sealed record PushNotification(IReadOnlyDictionary<string, string> AdditionalData);

/// <summary>A platform's service for notifications. It calls back on the main thread.</summary>
public interface IPushService
{
    event Action<PushNotification>? Opened;

    /// <summary>Asked before a notification is shown.</summary>
    Func<PushNotification, bool> WillShow { set; }
    /// <summary>Brings what the server calls this device; null on a platform to which it can't push.</summary>
    Func<string?>? UserId { get; }

    void Initialize();
    Task<bool> AskForPermission();
}

/// <summary>A desktop has no such service. There the argument <c>--notification</c>, with or without a game's id, stands for one that was opened.</summary>
public sealed class CommandLinePushService(IReadOnlyList<string> args) : IPushService
{
    public event Action<PushNotification>? Opened;

    public Func<PushNotification, bool> WillShow { set { } }
    public Func<string?>? UserId => null;

    public void Initialize()
    {
        if (args.SkipWhile(arg => arg != "--notification").ToList() is [_, .. var rest])
            Opened?.Invoke(new(rest.Take(1).ToDictionary(_ => "Id")));
    }

    public Task<bool> AskForPermission() => Task.FromResult(false);
}
