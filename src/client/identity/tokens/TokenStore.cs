using System.Text.Json;
using Vineyard.Client.Network;

namespace Vineyard.Client.Identity;

/// <summary>The device's token record.</summary>
public sealed record TokenInfo(string? AccessToken, string? RefreshToken, DateTimeOffset ExpiresOn, Guid korvoId)
{
    /// <summary>Keeps the tokens out of any log.</summary>
    public override string ToString() => $"{korvoId} until {ExpiresOn:O}";
}

/// <summary>
/// Keeps the one token record, sealed in the preferences for the server that gave it. That of a throw-away account never reaches the disk.
/// </summary>
public sealed class TokenStore
{
    public const string Key = "token";

    static readonly TimeSpan Margin = TimeSpan.FromSeconds(30);
    static readonly JsonSerializerOptions AnyCase = new() { PropertyNameCaseInsensitive = true };

    readonly Options<LoginOptions> options;
    readonly Options<ConnectionOptions> connection;
    readonly Func<DateTimeOffset> now;
    bool onDisk;
    /// <summary>The record that the disk has, while another program holds the key to it.</summary>
    string? shut;

    public TokenStore(Options<LoginOptions> options, Options<ConnectionOptions> connection, Func<DateTimeOffset> now)
    {
        (this.options, this.connection, this.now) = (options, connection, now);
        if (!options.Value.AlwaysNewUser && PPrefs.HasKey(Key))
            Load(PPrefs.GetString(Key));
    }

    public TokenInfo? Record { get; private set; }

    /// <summary>By how much the device's clock is ahead of the server's, as far as a token of this run has told.</summary>
    TimeSpan ahead;

    /// <summary>Null when it has expired, or is about to.</summary>
    public string? AccessToken()
    {
        if (shut is { } stored)
            Load(stored);
        return Record?.ExpiresOn > now() - ahead + Margin ? Record.AccessToken : null;
    }

    /// <summary>Null only without a record.</summary>
    public string? RefreshToken() => Record == null ? null : Record.RefreshToken ?? "";

    public void SaveToken(TokenInfo record)
    {
        if (Record == null)
            onDisk = !options.Value.AlwaysNewUser;
        if (onDisk)
            PPrefs.SetString(Key, Secrets.Seal(JsonSerializer.Serialize(record), Giver));
        (Record, shut) = (record, null);
    }

    /// <param name="life">What the server says that a new token has.</param>
    public void SaveNew(TokenInfo record, TimeSpan life)
    {
        if (life > TimeSpan.Zero)
            ahead = now() - (record.ExpiresOn - life);
        SaveToken(record);
    }

    /// <summary>The access token serves no more. The refresh token stays.</summary>
    public void Expire()
    {
        if (Record is { RefreshToken.Length: > 0 })
            SaveToken(Record with { ExpiresOn = default });
        else
            Clear();
    }

    public void Clear()
    {
        if (Record == null ? !options.Value.AlwaysNewUser : onDisk)
            PPrefs.DeleteKey(Key);
        (Record, shut) = (null, null);
    }

    string Giver => connection.Value.IdentitySettings.TokenGiver;

    void Load(string stored)
    {
        var own = Secrets.Open(stored, Giver);
        shut = own == null && Secrets.IsSealed(stored) && !Secrets.HasKey ? stored : null;
        if (shut != null)
            return;
        try
        {
            // Older versions sealed it for no server. They would have gone on with this one.
            Record = JsonSerializer.Deserialize<TokenInfo>(own ?? Secrets.Open(stored) ?? stored, AnyCase);
        }
        catch (JsonException)
        {
            Db.LogWarning("TokenInfo could not be deserialized. It may be another server's.");
        }
        onDisk = true;
        if (Record != null && own == null)
            SaveToken(Record);
    }
}

public static class TokenStoreDebug
{
    /// <summary>Takes effect at the next start.</summary>
    public static void DeleteToken()
    {
        PPrefs.DeleteKey(TokenStore.Key);
        Db.LogAlways("The next start will find no token.");
    }
}
