/*
 * Holds what each wake-up row pays in each season, and turns it into icons and words for both the
 * small fence and the large chart. IconOf looks up the table, NameOf names the icon it returns,
 * and RuleOf gives the whole row as one text.
 */
using korvo.Logic.QLN;

namespace Vineyard.Client.Table;

/// <summary>What the rows of the wake-up chart pay, as icons and words.</summary>
static class WakeUpGifts
{
    /// <summary>
    /// Has to match the number of lines in Icons, since both charts loop up to it. Rows count from
    /// 0 here and from 1 on screen and in the rule terms.
    /// </summary>
    public const int Rows = 7;

    // The base board pays in spring, the extended one in the other three seasons.
    static readonly string?[,] Icons =
    {
        { null,            null,            null,             null },
        { "vine",          "coin",          null,             null },
        { "order",         "vine",          "summer-visitor", null },
        { "coin",          "order",         "summer-visitor", "structure" },
        { "any-visitor",   "any-visitor",   "winter-visitor", "star" },
        { "victory-point", "victory-point", "winter-visitor", "age" },
        { "worker",        "worker",        "any-card",       "first-player" },
    };

    /// <summary>
    /// The season's value is the column, spring first. IconOf(3, Season.Winter, false) gives null,
    /// as a structure is paid only when structure cards are in play.
    /// </summary>
    public static string? IconOf(int row, Season season, bool structureCards) =>
        Icons[row, (int)season] is var icon && (icon != "structure" || structureCards) ? icon : null;

    /// <summary>
    /// Of the icons in the table only "first-player" reaches the last arm. A new icon needs an arm
    /// of its own, or it would get the same words.
    /// </summary>
    public static Words NameOf(string icon) => Term(icon switch
    {
        "coin"           => "Icons/1L",
        "vine"           => "Icons/WC",
        "order"          => "Icons/WOC",
        "any-visitor"    => "WakeUp/AnyVisitor",
        "victory-point"  => "Icons/1VP",
        "worker"         => "WakeUp/ExtraWorker",
        "summer-visitor" => "Icons/SVC",
        "winter-visitor" => "Icons/WVC",
        "any-card"       => "Icons/AnyCard",
        "structure"      => "Choice/Structure",
        "star"           => "Icons/Influence",
        "age"            => "WakeUp/GrapesAge",
        _                => "WakeUp/StartNext",
    });

    /// <summary>All that a row pays, in a sentence.</summary>
    public static Words RuleOf(int row, bool extended, bool structureCards) =>
        Term($"InfoOverlay_WakeUp_{(extended ? "Lorvane" : "Base")}_{row + 1}{(extended && structureCards && row == 3 ? "_Structures" : "")}");
}
