using korvo.Logic.QLN;

namespace Vineyard.Client.Session;

// An answer's way: a request takes it in, and a display request then applies it to the game.
partial class MessageManager
{
    /// <summary>The decision that was posed last, until its answer is taken in.</summary>
    public IInteraction? OpenDecision { get; private set; }

    /// <summary>Counts the decisions posed. An answer is good only for the one during which it was given.</summary>
    public int DecisionNumber { get; private set; }

    /// <summary>For developers: in local games people play this season only, and pass in all others.</summary>
    public Season? OnlySeason { get; set; }

    public bool PlaysSeason(Game game) =>
        OnlySeason == null || game.MetaGameInfos.GameType != korvo.BaseLogic.GameType.Local || OnlySeason == game.CurrentSeason();

    public void RequestCompleteBoolean(Guid playerId, bool boolean) => TryRequest(new RequestCompleteBooleanCommand(playerId, boolean));
    public void RequestCompleteInteger(Guid playerId, int integer) => TryRequest(new RequestCompleteIntegerCommand(playerId, integer));
    public void RequestCompleteIntegerList(Guid playerId, List<int> list) => TryRequest(new RequestCompleteIntegerListCommand(playerId, [.. list]));
    public void RequestCompleteIntegerList2(Guid playerId, List<int> list, List<int> list2) =>
        TryRequest(new RequestCompleteIntegerList2Command(playerId, [.. list], [.. list2]));
    public void RequestEndTurn(Guid playerId) => TryRequest(new RequestEndTurnCommand(playerId));
    public void RequestPromptUndo(Guid playerId) => TryRequest(new RequestPromptUndoCommand(playerId));

    public void DisplayRequestCompleteBoolean(Guid playerId, bool boolean, bool priority) =>
        Apply(new DisplayRequestCompleteBooleanCommand(playerId, boolean), priority);
    public void DisplayRequestCompleteInteger(Guid playerId, int integer, bool priority) =>
        Apply(new DisplayRequestCompleteIntegerCommand(playerId, integer), priority);
    public void DisplayRequestCompleteIntegerList(Guid playerId, List<int> list, bool priority) =>
        Apply(new DisplayRequestCompleteIntegerListCommand(playerId, list), priority);
    public void DisplayRequestCompleteIntegerList2(Guid playerId, List<int> list, List<int> list2, bool priority) =>
        Apply(new DisplayRequestCompleteIntegerList2Command(playerId, list, list2), priority);
    public void DisplayRequestEndTurn(Guid playerId, bool priority) => Apply(new DisplayRequestEndTurnCommand(playerId), priority);
    public void DisplayRequestPromptUndo(Guid playerId, bool priority) => Apply(new DisplayRequestPromptUndoCommand(playerId), priority);
    public void DisplayEndTurn(Guid playerId, bool priority) => Apply(new DisplayEndTurnCommand(playerId), priority);

    internal void Pose(IInteraction? decision)
    {
        OpenDecision = decision;
        DecisionNumber++;
    }

    internal void CloseDecision() => OpenDecision = null;

    /// <summary>A call into the rules. If it fails the game is as it was, nothing of it is shown, and the question is asked again.</summary>
    internal void CallRules(Game game, Action call)
    {
        var before = Displays.Count;
        try
        {
            GameLogicController.AllOrNothing(game, call);
        }
        catch
        {
            // The rules offer the undo to a person who is at a dead end, and then refuse to go on.
            if (Displays.CutAt(before).OfType<InteractionPromptUndoCommand>().FirstOrDefault() is { } prompt)
            {
                TryDisplay(prompt);
                return;
            }
            var number = DecisionNumber;
            GameScope.After(0.5, () =>
            {
                if (number == DecisionNumber && !game.MetaGameInfos.GameEnded)
                    ActionController.Ask(game, this);
            });
            throw;
        }
    }

    void Apply(ICommand command, bool priority) => Enqueue(command, priority ? QueueKind.Display : QueueKind.Interaction);
}
