/*
 * Checks figures worked out from what a player holds: score, free wine places, field values and
 * the worker to propose, and also how Statistics are combined. The tests write straight into the
 * player's arrays and lists and then ask for the result. Wine arrays are indexed by value, so
 * RedWines[3] is the red wine of value 3. The fixture is made anew for each test case.
 */
using static korvo.Logic.QLN.SpecificCardType;

namespace korvo.Logic.QLN.Tests;

public class PlayerTests
{
    readonly RulesFixture game = new();

    Player Player => game[0];

    [Fact]
    public void PointsRankBeforeLiraWineAndGrapes()
    {
        Action<Player>[] fromWeakToStrong =
        [
            _ => { },
            player => player.RedGrapes[9] = true,
            player => player.SparklingWines[7] = true,
            player => player.Lira = 1,
            player => player.Score = 1,
        ];
        // Each gain is applied alone to a new player, so the values compare one kind of holding
        // with the next.
        var values = fromWeakToStrong.Select(gain =>
        {
            var player = PlayerController.CreatePlayer("", Guid.Empty, game.Game);
            gain(player);
            return player.ScorePlayer();
        }).ToList();

        // Distinct makes the check strict: two equal scores would shorten the expected list.
        Assert.Equal(values.Distinct().Order(), values);
    }

    /// <summary>
    /// The comparison is exact to the last bit. Floating-point sums are rounded at each addition,
    /// so regrouping or reordering the terms in ScorePlayer changes the result, though the formula
    /// stays the same.
    /// </summary>
    [Fact]
    public void EveryPeerAddsUpToTheSameLastDigit()
    {
        Player.Lira = 3;
        Player.RedWines[3] = Player.RedWines[5] = Player.BlushWines[5] = Player.RedGrapes[2] = Player.WhiteGrapes[5] = true;

        Assert.Equal(0.031306999999999995, Player.ScorePlayer());       // in any other order 0.031307
    }

    /// <summary>
    /// Red up to 3 finds 3 and 2 taken and gives 1. Sparkling up to 8 finds 8 and 7 taken and gives
    /// 0, not 6, as sparkling wine has no lower place. A type without places of its own gives 0
    /// too.
    /// </summary>
    [Theory]
    [InlineData(WineType.Red, 3, 1)]
    [InlineData(WineType.White, 9, 9)]
    [InlineData(WineType.Blush, 5, 4)]
    [InlineData(WineType.Sparkling, 8, 0)]
    [InlineData(WineType.Sparkling, 9, 9)]
    [InlineData(WineType.Any, 9, 0)]
    [InlineData((WineType)(-1), 9, 0)]
    public void AWineTakesTheHighestFreePlaceUpToItsValue(WineType type, int value, int place)
    {
        Player.RedWines[2] = Player.RedWines[3] = Player.BlushWines[5] = Player.SparklingWines[7] = Player.SparklingWines[8] = true;

        Assert.Equal(place, Player.HighestRoomForWineUpToValue(type, value));
        Assert.Equal(5, Player.TotalWines());
    }

    /// <summary>
    /// With both supports one hidden vine counts 2 and 2. Two such vines would come to 4 and 4, but
    /// are cut to 3 and 2, five in all. Without supports, three vines share out as 1 and 2.
    /// </summary>
    [Theory]
    [InlineData(1, false, false, 1, 0)]
    [InlineData(3, false, false, 1, 2)]
    [InlineData(1, true,  false, 1, 1)]
    [InlineData(1, true,  true,  2, 2)]
    [InlineData(2, true,  true,  3, 2)]     // no more than the field holds
    [InlineData(6, false, false, 3, 3)]     // but at least one each
    public void HiddenVinesCountByWhatTheSupportsAllow(int vines, bool trellis, bool irrigation, int red, int white)
    {
        Player.FieldsVine[0].AddRange(Enumerable.Repeat(V_Unknown, vines));
        Player.Buildings[(int)StructureType.Trellis] = trellis;
        Player.Buildings[(int)StructureType.Irrigation] = irrigation;

        Assert.Equal(
            (red, white),
            (Player.TotalFieldColorValue(game.Game, 0, CrushedType.Red), Player.TotalFieldColorValue(game.Game, 0, CrushedType.White)));
    }

    [Fact]
    public void FieldsOfEqualValueCountForEachColour()
    {
        Player.FieldsVine = [[V_Pinot], [V_Sangiovese], [V_Sangiovese, V_Malvasia]];

        Assert.Equal(3, Player.TotalDuplicatedColorValues(game.Game));      // red 1 1 1, white 1 0 1
        Assert.Equal(2, Player.DifferentVineTypesInField(2));
    }

    /// <summary>
    /// The index points into AvailableWorkers, with -1 for an empty supply. Normal is preferred to
    /// Chef and Chef to Grande, wherever they stand in the list.
    /// </summary>
    [Theory]
    [InlineData(-1)]
    [InlineData(0, WorkerType.Grande)]
    [InlineData(1, WorkerType.Grande, WorkerType.Chef)]
    [InlineData(2, WorkerType.Grande, WorkerType.Chef, WorkerType.Normal)]
    public void TheLeastSpecialWorkerIsProposed(int index, params WorkerType[] workers)
    {
        Player.AvailableWorkers = [.. workers.Select(type => new Worker { WorkerType = type })];

        Assert.Equal(index, Player.GetSuggestedWorkerIndex());
    }

    [Fact]
    public void AFinishedGameIsAddedToThePlayersRecord()
    {
        var past = new Statistics { FilledWineOrders = 3, WonMatches = 4, HighestELOScore = 1500, CurrentELOScore = 1400 };
        // Orders add up, 3 + 2 = 5, with the 2 also kept as the last game's figure. The best
        // rating stays 1500, while the current one becomes 1450: it comes from the new game's
        // HighestELOScore, not from its CurrentELOScore of 7.
        var record = (Statistics)past.Combine(past, new Statistics { FilledWineOrders = 2, HighestELOScore = 1450, CurrentELOScore = 7 });

        Assert.Equal((5, 2), (record.FilledWineOrders, record.FilledWineOrdersLastGame));
        Assert.Equal((1500, 1450), (record.HighestELOScore, record.CurrentELOScore));
        Assert.Equal((4, false), (record.WonMatches, record.WonLastGame));
    }
}
