using System.Buffers;
using System.Diagnostics.CodeAnalysis;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.SignalR;
using Microsoft.AspNetCore.SignalR.Protocol;
using Microsoft.Extensions.Options;

namespace Vineyard.Client.Network;

/// <summary>The hub's JSON messages. One that doesn't come to an end closes the connection before it fills the memory.</summary>
sealed class BoundedProtocol : IHubProtocol
{
    /// <summary>In bytes. The longest list of games has a tenth of it.</summary>
    public const int LongestMessage = 32 << 20;

    readonly JsonHubProtocol json = new(Options.Create(new JsonHubProtocolOptions { PayloadSerializerOptions = { PropertyNamingPolicy = null } }));

    public string Name => json.Name;
    public int Version => json.Version;
    public TransferFormat TransferFormat => json.TransferFormat;

    public bool IsVersionSupported(int version) => json.IsVersionSupported(version);
    public ReadOnlyMemory<byte> GetMessageBytes(HubMessage message) => json.GetMessageBytes(message);
    public void WriteMessage(HubMessage message, IBufferWriter<byte> output) => json.WriteMessage(message, output);

    public bool TryParseMessage(ref ReadOnlySequence<byte> input, IInvocationBinder binder, [NotNullWhen(true)] out HubMessage? message) =>
        json.TryParseMessage(ref input, binder, out message)
        || (input.Length <= LongestMessage ? false : throw new InvalidDataException("The server's message has no end"));
}
