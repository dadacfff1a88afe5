using korvo.BaseLogic;
using korvo.Logic.Base.korvoMessaging;
using korvo.Logic.QLN;

namespace Vineyard.Client.Session;

/// <summary>The game as it stood when the turn began: undo brings it back, and it is what is saved. No file holds half a turn.</summary>
public sealed class TurnStart : qvSceneSingleton<TurnStart>
{
    static readonly string BaseVersion = VersionOf(typeof(korvoMessageBase)), GameVersion = VersionOf(typeof(Game));

    QLNActionBase? firstQuestion;

    /// <summary>None until the first turn.</summary>
    public Game? Game { get; private set; }

    /// <summary>Turned off, no game is written to the disk.</summary>
    public bool Saves { get; set; } = true;

    /// <summary>Something has been answered since the turn began. Until then its first question is still the one that is open.</summary>
    public bool HasAnswered => GameHolder.Game.RoundDescription.ActionToComplete != firstQuestion;

    /// <summary>The local game on the screen, if it is one that is kept. A lesson is not.</summary>
    Game? KeptGame =>
        Saves && GameHolder.InstanceOrNull?.GetCurrentGameData() is { IsLocal: true, Data: { MetaGameInfos.GameType: GameType.Local } game } ? game : null;

    /// <summary>A turn begins with the present state. That of a person is saved, so that a crash costs one round at most.</summary>
    public void Mark(bool save = true)
    {
        var (record, start) = (GameHolder.Current, GameHolder.Game.PrivateCopy());
        start.Copy = false;
        Game = start;
        firstQuestion = GameHolder.Game.RoundDescription.ActionToComplete;
        MessageManager.Instance.Turn.SnapshotTaken();
        if (save && record.LocalPlayers.Contains(start.CurrentPlayer) && !start.MetaGameInfos.GameEnded)
            Write(start.Id);
    }

    /// <summary>Takes the turn back. The clocks go on.</summary>
    public void BringBack()
    {
        var clocks = GameHolder.Game.MetaGameInfos;
        var running = (clocks.PlayerDueTimes, clocks.PlayerTurnTimeQuotas);
        MessageManager.Instance.InterruptForUndo();
        GameHolder.Game.Restore(Game!);
        firstQuestion = GameHolder.Game.RoundDescription.ActionToComplete;
        (clocks.PlayerDueTimes, clocks.PlayerTurnTimeQuotas) = running;
    }

    internal void Forget() => Game = null;

    /// <summary>Saves the game, and returns when it is on the disk. One that has ended loses its files.</summary>
    public void Save()
    {
        if (KeptGame is not { } game)
            return;
        if (game.MetaGameInfos.GameEnded)
            SaveFiles.Delete(game.Id);
        else
            Write(game.Id);
        SaveFiles.Settle();
    }

    /// <summary>Whether the game would be lost now. What couldn't be written is tried once more.</summary>
    public bool CannotBeSaved()
    {
        if (SaveFiles.Failure != null)
            Save();
        return KeptGame is { MetaGameInfos.GameEnded: false } && SaveFiles.Failure != null;
    }

    /// <summary>Saves the game a second time, as another one. False if it is none that is saved.</summary>
    public bool SaveCopy()
    {
        var saved = Write(Guid.NewGuid());
        SaveFiles.Settle();
        return saved;
    }

    protected override void OnAppFocus(bool focused)
    {
        if (!focused)
            Save();
    }

    protected override void OnAppQuit() => Save();
    protected override void OnDestroy() => SaveFiles.Settle();

    static string VersionOf(Type type) => $"{type.Assembly.GetName().Version}{ParameterHolder.Commit}";

    bool Write(Guid underId)
    {
        if (KeptGame is not { } game || Game?.Id != game.Id || GameRoads.Instance.Reloading)
            return false;
        foreach (var meta in new[] { game.MetaGameInfos, Game.MetaGameInfos })
        {
            if (string.IsNullOrWhiteSpace(meta.InitialBaseLogicVersion))
                (meta.InitialBaseLogicVersion, meta.InitialGameLogicVersion) = (BaseVersion, GameVersion);
            (meta.ActiveBaseLogicVersion, meta.ActiveGameLogicVersion) = (BaseVersion, GameVersion);
        }
        var saved = Game.PrivateCopy();
        saved.StripGameBeforeSaving();
        (saved.Id, saved.Copy, saved.UndoActionsBase) = (underId, false, []);
        SaveFiles.Write(saved);
        return true;
    }
}
