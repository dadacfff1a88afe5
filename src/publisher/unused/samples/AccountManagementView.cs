/*
 * Runs a login as a small state machine over popups. Login registers two handlers with the gate,
 * one that keeps its sign-in callbacks in signIn and one that opens the first popup, and then asks
 * for a private token; the callback of that request ends the task. Button handlers move between
 * screens through Enter, or start a Search whose answer goes to Found, which picks the next screen
 * by the current state. GiveUp ends the task early with a reason.
 */
using System.Text.RegularExpressions;
using static Vineyard.Scene.Words;

namespace BelmoraNet.Samples;

/// <summary>Why a login has ended without the player being signed in, in words for the player.</summary>
public sealed class LoginException(string? reason) : Exception(reason);

/// <summary>
/// Signs in to the publisher's, opens an account or has a password reset.
/// The game never shows it: it is the model of a login screen for the gate.
/// </summary>
public sealed partial class AccountManagementView : Component
{
    public enum State { DoYouHaveAnAccount, SearchLoginOrEmail, EnterPassword, Logged, AccountCreation, ChooseLoginName }

    /// <summary>
    /// A label may have hyphens inside but not at its ends: "a-b" fits, "-a" doesn't. Only
    /// lowercase is listed because the pattern ignores case.
    /// </summary>
    const string Atom = "[a-z0-9!#$%&'*+/=?^_`{|}~-]+", Label = "[a-z0-9](?:[a-z0-9-]*[a-z0-9])?";

    /// <summary>
    /// Stays set after its task has ended; Login starts a new one only then, and OnDestroy takes
    /// null to mean that no login was ever begun.
    /// </summary>
    TaskCompletionSource? running;
    (LoginFunction Login, Action Succeeded, Action Abort)? signIn;
    /// <summary>
    /// The account whose password is being asked for. Each Enter replaces it, with null unless an
    /// account is passed.
    /// </summary>
    UserSearchResult? user;
    /// <summary>
    /// A token for the newest search. An answer counts only if its own token is still here.
    /// </summary>
    object? lastSearch;
    State state;

    public required Popup DoYouHaveAnAccountPopup { get; init; }
    public required PopupInputField LoginPopup { get; init; }
    public required PopupInputField EnterPasswordPopup { get; init; }
    public required PopupChooseALogin ChooseALoginNamePopup { get; init; }
    public required PopupWelcome WelcomePopup { get; init; }
    public required Popup PopupMessage { get; init; }
    public required Popup LoginSuccessfulPopup { get; init; }

    /// <summary>
    /// The domain needs at least one dot, so "b" fails and "b.c" passes, and dots can't be doubled
    /// before the @. \z is used because $ would let a final line break through.
    /// </summary>
    [GeneratedRegex($@"\A{Atom}(?:\.{Atom})*@(?:{Label}\.)+{Label}\z", RegexOptions.IgnoreCase, EmailFormatValidator.PatienceInMilliseconds)]
    private static partial Regex EmailPattern { get; }

    /// <summary>
    /// Not an ArgumentException, which Search would swallow as unfinished input.
    /// </summary>
    static OAuthGate Gate => CoreApplication.Running.OAuthGate ?? throw new InvalidOperationException("The publisher's services have no gate");
    static NetworkParameters Network => CoreApplication.Running.NetworkParameters!;

    /// <summary>Ends when the player is signed in, or fails with a <see cref="LoginException"/>. While one runs, it is given again.</summary>
    public Task Login()
    {
        if (running is { Task.IsCompleted: false })
            return running.Task;
        // Gate is read first: if it throws, running isn't replaced by a task that nothing would
        // end. Continuations run asynchronously, so that code awaiting the login doesn't run
        // inside the gate's callback.
        var (gate, login) = (Gate, running = new(TaskCreationOptions.RunContinuationsAsynchronously));
        gate.GetPublicAccessToken(null);
        gate.SetSSOHandler((authenticate, succeeded, abort) => signIn = (authenticate, succeeded, abort));
        gate.SetShowLoginUI(() => Enter(State.DoYouHaveAnAccount, DoYouHaveAnAccountPopup));
        // Asked for after both handlers are in place, since this request may need them. The
        // callback uses the local login, not running, so it can only end its own task.
        gate.GetPrivateAccessToken(error =>
        {
            HideAll();
            if (error == null && gate.UserDetails is { } details)
                CoreApplication.Running.Host.Preferences["BelmoUser"] = $"{details.UserId}";
            if (error == null)
                login.TrySetResult();
            else
                login.TrySetException(new LoginException(error.error_description));
        });
        return login.Task;
    }

    public static void Logout() => Gate.LogOut();
    public static void ShowLobby() => SampleScenes.Show(SampleScenes.Lobby);

    public void ShowMainMenu()
    {
        signIn?.Abort();
        SampleScenes.Show(SampleScenes.Hub);
    }

    /// <summary>
    /// Cancel goes back one screen from everywhere but the first, where it gives up the login.
    /// </summary>
    public void DoYouHaveAnAccount_Yes()      => Enter(State.SearchLoginOrEmail, LoginPopup);
    public void DoYouHaveAnAccount_No()       => Enter(State.AccountCreation, WelcomePopup);
    public void DoYouHaveAnAccount_Cancel()   => GiveUp(Term("Generic/Cancel"));
    public void Login_Ok()                    => Search(LoginPopup.InputField.Content);
    public void Login_Cancel()                => Enter(State.DoYouHaveAnAccount, DoYouHaveAnAccountPopup);
    public void Login_OnInputChange()         => LoginPopup.HideError();
    public void EnterPassword_Cancel()        => Enter(State.SearchLoginOrEmail, LoginPopup);
    public void EnterPassword_OnInputChange() => EnterPasswordPopup.HideError();
    public void Welcome_Cancel()              => Enter(State.DoYouHaveAnAccount, DoYouHaveAnAccountPopup);
    public void ChooseALogin_OnInputChange()  => Search(ChooseALoginNamePopup.Login.Content);
    public void ChooseALogin_Cancel()         => Enter(State.AccountCreation, WelcomePopup);

    /// <summary>
    /// Success shows nothing here; it is passed to the gate, and the task ends when the gate calls
    /// back in Login.
    /// </summary>
    public void EnterPassword_Ok() => signIn?.Login(user?.LoginName ?? "", EnterPasswordPopup.InputField.Content, error =>
    {
        if (error != null)
            ShowSignIn(error);
        else
            signIn?.Succeeded();
    });

    /// <summary>Tells how a sign-in has ended.</summary>
    public void ShowSignIn(OAuthError? error)
    {
        if (error != null)
        {
            EnterPasswordPopup.ShowError(Literal(error.error_description));
            return;
        }
        EnterPasswordPopup.Hide();
        LoginSuccessfulPopup.Show(Term("PublisherAccount/LoggedIn"), Term("PublisherAccount/LoggedInText"));
    }

    public void EnterPassword_ResetPassword() => new ResetPasswordEndpoint(Gate, Network, user!.UserId).Execute(error =>
    {
        // The player may have left the screen while the request ran; its answer is then dropped.
        if (!EnterPasswordPopup.Live)
            return;
        if (error != null)
        {
            EnterPasswordPopup.ShowError(error is ApiResponseError api ? Literal(api.error_description) : Term("PublisherAccount/NoResponse"));
            return;
        }
        EnterPasswordPopup.Hide();
        // The account is passed along because Enter would otherwise forget it, and the password
        // screen needs it.
        PopupMessage.Show(Term("PublisherAccount/Reset"), Term("PublisherAccount/ResetText"), () => Enter(State.EnterPassword, EnterPasswordPopup, user));
    });

    public void Welcome_SignUP()
    {
        // Only starts the search: Found goes on to choosing a login if the address is new, or to
        // the password if it has an account.
        if (EmailPattern.MatchesInTime(WelcomePopup.Email.Content))
            Search(WelcomePopup.Email.Content);
        else
            WelcomePopup.ShowError(Term("PublisherAccount/InvalidEmail"));
    }

    public void ChooseALogin_OK()
    {
        var popup = ChooseALoginNamePopup;
        if (popup.Password.Content == "")
        {
            popup.ShowError(Term("PublisherAccount/NoPassword"));
            return;
        }
        new UserSignUpEndpoint(Gate, Network, popup.Login.Content, popup.Password.Content, WelcomePopup.Email.Content, WelcomePopup.SubscribeNewsletter.On)
            .Execute((_, error) =>
            {
                if (!popup.Live)
                    return;
                if (error != null)
                    popup.ShowError(Literal(error is ApiResponseError api ? api.error_description : error.error));
                else
                    GiveUp(Term("PublisherAccount/Thanks"));     // they sign in when they have confirmed their address
            });
    }

    protected override void OnDestroy()
    {
        // Gate needs a running application, and without a login there are no handlers to take
        // back.
        if (running == null || !CoreApplication.IsRunning)
            return;
        Gate.SetSSOHandler(null);
        Gate.SetShowLoginUI(null);
        signIn?.Abort();
    }

    void Search(string text)
    {
        // The token is replaced before the text is checked, so an older answer is dropped even if
        // the new text can't be searched for. If "anna" is answered after "annab" was typed, that
        // answer is ignored.
        var (search, isEmail) = (lastSearch = new(), EmailPattern.MatchesInTime(text));
        UserSearchEndpoint request;
        try
        {
            request = isEmail
                ? new SearchByEmailEndpoint(Gate, Network, text, Extras.None) : new SearchByLoginEndpoint(Gate, Network, text, Extras.None, -1, -1);
        }
        catch (ArgumentException)
        {
            return;     // nothing that could be looked for, yet
        }
        request.Execute((page, _) =>
        {
            if (page != null && search == lastSearch)
                Found(page.TotalElement < 1 ? null : page.Elements.FirstOrDefault(), isEmail);
        });
    }

    void Found(UserSearchResult? account, bool byEmail)
    {
        // Goes by the state at the time of the answer. The order matters: the cases for a null
        // account come first, so those after them can rely on having one.
        switch (state)
        {
            case State.SearchLoginOrEmail when account == null:
                LoginPopup.ShowError();
                break;
            case State.AccountCreation when byEmail && account == null:
                Enter(State.ChooseLoginName, ChooseALoginNamePopup);
                break;
            case State.AccountCreation when byEmail:
                // Fills the login field, so that Cancel on the password screen leads back to this
                // address. No event is raised, as the player didn't type it.
                LoginPopup.InputField.SetWithoutEvent(WelcomePopup.Email.Content);
                goto case State.SearchLoginOrEmail;
            case State.SearchLoginOrEmail:
                Enter(State.EnterPassword, EnterPasswordPopup, account);
                break;
            case State.ChooseLoginName when !byEmail:
                // The second button works only while the login is free.
                ChooseALoginNamePopup.Buttons[1].Interactable = account == null;
                break;
        }
    }

    void Enter(State next, Popup popup, UserSearchResult? account = null)
    {
        // Also clears lastSearch, so an answer meant for the screen being left can't act on the
        // next one.
        HideAll();
        (state, user) = (next, account);
        popup.Show();
    }

    // The gate is told too, or the next login would wait behind this one for ever.
    void GiveUp(Words why)
    {
        var abort = signIn?.Abort;
        HideAll();
        // Set before the abort: if the gate then reports an error, TrySetException in Login finds
        // the task ended and this reason stays.
        running?.TrySetException(new LoginException(why.ToString()));
        abort?.Invoke();
    }

    void HideAll()
    {
        lastSearch = null;
        // A new popup must be added here, or it will stay open when the screen changes.
        Popup[] all = [DoYouHaveAnAccountPopup, LoginPopup, EnterPasswordPopup, ChooseALoginNamePopup, WelcomePopup, PopupMessage, LoginSuccessfulPopup];
        foreach (var popup in all)
            popup.Hide();
    }
}
