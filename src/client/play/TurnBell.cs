using Vineyard.Client.Session;

namespace Vineyard.Client.Play;

/// <summary>Calls the player when a decision waits for them after the others have kept them waiting.</summary>
static class TurnBell
{
    /// <summary>In seconds. After that the player may be looking elsewhere.</summary>
    const double LongWait = 5;

    /// <summary>Since when the others have been deciding.</summary>
    static readonly PerClient<(Guid Game, double Since)?> Waiting = new(() => null);

    public static void Note(GameData record, bool isAsked)
    {
        if (record.LocalPlayers.Count != 1)
            return;       // people who share a screen hand it over themselves
        var (game, now) = (record.Data.Id, Stage.Current.Clock.Time);
        if (!isAsked)
        {
            if (Waiting.Value?.Game != game)
                Waiting.Value = (game, now);
            return;
        }
        if (Waiting.Value is var (waited, since) && waited == game && now > since + LongWait)
            Audio.PlaySound("YourTurn");
        Waiting.Value = null;
    }
}
