using korvo.BaseLogic;
using Vineyard.Client.Profile;

namespace Vineyard.Client.Online;

/// <summary>One row of the list of players. Beside a lobby a click invites them, or takes that back.</summary>
public sealed class LobbyPlayerController(LobbyPlayer player) : Component
{
    public required Shape Tag { private get; init; }
    public required Button Button { private get; init; }
    /// <summary>These show that the row is pointed at or pressed. One that can't be pressed isn't paler for it: only who is offline is.</summary>
    public required SceneObject Light { private get; init; }
    public required SceneObject Shade { private get; init; }
    public required Text Title { private get; init; }
    public required Text Note { private get; init; }
    public required SceneObject Heart { private get; init; }
    public required SceneObject Cross { private get; init; }

    public LobbyPlayer Player => player;

    /// <summary>Whether the row can stay for the newer record of a player. It takes over what changes most.</summary>
    public bool Shows(LobbyPlayer newer)
    {
        if ((newer.Id, newer.Name, newer.Avatar, newer.Online) != (player.Id, player.Name, player.Avatar, player.Online))
            return false;
        player.LookingForGame = newer.LookingForGame;
        return true;
    }

    public void Refresh(Lobby? lobby)
    {
        var (invited, seated) = (lobby?.Invites.Contains(player.Id) == true, lobby?.Slots.Contains(player.Id) == true);
        Tag.Fill = LobbySeating.ToneOf(player.Id, Palette.Plate);
        (Note.Words, Note.Color, Note.Weight) = invited
            ? (Term(seated ? "Lobby/Reservation" : "Lobby/IsInvited"), Palette.TextSoft, FontWeight.Medium)
            : (player.LookingForGame ? Term("Lobby/FilterLooking") : default, Palette.Gain, FontWeight.Bold);
        Title.Fill(45, 0, 30, Note.Words.IsEmpty ? 0 : 12);

        // As the server allows it: a kept seat is the host's to free, other invitations are the table's, and one's own is one's own.
        var manager = LobbysManager.Instance;
        Light.Active = Shade.Active = Button.Interactable = invited
            ? player.Id == ProfileRepo.MyId || (seated ? manager.IsHost : manager.IsMember)
            : manager.IsMember && !seated;
        Heart.Active = !invited && ProfileRepo.Instance.IsFriend(player.Id);
        Cross.Active = invited && Button.Interactable;
    }

    public void OnClick() => LobbysManager.Instance.OnPlayerClicked(player);
}
