namespace korvo.BaseLogic;

/// <summary>
/// The chess clock of online games: what is left of a turn plus an increment, at most the turn time,
/// is the time for the player's next turn. Games on one device have no clock.
/// </summary>
public static class TurnTimeHelper
{
    public static void SetPlayerTimeQuota(IBaseGameBase game, Guid activePlayer) =>
        SetPlayerTimeQuota(game.MetaGameInfos, activePlayer, DateTime.UtcNow);

    public static void SetPlayerDueTime(IBaseGameBase game, Guid player) =>
        SetPlayerDueTime(game.MetaGameInfos, player, DateTime.UtcNow);

    internal static void SetPlayerTimeQuota(MetaGameInfos infos, Guid activePlayer, DateTime now)
    {
        if (!HasClock(infos))
            return;

        var left = Utc(infos.PlayerDueTimes[activePlayer]) - now;
        if (left < TimeSpan.Zero)
            left = TimeSpan.Zero;

        var quota = left + infos.AdditionalTimePerTurn;
        infos.PlayerTurnTimeQuotas[activePlayer] = quota > infos.TimeForTurn ? infos.TimeForTurn : quota;
    }

    internal static void SetPlayerDueTime(MetaGameInfos infos, Guid player, DateTime now)
    {
        if (HasClock(infos))
            infos.SetNextTurnDueTimeNew(player, now + infos.PlayerTurnTimeQuotas[player]);
    }

    static bool HasClock(MetaGameInfos infos) => infos.GameType is not (GameType.Local or GameType.Tutorial);

    static DateTime Utc(DateTime time) =>
        time.Kind == DateTimeKind.Local ? time.ToUniversalTime() : DateTime.SpecifyKind(time, DateTimeKind.Utc);
}
