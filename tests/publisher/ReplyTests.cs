/*
 * Feeds prepared replies to the endpoints and compares the objects or errors they produce. Read
 * hands an endpoint a successful body and returns its result, while Answers sets the reply for
 * requests that a test runs itself. The expected values record the rules for missing, empty and
 * odd fields, which differ between result types. Several tests compare whole objects, so they also
 * depend on equality by content, including that of lists.
 */
namespace Vineyard.Publisher.Tests;

/// <summary>What the endpoints make of replies.</summary>
public sealed class ReplyTests : IDisposable
{
    readonly Services s = new();

    public void Dispose() => s.Dispose();

    /// <summary>
    /// The last number is the status in the error. Without a usable error in the body it is the
    /// HTTP status, so an empty error with 'status':9 still gives 400; a named error without a
    /// status gives -1, as does a lost connection. One null product or one unknown status makes the
    /// whole list unreadable.
    /// </summary>
    [Theory]
    [InlineData(404, "", "Request Failure", 404)]
    [InlineData(502, "<html>", "Request Failure", 502)]
    [InlineData(400, "{'error':'','status':9}", "Request Failure", 400)]
    [InlineData(400, "{'error':'bad','error_code':'E1'}", "bad", -1)]
    [InlineData(200, "<html>", "Unreadable response", 200)]
    [InlineData(200, "{}", "Unreadable response", 200)]
    [InlineData(200, "{'data':{'products':[null]}}", "Unreadable response", 200)]
    [InlineData(200, "{'data':{'products':[{'status':'Soon'}]}}", "Unreadable response", 200)]
    [InlineData(0, "", "No response", -1)]
    public void WhateverGoesWrongCompletesOnceWithAnError(int status, string body, string text, int told)
    {
        s.SignIn();
        s.Answers(body, status);
        if (status == 0)
            s.Server.Dispose();
        s.Host.Expect("[Endpoint.Showcase.Games.receiver]");
        var (result, error) = s.Run(new RequestGamesEndpoint(s.Gate, s.Net, Channel.steam, "en"));
        Assert.Equal((null, text, told), (result, error!.error, error.status));
    }

    [Fact]
    public void SomeRefusalsCarryDetails()
    {
        s.SignIn();
        s.Host.Expect("Request Failure");
        // One body serves both endpoints below: each converts the same error into its own detail
        // type and picks out the fields it knows.
        s.Answers("{'error':'x','error_details':{'not_owned_awards':['a'],'add':[{'partner':12,'error_details':{'conflict_login':'bob'}}]}}", 409);
        Assert.Equal(["a"], s.Run(new RemoveAwardsEndpoint(s.Gate, s.Net,
            [new(1, 1, 1, null)]))!.ToChildError<ApiResponseRemoveAwardError>()!.error_details!.not_owned_awards!);
        var link = s.Run(new LinkUnlinkMultipleEndpoint(s.Gate, s.Net, [], []))!.ToChildError<ApiResponseLinkUnlinkMultipleError>()!.error_details!.add![0];
        Assert.Equal((12, "bob"), (link.partner, link.error_details!.conflict_login));
    }

    [Fact]
    public void PagesAreFollowedOnTheRestHostOnly()
    {
        using var other = new StandIn();
        s.SignIn();
        // The reply has no link to a previous page, so Prev must be null, and the entry under
        // 'ignored' must not appear among the buddies.
        var page = s.Read(new GetBuddyEndpoint(s.Gate, s.Net, 0, 1),
            $"{{'total':2,'buddies':[{{'id':5,'login_name':'anna'}}],'ignored':[{{'id':6}}],"
            + $"'_links':{{'next':'{s.Server.Address}/more?offset=1&Email=anna&access_token=1a2b','last':'{other.Address}/x'}}}}");
        Assert.Equal((2, new BuddyOrIgnored(5, "anna"), null), (page.TotalElement, Assert.Single(page.Elements), page.Prev));

        // The list this endpoint reads is missing here, which gives an empty page rather than an
        // error.
        s.Answers("{'data':{'ignored':[{'id':6}]}}");
        Assert.Empty(s.Await<BuddyOrIgnored[]>(done => page.Next!((next, _) => done(next!.Elements))));
        // The log masks the values of the address and the token, while the request itself carries
        // them unchanged.
        Assert.Contains("/more?offset=1&Email=***&access_token=***", s.Logged);
        Assert.Equal(("/more?offset=1&Email=anna&access_token=1a2b", "private-1"), (s.Server.Heard[^1].Url, s.Server.Heard[^1].Token));

        // The last link points to another host. Following it would send the player's token there,
        // so it has to fail before anything is sent.
        s.Host.Expect("Address refused");
        Assert.NotNull(s.Await<WebError?>(done => page.Last!((_, error) => done(error))));
        Assert.Empty(other.Heard);
    }

    [Fact]
    public void AUserIsReadWithWhatIsEmptyOrOddAbsent()
    {
        // The same user is read twice below, by endpoints whose results treat empty text
        // differently.
        const string raw = """
            {'user_id':42,'login_name':'','name':'Marta','language':'fr','gender':'1','birthday':'soon','join_date':'2020-05-04T03:02:01+01:00',
             'last_post_id':null,'onlinegames':[{'game':'g','nbgames':3,'karma':4,'rankscore':1.5,'rank':6,'lastgame':''}],
             'partners':[{'partner_id':12,'partner_user_id':'x'}]}
            """;
        var user = s.Read(new GetUserDetailsEndpoint(s.Gate, s.Net, 42, Extras.None), $"{{'user':{raw}}}");
        // An empty login, an unknown gender and an unreadable birthday each become null without
        // spoiling the rest of the user.
        Assert.Equal((42, null, "Marta", UserLanguages.fr, null, null), (user.UserId, user.LoginName, user.Name, user.Language, user.Gender, user.Birthday));
        // The join date is converted to UTC: 03:02:01 at +01:00 becomes 02:02:01. A null number
        // reads as 0 and a missing flag as false, but a missing list stays null.
        Assert.Equal((new DateTime(2020, 5, 4, 2, 2, 1), 0, false, null), (user.JoinDate, user.LastPostId, user.Validated, user.Boardgames));
        Assert.Equal((new User.OnlineGame("g", 3, 4, 1.5f, 6, null, null), new User.Partner(12, "x", null)), (user.Onlinegames![0], user.Partners![0]));

        // In a search result the empty login stays an empty string.
        var found = s.Read(new SearchByIdEndpoint(s.Gate, s.Net, [42], Extras.None, 0, 0), $"{{'total':1,'users':[{raw}]}}").Elements[0];
        Assert.Equal(("", 4), (found.LoginName, found.Onlinegames![0].karma));
    }

    /// <summary>
    /// Four characters are too short for a login and five are enough; hyphen and underscore are
    /// allowed, "#" and "~" are not. Null means the field was not set and is not checked, and all
    /// faults are reported together.
    /// </summary>
    [Theory]
    [InlineData("anna", null, "LoginName length")]
    [InlineData("an#", "Al", "LoginName length, LoginName cannot, Name length")]
    [InlineData("anna~", "Marta", "LoginName cannot")]
    [InlineData("an-n_a", null, null)]
    [InlineData(null, null, null)]
    public void TheBuilderChecksLoginAndName(string? login, string? name, string? faults)
    {
        var builder = new User.Builder().LoginName(login).Name(name);
        // The third word of the reason is enough to tell the faults apart without pinning the full
        // message.
        Assert.Equal(faults,
            builder.Build(true).Error is { } errors ? string.Join(", ", errors.Select(error => $"{error.badField} {error.reason.Split(' ')[2]}")) : null);
        // Without checking, even faulty values are built, and a user without an identifier gets
        // -1.
        Assert.Equal(-1, builder.Build(false).Value!.UserId);
    }

    [Fact]
    public void RecentGamesAndAchievementsCompareTheirListsAsSets()
    {
        s.SignIn();
        // The first two games have the same players in another order and with a repeat, so they
        // must count as one; the third lacks a player and stays separate.
        var games = s.Read(new RecentGamesEndpoint(s.Gate, s.Net), """
            {'games':[{'table_id':'t','status':'ended','score':3,'other_players':[{'id':1},{'id':2}]},
                      {'table_id':'t','status':'ended','score':3,'other_players':[{'id':2},{'id':1},{'id':1}]},
                      {'table_id':'t','status':'ended','score':3,'other_players':[{'id':2}]}]}
            """);
        // Two entries remain only if the hash code ignores order and repeats just as equality
        // does.
        Assert.Equal((2, GameStatus.ended), (games.ToHashSet().Count, games[0].Status));
        var opponent =
            s.Read(new RecentOpponentsEndpoint(s.Gate, s.Net), "{'opponents':[{'id':1,'games':[{'game':'g','status':'','other_score':2,'score':3}]}]}")[0];
        // The empty status becomes null, and the record can equal this one only if its list is
        // compared by content.
        Assert.Equal(new(1, null, null, null, [new(null, "g", null, null, 2, 3)]), opponent);

        // The status is read without regard to case and the texts are compared as a set, so both
        // achievements are equal. A missing type becomes Null rather than an error.
        var achievements = s.Read(new GetAchievementListEndpoint(s.Gate, s.Net, "g", 0, 9),
            "{'achievements':[{'status':'RETIRED','texts':[{'lang':'en'},{'lang':'de'}]},{'status':'retired','texts':[{'lang':'de'},{'lang':'en'}]}]}")
                .Elements;
        Assert.Equal((AchievementStatus.Retired, AchievementType.Null), (Assert.Single(achievements.ToHashSet()).Status, achievements[0].Type));
        var award = s.Read(new GetAwardsEndpoint(s.Gate, s.Net, 1, null, null, 0, 0, 0),
            "{'awards':[{'id':7,'tag':'a1','table_id':2,'info_id':3,'awarded_utc':'2021-01-02'}]}");
        Assert.Equal(new(7, "a1", 2, 3, new(2021, 1, 2)), award.Elements[0]);
        // An award without values equals nothing, not even itself, so it cannot be found in a
        // collection by equality.
        Assert.False(new Award() is var empty && empty.Equals(empty));
    }

    [Fact]
    public void DataScoresAndRanksAreRead()
    {
        s.SignIn();
        // Only text counts as game data: the number 10 keeps its key but reads as null.
        Assert.Equal(new() { ["level"] = "3", ["coins"] = null },
            s.Read(new GetGameDataEndpoint(s.Gate, s.Net, "alpha"), "{'alpha':{'level':'3','coins':10}}"));

        // A context of 201 characters is too long, yet the unchecked build below still delivers
        // the score for the next request.
        var score = new LeaderboardScoringInfo.Builder().Score(1).Context(new('c', 201));
        Assert.Equal("Context", score.Build(true).Error![0].badField);
        var all = s.Read(new LeaderboardPublishScoreForAllPeriodEndpoint(s.Gate, s.Net, "g", "w", score.Build(false).Value!),
            "{'user':{'day':{'rank':1},'week':{'rank':2,'isNew':true},'ever':{'rank':3,'when':'2021-01-02'}}}");
        Assert.Equal((null, true, 3), (all.DailyLeaderboard.When, all.WeeklyLeaderboard.IsNew, all.ForeverLeaderboard.Rank));
        // The reply says 'isNew', but this endpoint leaves it null, unlike the one that publishes
        // scores.
        var one = s.Read(new LeaderboardGetRankAndScoreEndpoint(s.Gate, s.Net, 5, "g", "w", Period.day), "{'user':{'rank':1,'score':9,'isNew':true}}");
        Assert.Equal((1, 9, null), (one.Rank, one.Score, one.IsNew));

        var page = (LeaderboardRequestGivenGameEndpoint.GameLeaderboardPaginatedResult)s.Read(new LeaderboardRequestGivenGameEndpoint(s.Gate, s.Net, "g",
            "w", Period.day, 0, 1),
            "{'leaderboard':{'total':8,'id':'w','game':'g','period':'week','players':[{'rank':1,'id':2,'score':3,'name':'n'}]}}");
        // The period is taken from the reply: the request asked for the day and the week came
        // back.
        Assert.Equal((8, new GameLeaderboard("w", "g", Period.week, [new(1, 2, 3, null, "n", null, null)])), (page.TotalElement, page.GameLeaderboard));
        // The page and the leaderboard must not share one list, or a change to one would show in
        // the other.
        Assert.NotSame(page.Elements, page.GameLeaderboard.Players);

        // Both endpoints read this same entry, but the second result has the rank last and no
        // 'ranking', so the argument orders below differ on purpose.
        const string rank = "{'id':1,'name':'n','nbgames':2,'rank':3,'karma':4,'score':5,'ranking':'r'}";
        Assert.Equal(new(1, "n", 2, 3, 4, 5, "r"), s.Read(new FetchRankEndpoint(s.Gate, s.Net, 1, "g"), $"{{'user':{rank}}}"));
        Assert.Equal(new(1, "n", 2, 4, 5, 3), s.Read(new FetchGameRankEndpoint(s.Gate, s.Net, "g", default, 0, 1), $"{{'ranks':[{rank}]}}").Elements[0]);
    }
}
