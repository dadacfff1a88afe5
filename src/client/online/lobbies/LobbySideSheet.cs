namespace Vineyard.Client.Online;

/// <summary>The sheet in the side column: the players, or the filters or rules. Beside a lobby one chooses between the two.</summary>
public sealed record LobbySideSheet(Shape Paper, Text Title, Choice Choice, SceneObject Players, SceneObject Settings)
{
    /// <param name="mayInvite">Whoever doesn't sit at the open lobby's table sees its rules alone.</param>
    public void Show(bool players, bool settings, bool besideLobby, bool mayInvite)
    {
        Paper.Object.Active = players || settings;
        Players.Active = players;
        Settings.Active = settings;
        (Title.Object.Active, Choice.Object.Active) = (!mayInvite, mayInvite);
        Title.Words = Term(players ? "Lobby/PlayersTitle" : besideLobby ? "Lobby/Settings" : "Lobby/Filters");
        Choice.SetWithoutEvent(players ? 1 : 0);
        Paper.InSideColumn(below: besideLobby ? LobbyPanelLayout.ButtonsHeight : players ? LobbiesLayout.FooterRoom : 0);
    }
}
