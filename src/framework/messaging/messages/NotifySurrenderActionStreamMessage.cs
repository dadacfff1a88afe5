/*
 * Announces by SurrenderId which player gave up; the parameterless constructor leaves that id
 * empty until a deserializer or caller sets it.
 */
using korvo.Logic.Base.korvoMessaging;

namespace korvo.BaseLogic.korvoMessaging.Messages;

/// <summary>A player surrendered.</summary>
public class NotifySurrenderActionStreamMessage : korvoMessageBase
{
    public Guid SurrenderId { get; set; }
    public bool Persistent { get; set; }

    public NotifySurrenderActionStreamMessage()
    {
    }

    public NotifySurrenderActionStreamMessage(Guid surrenderid) => SurrenderId = surrenderid;
}
