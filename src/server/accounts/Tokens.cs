/*
 * Issues, renews and checks the tokens by which players are known. SignIns calls Issue after a
 * right password; from then on Refresh trades the refresh token for new access tokens. Both end in
 * Answer, which signs the access token, and Configure sets up the bearer check to accept just what
 * Answer makes. The two sides share one key and one issuer name, so they have to change together.
 */
using System.Buffers.Text;
using System.Security.Claims;
using System.Security.Cryptography;
using System.Text;
using Microsoft.AspNetCore.Authentication.JwtBearer;
using Microsoft.IdentityModel.JsonWebTokens;
using Microsoft.IdentityModel.Tokens;

namespace Vineyard.Server;

/// <summary>Access tokens are signed and not stored. Refresh tokens are random, and only their digests are stored.</summary>
sealed class Tokens(Store store, Accounts accounts, Settings settings, GameTime gameTime, TimeProvider time)
{
    const string Issuer = "vineyard";

    /// <summary>
    /// The 90 days start again with each renewal, so only a player who stays away that long has to
    /// sign in anew.
    /// </summary>
    static readonly TimeSpan AccessLife = TimeSpan.FromHours(1), RefreshLife = TimeSpan.FromDays(90);

    /// <summary>
    /// Each start offers a new random key, but the insert is ignored once there is one. Reading it
    /// back gives the stored key, so access tokens outlive a restart.
    /// </summary>
    readonly SymmetricSecurityKey key = new(store.Atomically(() =>
    {
        store.Run($"INSERT OR IGNORE INTO settings VALUES ('signing key', {RandomNumberGenerator.GetBytes(32)})");
        return store.Rows($"SELECT value FROM settings WHERE name = 'signing key'", row => (byte[])row[0])[0];
    }));

    /// <summary>
    /// Access tokens go by this clock, in Answer and in the LifetimeValidator alike; refresh tokens
    /// go by Lasting.
    /// </summary>
    long Now => time.GetUtcNow().ToUnixTimeSeconds();

    // By a clock that nobody can set: a machine that starts in the wrong year would sign everybody out for good.
    long Lasting => new DateTimeOffset(gameTime.Now).ToUnixTimeSeconds();

    public static string NewSecret() => Base64Url.EncodeToString(RandomNumberGenerator.GetBytes(32));

    /// <summary>
    /// Has no salt, so that equal input gives equal bytes and a row can be found by its digest.
    /// </summary>
    public static byte[] Digest(string secret) => SHA256.HashData(Encoding.UTF8.GetBytes(secret));

    /// <summary>
    /// Expects a principal from a token that Answer made; without the claim it throws rather than
    /// return an empty id.
    /// </summary>
    public static Guid AccountOf(ClaimsPrincipal? user) => Guid.Parse(user!.FindFirstValue(nameof(JWTToken.korvouserid))!);

    public IdentityServerTokenAnswer Issue(Guid account, string home)
    {
        var refreshToken = NewSecret();
        store.Atomically(() =>
        {
            // Expired rows are cleared here, at each new sign-in. Refresh doesn't rely on it and
            // checks the expiry itself.
            store.Run($"DELETE FROM refresh_tokens WHERE expires <= {Lasting}");
            store.Run($"""
                INSERT INTO refresh_tokens VALUES ({Digest(refreshToken)}, {account}, {Lasting + (long)RefreshLife.TotalSeconds}, {Digest(home)})
                """);
        });
        // The token itself leaves only with this reply; it can't be had back from the stored
        // digest.
        return Answer(account, refreshToken);
    }

    /// <summary>The refresh token stays the same, so that a lost reply signs nobody out.</summary>
    public IdentityServerTokenAnswer? Refresh(string refreshToken, string home) => store.Ids($"""
        UPDATE refresh_tokens SET expires = {Lasting + (long)RefreshLife.TotalSeconds}, home = {Digest(home)}
        WHERE digest = {Digest(refreshToken)} AND expires > {Lasting} RETURNING account
        """) is [var account] ? Answer(account, refreshToken) : null;

    public void Configure(JwtBearerOptions options)
    {
        // Keeps the claims under the names that the token gives them, where the handler would
        // rename some, such as sub.
        options.MapInboundClaims = false;
        // A refused caller isn't told in the response header what was wrong with the token.
        options.IncludeErrorDetails = false;
        options.TokenValidationParameters = new()
        {
            ValidIssuer = Issuer,
            ValidAudience = Issuer,
            IssuerSigningKey = key,
            ValidAlgorithms = [SecurityAlgorithms.HmacSha256],

            // The usual check has a clock of its own, and forgives five minutes.
            LifetimeValidator = (_, expires, _, _) => expires > time.GetUtcNow().UtcDateTime,
        };
        options.Events = new()
        {
            OnTokenValidated = context =>
            {
                // A signed token would hold for up to an hour after its account was deleted, so
                // the store is asked whenever one is validated.
                if (!accounts.Exists(AccountOf(context.Principal)))
                    context.Fail("The account is gone.");
                return Task.CompletedTask;
            },
        };
    }

    IdentityServerTokenAnswer Answer(Guid account, string refreshToken)
    {
        // The time is read once, so that exp is exactly 3600 seconds after nbf and agrees with
        // expires_in.
        var (now, life) = (Now, (int)AccessLife.TotalSeconds);
        var claims = new JWTToken
        {
            nbf = now, exp = now + life, auth_time = now,
            iss = Issuer, aud = [Issuer], client_id = settings.ClientId, idp = "local", scope = [Issuer], amr = ["pwd"],
            sub = account.ToString(), korvouserid = account.ToString(),
        };
        var accessToken = new JsonWebTokenHandler().CreateToken(JsonHelper.Serialize(claims), new SigningCredentials(key, SecurityAlgorithms.HmacSha256));
        return new() { access_token = accessToken, expires_in = life, token_type = "Bearer", refresh_token = refreshToken };
    }
}
