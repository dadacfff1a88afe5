namespace korvo.BaseLogic;

/// <summary>Base of a game's front door. It leads the framework's untyped calls to the game's own types.</summary>
public abstract class GameLogicControllerBase<TGame, TPlayer, TStatistics> : IGameLogicControllerBase
    where TGame : class, IBaseGameBase, IBaseGame<TGame, TPlayer, TStatistics>
    where TPlayer : class, IBasePlayerBase, IBasePlayer<TPlayer, TStatistics>
    where TStatistics : class, IGameStatistics
{
    public virtual void StartGameBase(IBaseGameBase game, IMessageManagerBase mm) => StartGame((TGame)game, mm);
    public virtual IBaseGameBase CreateGame(IAdditionalGameData additionalData) => CreateNewGame(additionalData);

    public abstract void StartGame(TGame game, IMessageManagerBase messageManager);
    public abstract TGame CreateNewGame(IAdditionalGameData additionalData);
    public abstract IReloadMessageManager CreateReloadMessageManager();
    public abstract IMessageManagerBase CreateDummyMessageManager();

    /// <summary>Each player's current place, or nothing from a game that reports none.</summary>
    public abstract Dictionary<Guid, int>? GetCurrentGamePosition(TGame game);
}
