namespace korvo.BaseLogic;

/// <summary>The key with which two accounts become one.</summary>
public class AccountMergeKeySet
{
    public string? Key { get; set; }
    public string? AccountName { get; set; }
}
