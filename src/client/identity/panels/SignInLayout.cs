/*
 * Builds the four popups of the sign-in layer and connects their buttons to the panel classes.
 * Each Add method makes the popup and its sheet, places the controls, adds the panel component
 * with its required parts, and then attaches the handlers. The panels' Get methods, and
 * MainMenu.Show, call these when no instance exists yet. Sizes come from AccountSheets, so the
 * fixed numbers here depend on its Width, Margin and row heights.
 */
using static Vineyard.Client.Identity.AccountSheets;

namespace Vineyard.Client.Identity;

public static class SignInLayout
{
    public static CredentialsPanel AddCredentialsPanel(this IElement parent)
    {
        // The panel is looked up when the action runs, because it is created only further down,
        // out of this popup's parts.
        var popup = parent.AddPopup("SignIn", () => CredentialsPanel.Instance.OnCancelButtonClicked());
        // The page that asks for the sign-in is still fading in when the backdrop takes its picture.
        popup.EventsCalledOnTween += state =>
        {
            if (state == "Enter")
                popup.Stage.After(Times.Medium, popup.Object.Find<Backdrop>("Backdrop").Retake);
        };
        var sheet = popup.AddMedalSheet("key", Term("Account/LoginTitle"), Width, 246);
        var (email, password) = (sheet.AddEntry("Email", "Account/Email", 76), sheet.AddEntry("Password", "Account/Password", 110, secret: true));
        // Each button is (296 - 40 - 10) / 2 = 123 wide, so "Login" starts at 20 + 123 + 10 = 153.
        // Its middle is near 215 across and 148 + 15 = 163 down, which is where the wheel below
        // takes its place during the wait.
        var (cancel, login) = sheet.AddAnswers(148, ("Cancel", "Generic/Cancel"), ("Login", "Account/LoginButton"));
        sheet.AddShape("Rule", Palette.SheetLine).At(Margin, 190, Inner, 1);
        var register = sheet.AddFlatPill("Register", Term("Account/RegisterButton"), "plus").At(Margin, 202, Inner, 30).WithIconBesideLabel();
        var panel = popup.Object.Add(new CredentialsPanel
        {
            Tweener = popup,
            Remark = sheet.AddRemark(Term("Account/LoginInfo"), 48),
            Complaint = sheet.AddComplaint(48).Hidden(),
            UserNameInputField = email,
            PasswordInputField = password,
            LoginButton = login,
            RegisterButton = register,
            Wheel = sheet.AddWaiting().CentredAt(215, 163, 32, 32).Hidden().Object,
        });
        // Return in the address leads to the password, and Return there acts like the login
        // button.
        Chain(panel.OnLoginButtonClicked, email, password);
        cancel.Clicked += panel.OnCancelButtonClicked;
        login.Clicked += panel.OnLoginButtonClicked;
        register.Clicked += () => _ = panel.OnRegisterButtonClicked();
        return panel;
    }

    public static RegisterPanel AddRegisterPanel(this IElement parent)
    {
        var popup = parent.AddPopup("Register", () => RegisterPanel.Instance.OnCancelClicked());
        var sheet = popup.AddMedalSheet("plant", Term("Account/RegisterTitle"), Width, 260);
        // The name serves as object name and, after "Account/", as the key of the hint. The rows
        // stand at 58, 92, 126 and 160, and the last two, with row > 1, are secret. Their order is
        // relied on below, where fields are picked by index.
        InputField[] fields =
            [.. "Email EmailAgain Password PasswordAgain".Split(' ').Select((name, row) => sheet.AddEntry(name, "Account/" + name, 58 + 34 * row, row > 1))];
        // Replaces the hint "Account/Password" that the loop has just given, as a new password is
        // wanted here.
        fields[2].Hint!.Words = Term("Account/NewPassword");
        var (cancel, create) = sheet.AddAnswers(216, ("Cancel", "Generic/Cancel"), ("Create", "Account/CreateAccount"));
        var panel = popup.Object.Add(new RegisterPanel
        {
            Tweener = popup,
            Email = (fields[0], fields[1]),
            Password = (fields[2], fields[3]),
            Complaint = sheet.AddComplaint(192),
            RegisterButton = create,
            Wheel = sheet.AddWaiting().CentredAt(215, 231, 32, 32).Hidden().Object,
        });
        // Goes through the button's click, so Return and the button share the one handler attached
        // below.
        Chain(create.Click, fields);
        cancel.Clicked += panel.OnCancelClicked;
        create.Clicked += () => _ = panel.OnRegisterClicked();
        return panel;
    }

    public static InfoPanel AddInfoPanel(this IElement parent)
    {
        // Return, the "Ok" button and the popup's own action all call Read, and each call takes
        // one notice from the queue.
        var popup = parent.AddPopup("Info", Read, submit: Read);
        var sheet = popup.AddSheet("Sheet").Centred(342, 126);
        var text = sheet.AddText("Text", default, Lettering.Body).At(28, 14, 286, 58).Fitted().With(text => (text.Wraps, text.Balanced) = (true, true));
        var panel = popup.Object.Add(new InfoPanel { Tweener = popup, Text = text });
        sheet.AddGoldPill("Ok", Term("Generic/Ok")).At(105, 79, 132, 30).Clicked += Read;
        return panel;

        static void Read() => InfoPanel.Instance.OnOkClicked();
    }

    public static MainMenu AddLoginScreen(this IElement parent)
    {
        var popup = parent.AddPopup("LoginScreen");
        var sheet = popup.AddMedalSheet("key", Term("Account/LoginTitle"), Width, 150);
        var (logout, login) = sheet.AddAnswers(106, ("Logout", "Account/LogOut"), ("Login", "Account/LoginButton"));
        // Covers exactly the place of the login button, 153 across and 123 wide;
        // SetLoginCancelState shows one or the other.
        var cancel = sheet.AddFlatPill("Cancel", Term("Generic/Cancel")).At(153, 106, 123, 30).Hidden();
        var screen = popup.Object.Add(new MainMenu
        {
            Tweener = popup,
            InfoText = sheet.AddRemark(Term("Account/LoginInfo"), 52, 48).Fitted(),
            LoginButton = login,
            CancelButton = cancel,
            Wheel = sheet.AddWaiting().CentredAt(76, 76, 32, 32).Hidden().Object,
        });
        login.Clicked += () => _ = screen.StartLogin();
        logout.Clicked += () => _ = screen.StartLogout();
        cancel.Clicked += screen.CancelLogin;
        sheet.AddCorner(() => popup.Exit());
        return screen;
    }

    /// <summary>
    /// Starts without words. In the registration form it is therefore never hidden: its row at 192,
    /// just under the last field's end at 160 + 28 = 188, simply stays blank.
    /// </summary>
    static Text AddComplaint(this Shape sheet, float y) =>
        sheet.AddText("Complaint", default, Lettering.Paragraph, Palette.Error).At(14, y, Width - 28, 20).Fitted();

    static Button WithIconBesideLabel(this Button pill)
    {
        // Placed from the pill's middle by the label's width: a label 80 wide puts the icon's
        // centre at -40 - 3 = -43. Since translations differ in width, this is worked out for each
        // language.
        pill.Object.Find("Icon")!.InEachLanguage(sign => sign.CentredAt(-pill.Object.Find<Text>("Label").PreferredSize.X / 2 - 3, 0, 15, 15, 0.5f, 0.5f));
        return pill;
    }
}
