namespace korvo.BaseLogic;

/// <summary>A game's rules, as the framework creates and starts games with them.</summary>
public interface IGameLogicControllerBase
{
    void StartGameBase(IBaseGameBase game, IMessageManagerBase mm);
    IBaseGameBase CreateGame(IAdditionalGameData additionalData);
    IReloadMessageManager CreateReloadMessageManager();

    /// <summary>An output port that ignores everything.</summary>
    IMessageManagerBase CreateDummyMessageManager();
}
