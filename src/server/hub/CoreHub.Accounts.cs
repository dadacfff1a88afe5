namespace Vineyard.Server;

/// <summary>The caller's own account.</summary>
partial class CoreHub
{
    public AccountInfoSignal MyProfile(EmptySignal _) => new() { AccountInfo = accounts.Get(Caller).Info };

    public EmptySignal ReportOnline(StringSignal _)
    {
        accounts.Change(Caller, account =>
            account.Info.GamesInfo.LastOnlineGlobalUTC = account.Info.GamesInfo.LastOnlineSpecificGameUTC[GameServer.Prefix] = Now);
        return new();
    }

    public EmptySignal SignPrivacyPolicy(SignPrivacyPolicySignal consent)
    {
        accounts.Change(Caller, account =>
        {
            account.AcceptedEula |= consent.AcceptEula;
            account.AcceptedPrivacyPolicy |= consent.AcceptPrivacyPolicy;
            account.AcceptedTermsOfUse |= consent.AcceptTermsOfUse;
        });
        return new();
    }

    public StringSignal MergeKey(EmptySignal _) => new(merges.KeyOf(Caller));

    public EmptySignal MergeAccountIntoThisAccount(StringSignal key)
    {
        merges.Merge(Caller, key.String);
        return new();
    }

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
