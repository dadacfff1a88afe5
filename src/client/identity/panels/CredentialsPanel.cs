/*
 * Shows the sign-in panel and turns the player's presses into a result that login code can await.
 * RetrieveCredentials opens a request, and the login or cancel button ends it through Settle.
 * WaitFor then brings the panel back with a wheel while the grant is fetched. If that fails,
 * korvoIdentityManager calls Complain and logs in again. The field request tells whether somebody
 * waits for input, and cancelGrant whether a grant is running.
 */
using Vineyard.Client.Network;

namespace Vineyard.Client.Identity;

/// <summary>Asks for e-mail address and password. It checks nothing: the server does.</summary>
public sealed class CredentialsPanel : qvSceneSingleton<CredentialsPanel>
{
    TaskCompletionSource<ValueOrError<Credentials>>? request;
    Action? cancelGrant;

    public required qvPanelTweener Tweener { private get; init; }
    public required Text Remark { private get; init; }
    public required Text Complaint { private get; init; }
    public required InputField UserNameInputField { get; init; }
    public required InputField PasswordInputField { get; init; }
    public required Button LoginButton { private get; init; }
    public required Button RegisterButton { private get; init; }
    public required SceneObject Wheel { private get; init; }

    /// <summary>How often the player has pressed "Sign in".</summary>
    public int Tries { get; private set; }

    public static CredentialsPanel Get() => InstanceOrNull ?? Layers.Of(Layer.SignIn).AddCredentialsPanel();

    /// <summary>The next request says why the last one has led nowhere.</summary>
    public void Complain(Words why) => (Complaint.Words, Complaint.Object.Active, Remark.Object.Active) = (why, true, false);

    public async Task<ValueOrError<Credentials>> RetrieveCredentials(CancellationToken cancellation)
    {
        // A second caller shares the answer to the open request. Its own cancellation token is not
        // observed.
        if (request != null)
            return await request.Task;
        // The local copy is needed because Settle clears the field. With a token that is already
        // cancelled, Register below calls back at once, and asked is then complete before it is
        // awaited.
        var asked = request = new();
        Tweener.Enter();
        BeginTyping();
        using (cancellation.Register(OnCancelButtonClicked))
            return await asked.Task;
    }

    /// <summary>Stays in sight, shut but for "Cancel", until the server has answered what was typed.</summary>
    public async Task<ValueOrError<string>> WaitFor(ITokenProvider grant, CancellationToken cancellation)
    {
        using var attempt = CancellationTokenSource.CreateLinkedTokenSource(cancellation);
        SetWaiting(attempt.Cancel);
        Tweener.Enter();
        var token = await grant.Retrieve(attempt.Token);
        // The panel may have been destroyed during the wait, and its parts must not be touched
        // then.
        if (Destroyed)
            return ValueOrError<string>.Fail(LoginErrors.Cancel);
        SetWaiting(null);
        // If new credentials were requested meanwhile, the panel has to stay for them.
        if (request == null)
            Tweener.Exit();
        // Cancel wins even when a token has arrived in the same moment.
        return attempt.IsCancellationRequested ? ValueOrError<string>.Fail(LoginErrors.Cancel) : token;
    }

    public void OnLoginButtonClicked()
    {
        // Counts only presses that answer a request. korvoIdentityManager compares the number
        // before and after a login: if it has grown, the player typed something and is asked
        // again; if not, the error is thrown.
        if (request != null)
            Tries++;
        Settle(new Credentials(UserNameInputField.Content, PasswordInputField.Content));
    }

    public void OnCancelButtonClicked()
    {
        // One press ends whatever is going on: a running grant, an open registration, a request
        // for credentials. Each step does nothing if its part is idle.
        cancelGrant?.Invoke();
        RegisterPanel.InstanceOrNull?.OnCancelClicked();
        Settle(ValueOrError<Credentials>.Fail(LoginErrors.Cancel));
    }

    public async Task OnRegisterButtonClicked()
    {
        if (request == null)
            return;
        UserNameInputField.Content = await RegisterPanel.Get().Register();
        Calm();
    }

    /// <summary>In the first field that is empty.</summary>
    public void BeginTyping()
    {
        if (request != null)
            AccountSheets.BeginTyping(UserNameInputField.Content == "" ? UserNameInputField : PasswordInputField);
    }

    void Settle(ValueOrError<Credentials> result)
    {
        if (request is not { } asked)
            return;
        // Cleared and closed before SetResult, which may run the waiting code at once. That code
        // may call WaitFor, whose Enter must come after this Exit, or open a new request. The
        // address is kept, so a next try starts in the password field.
        request = null;
        PasswordInputField.Content = "";
        RegisterPanel.InstanceOrNull?.Forget();
        Calm();
        Tweener.Exit();
        asked.SetResult(result);
    }

    void SetWaiting(Action? cancel)
    {
        // Null means that no grant is running; an action both marks the wait and is what "Cancel"
        // calls.
        var waiting = (cancelGrant = cancel) != null;
        UserNameInputField.Interactable = PasswordInputField.Interactable = RegisterButton.Interactable = LoginButton.Object.Active = !waiting;
        Wheel.Active = waiting;
        Remark.Words = Term(waiting ? "Account/LoggingIn" : "Account/LoginInfo");
    }

    /// <summary>
    /// Remark and complaint lie at the same height, so exactly one of them may be visible.
    /// </summary>
    void Calm() => (Complaint.Object.Active, Remark.Object.Active) = (false, true);
}
