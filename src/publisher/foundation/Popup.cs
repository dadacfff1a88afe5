namespace BelmoraNet.Foundation;

/// <summary>What the services' popups have in common. Whoever lays one out gives it those of its parts that it has.</summary>
public class Popup : Component
{
    Action? onClick;

    public Text? Title { get; init; }
    public Text? Message { get; init; }
    public IReadOnlyList<Button> Buttons { get; init; } = [];
    public Button? CloseButton { get; init; }
    /// <summary>Lies behind the popup and catches the pointer.</summary>
    public SceneObject? Blocker { get; init; }

    public virtual void Show()
    {
        onClick = null;
        SetShown(true);
    }

    public virtual void Show(Words title, Words message)
    {
        Show();
        Title?.Words = title;
        Message?.Words = message;
    }

    public virtual void Show(Words title, Words message, Action? actionOnClick)
    {
        Show(title, message);
        onClick = actionOnClick;
    }

    public virtual void Hide() => SetShown(false);

    public void ActionOnClick() => onClick?.Invoke();

    void SetShown(bool shown)
    {
        Blocker?.Active = shown;
        Object.Active = shown;
    }
}
