/*
 * Moves both ranking lists together through waiting, failure and result. Init receives the
 * finished data, words the second title and fills the lists through AddRankData. If the server's
 * top list is empty, StaticRankingController supplies one from the assets, and if that is empty
 * too, the notice appears.
 */
using korvo.BaseLogic;

namespace Vineyard.Client.Profile;

/// <summary>The ten best players, and those around the shown account, whose rows stand out.</summary>
public sealed class RankingManager : qvSceneSingleton<RankingManager>
{
    const int Rows = 10;

    public required NoticedList Top10Ranks { private get; init; }
    public required NoticedList CloseRanks { private get; init; }
    public required Text CloseTitle { private get; init; }

    /// <summary>
    /// The row that stands out belongs to the shown account, which on another's profile isn't the
    /// player's own.
    /// </summary>
    public void Init(List<RankingEntry> top10, List<RankingEntry> mySegment, korvoAccountInfo shown)
    {
        var own = shown.korvoId == ProfileRepo.MyId;
        CloseTitle.Words = own ? Term("Profile/AroundYou") : Term("Profile/Around", Literal(shown.DisplayName));
        Fill(Top10Ranks, top10.Count > 0 ? top10 : StaticRankingController.Read(), Term("Profile/NobodyRanked"));
        Fill(CloseRanks, mySegment, Term(own ? "Profile/NoRanking" : "Profile/NoRankingOfOther"));

        void Fill(NoticedList list, List<RankingEntry> entries, Words nothing) =>
            list.Show(entries.Take(Rows), (rows, entry) => rows.AddRankData(entry, entry.AccountId == shown.korvoId), nothing);
    }

    /// <summary>
    /// Takes the title away too, since it may name the account shown before.
    /// </summary>
    public void Clear()
    {
        CloseTitle.Words = default;
        Top10Ranks.Wait();
        CloseRanks.Wait();
    }

    /// <summary>
    /// Both lists offer the same retry.
    /// </summary>
    public void Fail(Words why, Action tryAgain)
    {
        Top10Ranks.Fail(why, tryAgain);
        CloseRanks.Fail(why, tryAgain);
    }
}

/// <summary>A list that can ship with the game, in assets/ranking.json. It stands in while the server has nobody ranked.</summary>
static class StaticRankingController
{
    public static List<RankingEntry> Read()
    {
        try
        {
            var entries = JsonHelper.Deserialize<List<RankingEntry>>(File.ReadAllText(AssetFiles.PathOf("ranking.json"))) ?? [];
            // The order in the file decides: ranks written in it are overwritten with 1, 2, 3 and
            // so on.
            foreach (var (index, entry) in entries.Index())
                entry.Rank = index + 1;
            return entries;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or Newtonsoft.Json.JsonException)
        {
            // A missing, unreadable or malformed file is logged and counts as an empty list, so
            // the profile still opens.
            Db.LogError(e.Message);
            return [];
        }
    }
}
