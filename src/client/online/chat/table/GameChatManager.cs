using korvo.BaseLogic;
using Vineyard.Client.Frontend;
using Vineyard.Client.Network;
using Vineyard.Client.Session;
using Vineyard.Client.Table;

namespace Vineyard.Client.Online;

/// <summary>The chat of the game on the screen. While its panel is closed, a new line puts a mark on its button.</summary>
/// <remarks>In the layout for wide screens the sheet is a column that always stands, and the button has nothing to open.</remarks>
public sealed class GameChatManager : qvSceneSingleton<GameChatManager>
{
    /// <summary>Opens the dialog for a report in place of being sent.</summary>
    public const string ReportWord = "plovtarmuckwhisk";
    const float ColumnMargin = 5;

    readonly Replies history = new();
    /// <summary>What has been said since the history was asked for; null once that is there.</summary>
    List<ChatThreadMessage>? early;
    readonly List<ChatThreadMessage> unsent = [];
    Guid gameID, localPlayerId;
    /// <summary>The last line of the history. Its push may come after it.</summary>
    long newest = -1;
    /// <summary>The last line of all that have come.</summary>
    long latest = -1;
    /// <summary>Of each game, the last line that was there when its chat was last in sight.</summary>
    readonly Dictionary<Guid, long> read = [];
    bool stale;

    public required qvPanelTweener Tweener { private get; init; }
    public required Conversation Talk { get; init; }
    public required Button ChatButton { private get; init; }
    public required Button ChatInParlour { private get; init; }
    /// <summary>In the column, during a local game.</summary>
    public required SceneObject UnavailableLabel { private get; init; }
    /// <summary>Makes the sheet a column of this height, or without one the panel that slides in.</summary>
    public required Action<float?> Arrange { private get; init; }
    /// <summary>On the chat's buttons.</summary>
    public required IReadOnlyList<SceneObject> Markers { private get; init; }
    /// <summary>The table's blocker yields to the chat. This keeps the pointer off the table in its place.</summary>
    public required SceneObject Guard { private get; init; }

    public bool Shown { get; private set; }

    public bool IsColumn { get; private set; }

    bool CanChat => localPlayerId != Guid.Empty;

    /// <summary>After an undo the chat is as it was.</summary>
    public void Setup(GameData record)
    {
        var place = record.IsLocal ? default : (record.Data.Id, record.LocalPlayers.FirstOrDefault());
        Stand(online: !record.IsLocal);
        if (place != (gameID, localPlayerId))
        {
            unsent.Clear();
            Talk.Field.Content = "";
        }
        else if (!stale)
            return;
        ((gameID, localPlayerId), stale) = (place, false);
        MainGameScreenManager.Instance.CloseChat();
        Talk.Answer.Active = CanChat;
        Clear();
        LoadHistory();
    }

    public void Show(bool shown)
    {
        Shown = shown;
        if (!shown)
        {
            if (!IsColumn)
                Tweener.Exit();
            return;
        }
        HideAnims();
        MarkRead();
        Tweener.Enter();
        Talk.ScrollToLatest();
        // Not in this frame: the letter of the shortcut would be typed.
        After(Times.Hover, () =>
        {
            if (Shown && CanChat)
                Talk.BeginTyping();
        });
    }

    public void Clear()
    {
        history.Anew();
        (early, newest, latest) = (null, -1, -1);
        Talk.ClearLines();
        HideAnims();
    }

    /// <summary>Another player's line.</summary>
    public void Received(ChatThreadMessage message)
    {
        if (message.MessageNumber <= newest)
            return;
        early?.Add(message);
        latest = Math.Max(latest, message.MessageNumber);
        if (AddChat(message) != null)
            NewChat();
        MarkRead();
    }

    public void SendChat(string content)
    {
        if (content == ReportWord)
        {
            _ = ReportBugManager.Show();
            return;
        }
        if (string.IsNullOrWhiteSpace(content))
            return;
        Talk.Field.Content = "";
        if (!CanChat)
        {
            Db.Log("Dont know who wants to chat");
            return;
        }
        var message = new ChatThreadMessage
        {
            Sender = localPlayerId, ChatThreadId = gameID.ToString(), Message = content, TimeUTC = ServerTimeHolder.Instance.Time,
            MessageNumber = long.MaxValue,      // later than any history that is on its way
        };
        early?.Add(message);
        var line = AddChat(message);
        Net.GameBase.ChatInGame(new() { GameId = gameID, ChatThreadMessage = message }).Fail(() =>
        {
            if (!this.Exists() || message.ChatThreadId != gameID.ToString())
                return;
            unsent.Add(message);
            (line.Exists() ? line : AddChat(message))?.MarkNotSent();
        });
    }

    public void HideAnims() => Mark(false);

    protected override void Start()
    {
        Talk.Submitted += SendChat;
        Net.CoreHub.Connected += Reconnected;
        // Lines are pushed to the game on the screen alone.
        GameRoads.Instance.GameLeft += () => stale = true;
    }

    protected override void Tick() => Guard.Active = Shown && MainGameScreenManager.Instance.InputBlocked;

    void Stand(bool online)
    {
        var height = WideScreenScaleController.InstanceOrNull is { IsWideScreen: true } wide ? wide.ScreenHeight - ColumnMargin : (float?)null;
        if (IsColumn != (height != null))
            Tweener.GoToTransition(height != null ? "Enter" : "Exit");
        IsColumn = height != null;
        Arrange(height);
        ChatInParlour.Hidden(!online || IsColumn);
        (ChatButton.Interactable, Talk.Object.Active, UnavailableLabel.Active) = (online && !IsColumn, online, !online);
    }

    void Reconnected()
    {
        if (this.Exists() && Live && gameID == GameHolder.Instance.CurrentGameGuid)
            LoadHistory();
    }

    void LoadHistory()
    {
        if (gameID == Guid.Empty)
            return;
        early = [];
        history.Anew().Await(Net.GameBase.RequestChatThreadForGame(new(gameID)), reply =>
        {
            var messages = reply.ChatThread?.ChatMessages ?? [];
            newest = messages.LastOrDefault()?.MessageNumber ?? -1;
            Talk.ClearLines();
            Conversation.Settle(unsent, messages);
            foreach (var message in messages.Concat(early.Where(message => message.MessageNumber > newest).Except(unsent)))
                AddChat(message);
            foreach (var message in unsent)
                AddChat(message)?.MarkNotSent();
            early = null;
            latest = Math.Max(latest, newest);
            if (!read.TryAdd(gameID, newest) && !Markers.Any(marker => marker.Active)
                && messages.Exists(message => message.MessageNumber > read[gameID] && message.Sender != localPlayerId))
                NewChat();
            MarkRead();
        }, failed: () => early = null);
    }

    /// <summary>Nothing for an empty line, or one whose writer has no seat.</summary>
    ChatLine? AddChat(ChatThreadMessage message)
    {
        if (GameHolder.Instance.GetCurrentGameData()?.Data is not { } game || game.Id != gameID || string.IsNullOrEmpty(message.Message))
            return null;
        var seat = game.PlayerGuidsSorted.IndexOf(message.Sender);
        return seat < 0 ? null : Talk.AddSeatLine(PlayerColour.Of(seat), game.Players[message.Sender].Name, message.Message, message.TimeUTC);
    }

    void MarkRead()
    {
        if (Shown || IsColumn)
            read[gameID] = latest;
    }

    void NewChat()
    {
        if (Shown)
            return;
        Mark(!IsColumn);
        Audio.PlaySound("Chat");
    }

    void Mark(bool shown)
    {
        foreach (var marker in Markers)
            marker.Active = shown;
    }
}
