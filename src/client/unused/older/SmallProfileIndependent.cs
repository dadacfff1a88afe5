namespace Vineyard.Client.Profile;

/// <summary>The card of one seat. It stays with its player, whatever is done on it.</summary>
public sealed class SmallProfileIndependent(ProfileCard card)
{
    public ProfileCard Card => card;

    /// <summary>Fills the card without opening it.</summary>
    public void Init(bool isai, bool islocal, Guid id, string? name, string? profilepicurl, bool isOwn, bool canAddFriend, bool acceptrejectfriend)
    {
        var here = isOwn || islocal;
        card.Fill(id, name, profilepicurl, results: !islocal && !isai,
            add: (here || canAddFriend) && !isai, remove: !here && !canAddFriend && !acceptrejectfriend, answer: acceptrejectfriend && !islocal);
        if (here)
            card.Buttons.LockAdd();
        card.AfterChange = () => Init(isai: false, islocal: false, id, name, profilepicurl, isOwn: true, canAddFriend: false, acceptrejectfriend: false);
    }
}
