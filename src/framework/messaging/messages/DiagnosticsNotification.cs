using korvo.Logic.Base.korvoMessaging;

namespace korvo.BaseLogic.korvoMessaging;

/// <summary>Shows that pushes arrive.</summary>
public class DiagnosticsNotification : korvoMessageBase;
