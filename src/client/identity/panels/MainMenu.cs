/*
 * Drives a login or logout from buttons and shows the outcome as text. StartLogin calls the
 * LoginManager directly, so unlike RegisterOrLogin it neither sets the account id nor raises
 * FirstSignedIn. Logout goes through korvoIdentityManager and does raise LoggedOut. The field
 * cancel is set only while a login runs.
 */
namespace Vineyard.Client.Identity;

/// <summary>A developer's small screen to sign in and out by hand.</summary>
public sealed class MainMenu : qvSceneSingleton<MainMenu>
{
    Action? cancel;

    public required qvPanelTweener Tweener { private get; init; }
    public required Text InfoText { private get; init; }
    public required Button LoginButton { private get; init; }
    public required Button CancelButton { private get; init; }
    public required SceneObject Wheel { private get; init; }

    public static void Show() => (InstanceOrNull ?? Layers.Of(Layer.SignIn).AddLoginScreen()).Tweener.Enter();

    public async Task StartLogin()
    {
        SetLoginCancelState(canLogin: false);
        InfoText.Words = Term("Account/LoggingIn");
        using var login = new CancellationTokenSource();
        cancel = login.Cancel;
        var result = await korvoIdentityManager.Instance.Services.LoginManager.Login(login.Token);
        // Dropped before the method ends, since the token source is disposed there and cancelling
        // it afterwards would throw.
        cancel = null;
        InfoText.Words = result.IsError ? Term("Account/LoginFailed", result.Error) : Term("Account/LoggedIn");
        SetLoginCancelState(canLogin: true);
    }

    public void CancelLogin()
    {
        // Hidden at the first press; the wheel stays until the login has really ended and
        // StartLogin restores the buttons.
        CancelButton.Object.Active = false;
        cancel?.Invoke();
    }

    public async Task StartLogout()
    {
        await korvoIdentityManager.Instance.LogoutAsync();
        InfoText.Words = Term("Account/LoginInfo");
    }

    public void SetLoginCancelState(bool canLogin) => (LoginButton.Object.Active, CancelButton.Object.Active, Wheel.Active) = (canLogin, !canLogin, !canLogin);
}
