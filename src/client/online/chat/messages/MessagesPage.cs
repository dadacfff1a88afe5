using korvo.BaseLogic;
using Vineyard.Client.Identity;
using Vineyard.Client.Menus;
using Vineyard.Client.Network;

namespace Vineyard.Client.Online;

/// <summary>The place "Messages": a row for each friend, and the open thread beside them.</summary>
public sealed class MessagesPage : qvSceneSingleton<MessagesPage>
{
    readonly Replies list = new(), reading = new();
    /// <summary>Messages that didn't arrive and couldn't go back into the field. They stay at the end of their threads.</summary>
    readonly List<ChatThreadMessage> unsent = [];
    readonly Dictionary<string, string> drafts = [];
    /// <summary>Lines that were pushed while their thread was on its way; null once it is there.</summary>
    List<ChatThreadMessage>? early;
    /// <summary>The last line that came with the thread. Its push may come after it.</summary>
    long newest;
    string? openId;

    /// <summary>Both sheets.</summary>
    public required SceneObject Content { private get; init; }
    /// <summary>In place of both sheets.</summary>
    public required Notice Notice { private get; init; }
    public required ThreadList Rows { private get; init; }
    public required ThreadSheet Sheet { private get; init; }

    static ChatThreadsManager Manager => ChatThreadsManager.Instance;
    static Guid Me => MenuServer.Instance.AccountId;
    Conversation Talk => Sheet.Talk;

    /// <summary>Loads the list again, and then opens a thread if one is named.</summary>
    public void Enter(string? threadId = null)
    {
        Close();
        Content.Active = false;
        if (MenuManager.Instance.Server == null)
        {
            Notice.NoServer();
            return;
        }
        Notice.Waiting(Term("Menu/Loading Messages"));
        list.Anew().Await(Manager.LoadMyMessages().Refusal("Messages/NeedsAccount"), refusal =>
        {
            if (refusal is { } why)
            {
                if (why.TermName == null)
                    Audio.PlaySound("Error");     // the player's own cancelling needs no sound
                Notice.NoAnswer(why, () => Enter(threadId));
                return;
            }
            ShowThreads();
            if (Manager.Find(threadId) is { } thread)
                Open(thread);
        });
    }

    public void Open(ChatThreadInfoObject thread)
    {
        Close();
        (openId, early) = (thread.ThreadId, []);
        Rows.Show(Manager.Threads, openId);
        Sheet.Wait(thread.Friend);
        var call = Net.Social.RequestChatThreadForUser(new(thread.ID));
        reading.Await(call, reply => SetChat(reply.ChatThread ?? new()), failed: () => Sheet.Fail(Refusals.Explain(call.Error!), () => Open(thread)));
    }

    /// <summary>Answers in the open thread. The line is shown when the server has it.</summary>
    public void SendChat(string text)
    {
        if (Manager.Find(openId) is not { } thread || string.IsNullOrWhiteSpace(text))
            return;
        var message = new ChatThreadMessage { Message = text, ChatThreadId = openId, Sender = Me, TimeUTC = ServerTimeHolder.Instance.Time };
        var call = Net.Social.ChatToUser(new(thread.ID, message));
        Talk.Field.Content = "";
        call.Done(() =>
        {
            if (Shows(message.ChatThreadId))
                AddLine(message);
            Manager.Written(thread, message, unread: false);
        }).Fail(() => Keep(message, Refusals.Explain(call.Error ?? new ServerException(""))));
    }

    /// <summary>Shows a pushed line if the player is looking at its thread.</summary>
    public bool Takes(string? threadId, ChatThreadMessage message)
    {
        if (!MenuManager.Instance.IsOpen(MenuTab.Messages) || threadId != openId || Sheet.Failed || Manager.Find(openId) is not { } thread)
            return false;
        if (early != null)
            early.Add(message);
        else if (message.MessageNumber > newest)
        {
            AddLine(message);
            Manager.MarkRead(thread, message.MessageNumber + 1);
        }
        return true;
    }

    protected override void SetUp()
    {
        Talk.Submitted += SendChat;
        Rows.Chosen += Open;
        Manager.Changed += () =>
        {
            if (Content.Active)
                ShowThreads();
        };
        korvoIdentityManager.Instance.LoggedOut += () =>
        {
            Close();
            list.Anew();
            unsent.Clear();
            drafts.Clear();
            Content.Active = false;
            Notice.NoAnswer(Term("Messages/NeedsAccount"), () => Enter());
        };
    }

    void ShowThreads()
    {
        if (Manager.Find(openId) == null)
            Close();
        Rows.Show(Manager.Threads, openId);
        Content.Active = Manager.Threads.Any();
        if (Content.Active)
            Notice.Hide();
        else
            Notice.Empty(Term("Messages/None"));
    }

    void Close()
    {
        if (openId != null && early == null)
            drafts[openId] = Talk.Field.Content;
        (openId, early) = (null, null);
        reading.Anew();
        Sheet.Clear();
    }

    void SetChat(ChatThread chat)
    {
        var (thread, messages) = (Manager.Find(openId)!, chat.ChatMessages);
        newest = messages.LastOrDefault()?.MessageNumber ?? -1;
        messages.AddRange(early!.Where(message => message.MessageNumber > newest));
        early = null;

        Sheet.Show(thread.ReadOnly);
        Talk.Field.Content = drafts.GetValueOrDefault(thread.ThreadId, "");
        foreach (var message in messages)
            AddLine(message);
        Conversation.Settle(unsent, messages);
        foreach (var message in unsent.Where(message => message.ChatThreadId == openId))
            AddLine(message).MarkNotSent();
        Manager.MarkRead(thread, messages.Count);
        if (!Talk.Field.Live || InputTypeHelper.UsesKeys)
            return;      // the arrows stay with the rows
        Talk.BeginTyping();
        Talk.Field.MoveCaretToEnd();
    }

    bool Shows(string? threadId) => threadId == openId && early == null;

    ChatLine AddLine(ChatThreadMessage message) =>
        Talk.AddBubble(null, ChatLine.Plain(message.Message), message.TimeUTC, own: message.Sender == Me, friend: true);

    void Keep(ChatThreadMessage message, Words why)
    {
        if (message.Sender != Me)
            return;       // the player has signed out meanwhile
        NotificationsManager.Instance.NewNotification(Term("Chat/NotSentBecause", why));
        if (Shows(message.ChatThreadId) && Talk.Field.Content == "")
            Talk.Field.Content = message.Message!;
        else
        {
            unsent.Add(message);
            if (Shows(message.ChatThreadId))
                AddLine(message).MarkNotSent();
        }
    }
}
