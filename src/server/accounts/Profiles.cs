using System.Text.RegularExpressions;

namespace Vineyard.Server;

/// <summary>What others see of a player, the name and the picture, and how players are found by name.</summary>
sealed partial class Profiles(Store store, Accounts accounts, Friends friends, Settings settings)
{
    /// <summary>The game ships with the pictures "qln_0" and so on.</summary>
    const int PicturesShipped = 9;

    const int MostFound = 30;

    public SetDisplayNameAnswerSignal Rename(Guid id, string? wanted, Outbox outbox) => store.Atomically(() =>
    {
        var (name, before) = (Accounts.CleanName(wanted, ""), accounts.Get(id).Info.DisplayName);
        var error = name == before ? null       // it may be older than these rules
            : !SocialHelpers.IsLongEnough(name) ? "short"
            : Alphabets.AreMixed(name) ? "mixed"
            : accounts.IsTaken(name, except: id) ? "taken"
            : null;
        if (error != null)
            return new SetDisplayNameAnswerSignal { ErrorCode = error, DisplayName = before };

        accounts.Change(id, account => account.Info.DisplayName = name);
        friends.TellOfChange(id, outbox);
        return new() { Done = true, DisplayName = name, NameChanged = WithoutBlanks(name) != WithoutBlanks(wanted!) };
    });

    public IsSuccessSignal SetPicture(Guid id, string? wanted, Outbox outbox)
    {
        var picture = Enumerable.Range(0, PicturesShipped).Select(number => $"{GameServer.Prefix}_{number}").Concat(Pictures().AdditionalPics!)
            .FirstOrDefault(offered => offered.Equals(wanted, StringComparison.OrdinalIgnoreCase) || offered + ".png" == wanted);
        if (picture == null)
            return new(false) { ErrorCode = "unknown" };

        accounts.Change(id, account => account.Info.ProfilePicUrl = picture);
        friends.TellOfChange(id, outbox);
        return new(true);
    }

    /// <summary>Those that ship, the one that every account begins with, and those that the operator has added.</summary>
    public AvailableProfilePicsSignal Pictures()
    {
        var added = Directory.GetFiles(Path.Combine(settings.Data, "pictures", "profilepics"), "*.png").Select(file => Path.GetFileNameWithoutExtension(file));
        return new()
        {
            AvailablePics = new() { [GameServer.Prefix] = PicturesShipped },
            AdditionalPics = [$"{GameServer.Prefix}_std", .. added.Where(name => PictureId().IsMatch(name)).Order()],
        };
    }

    /// <summary>
    /// Any part of the name, in any case. Short names come first: they fit best. The index holds all names in large letters, and is read from
    /// end to end; the accounts themselves only for those found.
    /// </summary>
    public List<korvoAccountInfo> Search(string? text, Guid searcher) => text?.Trim() is { } part && SocialHelpers.IsLongEnough(part)
        ? store.Records<Account>($"""
            SELECT profile FROM accounts WHERE id <> {searcher} AND rowid IN (
                SELECT rowid FROM accounts INDEXED BY accounts_by_name WHERE upper(name) > '' AND instr(upper(name), upper({part}))
                ORDER BY length(upper(name)), upper(name) LIMIT {MostFound + 1})
            ORDER BY length(name), upper(name) LIMIT {MostFound}
            """).ConvertAll(account => account.Info)
        : [];

    public bool IsAdministrator(Guid id)
    {
        var address = store.Rows($"SELECT email FROM accounts WHERE id = {id}", row => row.GetString(0)).Single();
        return settings.IsAdministrator(id.ToString()) || settings.IsAdministrator(address);
    }

    static string WithoutBlanks(string name) => string.Concat(name.Where(sign => !char.IsWhiteSpace(sign)));

    // Clients ask for no other ids.
    [GeneratedRegex("^[a-z0-9]+_[a-z0-9_-]+$")]
    private static partial Regex PictureId();
}
