namespace korvo.BaseLogic;

/// <summary>A game and the version tag of its record on the server.</summary>
public class GameEtagPointer
{
    public Guid GameId { get; set; }
    public Guid Etag { get; set; }
}
