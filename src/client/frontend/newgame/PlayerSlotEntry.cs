using korvo.BaseLogic;

namespace Vineyard.Client.Frontend;

public enum PlayerState { Accepted, Invited, PreInvite, Friend, LinkToStore }

/// <summary>Somebody in the lists of a tournament.</summary>
public sealed record PlayerSlotEntry(Guid Id, string Name, string? AvatarUrl, int AiIndex, PlayerState PlayerState, FriendInfo? FriendInfo)
{
    /// <summary>His row, in the tone of his state.</summary>
    public Shape AddTo(IElement list, Action? clicked = null)
    {
        var row = list.AddPerson("Player " + Id, Literal(Name), default, Awnings.AvatarOf(AvatarUrl), PlayerState switch
        {
            PlayerState.Invited or PlayerState.PreInvite => Palette.ToneNews,
            PlayerState.Friend                           => Palette.ToneFriend,
            PlayerState.LinkToStore                      => Palette.PlateShut,
            _                                            => Palette.Plate,
        });
        if (clicked != null) row.Pressable().Clicked += clicked;
        return row;
    }
}
