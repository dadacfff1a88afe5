namespace korvo.BaseLogic;

/// <summary>An action that its player can take back.</summary>
public interface ActionBase
{
    Guid UndoPlayer { get; set; }
}
