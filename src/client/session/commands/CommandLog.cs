/*
 * Adds details to the log about what a command does to the game, such as phases, cards and awaited
 * players. Write checks that detailed logging is on and a game is held, then logs what Lines
 * returns for the type of the command. Awaited and Secret build the lines that depend on a list,
 * and Secret also decides whether card names may appear. Nothing here changes the game.
 */
using korvo.Logic.QLN;

namespace Vineyard.Client.Session;

/// <summary>What a log that tells all says about the course of a game, beyond the names of the commands.</summary>
static class CommandLog
{
    public static void Write(ICommand command)
    {
        // Checked before Lines is called, so that no text is built when the log is off, and Lines
        // can rely on a record.
        if (!ParameterHolder.Instance.DebugLog || GameHolder.Instance.GetCurrentGameData() is not { } record)
            return;
        foreach (var line in Lines(command, record, record.Data))
            Db.Log(line);
    }

    /// <summary>
    /// Values taken from the game are those at the moment of the call, so the phase left of the
    /// arrow is the old one only while the command has not been applied. Discards pair each card
    /// type with the index at the same place and drop negative indexes: indexes 3 and -1 log the
    /// first card only. A command without a case gives an empty array, and so no line.
    /// </summary>
    static string[] Lines(ICommand command, GameData record, Game game) => command switch
    {
        DisplayEarnCrushedCommand           => [$"Crush. Next: {MessageManager.Instance.GetNextDisplayType()?.Name}"],
        DisplayGamePhaseCommand c           => [$"GamePhase: {game.GamePhase} -> {c.GamePhase}"],
        DisplayChangeCurrentPlayerCommand c => record.LocalPlayers.Contains(c.NewPlayerId) ? [] : [$"Active Player is: {c.NewPlayerId}"],
        DisplayDrawCardsCommand c           => [$"Draw {c.Amount} {c.CardType} Cards for {c.PlayerId}", .. Secret(record, c.PlayerId, "   Draw ", c.Newcards)],
        DisplayDiscardCardsCommand c        => [.. c.CardTypes.Zip(c.Indexes).Where(card => card.Second >= 0).Select(card => $"   Discard {card.First}")],
        DisplayStealCardCommand c           => [.. Secret(record, c.StealingPlayerId, "   Steal ", [c.SpecificCardType])],
        DisplayDrawParentsCommand c         => [$"Draw Parents for {c.PlayerId} {c.MamaCard} / {c.PapaCard}"],
        DisplayParentCardsCommand c         => [$"Active Player is {c.ActiveplayerId} {c.Mamacard} / {c.Papacard}"],
        InteractionPlayerTurnCommand c      => [$"PLAYER TURN: {c.PlayerId}", .. Awaited(game, "Need End Tunr from: ")],
        InteractionEndTurnCommand           => [.. Awaited(game, "Need End Turn from: ")],
        InteractionSelectParentCommand c    => [$"SELECT PARENT {c.SelectingMamas}"],
        InteractionSelectActionCommand c    =>
            [.. Awaited(game, "Need End Turn from: "), $"Player: {c.PlayerId}", $"Phase: {game.GamePhase}", .. c.Actions.Select(one => $"Action: {one.Type}")],
        InteractionPlaceWorkerCommand c     => record.KindOf(c.PlayerId) switch
        {
            SeatKind.Computer => ["Place Worker", "Place Worker AI"],
            SeatKind.Person   => ["Place Worker", $"Place Worker Phase: {game.GamePhase} Planner: {c.Planner}"],
            _                 => ["Place Worker"],
        },
        _ => [],
    };

    /// <summary>
    /// Gives one line for each awaited player, and none when the list is empty.
    /// </summary>
    static IEnumerable<string> Awaited(Game game, string text) => game.AwaitingEndTurnFromPlayers.Select(player => text + player);

    /// <summary>Any player may read the log, so it doesn't tell what comes into the hand of a rival online.</summary>
    static IEnumerable<string> Secret(GameData record, Guid owner, string text, List<SpecificCardType> cards) =>
        record.IsLocal || record.LocalPlayers.Contains(owner) ? cards.Select(card => text + card) : [];
}
