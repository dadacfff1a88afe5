/*
 * Runs the registration form and hands the new address to whoever awaits Register.
 * OnRegisterClicked compares the entries, sends the command and shows the outcome in the
 * InfoPanel; OnCancelClicked ends the form early. Both finish the request through Settle, which
 * clears the shared fields request and cancelAttempt. A request that is null means that the form
 * is not in use, and a cancelAttempt that is set means that a command is on its way.
 */
using korvo.BaseLogic;

namespace Vineyard.Client.Identity;

/// <summary>Makes a new account. It checks only that both entries were typed twice the same; the rest is for the server to say.</summary>
public sealed class RegisterPanel : qvSceneSingleton<RegisterPanel>
{
    TaskCompletionSource<string>? request;
    Action? cancelAttempt;

    public required qvPanelTweener Tweener { private get; init; }
    public required (InputField First, InputField Again) Email { private get; init; }
    public required (InputField First, InputField Again) Password { private get; init; }
    public required Text Complaint { private get; init; }
    public required Button RegisterButton { private get; init; }
    public required SceneObject Wheel { private get; init; }

    List<InputField> Fields => [Email.First, Email.Again, Password.First, Password.Again];

    public static RegisterPanel Get() => InstanceOrNull ?? Layers.Of(Layer.SignIn).AddRegisterPanel();

    /// <summary>Brings the new account's e-mail address, or an empty text.</summary>
    public Task<string> Register()
    {
        // A repeated call joins the open request instead of leaving its first caller without an
        // answer.
        request ??= new();
        Complaint.Words = default;
        SetWaiting(false);
        Tweener.Enter();
        AccountSheets.BeginTyping(Email.First);
        return request.Task;
    }

    public async Task OnRegisterClicked()
    {
        // The order counts, since Same also shows the complaint: if both pairs differ, only the
        // e-mail one is reported. A set cancelAttempt stops a second press, or Return, from
        // sending the command twice.
        if (request == null || cancelAttempt != null || !Same(Email, "Account/EmailsDiffer") || !Same(Password, "Account/PasswordsDiffer"))
            return;
        Complaint.Words = default;
        SetWaiting(true);
        using var attempt = new CancellationTokenSource();
        cancelAttempt = attempt.Cancel;
        var command = new RegisterAccountCommand { Account = new() { Email = Email.First.Content, Password = Password.First.Content } };
        var (reply, problem) = await korvoIdentityManager.Instance.Services.Api.Call<RegisterAccountReply>(command, attempt.Token);
        // OnCancelClicked has already settled, emptied and closed the form, so a late reply is
        // ignored.
        if (attempt.IsCancellationRequested)
            return;

        // Only the wheel goes. The fields stay locked and the button hidden behind the notice,
        // until the next Register calls SetWaiting(false).
        Wheel.Active = false;
        var email = reply?.Account?.Email ?? "";
        // Settled before the notice, so the sign-in panel has the address at once, and a cancel
        // while the notice is open finds no request and does nothing. An empty address stands for
        // failure.
        Settle(email);
        await InfoPanel.Get().Show(email != "" ? Term("Account/Registered") : Literal(problem?.Title ?? LoginErrors.NoServer));
        if (email != "")
            Forget();      // after a refusal the form comes back as it was filled in
        Close();
    }

    public void OnCancelClicked()
    {
        if (request == null)
            return;
        // Must precede Settle, which forgets the action.
        cancelAttempt?.Invoke();
        Settle("");
        Forget();
        Close();
    }

    /// <summary>The next one to register may be somebody else.</summary>
    public void Forget() => Fields.ForEach(field => field.Content = "");

    bool Same((InputField First, InputField Again) pair, string term)
    {
        if (pair.First.Content == pair.Again.Content)
            return true;
        Complaint.Words = Term(term);
        After(0, () => AccountSheets.BeginTyping(pair.Again));
        return false;
    }

    void SetWaiting(bool waiting)
    {
        Fields.ForEach(field => field.Interactable = !waiting);
        (RegisterButton.Object.Active, Wheel.Active) = (!waiting, waiting);
    }

    void Settle(string email)
    {
        // The fields are emptied before SetResult, because the code waiting for it may run at once
        // and call Register again.
        var asked = request;
        (request, cancelAttempt) = (null, null);
        asked?.SetResult(email);
    }

    void Close()
    {
        Tweener.Exit();
        // Typing goes on in the sign-in panel below, if there is one with an open request;
        // otherwise BeginTyping does nothing.
        Stage.After(0, () => CredentialsPanel.InstanceOrNull?.BeginTyping());
    }
}
