using Newtonsoft.Json;

namespace Vineyard.Server;

/// <summary>All that the server knows of a player, except what they sign in with.</summary>
sealed class Account
{
    /// <summary>What everybody may see.</summary>
    public korvoAccountInfo Info { get; set; } = new();

    public bool AcceptedEula { get; set; }
    public bool AcceptedPrivacyPolicy { get; set; }
    public bool AcceptedTermsOfUse { get; set; }

    public bool LookingForGame { get; set; }

    /// <summary>The newest that any program of theirs has known.</summary>
    public int Rules { get; set; } = GameLogicController.NewestVersion;

    /// <summary>When they were last here, by the time of the games.</summary>
    public DateTime? Seen { get; set; }

    /// <summary>How the push service of a phone knows them.</summary>
    public string? PushClientId { get; set; }

    public PlayerRank Rank { get; set; } = Ranking.NewPlayer();
    public Statistics Statistics { get; set; } = new();
    public List<string> Achievements { get; set; } = [];
    public List<LocalAiStatistics> LocalResults { get; set; } = [];

    [JsonIgnore]
    public Guid Id => Info.korvoId;

    public PlayerIdNamePic Seat() => new() { Id = Id, Name = Info.DisplayName, ImageUrl = Info.ProfilePicUrl };

    public void SeenAt(DateTime now, DateTime gameTime)
    {
        Info.GamesInfo.LastOnlineGlobalUTC = Info.GamesInfo.LastOnlineSpecificGameUTC[GameServer.Prefix] = now;
        Seen = gameTime;
    }

    /// <summary>Adds games against computers on the player's own device to the row of the same opponents.</summary>
    public void AddLocalResults(LocalAiStatistics more)
    {
        if (LocalResults.Find(more.Equals) is not { } row)
        {
            LocalResults.Add(more);
            return;
        }
        row.Games += more.Games;
        row.Won += more.Won;
        row.Highscore = Math.Max(row.Highscore, more.Highscore);
    }
}
