/*
 * Answers calls about the caller's own account by handing Caller to the service in charge, so no
 * request can name another account to change. Changes to the account run as delegates inside
 * accounts.Change, and notices to others are left in the outbox, which CallFilter sends once the
 * method has succeeded.
 */
namespace Vineyard.Server;

/// <summary>The caller's own account.</summary>
partial class CoreHub
{
    public AccountInfoSignal MyProfile(EmptySignal _) => new() { AccountInfo = accounts.Get(Caller).Info };

    public EmptySignal ReportOnline(StringSignal _)
    {
        accounts.Change(Caller, accounts.See);
        return new();
    }

    public EmptySignal SignPrivacyPolicy(SignPrivacyPolicySignal consent)
    {
        accounts.Change(Caller, account =>
        {
            // Consent is only ever added here: a request with AcceptEula false leaves an earlier
            // acceptance as it was, so the documents can be accepted one at a time.
            account.AcceptedEula |= consent.AcceptEula;
            account.AcceptedPrivacyPolicy |= consent.AcceptPrivacyPolicy;
            account.AcceptedTermsOfUse |= consent.AcceptTermsOfUse;
        });
        return new();
    }

    public StringSignal MergeKey(EmptySignal _) => new(merges.KeyOf(Caller));

    public EmptySignal MergeAccountIntoThisAccount(StringSignal key)
    {
        merges.Merge(Caller, key.String, outbox);
        return new();
    }

    public async Task<BoolSignal> DeleteAccount(EmptySignal _)
    {
        outbox.Line = default;      // whoever closes the program meanwhile has asked for it all the same
        await departures.Delete(Caller, outbox);
        return new(true);
    }

    public BoolSignal IsAdminAccount(EmptySignal _) => new(profiles.IsAdministrator(Caller));

    /// <summary>
    /// Renaming and changing the picture take the same kind of signal, but each reads only its own
    /// half and has its own count of 10.
    /// </summary>
    [Limit(Calls = 10)]
    public SetDisplayNameAnswerSignal SetDisplayName(SetProfileNameAndImageSignal request) => profiles.Rename(Caller, request.NewName, outbox);

    [Limit(Calls = 10)]
    public IsSuccessSignal SetProfileImage(SetProfileNameAndImageSignal request) => profiles.SetPicture(Caller, request.NewImage, outbox);

    public AvailableProfilePicsSignal AvailableProfilePics(EmptySignal _) => profiles.Pictures();

    /// <summary>
    /// Only Value2 is kept, cleaned as a name is and with 200 as its longest.
    /// </summary>
    public EmptySignal ReportPushClientId(DoubleStringSignal device) =>
        Done(() => accounts.Change(Caller, account => account.PushClientId = Accounts.CleanName(device.Value2, "", longest: 200)));

    public EmptySignal RemovePersistedNotification(RemovePersistedNotificationSignal notice) => Done(() => notices.Remove(Caller, notice.MsgNumber));

    /// <summary>
    /// Sends a message rather than refusing, so the calling method goes on. Nothing is sent when
    /// all three are accepted; if only the terms are missing, MissingTerms alone is true.
    /// </summary>
    void AskForConsent()
    {
        var account = accounts.Get(Caller);
        if (account is not { AcceptedEula: true, AcceptedPrivacyPolicy: true, AcceptedTermsOfUse: true })
            outbox.TellCaller(new NotifyNotSignedPrivacyAgreement
            {
                MissingEula = !account.AcceptedEula, MissingPrivacy = !account.AcceptedPrivacyPolicy, MissingTerms = !account.AcceptedTermsOfUse,
            });
    }
}
