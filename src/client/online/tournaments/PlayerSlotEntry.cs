/*
 * Describes one person in the lists of a tournament and draws their row. Of makes the entry for a
 * friend, and AddTo picks the look of the row by PlayerState. The row gets a Row component that
 * carries the entry, so that code which is handed the row can tell whose it is.
 */
using korvo.BaseLogic;

namespace Vineyard.Client.Online;

/// <summary>"PreInvite" has a place but no invitation yet; "LinkToStore" is a friend who doesn't have the game.</summary>
public enum PlayerState { Accepted, Invited, PreInvite, Friend, LinkToStore }

/// <summary>Somebody in the lists of a tournament.</summary>
public sealed record PlayerSlotEntry(Guid Id, string Name, string? AvatarUrl, PlayerState PlayerState)
{
    /// <summary>
    /// Like IsSelf, this shows only in the state Accepted; AddTo ignores both in the others.
    /// </summary>
    public bool IsOwner { get; init; }
    public bool IsSelf { get; init; }

    /// <summary>
    /// With the prefix "yul" every friend counts as having the game, and their list isn't read.
    /// With another prefix the list must contain it, or the friend becomes LinkToStore.
    /// </summary>
    public static PlayerSlotEntry Of(FriendInfo friend, string prefix) => new(friend.korvoAccountID, friend.DisplayName ?? "?", friend.ProfilePicUrl,
        prefix == "yul" || friend.GamesInfo.Games.Contains(prefix) ? PlayerState.Friend : PlayerState.LinkToStore);

    /// <summary>The player's row, with the tone, note and sign of their state.</summary>
    public Shape AddTo(IElement list, Action? clicked = null)
    {
        // The last arm serves LinkToStore, but would also swallow a state added to the enum later,
        // so a new one needs its own arm.
        var (tone, note, sign, colour) = PlayerState switch
        {
            PlayerState.Accepted  => (IsSelf ? Palette.ToneSelf : Palette.Plate, IsOwner ? "Lobby/Host" : null, "confirm", Palette.Green),
            PlayerState.Invited   => (Palette.ToneNews,    "Lobby/IsInvited",    "mail",  Palette.FrostDeep),
            PlayerState.PreInvite => (Palette.ChosenPlate, "Tournament/NotSent", "close", Palette.TextFaint),
            PlayerState.Friend    => (Palette.Plate,       null,                 "plus",  Palette.TextFaint),
            _                     => (Palette.PlateShut,   "Tournament/NoGame",  null,    Palette.TextFaint),
        };
        var row = list.AddPerson("Player " + Id, Literal(Name), note == null ? default : Term(note), Awnings.AvatarOf(AvatarUrl), tone).ShowAvatar(AvatarUrl);
        row.Object.Find("Picture")!.CentredAt(24, 0, 35, 35, fromDown: 0.5f);
        // The parts are found by name, and "Note" is wanted even when the state has no note. If
        // AddPerson stopped making one of them, this would throw.
        foreach (var words in (string[])["Title", "Note"])
            row.Object.Find(words)!.AnchoredPosition += new Vector2(5, 0);
        if (sign != null)
            row.AddIcon("Sign", sign, colour).CentredAt(-19, 0, 15, 15, from: 1, fromDown: 0.5f);
        if (PlayerState == PlayerState.PreInvite)
            (row.Line, row.LineWidth) = (Palette.Chosen, Stroke.Chosen);
        // The parts are faded one by one and not the row, so its plate keeps the tone chosen
        // above.
        if (PlayerState == PlayerState.LinkToStore)
            foreach (var part in row.Object.Children)
                part.Faded(0.55f);
        row.Object.Add(new Row(this));
        // Without a handler the row isn't made pressable at all.
        if (clicked != null)
            row.Pressable().Clicked += clicked;
        return row;
    }

    /// <summary>Tells whose row has been dropped.</summary>
    public sealed class Row(PlayerSlotEntry entry) : Component
    {
        public PlayerSlotEntry Entry => entry;
    }
}
