using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Look;
using Vineyard.Client.Session;
using Vineyard.Client.Table;
using Vineyard.Client.Toolkit;
using Vineyard.Scene;

namespace Vineyard.Dev;

// What is noted while the game runs: which kinds of commands came, their pictures, and cards that nobody should see.
partial class Sitting
{
    readonly List<ICommand> unpictured = [];
    /// <summary>The displays since the last question.</summary>
    readonly List<string> shown = [];

    /// <summary>The player whose promised deal is on its way, and what they had before.</summary>
    (Guid Player, (Purse, List<Token>) Before)? dealing;
    Scope? dealtIn;

    void Note(ICommand command)
    {
        lastCommand = Now;
        CompareDeal(command);
        CompareCounts(command);
        // An answer that was under way as the last rival left comes to nothing.
        if (command is AnswerDisplay answer && !Person.Game.MetaGameInfos.GameEnded && !IsOnOffer(answer, Person.Game))
            Count(FaultKind.Difference, $"A server would refuse {answer}, to {Person.Game.RoundDescription.ActionToComplete!.Type}");
        if (command is IDisplay && options.Pictures != null)
            unpictured.Add(command);
        if (command is IDisplay || command is IInteraction decision && GameHolder.Current.LocalPlayers.Contains(decision.PlayerId))
            tally.Seen.Add(command.GetType().Name);
    }

    static bool IsOnOffer(AnswerDisplay answer, Game game) => !game.AwaitingInputFromPlayers.Contains(answer.PlayerId) || answer switch
    {
        DisplayRequestCompleteIntegerCommand one       => Offers.Include(game, game.Players[one.PlayerId], one.Integer),
        DisplayRequestCompleteIntegerListCommand some  => Offers.Include(game, game.Players[some.PlayerId], some.List),
        DisplayRequestCompleteIntegerList2Command both => Offers.Include(game, both.List, both.List2),
        _ => true,
    };

    /// <summary>
    /// What can be held to the promise now. A harvest machine asks whether to go on before the first field's grapes come, so they come with
    /// those of the next. The Professore takes a worker back before his place brings or costs anything, which then follows at once.
    /// </summary>
    Deal? Promised => Person.Game.RoundDescription switch
    {
        { ActionToComplete: RetrieveWorkerAction { FromWorker: WorkerType.Professore } } => null,
        var round when round.EnqueuedActions.Exists(step => step is EarnCrushedAction) && person.Promised is { } deal => deal with { Tokens = null },
        _ => person.Promised,
    };

    /// <summary>What the stage has promised is there when the rules ask again.</summary>
    void CompareDeal(ICommand next)
    {
        // A game that was opened again may have lost the answer, and so may one that somebody has left.
        if (dealtIn != GameScope.Current || next is DisplayReloadGameV2Command or DisplaySeatLeftCommand)
            (dealtIn, person.Promised, dealing) = (GameScope.Current, null, null);
        if (dealing is not { } deal)
        {
            if (next is not AnswerDisplay { PlayerId: var id } || person.Promised == null || OpenOffer.Instance.IsAccepted)
                return;
            person.Promised = Promised;
            dealing = (id, (Purse.Of(Person.Game.Players[id]), Deal.TokensOf(Person.Game.Players[id])));
            return;
        }
        if (Person.Game.RoundDescription.ActionToComplete is ChooseStructureCardLocationAction)
            return;        // it is paid for when it stands
        var difference = Promised?.Compare(Person.Game.Players[deal.Player], deal.Before);
        (person.Promised, dealing) = (null, null);
        if (difference != null)
            Count(FaultKind.Difference, difference);
    }

    /// <summary>What the displays have counted is what the refresh writes that comes with the next question.</summary>
    void CompareCounts(ICommand next)
    {
        if (next is IDisplay)
            shown.Add(NameOf(next));
        if (next is not IInteraction || Messages.GetQueuedDisplays().Exists(later => later is IDisplay))
            return;
        // While a game begins, the parents' curtain hides what they give. A structure leaves the hand with the question where it is to stand.
        if (Person.Game.GamePhase != GamePhase.StartPhase && next is not InteractionChooseStructureCardLocationCommand
            && !MainGameScreenManager.Instance.SkipAnimations)
            foreach (var difference in Checks.Counted(Person.Game))
                Count(FaultKind.Difference, $"{difference} after {string.Join(", ", shown)}");
        shown.Clear();
    }

    void Watch()
    {
        // A display is taken in the middle of its move; a shorter one as it leaves the screen.
        foreach (var display in unpictured.FindAll(display => display != Messages.Running || Now - lastCommand >= 1.6 * Times.D))
        {
            Keep(display);
            unpictured.Remove(display);
        }
        if (InGame && setup.People > 1)
            foreach (var card in Checks.CardsOfOthers(Person.Game))
                Count(FaultKind.Difference, card);
    }

    /// <summary>What waits for a press is taken once it stands.</summary>
    void ReadAndPress(SceneObject button)
    {
        if (Messages.Running is { } waiting && unpictured.Contains(waiting) && !File.Exists(FileOf(NameOf(waiting))))
        {
            unpictured.Remove(waiting);
            host.Run(1);
            Keep(waiting);
        }
        person.Press(button);
    }

    /// <summary>Keeps the first picture of each kind.</summary>
    void Keep(ICommand command) => Keep(NameOf(command));

    static string NameOf(ICommand command) => command.GetType().Name.Replace("Command", "", StringComparison.Ordinal);

    void Keep(string name)
    {
        if (options.Pictures != null && !File.Exists(FileOf(name)))
            host.SavePng(FileOf(name));
    }

    string FileOf(string name) => Path.Combine(options.Pictures!, name + ".png");
}
