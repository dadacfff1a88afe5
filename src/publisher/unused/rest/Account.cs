/*
 * Builds the requests that create an account and change its details, password, email and
 * newsletter choice. The constructors do the work: they hand a scope to the base class, then a
 * path and a body to Put, Post or Delete. Those with the Private scope address /user/me, while the
 * Public ones sign a user up or name one by id. The mail endpoint takes two optional values, and
 * three narrower classes derive from it.
 */
using System.Globalization;

namespace BelmoraNet.RestApi;

/// <summary>Writes those of a user's values that they may change here and that are known.</summary>
public sealed class UpdateUserDetailsEndpoint : Endpoint
{
    public UpdateUserDetailsEndpoint(OAuthGate gate, NetworkParameters network, User userDetails) : base(gate, network, Private)
    {
        // Has to come before Put, whose table reads the members of userDetails.
        Refuse(userDetails == null, "'userDetails' parameter cannot be null.");
        // The invariant culture keeps the birthday in the Gregorian calendar: under a Thai culture
        // the year 2001 would be written as 2544.
        Put(".User", $"/main/v1/user/me", new()
        {
            ["login_name"] = userDetails.LoginName,
            ["name"]       = userDetails.Name,
            ["gender"]     = userDetails.Gender?.ToString(),
            ["birthday"]   = userDetails.Birthday?.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture),
            ["zipcode"]    = userDetails.Zipcode,
            ["country"]    = userDetails.Country,
            ["language"]   = userDetails.Language?.ToString(),
            ["time_zone"]  = userDetails.TimeZone,
            ["avatar"]     = userDetails.Avatar,
            ["coppa"]      = userDetails.Coppa,
            ["newsletter"] = userDetails.Newsletter,
        });
    }
}

public sealed class UserSignUpEndpoint : Endpoint<ApiSignUpResponse>
{
    public UserSignUpEndpoint(OAuthGate gate, NetworkParameters network, string? loginName, string password, string email, bool subscribeNewsletter)
        : base(gate, network, Public)
    {
        // An empty login name is no error, unlike an empty email or password: it is turned into
        // null, the same as none given.
        Refuse(string.IsNullOrEmpty(email), "'email' must not be null or empty");
        Refuse(string.IsNullOrEmpty(password), "'password' must not be null or empty");
        Post(".User.SignUp", $"/main/v2/user",
            new() { ["password"] = password, ["email"] = email, ["newsletter"] = subscribeNewsletter, ["login_name"] = loginName == "" ? null : loginName });
    }

    protected override ApiSignUpResponse ProcessResponse(string body) => Wire.Read<ApiSignUpResponse>(body);
}

public sealed class ApiSignUpResponse : ApiReply<ApiSignUpResponse.Data>
{
    public sealed record Data(int user_id, string? login_name);
}

public sealed class ResetPasswordEndpoint : Endpoint
{
    /// <summary>
    /// Names the user by id and so works with the Public scope; the other constructor takes no id
    /// and relies on the Private scope to tell who is meant.
    /// </summary>
    public ResetPasswordEndpoint(OAuthGate gate, NetworkParameters network, int userId) : base(gate, network, Public) =>
        Delete(".User.ResetPassword", $"/main/v1/user/{userId}/password", []);

    public ResetPasswordEndpoint(OAuthGate gate, NetworkParameters network) : base(gate, network, Private) =>
        Delete(".User.ResetPassword", $"/main/v1/user/me/password", []);
}

public class EmailAndNewsletterEndpoint : Endpoint
{
    /// <summary>
    /// Either value may be null, which is how the derived classes mark the one that they don't set.
    /// </summary>
    public EmailAndNewsletterEndpoint(OAuthGate gate, NetworkParameters network, string? email, bool? receiveNewsletter) : base(gate, network, Private) =>
        Put(".User.Mail", $"/main/v1/user/me/email", new() { ["email"] = email, ["newsletter"] = receiveNewsletter });

    /// <summary>
    /// Called within the arguments to the base constructor, so a null email throws before a request
    /// is built. An empty one passes.
    /// </summary>
    protected static string Present(string? email) => email ?? throw new ArgumentException("\"email\" parameter cannot be null");
}

public sealed class UpdateEmailEndpoint(OAuthGate gate, NetworkParameters network, string email)
    : EmailAndNewsletterEndpoint(gate, network, Present(email), null);

public sealed class UpdateNewsletterEndpoint(OAuthGate gate, NetworkParameters network, bool receiveNewsletter)
    : EmailAndNewsletterEndpoint(gate, network, null, receiveNewsletter);

public sealed class UpdateEmailAndNewsletterEndpoint(OAuthGate gate, NetworkParameters network, string email, bool receiveNewsletter)
    : EmailAndNewsletterEndpoint(gate, network, Present(email), receiveNewsletter);
