using korvo.Logic.QLN;
using Vineyard.Client.Network;
using Vineyard.Client.Settings;

namespace Vineyard.Client.Session;

/// <summary>The ways between the menu and a game. Without a menu or a screen their steps are left out, and the game runs unseen.</summary>
public sealed class GameRoads : qvSceneSingleton<GameRoads>
{
    /// <summary>Builds the game screen, at the first game.</summary>
    public Action? BuildScreen { get; set; }
    /// <summary>Begins a chapter of the tutorial.</summary>
    public Func<int, Promise>? StartTutorial { get; set; }

    /// <summary>Behind the loading screen pictures are drawn and memory is tidied. A host that steps its own clock has no use for that.</summary>
    public bool DrawsAhead { get; set; } = true;

    /// <summary>The game on the screen is being caught up with, and nobody is asked anything yet.</summary>
    public bool Reloading { get; set; }
    /// <summary>The player is leaving, and nothing waits for them any more.</summary>
    public bool SkipAnimations { get; set; }
    /// <summary>The <see cref="EndReason"/> of whoever was too slow.</summary>
    public const string TimeUp = "time_up";
    /// <summary>The <see cref="EndReason"/> of whoever has given up.</summary>
    public const string Resigned = "resign";

    /// <summary>Why the player leaves the game; empty until they do.</summary>
    public string EndReason { get; set; } = "";
    /// <summary>What opens when the player is back in the menu, in place of "New game". It is forgotten with the game.</summary>
    public Action? OpensAfter { get; set; }
    /// <summary>The game is being taken down, and the menu is not yet back.</summary>
    public bool Leaving { get; private set; }
    /// <summary>The player is on the way to a game or out of one.</summary>
    public bool Underway => Leaving || SkipAnimations || Menu is { Opening: true };

    /// <summary>The player has heard that something can't be saved. Once a game is enough, whatever fails next.</summary>
    public bool WriteFailureTold { get; set; }

    /// <summary>The game has left the screen, and the menu is not yet back.</summary>
    public event Action? GameLeft;

    /// <summary>None until the table has been built.</summary>
    public static IGameScreen? Screen => InstanceOrNull?.Table;
    public IGameScreen? Table { private get; set; }
    public IGameMenu? Menu { get; set; }

    /// <summary>Makes a game the current one. Nothing of the game before it runs or is remembered any more.</summary>
    public static GameData Begin(GameData record)
    {
        GameHolder.Instance.ShowNone();
        GameScope.Renew();
        MessageManager.Instance.Forget();
        AIHolder.Instance.ClearAIInstances();
        TurnStart.Instance.Forget();
        (Instance.EndReason, Instance.SkipAnimations, Instance.OpensAfter) = ("", false, null);
        (SaveFiles.Failure, Instance.WriteFailureTold) = (null, false);
        Screen?.ExitMenu();
        return GameHolder.Instance.Show(record);
    }

    /// <summary>
    /// From the menu, or another game, to the current game's table and its banner. For a new game it resolves as soon as the banner is
    /// seen: the game's opening plays under it.
    /// </summary>
    /// <param name="lesson">Takes over the table before it is seen. A lesson has no banner, or shows it itself.</param>
    public async Promise Enter(bool reloading, Action? lesson = null)
    {
        var game = GameHolder.Game;
        SoundManager.InstanceOrNull?.StopMenuMusic();
        SoundManager.InstanceOrNull?.StartPlayingGameMusic();
        LoadingBlockerManager.InstanceOrNull?.HideBlock();
        var parlour = DrawsAhead && game.GamePhase == GamePhase.StartPhase ? DrawTheParlour() : Task.CompletedTask;
        await ToLoadingScreen().InGame();

        Menu?.Hide();
        if (Screen == null)
            BuildScreen?.Invoke();
        if (Screen is not { } screen)
            return;
        await screen.Enter(reloading, lesson, parlour);
    }

    /// <summary>The first picture of a game is drawn while the loading screen comes, before there is a table.</summary>
    async Task DrawTheParlour()
    {
        var wall = Stage.Content.Add("Wall").Fill().Hidden();
        wall.AddParlour();
        await wall.DrawAhead(hiddenToo: true);
        wall.Destroy();
    }

    /// <summary>Runs the steps that open a game. If one fails, the player is back in the menu and is told so.</summary>
    public async Promise OrBackToMenu(Func<Promise> steps, string message = "Errors/General")
    {
        try
        {
            await steps();
        }
        catch (NotSupportedException e)
        {
            Db.LogWarning(e.Message);
            _ = GiveUp(Refusals.Explain(e));
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            _ = GiveUp(Term(message));
            throw;
        }
    }

    /// <summary>Back to the menu, where the player is told why the game can't be opened.</summary>
    public Promise GiveUp(Words message)
    {
        TurnStart.Instance.Forget();
        LoadingBlockerManager.InstanceOrNull?.HideBlock();
        return Leave(toRunning: false).Always(() => Tell(message));
    }

    /// <summary>Takes the game down, unsaved, and brings the menu back.</summary>
    public async Promise Leave(bool toRunning)
    {
        if (Leaving)
            return;
        Leaving = true;
        try
        {
            MessageManager.Instance.Interrupt();
            YesNoActionPanelManager.InstanceOrNull?.Hide();
            await ToLoadingScreen();
            TakeDown();
            if (DrawsAhead)
                GiveBackItsMemory();
            Menu?.PreLoaded();
            if (DrawsAhead)
                await Task.WhenAny(Stage.Content.DrawAhead()).AsPromise();       // what fails there is drawn, and told, in the window
            await Play("ExitSideBars");
        }
        finally
        {
            Leaving = false;
        }
        var opens = toRunning ? () => Menu?.RunningClicked() : OpensAfter;
        OpensAfter = null;
        Menu?.FullyLoaded(gotoplay: opens == null);
        opens?.Invoke();
    }

    /// <summary>Tells the player what went wrong, in a box with one button.</summary>
    public static Promise Tell(string term, Action? then = null) => Tell(Term(term), then);

    /// <inheritdoc cref="Tell(string, Action)"/>
    public static Promise Tell(Words message, Action? then = null)
    {
        var read = new Deferred();
        if (then != null)
            read.Done(then);
        if (LoadingBlockerManager.InstanceOrNull == null)
            return read.Resolve();
        LoadingBlockerManager.Tell(message, () => read.Resolve());
        return read;
    }

    /// <summary>The players from the winner down, as the rules ranked them; by their scores where they didn't.</summary>
    public static List<Guid> Ranking(Game game)
    {
        var places = game.MetaGameInfos.PlayerIdRankDictionary;
        var ranked = game.PlayerGuidsSorted.TrueForAll(places.ContainsKey);
        return [.. game.PlayerGuidsSorted.OrderByDescending(id => ranked ? places[id] : game.Players[id].DroppedOut ? -1 : game.Players[id].Score)];
    }

    protected override void Tick()
    {
        if (Leaving || LoadingBlockerManager.InstanceOrNull is { Active: true })
            return;
        if (SaveFiles.Parted)
        {
            SaveFiles.Parted = false;
            Tell("Errors/SaveParted");
            return;
        }
        if (WriteFailureTold || SaveFiles.Failure is not { } failure)
            return;
        WriteFailureTold = true;
        Tell(PatientFiles.IsInUse(failure) ? "Errors/SaveInUse" : "Errors/SaveFailed");
    }

    protected override void SetUp() => AIHolder.Instance.GaveUp += () => Tell("Errors/ComputerStuck");

    async Promise ToLoadingScreen()
    {
        await Play("ToLoadingScreen");
        Screen?.Hide();
        await this.Pause(0);
    }

    void TakeDown()
    {
        var (holder, left) = (GameHolder.Instance, GameHolder.Instance.GetCurrentGameData());
        SoundManager.InstanceOrNull?.StopAllSounds();
        SoundManager.InstanceOrNull?.StopPlayingGameMusic();
        OptionsManager.SetSpeed(OptionsManager.StoredSpeed);
        AIHolder.Instance.ClearAIInstances();
        holder.ShowNone();
        MessageManager.Instance.Interrupt();
        TurnStart.Instance.Forget();
        (SkipAnimations, Reloading) = (false, false);

        // A local game lives on in its file, an online one on the server; what is held may stop in the middle of a turn.
        if (left != null)
            holder.Remove(left.Data.Id);
        MessageManager.Instance.Forget();
        GameLeft?.Invoke();
    }

    /// <summary>The next game begins as the first one did, whatever has been played before.</summary>
    static void GiveBackItsMemory()
    {
        Rasters.Forget();
        Allocator.GiveBackWhatIsFree();
    }

    /// <summary>Plays a queue of transitions, if there is one of that name.</summary>
    public static Promise Play(string queue) => qvTransitionQueueManager.InstanceOrNull is { } queues && queues.Has(queue) ? queues.Played(queue) : Deferred.Resolved;
}
