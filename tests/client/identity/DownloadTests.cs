/*
 * Checks the picture cache and the command client against a running TestServer. A test lays
 * pictures in the server's folder with Offer, or queues replies with Answer, starts a request and
 * drives it to its end through the visit. What went over the wire is then read from
 * server.Requests, and what was kept from the cache folder on disk. The first test replaces the
 * visit to play a restart on the same server.
 */
using korvo.BaseLogic;
using Microsoft.AspNetCore.Http;
using SkiaSharp;
using Vineyard.Client.Identity;
using Vineyard.Client.Network;

namespace Vineyard.Client.Tests.Identity;

/// <summary>The cache of pictures and the REST client.</summary>
public sealed class DownloadTests : IDisposable
{
    readonly TestServer server = new();
    Visit visit;

    public DownloadTests() => visit = Visit.Online(server);

    /// <summary>
    /// Looks at picture requests alone, in the order of their arrival, so other traffic does not
    /// disturb the lists.
    /// </summary>
    IEnumerable<string> Downloads => server.Requests.Select(request => request.Path).Where(path => path.EndsWith(".png", StringComparison.Ordinal));

    static IEnumerable<string?> Cached => Directory.GetFiles(Path.Combine(UserData.Folder, "CloudAssets", "badges")).Select(Path.GetFileName).Order();

    public void Dispose()
    {
        visit.Dispose();
        server.Dispose();
    }

    [Fact]
    public void APictureIsDownloadedOnceUntilTheServerHasANewerOne()
    {
        var (gold, silver) = (Offer("gold.png"), Offer("silver.png"));
        // Both requests start before either is awaited, and they must share one texture and one
        // download. The capital G is asked for as gold.png.
        var (first, second) = (CloudAssetRepository.GetTexture2D("badges/Gold"), CloudAssetRepository.GetTexture2D("badges/Gold"));
        Assert.Same(visit.Await(first), visit.Await(second));
        Assert.True(Arrives("badges/silver"));
        Assert.Equal(["/assets/badges/gold.png", "/assets/badges/silver.png"], Downloads);

        // A new visit plays the restart. Gold arrives and Downloads is still empty, so the picture
        // came from disk and the request list began anew.
        visit.Dispose();
        visit = Visit.Online(server, visit.Me, signedIn: false);
        Assert.True(Arrives("badges/gold"));
        Assert.Empty(Downloads);

        // Against copies cached just now, silver is a day older on the server and gold a day
        // newer, so validation drops gold alone.
        File.SetLastWriteTimeUtc(silver, DateTime.UtcNow.AddDays(-1));
        File.SetLastWriteTimeUtc(gold, DateTime.UtcNow.AddDays(1));
        var check = CloudAssetRepository.ValidateCache();
        visit.Until(() => check.IsCompleted);
        Assert.Equal(["silver.png"], Cached);
    }

    [Fact]
    public void WhatIsMissingDamagedOrNamedOutOfTheFolderIsRejected()
    {
        Assert.All(["../x", "badges/../../x", "/tmp/x", @"badges\..\..\x", "x?y", "a:b"], name => Assert.False(Arrives(name)));
        Assert.Empty(Downloads);

        // Nothing is offered yet; then a good file is overwritten with text. Neither failure may
        // be remembered, since the last request has to succeed.
        Assert.False(Arrives("badges/gold"));
        File.WriteAllText(Offer("gold.png"), "no picture");
        Assert.False(Arrives("badges/gold"));
        Assert.Empty(Cached);
        Offer("gold.png");
        Assert.True(Arrives("badges/gold"));
    }

    [Fact]
    public void ACommandIsTriedFourTimesWithGrowingWaitsAndLogsNoSecret()
    {
        ParameterHolder.Instance.DebugLog = true;
        visit.Host.Expect("Server error");
        // The fourth reply is the first good one. The three waits before it take at least 6 on the
        // stage's clock.
        Answer((503, ""), (503, """{"RefreshToken":"s3cret"}"""), (503, ""), (200, "{}"));
        var start = visit.Host.Stage.Clock.Time;
        Assert.NotNull(visit.Await(Call(new TokenByCredsApiCommand { Password = "s3cret" })).Reply);
        Assert.True(visit.Host.Stage.Clock.Time - start >= 6);

        // Yes on the panel sends the command again and takes the second reply, whose Error field
        // rejects the call in spite of status 200.
        Answer((400, """{"AccessToken":"s3cret"}"""), (200, """{"Error":"Too old"}"""));
        visit.Host.Expect("Server API Error");
        var call = Call(new CheckVersionApiCommand());
        visit.Click("YesNoPanel/Yes");
        Assert.Equal("Too old", Rejection(call));
        Assert.DoesNotContain("s3cret", JsonHelper.Serialize(Db.Entries));

        Answer((401, "Who?"), (401, ""));
        Assert.Equal("Who?", Rejection(Call(new RegisterOrLoginUserWithGoogleAccountApiCommand())));
        korvoIdentityManager.Instance.Services.Login.Value.AlwaysNewUser = true;
        korvoIdentityManager.Instance.Logout();
        Assert.Null(visit.Await(Call(new TokenByRefreshApiCommand())).Reply);

        Net.Options.Value.IdentitySettings.AccountApi = "http://127.0.0.1:1";
        Assert.Equal("No connection could be made. ", Rejection(Call(new TokenByRefreshApiCommand())));
        Assert.StartsWith("Networkerror on command: ", Rejection(Call(new CheckVersionApiCommand())));
    }

    [Fact]
    public void ARefusedTokenIsNotSentAgain()
    {
        visit.Host.Expect("Server error");
        korvoIdentityManager.Instance.Services.Login.Value.AlwaysNewUser = true;
        korvoIdentityManager.Instance.Logout();
        // The 401 makes the client fetch a new token and repeat the command. The token path is
        // outside /services, so the real server grants it.
        Answer((401, ""), (200, "{}"));
        visit.Await(Call(new CheckVersionApiCommand()));
        Assert.Equal(["/connect/token", "/services/korvoServices/CheckVersion", "/connect/token", "/services/korvoServices/CheckVersion"],
            server.Requests.Select(request => request.Path).TakeLast(4));
    }

    static Promise<ApiReplyWrapper<EmptyApiReply>> Call(IkorvoApiCommand command) =>
        WebServiceHelper.Instance.ApiCall<EmptyApiReply>(command, authorized: true);

    /// <summary>
    /// IsFulfilled turns true for a rejected promise too, so the wait ends either way; a call that
    /// resolves gives null.
    /// </summary>
    string? Rejection(Promise<ApiReplyWrapper<EmptyApiReply>> call)
    {
        string? error = null;
        call.Fail(result => error = result.ClientError);
        visit.Until(() => call.IsFulfilled);
        return error;
    }

    /// <summary>
    /// Replies are used up in order by requests under /services. One request too many makes Dequeue
    /// throw.
    /// </summary>
    void Answer(params (int Status, string Body)[] replies)
    {
        var left = new Queue<(int Status, string Body)>(replies);
        server.Intercept = async http =>
        {
            if (!http.Request.Path.StartsWithSegments("/services"))
                return false;
            (http.Response.StatusCode, var body) = left.Dequeue();
            await http.Response.WriteAsync(body);
            return true;
        };
    }

    bool Arrives(string name)
    {
        var picture = CloudAssetRepository.GetTexture2D(name);
        visit.Until(() => picture.IsFulfilled);
        return picture.IsResolved;
    }

    string Offer(string badge)
    {
        var file = Path.Combine(Directory.CreateDirectory(Path.Combine(server.Folder, "pictures", "assets", "badges")).FullName, badge);
        using var pixels = new SKBitmap(4, 4);
        File.WriteAllBytes(file, pixels.Encode(SKEncodedImageFormat.Png, 100).ToArray());
        return file;
    }
}
