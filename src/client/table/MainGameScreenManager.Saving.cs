using korvo.BaseLogic;
using korvo.Logic.Base.korvoMessaging;
using korvo.Logic.QLN;
using Vineyard.Client.Session;

namespace Vineyard.Client.Table;

// A local game is saved as it was at the start of the turn, never in the middle of one.
public sealed partial class MainGameScreenManager
{
    static readonly string? BaseVersion = typeof(korvoMessageBase).Assembly.GetName().Version?.ToString();
    static readonly string? GameVersion = typeof(Game).Assembly.GetName().Version?.ToString();

    /// <summary>The local game on the screen, if it is one that is kept.</summary>
    Game? KeptGame =>
        GameHolder.InstanceOrNull?.GetCurrentGameData() is { IsLocal: true, Data: { MetaGameInfos.GameType: GameType.Local } game } && !InTutorial
            && !WasInTutorial
            ? game
            : null;

    /// <summary>Marks the present as the start of a turn. That of a person's turn is saved, so that a crash costs one round at most.</summary>
    public void TakeSnapshot(bool save = true)
    {
        var (record, snapshot) = (GameHolder.Current, GameHolder.Game.PrivateCopy());
        snapshot.Copy = false;
        LastStadium = snapshot;
        firstQuestion = GameHolder.Game.RoundDescription.ActionToComplete;
        MessageManager.Instance.Turn.SnapshotTaken();
        if (save && record.LocalPlayers.Contains(snapshot.CurrentPlayer) && !snapshot.MetaGameInfos.GameEnded)
            Save(snapshot.Id);
    }

    /// <summary>Saves the game, and returns when it is on the disk. One that has ended loses its files.</summary>
    public void SaveLocalGame()
    {
        if (KeptGame is not { } game)
            return;
        if (game.MetaGameInfos.GameEnded)
            SaveFiles.Delete(game.Id);
        else
            Save(game.Id);
        SaveFiles.Settle();
    }

    /// <summary>Saves the game a second time, as another one. False if it is none that is saved.</summary>
    public bool SaveGameCopy()
    {
        var saved = Save(Guid.NewGuid());
        SaveFiles.Settle();
        return saved;
    }

    /// <summary>For developers: the live game, with all that it holds.</summary>
    public static void SaveJsonOfGame() =>
        SaveFiles.WriteWhole(
            Path.Combine(UserData.Folder, "debuggames", $"{DateTime.UtcNow.Ticks}_{GameHolder.Game.Id}.gam"), JsonHelper.Serialize(GameHolder.Game));

    protected override void OnAppFocus(bool focused)
    {
        if (!focused)
            SaveLocalGame();
    }

    protected override void OnAppQuit() => SaveLocalGame();
    protected override void OnDestroy() => SaveFiles.Settle();

    bool Save(Guid underId)
    {
        if (KeptGame is not { } game || LastStadium?.Id != game.Id || Reloading)
            return false;
        foreach (var meta in new[] { game.MetaGameInfos, LastStadium.MetaGameInfos })
        {
            if (string.IsNullOrWhiteSpace(meta.InitialBaseLogicVersion))
                (meta.InitialBaseLogicVersion, meta.InitialGameLogicVersion) = (BaseVersion, GameVersion);
            (meta.ActiveBaseLogicVersion, meta.ActiveGameLogicVersion) = (BaseVersion, GameVersion);
        }
        var saved = StripGameBeforeSaving(LastStadium);
        (saved.Id, saved.Copy, saved.UndoActionsBase) = (underId, false, []);
        SaveFiles.Write(saved);
        return true;
    }

    static Game StripGameBeforeSaving(Game game)
    {
        var copy = game.PrivateCopy();
        copy.StripGameBeforeSaving();
        return copy;
    }
}
