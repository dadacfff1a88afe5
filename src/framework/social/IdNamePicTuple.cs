namespace korvo.BaseLogic;

/// <summary>An account in a list of players. Entries of one account are equal.</summary>
public class IdNamePicTuple : IEquatable<IdNamePicTuple>
{
    public Guid AccountId { get; set; }
    public string? DisplayName { get; set; }
    public string? ProfilePic { get; set; }

    public bool Equals(IdNamePicTuple? other) => other?.GetType() == GetType() && other.AccountId == AccountId;
    public override bool Equals(object? obj) => Equals(obj as IdNamePicTuple);
    public override int GetHashCode() => AccountId.GetHashCode();
    public override string? ToString() => DisplayName;
}
