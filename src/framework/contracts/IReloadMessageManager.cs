namespace korvo.BaseLogic;

/// <summary>Rebuilds a game by applying its recorded messages again.</summary>
public interface IReloadMessageManager
{
    void HandleMessage(object concreteStreamMessage);
    void SetGame(IBaseGameBase game);
}
