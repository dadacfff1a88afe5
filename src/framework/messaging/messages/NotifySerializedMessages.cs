using korvo.Logic.Base.korvoMessaging;

namespace korvo.BaseLogic.korvoMessaging.Messages_v2;

/// <summary>Several messages as one text.</summary>
public class NotifySerializedMessages : korvoMessageBase
{
    public string? SerializedMessages { get; set; }
}
