/*
 * Checks the ways to duplicate a Game: the copying constructor, PrivateCopy, TakePrivateCopy into
 * a game that exists already, and Restore from a copy. Most tests start from a game filled by
 * reflection and compare either values, through the JSON that Differences reads, or object
 * identity, through the parts that ChangingParts walks. The last theory plays real games instead,
 * and lets a computer play on a private copy between stretches of the live game.
 */
using System.Collections;
using korvo.BaseLogic;
using korvo.Logic.Base.korvoMessaging;
using korvo.Logic.QLN.AI;
using Newtonsoft.Json.Linq;

namespace korvo.Logic.QLN.Tests;

public class GameCopyTests
{
    readonly Game game = new FilledRecords().Create<Game>();

    /// <summary>
    /// The filler sets each bool to true, Copy included; without this reset the live game would
    /// pass for a copy itself.
    /// </summary>
    public GameCopyTests() => game.Copy = false;

    [Fact]
    public void ACopyHoldsAllButWhatBelongsToTheLiveGame()
    {
        var copy = new Game(game, deleteAllCards: false, allplayerai: false);

        // Names must come in the order in which the game is serialized. NetworkGameInfos is listed
        // by reflection, so a property added there is expected to be lost in the copy unless it is
        // named in the Except.
        Assert.Equal(
            [
                "GameMessageCount",
                "MetaGameInfos.CurrentMessageSequence", "MetaGameInfos.NextTurnDueTime",
                .. typeof(NetworkGameInfos).GetProperties().Select(member => member.Name)
                    .Except(["AdditionalGameData", "Version"]).Select(member => "NetworkGameInfos." + member),
                "RoundDescription.BooleanReply", "RoundDescription.IntegerListReply",
                "RoundDescription.IntegerListReply2", "RoundDescription.IntegerReply",
                "Copy", "StoredOfflineActions",
            ],
            Differences(game, copy));
        Assert.Same(game.AllCards, copy.AllCards);
        // The generator is the same object, so a draw on this kind of copy also moves the live
        // game on. PrivateCopy behaves differently, as tested below.
        Assert.Same(game.RandGenerator, copy.RandGenerator);
    }

    // The rules write into these: a new worker is given its kind, a messenger is set waiting and woken.
    [Fact]
    public void ACopyHasItsOwnWorkersInSuppliesAndSlots()
    {
        var copy = new Game(game, deleteAllCards: false, allplayerai: false);

        Assert.Empty(Workers(game).Intersect(Workers(copy)));

        static IEnumerable<Worker?> Workers(Game game) => game.ActionSpaces.SelectMany(space => space.WorkerFields)
            .Concat(game.Players.Values.SelectMany(player => player.StructureWorkers.Concat(player.AvailableWorkers)));
    }

    [Fact]
    public void ASearchCopyHasComputerPlayersWithoutArchives()
    {
        // The filler has made the player a computer; only after this reset does a true in the copy
        // prove that allplayerai was followed. The filler puts one player into the map, hence the
        // Single.
        game.Players.GetAt(0).Value.IsAI = false;
        var copy = new Game(game, deleteAllCards: true, allplayerai: true);
        var player = Assert.Single(copy.Players.Values);

        Assert.Null(copy.AllCards);
        Assert.True(player.IsAI);
        Assert.Null(player.ArchivedWorkersOnActionSpaces);
        Assert.Null(player.ArchivedYokeWorker);
    }

    [Fact]
    public void AReusedCopyForgetsTheWorkersOfTheGameBefore()
    {
        // The reused game begins with the filled archives, so leftovers would show. After it takes
        // over a copy made for computers, the arrays exist but each entry is null.
        var reused = game.PrivateCopy();
        reused.TakePrivateCopy(game.PrivateCopy(allplayerai: true));
        var player = reused.Players.GetAt(0).Value;

        Assert.Equal(new List<Worker>?[17], player.ArchivedWorkersOnActionSpaces);
        Assert.Equal(new Worker?[6], player.ArchivedWorkersOnStructureSpaces);
    }

    [Fact]
    public void APrivateCopySharesNothingThatAGameChanges()
    {
        // Starting at 1000 gives this game other values than the first one, so a member that
        // TakePrivateCopy fails to overwrite appears in the differences.
        var reused = new FilledRecords(1000).Create<Game>();
        reused.TakePrivateCopy(game);
        // Compared by reference, because equal content in two separate lists is fine and a shared
        // list is not.
        var own = ChangingParts(game).ToHashSet(ReferenceEqualityComparer.Instance);

        Assert.DoesNotContain(ChangingParts(game.PrivateCopy()), own.Contains);
        Assert.DoesNotContain(ChangingParts(reused), own.Contains);
        Assert.Equal(["GameMessageCount", "RandomSeed", "StoredOfflineActions"], Differences(game.PrivateCopy(), reused).Order());
    }

    [Fact]
    public void APrivateCopyDrawsTheSameNumbersWithoutTakingThem()
    {
        var copy = game.PrivateCopy();
        var drawn = copy.RandGenerator.Next();
        copy.TakePrivateCopy(game);

        Assert.Equal(drawn, copy.RandGenerator.Next());
        // The live game draws last: it still gives the number that the copy gave twice, so neither
        // copying nor the copy's draws moved its generator.
        Assert.Equal(drawn, game.RandGenerator.Next());
    }

    [Fact]
    public void ARestoredGameIsAsBeforeAndKeepsWhatTheServerRecords()
    {
        game.RoundDescription = new() { EnqueuedActions = [new EndTurnAction { KeepPlayer = true }, new DrawAction { OptionalProcessed = true }] };
        var before = Json(game);
        var copy = game.PrivateCopy();

        // The second round proves that Restore leaves the copy usable: if the restored game shared
        // a list with the copy, the clearing in this round would damage both and the comparison
        // would fail.
        for (var turn = 0; turn < 2; turn++)
        {
            game.RandGenerator.Next();
            game.Players.GetAt(0).Value.CardHand.Clear();
            game.ActionSpaces[0].WorkerFields[0] = null;
            game.MetaGameInfos.WinnerId = Guid.Empty;
            ((EndTurnAction)game.RoundDescription.EnqueuedActions[0]).KeepPlayer = false;
            game.RoundDescription.EnqueuedActions[1].OptionalProcessed = false;
            game.VineDeck.Clear();
            game.Restore(copy);

            Assert.Equal(before, Json(game), JToken.DeepEquals);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhatIsPlayedOnAPrivateCopyLeavesNoTrace(bool extended)
    {
        var live = new RulesFixture(4, GamePhase.StartPhase,
            extended ? [LorvaneOptions.ExtendedBoard, LorvaneOptions.StructureCards] : [], [WorkerType.Chef, WorkerType.Oracle]).Game;
        live.WakeUpChart.AsSpan().Clear();
        foreach (var player in live.Players.Values)
            player.IsAI = true;
        var port = PortOf(live);
        new GameLogicController().StartGame(live, port);

        // Each round plays up to 100 actions on a copy, then up to 80 on the live game, so copies
        // are taken at many stages until the live game ends.
        while (!live.MetaGameInfos.GameEnded)
        {
            // Taken before the copy is made, so that a change to the live game by PrivateCopy
            // itself would show too.
            var before = JsonHelper.Serialize(live);
            var copy = live.PrivateCopy();
            var search = PortOf(copy);
            search.InteractionPlaceWorker(copy.CurrentPlayer, false, SpecificCardType.NONE);
            for (var turn = 0; turn < 100 && !copy.MetaGameInfos.GameEnded; turn++)
                search.DoNextAction();

            Assert.Equal(before, JsonHelper.Serialize(live));
            for (var turn = 0; turn < 80 && !live.MetaGameInfos.GameEnded; turn++)
                port.DoNextAction();
        }
    }

    static AIMessageManager PortOf(Game game) => new() { game = game, Ai = new RandomAI(new SubtractiveRandom(1)) };

    static JObject Json(Game game) => JObject.Parse(JsonHelper.Serialize(game));

    /// <summary>
    /// Gives the names of the top-level JSON members that differ, and for an object goes one level
    /// down, as in "RoundDescription.IntegerReply". Players is reported whole. Only names present
    /// in the first game are visited, so the order of the arguments matters.
    /// </summary>
    static IEnumerable<string> Differences(Game game, Game copy)
    {
        var (left, right) = (Json(game), Json(copy));
        foreach (var (name, value) in left)
        {
            if (JToken.DeepEquals(value, right[name]))
                continue;
            if (value is JObject record && right[name] is JObject other && name != "Players")
                foreach (var member in record.Properties().Where(member => !JToken.DeepEquals(member.Value, other[member.Name])))
                    yield return $"{name}.{member.Name}";
            else
                yield return name;
        }
    }

    /// <summary>Every list, map and record of a game but those that are set once: steps, cards, finished years, messages and set-up.</summary>
    static IEnumerable<object> ChangingParts(object? part)
    {
        // Copies share the workers beyond the slots, on the yoke and in training, which nothing writes into.
        if (part is null or string or ValueType or QLNActionBase or QLNActionBase[] or Card or List<Card> or Worker or History
            or korvoMessageBase or IAdditionalGameData)
            yield break;

        // The part itself comes before what it holds. Visited objects aren't remembered, so the
        // parts walked here must not refer back to one another in a circle.
        yield return part;
        // Maps are tested first because they can be enumerated too: as plain lists they would give
        // key and value pairs, which are value types, and the walk would stop there without
        // reaching the values.
        var children = part switch
        {
            IDictionary map => map.Values.Cast<object?>(),
            IEnumerable list => list.Cast<object?>(),
            _ => part.GetType().GetFields().Where(field => !field.IsStatic).Select(field => field.GetValue(part))
                .Concat(part.GetType().GetProperties().Select(property => property.GetValue(part))),
        };
        foreach (var below in children.SelectMany(ChangingParts))
            yield return below;
    }
}
