/*
 * Checks the server at the level of bytes and messages: how packed signals survive JSON, how
 * damaged requests and uploads are refused, in which order replies and pushes are written, and
 * which pictures can be fetched. Tests that act as a player get one from Join and work through its
 * Hub or its Token. Data is the folder on disk where they lay out files beforehand or look
 * afterwards for what was kept.
 */
using System.Buffers.Binary;
using System.Formats.Nrbf;
using System.Net;
using System.Net.WebSockets;
using System.Text;
using System.Text.Json;
using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging;
using korvo.BaseLogic.korvoMessaging.Signals;
using Microsoft.AspNetCore.SignalR.Client;

namespace Vineyard.Server.Tests;

/// <summary>What the server does besides games and accounts, and what it does with bytes that make no sense.</summary>
public class WireTests : ServerTest
{
    [Fact]
    public void EveryPackedSignalPassesTheHubsOwnJson()
    {
        // The types come from KnownRecords, so a signal that is added there is tested without a
        // change here. Activator needs a constructor without parameters on each.
        foreach (var type in JsonHelper.KnownRecords.Where(typeof(IkorvoSignal).IsAssignableFrom))
        {
            var packed = (IkorvoSignal)Activator.CreateInstance(type)!;
            (packed.C, packed.GamePrefix) = ([1, 2], "qln");
            // The run-time type is passed both ways, because serializing by the interface would
            // write the interface's members alone. Both sides are compared as JsonHelper's text,
            // so the contents of C count and not which array holds them.
            Assert.Equal(JsonHelper.Serialize(packed), JsonHelper.Serialize(JsonSerializer.Deserialize(JsonSerializer.Serialize(packed, type), type)));
        }
    }

    [Fact]
    public async Task ADamagedRequestIsRefusedAndTheConnectionStays()
    {
        // The bomb is two numbers of 4 bytes and then 20,000 zeros: the second number agrees with
        // what follows, while the first claims 5,000,000.
        var ada = await Join();
        var bomb = new byte[20_008];
        BinaryPrimitives.WriteInt32LittleEndian(bomb, 5_000_000);
        BinaryPrimitives.WriteInt32LittleEndian(bomb.AsSpan(4), 20_000);
        var foreign = ZipHelper.ZipText("""{"Signals":[{"$type":"System.IO.FileInfo, System.IO.FileSystem"}]}""");

        // With two dollar signs a value needs doubled braces, so the single ones stay plain JSON.
        // This text is valid and holds 1000 empty signals.
        var crowd = ZipHelper.ZipText($$"""{"Signals":[{{string.Join(',', Enumerable.Repeat("{}", 1000))}}]}""");

        // Missing, unreadable and readable but unacceptable contents must all end in the same
        // message.
        foreach (var content in new[] { null, [1, 2, 3], bomb, foreign, ZipHelper.ZipText("null"), ZipHelper.ZipText(new(' ', 5_000_000)), crowd })
            await Refused("The request can't be read.", ada.Hub.InvokeAsync<EmptySignal>("EndTurn", new EndTurnSignal { C = content }, Patience));
        // The same connection is used once more: had a refusal closed it, this call would fail.
        await ada.Call("Heartbeat");
    }

    [Fact]
    public async Task APushIsWrittenAfterTheReplyOfItsCall()
    {
        // A bare socket is used instead of the hub client, since the order in which messages
        // arrive on the wire is what counts here.
        var ada = await Join();
        using var socket = new ClientWebSocket();
        socket.Options.SetRequestHeader("Authorization", "Bearer " + ada.Token!.AccessToken);
        await socket.ConnectAsync(new(Address.Replace("http", "ws") + "/core"), Patience);
        await Send("""{"protocol":"json","version":1}""");
        // Reads past the handshake's answer and a first push, so that the next read doesn't stop
        // at that one.
        await ReadUntil(PushBatch.Method);

        // The invocationId below is what makes the hub answer the call. The pattern then wants
        // that id before the push, and (?s) lets it match across line breaks.
        var request = JsonSerializer.Serialize(new JoinQueueSignal { GameRequestCount = 1 }.Pack());
        await Send($$"""{"type":1,"invocationId":"1","target":"JoinQueue","arguments":[{{request}}]}""");
        Assert.Matches($"(?s)invocationId.*{PushBatch.Method}", await ReadUntil(PushBatch.Method));

        // SignalR's JSON protocol ends each message with the character 1E, the handshake too.
        Task Send(string message) => socket.SendAsync(Encoding.UTF8.GetBytes(message + '\u001e'), WebSocketMessageType.Text, true, Patience);

        async Task<string> ReadUntil(string word)
        {
            // One receive may bring part of a message or several at once. Reading goes on until
            // the word has come and the text ends at the end of a message.
            var (text, buffer) = ("", new byte[8192]);
            while (!text.Contains(word) || !text.EndsWith('\u001e'))
                text += Encoding.UTF8.GetString(buffer, 0, (await socket.ReceiveAsync(buffer, Patience)).Count);
            return text;
        }
    }

    [Fact]
    public async Task ABugReportIsJoinedAndKeptUnlessItIsTooLarge()
    {
        var ada = await Join();
        var report = new ReportBugSignal { BugReport = "The grapes are gone", ZippedJsonLocalGame = Noise(9000) };
        // The hub answers with the number of bytes it has joined, which must be the length of the
        // packed report.
        Assert.Equal(report.Pack().C!.Length, await Upload(report.Blocks()));

        // One byte above the limit is enough to be refused. After both refusals the first report
        // must still be the single one kept, with no partial file left behind.
        await Refused("The report is too large.", Upload(Noise(BugReports.Largest + 1).Chunk(ReportBugSignal.BlockSize)));
        await Refused("The request can't be read.", Upload([[1, 2, 3]]));
        var kept = Assert.Single(Data.GetFiles("*.report", SearchOption.AllDirectories));
        Assert.Equal(report.Pack().C, await File.ReadAllBytesAsync(kept.FullName, Patience));
        Assert.Empty(Data.GetFiles("*.part", SearchOption.AllDirectories));

        Task<int> Upload(IEnumerable<byte[]> blocks) => ada.Hub.InvokeAsync<int>("StreamBug", blocks.ToAsyncEnumerable(), Patience);

        // Random bytes hardly shrink when packed, so the report stays large. The fixed seed gives
        // the same bytes on each run.
        static byte[] Noise(int size) => new Random(1).GetItems<byte>([.. Enumerable.Range(0, 256).Select(value => (byte)value)], size);
    }

    [Fact]
    public async Task PicturesAreServedFromTheirFolderAlone()
    {
        // The secret lies in Data itself, two folders above pictures/assets, which is just where
        // the path with two steps up would lead.
        var badges = Data.CreateSubdirectory("pictures/assets/badges").FullName;
        await File.WriteAllBytesAsync(Path.Combine(badges, "new.png"), [1], Patience);
        await File.WriteAllBytesAsync(Path.Combine(badges, "old.png"), [2], Patience);
        await File.WriteAllBytesAsync(Path.Combine(Data.FullName, "secret.png"), [3], Patience);
        using var http = new HttpClient { BaseAddress = new(Address) };

        Assert.Equal([1], await http.GetByteArrayAsync("/assets/badges/new.png", Patience));
        // The slashes are written as %2F because the client would otherwise resolve the dots
        // itself and the server would not get to see them.
        Assert.Equal(HttpStatusCode.NotFound, (await http.GetAsync("/assets/..%2F..%2Fsecret.png", Patience)).StatusCode);

        var (early, late) = (DateTime.UnixEpoch, DateTime.UtcNow.AddDays(1));
        // New.png is newer than its 1970 stamp and is listed; old.png has a stamp of tomorrow and
        // is not. The path to the secret also has the early stamp, so its age can't be why it is
        // left out.
        var listing = JsonHelper.Serialize(new[] { ("assets/badges/new.png", early), ("assets/badges/old.png", late), ("assets/../../secret.png", early) });
        using var request =
            new HttpRequestMessage(HttpMethod.Get, "/assets/getallmodified.php") { Content = new FormUrlEncodedContent([new("timeStamps", listing)]) };
        var reply = await (await http.SendAsync(request, Patience)).Content.ReadAsStreamAsync(Patience);
        // The reply is a string array in .NET's binary format, with names that no longer start
        // with assets/.
        Assert.Equal(["badges/new.png"], ((SZArrayRecord<string>)NrbfDecoder.Decode(reply)).GetArray());
    }

    [Fact]
    public async Task TheBenchmarkEchoesWithoutAToken()
    {
        // No access token is configured on this connection, unlike the socket above, which sends
        // one in its header.
        await using var hub = new HubConnectionBuilder().WithUrl(Address + "/benchmark").Build();
        await hub.StartAsync(Patience);
        Assert.Equal("Echo", (await hub.InvokeAsync<Envelope>("Benchmark", new Envelope { Message = "Echo" }, Patience)).Message);
    }
}
