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

    public static RegisterPanel Get() => InstanceOrNull ?? Layers.Of(Layer.SignIn).AddRegisterPanel();

    /// <summary>Brings the new account's e-mail address, or an empty text.</summary>
    public Task<string> Register()
    {
        request ??= new();
        Complaint.Words = default;
        SetWaiting(false);
        Tweener.Enter();
        AccountSheets.BeginTyping(Email.First);
        return request.Task;
    }

    public async Task OnRegisterClicked()
    {
        if (request == null || cancelAttempt != null || !Same(Email, "Account/EmailsDiffer") || !Same(Password, "Account/PasswordsDiffer"))
            return;
        Complaint.Words = default;
        SetWaiting(true);
        using var attempt = new CancellationTokenSource();
        cancelAttempt = attempt.Cancel;
        var command = new RegisterAccountCommand { Account = new() { Email = Email.First.Content, Password = Password.First.Content } };
        var (reply, problem) = await korvoIdentityManager.Instance.Services.Api.Call<RegisterAccountReply>(command, attempt.Token);
        if (attempt.IsCancellationRequested)
            return;

        Wheel.Active = false;
        Settle(reply?.Account?.Email ?? "");
        await InfoPanel.Get().Show(problem == null ? Term("Account/Registered") : Literal(problem.Title));
        if (problem == null)
            Forget();      // after a refusal the form comes back as it was filled in
        Close();
    }

    public void OnCancelClicked()
    {
        if (request == null)
            return;
        cancelAttempt?.Invoke();
        Settle("");
        Forget();
        Close();
    }

    /// <summary>Drops the typed passwords.</summary>
    public void Forget() => Password.First.Content = Password.Again.Content = "";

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
        foreach (var field in new[] { Email.First, Email.Again, Password.First, Password.Again })
            field.Interactable = !waiting;
        (RegisterButton.Object.Active, Wheel.Active) = (!waiting, waiting);
    }

    void Settle(string email)
    {
        var asked = request;
        (request, cancelAttempt) = (null, null);
        asked?.SetResult(email);
    }

    void Close()
    {
        Tweener.Exit();
        Stage.After(0, () => CredentialsPanel.InstanceOrNull?.BeginTyping());
    }
}
