namespace korvo.BaseLogic;

/// <summary>A seat of a game. Seats of one player are equal.</summary>
public class PlayerIdNamePic : IEquatable<PlayerIdNamePic>
{
    public Guid Id { get; set; }
    public string? Name { get; set; }
    public string? ImageUrl { get; set; }
    public bool isAI { get; set; }

    public bool Equals(PlayerIdNamePic? other) => other?.GetType() == GetType() && other.Id == Id;
    public override bool Equals(object? obj) => Equals(obj as PlayerIdNamePic);
    public override int GetHashCode() => Id.GetHashCode();
}
