using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging.Signals;
using korvo.Logic.Base.korvoMessaging;
using Microsoft.AspNetCore.SignalR;
using Vineyard.Client.Look;
using Vineyard.Client.Network;
using Vineyard.Client.Profile;
using Vineyard.Dev;

namespace Vineyard.Client.Tests.Profile;

/// <summary>A signed-in client, and the few things that others do to its player.</summary>
public abstract class ProfileVisit : IDisposable
{
    // The menu asks for the friends when it has signed in: each test begins after that.
    protected ProfileVisit() => Visit.Until(() => Visit.Calls("Friends").Any()).Run();

    private protected Visit Visit { get; } = Visit.Online();

    protected static ProfileRepo Repo => ProfileRepo.Instance;
    protected static string? Message => LoadingBlockerManager.Instance is { Active: true } box ? box.Message.Content : null;

    public void Dispose()
    {
        Visit.Server.Before = null;
        Visit.Dispose();
        GC.SuppressFinalize(this);
    }

    protected static FriendInfo Entry(Guid id, bool self = false, bool other = false) =>
        new() { korvoAccountID = id, AcceptedSelf = self, AcceptedOther = other };

    private protected Caller Asking(string name)
    {
        var other = Visit.Join(name);
        UntilPushed<NotifyFriendRequest>(() =>
            Visit.Await(() => other.Call<BoolSignal>("PublishFriendRequest", new FriendInfoSignal(Entry(Visit.Me.Id)))));
        Visit.Until(() => Repo.GotFriendRequestFrom(other.Id));
        return other;
    }

    private protected Caller Friend(string name)
    {
        var other = Asking(name);
        UntilPushed<NotifyFriendSettingsUpdate>(() => Friendships.Accept(other.Id, name, null));
        Visit.Run();
        return other;
    }

    /// <summary>A list that a test fetches may be ahead of the news, which would then come in the middle of the test.</summary>
    void UntilPushed<T>(Action deed) where T : korvoMessageBase
    {
        var pushed = false;
        LPManager.Instance.AddListener<T>(_ => pushed = true);
        deed();
        Visit.Until(() => pushed);
    }

    /// <summary>A game of the player and one other, which has begun.</summary>
    private protected Guid GameWith(Caller other) => Visit.Await(async () =>
    {
        var game = await other.Invite([Entry(other.Id), Entry(Visit.Me.Id)]);
        await (await Visit.Me.Connect()).Answer(game);
        return game;
    });

    protected void Refuse(string method) => Visit.Server.Before = call => call.Method == method ? throw new HubException("Not today.") : Task.CompletedTask;

    /// <summary>Keeps the calls of a name waiting at the server. The client's later calls wait behind them.</summary>
    protected TaskCompletionSource Hold(string method)
    {
        var gate = new TaskCompletionSource();
        Visit.Server.Before = call => call.Method == method ? gate.Task : Task.CompletedTask;
        return gate;
    }

    protected void Dismiss(string message)
    {
        Assert.Equal(message, Message);
        LoadingBlockerManager.Instance.ButtonClicked();
        Visit.Run();
    }

    /// <summary>Which of some elements are shown.</summary>
    protected string Shown(string below, params string[] names) => string.Join(' ', names.Where(name => Visit.Host.FindAll($"{below}/{name}").Count > 0));

    protected List<string> Texts(string below, string name) =>
        [.. Visit.Host.Find(below).AllBelow<Text>().Where(text => text.Object.Name == name && text.Live).Select(text => text.Words.ToString())];

    protected void Look(string name)
    {
        if (Environment.GetEnvironmentVariable("VINEYARD_PNG") is { } folder)
            Visit.Run(1).Host.SavePng(Path.Combine(folder, name + ".png"));
    }
}
