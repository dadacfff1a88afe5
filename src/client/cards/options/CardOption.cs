using korvo.Logic.QLN;
using Vineyard.Client.Session;

namespace Vineyard.Client.Cards;

/// <summary>One of the things that a card lets its player choose from.</summary>
/// <param name="Text">What it does, in a line of text.</param>
/// <param name="Steps">What it does, one after another. Some cards go on in the same way after each choice.</param>
public sealed record CardOption(Words Text, params IReadOnlyList<QLNActionBase> Steps)
{
    /// <summary>What a card offers; nothing for a card that only does one thing.</summary>
    public static IReadOnlyList<CardOption> Of(SpecificCardType card) =>
        Choice(card) is { } choice
            ? [.. choice.ActionsToSelectFrom.Select((step, i) => new CardOption(Term($"{card}_Option{i}"), [step, .. choice.FollowUpActions]))]
            : [];

    /// <summary>The player does two of the things, in any order: each leads to a choice among the others.</summary>
    public static bool AllowsTwo(SpecificCardType card) =>
        Choice(card) is { } choice && choice.ActionsToSelectFrom.All(step => step.FollowUpActions.Exists(next => next is SelectActionAction));

    static SelectActionAction? Choice(SpecificCardType card) => ShownGame.Find<VisitorRecord>(card)?.Action as SelectActionAction;
}
