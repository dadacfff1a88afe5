/*
 * Writes lines about rivals into the prompt, by two ways. Displays.Start calls Tell for each
 * display, and it speaks of passing and of placed workers; Hear listens to started commands and
 * speaks of answers to an offer. Both stay silent about the player at the screen.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Decisions;
using Vineyard.Client.Session;
using Vineyard.Client.Table;

namespace Vineyard.Client.Play;

/// <summary>Says in the prompt line what the others do, where the table shows no more than a sign or a number.</summary>
static class News
{
    static Guid Me => Answering.Player.Id;

    public static void Tell(IDisplay display)
    {
        if (display is DisplayPassedCommand { PlayerId: var passed } && passed != Me)
            CallToActionController.Instance.Tell(Term("C2APassed", NameOf(passed)));
        if (display is DisplayPlacedWorkerCommand move && move.PlayerId != Me)
            CallToActionController.Instance.Tell(Term("Generic/Named", NameOf(move.PlayerId), Chronicle.TitleOf(move)));
    }

    /// <summary>Somebody answers what a card of the player at the screen has offered them.</summary>
    public static void Hear(ICommand command)
    {
        // Drops everything but a rival's answer to a card whose host is the player at the screen,
        // and stays quiet while reloading or skipping.
        if (command is not AnswerDisplay { PlayerId: var rival } answer || MainGameScreenManager.Instance is { Reloading: true } or { SkipAnimations: true }
            || rival == Me || VisitorChoiceController.HostOf(Answering.Game, Answering.Game.RoundDescription.ActionToComplete?.FromCard) != Me)
            return;
        // Answer and waiting action must fit together, so this has to run while the question is
        // still pending. A pick of 1 names the second action of the list; other pairs say nothing.
        switch (answer, Answering.Game.RoundDescription.ActionToComplete)
        {
            case (DisplayRequestCompleteBooleanCommand { Boolean: var accepts }, OptionalAction offer):
                Say(accepts ? "C2AAccepts" : "C2ADeclines", offer.Action);
                break;
            case (DisplayRequestCompleteIntegerCommand pick, SelectActionAction choice):
                Say("C2AAccepts", choice.ActionsToSelectFrom[pick.Integer]);
                break;
        }

        void Say(string term, QLNActionBase step) =>
            CallToActionController.Instance.Tell(Term(term, NameOf(rival),
                step is DrawAction draw ? Term("CardTypes/" + draw.CardType) : StepWords.GetActionText(step)));
    }

    static string NameOf(Guid player) => Answering.Game.Players[player].Name;
}
