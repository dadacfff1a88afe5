/*
 * Answers the plain HTTP requests that a player's program makes before it can use the hub.
 * MapAccounts binds the routes, and the handlers leave the work to SignIns, Accounts and Tokens
 * and turn the outcome into JSON through Json, Problem and Denied. Registering gives no token: the
 * reply holds the login, with which the program then asks /connect/token.
 */
using System.Security.Cryptography;
using System.Text;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.HttpResults;
using Newtonsoft.Json;
using static Microsoft.AspNetCore.Http.StatusCodes;

namespace Vineyard.Server;

/// <summary>What is asked over plain HTTP, before there is a token for the hub: an account, and the token.</summary>
static class AccountEndpoints
{
    public static void MapAccounts(this WebApplication app)
    {
        app.MapPost("/connect/token", Token);
        app.MapPost("/api/Account", Register);
        // Authorization runs before the empty reply, so a success tells the program that its
        // access token still holds.
        app.MapGet("/api/Account", () => Json(new EmptyApiReply())).RequireAuthorization();
    }

    public static ContentHttpResult Problem(int status, string title) => Json(new { title, status }, status);

    static async Task<IResult> Register(HttpRequest request, Accounts accounts, SignIns signIns)
    {
        // Registrations draw on the same allowance as sign-ins, and before the body is read, so a
        // refused visitor costs no password hash.
        if (!signIns.MayTry(Visitors.HomeOf(request.HttpContext)))
            return TooManyTries;
        try
        {
            using var body = new StreamReader(request.Body);
            var command = JsonHelper.Deserialize<RegisterAccountCommand>(await body.ReadToEndAsync()) ?? new();
            // A guest gets an address that a new Guid makes unique and a random password of 43
            // characters, within the limits of Accounts.Register. Only a hash of it is stored, so
            // this reply is where the program learns it.
            var login = command.AlwaysNewUser
                ? new() { Email = $"{Guid.NewGuid():N}@guest.invalid", Password = Tokens.NewSecret() }
                : command.Account ?? new();
            login.korvoUserId = accounts.Register(login.Email, login.Password, command.DisplayName).Id;
            return Json(new RegisterAccountReply { Account = login });
        }
        catch (Exception exception) when (exception is Refusal or JsonException or IOException)
        {
            // A Refusal carries a sentence meant for players; the text of a parser or stream error
            // is replaced by a general one.
            return Problem(Status400BadRequest, exception is Refusal ? exception.Message : "The request can't be read.");
        }
    }

    static async Task<IResult> Token(HttpRequest request, SignIns signIns, Tokens tokens, Settings settings)
    {
        var client = "Basic " + Convert.ToBase64String(Encoding.UTF8.GetBytes($"{settings.ClientId}:{settings.ClientSecret}"));
        // FixedTimeEquals gives up at once when the lengths differ. Digests are 32 bytes each, so
        // the time taken doesn't tell the length of the secret.
        if (!CryptographicOperations.FixedTimeEquals(Tokens.Digest(request.Headers.Authorization.ToString()), Tokens.Digest(client)))
            return Denied("invalid_client", "The server doesn't know this program.");
        if (await Forms.Read(request) is not { } form)
            return Denied("invalid_request", "The request can't be read.");

        var home = Visitors.HomeOf(request.HttpContext);
        // The reply may carry tokens, which no cache on the way may keep.
        request.HttpContext.Response.Headers.CacheControl = "no-store";
        return form["grant_type"].ToString() switch
        {
            "password" => signIns.Try(form["username"], form["password"], home) switch
            {
                (false, _) => TooManyTries,
                (_, { } answer) => Json(answer),
                _ => Denied("invalid_grant", "The e-mail address or the password is wrong."),
            },
            "refresh_token" => tokens.Refresh(form["refresh_token"].ToString(), home) is { } answer
                ? Json(answer)
                : Denied("invalid_grant", "Please sign in again."),

            // Nothing here could check a platform's word.
            _ => Denied("unsupported_grant_type", "This server signs players in by e-mail address and password only."),
        };
    }

    static ContentHttpResult TooManyTries => Problem(Status429TooManyRequests, "Too many tries. Please wait a minute.");

    static ContentHttpResult Denied(string error, string sentence) => Json(new { error, error_description = sentence }, Status400BadRequest);

    static ContentHttpResult Json(object reply, int status = Status200OK) =>
        TypedResults.Text(JsonHelper.Serialize(reply), "application/json", Encoding.UTF8, status);
}
