namespace Vineyard.Client.Online;

static class OlderRankedQueue
{
    /// <summary>Asks for the number of games in one sentence, and says when the player doesn't wait for a fast one.</summary>
    public static void AddOlderRankedQueue(this IElement parent)
    {
        var queue = parent.AddRankedQueue();
        queue.Object.Add(new Sentences(queue));
    }

    sealed class Sentences(MatchmakingSelectManager queue) : Component
    {
        protected override void EndOfFrame()
        {
            Object.Find<Text>("Description").Words = Term("Matchmaking/Matchmaking Popup", queue.Counter.Value);
            Object.Find<Text>("FastInfo").Words = Term(queue.FastQueueToggle.On ? "Matchmaking/FastQueueInfo" : "Matchmaking/FastQueueNotJoined");
        }
    }
}
