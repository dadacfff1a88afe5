using korvo.BaseLogic;

namespace korvo.Logic.Base.korvoMessaging;

/// <summary>Holds an error when the client is too old.</summary>
public class CheckVersionApiReply : EmptyApiReply;
