using System.Globalization;
using Vineyard.Client.Identity;

namespace Vineyard.Client.Menus;

/// <summary>A sum that a small child can't do, before the places where one meets strangers or changes settings.</summary>
public sealed class ParentalLockManager : qvSceneSingleton<ParentalLockManager>
{
    int answer;
    Action? onPassAction;

    public required qvPanelTweener Tweener { private get; init; }
    public required Text Question { private get; init; }
    public required (Text Left, Text Right) Numbers { private get; init; }
    public required InputField Input { private get; init; }

    /// <summary>Runs an action at once, or behind the question when it is guarded and the lock is in force.</summary>
    public static void Guard(bool guarded, Action action)
    {
        if (!guarded || ParameterHolder.Instance is not { UseParentalLock: true, ParentalLockOn: true })
            action();
        else
            (InstanceOrNull ?? Layers.Of(Layer.GameMenu).AddParentalLock()).Init(action);
    }

    public void Init(Action action)
    {
        var (left, right) = (Random.Shared.Next(10, 50), Random.Shared.Next(10, 50));
        (answer, onPassAction) = (left + right, action);
        Numbers.Left.Words = left;
        Numbers.Right.Words = right;
        Question.Words = Term("ParentalLock/Question", left, right);
        Input.Content = "";
        Tweener.Enter();
        AccountSheets.BeginTyping(Input);
    }

    /// <param name="disablealways">The lock stays open until the program ends.</param>
    public void TryPass(bool disablealways)
    {
        var passed = int.TryParse(Input.Content, CultureInfo.InvariantCulture, out var given) && given == answer;
        if (passed && disablealways)
            ParameterHolder.Instance.ParentalLockOn = false;
        Tweener.Exit(passed ? onPassAction : null);
        onPassAction = null;
    }

    public void HideClicked() => Tweener.Exit();
}
