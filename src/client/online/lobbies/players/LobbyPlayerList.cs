using korvo.BaseLogic;
using Vineyard.Client.Network;
using Vineyard.Client.Profile;

namespace Vineyard.Client.Online;

/// <summary>Who can be played with: all who are online, and the player's friends. Those invited to the open lobby stand apart, at the top.</summary>
public sealed class LobbyPlayerList : Component
{
    public enum PlayerFilter { Online, Friends, LookingForGame }

    /// <summary>So many seconds a list stays though others may have come for those who went, or go by another name.</summary>
    const double Freshness = 60;
    /// <summary>A long list is much work for the server, so any stays at least so many seconds for each player in it.</summary>
    const double RestForEach = 0.2;

    readonly List<LobbyPlayerController> invitedRows = [];
    readonly Replies loading = new();
    List<LobbyPlayerController> rows = [];
    int online;
    double shown;
    bool loaded;

    public event Action? Loaded;

    public required Dropdown Filter { private get; init; }
    public required InputField Search { private get; init; }
    public required SceneObject Rows { private get; init; }
    public required Notice Notice { private get; init; }
    /// <summary>The heading, the rows of the invited and the line below them.</summary>
    public required SceneObject Invitations { private get; init; }
    public required Text InvitesTitle { private get; init; }
    public required SceneObject InvitedRows { private get; init; }

    static LobbysManager Manager => LobbysManager.Instance;

    public LobbyPlayer? Find(Guid id) => rows.Find(row => row.Player.Id == id)?.Player;

    public void LoadAllPlayers()
    {
        FillPlayerList(null);
        Notice.Waiting(Term("Lobby/LoadingPlayers"));
        loading.Anew().Await(Net.Lobby.OnlinePlayers(), reply =>
        {
            if (reply.IsError)
                Notice.NoAnswer(LobbysManager.Why(reply), LoadAllPlayers);
            else
                AddFriendsAndShow(reply.Value.Players ?? []);
        });
    }

    /// <summary>The sign beside the list counts those who are online now. If they are others, the list follows behind the scenes.</summary>
    public void Follow(int count)
    {
        var rest = Math.Max(count == online ? Freshness : 0, online * RestForEach);
        if (!loaded || !Object.ActiveInTree || Stage.Clock.Time < shown + rest)
            return;
        loading.Anew().Await(Net.Lobby.OnlinePlayers(), reply =>
        {
            if (!reply.IsError)
                AddFriendsAndShow(reply.Value.Players ?? []);
        });
    }

    public void ShowLookingForGame(Guid id, bool looking)
    {
        Find(id)?.LookingForGame = looking;
        Refresh();
    }

    /// <summary>Follows the open lobby, the filter and the search.</summary>
    public void Refresh()
    {
        var lobby = Manager.CurrentLobby;
        ShowInvitations(lobby);
        foreach (var row in rows)
        {
            row.Object.Active = lobby?.Invites.Contains(row.Player.Id) != true && Fits(row.Player);
            if (row.Object.Active)
                row.Refresh(lobby);
        }
        if (!loaded)
            return;
        if (invitedRows.Count > 0 || rows.Exists(row => row.Object.Active))
            Notice.Hide();
        else
            Notice.Empty(Term("Lobby/NobodyOnline"));
    }

    protected override void OnAdded()
    {
        Filter.Changed += _ => Refresh();
        Search.Changed += _ => Refresh();
    }

    void AddFriendsAndShow(List<LobbyPlayer> players)
    {
        (online, shown) = (players.Count, Stage.Clock.Time);
        var away = ProfileRepo.Instance.GetFriends().Where(friend => friend.GamesInfo.Games.Contains(ParameterHolder.Instance.Prefix))
            .Select(friend => new LobbyPlayer { Id = friend.korvoAccountID, Name = friend.DisplayName, Avatar = friend.ProfilePicUrl, Frame = "" });
        FillPlayerList(players.UnionBy(away, player => player.Id).OrderBy(player => player.Name, Alphabet.Order));
        Loaded?.Invoke();
    }

    /// <param name="players">Null while they are on their way.</param>
    void FillPlayerList(IEnumerable<LobbyPlayer>? players)
    {
        loaded = players != null;
        var before = rows;
        rows = [.. (players ?? []).Select(player => before.Find(row => row.Shows(player)) ?? Rows.AddLobbyPlayer(player))];
        foreach (var gone in before.Except(rows))
            gone.Object.Destroy();
        rows.ForEach(row => row.Object.BringToFront());
        Refresh();
    }

    // Rows that stay are kept, and with them the keyboard's focus.
    void ShowInvitations(Lobby? lobby)
    {
        List<LobbyPlayer> invited = [.. (lobby?.Invites ?? []).SelectMany(id => Manager.CurrentLobbyPlayers.Where(player => player.Id == id))];
        foreach (var row in invitedRows.Where(row => !invited.Contains(row.Player)))
            row.Object.Destroy();
        invitedRows.RemoveAll(row => row.Destroyed);
        invitedRows.AddRange([.. invited.Except(invitedRows.Select(row => row.Player)).Select(InvitedRows.AddLobbyPlayer)]);
        invitedRows.ForEach(row => row.Refresh(lobby));
        Invitations.Active = invited.Count > 0;
        InvitesTitle.Words = Term("Lobby/InvitesTitle") + Literal($" ({invited.Count})");
    }

    bool Fits(LobbyPlayer player) => (player.Name ?? "").Contains(Search.Content, StringComparison.OrdinalIgnoreCase) && (PlayerFilter)Filter.Value switch
    {
        PlayerFilter.Friends        => ProfileRepo.Instance.IsFriend(player.Id),
        PlayerFilter.LookingForGame => player.LookingForGame,
        _                           => player.Online,
    };
}
