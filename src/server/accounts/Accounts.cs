using System.Globalization;
using System.Net.Mail;
using System.Text;
using Microsoft.AspNetCore.Identity;
using Microsoft.Extensions.Options;

namespace Vineyard.Server;

/// <summary>The accounts in the store. Of a password it keeps a salted hash.</summary>
sealed class Accounts
{
    public const int LongestName = 24;
    const int ShortestPassword = 8, LongestPassword = 200, LongestAddress = 254;

    // Letters that leave no trace on the screen, and marks that only choose another shape. From the first to the last of each row.
    static readonly (int First, int Last)[] Unseen =
    [
        (0x115F, 0x1160), (0x17B4, 0x17B5), (0x180B, 0x180F), (0x2800, 0x2800), (0x3164, 0x3164),
        (0xFE00, 0xFE0F), (0xFFA0, 0xFFA0), (0xE0000, 0xE0FFF),
    ];

    readonly Store store;
    readonly Settings settings;
    readonly GameTime gameTime;
    readonly TimeProvider time;
    readonly PasswordHasher<Accounts> hasher;

    // Checked when the address is unknown, so that the answer takes as long as for a known one.
    readonly Lazy<string> nobodysHash;

    public Accounts(Store store, Settings settings, GameTime gameTime, TimeProvider time)
    {
        (this.store, this.settings, this.gameTime, this.time) = (store, settings, gameTime, time);
        hasher = new(Options.Create(new PasswordHasherOptions { IterationCount = settings.PasswordRounds }));
        nobodysHash = new(() => hasher.HashPassword(this, Tokens.NewSecret()));
    }

    public Account Register(string? email, string? password, string? wantedName)
    {
        var address = Normal(email);
        Refusal.Unless(
            address.Length <= LongestAddress && MailAddress.TryCreate(address, out var parsed) && parsed.Address == address, "That is no e-mail address.");
        Refusal.Unless(
            password is { Length: >= ShortestPassword and <= LongestPassword }, $"A password needs {ShortestPassword} to {LongestPassword} characters.");

        var hash = hasher.HashPassword(this, password);
        return store.Atomically(() =>
        {
            var isFree = store.Count($"SELECT (SELECT count(*) FROM accounts WHERE email = {address}) + (SELECT count(*) FROM settings WHERE name = {Gone(address)})") == 0;
            Refusal.Unless(isFree, "This e-mail address has an account already.");
            var account = new Account { Info = { korvoId = Guid.NewGuid(), DisplayName = FreeName(wantedName), ProfilePicUrl = $"{GameServer.Prefix}_std" } };
            See(account);
            store.Run($"""
                INSERT INTO accounts (id, email, password, name, profile)
                VALUES ({account.Id}, {address}, {hash}, {account.Info.DisplayName}, {JsonHelper.Serialize(account)})
                """);
            return account;
        });
    }

    /// <summary>The account that address and password belong to, if there is one.</summary>
    public Guid? SignIn(string? email, string? password)
    {
        var (id, hash) = store.Rows($"SELECT id, password FROM accounts WHERE email = {Normal(email)}", row => ((Guid?)row.GetGuid(0), row.GetString(1)))
            .SingleOrDefault();
        return hasher.VerifyHashedPassword(this, hash ?? nobodysHash.Value, password ?? "") == PasswordVerificationResult.Failed ? null : id;
    }

    public bool Exists(Guid id) => store.Count($"SELECT count(*) FROM accounts WHERE id = {id}") > 0;

    public Account? Find(Guid id) => store.Records<Account>($"SELECT profile FROM accounts WHERE id = {id}").SingleOrDefault();

    public List<Account> FindAll(IEnumerable<Guid> ids) => [.. ids.Select(Find).OfType<Account>()];

    public Account Get(Guid id) => Find(id) ?? throw new Refusal("There is no such player.");

    public void Change(Guid id, Action<Account> change) => store.Atomically(() =>
    {
        var account = Get(id);
        change(account);
        int? rating = account.Statistics.PlayedMatches > 0 ? account.Rank.PublicRating : null;
        store.Run($"UPDATE accounts SET name = {account.Info.DisplayName}, rating = {rating}, profile = {JsonHelper.Serialize(account)} WHERE id = {id}");
    });

    public void See(Account account) => account.SeenAt(time.GetUtcNow().UtcDateTime, gameTime.Now);

    /// <summary>Names that differ only in the case of their letters are the same, and so are those that look alike: I, l and 1 are one sign, O and 0 another.</summary>
    public bool IsTaken(string name, Guid except = default) => store.Count($"""
        SELECT count(*) FROM accounts WHERE id <> {except} AND (upper(name) = upper({name})
        OR upper(replace(replace(replace(name, 'I', '1'), 'l', '1'), '0', 'O')) = upper(replace(replace(replace({name}, 'I', '1'), 'l', '1'), '0', 'O')))
        """) > 0;

    /// <summary>Its tokens, seats and its place in the queue go with it. An administrator's address stays taken: the next owner would be one too.</summary>
    public void Delete(Guid id)
    {
        foreach (var address in store.Rows($"DELETE FROM accounts WHERE id = {id} RETURNING email", row => row.GetString(0)))
            if (settings.IsAdministrator(address))
                store.Run($"INSERT OR IGNORE INTO settings VALUES ({Gone(address)}, '')");
    }

    /// <summary>A name as others may be shown it: one short line, in which no two spellings look the same.</summary>
    public static string CleanName(string? name, string otherwise, int longest = LongestName)
    {
        var seen = new List<Rune>();
        foreach (var letter in (name ?? "").EnumerateRunes().Where(IsSeen))
            if (!IsMark(letter) || seen.Count > 0 && IsVowel(letter, behind: seen[^1]))
                seen.Add(letter);
        var words = string.Join(' ', string.Concat(seen).Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries));
        return string.Concat(words.EnumerateRunes().Take(longest)).Trim() is { Length: > 0 } clean ? clean : otherwise;
    }

    // One that isn't seen would let two players have the same name.
    static bool IsSeen(Rune letter) => !Array.Exists(Unseen, row => letter.Value >= row.First && letter.Value <= row.Last)
        && Rune.GetUnicodeCategory(letter) is not (UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.PrivateUse
            or UnicodeCategory.OtherNotAssigned or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator);

    static bool IsMark(Rune letter) =>
        Rune.GetUnicodeCategory(letter) is UnicodeCategory.NonSpacingMark or UnicodeCategory.SpacingCombiningMark or UnicodeCategory.EnclosingMark;

    /// <summary>
    /// European letters come in one piece with their accents, and behind them no font draws a strange mark. From Hebrew to Balinese marks are
    /// vowels, and stand behind a letter of their own script, which fills a page or half of one.
    /// </summary>
    static bool IsVowel(Rune mark, Rune behind)
    {
        const int Hebrew = 0x0590, AfterBalinese = 0x1C00;
        return mark.Value < AfterBalinese && behind.Value >= Hebrew && mark.Value >> 8 == behind.Value >> 8 && mark != behind;
    }

    static string Gone(string address) => "gone " + Convert.ToHexString(Tokens.Digest(address));

    string FreeName(string? wanted)
    {
        var name = CleanName(wanted, "");
        for (var range = 10_000; name == "" || Alphabets.AreMixed(name) || IsTaken(name); range += 10_000)
            name = $"Vintner {Random.Shared.Next(1000, range)}";
        return name;
    }

    public static string Normal(string? email) => (email ?? "").Trim().ToLowerInvariant();
}
