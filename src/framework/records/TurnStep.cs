using korvo.Logic.Base.korvoMessaging;

namespace korvo.BaseLogic;

/// <summary>One recorded step of a game: the server messages it produced, in order.</summary>
public class TurnStep
{
    public List<korvoMessageBase> Actions { get; set; }

    public TurnStep() => Actions = [];

    /// <summary>A new list that shares the messages.</summary>
    public TurnStep(TurnStep copy) => Actions = [.. copy.Actions];
}
