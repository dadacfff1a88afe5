using korvo.BaseLogic.korvoMessaging.Signals;
using korvo.BaseLogic.korvoMessaging.Signals.Chat;
using korvo.Logic.Base.korvoMessaging;
using Newtonsoft.Json.Linq;

namespace korvo.BaseLogic.korvoMessaging;

/// <summary>Server messages as they are pushed: a wrapped array whose elements tell their class by "MessageType".</summary>
public static class PushBatch
{
    /// <summary>The client's method that the hub calls.</summary>
    public const string Method = "NewMessages";

    const string Number = nameof(korvoMessageBase.GameMessageNumber);

    /// <summary>Messages get fresh ids, or one that is sent again would be dropped as a duplicate. Only a stored notice keeps its own.</summary>
    public static NewMessagesSignal Pack(IEnumerable<korvoMessageBase> messages) =>
        new() { SerializedPackedMessages = ZipHelper.ZipText($"[{string.Join(',', messages.Select(Write))}]") };

    static string Write(korvoMessageBase message)
    {
        var json = JsonHelper.ToJson(message);
        if (message.GameMessageNumber != null || message.MessageID == Guid.Empty)
            json[nameof(message.MessageID)] = Guid.NewGuid();
        if (message.GameMessageNumber == null)
            json.Remove(Number);
        return JsonHelper.Serialize(json);
    }

    /// <summary>The elements stay unread, so that one that is damaged doesn't take the others with it.</summary>
    public static List<JToken> Unpack(NewMessagesSignal signal) =>
        JsonHelper.Deserialize<List<JToken>>(ZipHelper.UnzipText(signal.SerializedPackedMessages!)) ?? throw new InvalidDataException("The push is empty");

    /// <summary>An element as its message; null for a class that this program doesn't know.</summary>
    public static korvoMessageBase? Read(JToken element)
    {
        if (element is not JObject json || json[nameof(korvoMessageBase.MessageType)] is not JValue { Value: string name })
            throw new InvalidDataException("The pushed element is no message");

        return JsonHelper.FindRecord(name) is { } type && type.IsSubclassOf(typeof(korvoMessageBase))
            ? (korvoMessageBase?)JsonHelper.Deserialize(json, type)
            : null;
    }
}
