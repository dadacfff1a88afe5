using korvo.Logic.QLN;
using Vineyard.Client.Menus;
using Vineyard.Client.Session;

namespace Vineyard.Client.Frontend;

/// <summary>Goes on with the saved game that was played last. It is there only when there is one.</summary>
sealed class ContinueButton : Component, IRefreshedPart
{
    LocalGame? last;

    public required Button Button { private get; init; }
    public required Text Info { private get; init; }
    /// <summary>The roosters on the fence, by seat. Those of the game's players are seen.</summary>
    public IReadOnlyList<SceneObject> Roosters { private get; init; } = [];

    public async Promise Refresh()
    {
        Show(null);
        var games = await LocalGames.ReadAllGames(most: 1);
        if (!Destroyed)
            Show(games.FirstOrDefault());
    }

    protected override void OnAdded() => Button.Clicked += () => _ = MenuManager.Instance.ReloadGame(last!.Summary.Id, local: true, last.File);

    void Show(LocalGame? game)
    {
        (last, Button.Object.Active) = (game, game != null);
        foreach (var (seat, rooster) in Roosters.Index())
            rooster.Active = seat < (game?.Summary.Players!.Count ?? 0);
        if (game?.Summary is { GameState: CompactGameState state, Players: { } players })
            Info.Words = Term("MainMenu/ContinueInfo", state.RoundIndex + 1, players.Count);
    }
}
