using korvo.BaseLogic.korvoMessaging.Signals;

namespace Vineyard.Client.Network;

/// <summary>Questions whose answers the menus show. The screens listen to <see cref="News"/>; a call that fails leaves them as they are.</summary>
public static class NetHelpers
{
    static readonly PerClient<Listeners> Listening = new(() => new());

    public static Listeners News => Listening.Value;

    public static Promise<MatchMakingRequestInfoSignal> CheckIfUserIsInRankedQueue(string gamePrefix) =>
        Net.MatchMaking.MatchMakingRequestInfo(new(gamePrefix))
            .Done(reply => News.InRankedQueue?.Invoke(reply.MatchMakingQueueRequest?.RequestedGamesCount >= 1));

    public static Promise CheckForChatMessages() => Net.Social.MyChatThreadInfosWithFriends().Done(reply => News.ChatThreads?.Invoke(reply));

    public static Promise CheckForOpenGamesWhereItIsMyTurn() =>
        Net.GameBase.MyRunningGamesWithMyTurnCount().Done(reply => News.OpenOnlineGames?.Invoke((int)reply.Integer));

    /// <summary>Brings this account's merge key.</summary>
    public static Promise<string> AccountMergeInfos()
    {
        var key = new Deferred<string>();
        var call = Net.Social.MergeKeyAsPromise();
        call.Done(reply => key.Resolve(reply.String ?? "")).Fail(() => key.RejectWith(call.Error));
        return key;
    }

    /// <summary>Reports the player as present, twice a minute, until the routine is stopped.</summary>
    public static Routine CreateReportOnlineTask(string gamePrefix)
    {
        return Stage.Current.Run(Report());

        IEnumerator<Wait> Report()
        {
            while (true)
            {
                yield return Wait.Seconds((float)ReportOnlineManager.Interval.TotalSeconds);
                if (SRManager.IsOnline)
                    Net.Social.ReportOnline(new(gamePrefix));
            }
        }
    }

    /// <summary>Add yours with +=.</summary>
    public sealed class Listeners
    {
        public Action<bool>? InRankedQueue { get; set; }
        public Action<ChatThreadInfosWithFriendsSignal>? ChatThreads { get; set; }
        /// <summary>How many online games wait for the player.</summary>
        public Action<int>? OpenOnlineGames { get; set; }
    }
}
