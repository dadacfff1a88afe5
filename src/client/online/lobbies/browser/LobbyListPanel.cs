using korvo.BaseLogic;

namespace Vineyard.Client.Online;

/// <summary>A list of lobbies: the public ones with the tools of a search, or the player's own.</summary>
public sealed class LobbyListPanel : Component
{
    Words title, none;
    bool loaded;

    public required Text Title { private get; init; }
    public required ScrollView View { private get; init; }
    public required Notice Notice { private get; init; }
    public required Toggle HideFull { get; init; }
    public required Dropdown Sorting { get; init; }
    /// <summary>Shows or hides the order, the switch for full lobbies and the quick join.</summary>
    public required Action<bool> ShowTools { get; init; }

    public List<MiniLobbyController> Rows { get; } = [];
    public bool SaysNone => Object.ActiveInTree && loaded && Rows.Count == 0;

    public void ShowWaiting()
    {
        Clear(Term("Lobby/LoadingLobbys"));
        Notice.Waiting(default);
    }

    public void ShowFailure(Words title, Words why, Action tryAgain)
    {
        Clear(title);
        Notice.NoAnswer(why, tryAgain);
    }

    /// <param name="none">Stands in place of an empty list.</param>
    public void Show(IEnumerable<CompactLobby> lobbies, Words title, Words none)
    {
        Clear(title);
        (this.title, this.none, loaded) = (title, none, true);
        Rows.AddRange(lobbies.Select(View.Content.AddLobbyRow));
        ShowCount();
    }

    public void Remove(MiniLobbyController row)
    {
        Rows.Remove(row);
        row.Object.Destroy();
        ShowCount();
    }

    void Clear(Words heading)
    {
        loaded = false;
        Rows.Clear();
        View.Content.DestroyAllChildren();
        View.VerticalPosition = 1;
        Title.Words = heading;
    }

    void ShowCount()
    {
        Title.Words = title + Literal($" ({Rows.Count})");
        if (Rows.Count == 0)
            Notice.Empty(none);
        else
            Notice.Hide();
    }
}

/// <summary>One lobby of a list.</summary>
public sealed class MiniLobbyController(CompactLobby lobby) : Component
{
    public CompactLobby Lobby => lobby;

    public void OnClick() => LobbysManager.Instance.ShowLobby(lobby);
    public void OnDeclineClicked() => LobbysManager.Instance.DeclineInvite(this);
}
