/*
 * Carries out what players ask for on their own account: logging out, deleting it, and changing
 * name or picture. Requests to the server go through Change, which blocks the screen, waits, and
 * passes on either the reply or an explained failure. A reply can itself be a refusal, so each
 * caller checks it before it touches the profile or the preferences. Refused tells the player in
 * both cases.
 */
using Vineyard.Client.Frontend;
using Vineyard.Client.Identity;
using Vineyard.Client.Menus;
using Vineyard.Client.Network;

namespace Vineyard.Client.Profile;

// What players do to their own accounts. Nothing counts as changed until the server has said so.
public partial class ProfileManagerBase
{
    /// <summary>It works from anywhere in the menu, also before the place has been built.</summary>
    public static void LogoutClicked()
    {
        korvoIdentityManager.Instance.Logout();
        // What is stored is the word null as text; the key isn't removed.
        PPrefs.SetString("BelmoUser", "null");
        // On Android logging out ends the program. Elsewhere it leads to the play page, if a menu
        // is there and alive.
        if (OperatingSystem.IsAndroid())
            Stage.Current.Quit();
        else if (MenuManager.InstanceOrNull is { Live: true } menu)
            menu.PlayClicked();
    }

    /// <summary>Nobody gives a new password to a player who has forgotten theirs.</summary>
    public static void AskToLogOut() => YesNoActionPanelManager.Instance.Init(Term("Account/LogOutConfirmation"), yes: LogoutClicked, careful: true);

    /// <summary>Asks twice.</summary>
    public static void DeleteProfile()
    {
        var question = YesNoActionPanelManager.Instance;
        // The second question is put only from the yes of the first, and only its own yes sends
        // the request.
        question.Init(Term("Account/DeleteAccountInfo"), careful: true,
            yes: () => question.Init(Term("Account/DeleteAccountConfirmation"), yes: Delete, careful: true));

        static void Delete() => Change("Profile/Deleting", Net.Social.DeleteAccount(), reply =>
        {
            if (reply.Value)
                LogoutClicked();
            else
                Refused(Term("Profile/DeleteError"));
        });
    }

    public static void AccountManagementClicked() => AccountManagementManager.Show(AskToLogOut, DeleteProfile);
    public static void ShowProfilePicPicker() => ProfilePicChooserManager.Show();
    public static void HideProfilePicPicker() => ProfilePicChooserManager.InstanceOrNull?.Hide();

    public void NameChanged(string newname)
    {
        // The account is held in a local, because another may be shown by the time the reply
        // comes.
        if (!IsOwn || profile is not { } own)
            return;
        // Name and picture travel in one request, so the unchanged one is sent along.
        var call = Net.Social.SetDisplayName(new(newname, own.ProfilePicUrl));
        Change("Profile/ChangingName", call, reply =>
        {
            // The server may grant another name than the one asked for. Its answer is what gets
            // stored, and NameChanged makes the player hear of it.
            if (reply.Done)
                Preferences.ProfileName.Value = own.DisplayName = reply.DisplayName ?? newname;
            if (!reply.Done)
                Refused(Term(reply.ErrorCode switch
                {
                    "taken" => "Profile/NameChangeErrorTaken",
                    "short" => "Profile/NameChangeErrorShort",
                    "mixed" => "Profile/NameChangeErrorMixed",
                    _       => "Profile/NameChangeError",
                }));
            else if (reply.NameChanged)
                LoadingBlockerManager.Tell(Term("Profile/NameChangeTakenChanged", own.DisplayName));
        }, afterFailure: ProfileClicked);
        // This runs after success, refusal and failure alike. DisplayName changes only on success,
        // so a refused name in the field gives way to the old one, unless another account is shown
        // by now.
        call.Always(() =>
        {
            if (profile == own)
                Head.NameField.SetWithoutEvent(own.DisplayName ?? "");
        });
    }

    public void ImageChosen(string id)
    {
        if (!IsOwn || profile is not { } own)
            return;
        Change("Profile/ChangingImage", Net.Social.SetProfileImage(new(own.DisplayName, id)), reply =>
        {
            if (!reply.Done)
            {
                Refused(Term("Profile/ImageChangeError"));
                return;
            }
            Preferences.ProfileImage.Value = own.ProfilePicUrl = id;
            if (profile == own)
                Head.Avatar.Init(id);
            HideProfilePicPicker();
        }, afterFailure: ProfileClicked);
    }

    /// <summary>
    /// Answered gets every reply, also one that says no; afterFailure follows only when the call
    /// itself has failed. EndBlock compares the term, so a message told meanwhile isn't taken away
    /// with the block.
    /// </summary>
    static void Change<T>(string meanwhile, Promise<T> call, Action<T> answered, Action? afterFailure = null)
    {
        LoadingBlockerManager.Instance.ShowBlock(Term(meanwhile));
        call.Always(() => EndBlock(meanwhile)).Done(answered).Fail(() => Refused(Refusals.Explain(call.Error), afterFailure));
    }

    static void Refused(Words why, Action? then = null)
    {
        Audio.PlaySound("Error");
        LoadingBlockerManager.Tell(why, then);
    }
}
