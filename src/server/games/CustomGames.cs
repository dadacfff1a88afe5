/*
 * Takes a casual game from a player's wish to its start or its end before that. Create plans the
 * game and either starts it at once or saves it as inviting, with a seat and a notice for each
 * guest. Answer adds a guest to ReadyPlayers and starts the game when nobody is missing; a
 * refusal, Withdraw and Expire all lead to Drop. Whatever changes a saved invitation first takes
 * the game's lock and then loads the game, so that two answers can't overwrite each other.
 */
using korvo.BaseLogic.korvoMessaging.Messages;
using korvo.Logic.QLN.AI;
using Newtonsoft.Json;

namespace Vineyard.Server;

/// <summary>Casual games by invitation. One starts when the last invited player accepts, and is dropped when one declines.</summary>
sealed class CustomGames(Store store, GameStore stored, Games games, Accounts accounts, Friends friends, Notices notices)
{
    /// <summary>
    /// 14 * 24 * 60 is 20160 minutes, the two weeks that the refusal in Plan speaks of.
    /// </summary>
    const int MostSeats = StoredGame.MostSeats, MostMinutes = 14 * 24 * 60;

    /// <summary>Gives the game's id; the empty one when the creator has too many games.</summary>
    public Guid Create(Guid creator, CustomGameDescription wish, Outbox outbox) => store.Atomically(() =>
    {
        if (!HasRoom(creator, outbox))
            return Guid.Empty;

        var game = Plan(creator, wish);
        var invited = game.People.FindAll(person => person != creator);
        // Those who stay in ReadyPlayers needn't be asked. Answer adds the others one by one.
        game.Record.ReadyPlayers!.RemoveAll(invited.Contains);
        // With nobody but computers beside the creator there is no answer to wait for.
        if (invited.Count == 0)
            return games.Start(game, outbox).Id;

        SaveInviting(game);
        game.People.ForEach(person => stored.Seat(person, game.Id, person == creator ? SeatState.Playing : SeatState.Invited));

        // Not the game's own set-up, which holds the seed.
        var (options, seats) = (StoredGame.Options(game.SetUp, GameType.Casual), game.SetUp.SortedPlayerNamePairs!);
        options.TurnTimeInMinutes = wish.TurnTimeInMinutes;
        foreach (var person in invited)
            notices.Send(person, game.Id, new NotifyCustomTwoPlayerGameCreated(GameServer.Prefix, game.Id, creator, seats, options), outbox);
        return game.Id;
    });

    public async Task Answer(Guid id, Guid caller, bool accept, Outbox outbox)
    {
        await games.Lock(id, outbox);
        store.Atomically(() =>
        {
            // Checked under the lock, so a second answer finds the seat already Playing and is
            // refused. Without a seat SeatOf gives null, which is refused as well.
            Refusal.Unless(stored.SeatOf(caller, id) == SeatState.Invited, "There is no such invitation.");
            var game = stored.Load(id);
            if (!accept)
            {
                Drop(game, caller, outbox);
                return;
            }

            // Room is counted in seats that are Playing, so this invitation doesn't count against
            // itself. The check comes before any change, and a refused guest keeps the invitation.
            Refusal.Unless(stored.HasRoom(caller), "You have too many open games.");
            // A yes is kept twice: in the record, which decides when the game starts, and in the
            // seat, by which open games are counted.
            game.Record.ReadyPlayers!.Add(caller);
            stored.Seat(caller, id, SeatState.Playing);
            notices.Settle(caller, id);
            friends.TakenUp(game.Creator, caller);
            // If A invites B and C, B's yes makes A and B ready and the game is saved as still
            // inviting; C's yes then starts it.
            if (game.People.TrueForAll(game.Record.ReadyPlayers.Contains))
                games.Start(game, outbox);
            else
                SaveInviting(game);
            Announce(game, caller, accepted: true, outbox);
        });
    }

    /// <summary>Drops a game that hasn't started, since one of its players no longer wants it. False for any other game.</summary>
    public Task<bool> Withdraw(Guid id, Guid caller, Outbox outbox) => WhileInviting(id, outbox, game => Drop(game, caller, outbox));

    /// <summary>Drops a game whose invitations have gone unanswered for the time of a turn. False for one that has started.</summary>
    public Task<bool> Expire(Guid id, Outbox outbox) => WhileInviting(id, outbox, game =>
    {
        // While a game is inviting, somebody is still missing, so First finds a person. Of several
        // it takes the first in the order of People, and only that one's due time counts.
        var silent = game.People.First(person => !game.Record.ReadyPlayers!.Contains(person));
        Refusal.Unless(game.SetUp.PlayerDueTimes![silent] < DateTime.UtcNow.Ticks, "No other player is out of time.");
        Drop(game, silent, outbox);
    });

    /// <summary>
    /// Answer calls this within a transaction of its own, Withdraw and Expire without one, so it
    /// brings its own. The loaded game still serves for the announcement after its row is deleted.
    /// </summary>
    public void Drop(StoredGame game, Guid because, Outbox outbox) => store.Atomically(() =>
    {
        stored.Delete(game.Id);
        game.People.ForEach(person => notices.Settle(person, game.Id));
        Announce(game, because, accepted: false, outbox);
    });

    /// <summary>Whether the account may begin one more game. If not, it is told.</summary>
    public bool HasRoom(Guid account, Outbox outbox)
    {
        if (stored.HasRoom(account))
            return true;

        outbox.Tell(account, new NotifyLimitReachedMessage
        {
            ErrorCode = LimitCodes.Games, CurrentCount = stored.OpenGames(account), Limit = korvoConstants.MaxOpenGames,
        });
        return false;
    }

    StoredGame Plan(Guid creator, CustomGameDescription wish)
    {
        // Empty entries are skipped. A wish without guests leaves the creator alone, which makes
        // one seat and is refused below.
        var wanted = wish.Invitees?.FindAll(entry => entry != null) ?? [];
        // A computer's entry that carries the creator's id doesn't count as the creator, who then
        // still gets the first seat.
        if (!wanted.Exists(entry => !entry.IsAI && entry.korvoAccountID == creator))
            wanted.Insert(0, new() { korvoAccountID = creator });
        Refusal.Unless(wanted.Count is >= 2 and <= MostSeats, $"A game has 2 to {MostSeats} players.");
        Refusal.Unless(wish.TurnTimeInMinutes is > 0 and <= MostMinutes, "A turn takes from a minute to two weeks.");

        var levels = new Dictionary<Guid, int>();
        // Computer also writes each level into the dictionary under the id it has just made.
        // ConvertAll runs at once, so levels is complete before the game takes it.
        var seats = wanted.ConvertAll(entry => entry.IsAI ? Computer(entry, levels) : accounts.Get(entry.korvoAccountID).Seat());
        Refusal.Unless(seats.Distinct().Count() == seats.Count, "Nobody can take two seats.");
        // For strangers RequireWelcome draws on hourly allowances, so it comes after the checks of
        // the wish itself: a bad turn time uses up none of them. Open invitations are counted only
        // when a guest is no friend.
        foreach (var guest in seats.Where(seat => !seat.isAI && seat.Id != creator))
            friends.RequireWelcome(creator, guest.Id, waiting: () => stored.OpenInvitations(guest.Id));

        var game = StoredGame.New(Guid.NewGuid(), GameType.Casual, seats, Options(wish), wish.TurnTimeInMinutes, wish.TurnTimeInMinutes);
        (game.Creator, game.Levels) = (creator, levels);
        return game;
    }

    static PlayerIdNamePic Computer(FriendInfo entry, Dictionary<Guid, int> levels)
    {
        // A level outside the range isn't refused but moved to the nearest end, Easy or Hard.
        var (id, level) = (Guid.NewGuid(), Math.Clamp(entry.AiLevel, (int)DifficultyLevel.Easy, (int)DifficultyLevel.Hard));
        levels[id] = level;
        return new() { Id = id, Name = Accounts.CleanName(entry.DisplayName, "AI"), ImageUrl = ComputerPictures.Online(level), isAI = true };
    }

    static QLNAdditionalData Options(CustomGameDescription wish)
    {
        try
        {
            // Options that arrive as an object win over those sent as text; if neither gives any,
            // the defaults hold. Text that is no valid JSON becomes a refusal instead of an error.
            return wish.AdditionalGameData as QLNAdditionalData ?? JsonHelper.Deserialize<QLNAdditionalData>(wish.SerializedAdditionalGameData ?? "") ?? new();
        }
        catch (JsonException)
        {
            throw new Refusal("The options of the game can't be read.");
        }
    }

    /// <summary>In lists the game waits for those who haven't answered.</summary>
    void SaveInviting(StoredGame record)
    {
        // The summary needs a rebuilt game, and the record is taken from that same game, so both
        // are saved in one state.
        var game = record.Rebuild();
        record.Record = OnlineGame.Record(game);
        var summary = Games.Summary(game);
        summary.CurrentPlayers = [.. record.People.Except(summary.ReadyPlayers!)];
        // Nobody is awaited, not even a computer with a seat, so WaitingForComputers and
        // WaitingFor pass this game over until it starts.
        stored.Save(record, summary, awaited: null, []);
    }

    async Task<bool> WhileInviting(Guid id, Outbox outbox, Action<StoredGame> change)
    {
        // Asked without the lock, so a game that has started gives false at once and needn't be
        // waited for.
        if (!stored.IsInviting(id))
            return false;

        await games.Lock(id, outbox);
        var game = stored.Load(id);
        // The last guest may have accepted while this waited for the lock, so the stage is checked
        // again. That late case is a refusal, not false.
        Refusal.Unless(game.Stage == Stage.Inviting, "The game has just started.");
        change(game);
        return true;
    }

    void Announce(StoredGame game, Guid who, bool accepted, Outbox outbox)
    {
        // Both the creator and the one who answered must have a seat in the game, or the lookups
        // below throw.
        var names = game.SetUp.SortedPlayerNamePairs!.ToDictionary(seat => seat.Id, seat => seat.Name);
        foreach (var person in game.People)
        {
            var notice = new NotifyCustomTwoplayerGameAnswerStremMessage
            {
                GameId = game.Id, CreatorID = game.Creator, CreatorName = names[game.Creator],
                InviteeName = names[who], AcceptorName = names[who], Answer = accepted,
            };
            // Whoever had agreed to play would look for the game.
            if (!accepted && person != outbox.Caller?.Account && game.Record.ReadyPlayers!.Contains(person))
                notices.Leave(person, notice, outbox);
            else
                outbox.TellOthers(person, notice);
        }
    }
}
