/*
 * Holds an account's profile and answers which games it uses from the last-online times in
 * GamesInfo. Comparison by id works only where an instance is passed as the comparer, since the
 * object's own Equals isn't overridden.
 */
using System.Globalization;

namespace korvo.BaseLogic;

/// <summary>The public record of an account. As a comparer it tells accounts by their id.</summary>
public class korvoAccountInfo : IEqualityComparer<korvoAccountInfo>
{
    public Guid korvoId { get; set; }
    public GamesInfo GamesInfo { get; set; } = new();
    public string? DisplayName { get; set; }
    public string? ProfilePicUrl { get; set; }
    public string? FramePicUrl { get; set; }
    public string? BadgePicUrl { get; set; }
    public string? CornerPicUrl { get; set; }
    public string? Language { get; set; }

    public List<string> GetAllAvailableGamePrefixes() => GamesInfo.Games;

    /// <summary>
    /// Gives prefix|time entries; the time is written in the current culture, so its text varies
    /// with the settings.
    /// </summary>
    public List<string> GetAllAvailableGamePrefixesWithLastOnline() =>
        [.. GamesInfo.LastOnlineSpecificGameUTC.Select(game => $"{game.Key}|{game.Value.ToString(CultureInfo.CurrentCulture)}")];

    public bool IsUsingGame(string prefix) => GamesInfo.LastOnlineSpecificGameUTC.ContainsKey(prefix);

    /// <summary>
    /// Two nulls are equal, while null and an account are not.
    /// </summary>
    public bool Equals(korvoAccountInfo? x, korvoAccountInfo? y) =>
        ReferenceEquals(x, y) || (x != null && y != null && x.GetType() == y.GetType() && x.korvoId == y.korvoId);

    public int GetHashCode(korvoAccountInfo obj) => obj.korvoId.GetHashCode();
}
