namespace korvo.BaseLogic;

/// <summary>Marks a game's own part of its summary in game lists.</summary>
public interface ICompactGameState;
