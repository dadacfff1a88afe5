namespace korvo.BaseLogic;

/// <summary>Lets computer players take every seat, for developers.</summary>
public static class AlwaysAIBridge
{
    public static bool AlwaysAI { get; set; }
}
