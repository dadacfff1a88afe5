namespace Vineyard.Client.Identity;

/// <summary>The player's account id, by which screens tell the player's entries from those of others. It outlasts a logout.</summary>
public sealed class AccountInformationHolder : qvSceneSingleton<AccountInformationHolder>
{
    /// <summary>Before any sign-in it is made up, and stays the same.</summary>
    public Guid Id
    {
        get => field == Guid.Empty ? field = Guid.NewGuid() : field;
        set;
    }
}
