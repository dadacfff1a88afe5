namespace korvo.BaseLogic;

/// <summary>A player's games, each as JSON text.</summary>
public class SerializedGamesHolder
{
    public List<string>? MyTurnGames { get; set; }
    public List<string>? EndedGames { get; set; }
    public List<string>? OtherGames { get; set; }
}
