namespace korvo.Logic.QLN.AI;

/// <summary>Puts the question at which a game stands to a computer player, whose answer goes to another port.</summary>
public sealed class PendingQuestion : AIMessageManager, IComputerQuestions
{
    readonly IQLNMessageManager answers;

    PendingQuestion(IQLNMessageManager answers) => this.answers = answers;

    IQLNMessageManager IComputerQuestions.Answers => answers;

    public static void Ask(IQLNAI ai, Game game, IQLNMessageManager answers) =>
        ActionController.Ask(game, new PendingQuestion(answers) { game = game, Ai = ai });

    // Here no placement waits.
    public override void InteractionPlaceWorker(Guid playerId, bool planner, SpecificCardType fromcard) =>
        Ai.DoPlaceWorker(game, answers, playerId, planner);
}
