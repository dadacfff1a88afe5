using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging.Messages;
using korvo.BaseLogic.korvoMessaging.Signals;
using Vineyard.Client.Menus;
using Vineyard.Client.Network;
using Vineyard.Client.Profile;
using Vineyard.Client.Session;

namespace Vineyard.Client.Online;

// The open lobby, from its opening to its game.
public sealed partial class LobbysManager
{
    /// <summary>The host's changes of the rules that the server hasn't pushed back yet.</summary>
    int settingsUnderWay;

    /// <summary>The server pushes its changes for as long as it is open.</summary>
    public Lobby? CurrentLobby { get; private set; }
    /// <summary>Those who sit in it or are invited.</summary>
    public List<LobbyPlayer> CurrentLobbyPlayers { get; private set; } = [];

    public bool IsHost => CurrentLobby?.Host == Me;
    /// <summary>The player has taken a seat. A reserved one doesn't count.</summary>
    public bool IsMember => CurrentLobby?.Seated().Contains(Me) == true;
    bool MayInvite => IsMember || IsHost;
    public bool IsInvited => CurrentLobby?.Invites.Contains(Me) == true;

    /// <summary>People and computers who have taken their seats.</summary>
    public int GetNumberOfPlayers() => CurrentLobby?.Seated().Count() ?? 0;

    public void ShowLobby(CompactLobby lobby)
    {
        ShowInvites(false);
        _ = UpdateLobbysInfo();
        LoadLobby(lobby);
    }

    public void ShowLobby(Lobby lobby, List<LobbyPlayer>? players)
    {
        ShowInvites(false);
        _ = UpdateLobbysInfo();
        Settings.Clear();
        InitLobby(lobby, players);
    }

    public void OnReloadLobbyClicked()
    {
        if (CurrentLobby is { } lobby)
            LoadLobby(new(lobby));
    }

    /// <summary>Redraws the open lobby.</summary>
    public void InitLobby()
    {
        if (CurrentLobby is not { } lobby)
            return;
        Table.ShowHeader(new(lobby), withRange: true);
        Table.ShowSeats(lobby.Slots.Length, seat => seat.Init(PlayerAt(lobby, seat.Index), lobby.Reservation[seat.Index]));
        Table.ShowButtons(IsHost, IsMember, IsInvited, mayJoin: new CompactLobby(lobby).HasSeatFor(Me));
        Table.FriendRequests.Object.Active = IsMember && Strangers(lobby).Any();
        if (Table.Object.Active)
            ShowInvites(MayInvite && Side.Players.Active);
        ShowSettings(lobby);
        UpdateCreateGameButton(lobby);
        Players.Refresh();
    }

    public bool ValidateGameSettings() => CurrentLobby?.GameSettings is { } settings && Settings.ValidateSettings(settings, GetNumberOfPlayers());

    /// <summary>Ends the pushes. The player keeps their seat.</summary>
    public void QuitLobby()
    {
        if (CurrentLobby is not { } lobby)
            return;
        (CurrentLobby, CurrentLobbyPlayers) = (null, []);
        MakeReservation(NoSeat);
        Table.Menu.Hide();
        Players.Refresh();
        if (!Settings.Filter)
            Settings.Clear();
        _ = Net.Lobby.QuitLobby(new(lobby.Id));
    }

    public void QuitLobbyOutOfSight()
    {
        if (CurrentLobby != null && (!Table.Live || !MenuManager.Instance.IsOpen(MenuTab.Lobbys) || GameHolder.Instance.CurrentGameGuid != Guid.Empty))
            QuitLobby();
    }

    /// <summary>Shows the players beside the lobby, or else its rules.</summary>
    public void ShowInvites(bool shown)
    {
        HideAllBut(Panels.Lobby | (shown ? Panels.PlayerList : Panels.Settings));
        if (!shown)
            MakeReservation(NoSeat);
    }

    public void OnCreateGameClicked()
    {
        if (CurrentLobby?.Reservation.Contains(true) == true)
            Confirm("Lobby/OpenReservations", _ => Confirm("Lobby/CreateGameConfirmation", CreateGame));
        else
            Confirm("Lobby/CreateGameConfirmation", CreateGame);
    }

    public void OnCloseLobbyClicked() =>
        Confirm("Lobby/CloseLobbyConfirmation", lobby => WaitFor(Net.Lobby.CloseLobby(new(lobby.Id)), _ => ReloadTab()), careful: true);

    public void OnSendFriendRequestsClicked() => Confirm("Lobby/SendFriendRequestsConfirmation", lobby =>
    {
        foreach (var stranger in Strangers(lobby).ToList())
            Friendships.Ask(stranger.Id, stranger.Name, stranger.Avatar);
    });

    public static void ShowProfile(LobbyPlayer player) => MiniProfileManager.Show(player.Id, player.Name, player.Avatar);

    public void SendChatMessage(string text)
    {
        if (CurrentLobby != null)
            Table.Chat.SendChat(text);
    }

    /// <summary>The lobby takes the host's rules once the server has them. If it doesn't, the panel goes back to those that it has.</summary>
    public void SendSettings(IAdditionalGameData settings)
    {
        if (CurrentLobby is not { } lobby)
            return;
        settingsUnderWay++;
        Send(Net.Lobby.SetLobbyGameSettings(new(lobby.Id, settings)), done: _ =>
        {
            if (settingsUnderWay > 0)
                lobby.GameSettings = settings;
        }, failed: () => settingsUnderWay = 0).Always(InitLobby);
    }

    public void LobbyGameSettingsUpdated(NotifyLobbyGameSettingsUpdatedMessage message)
    {
        if (Open(message.LobbyId) is not { } lobby)
            return;
        settingsUnderWay = Math.Max(0, settingsUnderWay - 1);
        lobby.GameSettings = message.GameSettings;
        InitLobby();
    }

    public void LobbyClosed(NotifyLobbyClosedMessage message)
    {
        if (Open(message.LobbyId) is not { } lobby)
            return;
        var starts = message.Reason is LobbyClosedReason.GameStarted or LobbyClosedReason.Autostart;
        var opens = lobby.FastMode && starts && IsMember;       // by itself
        if (!IsHost && !opens)
            YesNoActionPanelManager.Instance.Tell(Term(starts && !IsMember ? "Lobby/StartedWithoutYou" : $"Lobby/LobbyClosedReason{message.Reason}"));
        ReloadTab();
    }

    Lobby? Open(Guid id) => CurrentLobby?.Id == id ? CurrentLobby : null;

    /// <summary>Shows what the list knows of a lobby until the server has sent the rest.</summary>
    void LoadLobby(CompactLobby lobby)
    {
        if (Open(lobby.Id) == null)
            QuitLobby();
        MakeReservation(NoSeat);
        Table.ShowOutline(lobby);
        Settings.Clear();
        WaitFor(Net.Lobby.Lobby(new(lobby.Id)), reply => InitLobby(reply.Lobby!, reply.Players), ReloadTab);
    }

    /// <summary>Loads the open lobby again behind the scenes, when what is shown may no longer be true.</summary>
    async Promise Refetch()
    {
        if (CurrentLobby is not { Id: var id })
            return;
        var reply = await LookAgain(id);
        if (Open(id) == null)
            return;
        if (!reply.IsError)
            InitLobby(reply.Value.Lobby!, reply.Value.Players);
        else if (SRManager.IsOnline)
            ReloadTab();
    }

    async Promise SeeWhoIsHere()
    {
        if (CurrentLobby is not { Id: var id })
            return;
        var reply = await LookAgain(id);
        if (reply.IsError || Open(id) == null)
            return;
        var changed = CurrentLobbyPlayers.FindAll(known => reply.Value.Players?.Find(player => player.Id == known.Id)?.Online == !known.Online);
        changed.ForEach(player => player.Online = !player.Online);
        if (changed.Count > 0)
            InitLobby();
    }

    /// <summary>A reply that comes after the lobby was left has opened it at the server again.</summary>
    async Task<ValueOrError<LobbyReplySignal>> LookAgain(Guid id)
    {
        var reply = await Net.Lobby.Lobby(new(id));
        if (!reply.IsError && Open(id) == null)
            _ = Net.Lobby.QuitLobby(new(id));
        return reply;
    }

    void InitLobby(Lobby lobby, List<LobbyPlayer>? players)
    {
        if (Open(lobby.Id) == null)
        {
            QuitLobby();
            Table.Object.RestForAGlance();      // the seats lie where its list was, and "Close" where it was opened
            Table.TakeFocus();
        }
        (CurrentLobby, CurrentLobbyPlayers, settingsUnderWay) = (lobby, players ?? [], 0);
        Table.Chat.Init(lobby.ChatThread, ChatController.Type.Lobby, lobby.Id);
        InitLobby();
    }

    // Computers count for the rules, but a game needs people.
    void UpdateCreateGameButton(Lobby lobby) => Table.StartGame.Interactable =
        ValidateGameSettings() && lobby.Seated().Count(id => !LobbySeating.IsComputer(id)) >= BaseLobbyGameSettingsManager.FewestSlots;

    void ShowSettings(Lobby lobby)
    {
        // Out of sight, the panel may be showing the filters already.
        if (!Table.Object.Active)
            return;
        if (lobby.GameSettings == null)
        {
            Settings.Clear();
            return;
        }
        Settings.CreateSettings(filter: false);
        // The answer to one change must not undo the next on the host's panel.
        if (settingsUnderWay == 0)
            Settings.UpdateSettings(lobby.GameSettings);
    }

    void CreateGame(Lobby lobby)
    {
        if (lobby.GameType is not (GameType.Ranked or GameType.Casual))
            return;
        var ranked = lobby.GameType == GameType.Ranked;
        ShowGlobalChat();
        _ = Send(ranked ? Net.Lobby.CreateRankedGame(new(lobby.Id)) : Net.Lobby.CreateCasualGame(new(lobby.Id)), game =>
        {
            if (!lobby.FastMode)
                MenuManager.Instance.RunningClicked(game.Guid, ranked ? GamesFilter.Ranked : GamesFilter.Casual);
        }, ReloadTab);
    }

    /// <summary>A yes counts only while the lobby is still open.</summary>
    void Confirm(string question, Action<Lobby> yes, bool careful = false)
    {
        if (CurrentLobby is not { Id: var id })
            return;
        YesNoActionPanelManager.Instance.Init(Term(question), exclusive: true, careful: careful, yes: () =>
        {
            if (Open(id) is { } lobby)
                yes(lobby);
        });
    }

    IEnumerable<LobbyPlayer> Strangers(Lobby lobby) => CurrentLobbyPlayers.Where(player =>
        lobby.Slots.Contains(player.Id) && ProfileRepo.Instance.RelationTo(player.Id) is Relation.Stranger or Relation.RequestReceived);
}
