namespace korvo.BaseLogic;

/// <summary>One entry of a friend list, seen by the list's owner. Entries of one account are equal.</summary>
public class FriendInfo : IEquatable<FriendInfo>
{
    public bool IsAI { get; set; }
    public int AiLevel { get; set; }
    public Guid korvoAccountID { get; set; }
    public string? DisplayName { get; set; }
    public GamesInfo GamesInfo { get; set; } = new();
    public string? ProfilePicUrl { get; set; }

    /// <summary>The owner of the list accepted the friendship.</summary>
    public bool AcceptedSelf { get; set; }

    /// <summary>The friend accepted it.</summary>
    public bool AcceptedOther { get; set; }

    public bool Blocked { get; set; }
    public bool FavouriteSelf { get; set; }
    public bool FavouriteOther { get; set; }

    public bool Equals(FriendInfo? other) => other != null && korvoAccountID == other.korvoAccountID;
    public override bool Equals(object? obj) => Equals(obj as FriendInfo);
    public override int GetHashCode() => korvoAccountID.GetHashCode();
}
