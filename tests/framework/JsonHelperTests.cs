/*
 * Checks how JsonHelper writes records to JSON and reads them back, using the small classes Plan,
 * Plant, Harvest and Round besides classes of the library. The assembly attribute names Plan, and
 * the tests expect its subclasses to come back from their $type tags as the classes they were.
 * Several tests send a record through Copy, which serializes and reads in one step, and compare
 * the result with the source. Others feed hand-written text to pin down what is refused, and with
 * which exception.
 */
using korvo.BaseLogic;
using korvo.BaseLogic.AI;
using korvo.Logic.Base.korvoMessaging;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Vineyard.Framework.Tests;

[assembly: JsonRecords(typeof(JsonHelperTests.Plan))]

namespace Vineyard.Framework.Tests;

public class JsonHelperTests
{
    public abstract class Plan
    {
        /// <summary>
        /// A public field among properties, because the test of the member order expects fields to
        /// be written ahead of them.
        /// </summary>
        public List<Plan> Next = [];
        public Plan? Inner { get; set; }
        public ulong Ticket { get; set; }
    }

    public class Plant : Plan
    {
        public int Field { get; set; }
        /// <summary>
        /// The default is not empty, so a test can tell whether reading replaces the list or adds
        /// to it.
        /// </summary>
        public List<int> Vines { get; set; } = [1, 2];
    }

    /// <summary>
    /// Adds no members, so in the JSON only the type tag tells it from other plans.
    /// </summary>
    public class Harvest : Plan;

    public class Round
    {
        public OrderedDictionary<Guid, Plan> ByPlayer { get; set; } = [];
        public List<Plan> Queue { get; set; } = [];
        /// <summary>
        /// Declared as object, so that a value of any class fits and the declared type alone
        /// refuses nothing.
        /// </summary>
        public object? Note { get; set; }
    }

    [Fact]
    public void AQueueOfMixedRecordsKeepsItsClassesAndOrder()
    {
        var round = new Round { Queue = [new Harvest(), new Plant { Field = 2, Vines = [5] }, new Harvest { Inner = new Plant() }] };

        var read = Copy(round);

        Assert.Equal(round.Queue.Select(plan => plan.GetType()), read.Queue.Select(plan => plan.GetType()));
        // Vines must read back as "5". Json.NET by default adds to a list that the constructor has
        // already filled, which would give "1,2,5" here.
        Assert.Equal((2, "5"), (((Plant)read.Queue[1]).Field, string.Join(',', ((Plant)read.Queue[1]).Vines)));
        Assert.IsType<Plant>(read.Queue[2].Inner);
    }

    [Fact]
    public void ATurnStepKeepsItsMessages()
    {
        var player = Guid.NewGuid();
        var step = new TurnStep { Actions = [new NotifyAiTakeOverMessage(player), new NotifyEndTurnMessage(player) { GameMessageNumber = 2 }] };

        var read = Copy(step);

        Assert.Equal(player, Assert.IsType<NotifyAiTakeOverMessage>(read.Actions[0]).PlayerId);
        Assert.Equal(2, Assert.IsType<NotifyEndTurnMessage>(read.Actions[1]).GameMessageNumber);
        Assert.Equal("korvo.Logic.Base.korvoMessaging.NotifyEndTurnMessage", read.Actions[1].MessageType);
        // The tag has to open the object, since Json.NET by default looks for $type ahead of the
        // other members.
        Assert.Contains("{\"$type\":\"korvo.Logic.Base.korvoMessaging.NotifyAiTakeOverMessage, korvo.BaseLogic\",", JsonHelper.Serialize(step));
    }

    [Fact]
    public void OrderedMapsKeepTheirOrder()
    {
        var round = new Round();
        for (var i = 0; i < 20; i++)
            round.ByPlayer.Add(Guid.NewGuid(), i % 2 == 0 ? new Plant { Field = i } : new Harvest());
        // Leaves a gap before one more entry is added. A map that refills gaps, as Dictionary
        // does, would put the new key fourth instead of last.
        round.ByPlayer.RemoveAt(3);
        round.ByPlayer.Add(Guid.NewGuid(), new Harvest());

        var read = Copy(round);

        Assert.Equal(round.ByPlayer.Keys, read.ByPlayer.Keys);
        Assert.Equal(JsonHelper.Serialize(round), JsonHelper.Serialize(read));
    }

    [Theory]
    [InlineData("System.IO.FileInfo, System.Private.CoreLib")]                      // any class of the platform
    [InlineData("korvo.BaseLogic.Pirate, korvo.BaseLogic")]                         // no class at all
    [InlineData("korvo.BaseLogic.TypeSwitch, korvo.BaseLogic")]                     // a class, but no record
    [InlineData("korvo.Logic.Base.korvoMessaging.NotifyEndTurnMessage, elsewhere")]
    [InlineData("korvo.Logic.Base.korvoMessaging.NotifyEndTurnMessage")]
    public void AnUnknownTagIsRefused(string tag)
    {
        // Note accepts any object, so the refusal must come from the check of the tag and not from
        // a mismatch with the member's type. The last two cases name an accepted class, but with a
        // wrong assembly or none.
        var text = "{\"Note\":{\"$type\":\"" + tag + "\"}}";

        Assert.Throws<JsonSerializationException>(() => JsonHelper.Deserialize<Round>(text));
        // Reading from a parsed JObject takes another way in than reading text, and has to refuse
        // the same tags.
        Assert.Throws<JsonSerializationException>(() => JsonHelper.Deserialize(JObject.Parse(text), typeof(Round)));
    }

    /// <summary>
    /// The tag itself is acceptable, as a turn step reads such a message back, but the class is no
    /// Plan and so cannot stand in Queue.
    /// </summary>
    [Fact]
    public void ARecordInTheWrongPlaceIsRefused() =>
        Assert.Throws<JsonSerializationException>(() => JsonHelper.Deserialize<Round>(
            """{"Queue":[{"$type":"korvo.Logic.Base.korvoMessaging.NotifyEndTurnMessage, korvo.BaseLogic"}]}"""));

    [Fact]
    public void WhatCouldNotBeReadBackIsNotWritten()
    {
        var round = new Round { Note = new Uri("https://example.org") };

        Assert.Throws<JsonSerializationException>(() => JsonHelper.Serialize(new Round { Note = new TypeSwitch() }));
        // This variant returns the exception as text instead of throwing it, so callers receive a
        // string either way.
        Assert.StartsWith("SerializePretty exception: ", JsonHelper.SerializePrettyCatchException(new Round { Note = new TypeSwitch() }));
        Assert.Contains("example.org", JsonHelper.Serialize(round));
    }

    [Fact]
    public void DeeplyNestedRecordsAreReadButNotWithoutEnd()
    {
        // 200 nested arrays must still be read, while 100,000 must end in an exception that can be
        // caught. Running out of stack would take down the whole test process.
        Assert.NotNull(JsonHelper.Deserialize<Round>(Nested(200)));
        Assert.Throws<JsonReaderException>(() => JsonHelper.Deserialize<Round>(Nested(100_000)));

        static string Nested(int depth) =>
            "{\"Note\":" + new string('[', depth) + new string(']', depth) + "}";
    }

    /// <summary>
    /// Next comes first as a field although it belongs to the base class, then Plant's own
    /// properties, then those of Plan. Ticket is written in quotes, since many JSON readers hold
    /// numbers as doubles and would round 18446744073709551615.
    /// </summary>
    [Fact]
    public void FieldsComeFirstAndOwnMembersBeforeTheBase() =>
        Assert.Equal("""{"Next":[],"Field":3,"Vines":[1,2],"Inner":null,"Ticket":"18446744073709551615"}""",
            JsonHelper.Serialize(new Plant { Field = 3, Ticket = ulong.MaxValue }));

    /// <summary>
    /// Null and text that is no number both give 0 instead of an exception, and the largest ulong
    /// must pass although it exceeds the range of long.
    /// </summary>
    [Theory]
    [InlineData("5", 5)]
    [InlineData("\"5\"", 5)]
    [InlineData("18446744073709551615", ulong.MaxValue)]
    [InlineData("null", 0)]
    [InlineData("\"many\"", 0)]
    public void UnsignedNumbersAreReadFromTextAndNumbers(string json, ulong expected) =>
        Assert.Equal(expected, JsonHelper.Deserialize<Plant>($$"""{"Ticket":{{json}}}""")!.Ticket);

    [Fact]
    public void AComputerMoveKeepsTheKindsOfItsArguments()
    {
        var move = new AIActionHolder { ActionIdentifier = "PlaceWorker", Arguments = [new List<int> { 0, 13, -1 }, 7, true] };

        Assert.True(move.IsEqual(Copy(move)));
        // Swapping the assembly name in the tags checks that a list is recognised under either
        // name of the core library.
        Assert.True(move.IsEqual(JsonHelper.Deserialize<AIActionHolder>(JsonHelper.Serialize(move).Replace("mscorlib", "System.Private.CoreLib"))));
    }

    [Fact]
    public void MissingMembersKeepTheirDefaults()
    {
        var replay = JsonHelper.Deserialize<GameReplayData>("""{"GameId":"00000000-0000-0000-0000-000000000001","Unknown":1}""")!;

        // Both flags are absent from the text, so true can only come from the defaults of
        // GameReplayData. The unknown member is passed over without an error.
        Assert.True(replay.Public && replay.Favourite);
        Assert.Empty(replay.PlayerOrder);
    }

    [Fact]
    public void SmallIdentifiersComeBack()
    {
        var settings = new JsonSerializerSettings { Converters = { new SmallGuidConverter() } };
        Guid[] ids = [Guid.Empty, Guid.Parse("fbffffff-ffff-ffff-ffff-ffffffffffff"), .. Enumerable.Range(0, 50).Select(_ => Guid.NewGuid())];

        var text = JsonConvert.SerializeObject(ids, settings);

        // The empty id shrinks to "_". The second id has the bytes ff ff ff fb ff and so on: in
        // URL-safe Base64 the first three give "____", and the next six bits, 111110, give "-".
        Assert.StartsWith("[\"_\",\"____-", text);
        Assert.Equal(ids, JsonConvert.DeserializeObject<Guid[]>(text, settings));
        // 16 bytes are 128 bits, which at 6 bits a character need 22 characters. The empty id is
        // left out because of its short form.
        Assert.All(ids[1..], id => Assert.Matches("^[A-Za-z0-9_-]{22}$", SmallGuidConverter.Encode(id)));
    }

    static T Copy<T>(T record) => JsonHelper.Deserialize<T>(JsonHelper.Serialize(record))!;
}
