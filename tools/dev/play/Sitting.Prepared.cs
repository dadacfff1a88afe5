/*
 * Poses displays and decisions by hand in the middle of a new game and checks that each posed
 * choice yields the answer that was meant. Displays only have to run until the messages are idle.
 * Decisions go through Expect, which has the person answer on screen, catches the resulting
 * command and then returns to a real decision by way of Undo.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Session;
using static korvo.Logic.QLN.SpecificCardType;

namespace Vineyard.Dev;

// The client has views that no game from its menus calls for. They are posed in the middle of one, and answered by hand like all others.
partial class Sitting
{
    public void ShowWhatNoGameReaches() => InNewGame(() =>
    {
        // The poses need a game that is waiting for an answer, as the person's own cards are
        // overwritten below.
        PlayUntil(() => Asked != null);
        host.Run(3);
        var me = Person.Self.Id;
        var shown = new List<ICommand>();

        (Person.Self.MamasToSelect, Person.Self.PapasToSelect) =
            ([ParentCardType.M_Orvita, ParentCardType.M_Fennic], [ParentCardType.P_Sorvin, ParentCardType.P_Brosk]);
        Expect(new InteractionSelectParentCommand(me, SelectingMamas: false, NONE), 1);

        foreach (var display in (IDisplay[])
            [new DisplayAITakeoverCommand(me), new DisplayGiveTourCommand(me, 2, false), new DisplayInnkeeperNotAllowedCommand(WorkerType.Chef),
             new DisplaySignalEarnScoreForDifferentVineTypesCommand(me)])
        {
            Pose(display);
            PlayUntil(() => Messages.Idle);
        }

        Person.Self.CardsToDraft = [T_Cafe, T_Dock, T_Inn];
        Expect(new InteractionSelectCardToDraftCommand(me), 2);
        Expect(new InteractionSelectNumberOfOpponentsCommand(me, 2, NONE), 2);

        Pose(new InteractionPromptUndoCommand(me, NONE));
        PlayUntil(() => Asked is InteractionPlaceWorkerCommand);
        Console.WriteLine("from a prepared position: " + string.Join(", ", shown.Select(NameOf)));

        void Pose(ICommand command)
        {
            shown.Add(command);
            Messages.TryDisplay(command);
        }

        // The rules know nothing of the question, so the answer is read from the queue and goes no further.
        void Expect(IInteraction decision, int answer)
        {
            Pose(decision);
            PlayUntil(() => Asked != null);
            host.Run(2);
            Keep(decision);
            // The manager is held in a local, so that Take is removed from the same one it was
            // added to.
            var (came, messages) = (default(ICommand), Messages);
            messages.Queued += Take;
            messages.Enabled = false;
            Hands.Answer(person, decision, new DisplayRequestCompleteIntegerCommand(me, answer));
            // Take keeps only the latest command, so this waits until that one carries the meant
            // number. A wrong answer is counted and the sequence goes on.
            if (!person.Await(() => came is RequestCompleteIntegerCommand { Integer: var given } && given == answer))
                Count(FaultKind.Difference, $"{NameOf(decision)}: meant {answer}, came {came}");
            messages.Queued -= Take;
            // The queues are emptied before messages are enabled again, or the caught answer could
            // still be carried out.
            messages.ClearQueues();
            messages.Enabled = true;
            person.Press("Bar/Undo");
            PlayUntil(() => Asked is InteractionPlaceWorkerCommand);

            void Take(ICommand command, QueueKind _) => came = command;
        }
    });
}
