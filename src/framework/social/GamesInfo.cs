namespace korvo.BaseLogic;

/// <summary>When an account was last online, over all and in each game.</summary>
public class GamesInfo
{
    public Dictionary<string, DateTime> LastOnlineSpecificGameUTC { get; set; } = [];
    public DateTime LastOnlineGlobalUTC { get; set; }

    /// <summary>The prefixes of the games that the account plays.</summary>
    public List<string> Games => [.. LastOnlineSpecificGameUTC.Keys];

    public void SetLastOnline(string identifier)
    {
        LastOnlineSpecificGameUTC[identifier] = DateTime.UtcNow;
        LastOnlineGlobalUTC = DateTime.UtcNow;
    }
}
