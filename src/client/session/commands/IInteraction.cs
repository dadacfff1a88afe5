using korvo.Logic.QLN;

namespace Vineyard.Client.Session;

/// <summary>A decision. The command ends when it is posed; the answer comes by itself, as a request.</summary>
public interface IInteraction : ICommand
{
    /// <summary>Who decides.</summary>
    Guid PlayerId { get; }
    /// <summary>The card that led to the decision.</summary>
    SpecificCardType Fromcard => SpecificCardType.NONE;

    Promise ICommand.DoExecute() => Decisions.Pose(this);
}

/// <summary>Something that happened. The game already holds it; the command ends when the screen has shown it.</summary>
public interface IDisplay : ICommand
{
    Promise ICommand.DoExecute() => Showing.Show(this);
}
