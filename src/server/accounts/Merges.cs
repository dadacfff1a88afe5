/*
 * Lets a player move what one account has earned into another. Signed in to the account that is to
 * go, they get a key from KeyOf; signed in to the one that stays, they hand it to Merge, which
 * checks it and has Fold do the moving in one transaction. Keys, misses and finished merges are
 * held in memory only, guarded by the gate, and a restart forgets them.
 */
using System.Security.Cryptography;

namespace Vineyard.Server;

/// <summary>Folds one account into another. Whoever has an account's key can take it, so keys are random, brief and good once.</summary>
sealed class Merges(Store store, Accounts accounts, GameStore games, Friends friends, Departures departures, TimeProvider time)
{
    const string Letters = "ABCDEFGHJKMNPQRSTUVWXYZ23456789";   // none that is easily misread
    /// <summary>
    /// Nine signs out of 31 make about 26 million million keys, against five misses per account in
    /// a quarter of an hour.
    /// </summary>
    const int KeyLength = 9, Tries = 5;

    static readonly TimeSpan Life = TimeSpan.FromMinutes(15);

    readonly Lock gate = new();
    readonly List<(Guid Account, string Key, DateTimeOffset Until)> keys = [];
    readonly List<(Guid Account, DateTimeOffset Until)> misses = [];
    readonly List<(Guid Into, string Key, DateTimeOffset Until)> done = [];

    public string KeyOf(Guid account)
    {
        // "Anna B." gives a key that begins with "AnnaB-". The name is part of the key and has to
        // be typed as well.
        var name = string.Concat(accounts.Get(account).Info.DisplayName!.Where(char.IsLetterOrDigit));
        lock (gate)
        {
            Forget();
            // Asking again shows the same key and doesn't lengthen its life.
            if (!keys.Exists(entry => entry.Account == account))
                keys.Add((account, $"{name}-{RandomNumberGenerator.GetString(Letters, KeyLength)}", time.GetUtcNow() + Life));
            return keys.Find(entry => entry.Account == account).Key;
        }
    }

    public void Merge(Guid caller, string? key, Outbox outbox)
    {
        // Held until the fold is over, so that two callers can't use one key at the same time.
        lock (gate)
        {
            Forget();
            // Comes before the other checks, because a used key is no longer among the keys and
            // asking again would count as a miss.
            if (done.Exists(entry => entry.Into == caller && IsKey(entry.Key)))
                return;      // the reply was lost, and the player asks again

            Refusal.Unless(misses.Count(miss => miss.Account == caller) < Tries, "Too many wrong keys. Please try again later.");

            // Without a match, Find returns an empty tuple, and so the empty Guid.
            var other = keys.Find(entry => IsKey(entry.Key)).Account;
            if (other == Guid.Empty || other == caller)
            {
                misses.Add((caller, time.GetUtcNow() + Life));
                throw new Refusal("That is not the key of another account.");
            }
            // If Fold refuses, the lines below don't run: the key stays good, and the player can
            // try again after finishing the games.
            store.Atomically(() => Fold(accounts.Get(other), caller, outbox));
            done.Add((caller, keys.Find(entry => entry.Account == other).Key, time.GetUtcNow() + Life));
            keys.RemoveAll(entry => entry.Account == other);
        }

        bool IsKey(string known) => known.Equals(key?.Trim(), StringComparison.OrdinalIgnoreCase);
    }

    void Fold(Account other, Guid into, Outbox outbox)
    {
        // A game knows its players by their accounts' ids, from its first answer on.
        Refusal.Unless(games.OpenGames(other.Id) == 0, "The other account still has games to finish.");

        // Replays and friends move before Remove, which deletes the account and its friendships.
        // Its statistics are already loaded in other.
        games.HandOverReplays(other.Id, into);
        friends.HandOver(other.Id, into, outbox);
        departures.Remove(other.Id, outbox);
        accounts.Change(into, account =>
        {
            // Ratings can't be added up, so the rank comes whole from whoever played more; on a
            // tie the caller keeps theirs. This must compare before the statistics are combined
            // below.
            if (other.Statistics.PlayedMatches > account.Statistics.PlayedMatches)
                account.Rank = other.Rank;

            var own = account.Statistics;
            var sum = account.Statistics = (Statistics)own.Combine(other.Statistics, own);
            (sum.CurrentELOScore, sum.WonLastGame, sum.FilledWineOrdersLastGame) = (account.Rank.PublicRating, own.WonLastGame, own.FilledWineOrdersLastGame);
            account.Achievements = [.. account.Achievements.Union(other.Achievements)];
            other.LocalResults.ForEach(account.AddLocalResults);
        });
    }

    /// <summary>
    /// Call it with the gate held and before reading the lists, as no timer clears them.
    /// </summary>
    void Forget()
    {
        keys.RemoveAll(entry => entry.Until <= time.GetUtcNow());
        misses.RemoveAll(miss => miss.Until <= time.GetUtcNow());
        done.RemoveAll(entry => entry.Until <= time.GetUtcNow());
    }
}
