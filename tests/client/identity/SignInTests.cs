/*
 * Drives registration, sign-in, restart and logout through the panels and checks the outcome on
 * both sides. A login is begun as a task and stays open while the test clicks and types with
 * Enter; then the task's result, the server's request list and the token store are compared with
 * what should have happened. Where the moment matters, server.Intercept holds back, replaces or
 * records an answer; returning false passes the request on to the real server. The visit is
 * replaced to play a restart, so the server has to outlive it.
 */
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using korvo.BaseLogic.korvoMessaging.Signals;
using Microsoft.AspNetCore.Http;
using Vineyard.Client.Frontend;
using Vineyard.Client.Identity;
using Vineyard.Client.Network;

namespace Vineyard.Client.Tests.Identity;

/// <summary>The way from the panels to the real server and back.</summary>
public sealed class SignInTests : IDisposable
{
    const string Email = "nadia@example.org", Password = "ripe grapes 77", Tokens = "/connect/token";

    readonly TestServer server = new();
    Visit visit;

    public SignInTests() => visit = Visit.Online(server, signedIn: false);

    static korvoIdentityManager Identity => korvoIdentityManager.Instance;

    int Grants => server.Requests.Count(request => request.Path == Tokens);

    public void Dispose()
    {
        visit.Dispose();
        server.Dispose();
    }

    [Fact]
    public void AStrangerRegistersSignsInAndAgreesByKeysAndLeavesNoSecretBehind()
    {
        ParameterHolder.Instance.DebugLog = true;
        ParameterHolder.Instance.PrivacyAddresses = new Dictionary<string, string> { ["en"] = "https://example.org/privacy" };
        // The task stays open while the panels are worked by keys, and completes only after a good
        // sign-in.
        var signedIn = Identity.SignIn();
        visit.Click("SignIn/Register");
        // The two addresses differ. After a complaint the keys rest in the repeated field, so the
        // next calls go on from there, with three entries and then with one.
        Enter(Email, Email + "x", Password, Password);
        Assert.Equal("The two e-mail addresses are not the same.", visit.Read("Register/Complaint"));
        Enter(Email, Password, "other");
        Assert.Equal("The two passwords are not the same.", visit.Read("Register/Complaint"));
        // Both complaints come from the client itself, before a request is made.
        Assert.Empty(server.Requests);

        Enter(Password);
        Assert.Equal("Successfully registered!", Notice());
        visit.Host.Type(Key.Return);
        visit.Run();
        // A finished registration hands only the e-mail address to the sign-in panel. The hidden
        // register panel is searched as well, so that no password stays in its fields.
        Assert.Equal((Email, ""), (CredentialsPanel.Instance.UserNameInputField.Content, CredentialsPanel.Instance.PasswordInputField.Content));
        Assert.All(RegisterPanel.Instance.Object.AllBelow<InputField>(includeInactive: true), field => Assert.Equal("", field.Content));

        Enter("wrong");
        // Both the complaint and a field that takes keys are awaited; otherwise the next entry
        // could be lost.
        visit.Until(() => visit.Host.FindAll("SignIn/Complaint").Count > 0 && visit.Host.Stage.Events.Typing).Run();
        Assert.Equal("The e-mail address or the password is wrong.", visit.Read("SignIn/Complaint"));
        Enter(Password);
        visit.Until(() => signedIn.IsCompleted);
        Assert.True(signedIn.IsCompletedSuccessfully);
        Assert.Equal(Identity.korvoId, visit.Await(Net.Social.MyProfile()).Value.AccountInfo!.korvoId);

        visit.Click("Consent/Privacy", "Consent/Agree");
        Assert.False(visit.Await(BugReports.TryUploadLog("Look")).IsError);
        var record = Identity.Services.Store.Record!;
        var own = Directory.GetFiles(UserData.Folder, "*.json", SearchOption.AllDirectories).Select(File.ReadAllText);
        var reports = Directory.GetFiles(Path.Combine(server.Folder, "reports"), "*", SearchOption.AllDirectories).Select(File.ReadAllBytes);
        // Three places are searched at once: the client's JSON files, the unpacked reports and the
        // log entries. Finding Look shows that there was something to search.
        var written = string.Concat([.. own, .. reports.Select(file => ZipHelper.UnzipText(file)), korvo.BaseLogic.JsonHelper.Serialize(Db.Entries)]);
        Assert.Contains("Look", written);
        Assert.All([record.AccessToken![^40..], record.RefreshToken!, Password], secret => Assert.DoesNotContain(secret, written));
    }

    [Fact]
    public void CancellingSendsNothingAndWithoutAServerNobodyIsAskedForAPassword()
    {
        var login = Identity.RegisterOrLogin();
        visit.Click("SignIn/Cancel");
        Assert.Equal("Cancel", visit.Await(login).Error);
        Assert.Empty(server.Requests);

        // Nothing is expected to listen on port 1, so the sign-in has to fail by itself, with no
        // panel to click.
        Net.Options.Value = ConnectionOptions.Of("http://127.0.0.1:1");
        var signedIn = Identity.SignIn();
        visit.Until(() => signedIn.IsCompleted);
        Assert.Equal(LoginErrors.NoServer, Assert.IsType<ServerException>(signedIn.Exception?.InnerException).Message);
    }

    [Fact]
    public void TenCallersShareOneThrowAwayAccountWhoseTokenStaysOffTheDisk()
    {
        Identity.Services.Login.Value.AlwaysNewUser = true;
        var tokens = visit.Await(Task.WhenAll(Enumerable.Range(0, 10).Select(_ => Identity.AccessTokenAsync(default))));
        Assert.Single(tokens.Select(token => token.Value).Distinct());
        // Ten callers at once must lead to one account and one grant, which the exact request list
        // proves.
        Assert.Equal(["/api/Account", Tokens], server.Requests.Select(request => request.Path));
        Assert.False(PPrefs.HasKey("token"));

        var account = Identity.korvoId;
        // With the store emptied, a new login fetches a second token for the same account. Logout
        // then takes the token away but leaves korvoId.
        Identity.Services.Store.Clear();
        Assert.Equal("Success", visit.Await(Identity.RegisterOrLoginAsPromise()));
        Identity.Logout();
        Assert.Equal((account, 2, false), (Identity.korvoId, Grants, Identity.CheckAccessTokenValid()));
    }

    [Fact]
    public void ARestartUsesTheStoredTokenThenRefreshesItAndAsksOnlyWhenThatIsRefused()
    {
        var me = visit.Me;
        List<string> forms = [];
        // Notes the form and returns false, so the real server still answers. ASP.NET Core keeps
        // the parsed form, so it can be read again further on.
        server.Intercept = async http =>
        {
            if (http.Request.Path == Tokens)
                forms.Add(string.Join('&', (await http.Request.ReadFormAsync()).Select(field => $"{field.Key}={field.Value}")));
            return false;
        };
        TokenInfo stored = new(me.Token!.AccessToken, me.Token.RefreshToken, DateTimeOffset.MaxValue, me.Id);

        // The expiry decides the way: with MaxValue the stored token serves without a request,
        // while default counts as run out and costs one refresh. A refused refresh token brings up
        // the panel.
        Assert.False(Ended(Restart(stored)).IsError);
        Assert.Equal((0, me.Id), (forms.Count, Identity.korvoId));

        Assert.False(Ended(Restart(stored with { ExpiresOn = default })).IsError);
        Assert.Equal(["grant_type=refresh_token&refresh_token=" + stored.RefreshToken], forms);

        var login = Restart(stored with { ExpiresOn = default, RefreshToken = "revoked" });
        visit.Click("SignIn/Cancel");
        Assert.Equal("Cancel", visit.Await(login).Error);

        SuccessOrError Ended(Task<SuccessOrError> begun) => visit.Await(begun);

        Task<SuccessOrError> Restart(TokenInfo record)
        {
            // The record is saved before the new visit starts, so that its login finds it. Scope
            // is set to show that the refresh form does not send it.
            Identity.Services.Store.SaveToken(record);
            visit.Dispose();
            visit = Visit.Online(server, me, signedIn: false);
            Net.Options.Value.IdentitySettings.Scope = "games";
            return Identity.RegisterOrLogin();
        }
    }

    [Fact]
    public void AnotherServerSeesNoTokenOfTheFirstWhichStillKnowsThePlayer()
    {
        var me = visit.Me;
        Identity.Services.Store.SaveToken(new(me.Token!.AccessToken, me.Token.RefreshToken, DateTimeOffset.UtcNow.AddHours(1), me.Id));
        using var other = new TestServer();
        visit.Dispose();
        visit = Visit.Online(other, signedIn: false);
        // The panel appears although the stored token has an hour to run, and the other server
        // must get no request at all.
        var login = Identity.RegisterOrLogin();
        visit.Click("SignIn/Cancel");
        Assert.Equal("Cancel", visit.Await(login).Error);
        Assert.Empty(other.Requests);

        visit.Dispose();
        visit = Visit.Online(server, me, signedIn: false);
        // Back at the first server the same record serves without a grant, so the visit elsewhere
        // did not remove it.
        Assert.False(visit.Await(Identity.RegisterOrLogin()).IsError);
        Assert.Equal((0, me.Id), (Grants, Identity.korvoId));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ALogoutOrCancelEndsTheLoginUnderWayAndNothingIsStored(bool byLogout)
    {
        // The first source tells that the login's request is at the server, the second holds back
        // the reply. The logout or cancel falls between the two, and the late answer must not
        // store a token.
        var (arrived, released) = (new TaskCompletionSource(), new TaskCompletionSource());
        server.Intercept = async http =>
        {
            arrived.TrySetResult();
            await released.Task;
            return false;
        };
        var login = Identity.RegisterOrLogin();
        visit.Click("SignIn/Email");
        Enter(visit.Me.Login.Email!, visit.Me.Login.Password!);
        visit.Until(() => arrived.Task.IsCompleted);
        if (byLogout)
            Identity.Logout();
        else
            visit.Click("SignIn/Cancel");
        released.SetResult();
        Assert.Equal("Cancel", visit.Await(login).Error);

        // This login is still waiting in the register panel when the logout comes; both panels
        // must close.
        login = Identity.RegisterOrLogin();
        visit.Click("SignIn/Register");
        Identity.Logout();
        Assert.Equal("Cancel", visit.Await(login).Error);
        visit.Run();
        Assert.Equal((null, null, false), (visit.Offered("SignIn/Login"), visit.Offered("Register/Create"), PPrefs.HasKey("token")));
    }

    [Fact]
    public void AnErrorPageGivesAShortMessageAndAReplyAfterCancelNone()
    {
        server.Intercept = async http =>
        {
            http.Response.StatusCode = 502;
            await http.Response.WriteAsync("<html><body>Bad gateway</body></html>");
            return true;
        };
        _ = Identity.RegisterOrLogin();
        visit.Click("SignIn/Register");
        Enter(Email, Email, Password, Password);
        // Only the status goes into the message, not the page that came with it.
        Assert.Equal("The server has a problem (502). Please try again later.", Notice());

        var released = new TaskCompletionSource<bool>();
        // The second registration hangs until the source yields false, which passes it on to the
        // real server. By then the player has cancelled, so the late reply may neither open the
        // notice nor fill in the e-mail address.
        server.Intercept = _ => released.Task;
        visit.Click("Info/Ok", "SignIn/Register");
        Assert.Equal([Email, Email, Password, Password], RegisterPanel.Instance.Object.AllBelow<InputField>().Select(field => field.Content));
        Enter(Email, Email, Password, Password);
        visit.Until(() => server.Requests.Count == 2).Click("Register/Cancel");
        released.SetResult(false);
        visit.Run(2);
        Assert.Equal(("", null), (CredentialsPanel.Instance.UserNameInputField.Content, visit.Offered("Info/Ok")));
        visit.Click("SignIn/Cancel");
    }

    [Theory]
    [InlineData("<html><body>Welcome to the Grand Hotel. Your room, please?</body></html>")]
    [InlineData("Welcome")]
    [InlineData("{\"status\":\"ok\"}")]
    [InlineData("{\"Account\":{}}")]
    public void WhatAHotelAnswersInTheServersPlaceIsNoAccountAndNoToken(string page)
    {
        server.Intercept = async http =>
        {
            await http.Response.WriteAsync(page);
            return true;
        };
        var login = Identity.RegisterOrLogin();
        visit.Click("SignIn/Register");
        Enter(Email, Email, Password, Password);
        // The status stays 200, so only the body shows that the answer is foreign. Registration
        // reports it in a notice, while the sign-in ends the login with the same error.
        Assert.Equal(LoginErrors.NoServer, Notice());
        visit.Click("Info/Ok", "SignIn/Email");
        Enter(Email, Password);
        Assert.Equal(LoginErrors.NoServer, visit.Await(login).Error);
    }

    string Notice() => visit.Until(() => visit.Offered("Info/Ok") != null).Run().Read("Info/Text");

    /// <summary>Types into the field that has the keys, and presses Return, for each entry.</summary>
    [Fact]
    public void ACertificateThatNobodyVouchesForIsRefusedInThePlayersWords()
    {
        // Kestrel needs both files at its start, so they are written first. The validity runs from
        // yesterday to tomorrow, so the date is no reason for the refusal.
        var (certificate, key) = (Path.Combine(UserData.Folder, "cert.pem"), Path.Combine(UserData.Folder, "key.pem"));
        using (var secret = RSA.Create())
        using (var selfMade = new CertificateRequest("CN=localhost", secret, HashAlgorithmName.SHA256, RSASignaturePadding.Pkcs1)
            .CreateSelfSigned(DateTimeOffset.UtcNow.AddDays(-1), DateTimeOffset.UtcNow.AddDays(1)))
        {
            File.WriteAllText(certificate, selfMade.ExportCertificatePem());
            File.WriteAllText(key, secret.ExportPkcs8PrivateKeyPem());
        }
        // Port 0 lets the system choose a free port, which is why the address is then taken from
        // the server.
        using var encrypted = new TestServer(null, "--urls", "https://127.0.0.1:0",
            "--Kestrel:Certificates:Default:Path", certificate, "--Kestrel:Certificates:Default:KeyPath", key);
        Net.Options.Value = ConnectionOptions.Of(encrypted.Address);
        _ = Identity.SignIn();
        visit.Until(() => visit.Host.Stage.Events.Typing);
        Enter(Email, Password);
        visit.Until(() => visit.Host.FindAll("SignIn/Complaint").Count > 0);
        Assert.Equal(Term("Errors/Certificate").ToString(), visit.Read("SignIn/Complaint"));
    }

    /// <summary>
    /// Control and A make an entry replace what the field held. Return moves on to the next field
    /// or, in the last one, submits; the short run gives the panel time for that.
    /// </summary>
    void Enter(params string[] entries)
    {
        foreach (var entry in entries)
        {
            visit.Host.Type(Key.A, KeyModifiers.Control).Type(entry).Type(Key.Return);
            visit.Run(0.2);
        }
    }
}
