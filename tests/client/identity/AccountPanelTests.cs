/*
 * Checks the panels that guard an account: the consent to the privacy policy, the merging of two
 * accounts and the parental lock. Notices about missing consents are handed to LPManager through
 * Push, as if the server had sent them, and what the client sends in return is read from the
 * visit's recorded calls. ParameterHolder holds the policy's address and the lock's switches, so a
 * test sets them before it opens a panel.
 */
using korvo.BaseLogic.korvoMessaging.Signals;
using korvo.Logic.Base.korvoMessaging;
using Vineyard.Client.Frontend;
using Vineyard.Client.Identity;
using Vineyard.Client.Menus;
using Vineyard.Client.Network;

namespace Vineyard.Client.Tests.Identity;

public sealed class AccountPanelTests : IDisposable
{
    readonly Visit visit = Visit.Online();

    public void Dispose() => visit.Dispose();

    /// <summary>
    /// The consents sent so far, in the order licence, privacy, terms. The query runs anew at each
    /// use, so it also sees calls made since the last look.
    /// </summary>
    IEnumerable<(bool, bool, bool)> Consents => from call in visit.Calls("SignPrivacyPolicy")
                                                let sent = call.Request<SignPrivacyPolicySignal>()
                                                select (sent.AcceptEula, sent.AcceptPrivacyPolicy, sent.AcceptTermsOfUse);

    [Fact]
    public void OnlyAMissingPrivacyConsentIsAskedForAndItNeedsItsTick()
    {
        Push(new() { MissingEula = true, MissingPrivacy = true, MissingTerms = true });
        Assert.Null(PrivacySignerManager.InstanceOrNull);       // there is no policy to accept

        // From here on there is a policy to accept. A missing licence or missing terms alone must
        // still open nothing.
        ParameterHolder.Instance.PrivacyAddresses = new Dictionary<string, string> { ["en"] = "https://example.org/privacy" };
        Push(new() { MissingEula = true, MissingTerms = true });
        Assert.Null(PrivacySignerManager.InstanceOrNull);

        Push(new() { MissingEula = true, MissingPrivacy = true });
        // Agreeing without the tick sends nothing, and privacy is the only tick offered although
        // the licence is missing too.
        visit.Click("Consent/Agree");
        Assert.Equal(["Privacy"], visit.Host.Find("Consent").AllBelow<Toggle>().Where(tick => tick.Live).Select(tick => tick.Object.Name));
        Assert.Empty(Consents);

        visit.Click("Consent/Privacy");
        Push(new() { MissingPrivacy = true });      // a reconnect takes no tick away
        visit.Click("Consent/Agree");
        Assert.Equal([(false, true, false)], Consents);

        Push(new() { MissingPrivacy = true });
        // Putting it off costs the sign-in: the access token no longer counts as valid and the
        // menu goes back to the new game.
        visit.Click("Consent/NotNow");
        Assert.False(korvoIdentityManager.Instance.CheckAccessTokenValid());
        Assert.True(MenuManager.Instance.IsOpen(MenuTab.NewGame1));
    }

    [Fact]
    public void AConsentGivenOnThisDeviceIsSentWithoutAQuestion()
    {
        var signer = PrivacySignerManager.Get();
        // With saveinprefs the answer is kept on the device instead of being sent. Both documents
        // shown need their tick: privacy alone leaves PrivacySigned off.
        signer.Init(showeula: true, showprivacy: true, showterms: false, saveinprefs: true, interactable: true);
        visit.Click("Consent/Privacy", "Consent/Agree");
        Assert.False(Preferences.PrivacySigned.On);
        visit.Click("Consent/License", "Consent/Agree");
        Assert.Empty(Consents);

        // The stored consent answers the server's notice without a panel, and only for privacy,
        // though the licence was ticked as well.
        Push(new() { MissingPrivacy = true });
        Assert.Equal([(false, true, false)], Consents);
        Assert.Null(visit.Offered("Consent/NotNow"));
    }

    [Fact]
    public void DocumentsToReadAskForNoAgreement()
    {
        // Shown without interactable, the panel is for reading only. Closing it is no refusal and
        // stores no consent, so the next notice must ask.
        PrivacySignerManager.Get().Init(showeula: false, showprivacy: true, showterms: false, saveinprefs: false, interactable: false);
        visit.Run();
        Assert.DoesNotContain("I agree", visit.Read("Consent/Remark"));
        Assert.DoesNotContain("Before", visit.Read("Consent/Title"));
        visit.Click("Consent/Close");
        Push(new() { MissingPrivacy = true });
        Assert.Null(visit.Offered("Consent/NotNow"));
    }

    [Fact]
    public void AnotherAccountIsJoinedByItsWholeKeyAfterOneQuestion()
    {
        var other = visit.Join("Bruno");
        var key = visit.Await(() => other.Call<StringSignal>("MergeKey")).String!;
        AccountManagementManager.Show(() => { }, () => { });
        visit.Click("AccountMenu/Merge", "Merge/Copy");
        var own = visit.Host.Stage.Input.Clipboard.Text;
        // The end of the key is secret: it can be copied unseen and appears on screen only after
        // Show. The key is the account's id and the secret, joined by a dash.
        Assert.DoesNotContain(own[^9..], visit.Host.Tree());
        visit.Click("Merge/Show");
        Assert.Equal($"Account ID: {own.Split('-')[0]}\nKey: {own.Split('-')[1]}", Visit.Message);
        visit.Click("MessageBox/Button");

        var field = visit.Host.Find("Merge/Other").Get<InputField>()!;
        (string, bool)[] entries = [("", false), (own, false), ("123456789", false), (key[..^1], false), (key + "1", false), ("a-b-123456789", true)];
        // Only the form is checked here: the own key, an end without an id, and a key one
        // character short or long are turned down. "a-b-123456789" has the right form and passes,
        // though no account has it; the server refuses it below. The typed text stands on both
        // sides so that a failure names it.
        foreach (var (typed, joins) in entries)
        {
            field.Content = typed;
            Assert.Equal((typed, joins), (typed, visit.Run(0.1).Offered("Merge/Join") != null));
        }
        visit.Host.Expect("Merge failed.");
        visit.Click("Merge/Join", "YesNoPanel/Yes");
        Assert.Equal(Term("Account/MergeFail").ToString(), Visit.Message);

        visit.Click("MessageBox/Button");
        AccountMerger.Show();
        field.Content = key;
        visit.Click("Merge/Join", "YesNoPanel/No", "Merge/Join", "YesNoPanel/Yes");
        // The two calls are the refused merge and the successful one; the answer No in between has
        // sent nothing.
        Assert.Equal((Term("Account/MergeSuccess").ToString(), 2), (Visit.Message, visit.Calls("MergeAccountIntoThisAccount").Count()));
    }

    [Fact]
    public void TheLockAsksForTwoNumbersFrom10To49AndAWrongSumRunsNothing()
    {
        (ParameterHolder.Instance.UseParentalLock, ParameterHolder.Instance.ParentalLockOn) = (true, true);
        // The numbers change from one opening to the next, so many openings are needed to catch
        // one outside 10 to 49.
        for (var opening = 0; opening < 300; opening++)
        {
            ParentalLockManager.Guard(true, () => Assert.Fail("It has run"));
            Assert.All(["Left", "Right"], side => Assert.Matches("^[1-4][0-9]$", visit.Read($"ParentalLock/{side}/Number")));
        }
        // 99 is wrong for any pair, as the largest sum is 49 + 49 = 98. The guarded action would
        // fail the test if it ran.
        visit.Run().Host.Type("99").Type(Key.Return);
        Assert.Null(visit.Run().Offered("ParentalLock/Open"));
    }

    [Theory]
    [InlineData("Bar/Profile", "ProfileTab")]
    [InlineData("Bar/Options", "Documents/ReportProblem")]
    [InlineData("Ways/Ranked", "RankedQueue/Search")]
    [InlineData("Ways/Tournament", "NewTournament/Create")]
    [InlineData("Ways/Casual", "Seats/Play")]
    public void TheLockStandsBeforeEachWayToStrangersUntilItIsOpenedForGood(string entry, string behind)
    {
        (ParameterHolder.Instance.UseParentalLock, ParameterHolder.Instance.ParentalLockOn) = (true, true);
        visit.Click("Bar/New game", entry).Until(() => visit.Offered("ParentalLock/Open") != null);
        visit.Click("ParentalLock/Close");
        // Closing the lock must lead nowhere; the same entry then brings the lock up again.
        Assert.Empty(visit.Host.FindAll(behind));

        visit.Click(entry).Until(() => visit.Offered("ParentalLock/Open") != null);
        // The right answer is the sum of the two numbers shown: 23 and 41 ask for 64.
        visit.Host.Type($"{Number("Left") + Number("Right")}");
        // Opening for good switches the lock off and goes on at once to what it stood before,
        // without another click on the entry.
        visit.Click("ParentalLock/OpenAlways").Until(() => visit.Host.FindAll(behind).Count > 0);
        Assert.False(ParameterHolder.Instance.ParentalLockOn);

        int Number(string side) => int.Parse(visit.Read($"ParentalLock/{side}/Number"), System.Globalization.CultureInfo.InvariantCulture);
    }

    void Push(NotifyNotSignedPrivacyAgreement missing)
    {
        LPManager.Instance.HandleMessage(missing);
        visit.Run();
    }
}
