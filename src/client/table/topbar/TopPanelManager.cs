/*
 * Keeps the lights, the clock of one awaited seat, the commit button's timer and the kick button
 * in step with the current game. Tick chooses the seat through Watched and lets ShowClock or
 * ShowNoClock write it, while the field watched remembers which panel carries the clock, so that
 * it can be wiped when another takes over. A click on the kick button leads through VictoryClicked
 * and a question to Kick, which calls the server. The clock runs only while State is InGame;
 * ChangeState sets that, and Tick falls back to InMenu when the game is gone.
 */
using System.Globalization;
using korvo.BaseLogic;
using korvo.Logic.QLN;
using Vineyard.Client.Network;
using Vineyard.Client.Session;

namespace Vineyard.Client.Table;

/// <summary>What an online game adds to the table: the clock, the lights, and the way to go on without a player. It also asks before leaving.</summary>
public sealed class TopPanelManager : qvSceneSingleton<TopPanelManager>
{
    public enum GameState { InGame, InMenu }

    /// <summary>
    /// How long the kick button stays away after a kick was sent, measured on the stage's clock.
    /// </summary>
    const double KickRest = 120;

    static readonly PerClient<bool> NewMessage = new(() => false);

    PlayerInfo? watched;
    /// <summary>
    /// Minus infinity stands for no kick: the time since then is infinite, so the rest in ShowClock
    /// counts as over.
    /// </summary>
    double kickedAt = double.NegativeInfinity;

    internal Lights Lights { private get; init; } = null!;
    public required Button VictoryButton { get; init; }

    public GameState State { get; private set; } = GameState.InMenu;

    /// <summary>After the server has been away, nobody is out of time before this moment.</summary>
    public static Words NoKicksYet => Term("Game/KickDisabled", NoKicksBeforeDateTime.ToString("yyyy-MM-dd HH:mm 'UTC'", CultureInfo.InvariantCulture));

    /// <summary>
    /// Text without an offset is read as UTC, and one with an offset is converted: 12:00+02:00
    /// becomes 10:00. Text that can't be parsed gives the smallest date, which no server time
    /// precedes, so kicks are then not held back.
    /// </summary>
    public static DateTime NoKicksBeforeDateTime =>
        DateTime.TryParse(ParameterHolder.Instance.NoKicksBefore, CultureInfo.InvariantCulture,
            DateTimeStyles.AdjustToUniversal | DateTimeStyles.AssumeUniversal, out var time)
            ? time
            : DateTime.MinValue;

    public void ChangeState(GameState state)
    {
        State = state;
        // The clock has to be wiped here, because Tick returns before its clock part in any other
        // state.
        if (state != GameState.InGame)
            ShowNoClock();
    }

    public void SetVictoryState(bool show) => VictoryButton.Hidden(!show);

    /// <summary>Writes where the own clock stands. In a lesson it stays there.</summary>
    public void SetTutorialState(Words text)
    {
        // Remembered so that a later ShowNoClock wipes this panel too. Tick leaves the text alone
        // because a tutorial has no running clock and is exempt from its last branch.
        watched = PlayerInfoController.Instance.GetLargePlayerInfo();
        watched.ShowClock(text, own: true);
        CommitButton.Instance.SetTimer(text);
    }

    /// <summary>Lights the sign for new messages, whether the table has been built or not. Opening the messages puts it out.</summary>
    public static void UpdateMessageImage(bool newMessage) => NewMessage.Value = newMessage;

    public static void MatchMakerClicked() => GameRoads.Instance.Menu?.LaunchMatchmaker(automatchmake: false);

    public void BackPressed()
    {
        var question = YesNoActionPanelManager.Instance;
        // Without a game there is nothing to go back from, so the question is about quitting.
        // Otherwise this condition also binds the game for the branch below.
        if (State == GameState.InMenu || GameHolder.Instance.GetCurrentGameData()?.Data.MetaGameInfos is not { } game)
            question.Init(Term("Game/Really quit"), yes: Stage.Quit);
        else
            question.Init(Term(QuestionOnLeaving(game)), yes: () => MessageManager.Instance.RequestBackToMenu(false),
                careful: TurnStart.Instance.CannotBeSaved());
    }

    /// <summary>Says what becomes of the game.</summary>
    static string QuestionOnLeaving(MetaGameInfos game) =>
        game.GameType == GameType.Replay ? "Game/LeaveReplay"
        : game.GameEnded ? "Game/LeaveEnded"
        : TurnStart.Instance.CannotBeSaved() ? "Game/LeaveUnsaved"
        : "Game/Really Menu";

    /// <summary>
    /// Looks up the late seat afresh, since the game may have moved on since the button was drawn.
    /// With no game, or nobody awaited, the click does nothing.
    /// </summary>
    public void VictoryClicked()
    {
        if (GameHolder.Instance.GetCurrentGameData() is not { } record || Watched(record) is not { } late)
            return;
        var (game, messages) = (record.Data, MessageManager.Instance);
        if (messages.ServerTime < NoKicksBeforeDateTime && !GameParameterHolder.IsDeveloper)
        {
            YesNoActionPanelManager.Instance.Tell(NoKicksYet);
            return;
        }
        // The late player is counted too. With 3 people the game goes on without one, whatever
        // tooShort says; with 2 the question is about the last opponent, and tooShort picks its
        // wording.
        var people = game.Players.Values.Count(player => !player.IsAI);
        var tooShort = OnlineGame.IsTooShort(game.MetaGameInfos.GameType, game.CurrentRoundIndex);
        YesNoActionPanelManager.Instance.Init(KickQuestion(game.Players[late].Name, people, tooShort), yes: () => _ = Kick(game.Id), careful: true);
    }

    /// <summary>Says what will happen.</summary>
    /// <param name="people">Who still play, the late one among them.</param>
    /// <param name="tooShort">The game wouldn't count if it ended now.</param>
    public static Words KickQuestion(string late, int people, bool tooShort) =>
        Term(people > 2 ? "Game/KickPlayer" : tooShort ? "Game/KickLastPlayerEarly" : "Game/KickLastPlayer", late);

    /// <summary>"01:05:09"; the hours go on beyond a day.</summary>
    public static string Format(TimeSpan left) => $"{(int)left.TotalHours:00}:{left.Minutes:00}:{left.Seconds:00}";

    protected override void SetUp() => VictoryButton.Clicked += VictoryClicked;

    protected override void Tick()
    {
        var record = GameHolder.Instance.GetCurrentGameData();
        (Lights.Mail, Lights.Queue) = (NewMessage.Value, GameRoads.Instance.Menu is { InRankedQueue: true });
        // An online game has the lights throughout. A local one has them only while there is mail
        // or a place in the queue, and without a game they stay hidden.
        var wanted = record is { IsLocal: false } || record != null && (Lights.Mail || Lights.Queue);
        Lights.Hidden(!wanted || ParentController.Instance.Shown);       // the mama's title has their place
        Lights.Connectivity = Net.CoreHub.IsConnected ? Connectivity.Connected : Net.CoreHub.IsConnecting ? Connectivity.Connecting : Connectivity.Offline;
        CommitButton.Instance.SetConnectivity(Lights.ConnectionLook.Color);
        // Null means nothing to report: no game, a local one, or a working connection. Otherwise a
        // declined connection asks for signing in, and the rest shows the search.
        CallToActionController.Instance.Offline = record is not { IsLocal: false } || Lights.Connectivity == Connectivity.Connected ? null
            : Lights.Connectivity == Connectivity.Offline && Net.CoreHub.Declined ? CallToActionController.SignInFirst : CallToActionController.Searching;
        // All above also runs in the menu; only the clock and the kick button need a game in
        // progress.
        if (State != GameState.InGame)
            return;
        if (record == null)
            ChangeState(GameState.InMenu);
        else if (HasClock(record.Data) && Watched(record) is { } seat
            && record.Data.MetaGameInfos.PlayerDueTimes.TryGetValue(seat, out var due))
            ShowClock(record, seat, due);
        else if (record.Data.MetaGameInfos.GameType != GameType.Tutorial)
            ShowNoClock();
    }

    // The take-over comes as a push. If the server refuses, the button is back at once.
    async Promise Kick(Guid gameId)
    {
        // Set before the call, so that the next ticks hide the button while the answer is on its
        // way.
        kickedAt = Stage.Clock.Time;
        try
        {
            await MessageManager.Instance.Connected.EndGameBecauseOfDueTime(new(gameId));
        }
        catch (ServerException e)
        {
            kickedAt = double.NegativeInfinity;
            Refusals.Tell(e);
        }
    }

    static bool HasClock(Game game) =>
        game.MetaGameInfos is { GameType: GameType.Ranked or GameType.Casual, GameEnded: false } && !MainGameScreenManager.Instance.Reloading;

    /// <summary>The own seat if it is awaited, else the awaited one whose time ends first.</summary>
    static Guid? Watched(GameData record)
    {
        var awaited = record.Data.AwaitingInputFromPlayers;
        if (awaited.Count == 0)
            return null;
        // FindIndex gives -1 when no local player is awaited, and the pattern then fails.
        if (awaited.FindIndex(record.LocalPlayers.Contains) is >= 0 and var own)
            return awaited[own];
        // A seat without a due time counts as the latest, so it is chosen only if no awaited seat
        // has one. Tick then finds no due time for it and shows no clock. With seats due at 10:00
        // and 09:30, the second is taken.
        return awaited.MinBy(seat => record.Data.MetaGameInfos.PlayerDueTimes.GetValueOrDefault(seat, DateTime.MaxValue));
    }

    void ShowClock(GameData record, Guid seat, DateTime due)
    {
        // Only a time marked as local is converted. ToUniversalTime would also shift an
        // unspecified one, which is taken as UTC here.
        var left = (due.Kind == DateTimeKind.Local ? due.ToUniversalTime() : due) - MessageManager.Instance.ServerTime;
        var (late, own) = (left < TimeSpan.Zero, record.LocalPlayers.Contains(seat));
        var panel = PlayerInfoController.Instance.Panels.LastOrDefault(panel => panel.PlayerId == seat);
        // The largest date as the turn's end means no limit, so no clock is shown, unless this
        // seat is already late.
        var endless = !late && record.Data.MetaGameInfos.NextTurnDueTime == DateTime.MaxValue;
        // Wipes the former panel before the new one is written, or two clocks would stand at once.
        if (panel != watched || endless)
            ShowNoClock();
        if (panel == null || endless)
            return;

        watched = panel;
        var time = late ? Term("Game/OutOfTime") : Literal(Format(left));
        panel.ShowClock(time, own);
        // The commit button carries only the player's own time; for a rival it is cleared.
        CommitButton.Instance.SetTimer(own ? time : default);
        // Only a late rival who isn't an AI can be kicked, and not soon after the last attempt: a
        // kick at 500 keeps the button away until 620.
        SetVictoryState(late && !own && !record.Data.Players[seat].IsAI && Stage.Clock.Time - kickedAt >= KickRest);
        if (!VictoryButton.Live)
            return;
        VictoryButton.Object.Find<Text>("Label").Words = Term("Panel/KickButton", record.Data.Players[seat].Name);
        // Half the button's height is part of the offset because its centre is being placed; the
        // gap to the panel stays the same at any height.
        VictoryButton.Object.Position = new(panel.Object.Corner(0.5f, 0) + new Vector2(0, VictoryButton.Object.Height / 2 + Space.S), 0);
    }

    void ShowNoClock()
    {
        // The panel may have been destroyed since it was remembered, or there may be none.
        if (watched.Exists())
            watched.ShowClock(default, own: false);
        watched = null;
        CommitButton.Instance.SetTimer(default);
        SetVictoryState(false);
    }
}
