/*
 * Defines the bodies that are posted to sign up, sign in, renew tokens and reset passwords. The
 * classes hold data only: the sender fills the properties, and Command joins the shared Account
 * prefix to an endpoint name, so TokenByCredsApiCommand goes to
 * "services/korvoAccount/TokenByCreds". GameId comes from the base class. Nothing is checked here,
 * and a string without a default stays null until the caller sets it.
 */
namespace korvo.BaseLogic;

// The first generation of commands for signing up and in.

public class RegisterNewUserWithMailApiCommand : IkorvoApiCommand
{
    public override string Command => Account + "RegisterNewUserWithMail";
    public string? Email { get; set; }
    public string? DisplayName { get; set; }
    public string? Password { get; set; }
    public string? ClientId { get; set; }
    /// <summary>
    /// Starts as the text "Undefined" rather than null, so a caller who leaves it alone still sends
    /// a value.
    /// </summary>
    public string Language { get; set; } = Undefined;
    public string? Platform { get; set; }
    public bool AlwaysNewUser { get; set; }
}

public class RegisterOrLoginUserWithAmazonApiCommand : IkorvoApiCommand
{
    /// <summary>
    /// The path is written out and not derived from the class name, so renaming the class leaves
    /// the endpoint as it is.
    /// </summary>
    public override string Command => Account + "RegisterOrLoginUserWithAmazon";
    public string? Token { get; set; }
    public string? ClientId { get; set; }
    public string Language { get; set; } = Undefined;
}

public class RegisterOrLoginUserWithAppleAccountApiCommand : IkorvoApiCommand
{
    public override string Command => Account + "RegisterOrLoginUserWithAppleAccount";
    public string? DisplayName { get; set; }
    public string? AppleAccessToken { get; set; }
    public string? AppleGameCenterDisplayName { get; set; }
    /// <summary>
    /// A nested object that stays null until the caller creates it; its fields are not spread over
    /// this command.
    /// </summary>
    public AppleIdentityVerificationData? AppleIdentityVerificationData { get; set; }
    public string? ClientId { get; set; }
    public string Language { get; set; } = Undefined;
}

public class RegisterOrLoginUserWithGoogleAccountApiCommand : IkorvoApiCommand
{
    public override string Command => Account + "RegisterOrLoginUserWithGoogleAccount";
    public GoogleIdentityVerificationData? GoogleIdentityVerificationData { get; set; }
    public string? ClientId { get; set; }
    public string Language { get; set; } = Undefined;
    public string? GoogleGameCenterName { get; set; }
}

public class RegisterOrLoginUserWithSteamApiCommand : IkorvoApiCommand
{
    public override string Command => Account + "RegisterOrLoginUserWithSteam";
    public string? Ticket { get; set; }
    public string? GamePrefix { get; set; }
    public string Language { get; set; } = Undefined;
    public string? SteamName { get; set; }
}

public class RegisterOrLoginUserWithBelmoraAndSteamCommand : IkorvoApiCommand
{
    public override string Command => Account + "RegisterOrLoginUserWithBelmoraAndSteam";
    public string? GamePrefix { get; set; }
    /// <summary>
    /// A whole command inside another. Its own GameId, GamePrefix and Language are separate from
    /// the outer ones and have to be filled separately, while its Command plays no part in choosing
    /// the outer path.
    /// </summary>
    public RegisterOrLoginUserWithSteamApiCommand? SteamBaseCommand { get; set; }
    public string? MailForQuillbendNewsletter { get; set; }
    public string? BelmoraAccessToken { get; set; }
    public string? SteamId { get; set; }
}

public class RegisterOrLoginWithBelmoraAndPlattformCommand : IkorvoApiCommand
{
    /// <summary>
    /// The path has "User" in it where the class name has not, and it keeps the double t. Both ends
    /// must agree on this text, so change it only together with the server.
    /// </summary>
    public override string Command => Account + "RegisterOrLoginUserWithBelmoraAndPlattform";
    public string? GamePrefix { get; set; }
    /// <summary>
    /// The three nested commands are independent and start as null; the caller fills the one for
    /// the platform at hand.
    /// </summary>
    public RegisterOrLoginUserWithGoogleAccountApiCommand? GoogleBaseCommand { get; set; }
    public RegisterOrLoginUserWithAppleAccountApiCommand? AppleBaseCommand { get; set; }
    public RegisterOrLoginUserWithSteamApiCommand? SteamBaseCommand { get; set; }
    public string? BelmoraAccessToken { get; set; }
    public string? MailForQuillbendNewsletter { get; set; }
}

public class RegisterOrLoginWithBelmoraCommand : IkorvoApiCommand
{
    public override string Command => Account + "RegisterOrLoginUserWithBelmora";
    public string? GamePrefix { get; set; }
    /// <summary>
    /// Unlike Language in the platform commands, this one has no default and is null when not set.
    /// </summary>
    public string? Language { get; set; }
    public string? BelmoraAccessToken { get; set; }
    public string? MailForQuillbendNewsletter { get; set; }
    public string? UserName { get; set; }
}

public class TokenByCredsApiCommand : IkorvoApiCommand
{
    public override string Command => Account + "TokenByCreds";
    public string? UserPrincipalName { get; set; }
    public string? Password { get; set; }
    public string? ClientId { get; set; }
}

public class TokenByRefreshApiCommand : IkorvoApiCommand
{
    public override string Command => Account + "TokenByRefresh";
    public string? RefreshToken { get; set; }
    /// <summary>
    /// A signed-in account's TokenInfo holds this id beside the refresh token. Left unset it is
    /// Guid.Empty, not null.
    /// </summary>
    public Guid korvoId { get; set; }
    public string? ClientId { get; set; }
}

public class CreatePasswordResetTokenApiCommand : IkorvoApiCommand
{
    public override string Command => Account + "CreatePasswordResetToken";
    public string? Email { get; set; }
}

public class ResetPasswordApiCommand : IkorvoApiCommand
{
    public override string Command => Account + "ResetPassword";
    public string? Email { get; set; }
    /// <summary>
    /// Travels with the address and the new password in one body, because this object keeps no link
    /// to an earlier CreatePasswordResetTokenApiCommand.
    /// </summary>
    public string? Token { get; set; }
    public string? NewPassword { get; set; }
}
