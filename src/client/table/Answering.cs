using korvo.Logic.QLN;
using Vineyard.Client.Session;

namespace Vineyard.Client.Table;

/// <summary>The player at the screen, and the way that their answers take.</summary>
public static class Answering
{
    public static Game Game => GameHolder.Game;
    public static Player Player => MainGameScreenManager.Instance.ActiveLocalPlayer;

    /// <summary>Lets the sun confirm.</summary>
    /// <param name="verb">The term of the word beside it.</param>
    public static void Arm(string? verb, Action confirm) => EndTurnButton.Instance.Activate(Player.Id, confirm, verb);

    /// <summary>The choice is complete: whoever plays with the keys lands on the sun.</summary>
    public static void LeadToTheSun()
    {
        if (InputTypeHelper.UsesKeys && EndTurnButton.Instance.Active)
            EndTurnButton.Instance.Button.TakeSelection();
    }

    public static void Send(int answer) => Give(() => MessageManager.Instance.RequestCompleteInteger(Player.Id, answer));
    public static void Send(bool answer) => MessageManager.Instance.RequestCompleteBoolean(Player.Id, answer);
    public static void Send(List<int> answer) => Give(() => MessageManager.Instance.RequestCompleteIntegerList(Player.Id, answer));

    static void Give(Action answer)
    {
        if (OpenOffer.InstanceOrNull?.Accept(answer) != true)
            answer();
    }
}
