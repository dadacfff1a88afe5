/*
 * Puts news of a game into the outbox for the friends of its players, when it starts and when it
 * ends.
 */
namespace Vineyard.Server;

/// <summary>Tells those who aren't at the table what their friends play, and of a friend's new rank.</summary>
sealed class FriendNews(Friends friends)
{
    public void GameStarted(StoredGame game, Outbox outbox) => TellBystanders(game, outbox,
        new NotifyGameWithFriendsStarted { GameStartTime = game.Began, PlayerIds = game.People, GameType = game.SetUp.GameType.ToString() });

    public void GameEnded(StoredGame game, Outbox outbox)
    {
        TellBystanders(game, outbox, new NotifyGameWithFriendsEnded
        {
            GameEndTime = game.Ended, PlayerIds = game.People, WinnerId = game.Winner, GameType = game.SetUp.GameType.ToString(),
        });
        // A game without rating results gives an empty loop. Unlike the other news, this also goes
        // to friends who were at the table.
        foreach (var rating in game.Record.EloMatchResults?.FindAll(rating => rating.RankName != rating.RankNameOld) ?? [])
            foreach (var friend in friends.Of(rating.AccountId))
                outbox.Tell(friend, new NotifyFriendEloRankChanged { ChangeTime = game.Ended, MatchResult = rating });
    }

    void TellBystanders(StoredGame game, Outbox outbox, korvoMessageBase news)
    {
        // Except also drops duplicates: if A and B play and both have C as a friend, C is told
        // once, and A and B aren't told.
        foreach (var friend in game.People.SelectMany(friends.Of).Except(game.People))
            outbox.Tell(friend, news);
    }
}
