using korvo.BaseLogic;
using korvo.Logic.QLN;
using Vineyard.Client.Session;

namespace Vineyard.Client.Table;

// What the session knows of the game on the screen, as the table calls it.
public sealed partial class MainGameScreenManager
{
    /// <inheritdoc cref="TurnStart"/>
    public Game? LastStadium => TurnStart.Instance.Game;
    /// <inheritdoc cref="GameRoads.Reloading"/>
    public bool Reloading { get => GameRoads.Instance.Reloading; set => GameRoads.Instance.Reloading = value; }
    /// <inheritdoc cref="GameRoads.SkipAnimations"/>
    public bool SkipAnimations { get => GameRoads.Instance.SkipAnimations; set => GameRoads.Instance.SkipAnimations = value; }
    /// <inheritdoc cref="GameRoads.EndReason"/>
    public string End_Reason { get => GameRoads.Instance.EndReason; set => GameRoads.Instance.EndReason = value; }
    /// <summary>Keeps the game from being saved.</summary>
    public bool WasInTutorial { get => !TurnStart.Instance.Saves; set => TurnStart.Instance.Saves = !value; }

    /// <inheritdoc cref="TurnStart.Save"/>
    public void SaveLocalGame() => TurnStart.Instance.Save();
    /// <inheritdoc cref="TurnStart.SaveCopy"/>
    public bool SaveGameCopy() => TurnStart.Instance.SaveCopy();

    /// <summary>For developers: the live game, with all that it holds.</summary>
    public static void SaveJsonOfGame() =>
        SaveFiles.WriteWhole(
            Path.Combine(UserData.Folder, "debuggames", $"{DateTime.UtcNow.Ticks}_{GameHolder.Game.Id}.gam"), JsonHelper.Serialize(GameHolder.Game));
}
