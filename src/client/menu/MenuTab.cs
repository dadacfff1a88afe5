namespace Vineyard.Client.Menus;

/// <summary>The signs of the list of running games, by the numbers under which they are remembered.</summary>
public enum GamesFilter { Ranked, Casual, Local, Tournaments, Events }

/// <summary>The places of the main menu: first the row of the game, then the row of the player. The front page counts as NewGame2.</summary>
public enum MenuTab
{
    NewGame1, NewGame2, NewGame3, RunningGames, Tutorial, Options, DLC, Credits,
    Profile, Messages, MoreGames, BelmoraMoreGames,
    Lobbys,
}
