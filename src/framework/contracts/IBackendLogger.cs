namespace korvo.BaseLogic;

/// <summary>Marks a logger that a game server hands to its games.</summary>
public interface IBackendLogger;
