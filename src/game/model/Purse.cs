namespace korvo.Logic.QLN;

/// <summary>What a player counts in numbers, or what changes of it.</summary>
public readonly record struct Purse(int Coins, int Points, int Income)
{
    public static Purse Of(Player player) => new(player.Lira, (int)player.Score, player.ResidualPayment);

    public static Purse operator -(Purse after, Purse before) =>
        new(after.Coins - before.Coins, after.Points - before.Points, after.Income - before.Income);
}
