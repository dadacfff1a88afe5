namespace BelmoraNet.Samples;

/// <summary>A popup with something to type in, and a line that says what is wrong with it.</summary>
public class PopupInputField : Popup
{
    public required InputField InputField { get; init; }
    public required Text ErrorMessage { get; init; }

    public override void Show()
    {
        base.Show();
        InputField.SetWithoutEvent("");
        HideError();
        SelectInputFieldContent();
    }

    /// <param name="error">In place of what the line says.</param>
    public void ShowError(Words? error = null)
    {
        ErrorMessage.Hidden(false).Words = error ?? ErrorMessage.Words;
        SelectInputFieldContent();
    }

    public void HideError() => ErrorMessage.Hidden();

    // A field that takes the selection chooses all of its text.
    public void SelectInputFieldContent()
    {
        if (!Live)
            return;
        Stage.Events.Selected = null;
        InputField.TakeSelection();
    }
}

public sealed class PopupChooseALogin : PopupInputField
{
    public InputField Login => InputField;
    public required InputField Password { get; init; }

    public override void Show()
    {
        base.Show();
        Password.SetWithoutEvent("");
    }
}

public sealed class PopupWelcome : PopupInputField
{
    public InputField Email => InputField;
    public required Toggle SubscribeNewsletter { get; init; }
    public required Toggle QuillbendNewsletterToggle { get; init; }

    public override void Show()
    {
        base.Show();
        SubscribeNewsletter.On = QuillbendNewsletterToggle.On = true;
    }
}
