/*
 * Draws one place at the table from what it is told, without remembering who sits there. Show and
 * ShowFree both pass through the private Show, which sets pictures, words and colour, and then set
 * the fading themselves. ShowChosen touches only the glow, the plus's fill and the card's outline,
 * which the others leave alone, so a mark for a chosen seat outlasts a change of sitter.
 */
using korvo.BaseLogic;

namespace Vineyard.Client.Online;

/// <summary>A place at a lobby's table: the chair with the picture of who sits in it, and the card that lies before it.</summary>
public sealed class Chair : Component
{
    public required Image Frame { private get; init; }
    public required SceneObject Arch { private get; init; }
    public required Image Picture { private get; init; }
    public required Shape Glow { private get; init; }
    public required Shape Plus { private get; init; }
    public required Shape Card { private get; init; }
    public required Text Title { private get; init; }
    public required Text Status { private get; init; }

    public void Show(LobbyPlayer player, Words status, bool reserved)
    {
        Show(taken: true, Literal(player.Name).Slanted(reserved), status, LobbySeating.ToneOf(player.Id, Palette.Paper));
        // A reservation decides the fading before presence does: a reserved player who is away is
        // shown at 0.4, not 0.6, and in grey as well.
        Picture.ShowAvatar(player.Avatar).Faded(reserved ? 0.4f : player.Online ? 1 : 0.6f).Grey = !player.Online;
        // Full strength is set too, as the chair may have been free before and its title faded to
        // 0.5.
        Title.Faded(player.Online ? 1 : 0.75f);
    }

    public void ShowFree()
    {
        Show(taken: false, Term("Lobby/EmptySlot"), default, Palette.Paper);
        Title.Faded(0.5f);
    }

    /// <summary>The seat is about to be reserved.</summary>
    public void ShowChosen(bool chosen)
    {
        (Glow.Object.Active, Plus.Fill) = (chosen, chosen ? Palette.Chosen : Palette.Paper);
        (Card.Line, Card.LineWidth) = chosen ? (Palette.Chosen, Stroke.Chosen) : (Palette.Ink, Stroke.Ink);
    }

    void Show(bool taken, Words name, Words status, Color tone)
    {
        Frame.Picture = Pictures.Get(taken ? "menus/chair" : "menus/chair-free");
        (Arch.Active, Plus.Object.Active, Card.Object.Active, Card.Fill) = (taken, !taken, true, tone);
        (Title.Words, Status.Words) = (name, status);
        // Without a status the name has the card's whole height; otherwise the lowest 12 are left
        // to the status.
        Title.Fill(3, 0, 3, status.IsEmpty ? 0 : 12);
    }
}
