using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging;
using korvo.Logic.Base.korvoMessaging;
using Vineyard.Client.Identity;
using Vineyard.Client.Menus;
using Vineyard.Client.Network;

namespace Vineyard.Client.Online;

/// <summary>The player's threads with friends, and which are unread. It keeps the bar's badge, also before their page is built.</summary>
public sealed class ChatThreadsManager : qvSceneSingleton<ChatThreadsManager>
{
    OrderedDictionary<string, ChatThreadInfoObject> chatThreads = [];
    /// <summary>How many lines of a thread have been announced since the player last looked into it.</summary>
    readonly Dictionary<string, int> announced = [];
    /// <summary>The badge stays on, whatever is read, until the list is loaded again.</summary>
    bool forceActive;

    public event Action? Changed;

    public IEnumerable<ChatThreadInfoObject> Threads => chatThreads.Values;

    static Guid Me => MenuServer.Instance.AccountId;

    public ChatThreadInfoObject? Find(string? threadId) => chatThreads.GetValueOrDefault(threadId ?? "");

    /// <summary>Signs in, if need be.</summary>
    public async Task LoadMyMessages()
    {
        await korvoIdentityManager.Instance.SignIn();
        Init((await MenuServer.Ask(Net.Social.MyChatThreadInfosWithFriends())).ChatThreadWithFriendInfos);
    }

    public void Init(List<ChatThreadWithFriendInfo>? threads)
    {
        (chatThreads, forceActive) = ([], false);
        foreach (var thread in threads ?? [])
            if (thread is { FriendInfo: { } friend, Marker: { ChatThreadId: { } id } marker })
                chatThreads[id] = new(friend, marker, Me);
        Tell();
    }

    public void Clear()
    {
        announced.Clear();
        Init(null);
    }

    public void SetNewChatMessageIndicator()
    {
        forceActive = true;
        ShowBadge();
    }

    public void NewChatMessageReceived(NotifyNewChatMessage notify)
    {
        var (thread, message) = (Find(notify.ChatThreadId), notify.Msg!);
        var seen = MessagesPage.InstanceOrNull?.Takes(notify.ChatThreadId, message) == true;
        if (!seen)
            Announce(notify.ChatThreadId ?? "", thread?.Friend.DisplayName);
        if (thread != null)
            Written(thread, message, unread: !seen);
        else
            NetHelpers.CheckForChatMessages();
    }

    public void NewCustomTwoPlayerGameCreaded(NotifyCustomTwoPlayerGameCreated notify)
    {
        if (Find(SocialHelpers.CalculateChatThreadIdForTwoUsers(notify.CreatorID, Me)) is not { } thread)
            return;
        thread.HasNewMessages = true;
        Tell();
    }

    /// <summary>The player has seen so many lines of a thread.</summary>
    public void MarkRead(ChatThreadInfoObject thread, long lines)
    {
        Net.Social.MarkChatThreadRead(new(thread.ThreadId, lines));
        thread.HasNewMessages = false;
        announced.Remove(thread.ThreadId);
        NotificationsManager.Instance.Withdraw(thread.ThreadId);
        Tell();
    }

    public void Written(ChatThreadInfoObject thread, ChatThreadMessage message, bool unread)
    {
        (thread.LastActiveUTC, thread.HasNewMessages) = (message.TimeUTC, unread);
        Tell();
    }

    protected override void SetUp()
    {
        NetHelpers.News.ChatThreads += reply => Init(reply.ChatThreadWithFriendInfos);
        LPManager.Instance.AddListener<NotifyFriendRequestAnswer>(_ => NetHelpers.CheckForChatMessages());
        korvoIdentityManager.Instance.LoggedOut += Clear;
    }

    protected override void Tick()
    {
        if (MenuManager.Instance.IsOpen(MenuTab.Messages))
            ShowBadge();
    }

    /// <summary>However much somebody writes, it is one toast.</summary>
    void Announce(string threadId, string? friend)
    {
        var lines = announced[threadId] = announced.GetValueOrDefault(threadId) + 1;
        NotificationsManager.Instance.NewNotification(
            lines == 1 || friend == null ? Term("Notifications/NotificationNewMessage") : Term("Notifications/NewMessagesFrom", friend, lines),
            Way(threadId), subject: threadId);
    }

    /// <summary>From a toast to its thread. It doesn't lead out of a game.</summary>
    static Action? Way(string? threadId) => LPManager.Instance.CurrentGameID != Guid.Empty ? null : () =>
    {
        if (LPManager.Instance.CurrentGameID == Guid.Empty)
            MenuManager.Instance.Open(MenuTab.Messages, () => MessagesPage.Instance.Enter(threadId));
    };

    void Tell()
    {
        ShowBadge();
        Changed?.Invoke();
    }

    void ShowBadge() => MenuManager.Instance.SetUnreadThreads(Math.Max(forceActive ? 1 : 0, Threads.Count(thread => thread.HasNewMessages)));
}
