namespace korvo.BaseLogic;

/// <summary>Holds a friend's entry. Profiles of one account are equal.</summary>
public class Profile(FriendInfo friendInfo)
{
    readonly FriendInfo friendInfo = friendInfo;

    public override bool Equals(object? obj) => obj is Profile other && friendInfo.Equals(other.friendInfo);
    public override int GetHashCode() => friendInfo.GetHashCode();
}
