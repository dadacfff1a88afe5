/*
 * Builds the popups of an account dialogue and joins them to one AccountManagementView. AddForm
 * makes a hidden room with a sheet in it; the other helpers put fields, errors, switches and
 * answers on the sheet, while the popup component goes on the room, which is the sheet's parent.
 * Clicks and changed fields call back into the view. The two plain messages come from AddTidings
 * and need only their own popup.
 */
using BelmoraNet.Foundation;
using BelmoraNet.Samples;

namespace Vineyard.Client.Frontend;

/// <summary>The popups of the publisher's sample login. The game never opens them; <c>dev showcase</c> does.</summary>
public static class PublisherAccountLayout
{
    /// <summary>
    /// Inner is 360 - 56 = 304, so two pills of 140 side by side leave a gap of 24.
    /// </summary>
    const float Width = 360, Margin = 28, Inner = Width - 2 * Margin, PillWidth = 140;

    public static AccountManagementView AddPublisherAccount(this IElement parent)
    {
        var root = parent.Object.Add("PublisherAccount").Fill();
        // The handlers below capture this variable before the view exists. That works because they
        // are lambdas, which read it when they run; a method group such as view.Login_Ok would
        // need the view at once.
        AccountManagementView view = null!;

        var ask = root.AddForm("Ask", "person", 200);
        ask.AddText("Text", Word("AskText"), Lettering.Body, Palette.TextSoft).At(Margin, 54, Inner, 40);
        // Raised by 40 to leave room for the third answer below. The pair brings no Modal of its
        // own here, as cancelling means neither "no" nor "yes".
        ask.AddAnswers("Generic/No", () => view.DoYouHaveAnAccount_No(), "Generic/Yes", () => view.DoYouHaveAnAccount_Yes(), up: 40, cancels: false);
        var cancel = ask.AddFlatPill("Cancel", Term("Generic/Cancel")).At(-50, -44, 100, Sizes.Button, from: 0.5f, fromDown: 1)
            .OnClick(() => view.DoYouHaveAnAccount_Cancel());
        // Takes the place of the Modal that AddAnswers would have added, and so cancelling presses
        // "Cancel" and not the back button, which is "No" here.
        ask.Object.Parent!.Add(new Modal { Cancel = cancel.Click });

        var login = root.AddForm("Login", "person", 190);
        var password = root.AddForm("Password", "key", 226);
        var welcome = root.AddForm("Welcome", "mail", 256);
        var choose = root.AddForm("ChooseLogin", "edit", 228);
        // Initializers run in the order in which they are written. InputField and Password must
        // therefore stay ahead of Buttons: AddAnswers looks for the fields that are on the sheet
        // by then and ties their submission to the forward button.
        view = root.Add(new AccountManagementView
        {
            DoYouHaveAnAccountPopup = ask.Object.Parent.Add(new Popup()),
            LoginPopup = login.Object.Parent!.Add(new PopupInputField
            {
                InputField = login.AddLine("Name", "LoginHint", 64, () => view.Login_OnInputChange()),
                ErrorMessage = login.AddError(96, Word("Unknown")),
                Buttons = login.AddAnswers("Generic/Back", () => view.Login_Cancel(), "Generic/Next", () => view.Login_Ok()),
            }),
            EnterPasswordPopup = password.Object.Parent!.Add(new PopupInputField
            {
                InputField = password.AddLine("Secret", "PasswordHint", 64, () => view.EnterPassword_OnInputChange()),
                ErrorMessage = password.AddError(96),
                Buttons = password.AddAnswers("Generic/Back", () => view.EnterPassword_Cancel(), "Generic/Ok", () => view.EnterPassword_Ok()),
            }),
            WelcomePopup = welcome.Object.Parent!.Add(new PopupWelcome
            {
                InputField = welcome.AddLine("Email", "EmailHint", 64, () => view.WelcomePopup.HideError()),
                ErrorMessage = welcome.AddError(94),
                SubscribeNewsletter = welcome.AddWish("Newsletter", 124),
                QuillbendNewsletterToggle = welcome.AddWish("MakerNewsletter", 158),
                Buttons = welcome.AddAnswers("Generic/Back", () => view.Welcome_Cancel(), "PublisherAccount/SignUp", () => view.Welcome_SignUP()),
            }),
            ChooseALoginNamePopup = choose.Object.Parent!.Add(new PopupChooseALogin
            {
                InputField = choose.AddLine("Name", "NameHint", 64, () => view.ChooseALogin_OnInputChange()),
                Password = choose.AddLine("Secret", "PasswordHint", 102, () => view.ChooseALoginNamePopup.HideError()),
                ErrorMessage = choose.AddError(134),
                Buttons = choose.AddAnswers("Generic/Back", () => view.ChooseALogin_Cancel(), "Generic/Ok", () => view.ChooseALogin_OK()),
            }),
            PopupMessage = root.AddTidings("Reset", "mail"),
            LoginSuccessfulPopup = root.AddTidings("LoggedIn", "confirm"),
        });
        // Must come after the view is assigned, because this method group takes its target now and
        // not at the click.
        password.AddFlatPill("Forgot", Word("Forgot")).At(-90, 132, 180, Sizes.Button, from: 0.5f).OnClick(view.EnterPassword_ResetPassword);
        return view;
    }

    static Words Word(string name) => Term("PublisherAccount/" + name);

    /// <summary>A sheet in a hidden room of its own, which is to carry the popup.</summary>
    static Shape AddForm(this SceneObject root, string name, string icon, float height)
    {
        // Veil and sheet are shown and hidden together, since the sheet lies in this room. Callers
        // get only the sheet back and reach the room as its parent.
        var room = root.AddShape(name, Palette.Veil).Fill().Hidden();
        room.Object.Add<KeyboardPanel>();
        return room.AddMedalSheet(icon, Word(name), Width, height);
    }

    static Button[] AddAnswers(this Shape sheet, string backTerm, Action back, string forwardTerm, Action forward, float up = 0, bool cancels = true)
    {
        // The order is relied on: index 0 is pressed on cancelling and index 1 on submitting a
        // field. The view gets the array in the same order.
        Button[] buttons =
        [
            sheet.AddPill("Back", Term(backTerm)).At(Margin, -50 - up, PillWidth, 30, fromDown: 1).OnClick(back),
            sheet.AddGoldPill("Forward", Term(forwardTerm)).At(-Margin - PillWidth, -50 - up, PillWidth, 30, from: 1, fromDown: 1).OnClick(forward),
        ];
        if (cancels)
            sheet.Object.Parent!.Add(new Modal { Cancel = buttons[0].Click });
        // Reaches only fields that are already on the sheet. The search has to include inactive
        // ones, as the room is hidden while it is built.
        foreach (var field in sheet.Object.AllBelow<InputField>(includeInactive: true))
            field.Submitted += _ => buttons[1].Click();
        return buttons;
    }

    /// <summary>
    /// The hint also decides whether the line is secret: only "PasswordHint" makes it so, and a
    /// password line with another hint would be an ordinary one.
    /// </summary>
    static InputField AddLine(this Shape sheet, string name, string hint, float y, Action changed) =>
        sheet.AddField(name, Word(hint)).At(Margin, y, Inner, 28).With(field =>
        {
            (field.Secret, field.MaxLength) = (hint == "PasswordHint", 254);
            field.Changed += _ => changed();
        });

    /// <summary>
    /// Hidden from the start, even when it is given words, as the login's is.
    /// </summary>
    static Text AddError(this Shape sheet, float y, Words words = default) =>
        sheet.AddText("Error", words, Lettering.Remark, Palette.Refusal).At(Margin, y, Inner, 30).Fitted().Hidden();

    static Switch AddWish(this Shape sheet, string name, float y) =>
        sheet.AddFormRow(name, null, Word(name), first: true).At(Margin, y, Inner, 34).AddSwitch("Switch").AtRightEnd();

    static Popup AddTidings(this SceneObject root, string name, string icon)
    {
        var sheet = root.AddForm(name, icon, 170);
        var room = sheet.Object.Parent!;
        // The title is the one that AddForm's sheet brought along, found by its name; the message
        // begins without words.
        var popup = room.Add(new Popup { Title = sheet.Object.Find<Text>("Title"),
            Message = sheet.AddText("Text", default, Lettering.Body).At(Margin, 56, Inner, 52) });
        var ok = sheet.AddGoldPill("Ok", Term("Generic/Ok")).At(-PillWidth / 2, -50, PillWidth, 30, from: 0.5f, fromDown: 1).OnClick(popup.Hide)
            .OnClick(popup.ActionOnClick);
        // There is just one answer, so cancelling and submitting both press it.
        room.Add(new Modal { Cancel = ok.Click, Submit = ok.Click });
        return popup;
    }
}
