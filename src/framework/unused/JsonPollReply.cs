using Newtonsoft.Json.Linq;

namespace korvo.BaseLogic;

/// <summary>A batch of server messages, not yet read into their classes.</summary>
public class JsonPollReply
{
    public List<JObject>? Msgs { get; set; }
}
