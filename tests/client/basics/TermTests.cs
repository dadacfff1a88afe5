/*
 * Compares the tables of texts with the source code that uses them, mostly by searching the source
 * files with regular expressions. One group of tests checks that each term the client asks for
 * exists and that no term is left over; another holds the other languages against English; the
 * last checks that refusals of the server and of tournaments can be translated. All paths start at
 * the folder of this source file, so the tests need the source tree at the place where they were
 * compiled.
 */
using System.Runtime.CompilerServices;
using System.Text.Json;
using System.Text.RegularExpressions;
using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging.Messages;
using korvo.BaseLogic.PlayEvents;
using korvo.Logic.QLN;
using Vineyard.Client.Frontend;
using Vineyard.Client.Profile;
using Vineyard.Client.Table;

namespace Vineyard.Client.Tests.Basics;

public partial class TermTests
{
    /// <summary>
    /// All client sources as one string, read once for all tests of the class. Folders named obj
    /// are skipped, because they hold generated code.
    /// </summary>
    static readonly string Source = string.Join('\n', Directory.EnumerateFiles(Path.Combine(Here(), "../../../src/client"), "*.cs", SearchOption.AllDirectories)
        .Where(file => !file.Replace('\\', '/').Contains("/obj/", StringComparison.Ordinal)).Select(File.ReadAllText));

    /// <summary>Terms are texts in quotes such as "Generic/Ok". Elements are also found by names with a slash, but only by Find and in tests.</summary>
    [GeneratedRegex("""(?<!Find(<\w+>)?\()"(?<term>[A-Z]\w*/[\w ]+|C2A\w+)(?="(?! \+))|\bTerm\("(?<term>[^"]+)"[,)]""")]
    private static partial Regex Asked { get; }

    /// <summary>The beginning of a term that is put together, as in "Options/" + name or $"Lobby/Sort{name}".</summary>
    [GeneratedRegex("""(?<=")[A-Z]\w*[/_]\w*(?=" \+|\{)""")]
    private static partial Regex Stem { get; }

    /// <summary>Terms that begin with the name of a card, a building or a step, and those of ranks.</summary>
    [GeneratedRegex("""^([MPSTVW]_|\w+_(Title|Info)$|(Draw|PlaceOrMoveStar)Or|Rank\d)| Description$""")]
    private static partial Regex Named { get; }

    [Fact]
    public void TheTableHasEveryTermThatTheCodeAsksFor()
    {
        // Finds only terms that are written out whole. The beginning of a term followed by a plus
        // sign, as in "Lobby/Sort" + name, is passed over here.
        var asked = Asked.Matches(Source).Select(match => match.Groups["term"].Value).Distinct().ToList();
        // With a wrong folder or pattern the list would be empty, and the next check would pass
        // without having tested anything.
        Assert.NotEmpty(asked);
        Assert.DoesNotContain(asked, term => !Localization.Has(term));
    }

    [Fact]
    public void TermsThatArePutTogetherAreThereForEveryValue()
    {
        var places = Place.OnBoard(false).Concat(Place.OnBoard(true)).Select(entry => entry.Place)
            .Concat(Place.OfYard(false, true)).Concat(Place.OfYard(true, true));
        // The settings list only special workers, so the two ordinary types are added by hand.
        var workers = CustomGameSettingsManager.SpecialWorkers.Append(WorkerType.Normal).Append(WorkerType.Grande);
        // COUNT marks the end of the enumeration and is no building; the range stops before it.
        var buildings = Enumerable.Range(0, (int)StructureType.COUNT).Cast<StructureType>();
        // Each row repeats a way in which the client puts terms together. A new way needs a row
        // here, as the search for whole terms doesn't see it.
        string?[] terms =
        [
            .. places.SelectMany(place => place.Bonuses.Index().Where(bonus => bonus.Item != null).Select(bonus => place.BonusRule(bonus.Index))
                .Concat([place.Title, place.Description, place.ShortRule])).Select(words => words.TermName),
            .. Region.All.SelectMany(region => new[] { region.Title.TermName, region.GiftRule.TermName }),
            .. workers.SelectMany(type => new[] { $"WorkerTypes/{type}", $"WorkerTypes/{type}Description" }),
            .. buildings.SelectMany(type => new[] { $"{type}_Title", $"{type}_Info" }),
            .. Enumerable.Range(0, Ranks.Count).Select(rank => Ranks.Name(rank).TermName),
            .. Enum.GetNames<LobbyClosedReason>().Select(reason => "Lobby/LobbyClosedReason" + reason),
            .. Enum.GetNames<CompetitionState>().Concat(ParameterHolder.Instance.AIDifficulties).Select(name => "Matchmaking/" + name),
            .. GameParameterHolder.Instance.Achievements.SelectMany(one => new[] { $"Achievements/{one.Key}Title", $"Achievements/{one.Key}Description" }),
        ];
        Assert.DoesNotContain(terms, term => !Localization.Has(term!));
    }

    [Fact]
    public void TheTableHasNoTermThatNothingCanAskFor()
    {
        // Splitting at the quotes also yields the code between the strings. That does no harm,
        // since a term only has to be among the pieces.
        var quoted = Source.Split('"').ToHashSet();
        var stems = Stem.Matches(Source).Select(match => match.Value).Distinct().ToList();
        // A term is left over if it is nowhere quoted, doesn't fit the pattern of named things and
        // begins with none of the stems. The stem "Options/" thus keeps every term of that
        // category. Joining the rest makes a failure list them by name.
        Assert.Equal("", string.Join(", ", Localization.Terms.Where(term =>
            !quoted.Contains(term) && !Named.IsMatch(term) && !stems.Exists(stem => term.StartsWith(stem, StringComparison.Ordinal)))));
    }

    /// <summary>What a text has in every language: places for values, tags, pictures, and the ends of its lines.</summary>
    [GeneratedRegex(@"\{\w+\}|<[^>]+>|\n")]
    private static partial Regex Sign { get; }

    /// <summary>
    /// Taken from the folder, so a new table is tested as soon as its file exists.
    /// </summary>
    public static TheoryData<string> OtherLanguages => [.. Directory.GetFiles(Tables, "*.json").Select(file => Path.GetFileNameWithoutExtension(file)).Except(["en"])];

    [Theory]
    [MemberData(nameof(OtherLanguages))]
    public void EveryLanguageHasTheTermsOfEnglishInTheirOrderWithTheirSigns(string language)
    {
        var (english, own) = (TableOf("en"), TableOf(language));
        List<string> faults =
        [
            .. english.Keys.Except(own.Keys).Select(term => $"{term} is missing"),
            .. own.Keys.Except(english.Keys).Select(term => $"{term} is no longer in English"),
        ];
        // The order is compared only when both tables have the same terms, because otherwise the
        // pairs don't line up. One misplaced term shifts those after it, so only the first
        // difference is reported: with A, B, C against A, C, B that is "C stands where English has
        // B".
        if (faults.Count == 0)
            faults.AddRange(english.Keys.Zip(own.Keys).Where(pair => pair.First != pair.Second).Take(1).Select(pair => $"{pair.Second} stands where English has {pair.First}"));
        // Terms that English lacks are reported above and skipped here, as looking them up would
        // throw.
        foreach (var (term, text) in own.Where(one => english.ContainsKey(one.Key)))
        {
            var (asked, given) = (SignsOf(english[term]), SignsOf(text));
            // A text may be empty only where the English one is empty too; equal signs alone
            // wouldn't show a missing translation.
            if (asked != given || (text == "") != (english[term] == ""))
                faults.Add($"{term} has [{given}], English [{asked}]: {text}");
        }
        Assert.True(faults.Count == 0, $"{language}.json:\n{string.Join('\n', faults)}");
    }

    /// <summary>The blank before a sign doesn't end a line.</summary>
    [Fact]
    public void NoLineOfAFrenchTextBeginsWithASign() => Assert.DoesNotContain(TableOf("fr").Values, text => Regex.IsMatch(text, " [?!:;%»]|« "));

    /// <summary>
    /// A sentence is a string on one line that begins with a capital, contains a blank and has its
    /// full stop right before the closing quote. A message without the full stop isn't found, and
    /// so isn't checked.
    /// </summary>
    [GeneratedRegex("""(?<=")(?<sentence>[A-Z][^"\n]* [^"\n]*\.)(?=")""")]
    private static partial Regex Sentence { get; }

    /// <summary>
    /// What varies in a sentence: a value in braces or a run of digits.
    /// </summary>
    [GeneratedRegex(@"\{[^}]+\}|\d+")]
    private static partial Regex Value { get; }

    [Fact]
    public void WhatTheServerSaysIsATerm()
    {
        // The two files left out speak to the operator.
        var sentences = Directory.EnumerateFiles(Path.Combine(Here(), "../../../src/server"), "*.cs", SearchOption.AllDirectories)
            .Where(file => !file.Replace('\\', '/').Contains("/obj/", StringComparison.Ordinal) && Path.GetFileName(file) is not ("CommandLine.cs" or "Store.cs"))
            .SelectMany(file => Sentence.Matches(File.ReadAllText(file))).Select(match => match.Groups["sentence"].Value).ToHashSet();
        // A sentence known to be in the server's source proves that the search finds something.
        Assert.Contains("It is not your turn.", sentences);
        Assert.Equal("", string.Join('\n', sentences.Select(sentence =>
        {
            // Starts at 0 for each sentence and numbers its values from left to right. "Wait {x}
            // of 10." becomes "Refusal/Wait {0} of {1}.", so fixed numbers in the source count as
            // values too.
            var count = 0;
            return "Refusal/" + Value.Replace(sentence, _ => $"{{{count++}}}");
        }).Where(term => !Localization.Has(term))));
    }

    /// <summary>The server hands on what a tournament's own rules say to whoever is a moment too late.</summary>
    [Fact]
    public void WhatATournamentRefusesIsATerm()
    {
        var (owner, guest) = (Guid.NewGuid(), Guid.NewGuid());
        KoTournament full = Of(PlayGroupAccessMode.Public), started = Of(PlayGroupAccessMode.Public);
        foreach (var tournament in new[] { full, started })
            tournament.Join(guest);
        // Only this one starts, so that it refuses to be left or started again, while the other
        // refuses for reasons that come before the start.
        started.StartCompetition();
        Result[] refusals =
        [
            full.Join(Guid.NewGuid()), full.RemovePlayer(owner, Guid.NewGuid()), full.Leave(owner), started.Leave(guest), started.StartCompetition(),
            Of(PlayGroupAccessMode.Friends).Join(guest), Of(PlayGroupAccessMode.Friends).StartCompetition(),
        ];
        // A refusal that Localization knows comes back with the name of its term. If one of the
        // calls succeeded instead of refusing, it would have no sentence to find.
        Assert.All(refusals, refusal => Assert.NotNull(Localization.Said(refusal.Error).TermName));

        // Makes a new tournament at each call, so the two for friends at the end of the list don't
        // affect each other.
        KoTournament Of(PlayGroupAccessMode access) => new("", "", new(Guid.NewGuid(), owner, 2, access), 2, 2);
    }

    /// <summary>
    /// Pictures are replaced first, so that a token and its tag count as the same sign. Sorting
    /// allows a language to put its values in another order: "{1} of {0}" and "{0} of {1}" both
    /// give "{0} {1}". A line break becomes the word "line" to be visible in a report.
    /// </summary>
    static string SignsOf(string text) =>
        string.Join(' ', Sign.Matches(TextIcons.Replace(text)).Select(match => match.Value.Replace("\n", "line", StringComparison.Ordinal)).Order(StringComparer.Ordinal));

    /// <summary>
    /// An ordered dictionary keeps the terms as they stand in the file, which the comparison of
    /// their order relies on.
    /// </summary>
    static OrderedDictionary<string, string> TableOf(string language) =>
        JsonSerializer.Deserialize<OrderedDictionary<string, string>>(File.ReadAllText(Path.Combine(Tables, language + ".json")))!;

    static string Tables => Path.Combine(Here(), "../../../assets/texts");

    /// <summary>
    /// The compiler fills in the path of the calling source file, so this must be called without an
    /// argument and from this folder.
    /// </summary>
    static string Here([CallerFilePath] string file = "") => Path.GetDirectoryName(file)!;
}
