using System.Reflection;
using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Scene;

namespace Vineyard.Dev;

/// <summary>
/// What must hold whenever a person is asked and the screen is at rest. Each public method that takes the game is a check, and gives one
/// line for each thing that is shown otherwise than the game has it.
/// </summary>
static partial class Checks
{
    static readonly Func<Game, IEnumerable<string>>[] Each =
    [
        .. typeof(Checks).GetMethods(BindingFlags.Static | BindingFlags.Public)
            .Where(method => method.Name != nameof(Differences) && method.GetParameters() is [var only] && only.ParameterType == typeof(Game))
            .Select(method => method.CreateDelegate<Func<Game, IEnumerable<string>>>()),
    ];

    public static IEnumerable<string> Differences(Game game) => Each.SelectMany(check => check(game));

    /// <summary>What the eye stumbles over: cut texts, things that lie over each other, a decision that runs out of its sheet.</summary>
    public static IEnumerable<string> Flaws(Stage stage) => [.. CutTexts(stage), .. Overlaps(), .. OutOfTheSheet()];

    /// <summary>Texts that don't fit where they stand.</summary>
    public static IEnumerable<string> CutTexts(Stage stage) => TornTexts(stage).Concat(WideTags(stage));

    static IEnumerable<string> TornTexts(Stage stage) =>
        from text in stage.Root.AllBelow<Text>()
        where text.Live && CanvasGroup.OpacityOf(text.Object) > 0 && (text.IsCut || text.IsShortened && IsOurs(text.Words))
        select $"{text.Object.Parent?.Name}/{text.Object.Name} is {(text.IsCut ? "cut" : "shortened")}: \"{text.Content}\" in {text.Object.Path}";

    /// <summary>Names may end in an ellipsis. A text without one needs its room.</summary>
    static bool IsOurs(Words words) => words.TermName is { } term && words == Words.Term(term);

    /// <summary>A tag that is wider than the plate it lies on runs over the neighbour, or under it.</summary>
    static IEnumerable<string> WideTags(Stage stage) =>
        from plate in stage.Root.AllBelow<Choosable>()
        where plate.Live
        from tag in plate.Over.Below()
        where tag.Name == "Tag" && (tag.Corner(0, 0).X < plate.Object.Corner(0, 0).X - 2 || tag.Corner(1, 0).X > plate.Object.Corner(1, 0).X + 2)
        select $"A tag is wider than its plate: \"{tag.Find<Text>("Words").Content}\" in {plate.Object.Path}";
}
