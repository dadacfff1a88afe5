using BelmoraNet.OAuth2;

namespace Vineyard.Publisher.Tests;

/// <summary>What each endpoint sends, and what it refuses to.</summary>
public sealed class RequestTests : IDisposable
{
    /// <summary>
    /// Me is the path that the private rows about the user start with; public rows name a user by
    /// number or use another path. Signs is the full text expected for a login with a forbidden
    /// character. It is compared as a whole, so a change to the forbidden set or to its order must
    /// be made here too.
    /// </summary>
    const string Me = "/main/v1/user/me", Signs = "A login cannot contain item from the following set : ()#|@^*%§!?:;.,$~";
    /// <summary>
    /// The search rows expect "avatar" first in extras whatever flags are given, even None, and no
    /// entry for Partners. The same Partners flag gives "extras=partners" in the user details row.
    /// The names come in a fixed order: Features | Onlinegames is expected as
    /// "onlinegames,features".
    /// </summary>
    const Extras All = Extras.Partners | Extras.Boardgames | Extras.Onlinegames | Extras.Features;

    readonly Services s = new();

    /// <summary>
    /// Read through the services at each use, so both belong to the application that is current at
    /// that moment.
    /// </summary>
    OAuthGate G => s.Gate;
    NetworkParameters N => s.Net;

    public void Dispose() => s.Dispose();

    /// <summary>
    /// A null or empty context is expected to leave no trace in the body: Score(3, "") is sent as
    /// {'score':3}. Score(-1) still gives an object here; the row that uses it expects the refusal
    /// to come from the endpoint.
    /// </summary>
    static LeaderboardScoringInfo Score(int score, string? context = null) =>
        new LeaderboardScoringInfo.Builder().Score(score).Context(context).Build(false).Value!;

    /// <summary>
    /// Paging arguments follow three rules, which the rows keep apart. Searches, buddies and
    /// ignored users leave out an offset or limit of 0, so (2, 0) gives "?offset=2", and a search
    /// leaves out -1 as well. Awards leave out -1 but send 0, so (0, 20) gives
    /// "offset=0&amp;limit=20". Achievement lists send both numbers as they are, even
    /// "offset=-1&amp;limit=0". Don't merge these rules without changing the rows.
    /// </summary>
    [Fact]
    public void EachEndpointSendsItsVerbAddressAndBodyWithItsKindOfToken()
    {
        // E-mail and password are set here, yet the expected PUT body has neither. Other rows fix
        // further choices. An award with both an id and a tag is sent by its id, 7 rather than
        // "abc". An empty array is sent when linking partners but left out for features. A space
        // becomes "+" in a query and "%20" in a path. The search for a beginning adds a percent
        // sign to the login, so "ab" goes out as "ab%25".
        var user = new User.Builder().Name("Marta").Gender(UserGender.FEMALE).Birthday(new(1990, 3, 7)).Language(UserLanguages.de).Email("a@b.cc")
            .Password("x").Coppa(false);
        (BaseEndpoint Endpoint, string Sent)[] table =
        [
            (new GetUserDetailsEndpoint(G, N, 42, Extras.None),                    "public GET /main/v1/user/42"),
            (new GetUserDetailsEndpoint(G, N, Extras.None),                        $"private GET {Me}"),
            (new GetUserDetailsEndpoint(G, N, Extras.Features | Extras.Onlinegames), $"private GET {Me}?extras=onlinegames,features"),
            (new GetUserDetailsEndpoint(G, N, Extras.Partners),                    $"private GET {Me}?extras=partners"),
            (new UpdateUserDetailsEndpoint(G, N, user.Build(false).Value!),
                $"private PUT {Me} {{'name':'Marta','gender':'FEMALE','birthday':'1990-03-07','language':'de','coppa':false}}"),
            (new UserSignUpEndpoint(G, N, "", "pw", "a@b.cc", true),
                "public POST /main/v2/user {'password':'pw','email':'a@b.cc','newsletter':true}"),
            (new ResetPasswordEndpoint(G, N, 5),                                   "public DELETE /main/v1/user/5/password {}"),
            (new ResetPasswordEndpoint(G, N),                                      $"private DELETE {Me}/password {{}}"),
            (new EmailAndNewsletterEndpoint(G, N, null, null),                     $"private PUT {Me}/email {{}}"),
            (new UpdateEmailEndpoint(G, N, ""),                                    $"private PUT {Me}/email {{'email':''}}"),
            (new UpdateNewsletterEndpoint(G, N, false),                            $"private PUT {Me}/email {{'newsletter':false}}"),
            (new UpdateEmailAndNewsletterEndpoint(G, N, "é@b.cc", true),           $"private PUT {Me}/email {{'email':'é@b.cc','newsletter':true}}"),

            (new SearchByIdEndpoint(G, N, [3, 17], Extras.Boardgames, 20, 10),
                "public GET /main/v1/users?ids=3,17&extras=avatar,boardgames&offset=20&limit=10"),
            (new SearchByEmailEndpoint(G, N, "a+b@cc.de", Extras.Partners),        "public GET /main/v1/users?email=a%2Bb%40cc.de&extras=avatar"),
            (new SearchByPartnerEndpoint(G, N, 12, "x&y", All),
                "public GET /main/v1/users?partner=12&partner_user=x%26y&extras=avatar,boardgames,onlinegames,features"),
            (new SearchByLoginEndpoint(G, N, ["anna", "bert"], Extras.None, 0, 5), "public GET /main/v1/users?login=anna,bert&extras=avatar&limit=5"),
            (new SearchByLoginEndpoint(G, N, "ab cd", Extras.None, -1, -1),        "public GET /main/v1/users?login=ab+cd&extras=avatar"),
            (new SearchLoginsStartingWithEndpoint(G, N, "ab", Extras.None, 0, 0),  "public GET /main/v1/users?login=ab%25&extras=avatar"),

            (new GetBuddyEndpoint(G, N, 0, 0),                                     $"private GET {Me}/buddies"),
            (new GetBuddyEndpoint(G, N, 2, 0),                                     $"private GET {Me}/buddies?offset=2"),
            (new GetBuddyEndpoint(G, N, 2, 25),                                    $"private GET {Me}/buddies?offset=2&limit=25"),
            (new GetIgnoredEndpoint(G, N, 0, 25),                                  $"private GET {Me}/ignore?limit=25"),
            (new AddBuddyEndpoint(G, N, 77),                                       $"private POST {Me}/buddies/77 {{'buddyId':77}}"),
            (new RemoveBuddyEndpoint(G, N, 77),                                    $"private DELETE {Me}/buddies/77 {{'buddyId':77}}"),
            (new AddIgnoredEndpoint(G, N, 9),                                      $"private POST {Me}/ignore/9 {{'ignoredId':9}}"),
            (new RemoveIgnoredEndpoint(G, N, 9),                                   $"private DELETE {Me}/ignore/9 {{'ignoredId':9}}"),
            (new LinkUnlinkMultipleEndpoint(G, N, [], [new(12, "x")]),
                $"private PATCH {Me}/link {{'add':[],'remove':[{{'partner':12,'partner_user':'x'}}]}}"),
            (new OnlineFeatureAddRemoveMultipleEndpoint(G, N, [], ["a"]),          $"private PATCH {Me}/features {{'remove':['a']}}"),
            (new OnlineFeatureAddRemoveMultipleEndpoint(G, N, 4, ["a"], null),     "public PATCH /main/v1/user/4/features {'add':['a']}"),

            (new RecentGamesEndpoint(G, N, GameStatus.ended),                      $"private GET {Me}/lastgames?status=ended"),
            (new RecentGamesEndpoint(G, N, "../a b?c#"),                           $"private GET {Me}/lastgames/..%2Fa%20b%3Fc%23"),
            (new RecentOpponentsEndpoint(G, N),                                    $"private GET {Me}/lastopponents"),
            (new RecentOpponentsEndpoint(G, N, "alpha", GameStatus.proposed),      $"private GET {Me}/lastopponents/alpha?status=proposed"),

            (new RequestGamesEndpoint(G, N, Channel.googleplay, "en"),             "public GET /main/v3/showcase/games/googleplay/en"),
            (new RequestGamesEndpoint(G, N, Channel.googleplay, "en", GameProductTag.board), "public GET /main/v3/showcase/games/googleplay/en?tag=board"),
            (new RequestInterstitialEndpoint(G, N, Channel.macstore, "fr"),        "public GET /main/v3/showcase/interstitial/macstore/fr"),
            (new RequestBannerEndpoint(G, N, Channel.macstore, "fr"),              "public GET /main/v3/showcase/banner/macstore/fr"),

            (new GetAchievementByIdEndpoint(G, N, "alpha", 3),                     "public GET /main/v1/game/alpha/achievement/3"),
            (new GetAchievementByTagEndpoint(G, N, "alpha", "first"),              "public GET /main/v1/game/alpha/achievement/first"),
            (new GetAchievementListEndpoint(G, N, "alpha", -1, 0),                 "public GET /main/v1/game/alpha/achievements?offset=-1&limit=0"),
            (new GetAchievementListEndpoint(G, N, 2, "alpha", 0, 1),               "public GET /main/v1/game/alpha/achievements?category=2&offset=0&limit=1"),
            (new GetAchievementListEndpoint(G, N, "alpha", AchievementType.Event, 0, 1),
                "public GET /main/v1/game/alpha/achievements?type=event&offset=0&limit=1"),
            (new GetAchievementListEndpoint(G, N, 2, "alpha", AchievementType.Community, 0, 10),
                "public GET /main/v1/game/alpha/achievements?type=community&category=2&offset=0&limit=10"),
            (new GetAwardsEndpoint(G, N, 12, "alpha", null, -1, 0, 20),            "public GET /main/v1/user/12/awards?game=alpha&offset=0&limit=20"),
            (new GetAwardsEndpoint(G, N, 12, null, null, -1, -1, -1),              "public GET /main/v1/user/12/awards"),
            (new AddAwardsEndpoint(G, N, [new(7, "abc", -1, -1, null)]),           $"private POST {Me}/awards {{'achievements':[{{'achievement':7}}]}}"),
            (new RemoveAwardsEndpoint(G, N, [new("abc", 1, 2, null)]),
                $"private DELETE {Me}/awards {{'achievements':[{{'achievement':'abc','table_id':1,'info_id':2}}]}}"),

            (new GetGameDataEndpoint(G, N, "alpha"),                               $"private GET {Me}/data/alpha"),
            (new GetGameDataEndpoint(G, N, "alpha", 42),                           "public GET /main/v1/user/42/data/alpha"),
            (Set(new('é', 16), new('v', 2048)),
                $"private POST {Me}/data/alpha {{'{new string('é', 16)}':'{new string('v', 2048)}'}}"),
            (new RemoveGameDataEndpoint(G, N, "alpha", ["a", "b"]),                $"private DELETE {Me}/data/alpha ['a','b']"),

            (new LeaderboardPublishScoreForOnePeriodEndpoint(G, N, "alpha", "wins", Period.week, Score(1200, "spring")),
                $"private PUT {Me}/scores/alpha/wins/week {{'score':1200,'context':'spring'}}"),
            (new LeaderboardPublishScoreForAllPeriodEndpoint(G, N, "alpha", "wins", Score(3, "")), $"private PUT {Me}/scores/alpha/wins {{'score':3}}"),
            (new LeaderboardGetRankAndScoreEndpoint(G, N, 5, "alpha", "wins", Period.ever), "public GET /main/v1/user/5/scores/alpha/wins/ever"),
            (new LeaderboardRequestGivenGameEndpoint(G, N, "alpha", "wins", Period.day, 20, 10),
                "public GET /main/v1/game/alpha/leaderboards/wins/day?offset=20&limit=10"),
            (new FetchRankEndpoint(G, N, 5, "alpha"),                              "public GET /main/v1/user/5/rank/alpha"),
            (new FetchGameRankEndpoint(G, N, "alpha", RankingType.provisional, 0, 50), "public GET /main/v1/game/alpha/rank/provisional?offset=0&limit=50"),
        ];
        // The endpoints above are built before this test asks for any token, so their constructors
        // must not need one. Both kinds are then fetched, because the table mixes public and
        // private rows.
        s.Await<OAuthError?>(done => G.GetPublicAccessToken(done));
        s.SignIn();
        // Each request except those for a token now gets a 404 with an empty body. Only what was
        // sent matters here, so no row needs a fitting answer, and the status shows when a request
        // is over.
        s.Answers("", 404);
        s.Host.Expect("Request Failure");
        // Execute takes a different callback for endpoints with a result and those without, and
        // the rows are typed only as BaseEndpoint. The dynamic call picks the right overload at
        // run time. The null callback means that completion has to be seen from the status.
        foreach (var (endpoint, sent) in table)
        {
            ((dynamic)endpoint).Execute(null);
            // Each row has its own endpoint object, so a 404 from the row before cannot end this
            // wait. As the rows run one after another, the last request heard is then the one of
            // this row.
            s.Host.Until(() => endpoint.GetHTTPResponseStatus == 404);
            var heard = s.Server.Heard[^1];
            Assert.Equal(sent, $"{heard.Token!.Split('-')[0]} {heard.Verb} {heard.Url} {heard.Body.Replace('"', '\'')}".TrimEnd());
            // A request other than GET must name JSON in UTF-8 as its content type, even when its
            // body is just {}. A GET must have no such header.
            Assert.Equal(heard.Verb == "GET" ? null : "application/json; charset=UTF-8", heard.Headers["Content-Type"]);
        }
    }

    // Where two things are wrong, the row shows which is told first.
    [Fact]
    public void EachWrongArgumentHasItsText()
    {
        // Adding and removing awards share this beginning; the rows add the ending for null or for
        // an empty array. Most rows with several faults fix the order of the checks: the gate
        // comes before the network parameters, the e-mail before the password, and a missing score
        // before an empty game or leaderboard.
        const string achievements = "The \"achievements\" parameter (Achievements[] achievements) must";
        // One text serves both limits, and they count bytes, not letters. In UTF-8 "é" takes two
        // bytes, so 17 of them make 34 and are refused though they are fewer than 32 letters.
        const string tooLong =
            "'keyAndValue' argument cannot contain a key whose length is longer than 32 bytes or a value whose length is longer than 2048 bytes";
        (Func<object> Make, string Text)[] table =
        [
            (() => new RequestBannerEndpoint(null!, null!, default, ""),             "'oauthGate' must not be null"),
            (() => new RequestBannerEndpoint(G, null!, default, ""),                 "'networkParameters' must not be null"),
            (() => new RequestBannerEndpoint(G, N, default, ""),                     "'lang' argument cannot be null or empty"),
            (() => new UpdateUserDetailsEndpoint(G, N, null!),                       "'userDetails' parameter cannot be null."),
            (() => new UserSignUpEndpoint(G, N, "", "", "", true),                   "'email' must not be null or empty"),
            (() => new UserSignUpEndpoint(G, N, "", "", "e", true),                  "'password' must not be null or empty"),
            (() => new UpdateEmailEndpoint(G, N, null!),                             "\"email\" parameter cannot be null"),
            (() => new SearchByIdEndpoint(G, N, [], default, 0, 0),                  "'ids' parameter cannot be null or empty"),
            (() => new SearchByEmailEndpoint(G, N, "a@", default),
                "'email' parameter cannot be null or empty, and it must have a valid email format"),
            (() => new SearchByPartnerEndpoint(G, N, 1, "", default),                "'partnerUser' cannot be null or empty"),
            (() => Logins(),                                                         "Logins array cannot be null and must at least contain one item."),
            (() => Logins("a#", ""),                                                 "A login cannot be null or empty."),
            (() => Logins("anna#", "bob"),                                           "A login must be 4 characters long minimum."),
            (() => Logins("anna~"),                                                  Signs),
            (() => new SearchLoginsStartingWithEndpoint(G, N, "#", default, 0, 0),   Signs),
            (() => new SearchLoginsStartingWithEndpoint(G, N, "a", default, 0, 0),   "A login must be 2 characters long minimum."),
            (() => new LinkUnlinkMultipleEndpoint(G, N, null!, []),
                "'add' and 'remove' array cannot be null, give instead an empty array if you want to ommit this parameter"),
            (() => new OnlineFeatureAddRemoveMultipleEndpoint(G, N, [], null),
                "'featuresToAdd' and 'featuresToRemove' arguments are both optional, but both cannot be omitted"),
            (() => new RecentGamesEndpoint(G, N, ""),                                "'game' parameter cannot be null or empty"),
            (() => new RecentOpponentsEndpoint(G, N, ".."),                          "'..' cannot be part of an address"),
            (() => new GetAchievementByTagEndpoint(G, N, "", ""),                    "'game' argument cannot be null or empty"),
            (() => new GetAchievementByTagEndpoint(G, N, "g", ""),                   "'tag' argument cannot be null or empty"),
            (() => new GetAchievementListEndpoint(G, N, "", AchievementType.Null, 0, 0),  "'game' parameter cannot be null or empty"),
            (() => new GetAchievementListEndpoint(G, N, "g", AchievementType.Null, 0, 0), "'type' parameter value cannot be 'Null'"),
            (() => new GetAwardsEndpoint(G, N, 1, null, "", 0, 0, 0),                "\"game\" and \"type\" parameters can not be empty if specified"),
            (() => new AddAwardsEndpoint(G, N, null!),                               achievements + " not be null"),
            (() => new RemoveAwardsEndpoint(G, N, []),                               achievements + " at least contain one item"),
            (() => new AddAwardsEndpoint(G, N, [new()]),
                "An instance of Achievement has neither an Id nor a Tag, and thus can not be used."),
            (() => new Award("123", 1, 1, null),                                     "The \"tag\" parameter must not be only composed by digit characters"),
            (() => new SetGameDataEndpoint(G, N, "", null!),                         "'game' argument cannot be null or empty"),
            (() => new SetGameDataEndpoint(G, N, "g", new Dictionary<string, string>()), "'keyAndValue' argument cannot be null or empty"),
            (() => Set(new('é', 17), "v"),                                           tooLong),
            (() => Set("k", new('v', 2049)),                                         tooLong),
            (() => new RemoveGameDataEndpoint(G, N, "g", []),                        "'keys' argument cannot be null or empty"),
            (() => new LeaderboardPublishScoreForAllPeriodEndpoint(G, N, "", "", Score(-1)), "A score must be specified to call this endpoint"),
            (() => new LeaderboardRequestGivenGameEndpoint(G, N, "", "", default, 0, 0),  "'game' argument cannot be null or empty"),
            (() => new LeaderboardRequestGivenGameEndpoint(G, N, "g", "", default, 0, 0), "'leaderboard' argument cannot be null or empty"),
            (() => new FetchRankEndpoint(G, N, 1, ""),                               "'gameNameOrVariant' argument cannot be null or empty"),
            (() => new FetchGameRankEndpoint(G, N, "", default, 0, 0),               "'gameVariant' argument cannot be null or empty"),
        ];
        // Assert.Throws accepts exactly ArgumentException, so a derived type such as
        // ArgumentNullException fails the test. The message must match in full, which also rules
        // out passing a parameter name, since .NET would append it to the text. The rows run in
        // order while the sequences are compared, and a difference is reported with its position
        // in the table.
        Assert.Equal(table.Select(row => row.Text), table.Select(row => Assert.Throws<ArgumentException>(row.Make).Message));
    }

    /// <summary>
    /// Called without arguments it passes an empty array. The rows show that each check goes over
    /// the whole array before the next one begins: ("a#", "") is refused for the empty login, and
    /// ("anna#", "bob") for the short one, not for the sign. The search for a beginning checks the
    /// other way round: "#" is too short as well, but is refused for its sign.
    /// </summary>
    SearchByLoginEndpoint Logins(params string[] logins) => new(G, N, logins, default, 0, 0);
    /// <summary>
    /// Used on both sides of the limits. A key of 16 "é" is exactly 32 bytes and a value of 2048
    /// "v" exactly 2048 bytes, and both are sent; one letter more in either is refused.
    /// </summary>
    SetGameDataEndpoint Set(string key, string value) => new(G, N, "alpha", new Dictionary<string, string> { [key] = value });
}
