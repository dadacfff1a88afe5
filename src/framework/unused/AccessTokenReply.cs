namespace korvo.BaseLogic;

/// <summary>An access token, or why there is none.</summary>
public class AccessTokenReply
{
    public string? Error { get; set; }
    public string? AccessToken { get; set; }
}
