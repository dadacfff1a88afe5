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
static partial class RecordedGame
{
    const int DigestLength = 12;

    public static void Write(string folder, int version, int seed)
    {
        var (played, years) = (new RandomGame(seed, version), new List<string>());
        played.Play();
        played.Replay(game => NoteYear(game, years));

        var file = File.Create(Path.Combine(folder, $"{version}-{seed}.gz"));
        using var text = new StreamWriter(new GZipStream(file, CompressionLevel.SmallestSize));
        text.WriteLine(string.Join(' ', years));
        text.Write(JsonHelper.Serialize(played.Answers));
    }

    public static int VersionOf(string path) => Numbers(path)[0];

    /// <summary>The first year in which the game takes another course, or nothing.</summary>
    public static string? Difference(string path)
    {
        using var text = new StreamReader(new GZipStream(File.OpenRead(path), CompressionMode.Decompress));
        var (recorded, years) = (text.ReadLine()!.Split(' '), new List<string>());
        var game = new RandomGame(seed: Numbers(path)[1], VersionOf(path));
        game.Answers.Actions.AddRange(JsonHelper.Deserialize<TurnStep>(text.ReadToEnd())!.Actions);

        var refusal = "";
        try
        {
            game.Replay(game => NoteYear(game, years));
        }
        catch (Exception exception)
        {
            refusal = ": " + exception.Message;
        }
        var same = recorded.Zip(years).TakeWhile(year => year.First == year.Second).Count();
        return same == recorded.Length ? null : $"{Path.GetFileName(path)} ({game.Description}) differs in year {same + 1}{refusal}";
    }

    static int[] Numbers(string path) => Array.ConvertAll(Path.GetFileNameWithoutExtension(path).Split('-'), int.Parse);

    static void NoteYear(Game game, List<string> years)
    {
        if (game.CurrentRoundIndex > years.Count || game.MetaGameInfos.GameEnded)
            years.Add(Digest(game));
    }

    static string Digest(Game game)
    {
        var (cards, infos, history) = (game.AllCards, game.MetaGameInfos, game.HistoryList);
        game.HistoryList = history[^1..];
        var json = Nothing().Replace(RandomGame.Json(game), "").Replace(",}", "}");
        (game.AllCards, game.MetaGameInfos, game.HistoryList) = (cards, infos, history);
        return Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(json)))[..DigestLength];
    }

    // Records may gain members, which older games leave empty.
    [GeneratedRegex("""
        "\w+":(null|false|0|0\.0|\[\]|\{\}|"[0-]+")(,|(?=}))
        """)]
    private static partial Regex Nothing();
}
