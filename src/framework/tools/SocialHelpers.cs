namespace korvo.BaseLogic;

public static class SocialHelpers
{
    /// <summary>The id of the private chat of two users, the same for both.</summary>
    public static string CalculateChatThreadIdForTwoUsers(Guid sender, Guid rec)
    {
        var (one, other) = (sender.ToString(), rec.ToString());
        return string.CompareOrdinal(one, other) >= 0 ? one + other : other + one;
    }
}
