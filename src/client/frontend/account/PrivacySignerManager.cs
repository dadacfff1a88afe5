/*
 * Asks the player for up to three consents, or shows the same sheet to read only. Missed handles
 * the server's message: it answers at once from a consent kept on the device, or opens the sheet
 * through Init. Init stores the mode and where the consent goes, and the buttons act on those two
 * fields later, so it must run before any of them is used. Accept and Reject work only while
 * IsAsking holds, and both end in Hide.
 */
using korvo.Logic.Base.korvoMessaging;
using Vineyard.Client.Identity;
using Vineyard.Client.Menus;
using Vineyard.Client.Network;

namespace Vineyard.Client.Frontend;

/// <summary>The documents that players accept before they play online, and may read again later.</summary>
public sealed class PrivacySignerManager : qvSceneSingleton<PrivacySignerManager>
{
    bool saveinprefs, interactable;

    public required qvPanelTweener Tweener { private get; init; }
    public required (Text Title, Text Remark) Head { private get; init; }
    public required Toggle EulaToggle { private get; init; }
    public required Toggle TermsOfUseToggle { private get; init; }
    public required Toggle PrivacyToggle { private get; init; }
    public required Button AcceptButton { private get; init; }
    public required Button RejectButton { private get; init; }
    public required Button CloseButton { private get; init; }
    /// <summary>Makes the sheet as high as the lines that are shown.</summary>
    public required Action Arrange { private get; init; }

    bool IsAsking => interactable && Tweener.CurrentTransition == "Enter";
    /// <summary>
    /// Init pairs its flags with this order, which is not the order of its parameters.
    /// </summary>
    Toggle[] Ticks => [EulaToggle, TermsOfUseToggle, PrivacyToggle];
    /// <summary>
    /// Worked out afresh at each use. A document whose row is hidden does not count, so it cannot
    /// block the accepting.
    /// </summary>
    IEnumerable<Toggle> Missing => Ticks.Where(tick => tick.Object.Parent!.Active && !tick.On);

    /// <summary>It comes unasked, so it lies over whatever the sign-in was for.</summary>
    public static PrivacySignerManager Get() => InstanceOrNull ?? Layers.Of(Layer.Consent).AddConsent();

    /// <summary>The server misses a consent. It says so on every connect. A document that there isn't yet is asked for once it is there.</summary>
    public static void Missed(NotifyNotSignedPrivacyAgreement missing)
    {
        var setUp = ParameterHolder.Instance;
        if (Preferences.PrivacySigned.On)
        {
            // The player has agreed on this device before, so the sheet stays shut and only the
            // privacy policy is reported.
            Net.Social.SignPrivacyPolicy(new() { AcceptPrivacyPolicy = true });
            return;
        }
        // A document is asked for only if the server misses it and it exists; licence and terms
        // also need IsBelmora. With all three missing and IsBelmora false, only privacy can be
        // asked.
        var eula = setUp.IsBelmora && missing.MissingEula && setUp.HasLicense;
        var privacy = missing.MissingPrivacy && setUp.HasPrivacy;
        var terms = setUp.IsBelmora && missing.MissingTerms && setUp.HasTerms;
        // A sheet that is already asking is left alone, because Init would clear the ticks made so
        // far.
        if ((eula || privacy || terms) && InstanceOrNull is not { IsAsking: true })
            Get().Init(eula, privacy, terms, saveinprefs: false, interactable: true);
    }

    /// <param name="saveinprefs">The consent is kept on this device, and not sent.</param>
    /// <param name="interactable">False: only to read.</param>
    public void Init(bool showeula, bool showprivacy, bool showterms, bool saveinprefs, bool interactable)
    {
        (this.saveinprefs, this.interactable) = (saveinprefs, interactable);
        foreach (var (tick, shown) in Ticks.Zip([showeula, showterms, showprivacy]))
        {
            (tick.Object.Parent!.Active, tick.Interactable) = (shown, interactable);
            // For reading, the boxes appear ticked; for asking, they start empty.
            tick.SetWithoutEvent(!interactable);
            tick.ShowMissed(false);
        }
        (Head.Title.Words, Head.Remark.Words) = interactable ? (Term("privacysigner_title"), Term("privacysigner_content"))
            : (Term("Account/PrivacyNotice"), Term("Privacy/Accepted"));
        AcceptButton.Object.Active = interactable;
        RejectButton.Object.Active = interactable;
        CloseButton.Object.Active = !interactable;
        ToggleChange();
        Arrange();
        Tweener.Enter();
    }

    public void ToggleChange()
    {
        foreach (var tick in Ticks.Where(tick => tick.On))
            tick.ShowMissed(false);
    }

    public void AcceptClicked()
    {
        // Once the sheet is no longer entering, a further click must not send the consent again.
        if (!IsAsking)
            return;
        foreach (var tick in Missing)
            tick.ShowMissed(true);
        if (Missing.Any())
            return;

        // Hidden boxes were left unticked by Init, so a sheet for privacy alone sends true for
        // privacy and false for the other two.
        if (saveinprefs)
            Preferences.PrivacySigned.On = true;
        else
            Net.Social.SignPrivacyPolicy(new() { AcceptEula = EulaToggle.On, AcceptPrivacyPolicy = PrivacyToggle.On, AcceptTermsOfUse = TermsOfUseToggle.On });
        Hide();
    }

    public void RejectClicked()
    {
        if (!IsAsking)
            return;
        Hide();
        if (MenuManager.Instance.Live)
            MenuManager.Instance.PlayClicked();
        korvoIdentityManager.Instance.Logout();
    }

    public void Hide() => Tweener.Exit();

    /// <summary>
    /// Going back from a sheet that asks counts as a refusal and logs out.
    /// </summary>
    public void BackPressed()
    {
        if (interactable)
            RejectClicked();
        else
            Hide();
    }
}
