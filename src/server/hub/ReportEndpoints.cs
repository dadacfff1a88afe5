/*
 * Maps one GET route that returns a reported game as JSON; signing in is required by the route,
 * being an administrator by the handler.
 */
using System.Security.Claims;
using System.Text;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.HttpResults;
using static Microsoft.AspNetCore.Http.StatusCodes;

namespace Vineyard.Server;

/// <summary>Hands the game of a bug report to an administrator.</summary>
static class ReportEndpoints
{
    public static void MapReports(this WebApplication app) => app.MapGet("/api/GameBug/GameAsJson", GameAsJson).RequireAuthorization();

    static ContentHttpResult GameAsJson(Guid id, ClaimsPrincipal user, Profiles profiles, BugReports reports)
    {
        // Checked before the lookup, so others get 403 whether or not the report exists.
        if (!profiles.IsAdministrator(Tokens.AccountOf(user)))
            return AccountEndpoints.Problem(Status403Forbidden, "Only an administrator may read reports.");
        try
        {
            // The text goes out as it is, without being serialized again.
            return TypedResults.Text(reports.GameOf(id), "application/json", Encoding.UTF8);
        }
        catch (Refusal refusal)
        {
            // Only a Refusal becomes 404; other exceptions pass through.
            return AccountEndpoints.Problem(Status404NotFound, refusal.Message);
        }
    }
}
