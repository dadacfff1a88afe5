namespace korvo.BaseLogic.AI;

/// <summary>A computer player, as the framework passes it on.</summary>
public interface IBaseAi;
