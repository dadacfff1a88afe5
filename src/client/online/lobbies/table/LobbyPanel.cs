/*
 * Shows one lobby by switching and filling widgets that are made once and used again for the next
 * lobby. ShowOutline gives a first view from a list's entry, with empty seats, no buttons for a
 * part in the lobby and a cleared chat. ShowHeader, ShowSeats and ShowButtons then set those parts
 * one by one, and leave the measuring and placing to LobbyPanelLayout and ChairLayout.
 */
using korvo.BaseLogic;

namespace Vineyard.Client.Online;

/// <summary>The open lobby: its head, its table, its chat, and the buttons that fit the player's part in it.</summary>
public sealed class LobbyPanel : Component
{
    public required Text Title { private get; init; }
    public required Text Kind { private get; init; }
    public required SceneObject Marks { private get; init; }
    public required IReadOnlyList<LobbySlotController> Seats { private get; init; }
    /// <summary>Asks for the player of a chosen seat.</summary>
    public required TooltipBox Prompt { private get; init; }
    public required Button Reload { private get; init; }
    public required Button Join { private get; init; }
    public required Button Close { private get; init; }
    public required Button Leave { private get; init; }
    public required Button Decline { private get; init; }
    public required Button StartGame { get; init; }
    public required Button FriendRequests { get; init; }
    public required ChatController Chat { get; init; }
    public required SeatMenu Menu { get; init; }

    /// <summary>What a list knows of a lobby: its head, and how many chairs it has.</summary>
    public void ShowOutline(CompactLobby lobby)
    {
        ShowHeader(lobby, withRange: false);
        // The list's entry is used only for the number of chairs, so they are shown free.
        ShowSeats(lobby.Slots.Length, seat => seat.Init(null, reservation: false));
        ShowButtons(host: false, member: false, invited: false, mayJoin: false);
        FriendRequests.Object.Active = false;
        Chat.Clear();
    }

    public void ShowHeader(CompactLobby lobby, bool withRange)
    {
        Title.Words = Literal(lobby.Name);
        // The range is left out where it isn't asked for, or where both ends are equal.
        Kind.Words = Words.Join(" ", lobby.Kind(), withRange && lobby.MinRP != lobby.MaxRP ? Term("Lobby/RatingsFromTo", lobby.MinRP, lobby.MaxRP) : default);
        Marks.ShowMarks(lobby);
        // Comes last, as it measures the words and counts the marks set above.
        LobbyPanelLayout.ArrangeHeader(Title, Kind, Marks);
    }

    public void ShowSeats(int count, Action<LobbySlotController> fill)
    {
        Seats.SetAtTable(count);
        // Chairs beyond the count are hidden but not filled, so they keep their former player.
        foreach (var seat in Seats.Take(count))
            fill(seat);
    }

    /// <summary>By keys, a second Return does no harm there.</summary>
    public void TakeFocus() => Object.GetAbove<KeyboardPanel>()?.MoveFocus(Reload.Object);

    public void ShowChosen(int index)
    {
        // Goes through the hidden chairs too, so that no earlier mark stays. NoSeat matches none
        // of them and clears the choice.
        foreach (var seat in Seats)
            seat.SetSelected(seat.Index == index);
        Prompt.Object.Active = index != LobbysManager.NoSeat;
        // The middle of a seat depends on how many chairs stand at the table, and those are the
        // active ones.
        if (Prompt.Object.Active)
            LobbyPanelLayout.PutBelow(Prompt, ChairLayout.Middle(index, Seats.Count(seat => seat.Object.Active)));
    }

    public void ShowButtons(bool host, bool member, bool invited, bool mayJoin)
    {
        // A host is offered closing in place of leaving, even when counted as a member.
        StartGame.Object.Active = Close.Object.Active = host;
        (Leave.Object.Active, Decline.Object.Active, Join.Object.Active) = (member && !host, invited, mayJoin);
        // Only the visible buttons are passed on, so that a single one gets the whole line.
        LobbyPanelLayout.ShareLine([.. new[] { Close, Leave, Decline }.Where(button => button.Object.Active)]);
    }
}
