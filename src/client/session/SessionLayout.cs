namespace Vineyard.Client.Session;

public static class SessionLayout
{
    /// <summary>All that runs and saves a game, without anything that shows it.</summary>
    public static MessageManager AddSession(this IElement parent)
    {
        var session = parent.Object.Add("Session");
        session.Add<GameHolder>();
        session.Add<TurnStart>();
        session.Add<AIHolder>();
        session.Add<AutoReplyManager>();
        session.Add<GameRoads>();
        session.Add<ReplayPlayer>();
        return session.Add<MessageManager>();
    }
}
