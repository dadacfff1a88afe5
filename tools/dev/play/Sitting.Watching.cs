using Vineyard.Client.Commands;
using Vineyard.Client.Look;
using Vineyard.Client.Session;

namespace Vineyard.Dev;

// What is noted while the game runs: which kinds of commands came, their pictures, and cards that nobody should see.
partial class Sitting
{
    void Note(ICommand command)
    {
        lastCommand = Now;
        if (command is IDisplay || command is IInteraction decision && GameHolder.Current.LocalPlayers.Contains(decision.PlayerId))
            tally.Seen.Add(command.GetType().Name);
    }

    void Watch()
    {
        if (Messages.Running is IDisplay display && Now - lastCommand >= 1.6 * Times.D) Keep(display);
        if (InGame && setup.People > 1)
            foreach (var card in Checks.CardsOfOthers(Person.Game)) Count(FaultKind.Difference, card);
    }

    /// <summary>Keeps the first picture of each kind.</summary>
    void Keep(ICommand command) => Keep(NameOf(command));

    static string NameOf(ICommand command) => command.GetType().Name.Replace("Command", "", StringComparison.Ordinal);

    void Keep(string name)
    {
        if (options.Pictures != null && Path.Combine(options.Pictures, name + ".png") is var file && !File.Exists(file)) host.SavePng(file);
    }
}
