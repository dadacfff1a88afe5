/*
 * Runs the page around the lobbies: sign-in, the choice of sign, the panels on show, the counts
 * and the requests to the server. Show must succeed in signing in before Init enables the signs
 * and GoToTab opens one. The counts are asked for on each change of tab and at a fixed interval,
 * and ShowLobbysInfo spreads them over signs, form, list and player list. WaitFor and Send carry
 * the player's requests, the first with a cover over the page. Logging out resets the state
 * through Forget, and a restored connection goes through CatchUp.
 */
using korvo.BaseLogic.korvoMessaging.Signals;
using Vineyard.Client.Identity;
using Vineyard.Client.Menus;
using Vineyard.Client.Network;
using Vineyard.Client.Profile;

namespace Vineyard.Client.Online;

/// <summary>The place "Lobbies": its four signs, and the one lobby that the player has open.</summary>
public sealed partial class LobbysManager : qvSceneSingleton<LobbysManager>
{
    /// <summary>
    /// The values are indexes into Signs, so the order of the two must match. GlobalChat, being 0,
    /// is the tab opened first.
    /// </summary>
    public enum Tab { GlobalChat, BrowseLobbys, CreateLobby, MyLobbys }

    /// <summary>
    /// Each value is a bit of its own, so panels combine with | and HideAllBut can test them one by
    /// one.
    /// </summary>
    [Flags]
    enum Panels { None = 0, GlobalChat = 1, LobbyList = 2, Lobby = 4, Create = 8, PlayerList = 16, Settings = 32 }

    const int HostingLimit = 3;
    const float InfoInterval = 10;

    /// <summary>
    /// A sign-in sets the first and Forget takes it back. The second holds off a repeated request
    /// while one runs; the third holds it off after success, until CatchUp or Forget clears it.
    /// </summary>
    bool initialized, globalChatLoading, globalChatLoaded;
    /// <summary>
    /// 0 until the counts arrive, which keeps the create button off and lets FastJoin open nothing.
    /// </summary>
    int remainingLobbysToHost;
    readonly Replies signIn = new();

    /// <summary>In the order of <see cref="Tab"/>.</summary>
    public required IReadOnlyList<Sign> Signs { private get; init; }
    /// <summary>Stands in place of all panels until the player is signed in.</summary>
    public required Notice Notice { private get; init; }
    public required LoadingCover Cover { private get; init; }
    public required SceneObject GlobalChatPanel { private get; init; }
    public required ChatController GlobalChat { private get; init; }
    public required Toggle LookingForGame { private get; init; }
    public required LobbyListPanel List { private get; init; }
    public required CreateLobbyForm Form { private get; init; }
    public required LobbyPanel Table { private get; init; }
    public required LobbySideSheet Side { private get; init; }
    public required LobbyPlayerList Players { get; init; }
    public required LobbyGameSettingsManager Settings { get; init; }

    public Tab CurrentTab { get; private set; }

    static Guid Me => ProfileRepo.MyId;

    /// <summary>Signs the player in, and opens the sign that was open last.</summary>
    public void Show()
    {
        signIn.Anew();
        SetLoading(false);
        HideAllBut(Panels.None);
        ClearLobbysInfo();
        foreach (var sign in Signs)
            sign.Interactable = false;
        // The signs are disabled by now, so without a server the page stays at the notice.
        if (MenuManager.Instance.Server is not { } server)
        {
            Notice.NoServer();
            return;
        }

        Notice.Waiting(Term("Lobby/LoadingLobbys"));
        signIn.Await(SignIn().Refusal("Lobby/NeedsAccount"), refusal =>
        {
            if (refusal is { } why)
                Notice.NoAnswer(why, Show);
            else
                Init();
        });

        // The friends are awaited as well, so Init doesn't run before both steps are through.
        async Task SignIn()
        {
            await server.SignIn();
            await ProfileRepo.Instance.MyFriends;
        }
    }

    public void GoToTab(Tab tab)
    {
        // Set without its event, as the tab is opened right here. CurrentLobby stays set when its
        // panel is hidden; ending it is left to QuitLobbyOutOfSight.
        Signs[(int)tab].SetWithoutEvent(true);
        CurrentTab = tab;
        Action show = tab switch
        {
            Tab.BrowseLobbys => ShowPublicLobbys,
            Tab.CreateLobby  => ShowCreateLobby,
            Tab.MyLobbys     => ShowMyLobbys,
            _                => ShowGlobalChat,
        };
        show();
        _ = UpdateLobbysInfo();
    }

    public void ReloadTab() => GoToTab(CurrentTab);

    /// <summary>Asks for the numbers on the signs and on the bar. The page needn't have been built.</summary>
    public static async Promise UpdateLobbysInfo()
    {
        // If the account has changed by the time the reply comes, the numbers belong to somebody
        // else and are dropped.
        var asker = Me;
        var reply = await Net.Lobby.LobbysInfo();
        if (reply.IsError || asker != Me)
            return;
        MenuManager.Instance.SetLobbysNotification(reply.Value.MyInvitesCount);
        InstanceOrNull?.ShowLobbysInfo(reply.Value);
    }

    /// <summary>
    /// On failure the toggle goes back without its event, which would otherwise send a second
    /// request.
    /// </summary>
    public void OnLookingForGameChanged(bool looking) =>
        _ = Send(Net.Lobby.SetLookingForGame(new(looking)), _ => Players.ShowLookingForGame(Me, looking), () => LookingForGame.SetWithoutEvent(!looking));

    protected override void SetUp()
    {
        korvoIdentityManager.Instance.LoggedOut += Forget;
        ProfileRepo.Instance.Changed += InitLobby;
        // The toggle takes its state from the player's own entry in the loaded list, and is off if
        // there is none.
        Players.Loaded += () => LookingForGame.SetWithoutEvent(Players.Find(Me)?.LookingForGame == true);
        Net.CoreHub.Connected += CatchUp;
    }

    /// <summary>Other players and their lobbies come and go without a push.</summary>
    protected override void OnEnable()
    {
        Run(KeepInfoFresh());

        IEnumerator<Wait> KeepInfoFresh()
        {
            while (true)
            {
                yield return Wait.Seconds(InfoInterval);
                // The loop goes on waiting rather than ending, so it picks up by itself after a
                // sign-in or a reconnection.
                if (!initialized || !SRManager.IsOnline)
                    continue;
                _ = UpdateLobbysInfo();
                _ = SeeWhoIsHere();
            }
        }
    }

    void Init()
    {
        Notice.Hide();
        foreach (var sign in Signs)
            sign.Interactable = true;
        // Once for each account: showing the page again keeps what is in the form, until Forget
        // resets the flag.
        if (!initialized)
            Form.Restore();
        initialized = true;
        Settings.Clear();       // a local game shares the remembered rules, and may have changed them
        Players.LoadAllPlayers();
        GoToTab(CurrentTab);
    }

    void ShowGlobalChat()
    {
        HideAllBut(Panels.GlobalChat | Panels.PlayerList);
        _ = LoadGlobalChat();
    }

    async Promise LoadGlobalChat()
    {
        // Reached on each visit to the chat. A failed request leaves both flags false, so the next
        // visit tries again.
        if (globalChatLoading || globalChatLoaded)
            return;
        globalChatLoading = true;
        var reply = await Net.Lobby.GlobalChat();
        (globalChatLoading, globalChatLoaded) = (false, !reply.IsError);
        if (!reply.IsError)
            GlobalChat.Init(reply.Value.ChatThread ?? new(), ChatController.Type.Global, Guid.Empty);
    }

    void HideAllBut(Panels shown)
    {
        GlobalChatPanel.Active = shown.HasFlag(Panels.GlobalChat);
        List.Object.Active = shown.HasFlag(Panels.LobbyList);
        Table.Object.Active = shown.HasFlag(Panels.Lobby);
        Form.Object.Active = shown.HasFlag(Panels.Create);
        var besideLobby = shown.HasFlag(Panels.Lobby);
        // MayInvite depends on the open lobby, which may outlast its panel, so it counts only
        // while the lobby's panel is shown.
        Side.Show(shown.HasFlag(Panels.PlayerList), shown.HasFlag(Panels.Settings), besideLobby, mayInvite: besideLobby && MayInvite);
    }

    void ClearLobbysInfo()
    {
        foreach (var sign in Signs)
            sign.Note = default;
        // Must come before UpdateCreateButton, which reads it.
        remainingLobbysToHost = 0;
        Form.ShowLimit(false);
        UpdateCreateButton();
    }

    void ShowLobbysInfo(LobbysInfoReplySignal info)
    {
        // With 1 lobby hosted, 2 remain and the sign starts with "2/3"; with 3 hosted, 0 remain,
        // the form shows the limit and the create button goes off.
        remainingLobbysToHost = HostingLimit - info.HostedLobbysCount;
        Signs[(int)Tab.GlobalChat].Note = Count(info.OnlinePlayersCount, "Lobby/OnePlayer", "Lobby/Players");
        Signs[(int)Tab.BrowseLobbys].Note = Count(info.PublicLobbysCount, "Lobby/OneLobby", "Lobby/Lobbys");
        Signs[(int)Tab.CreateLobby].Note = Literal($"{remainingLobbysToHost}/{HostingLimit} ") + Term("Lobby/remaining");
        Signs[(int)Tab.MyLobbys].Note = Words.Join(", ",
            Count(info.MyLobbysCount, "Lobby/OneLobby", "Lobby/Lobbys"),
            info.MyInvitesCount > 0 ? Count(info.MyInvitesCount, "Lobby/OneInvite", "Lobby/Invites") : default);
        Form.ShowLimit(remainingLobbysToHost < 1);
        UpdateCreateButton();
        Players.Follow(info.OnlinePlayersCount);
        // Invitations count among the player's own lobbies: 2 lobbies and 1 invitation make 3, so
        // a new invitation can refill an empty list too.
        FollowLobbies((info.PublicLobbysCount, info.MyLobbysCount + info.MyInvitesCount));

        static Words Count(int number, string one, string many) => Words.Join(" ", number, Localization.Noun(number, one, many));
    }

    void SetLoading(bool loading) => Cover.Shown = loading;

    /// <summary>A request that the page waits for.</summary>
    Promise WaitFor<T>(Task<ValueOrError<T>> call, Action<T> done, Action? failed = null)
    {
        SetLoading(true);
        return Send(call, reply => Then(() => done(reply)), () => Then(failed));

        void Then(Action? next)
        {
            // The cover goes before the callback runs, because that may start another WaitFor
            // whose cover has to stay. It also goes when a failure has no callback of its own.
            SetLoading(false);
            next?.Invoke();
        }
    }

    /// <summary>A request of the player's. If it fails, they are told why.</summary>
    static async Promise Send<T>(Task<ValueOrError<T>> call, Action<T>? done = null, Action? failed = null)
    {
        var reply = await call;
        if (!reply.IsError)
        {
            done?.Invoke(reply.Value);
            return;
        }
        // The caller's state is put right first, and the reason is told after that.
        failed?.Invoke();
        LoadingBlockerManager.Tell(Why(reply));
    }

    internal static Words Why<T>(ValueOrError<T> failure) => Refusals.Explain(failure);

    /// <summary>What was pushed while the line was down is lost.</summary>
    void CatchUp()
    {
        // An open lobby is fetched again first. The chat is loaded now if it is in sight, or else
        // on the next visit, as the flag is down.
        globalChatLoaded = false;
        if (CurrentLobby != null)
            _ = Refetch();
        else if (GlobalChatPanel.ActiveInTree)
            _ = LoadGlobalChat();
    }

    /// <summary>Nothing of one account is shown to the next.</summary>
    void Forget()
    {
        (CurrentLobby, CurrentLobbyPlayers, yourRanking) = (null, [], Unrated);
        // Clearing the first flag also silences the periodic requests until somebody has signed in
        // again.
        initialized = globalChatLoaded = false;
        GlobalChat.Clear();
        HideAllBut(Panels.None);
        foreach (var sign in Signs)
            sign.Interactable = false;
        // Show is handed along as the way back in, since the signs are disabled.
        Notice.NoAnswer(Term("Lobby/NeedsAccount"), Show);
    }
}
