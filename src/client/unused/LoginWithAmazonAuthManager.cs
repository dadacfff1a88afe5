/*
 * Passes on the answers of an authorization library as events, and keeps in one flag whether a
 * login has succeeded. Authorize sets that flag by way of Authorized, and GetToken asks the
 * library only while it is set. Listeners must subscribe before they call Authorize, since a
 * manager that is already authorized answers within the call itself.
 */
namespace Vineyard.Client.Identity;

/// <summary>What the authorization library of such a device must do. Each request ends in one of its three callbacks.</summary>
public interface IAmazonAuthorization : IDisposable
{
    void Authorize(IReadOnlyList<string> scopes, Action success, Action<string> error, Action cancel);
    void GetToken(IReadOnlyList<string> scopes, Action<string?> success, Action<string> error, Action cancel);
}

/// <summary>Turns that library's callbacks into events. No login strategy uses it yet.</summary>
public sealed class LoginWithAmazonAuthManager(IAmazonAuthorization library) : IDisposable
{
    static readonly string[] Scopes = ["profile"];

    bool authed;

    public event Action? LoginOnSuccess, LoginOnCancel, GetTokenOnCancel;
    public event Action<string>? LoginOnFailure, GetTokenOnSuccess, GetTokenOnFailure;

    public bool IsAuthed() => authed;
    /// <summary>
    /// Clears the flag alone and doesn't call the library, so the next Authorize goes through it
    /// again.
    /// </summary>
    public void Logout() => authed = false;
    public void Dispose() => library.Dispose();

    public void Authorize()
    {
        Db.Log(Signed(nameof(Authorize)));
        if (authed)
            Authorized();
        else
            library.Authorize(Scopes, Authorized, error => Failed(LoginOnFailure, error), () => LoginOnCancel?.Invoke());
    }

    public void GetToken()
    {
        Db.Log(Signed(nameof(GetToken)));
        if (!authed)
            Db.LogError(Signed("Cannot call GetToken before a successful Authorize call!"));
        else
            library.GetToken(Scopes, TokenCame, error => Failed(GetTokenOnFailure, error), () => GetTokenOnCancel?.Invoke());
    }

    void Authorized()
    {
        Db.Log(Signed(nameof(Authorized)));
        authed = true;
        LoginOnSuccess?.Invoke();
    }

    void TokenCame(string? token)
    {
        // A null or empty token ends in a warning, and GetTokenOnSuccess isn't raised for it.
        if (string.IsNullOrEmpty(token))
            Db.LogWarning(Signed("GetTokenListener onSuccess returned an empty token!"));
        else
            GetTokenOnSuccess?.Invoke(token);
    }

    /// <summary>
    /// Callers read the event inside their lambda, so whoever has subscribed by the time the error
    /// comes is told.
    /// </summary>
    static void Failed(Action<string>? listeners, string error)
    {
        Db.LogWarning(Signed(error));
        listeners?.Invoke(error);
    }

    static string Signed(string text) => $"{nameof(LoginWithAmazonAuthManager)}: {text}";
}
