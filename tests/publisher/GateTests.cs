/*
 * Checks how the OAuth gate obtains, shares, stores and gives up tokens, and how endpoints wait
 * for them. The server in Services records requests in Heard, so the tests can count grants and
 * look at what was sent. Restart stands for a new program start with the stored values kept, which
 * is how refresh tokens and keys are tested. Where a test sets Server.Script, that function
 * decides the reply to a request, and returning null leaves the usual reply in place.
 */
using BelmoraNet.OAuth2;
using BelmoraNet.Utils;

namespace Vineyard.Publisher.Tests;

public sealed class GateTests : IDisposable
{
    readonly Services s = new();

    public void Dispose() => s.Dispose();

    RequestGamesEndpoint Games() => new(s.Gate, s.Net, Channel.steam, "en");

    [Fact]
    public void AllWhoWaitShareOneRequestAndHearInOrderThoughOneFails()
    {
        List<int> heard = [];
        s.Host.Expect("a faulty completion");
        s.Gate.GetPublicAccessToken(_ => heard.Add(1));
        s.Gate.GetPublicAccessToken(_ => throw new InvalidOperationException("a faulty completion"));
        // While a request is under way the call returns a number by which this one waiting caller
        // can be cancelled.
        var cancelled = s.Gate.GetPublicAccessToken(_ => heard.Add(-1));
        s.Gate.GetPublicAccessToken(_ => heard.Add(2));
        s.Gate.GetPublicAccessToken(_ => heard.Add(3));
        Assert.True(s.Gate.CancelAccessTokenRequest(cancelled!.Value));
        s.Settle();
        // With a valid token at hand the callback runs before the call returns, so there is
        // nothing to cancel and the result is null.
        Assert.Null(s.Gate.GetPublicAccessToken(_ => heard.Add(4)));
        Assert.Equal([1, 2, 3, 4], heard);
        Assert.Single(s.Grants);
    }

    [Fact]
    public void ThreeRequestsAtOnceCauseOneGrantAndAnAbortedOneIsNeverSent()
    {
        var (done, aborted) = (0, Games());
        for (var i = 0; i < 3; i++)
            Games().Execute((products, _) => done += products == null ? 0 : 1);
        // If the aborted request completed after all, done would jump to 100; Settle below gives
        // it time to do so.
        aborted.Execute((_, _) => done = 100);
        aborted.Abort();
        s.Host.Until(() => done >= 3);
        s.Settle();
        // Four requests were heard: one grant and three game lists.
        Assert.Equal((3, 1, 4), (done, s.Grants.Count(), s.Server.Heard.Count));
    }

    [Fact]
    public void EachGrantHoldsExactlyItsFieldsAndTheLogNothingSecretOrPersonal()
    {
        s.Run(Games());
        s.SignIn();
        s.Restart();
        s.PrivateToken();
        s.Run(new UserSignUpEndpoint(s.Gate, s.Net, StandIn.Login, StandIn.Password, StandIn.Email, true));
        s.Run(new SearchByEmailEndpoint(s.Gate, s.Net, StandIn.Email, Extras.None));

        const string client = $"client_id=vineyard client_secret={StandIn.Secret}";
        // The form keys are sorted, so their order in the body is irrelevant. The ampersand in the
        // password must arrive as part of the value, which it does only if the form is encoded.
        // The later endpoints add no fourth grant.
        Assert.Equal(
            [$"{client} grant_type=client_credentials", $"{client} grant_type=password password=ripe&ready username=marta",
                $"{client} grant_type=refresh_token refresh_token=refresh-2"],
            s.Grants.Select(grant => string.Join(' ', grant.Form.AllKeys.Order().Select(key => $"{key}={grant.Form[key]}"))));
        Assert.All(s.Grants,
            grant => Assert.Equal(("no-cache", "application/x-www-form-urlencoded"), (grant.Headers["Cache-Control"], grant.Headers["Content-Type"])));
        Assert.All(s.Server.Heard, request => Assert.Matches(@"^Vineyard/1\.0\.0 \w+/ Vineyard\.Scene/[\d.]+$", request.Headers["User-Agent"]));
        Assert.Contains("[Info][OAuthGate.receiver] Authentication successful", s.Logged);
        Assert.Contains("[Info][Endpoint.User.SignUp.sender] Sending Request", s.Logged);
        // Both values set by the user and the prefixes of the issued tokens are searched for in
        // the whole log.
        Assert.DoesNotMatch("stand-in|ripe|marta|(refresh|private|public)-", s.Logged);
        Assert.NotEqual(StandIn.Secret, s.Net.ClientSecret);
    }

    [Fact]
    public void AnExpiredPlayerTokenDoesNotBreakAPublicRequest()
    {
        // With a negative life the player's token has already expired when it arrives, so the game
        // list needs a public one. That is the second grant, and the second list reuses it.
        s.Server.PrivateLife = -1;
        s.SignIn();
        Assert.NotNull(s.Run(Games()).Result);
        Assert.NotNull(s.Run(Games()).Result);
        Assert.Equal(("public-2", 2), (s.Server.Heard[^1].Token, s.Grants.Count()));
    }

    /// <summary>
    /// The last value tells whether the stored refresh token survives. Only a body with the error
    /// invalid_grant deletes it, even under status 200; an empty 401, another error, an empty error
    /// text or unreadable content may be temporary and leave it in place.
    /// </summary>
    [Theory]
    [InlineData(401, """{"error":"invalid_grant","status":401}""", false)]
    [InlineData(401, "", true)]
    [InlineData(503, "<html>down for a moment", true)]
    [InlineData(429, """{"error":"slow down"}""", true)]
    [InlineData(200, """{"error":"invalid_grant","status":400}""", false)]
    [InlineData(200, """{"error":""}""", true)]
    [InlineData(200, "<html>", true)]
    [InlineData(0, "no answer", true)]
    public void AFailedRefreshShowsTheLoginAndOnlyARefusalDeletesTheToken(int status, string body, bool kept)
    {
        s.SignIn();
        s.Restart();
        s.Server.Script = _ => StandIn.Reply.Text(status, body);
        // Status 0 stands for no connection at all, so the server is shut down before the refresh.
        if (status == 0)
            s.Server.Dispose();
        var shown = 0;
        s.Gate.SetShowLoginUI(() => shown++);
        s.Gate.SetSSOHandler((_, _, abort) => abort());
        s.Host.Expect("Private access token failure");
        Assert.Equal(("Abort", 1, kept, null), (s.PrivateToken()?.error, shown, s["RefreshToken"] != null, s.Gate.AccessToken));
    }

    [Theory]
    [InlineData("/main/v2/oauth/token")]
    [InlineData("/main/v1/user/me")]
    public void AfterLogOutALateReplyStoresNothing(string late)
    {
        s.SignIn();
        s.Restart();
        // Holds the chosen reply back until after the log-out. The two cases stop the sequence at
        // the token itself and at the user details that follow it.
        using var release = new ManualResetEventSlim();
        // Signing in has already called these addresses, so the wait below must skip the earlier
        // requests.
        var before = s.Server.Heard.Count;
        s.Server.Script = request =>
        {
            if (request.Url.StartsWith(late, StringComparison.Ordinal))
                release.Wait();
            return null;
        };
        OAuthError? told = null;
        s.Gate.GetPrivateAccessToken(error => told = error);
        // Logging out before the request has reached the server would test a cancelled request
        // rather than a late reply.
        s.Host.Until(() => s.Server.Heard.Skip(before).Any(request => request.Url.StartsWith(late, StringComparison.Ordinal)));
        s.Gate.LogOut();
        release.Set();
        s.Settle();
        Assert.Equal(("Abort", null, null, null), (told?.error, s["RefreshToken"], s.Gate.AccessToken, s.Gate.UserDetails));
    }

    [Fact]
    public void ANewVersionKeepsThePlayerSignedInAndADamagedStoreIsNoToken()
    {
        s.SignIn();
        var (token, key) = (s["RefreshToken"], s["key"]);
        Assert.StartsWith("sealed ", key);
        foreach (var version in (string[])["1.1.0", "2.0.7"])
        {
            s.Restart(version);
            Assert.Equal("refresh-1", s.Gate.RefreshToken);
        }
        // The stored text has changed across the versions although it still opens to the same
        // token, and the key below has stayed the same.
        Assert.NotEqual(token, s["RefreshToken"]);
        Assert.Null(s.PrivateToken());
        Assert.Equal((7, key), (s.Gate.UserDetails!.UserId, s["key"]));
        Assert.Equal("/main/v1/user/me?extras=partners,boardgames,onlinegames,features", s.Server.Heard[^1].Url);

        // Without a usable key the stored token cannot be read and counts as absent, so a handler
        // is required again; a fresh sign-in must then work.
        s["key"] = "damaged";
        s.Restart();
        Assert.Null(s.Gate.RefreshToken);
        Assert.StartsWith("SetSSOHandler() must be called first", Assert.Throws<ArgumentException>(() => s.Gate.GetPrivateAccessToken(null)).Message);
        s.SignIn();
    }

    [Fact]
    public void ASignInSucceedsThoughTheDetailsDoNotCome()
    {
        s.Host.Expect("Request Failure").Expect("Unable to retreive the UserDetails");
        // This answer applies to the user details and not to the token request, since the sign-in
        // still gets its token.
        s.Answers("", 500);
        s.SignIn();
        Assert.Equal((true, null), (s.Gate.HasPrivateToken, s.Gate.UserDetails));
    }

    [Fact]
    public void TheSecretGoesNeitherOverPlainHttpNorAfterARedirect()
    {
        using var other = new StandIn();
        s.Host.Expect("Public access token failure");
        // A 307 asks the client to repeat the same method and body at the new address, which would
        // pass the secret on. The redirect must therefore come back as an error.
        s.Server.Script = _ => new(307, Location: other.Address + "/main/v2/oauth/token");
        Assert.Equal(307, s.Run(Games()).Error!.status);
        Assert.Empty(other.Heard);

        s.Restart(host: "http://publisher.example");
        Assert.Equal("insecure_host", s.Run(Games()).Error!.GetOAuthError!.error);
        // A host name without a scheme gets https.
        Assert.Equal("https://httpd.example", new NetworkParameters { RestAPIHostName = "httpd.example" }.GetApiBaseUrl());
    }

    [Fact]
    public void ATokenThatWouldSplitAHeaderIsNone()
    {
        s.Host.Expect("Public access token failure");
        // A line break in a token would start a new header line when the token is sent, so the
        // whole reply is rejected and the game list is not requested.
        s.Server.Script = _ => StandIn.Reply.Json(200, new { access_token = "good\r\nX-Injected: 1", expires_in = 60, scope = "public" });
        Assert.Equal("invalid_response", s.Run(Games()).Error!.error);
        Assert.Single(s.Server.Heard);
    }

    [Fact]
    public void ASecondRootGoesAndAnotherProgramsSecretLeavesNoGate()
    {
        // The first core stays the instance, and the newcomer is destroyed at once.
        var second = CoreApplication.AddTo(s.Host.Stage.Root, s.Core.Host, s.Net);
        Assert.Equal((true, s.Core), (second.Destroyed, CoreApplication.Instance));
        s.Host.Expect("can't be deciphered");
        // The secret is encrypted under a different phrase; the core still starts, but without a
        // gate.
        s.Restart(secret: StringCipher.Encrypt(StandIn.Secret, "another"));
        Assert.Null(s.Core.OAuthGate);
    }
}
