namespace Vineyard.Client.Toolkit;

/// <summary>Runs an action when its element is submitted, and when the button on it is clicked.</summary>
public class ActionOnSubmit(Action action, bool onClick = true) : Component, ISubmit
{
    // A button's own submit is a click already.
    public void Submit()
    {
        if (!onClick || Object.Get<Button>() == null)
            action();
    }

    protected override void Wake()
    {
        if (onClick && Object.Get<Button>() is { } own)
            own.Clicked += action;
    }
}

/// <summary>Runs an action when the player cancels on its element.</summary>
public class ActionOnCancel(Action action) : Component, ICancel
{
    public void Cancel() => action();
}

public sealed class ClickButtonOnSubmit(Button button, bool onClick = true) : ActionOnSubmit(button.Click, onClick);
public sealed class ClickButtonOnCancel(Button button) : ActionOnCancel(button.Click);

/// <summary>Gives the focus to another element.</summary>
public sealed class SelectOnSubmit(Selectable selectable, bool onClick = true)
    : ActionOnSubmit(() => FocusManager.Instance.RequestFocus(selectable.Object), onClick);
/// <inheritdoc cref="SelectOnSubmit"/>
public sealed class SelectOnCancel(Selectable selectable) : ActionOnCancel(() => FocusManager.Instance.RequestFocus(selectable.Object));

/// <summary>Gives the focus to another element when the player has typed into the field on its object.</summary>
public sealed class SelectOnExitInputField(SceneObject next) : Component
{
    protected override void Wake() => Object.Get<InputField>()!.Ended += _ =>
    {
        if (Stage.Events.Selected != Object)
            return;        // the selection has moved on already
        FocusManager.Instance.RevokeFocus(Object);
        FocusManager.Instance.RequestFocus(next);
    };
}
