/*
 * Satisfies both message manager interfaces with empty methods, so a caller can use it and nothing
 * happens.
 */
namespace korvo.BaseLogic;

/// <summary>Rebuilds nothing.</summary>
public class DummyReloadMessageManager : IReloadMessageManager, IMessageManagerBase
{
    public void HandleMessage(object concreteStreamMessage) { }
    public void SetGame(IBaseGameBase game) { }
    public void DisplayAITakeover(Guid playerId) { }
}
