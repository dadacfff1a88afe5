namespace korvo.BaseLogic;

/// <summary>What every output port of a rules engine offers the framework.</summary>
public interface IMessageManagerBase
{
    void DisplayAITakeover(Guid playerId);
}
