/*
 * Tests how tokens are stored, sealed and fetched, with the test itself answering on the wire. The
 * interceptor set in the constructor notes the raw body in forms and sends back answer, which a
 * test may change between requests. Stores made by NewStore are separate objects over the same
 * PPrefs, so a second one shows what was really saved. Now takes the clock's place and makes
 * expiry exact to the second.
 */
using System.Buffers.Text;
using System.Text;
using Microsoft.AspNetCore.Http;
using Vineyard.Client.Identity;
using Vineyard.Client.Network;

namespace Vineyard.Client.Tests.Identity;

/// <summary>The store, and the grants as they go over the wire to an endpoint that answers what the test says.</summary>
public sealed class TokenTests : IDisposable
{
    static readonly DateTimeOffset Now = new(2030, 5, 1, 10, 0, 0, TimeSpan.Zero);
    static readonly Guid Account = Guid.NewGuid();

    readonly Visit visit = Visit.Online(signedIn: false);
    readonly List<string> forms = [];
    (int Status, string Body) answer = (200, $$"""{"access_token":"{{Token(4102444800)}}"}""");

    public TokenTests() => visit.Server.Intercept = async http =>
    {
        using var body = new StreamReader(http.Request.Body);
        forms.Add(await body.ReadToEndAsync());
        http.Response.StatusCode = answer.Status;
        await http.Response.WriteAsync(answer.Body);
        return true;
    };

    static IdentityInstaller Services => korvoIdentityManager.Instance.Services;

    public void Dispose() => visit.Dispose();

    [Theory]
    [InlineData(30, null)]
    [InlineData(31, "access")]
    public void ATokenServesUntilHalfAMinuteBeforeItsEnd(int secondsLeft, string? usable)
    {
        // More than 30 seconds must be left: 31 serve, 30 do not. In a saved record a missing
        // refresh token reads as an empty string.
        NewStore().SaveToken(new("access", null, Now.AddSeconds(secondsLeft), Account));
        Assert.Equal((usable, ""), (NewStore().AccessToken(), NewStore().RefreshToken()));
    }

    [Fact]
    public void APlainRecordIsReadAndSealedAndWhatDoesNotOpenIsNoToken()
    {
        // The names differ in case from those written back, and still they match. Merely reading
        // the plain record replaces it by a sealed one.
        PPrefs.SetString("token", $$"""{"accesstoken":"access","refreshToken":"refresh","ExpiresOn":"2030-05-01T11:00:00+00:00","korvoId":"{{Account}}"}""");
        Assert.Equal("access", NewStore().AccessToken());
        var stored = PPrefs.GetString("token");
        Assert.Equal($$"""{"AccessToken":"access","RefreshToken":"refresh","ExpiresOn":"2030-05-01T11:00:00+00:00","korvoId":"{{Account}}"}""",
            Secrets.Open(stored, Net.Options.Value.IdentitySettings.TokenGiver));
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(Path.Combine(UserData.Folder, "secrets.key")));

        // One changed letter, a text cut short and values that are no sealed record must all give
        // null without an exception. Null means that there is no record at all.
        foreach (var damaged in new[] { stored[..20] + (stored[20] == 'A' ? 'B' : 'A') + stored[21..], stored[..15], "sealed:?", "[1]", "null", "" })
        {
            PPrefs.SetString("token", damaged);
            Assert.Null(NewStore().RefreshToken());
        }
    }

    [Theory]
    [InlineData("HTTP://LocalHost:50000/", true)]
    [InlineData("http://[::1]:50000", true)]
    [InlineData("http://127.0.0.1:50001", false)]
    [InlineData("http://192.168.1.20:50000", false)]
    public void ATokenOfAnOlderVersionStaysWithTheServerOfTheNextStart(string later, bool usable)
    {
        // The record names no server, so the first store to read it ties it to its own address.
        // Letter case, a final slash and the loopback names make no difference, but another port
        // or host gets null. The last check shows that such a refusal does not delete the record.
        PPrefs.SetString("token", Secrets.Seal($$"""{"AccessToken":"access","ExpiresOn":"2030-05-01T11:00:00+00:00","korvoId":"{{Account}}"}"""));
        Assert.Equal("access", StoreAt("http://127.0.0.1:50000").AccessToken());
        Assert.Equal(usable ? "access" : null, StoreAt(later).AccessToken());
        Assert.Equal("access", StoreAt("http://127.0.0.1:50000").AccessToken());

        static TokenStore StoreAt(string server)
        {
            Net.Options.Value = ConnectionOptions.Of(server);
            return NewStore();
        }
    }

    [Fact]
    public void AKeyThatAnotherProgramHoldsIsNotReplaced()
    {
        var (file, stored) = (Path.Combine(UserData.Folder, "secrets.key"), Secrets.Seal("refresh"));
        NewStore().SaveToken(new("access", null, Now.AddHours(1), Account));
        TokenStore early;
        using (HeldFile.Open(file))
        {
            // Forget drops the key from memory, so it must come from the held file. The failure is
            // not remembered: the same store reads its token once the file is free.
            Secrets.Forget();
            Assert.Null(Secrets.Open(stored));
            early = NewStore();
            Assert.Null(early.AccessToken());
        }
        Assert.Equal("access", early.AccessToken());
        // The text sealed at the start still opens, so the key was not replaced in the meantime.
        // Further down, a brief hold must not make opening fail.
        Assert.Equal("refresh", Secrets.Open(stored));
        Secrets.Forget();
        HeldFile.OpenBriefly(file);
        Assert.Equal("refresh", Secrets.Open(stored));
    }

    [Theory]
    [InlineData(200, """{"access_token":"e30.e30"}""", "Token must consist from 3 delimited by dot parts")]
    [InlineData(200, """{"access_token":"e30.e30.a"}""", "Illegal base64url string!")]
    [InlineData(200, """{"access_token":"e30.e30.e30"}""", "Unrecognized Guid format.")]
    [InlineData(400, """{"error":"invalid_grant"}""", """{"error":"invalid_grant"}""")]
    [InlineData(307, "", "Status Code: 307")]
    public void AFailedGrantLeavesTheOldRecord(int status, string body, string error)
    {
        // The first download gets the good default answer. Its expiry comes from the exp claim,
        // 4102444800 seconds after the start of 1970, which is the start of 2100.
        var old = Download().Value;
        Assert.Equal((2100, Account), (old.ExpiresOn.Year, old.korvoId));
        answer = (status, body);
        // The error is the parser's message, the reply's body or, with an empty body, the status
        // number. The stored record stays the very same object.
        Assert.Equal(error, Download().Error);
        Assert.Same(old, Services.Store.Record);
    }

    [Fact]
    public void NothingLeavesTheHouseUnencrypted()
    {
        Net.Options.Value.IdentitySettings.TokenEndpoint = "http://192.0.2.1/connect/token";
        Assert.EndsWith("is not a secure address.", Download().Error);
    }

    [Theory]
    [InlineData("  ", "")]
    [InlineData("a b", "&scope=a+b")]
    public void ThePlatformsGrantsSendTheirFieldsInOrder(string scope, string sent)
    {
        Net.Options.Value.IdentitySettings.Scope = scope;
        var appId = Path.Combine(UserData.Folder, "app id");
        File.WriteAllText(appId, "42\n");
        Services.GameCenterProof.AppleIdentityVerificationData =
            new() { PlayerId = "p", TeamPlayerId = "t", BundleId = "b", PublicKeyUrl = "u", Signature = "s+", Salt = "n", Timestamp = ulong.MaxValue };

        // Awaiting one grant after another fixes the order of forms. The bodies show the encoding:
        // the line end in the app id file is sent as %0A, s+ becomes s%2B, and a blank scope
        // leaves its field out.
        visit.Await(new BySteamTokenProvider(Services.Downloader, new() { Token = "ticket" }, Services) { AppIdFile = appId }.Retrieve(CancellationToken.None));
        visit.Await(Services.ByGameCenter.Retrieve(CancellationToken.None));
        visit.Await(new ByAndroidTokenProvider(Services.Downloader, new() { Token = "code" }, Services).Retrieve(CancellationToken.None));
        Assert.Equal(
        [
            "grant_type=steam&token=ticket&steam_appid=42%0A&prefix=qln" + sent,
            $"grant_type=applegamecenter&prefix=qln&playerid=p&teamplayerid=t&bundleid=b&publickeyurl=u&signature=s%2B&salt=n&timestamp={ulong.MaxValue}{sent}",
            "grant_type=googleplaygames&token=code&prefix=qln" + sent,
        ], forms);
        Assert.All(visit.Server.Requests, request => Assert.Equal("Basic " + Convert.ToBase64String("vineyard:"u8), request.Authorization));
    }

    [Fact]
    public void APhoneAsksForACodeAfterASilentSignInAndALoginEndsWhateverItsServiceDoes()
    {
        var phone = new Phone { Status = SignInStatus.NetworkError };
        NewStore().SaveToken(new("stored", null, Now.AddHours(1), Account));
        var services = new IdentityInstaller(Net.Options, () => Now, phone);
        // The platform's sign-in counts first, so its failure ends the login even with a valid
        // token stored. Once it succeeds, the stored token serves and no form is sent.
        Assert.Equal("PlayGamesPlatform.Authenticate failed: NetworkError", Login().Error);

        phone.Status = SignInStatus.Success;
        Assert.Equal((null, 0), (Login().Error, forms.Count));
        // Without a stored token the phone is asked for a code. Phone gives one only if Activate
        // was told to, so the form proves that call.
        services.Store.Clear();
        Assert.Null(Login().Error);
        Assert.Equal(["grant_type=googleplaygames&token=code&prefix=qln"], forms);

        services.Store.Clear();
        visit.Host.Expect("Broken");
        // The exception becomes the login's error, and the login after it must work again.
        phone.Broken = true;
        Assert.Equal("Broken", Login().Error);
        phone.Broken = false;
        Assert.Null(Login().Error);

        SuccessOrError Login() => visit.Await(services.LoginManager.Login(CancellationToken.None));
    }

    [Fact]
    public void WithoutAnySwitchEvenAStoredTokenIsRefused()
    {
        // The options are written before the installer is built, and an empty object names no
        // switch.
        File.WriteAllText(Path.Combine(UserData.Folder, "LoginOptions.json"), "{}");
        NewStore().SaveToken(new("stored", null, Now.AddHours(1), Account));
        var services = new IdentityInstaller(Net.Options, () => Now);
        Assert.Equal("Steam is disabled by DISABLESTEAMWORKS.", visit.Await(services.Coordinator.GetToken(CancellationToken.None)).Error);
    }

    [Fact]
    public void TheOtherPhoneGivesItsTokenOnlyAfterItsOwnerHasAgreed()
    {
        using var login = new LoginWithAmazonAuthManager(new Phone());
        List<string> heard = [];
        login.LoginOnSuccess += () => heard.Add("agreed");
        login.GetTokenOnSuccess += heard.Add;
        visit.Host.Expect("Cannot call GetToken before a successful Authorize call!");
        // This call comes before Authorize and only logs an error, so heard ends up with a single
        // token.
        login.GetToken();
        login.Authorize();
        login.GetToken();
        Assert.Equal(["agreed", "token for profile"], heard);
    }

    static TokenStore NewStore() => new(new(), Net.Options, () => Now);

    /// <summary>
    /// The claims sit in the middle part, coded as Base64Url; the outer two only make up the
    /// required three.
    /// </summary>
    static string Token(long exp) =>
        $"e30.{Base64Url.EncodeToString(Encoding.UTF8.GetBytes($$"""{"exp":{{exp}},"aud":"one","korvouserid":"{{Account}}"}"""))}.e30";

    ValueOrError<TokenInfo> Download() => visit.Await(Services.Downloader.DownloadToken(new() { ["grant_type"] = "password" }, CancellationToken.None));

    /// <summary>
    /// Plays both phone services and calls back within the call itself, so results are there when a
    /// method returns.
    /// </summary>
    sealed class Phone : IPlayGames, IAmazonAuthorization
    {
        bool hasCode;

        public SignInStatus Status { get; set; }
        public bool Broken { get; set; }

        public bool Activate(bool withServerAuthCode, bool debugLog)
        {
            hasCode = withServerAuthCode;
            return true;
        }

        public void Authenticate(Action<SignInStatus> done) => done(Status);
        public string GetServerAuthCode() => Broken ? throw new InvalidOperationException("Broken") : hasCode ? "code" : "";
        public void SignOut() { }

        public void Authorize(IReadOnlyList<string> scopes, Action success, Action<string> error, Action cancel) => success();
        public void GetToken(IReadOnlyList<string> scopes, Action<string?> success, Action<string> error, Action cancel) => success("token for " + scopes[0]);
        public void Dispose() { }
    }
}
