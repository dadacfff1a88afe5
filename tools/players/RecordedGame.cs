using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;
using korvo.BaseLogic;
using korvo.Logic.QLN;

namespace Vineyard.Dev;

/// <summary>
/// A random game in a file named after its version of the rules and its seed: a digest of every year, then the answers.
/// Later rules must play it as it was.
/// </summary>
sealed partial record RecordedGame(int Version, int Seed, List<string> Years, TurnStep Answers)
{
    const int DigestLength = 12;

    public static RecordedGame Play(int version, int seed)
    {
        var (played, years) = (new RandomGame(seed, version), new List<string>());
        played.Play();
        played.Replay(game => NoteYear(game, years));
        return new(version, seed, years, played.Answers);
    }

    public static RecordedGame Read(string path)
    {
        using var text = new StreamReader(new GZipStream(File.OpenRead(path), CompressionMode.Decompress));
        return new(VersionOf(path), Numbers(path)[1], [.. text.ReadLine()!.Split(' ')], JsonHelper.Deserialize<TurnStep>(text.ReadToEnd())!);
    }

    public void Write(string folder)
    {
        var file = File.Create(Path.Combine(folder, $"{Version}-{Seed}.gz"));
        using var text = new StreamWriter(new GZipStream(file, CompressionLevel.SmallestSize));
        text.WriteLine(string.Join(' ', Years));
        text.Write(JsonHelper.Serialize(Answers));
    }

    public static int VersionOf(string path) => Numbers(path)[0];

    /// <summary>The first year in which the game takes another course, or nothing.</summary>
    public string? Difference() => Difference(Version);

    /// <summary>Whether the game would take another course without this change. Only games of the newest version can tell.</summary>
    public bool Notices(RulesChange change) => Difference((int)change) != null;

    string? Difference(int rules)
    {
        var (game, years) = (new RandomGame(Seed, rules), new List<string>());
        game.Answers.Actions.AddRange(Answers.Actions);

        var refusal = "";
        try
        {
            game.Replay(game => NoteYear(game, years));
        }
        catch (Exception exception)
        {
            refusal = ": " + exception.Message;
        }
        var same = Years.Zip(years).TakeWhile(year => year.First == year.Second).Count();
        return same == Years.Count ? null : $"{Version}-{Seed} ({game.Description}) differs in year {same + 1}{refusal}";
    }

    static int[] Numbers(string path) => Array.ConvertAll(Path.GetFileNameWithoutExtension(path).Split('-'), int.Parse);

    static void NoteYear(Game game, List<string> years)
    {
        if (game.CurrentRoundIndex > years.Count || game.MetaGameInfos.GameEnded)
            years.Add(Digest(game));
    }

    static string Digest(Game game)
    {
        var (cards, infos, history, version, options) =
            (game.AllCards, game.MetaGameInfos, game.HistoryList, game.NetworkGameInfos!.Version, game.LorvaneOptions);
        (game.HistoryList, game.LorvaneOptions) = (history[^1..], options[..RandomGame.OptionsOfSeeds]);
        if (Enum.IsDefined((RulesChange)version))
            game.NetworkGameInfos.Version = GameLogicController.NewestVersion;      // all of it but one change
        var json = Nothing().Replace(RandomGame.Json(game), "").Replace(",}", "}");
        (game.AllCards, game.MetaGameInfos, game.HistoryList, game.NetworkGameInfos.Version, game.LorvaneOptions) =
            (cards, infos, history, version, options);
        return Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(json)))[..DigestLength];
    }

    // Records may gain members, which older games leave empty.
    [GeneratedRegex("""
        "\w+":(null|false|0|0\.0|\[\]|\{\}|"[0-]+")(,|(?=}))
        """)]
    private static partial Regex Nothing();
}
