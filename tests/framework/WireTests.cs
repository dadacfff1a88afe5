/*
 * Checks what travels between programs as text or bytes: wrapped texts, signals, pushed messages
 * and access tokens. Mostly a value is written, read back and compared with the start, while
 * damaged input has to end in an exception. Filled serves the record test by building objects
 * through reflection, with Known supplying a concrete class where a type is abstract. The tests
 * share only Id and Known, and none of them changes either.
 */
using System.Buffers.Text;
using System.Collections;
using System.Text;
using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging;
using korvo.BaseLogic.korvoMessaging.Signals;
using korvo.BaseLogic.PlayEvents;
using korvo.Logic.Base.korvoMessaging;
using Newtonsoft.Json;

namespace Vineyard.Framework.Tests;

public class WireTests
{
    static readonly Guid Id = Guid.NewGuid();
    static readonly Type[] Known = [.. JsonHelper.KnownRecords];

    /// <summary>
    /// The wrap starts with two little-endian numbers, the text's length in UTF-8 bytes and the
    /// length of the stored block. In "aäc" the ä takes two bytes, so both are 4 for three
    /// characters.
    /// </summary>
    [Theory]
    [InlineData("", "0000000000000000")]
    [InlineData("abc", "0300000003000000616263")]
    [InlineData("aäc", "040000000400000061C3A463")]
    public void AShortTextIsWrappedAsItIs(string text, string wrap)
    {
        Assert.Equal(wrap, Convert.ToHexString(ZipHelper.ZipText(text)));
        Assert.Equal(text, ZipHelper.UnzipText(Convert.FromHexString(wrap)));
    }

    [Fact]
    public void ALongTextShrinksAndHasALimit()
    {
        var text = new string('a', 100_000);
        var wrap = ZipHelper.ZipText(text);

        // Eight bytes of header and at least one of content. The limit applies to the unwrapped
        // text and is inclusive: 100,000 passes, 99,999 doesn't.
        Assert.InRange(wrap.Length, 9, 1000);
        Assert.Equal(text, ZipHelper.UnzipText(wrap, limit: 100_000));
        Assert.Throws<InvalidDataException>(() => ZipHelper.UnzipText(wrap, limit: 99_999));
        // The header announces a text of 3 bytes but a block of 5, and the block is taken as plain
        // text in full.
        Assert.Equal("abcde", ZipHelper.UnzipText(Convert.FromHexString("03000000050000006162636465")));
    }

    [Theory]
    [InlineData("00000000000000")]          // no whole header
    [InlineData("0300000004000000616263")]  // more announced than there is
    [InlineData("FFFFFFFF03000000616263")]
    [InlineData("03000000FFFFFFFF616263")]
    [InlineData("FFFFFF0303000000616263")]  // three bytes can't stand for that many
    [InlineData("0500000003000000206162")]  // a sound block, of two bytes
    public void ADamagedWrapIsRefusedBeforeMemoryIsReserved(string wrap)
    {
        // Counted per thread, so tests running beside this one don't disturb it. The megabyte
        // allowed covers the hex conversion and the exception, but not a buffer for the 67,108,863
        // bytes that FFFFFF03 announces.
        var before = GC.GetAllocatedBytesForCurrentThread();
        Assert.Throws<InvalidDataException>(() => ZipHelper.UnzipText(Convert.FromHexString(wrap)));
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 1 << 20);
    }

    [Fact]
    public void EveryRecordComesBackWithAllThatWasSetInIt()
    {
        Type[] bases = [typeof(IkorvoSignal), typeof(korvoMessageBase), typeof(IkorvoApiCommand), typeof(IkorvoApiCommandV2), typeof(EmptyApiReply)];
        // Generic records can't be created without type arguments, so closed examples are added by
        // hand below. A new record that derives from one of the bases is covered without a change
        // here.
        var records =
            typeof(ZipHelper).Assembly.GetTypes().Where(type => type is { IsAbstract: false, IsGenericType: false } && bases.Any(type.IsAssignableTo));
        foreach (var type in records.Concat([typeof(ListSignal<GameEtagPointer>), typeof(MyGamesReplySignal<DummyGame>), typeof(DivisionRanking)]))
        {
            // Filled avoids default values, so a property that gets lost in reading changes the
            // second text.
            var text = JsonHelper.Serialize(Filled(type, depth: 0));
            Assert.Equal(text, JsonHelper.Serialize(JsonHelper.Deserialize(text, type)));
        }
    }

    [Fact]
    public void APackedSignalShowsNothingButItsContent()
    {
        // C starts with a value, so the null after Unpack shows that an old one doesn't travel
        // inside the content.
        var (signal, logged) = (new SetProfileNameAndImageSignal("Ada", "qln_1") { GameId = Id, C = [1] }, "");
        var packed = signal.Pack(JsonHelper.Serialize, line => logged = line);

        Assert.True(packed is { NewName: null, C: not null } && packed.GameId == Guid.Empty);
        Assert.True(packed.Unpack() is { NewName: "Ada", NewImage: "qln_1", C: null } unpacked && unpacked.GameId == Id);
        Assert.Equal($"{signal.GetType().FullName}\n{JsonHelper.Serialize(signal)}", logged);
    }

    [Fact]
    public void APushLeavesOutAMissingNumberAndDrawsItsIdsAnew()
    {
        korvoMessageBase[] messages = [new NotifyHeartbeatMessage(), new NotifyEndTurnMessage(Id) { GameMessageNumber = 4 }];
        var (first, second) = (PushBatch.Unpack(PushBatch.Pack(messages)), PushBatch.Unpack(PushBatch.Pack(messages)));

        // Json.NET gives null for a missing key but a token for a JSON null, so this proves the
        // key absent. The assignment further down writes such a JSON null, which must read the
        // same.
        Assert.Null(first[0]["GameMessageNumber"]);
        Assert.True(PushBatch.Read(first[1]) is NotifyEndTurnMessage { GameMessageNumber: 4 } end && end.PlayerId == Id);
        // The same two message objects are packed twice and yield four ids, so the ids can't come
        // from the objects.
        Assert.Equal(4, first.Concat(second).Select(element => PushBatch.Read(element)!.MessageID).Distinct().Count());

        first[1]["GameMessageNumber"] = null;
        Assert.Null(PushBatch.Read(first[1])!.GameMessageNumber);
        first[1]["MessageType"] = typeof(DummyGame).FullName;
        Assert.Null(PushBatch.Read(first[1]));
    }

    /// <summary>
    /// Callers can rely on one family of exceptions, whether a type tag, the Base64 content or a
    /// reference back to the enclosing signal is at fault.
    /// </summary>
    [Theory]
    [InlineData("""{"Signals":[{"$type":null}]}""")]
    [InlineData("""{"C":"?"}""")]
    [InlineData("""{"$id":"1","Signals":[{"$ref":"1"}]}""")]
    public void WhatIsWrongWithATextIsAReadError(string text) => Assert.ThrowsAny<JsonException>(() => JsonHelper.Deserialize<EndTurnSignal>(text));

    [Fact]
    public void NoticesOfNewGamesFindTheOwnSeatAndTheOthers()
    {
        var (own, other) = (new korvoAccountInfo { korvoId = Id }, new korvoAccountInfo());
        var found = new MatchMakedGameCreatedStreamMessage(Id, new() { korvoId = Id }, [other, own], 60, "qln", new EmptyAdditionalGameData(), false);
        Assert.Equal((1, other, true), (found.OwnPlayerIndex, found.OtherPlayerInfo, found.NewMatchMakingSystem));

        // Names are found by id and not by place: the creator's id belongs to the second entry, so
        // the creator is Ada.
        var invitation =
            new NotifyCustomTwoPlayerGameCreated("qln", Id, Id, [new() { Name = "Bob" }, new() { Id = Id, Name = "Ada" }], new EmptyAdditionalGameData());
        Assert.Equal(("Ada", "Bob"), (invitation.CreatorName, invitation.InviteeName));
    }

    [Fact]
    public void ATokenTellsItsAccountAndItsEnd()
    {
        var claims = $$"""{"exp":2147483647,"korvouserid":"{{Id}}"}""";
        var token = Read($"{Part("{}")}.{Part(claims)}.AAAA");
        Assert.Equal((Id, new DateTime(2038, 1, 19, 3, 14, 7, DateTimeKind.Utc)), (token.korvoId, token.ExpiresOn));

        // In turn: no third part, a third part of a length impossible in Base64, a header that
        // isn't JSON, and claims without account and end.
        string[] damaged =
            [$"{Part("{}")}.{Part(claims)}", $"{Part("{}")}.{Part(claims)}.A", $"{Part("x")}.{Part(claims)}.AAAA", $"{Part("{}")}.{Part("{}")}.AAAA"];
        Assert.All(damaged, text => Assert.ThrowsAny<Exception>(() => Read(text)));

        static string Part(string json) => Base64Url.EncodeToString(Encoding.UTF8.GetBytes(json));
        static TokenInfo Read(string text) => TokenInfo.From(new() { access_token = text });
    }

    /// <summary>A value in which nothing that can be set has its default.</summary>
    static object? Filled(Type type, int depth)
    {
        // A nullable property gets a value of its underlying type, as null would be its default.
        type = Nullable.GetUnderlyingType(type) ?? type;
        // The text looks like a date with an offset because Json.NET may turn such strings into
        // dates, which would then be written differently.
        if (type == typeof(string) || type == typeof(Guid))
            return type == typeof(Guid) ? Id : "2020-01-02T03:04:05+01:00";
        if (type == typeof(DateTime) || type == typeof(TimeSpan))
            return type == typeof(DateTime) ? DateTime.UnixEpoch : TimeSpan.FromHours(25.5);
        if (type == typeof(PlayGroup))
            return new PlayGroup(Id, Id, 4, PlayGroupAccessMode.Public);
        if (type == typeof(Tuple<Guid, Guid>))
            return Tuple.Create(Id, Id);
        if (type.IsEnum || type.IsPrimitive)
            return type.IsEnum ? Enum.ToObject(type, 1) : Convert.ChangeType(1, type, null);
        if (type.IsArray)
            return Array.CreateInstanceFromArrayType(type, 2);
        // Ends the recursion for types that contain themselves. Simple values are dealt with
        // above, so they are filled at any depth.
        if (depth > 5)
            return null;

        var concrete = type.IsAbstract ? Known.FirstOrDefault(type.IsAssignableFrom) : type;
        var value = concrete == null ? null : Activator.CreateInstance(concrete);
        // A key keeps the depth of its map, as one level more could turn it into null, which a
        // dictionary refuses. Collections that are neither map nor list stay empty, and a type
        // without a known class gives null.
        if (value is IDictionary map)
            map.Add(Filled(type.GenericTypeArguments[0], depth)!, Filled(type.GenericTypeArguments[1], depth + 1));
        else if (value is IList list)
            list.Add(Filled(type.GenericTypeArguments[0], depth + 1));
        else if (value is not IEnumerable)
            foreach (var property in concrete?.GetProperties().Where(property => property.CanWrite && property.PropertyType != typeof(object[])) ?? [])
                property.SetValue(value, Filled(property.PropertyType, depth + 1));
        return value;
    }
}
