namespace Vineyard.Client.Frontend;

/// <summary>The small menu behind the profile's account button. Each of its rows closes it.</summary>
public sealed class AccountManagementManager : qvSceneSingleton<AccountManagementManager>
{
    (Action Logout, Action Delete) profile;

    public required qvPanelTweener Tweener { private get; init; }

    /// <summary>Signing out and deleting are the profile's business.</summary>
    public static void Show(Action logout, Action deleteAccount)
    {
        var menu = InstanceOrNull ?? Layers.Of(Layer.GameMenu).AddAccountMenu();
        menu.profile = (logout, deleteAccount);
        menu.Tweener.Enter();
    }

    public void Hide() => Tweener.Exit();

    public void LogoutClicked() => Leave(profile.Logout);
    public void DeleteAccountClicked() => Leave(profile.Delete);
    public void MergeAccountsClicked() => Leave(AccountMerger.Show);

    public void PrivacyNoticeClicked() => Leave(() =>
    {
        var setUp = ParameterHolder.Instance;
        PrivacySignerManager.Get().Init(
            showeula: setUp.IsBelmora && setUp.HasLicense, showprivacy: true,
            showterms: setUp.IsBelmora && setUp.HasTerms, saveinprefs: false, interactable: false);
    });

    void Leave(Action then)
    {
        Tweener.Exit();
        Tweener.GoToTransition("Exit");         // the next panel's veil would keep a picture of it
        then();
    }
}
