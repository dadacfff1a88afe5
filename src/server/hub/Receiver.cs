using System.Threading.Channels;
using korvo.BaseLogic.korvoMessaging.Signals.Chat;
using Microsoft.AspNetCore.SignalR;
using Microsoft.Extensions.Logging;

namespace Vineyard.Server;

/// <summary>
/// What waits to be pushed to one connection. Nobody waits for it: when too much has gathered the connection is cut, and its player
/// catches up as after any lost one.
/// </summary>
sealed partial class Receiver
{
    const int MostWaiting = 256;

    readonly Channel<Mail> waiting = Channel.CreateBounded<Mail>(new BoundedChannelOptions(MostWaiting) { SingleReader = true });
    readonly HubCallerContext connection;
    readonly ILogger log;
    volatile TaskCompletionSource? reply;

    public Receiver(HubCallerContext connection, IClientProxy client, ILogger log)
    {
        (this.connection, this.log) = (connection, log);
        Program = connection.GetHttpContext()?.Request.Headers["Program"].ToString() ?? "";
        _ = Deliver(client);
    }

    public string Id => connection.ConnectionId;

    /// <summary>The program at the other end, if it gives itself a name.</summary>
    public string Program { get; }

    public void Take(Mail mail)
    {
        if (!waiting.Writer.TryWrite(mail))
            Cut();
    }

    /// <summary>What comes from now on goes out after the reply that is about to be written.</summary>
    public void AwaitReply() => reply = new(TaskCreationOptions.RunContinuationsAsynchronously);

    public void Replied()
    {
        var written = reply;
        reply = null;
        written?.SetResult();
    }

    public void Cut()
    {
        End();
        connection.Abort();
    }

    public void End() => waiting.Writer.TryComplete();

    async Task Deliver(IClientProxy client)
    {
        try
        {
            await foreach (var mail in waiting.Reader.ReadAllAsync())
            {
                if (reply is { } expected)
                    await expected.Task;
                await client.SendAsync(PushBatch.Method, mail.Packed);
            }
        }
        catch (Exception exception)
        {
            Failed(exception);
            Cut();
        }
    }

    [LoggerMessage(LogLevel.Error, "Messages could not be pushed")]
    partial void Failed(Exception exception);

    /// <summary>Messages that go out together, packed once for all who get them.</summary>
    public sealed class Mail(List<korvoMessageBase> messages)
    {
        readonly Lazy<NewMessagesSignal> packed = new(() => PushBatch.Pack(messages));

        public NewMessagesSignal Packed => packed.Value;
    }
}
