/*
 * Holds a single GameState, which is InMenu until ChangeState replaces it. Any state may follow
 * any other, and no event is raised. AddTopBar puts the component on a new object that fills its
 * parent.
 */
namespace Vineyard.Client.Table;

// SKELETON
#pragma warning disable CA1822
public sealed class TopPanelManager : qvSceneSingleton<TopPanelManager>
{
    public enum GameState { InGame, InMenu, GameEnded, Calculation, Skip }

    public GameState State { get; private set; } = GameState.InMenu;

    public void ChangeState(GameState state) => State = state;
    public void BackPressed() { }
    public void UpdateMessageImage(bool newMessage) { }
    public void UpdateMatchmakerImage(bool matchmaking) { }
}

public static class TopBarLayout
{
    public static TopPanelManager AddTopBar(this IElement parent) => parent.Object.Add("TopBar").Fill().Add<TopPanelManager>();
}
